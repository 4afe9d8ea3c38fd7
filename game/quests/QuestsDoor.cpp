/*
 * Passes a request for the mop-up page on to QuestSelector.
 */
#include "game/quests/QuestsDoor.h"

#include "game/quests/selector/QuestSelector.h"

void OpenMopUp(bool isCard, int targetItemID) {
    QuestSelector::ForceIntoMopUp(isCard, targetItemID);
}
