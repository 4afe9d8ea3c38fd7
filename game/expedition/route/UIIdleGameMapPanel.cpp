/*
 * Lets the player browse expeditions by area, see their predicted rewards and start one. Either
 * set-up picks a selection, ListAreas sorts the group's expeditions by area, and SetupArea fills
 * the dropdown, whose entries lead to SelectArea. That rebuilds the nodes, while a click on a node
 * only changes the selection and redraws. The selected expedition and the current one are
 * separate: the first is what is being looked at, the second decides the status, the clock and
 * whether starting needs a warning.
 */
#include "game/expedition/route/UIIdleGameMapPanel.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/expedition/ExpeditionWidgets.h"
#include "game/expedition/collection/ExpeditionCollectionPanel.h"
#include "game/expedition/route/IdleGame.h"
#include "game/expedition/route/QuickIdleGamePanel.h"
#include "game/expedition/route/RouteClockWidgets.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SceneHelpers.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/OpenLobbyUIButton.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/ui/lists/UIDropdown.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/LookUp.h"

// -- Set-up --

bool UIIdleGameMapPanel::Setup(int selectExpedID, engine::Handler<int> startCB, int currentID,
                               bool onlySelectArea) {
    // Stored before the checks, so the new callback is in place even if the set-up then returns
    // false.
    StartExpeditionCB = std::move(startCB);
    const auto info = ExpeditionData::GetDataInfo(selectExpedID);
    if (!info || !ListAreas(*info, onlySelectArea)) return false;
    const Expedition* route = Route::Find(info->group);
    // An ID from the caller wins, then the started route of the group, and last the selected
    // expedition itself.
    currentExpeditionID = currentID != -1 ? currentID : route ? route->id : info->id;
    askedExpeditionID = info->id;
    SetupArea();
    return true;
}

// The configured expedition serves only to name the group. A started route in that group is
// required, and without it or the area nothing of the screen is changed.
bool UIIdleGameMapPanel::SetupByQuestArea(int questAreaID) {
    const auto usual = ExpeditionData::GetDataInfo(ConfigIntData::GetConfig("1_forceGoExpeditionID"));
    const Expedition* route = usual ? Route::Find(usual->group) : nullptr;
    const auto area = route ? ExpeditionAreaData::GetDataInfoByQuestArea(questAreaID) : nullptr;
    if (!area) return false;
    const Rows<ExpeditionInformation> ofArea =
        ExpeditionData::GetDataInfosByAreaGroup(area->id, usual->group);
    // The first expedition stands for its area here; `false` lists the other areas of the group
    // too, so that the dropdown can offer them.
    if (ofArea.empty() || !ListAreas(*ofArea.front(), false)) return false;
    StartExpeditionCB = &IdleGame::SelectInLobby;
    currentExpeditionID = route->id;
    // askedExpeditionID isn't set on this path, so the area's own default is selected.
    SetupArea();
    return true;
}

// Fills infoList with every expedition that has an area, and areaList with just the areas that can
// be opened. Only a selected expedition without an area fails; one without a group leaves both
// lists empty and still succeeds.
bool UIIdleGameMapPanel::ListAreas(const ExpeditionInformation& selected, bool onlySelectArea) {
    areaList.clear();
    if (selected.areaID < 1) return false;
    selectAreaID = selected.areaID;
    selectExpeditionID = selected.id;
    infoList.clear();
    if (selected.group < 1) return true;
    for (const auto& info : ExpeditionData::GetDataInfosByGroup(selected.group)) {
        if (info->areaID < 1 || (onlySelectArea && info->areaID != selectAreaID)) continue;
        infoList[info->areaID].push_back(info);
        const auto area = ExpeditionAreaData::GetDataInfo(info->areaID);
        if (!area)
            engine::logError(engine::compose("There is no expedition area {0}.", info->areaID));
        else if (area->CanOpenArea() && !isAmong(info->areaID, areaList))
            areaList.push_back(info->areaID);
    }
    return true;
}

