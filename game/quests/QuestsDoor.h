#pragma once

// The mop-up page: with `isCard` for the quests of characters, and unless `targetItemID` is -1 only for those
// that drop that item.
void OpenMopUp(bool isCard, int targetItemID);
