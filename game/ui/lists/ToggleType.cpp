// Templates find the class by its name only if a source includes it.
#include "game/ui/lists/ToggleType.h"