void UIIdleGameMapPanel::SetupArea() {
    UpdateUI();
    std::vector<UIDropdownItem::Data> entries;
    // The position in the dropdown, not the area's ID: with areas 3, 5 and 7 and 5 selected it
    // becomes 1. It stays 0 if the selected area isn't among the open ones.
    int initial = 0;
    for (const int areaID : areaList) {
        if (areaID == selectAreaID) initial = static_cast<int>(entries.size());
        entries.push_back({ExpeditionAreaData::GetAreaName(areaID), areaID,
                           [this, areaID](const std::any&) { SelectArea(areaID); }});
    }
    if (menuDropdown) menuDropdown->Setup(std::move(entries), initial);
    // Cleared only after the dropdown is set up, so that later choices of an area fall back to its
    // default.
    askedExpeditionID = -1;
}

void UIIdleGameMapPanel::Refresh(int currentID) {
    currentExpeditionID = currentID;
    // An unknown ID keeps the area as it was but still becomes the current expedition.
    if (const auto info = ExpeditionData::GetDataInfo(currentID)) selectAreaID = info->areaID;
    UpdateUI();
}

// -- Selection --

void UIIdleGameMapPanel::SelectArea(int areaID) {
    // DefaultExpedition and ShowNodes read the map with at(), which throws for a missing key. A
    // key that exists has at least one expedition, as ListAreas creates it by adding one.
    if (!infoList.contains(areaID)) return;
    selectAreaID = areaID;
    selectExpeditionID = DefaultExpedition();
    ShowNodes();
    UpdateUI();
}

// The expedition asked for comes first if it lies in this area, then one that is started, then the
// first of the list.
int UIIdleGameMapPanel::DefaultExpedition() const {
    const Rows<ExpeditionInformation>& ofArea = infoList.at(selectAreaID);
    if (LookUp::first(ofArea, &ExpeditionInformation::id, askedExpeditionID)) return askedExpeditionID;
    for (const auto& info : ofArea)
        if (const Expedition* record = Route::RecordOf(info->id); record && record->isStarted)
            return info->id;
    return ofArea.front()->id;
}

void UIIdleGameMapPanel::ShowNodes() {
    using Data = NodeMap::IdleGameMapIconNodeData;
    std::vector<NodeMap::NodeData> nodes;
    // Locked expeditions get a node as well, so the player can select them and read why they can't
    // be started.
    for (const auto& info : infoList.at(selectAreaID))
        nodes.push_back(std::make_shared<Data>(info, info->CanOpenExpedition() ? Data::OPEN : Data::LOCKED));
    const NodeMap::ClickCallback clickCB(this, &UIIdleGameMapPanel::NodeClickCB);
    if (mapController) {
        mapController->Setup(nodes, clickCB);
        CoRoutineHub::GetInstance()->start(CentreOnSelection());
    }
    if (!mapScrollView) return;
    // The current ID is copied, so a row that is filled later still compares with the value from
    // when the list was started.
    const auto setup = [clickCB, current = currentExpeditionID](int, const NodeMap::NodeData& data,
                                                                BaseScrollViewObject* row, bool& res) {
        auto* node = row->object()->get<NodeMap::IdleGameMapIconNode>();
        // Tells the list whether the row's object carried a node to fill.
        res = node != nullptr;
        if (!node) return;
        node->Setup(data, clickCB);
        node->SetCurrentNodeHint(data->ID() == current);
    };
    nodeListing.Start(mapScrollView->ShowList(nodes, setup));
}

// Started only when there is a mapController, which it uses unchecked. The selection is read after
// the wait, so a click made in the meantime is the one centred.
engine::Routine<> UIIdleGameMapPanel::CentreOnSelection() {
    co_await engine::endOfFrame();
    if (NodeMap::IdleGameMapIconNode* node = mapController->GetNode(selectExpeditionID)) node->CenterOnThis();
}

void UIIdleGameMapPanel::NodeClickCB(const NodeMap::NodeData& data) {
    selectExpeditionID = data->ID();
    UpdateUI();
}

// -- Drawing --

void UIIdleGameMapPanel::UpdateUI() {
    using namespace OptionalWidgets;
    // Without a row for the area, the name and pictures of the previous one stay.
    if (const auto area = ExpeditionAreaData::GetDataInfo(selectAreaID)) ShowArea(*area);
    const auto info = ExpeditionData::GetDataInfo(selectExpeditionID);
    const bool isOpen = info && info->CanOpenExpedition();
    const bool isCurrent = selectExpeditionID == currentExpeditionID;
    Write(expedNameLabel, info ? info->GetName() : "");
    rewardListing.Start(
        ExpeditionWidgets::ShowPredictedRewards(predictedStuff_ScrollView, selectExpeditionID));
    Enable(startBtn, isOpen);
    // Being closed outranks being current: a current expedition that can't be opened shows the
    // first text.
    Write(statusLabel, Caption::Get(!isOpen     ? "2_lobby_idleGame_cannotExpedition"
                                    : isCurrent ? "2_lobby_idleGame_isCurrent"
                                                : "2_lobby_idleGame_isNotCurrent"));
    Show(quickIdleGameBtn, isCurrent);
    ShowSelection();
    UpdateExpdStatus();
}

