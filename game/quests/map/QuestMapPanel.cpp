/*
 * Shows the main story as a node map, one area at a time, and leads from a touched node into its
 * quest. SetupArea builds the dropdown and picks the area to start with; the handler of a dropdown
 * item calls SelectArea, which fills the map, centres it and refreshes the texts. The preset area
 * and quest live only until SelectArea has used them, while selectAreaID stays. isFirstTime
 * decides whether a rebuilt dropdown keeps the shown area or chooses afresh.
 */
#include "game/quests/map/QuestMapPanel.h"

#include <algorithm>

#include "game/battle/core/BattleDataCache.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/quests/selector/QuestSelector.h"
#include "game/quests/selector/QuestSelectorArea.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

// Null without a lobby and also when the lobby has no idle game, so one test covers both.
LobbyIdleGame* IdleGameOfLobby() {
    return LobbyMode::instance() ? LobbyMode::instance()->idleGameUI.get() : nullptr;
}

std::vector<int> AvailableMainAreas() {
    std::vector<int> areaIDs;
    for (const auto& area : BattleAreaData::GetDataInfo(AreaCategory::MAIN))
        if (BattleAreaData::IsAvailableArea(area->id)) areaIDs.push_back(area->id);
    // Sorting makes the dropdown run by ascending ID, whatever the order of the table.
    std::ranges::sort(areaIDs);
    return areaIDs;
}

// Battles that are won leave the map, and locked quests are not on it yet.
std::vector<NodeMap::NodeData> NodesOf(const BattleMapData::Quests& quests) {
    std::vector<NodeMap::NodeData> nodes;
    for (const BattleMapData::Quest& quest : quests) {
        const bool isPassed = quest->IsPassedThisQuest();
        // A passed quest stays only if it has no battle, and it is not asked whether it can be
        // opened; an unpassed one must be open.
        if (isPassed ? quest->hasBattle() : !quest->CanOpenQuest()) continue;
        // The sort order counts the nodes kept so far, so skipped quests leave no gaps: if the
        // first of three is skipped, the others get 0 and 1.
        nodes.push_back(std::make_shared<NodeMap::QuestMapIconNodeData>(
            quest, !quest->story.empty(), static_cast<int>(nodes.size()),
            isPassed ? MapNodes::State::Passed : MapNodes::State::Open));
    }
    return nodes;
}

}  // namespace

void QuestMapPanel::PresetData(int areaID, int questID) {
    specifyArea = areaID;
    specifyQuest = questID;
}

void QuestMapPanel::RefreshUI(int areaID, int questID) {
    PresetData(areaID, questID);
    SetupArea();
}

void QuestMapPanel::enabled() {
    UIViewFlow::enabled();
    SetupArea();
}

void QuestMapPanel::disabled() {
    // The next opening then starts from the preset or the idle game's area instead of the one
    // shown last.
    isFirstTime = false;
    PresetData(-1, -1);
}

// -- Areas --

void QuestMapPanel::SetupArea() {
    if (!menuDropdown) return;
    const std::vector<int> areaIDs = AvailableMainAreas();
    int startArea = specifyArea;
    if (startArea == -1 && IdleGameOfLobby()) startArea = IdleGameOfLobby()->GetMain_PlayerAreaID();
    // The area on show outranks the preset, which outranks the idle game's area. With selectAreaID
    // 3, specifyArea 5 and isFirstTime true the start is 3; with isFirstTime false it is 5.
    if (selectAreaID != -1 && isFirstTime) startArea = selectAreaID;

    std::vector<UIDropdownItem::Data> items;
    // Stays 0, the lowest available ID, when the wanted area is not in the list.
    int startIndex = 0;
    for (const int areaID : areaIDs) {
        if (areaID == startArea) startIndex = static_cast<int>(items.size());
        items.push_back({BattleAreaData::GetAreaName(areaID), areaID,
                         [this, areaID](const std::any&) { SelectArea(areaID); }});
    }
    menuDropdown->Setup(std::move(items), startIndex);
}

void QuestMapPanel::SelectArea(int areaID) {
    selectAreaID = areaID;
    isFirstTime = true;
    const BattleMapData::Quests quests = BattleMapData::GetDataInfos(areaID);
    // An area without quests still goes through Setup, so the nodes of the area before it do not
    // remain.
    if (mapController) mapController->Setup(NodesOf(quests), {this, &QuestMapPanel::NodeClickCB});
    // The preset quest counts only in its own area; otherwise the view goes to the area's first
    // quest. That one comes from the unfiltered list and may have no node, in which case CentreOn
    // moves nothing.
    if (mapController && !quests.empty() && object()->isActiveInScene())
        start(CentreOn(specifyArea == areaID && specifyQuest != -1 ? specifyQuest : quests.front()->questID));
    UpdateUI();
    // Cleared last, because the choice of the quest to centre on reads the preset. From here on a
    // later choice of area starts at its first quest.
    PresetData(-1, -1);
}

