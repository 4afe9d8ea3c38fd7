// Makes the class known to templates.
#include "game/cards/dialogs/ItemConsumerForOneConsume.h"
