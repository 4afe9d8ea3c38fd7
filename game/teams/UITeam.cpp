/*
 * Sets a formation screen up, fills its slots from the two card lists and totals them. A set-up
 * stores lists, limits and mode, and picks the single or the multi widgets. Enabling the screen
 * then clears the labels and starts the refresh, a coroutine that reads this state over several
 * frames. Slots know only their index within the shown group, and SlotOf turns it into a list
 * position, so a change of group, team or list reaches the slots only with another Refresh.
 */
#include "game/teams/UITeam.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/cards/tiles/UICard.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

UITeam* UITeam::OpenTeamUI(bool active, const std::string& teamUIType) {
    LobbyMode* lobby = LobbyMode::instance();
    engine::Object* screen = lobby ? lobby->OpenUIByConfig("2_lobby_" + teamUIType, active) : nullptr;
    auto* team = screen ? screen->get<UITeam>() : nullptr;
    // The configured screen is no formation screen, so it is put away again and the caller gets
    // null, as without a lobby.
    if (screen && !team) screen->setActive(false);
    return team;
}

// -- Set-up --

void UITeam::SetupByQuest(BattleMapData::Quest info) {
    if (!info) return ResetUIWhenNoQuest();
    ForgetOpener();
    mapInfo = std::move(info);
    isMultiWave = mapInfo->MyTeamHasMultiWave();
    isMultiBattle = mapInfo->IsGvGBattle();
    // Needs both flags from above. The choice made here decides what targetMembers() returns, and
    // with it the slots that are filled, counted and edited.
    UseWidgets(IsMulti());
    ShowWaveHints();

    hasMemoryCard = std::ranges::any_of(mapInfo->pointObject, [](const MapPoint& point) {
        return point.type() == MapPointType::TeammateMemory && point.id == MapPoint::playersSlot;
    });
    for (engine::Object* root : memoryCardUIRoot) OptionalWidgets::Show(root, hasMemoryCard);
}

void UITeam::SetupWithOutQuest(bool isMulti) {
    ForgetOpener();
    // A multi-battle set up earlier stays one if the caller asks for multi; otherwise multi means
    // waves. After a GvG quest, true gives battle and no wave, while false clears both.
    isMultiBattle &= isMulti;
    isMultiWave = isMulti && !isMultiBattle;
    UseWidgets(isMulti);
    ResetUIWhenNoQuest();
    for (engine::Object* root : memoryCardUIRoot) OptionalWidgets::Show(root, true);
}

void UITeam::ForgetOpener() {
    selectCardSetMemberCallback = nullptr;
    multiSelectCardSetMemberCallback = nullptr;
}

void UITeam::SetupBonusForMember(int area, int quest) {
    areaID = area;
    questID = quest;
}

void UITeam::Setup(SharedList member, SharedList memoryCard, int memMax, int teams, int selectId) {
    // The lists are dereferenced unchecked from here on, so a missing one becomes an empty list.
    memberList = member ? std::move(member) : std::make_shared<AssetIDs>();
    memoryCardList = memoryCard ? std::move(memoryCard) : std::make_shared<AssetIDs>();
    memberMax = memMax;
    teamMax = teams;
    selectTeamID = selectId;
}

void UITeam::UseWidgets(bool isMulti) {
    usesMultiMembers = isMulti;
    OptionalWidgets::Show(MembersRoot, !isMulti);
    OptionalWidgets::Show(MultiMembersRoot, isMulti);
}

void UITeam::ShowWaveHints() {
    const std::vector<int> waves = mapInfo->GetMyTeammateWave().value_or(std::vector<int>());
    for (size_t i = 0; i < Members.size(); ++i) {
        engine::Label* hint = Members[i]->waveHint;
        OptionalWidgets::Show(hint, i < waves.size());
        // Waves count from 0 in the data and from 1 on screen: a value of 0 reads "WAVE 1". Slots
        // beyond the list get no hint.
        if (i < waves.size()) OptionalWidgets::Write(hint, engine::compose("WAVE {0}", waves[i] + 1));
    }
}

void UITeam::ResetUIWhenNoQuest() {
    for (const UIMember* member : Members) OptionalWidgets::Show(member->waveHint, false);
}

// -- Showing --

void UITeam::enabled() {
    UIViewFlow::enabled();
    // The flag lasts for one enabling: it is cleared as it is read, so the time after that starts
    // at the first group again.
    if (!std::exchange(doNotResetMultiNumber, false)) ShowFirstGroup();
    ResetUI();
    Refresh();
    isReOpen = false;
}

void UITeam::ResetUI() {
    OptionalWidgets::Write(teamLabel, "");
    OptionalWidgets::Show(bpNum, false);
}

