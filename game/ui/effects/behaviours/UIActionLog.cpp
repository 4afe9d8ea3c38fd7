/*
 * Accepts a log entry without reading anything from it.
 */
#include "game/ui/effects/behaviours/UIActionLog.h"

void UIActionLog::Setup(const KnightActionLog&) {}
