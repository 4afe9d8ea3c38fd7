/*
 * Keeps the uids chosen while a list of players is in multi-select mode, up to an optional bound.
 * Open starts a selection and Close ends it, forgetting everything.
 */
#include "game/guild/hall/KnightMultiSelect.h"

#include "game/social/players/PlayerTexts.h"
#include "game/social/players/UISocialCard.h"
#include "game/ui/lists/BaseScrollView.h"

void KnightMultiSelect::Open(KnightMultiSelectMode purpose, BaseScrollView* players, int maxCount) {
    // Closing first switches off the tiles of the previous list, which is lost once list is
    // replaced.
    Close();
    multiSelectMode = purpose;
    list = players;
    multiSelectMaxCount = maxCount;
    for (UISocialCard* tile : Tiles()) tile->SwitchMultiSelectMode(true);
}

void KnightMultiSelect::Close() {
    for (UISocialCard* tile : Tiles()) tile->SwitchMultiSelectMode(false);
    *this = {};
}

void KnightMultiSelect::Toggle(const std::string& uid, UISocialCard* tile) {
    // A uid already chosen is taken out, even when the bound is reached. With a bound of 3, a
    // fourth uid is refused and its tile unticked.
    if (std::erase(multiSelectList, uid) > 0) return;
    if (multiSelectMaxCount != NO_BOUND && std::ssize(multiSelectList) >= multiSelectMaxCount)
        return tile->SetTicked(false);
    multiSelectList.push_back(uid);
}

void KnightMultiSelect::SelectAll() {
    for (UISocialCard* tile : Tiles())
        if (!IsOwnUID(tile->myUID) && std::ranges::count(multiSelectList, tile->myUID) == 0)
            tile->ClickMultiSelector();
}

// Hidden rows are left over from a longer list.
std::vector<UISocialCard*> KnightMultiSelect::Tiles() const {
    std::vector<UISocialCard*> tiles;
    if (!list) return tiles;
    for (engine::Object* row : list->GetSortObjects())
        if (auto* tile = row->get<UISocialCard>()) tiles.push_back(tile);
    return tiles;
}