void UIIdleGameMapPanel::ShowArea(const ExpeditionAreaInformation& area) {
    OptionalWidgets::Write(areaNameLabel, area.GetName());
    // An area without a background of its own gets the default picture, at the area's offset all
    // the same.
    if (areaBGTexture)
        MiscUtilities::PlacePicture(
            *areaBGTexture,
            FileManager::LoadBG(area.bgTexture.empty() ? areaBGTexture_defaultName : area.bgTexture),
            area.bgOffset);
    OptionalWidgets::Show(areaLogoTexture, !area.logoTexture.empty());
    if (!areaLogoTexture || area.logoTexture.empty()) return;
    // The file name may contain a keyword that is replaced by the tag of the language in use,
    // which gives each language its own logo.
    const std::string logo = engine::replaceAll(area.logoTexture, ProjectConfig::KeyWord::LANGUAGE,
                                                LangMaintainData::GetLangTag());
    MiscUtilities::PlacePicture(*areaLogoTexture, FileManager::LoadTexture(logo), area.logoOffset);
}

void UIIdleGameMapPanel::ShowSelection() {
    if (mapController) mapController->SelectNode(selectExpeditionID, currentExpeditionID);
    if (!mapScrollView) return;
    // Rows that have no node or no data yet are passed over.
    for (const auto& row : mapScrollView->GetObjects())
        if (auto* node = row->object()->get<NodeMap::IdleGameMapIconNode>(); node && node->nodeData)
            node->Select(node->nodeData->ID() == selectExpeditionID);
}

// Runs every frame to keep the clock moving. The record is looked up each time because a merge of
// the client state replaces what the pointer refers to.
void UIIdleGameMapPanel::UpdateExpdStatus() {
    const Expedition* route = Route::RecordOf(currentExpeditionID);
    OptionalWidgets::Show(statusRoot, route && selectExpeditionID == currentExpeditionID);
    if (route) ShowRouteClock(*route, cumulativeTime, idleGameReachHint);
}

// -- Buttons --

void UIIdleGameMapPanel::StartExpedition() {
    if (selectExpeditionID < 1) return;
    // Starting the current expedition again changes nothing over, so it goes ahead without the
    // warning.
    if (selectExpeditionID == currentExpeditionID) return StartExpeditionCB(selectExpeditionID);
    // The callback and the ID are copied into the handler, so a confirmation starts what was
    // selected when the warning opened.
    UIPopUp_::Open(
        Caption::Get("2_lobby_idleGame_warning_title"), Caption::Get("2_lobby_idleGame_warning_content"),
        [start = StartExpeditionCB, id = selectExpeditionID] { start(id); }, UIPopUp_::Action());
}

void UIIdleGameMapPanel::GoQuickIdleGame() {
    if (const auto info = ExpeditionData::GetDataInfo(currentExpeditionID))
        QuickIdleGamePanel::Open({}, info->group, currentExpeditionID);
}

void UIIdleGameMapPanel::GoCollection() {
    ExpeditionCollectionPanel::Open(collectionLobbyUIBtn, selectExpeditionID,
                                    {this, &UIIdleGameMapPanel::ShowAreaOfExpedition});
}

// The collection also calls back while this screen is hidden.
void UIIdleGameMapPanel::ShowAreaOfExpedition(int expeditionID) {
    const auto info = object()->isActive() ? ExpeditionData::GetDataInfo(expeditionID) : nullptr;
    if (!info) return;
    // Only the area is taken over from the expedition. askedExpeditionID is -1 by now, so the
    // area's default decides what is selected.
    selectAreaID = info->areaID;
    SetupArea();
}

void UIIdleGameMapPanel::GoQuestMap() {
    const auto area = ExpeditionAreaData::GetDataInfo(selectAreaID);
    // Without a row there is no quest area to go to, and the screen stays open.
    if (!area) return;
    Close();
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->OpenQuestMap(area->questAreaID, -1);
}