void UITeam::ShowFirstGroup() {
    multiMemberCurrentNumber = 1;
    for (size_t i = 0; i < togglesList.size(); ++i)
        if (togglesList[i]) togglesList[i]->setSilently(i == 0);
}

void UITeam::Refresh() {
    // Two refreshes at once would fill the same slots in turns between frames. The one that is
    // stopped never reaches its end, so isUpdatingTeamUI stays true until its successor is
    // through.
    refreshing.stop();
    refreshing = CoRoutineHub::GetInstance()->start(UpdateTeamList());
}

engine::Routine<> UITeam::UpdateTeamList() {
    isUpdatingTeamUI = true;
    ShowTeamNumber();
    const std::vector<engine::Ref<UIMember>> members = targetMembers();
    const auto number = [](const auto& slots) {
        for (int i = 0; i < std::ssize(slots); ++i) {
            slots[i]->teamIdx = i;
            slots[i]->setEnabled(false);
        }
    };
    // Numbering comes before any filling, because Fill finds the card through teamIdx. The slots
    // are off from here until Fill turns them on one by one.
    number(members);
    number(memberMemoryCards);
    co_await engine::nextFrame();

    for (size_t i = 0; i < members.size(); ++i) {
        Fill(*members[i], *memberList, {this, &UITeam::ClickMember});
        // Memory card slots pair up with member slots by index, and learn whether somebody stands
        // there before they are filled below.
        if (i < memberMemoryCards.size()) memberMemoryCards[i]->SetHasMember(!members[i]->assetID.empty());
        co_await engine::nextFrame();
    }
    for (const engine::Ref<UIMemberMemoryCard>& slot : memberMemoryCards) {
        Fill(*slot, *memoryCardList, {this, &UITeam::ClickMemberMemoryCard});
        co_await engine::nextFrame();
    }

    RefreshUI_loopMembers();
    for (engine::Object* mark : bossUI)
        OptionalWidgets::Show(mark, isAmong(teamType, ProjectConfig::IS_BOSS_UI));
    isUpdatingTeamUI = false;
}

void UITeam::ShowTeamNumber() {
    const bool hasChoice = teamMax > 1;
    // Team ids count from 0, so id 0 is shown as 1. With a single team there is neither a number
    // nor a way to switch.
    OptionalWidgets::Write(teamLabel,
                           hasChoice ? Caption::Get("2_lobby_teamID", engine::Value(selectTeamID + 1)) : "");
    OptionalWidgets::Show(changeTeamUIRoot, hasChoice);
    OptionalWidgets::Show(nextBtn, hasChoice);
    OptionalWidgets::Show(lastBtn, hasChoice);
}

void UITeam::Fill(TeamSlot& slot, const AssetIDs& list, TeamSlot::ClickCallback clickCB) {
    // In the second group, slot 1 takes list position (2 - 1) * 4 + 1 = 5.
    slot.assetID = Formation::At(list, SlotOf(slot.teamIdx));
    slot.areaID = areaID;
    slot.questID = questID;
    slot.clickCB = std::move(clickCB);
    slot.delayUpdateBP = true;
    // Comes last, so that the slot wakes with the new card, ids and callback and not with those of
    // the card before.
    slot.setEnabled(true);
}

// Whatever group is shown, they are those of the first.
void UITeam::RefreshUI_loopMembers() {
    // The sums are taken from the lists, and the widgets give only the number of slots, so the
    // totals don't depend on how far a refresh has come.
    if (!bpNum && !nowTeamCost) return;
    const auto sumOf = [&](const AssetIDs& list, const auto& slots) {
        return Formation::Sum(list, static_cast<int>(slots.size()), SupporterSlot());
    };
    const Formation::Totals members = sumOf(*memberList, targetMembers());
    const Formation::Totals memoryCards = sumOf(*memoryCardList, memberMemoryCards);

    OptionalWidgets::Show(bpNum, true);
    if (bpNum) bpNum->Setup(members.power + memoryCards.power);
    OptionalWidgets::Write(nowTeamCost, std::to_string(members.cost + memoryCards.cost));
}

void UITeam::SwtichSpine(bool active) {
    for (const UIMember* member : targetMembers())
        if (member->card && member->card->cardFace) member->card->cardFace->ShowBattleFigure(active);
}

void UITeam::SwitchTeam(int step) {
    // No switching while slots are being filled. The second test also keeps the modulo below from
    // dividing by zero.
    if (isUpdatingTeamUI || teamMax < 1) return;
    ShowFirstGroup();
    // Adding teamMax keeps the left side from going negative: from team 0 of 3, a step of -1 gives
    // (0 - 1 + 3) % 3 = 2.
    selectTeamID = (selectTeamID + step + teamMax) % teamMax;
    // A subclass can record the new choice here before anything is redrawn.
    TeamSwitched();
}
