/*
 * Fills one row of the mop-up list from an entry and passes clicks on to the page. The page sets
 * `typeDisplay` and the tick, then calls Initialize, which keeps a copy of the entry and returns
 * false if the map or area is missing. From then on the frame update redraws the bonus mark when
 * the player's team changes. The stored entry is what the later updates work from; without one
 * they do nothing.
 */
#include "game/quests/mopup/QuestSelectorMopup.h"

#include <algorithm>

#include "game/battle/core/BattleDataCache.h"
#include "game/cards/tiles/UICard.h"
#include "game/quests/mopup/QuestPrepareUIForMopup.h"
#include "game/quests/rules/QuestPlays.h"
#include "game/quests/selector/DailyLimit.h"
#include "game/teams/TeamHooks.h"
#include "game/teams/rules/OwnedCards.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

bool QuestSelectorMopup::Initialize(const QuestSelectorMopupData& data, Callback cb,
                                    std::vector<std::string> assetIDs) {
    entry = data;
    selectCB = std::move(cb);
    assetList = std::move(assetIDs);
    if (!entry->mapInfo || !entry->areaInfo) return false;

    if (typeDisplay == MopUpQuestType::Card)
        ShowCharacter();
    else
        SetupUID(QuestPlays::RowID(entry->areaID, entry->questID));
    OptionalWidgets::Write(questNameLabel, entry->mapInfo->GetName());
    OptionalWidgets::Write(areaNameLabel, entry->areaInfo->GetName());
    ShowLoots();
    // Forced, because the row may have a new entry while the team is still the same.
    UpdateBonus(true);
    UpdateRestTime();
    return true;
}

void QuestSelectorMopup::ShowCharacter() {
    if (!card || !entry->card) return;
    card->Setup(0, entry->card);
    assetID = entry->card->assetID;
}

void QuestSelectorMopup::ShowLoots() {
    const std::vector<Stuff> loots = QuestPlays::DistinctLoots(*entry->mapInfo);
    // With three slots and two loots the third slot is hidden; with five loots the last two aren't
    // shown.
    for (int i = 0; i < std::ssize(lootCardList); ++i) {
        const bool isUsed = i < std::ssize(loots);
        if (lootCardList[i] && isUsed) lootCardList[i]->Setup(i, loots[i]);
        OptionalWidgets::Show(lootCardList[i], isUsed);
    }
}

void QuestSelectorMopup::UpdateRestTime() {
    if (entry) DailyLimit::ShowPlaysLeft(entry->RestDailyTimes(), restTimesLabel);
}

void QuestSelectorMopup::UpdateBonus(bool force) {
    if (!bonusSprite || !entry) return;
    ClientData& data = ClientData::instance();
    const int teamIndex = data.GetTeamStatus(BattleDataCache::type());
    // Runs every frame, so it stops here unless the team index differs from the one last drawn.
    // The new index is stored in the same step.
    if (std::exchange(currentTeamIndex, teamIndex) == teamIndex && !force) return;

    const auto hasBonus = [&](const std::string& member) {
        const std::shared_ptr<Card> owned = OwnedCards::Find(member);
        // A card counts if it has a bonus in general or for this very quest; a member that isn't
        // found among the owned cards doesn't.
        return owned &&
               (data.IsBonusCard(owned->id) || data.IsBonusCard(owned->id, entry->areaID, entry->questID));
    };
    OptionalWidgets::Show(
        bonusSprite, std::ranges::any_of(data.GetTeam(BATTLE_TYPE::NORMAL, teamIndex)->member, hasBonus));
}

void QuestSelectorMopup::UpdateSelected(bool selected) {
    isSelected = selected;
    if (selectToggle) selectToggle->setSilently(selected);
}

void QuestSelectorMopup::ClickSelect(bool selected) {
    // Reports real changes only. UpdateSelected stores the state beforehand, so a click that
    // repeats it isn't passed on.
    if (std::exchange(isSelected, selected) != selected) selectCB(this);
}

void QuestSelectorMopup::OnLongPress() {
    // Empty as long as the row has shown no character.
    if (assetID.empty()) return;
    TeamHooks::Profile wanted{assetID, assetList};
    if (questPrepareUIForMopUp)
        wanted.closeCB = {questPrepareUIForMopUp.get(), &QuestPrepareUIForMopup::Rebuild};
    teamHooks.OpenProfile(wanted);
}