engine::Routine<> QuestMapPanel::CentreOn(int questID) {
    co_await engine::endOfFrame();
    if (NodeMap::QuestMapIconNode* node = mapController->GetNode(questID)) node->CenterOnThis();
}

void QuestMapPanel::UpdateUI() {
    using namespace OptionalWidgets;
    const LobbyIdleGame* idleGame = IdleGameOfLobby();
    const bool isBlocked = idleGame && idleGame->GetCannotExploreNext();
    Show(goNextStage, true);
    if (goNextStage) goNextStage->SetStateCustom(!isBlocked);
    Show(cantGoNextStageHint, isBlocked);
    if (areaInfoController) areaInfoController->Initialize(selectAreaID, {});

    // While the way on is blocked, or without an idle game, there is no latest quest and both
    // labels are emptied.
    const BattleMapData::Quest latest =
        idleGame && !isBlocked
            ? BattleMapData::GetDataInfo(idleGame->GetMain_PlayerAreaID(), idleGame->GetMain_PlayerQuestID())
            : nullptr;
    Write(latestAreaName, latest ? BattleAreaData::GetAreaName(latest->areaID) : "");
    Write(latestQuestName, latest ? latest->GetName() : "");
}

// -- Touches --

void QuestMapPanel::NodeClickCB(const NodeMap::NodeData& data) {
    const auto* node = dynamic_cast<const NodeMap::QuestMapIconNodeData*>(data.get());
    if (!node || !node->info) return;
    const BattleMapData::Quest quest = node->info;

    // The lobby is looked up when the handler runs, not when it is made, so a lobby that has gone
    // by then is simply skipped.
    const auto enter = [quest, refresh = engine::Handler<>(this, &QuestMapPanel::UpdateUI)] {
        if (LobbyMode* lobby = LobbyMode::instance())
            lobby->questEntry.EnterBattleInit(quest->areaID, quest->questID, quest->teamType(), refresh,
                                              refresh);
    };
    QuestSelector::ForceIntoQuest(quest->areaID, quest->questID, enter);

    // After the area's last quest the map follows the idle game into the next.
    const BattleMapData::Quests quests = BattleMapData::GetDataInfos(quest->areaID);
    // Only a last quest that is not yet passed lets go of the area; replaying a passed one keeps
    // it on show.
    if (!quests.empty() && quests.back()->questID == quest->questID && !quest->IsPassedThisQuest())
        isFirstTime = false;
}

void QuestMapPanel::GoNextStage() {
    if (LobbyIdleGame* idleGame = IdleGameOfLobby()) idleGame->GoNextStage();
    isFirstTime = false;
}

// Closed by the player, it doesn't come back after a battle.
void QuestMapPanel::Close() {
    // When the screen closes because a battle is being entered, the flag is left as it is, so that
    // the map can come back afterwards.
    if (!BattleDataCache::isEnteringBattle) BattleDataCache::isMapOpening = false;
    UIViewFlow::Close();
}

void QuestMapPanel::OpenIdleGameMap() {
    Close();
    // Neither Close nor disabled resets selectAreaID, so it still names the shown area here.
    questHooks.SelectAreaByQuestArea(selectAreaID);
}

void QuestMapPanel::GoCollection() {
    if (idleGameQuickAccess)
        idleGameQuickAccess->OpenCollection(selectAreaID, {this, &QuestMapPanel::ShowAreaOfExpedition});
}

// The collection also calls back while this screen is hidden.
void QuestMapPanel::ShowAreaOfExpedition(int expeditionID) {
    const auto expedition = object()->isActiveInScene() ? ExpeditionData::GetDataInfo(expeditionID) : nullptr;
    const auto area = expedition ? ExpeditionAreaData::GetDataInfo(expedition->areaID) : nullptr;
    if (!area) return;
    // Must come before RefreshUI: with isFirstTime set, SetupArea prefers selectAreaID to the
    // preset and would otherwise stay on the old area.
    selectAreaID = area->questAreaID;
    RefreshUI(area->questAreaID, -1);
}
