/*
 * Runs the screen that lists errands, either all of them or, as an overview, only the running
 * ones. Enabling it asks the server for the records, ListArrived stores them, and ShowList builds
 * the rows and selects an errand. From then on frame keeps the running rows current from the clock
 * and the server. The selected errand is held as a copy of its record, apart from the player's
 * data.
 */
#include "game/expedition/errands/ExpeditionSelector.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/expedition/route/Route.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

constexpr float REFRESH_SECONDS = 10;

}  // namespace

// -- Opening and closing --

void ExpeditionSelector::created() {
    UIViewFlow::created();
    if (skipEventToggle) skipEventToggle->onChange += {this, &ExpeditionSelector::KeepSkipping};
}

// The toggle is shown, and speaks, only once it has been read from the setting.
void ExpeditionSelector::KeepSkipping(bool isOn, engine::Toggle*) {
    ClientConfig::Set(ClientConfigKey::ForBool::expedition_skipEvent, isOn);
}

void ExpeditionSelector::ReadSkipping() {
    if (skipEventToggle)
        skipEventToggle->setValue(ClientConfig::Get<bool>(ClientConfigKey::ForBool::expedition_skipEvent));
}

void ExpeditionSelector::enabled() {
    UIViewFlow::enabled();
    // Later steps use the scroll view without a check, so the screen can't stay open without one.
    if (!missionScrollView) return Close();
    ResetDetail();
    ServerAPI::GetExpedition(
        Request(this, FailureDialog::Silent())
            .WithoutLobbyDuties()
            .OnFailure({this, &ExpeditionSelector::ListFailed})
            .MergeAndRead<APIData::GetExpeditionResult>({this, &ExpeditionSelector::ListArrived}));
}

void ExpeditionSelector::ListArrived(const APIData::GetExpeditionResult& reply) {
    // A reply can arrive and still carry a refusal in its result. It then takes the same way as a
    // failed request, with 0 as the code.
    if (!reply.result.empty()) return ListFailed(0, reply.result);
    ClientData& data = ClientData::instance();
    if (reply.list) data.UpdateExpeditionList(*reply.list, -1);
    data.UpdateHint({HintType::Expedition});
    if (reply.rewards) data.myExpeditionReward = *reply.rewards;
    ReadSkipping();
    // The reply may come after the screen was hidden. The data is stored all the same, but the
    // list isn't rebuilt.
    if (object()->isActive()) Relist();
}

// Time goes on for those who are away, and only the server says what they have found.
void ExpeditionSelector::frame() {
    sinceRefresh += engine::time().frameTime;
    if (sinceRefresh < REFRESH_SECONDS) return;
    sinceRefresh = 0;
    // The server is asked only if, by the clock, some team has found more than its record says.
    // Otherwise the rows are redrawn from the records at hand.
    if (!std::ranges::any_of(ClientData::instance().myExpedition, Errands::HasFoundMore))
        return RefreshRunning();
    ServerAPI::GetExpedition(
        Request(this, FailureDialog::Silent())
            .WithoutOverlay()
            .WithoutLobbyDuties()
            .MergeAndRead<APIData::GetExpeditionResult>([this](APIData::GetExpeditionResult& reply) {
                if (reply.list) ClientData::instance().UpdateExpeditionList(*reply.list, -1);
                RefreshRunning();
            }));
}

// In place: neither the order nor a team that is being chosen changes.
void ExpeditionSelector::RefreshRunning() {
    if (isSettling) return;
    for (BaseScrollViewObject* row : missionScrollView->GetObjects()) {
        // Inactive rows and errands that haven't started are passed over.
        const auto* mission = row->object()->isActive() ? row->object()->get<UIExpeditionMission>() : nullptr;
        const Expedition* record = mission ? Route::RecordOf(mission->missionID) : nullptr;
        if (record && record->isStarted) SetupRow(ExpeditionData::GetDataInfo(record->id), *row);
    }
    const Expedition* record = Route::RecordOf(selectorMissionID);
    // Only a started errand is copied again. For one that hasn't started, the copy would overwrite
    // the team being chosen.
    if (!selectMissionData || !selectMissionData->isStarted || !record) return;
    selectMissionData->Copy(*record);
    SetMissionInfo(selectorMissionID);
}

bool ExpeditionSelector::IsUnreadable(int errorCode) {
    return FailureDialog::IsLost(errorCode) && errorCode < ServerAPI::RESULT_EMPTY;
}

// An answer that came but can't be read counts as a refusal without a reason.
void ExpeditionSelector::ListFailed(int errorCode, const std::string& errorRes) {
    FailureDialog dialog =
        FailureDialog::Captioned("2_lobby_expedition_getList", {this, &ExpeditionSelector::Close});
    dialog.okActs = FailureDialog::When::Lost;
    dialog.Show(IsUnreadable(errorCode) ? 0 : errorCode, errorRes);
}

void ExpeditionSelector::SpecifyCharacterID(int baseCardID) {
    selectBaseCardID = baseCardID;
    // The filter and the cleared selection must be in place before the object is activated,
    // because the list loaded by enabled() is built from them.
    filterCardList = Errands::CardsOfCharacter(baseCardID);
    selectorMissionID = Errands::NONE;
    selectMissionData = nullptr;
    object()->setActive(true);
}

void ExpeditionSelector::OnFocus() {
    ReadSkipping();  // the list and the overview share the setting
    if (refreshOnUIFocus) Relist(false);
}

void ExpeditionSelector::RefreshQuotes() {
    if (selectMissionData) SetMissionInfo(selectorMissionID);
    // An emptied overview closes: not from below another screen, but when it gets the focus back.
    if (!refreshOnUIFocus || isInFront()) Relist(false);
}

// Without this, the next opening would still be filtered by the character of this one.
void ExpeditionSelector::Close() {
    filterCardList.clear();
    UIViewFlow::Close();
}

// -- The list --

engine::Routine<> ExpeditionSelector::ShowList(bool isEnter) {
    // Kept for the whole routine, so the overlay also covers the wait for the scroll view.
    const Hold overlay = UILoading::Open();
    // Running errands are counted before the character filter applies, so the hint covers those of
    // other characters too.
    const Errands::List all = Errands::All(), running = Errands::Running(all);
    ShowProcessHint(running.size());
    // An overview with nothing running builds no rows. It raises one of two events, depending on
    // whether the screen was just entered or returned to.
    if (isOnlyDisplayStarted && running.empty()) {
        missionScrollView->Clear();
        co_return isEnter ? emptyOverviewEvent_enter() : emptyOverviewEvent_back();
    }

    const Errands::List candidates = Errands::ForCards(isOnlyDisplayStarted ? running : all, filterCardList);
    ShowFilter();
    const auto setup = [this](int, const Row<ExpeditionInformation>& info, BaseScrollViewObject* row,
                              bool& res) { res = SetupRow(info, *row); };
    missionScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await missionScrollView->ShowList(candidates, setup, {}, ToStartIf(std::exchange(isFirstTime, false)));

    // The selection is cleared while it is read, because ClickMissionCB ignores an ID that is
    // already selected. Otherwise rebuilding the list with the same errand would leave its details
    // and the row's mark as they were.
    const int chosen = Errands::Choose(candidates, std::exchange(selectorMissionID, Errands::NONE));
    selectMissionData = nullptr;
    OptionalWidgets::ShowAll(inactiveWhenMissionListEmpty, chosen != Errands::NONE);
    if (chosen != Errands::NONE) ClickMissionCB(chosen);
}

bool ExpeditionSelector::SetupRow(const Row<ExpeditionInformation>& info, BaseScrollViewObject& row) {
    auto* mission = row.object()->get<UIExpeditionMission>();
    if (!mission) {
        engine::logWarning(
            engine::compose("Didn't attach UIExpeditionMission script. (mission id: {0})", info->id));
        return false;
    }
    // In the overview a click also opens the detail screen; in the full list it only selects.
    const auto click = isOnlyDisplayStarted ? &ExpeditionSelector::ClickMissionCB_Overview
                                            : &ExpeditionSelector::ClickMissionCB;
    const bool isListed =
        mission->Setup(info, Route::RecordOf(info->id),
                       {.clkCB = {this, click},
                        .goCB = {this, &ExpeditionSelector::GoExpeditionByListObj},
                        .backCB = {this, &ExpeditionSelector::BackExpeditionByListObj},
                        .continueCB = {this, &ExpeditionSelector::ContinueExpeditionByListObj}});
    // An unlisted errand 12 gets the UID inactive_12, and the false returned here reaches the
    // scroll view through `res`.
    if (!isListed) mission->SetupUID(engine::compose("inactive_{0}", info->id));
    return isListed;
}

void ExpeditionSelector::ShowFilter() {
    // The card is looked up among the player's own, so the filter can be in force without a card
    // or title to show for it.
    const auto card = filterCardList.empty()
                          ? nullptr
                          : LookUp::first(ClientData::instance().myCards, &Card::id, selectBaseCardID);
    OptionalWidgets::Show(baseCard, card != nullptr);
    const bool isShown = baseCard && card && baseCard->Setup(0, card);
    OptionalWidgets::Show(filterCardTitle, isShown);
    if (isShown)
        OptionalWidgets::Write(filterCardTitle,
                               Caption::Get("2_lobby_expedition_filterCardTitle", baseCard->info->GetName()));
}

void ExpeditionSelector::ShowProcessHint(size_t running) {
    const int processMax = ConfigIntData::GetConfig("2_lobby_expedition_processing_Max");
    OptionalWidgets::Write(processHint, engine::compose(Caption::Get("2_lobby_expedition_processHint"),
                                                        static_cast<int>(running), processMax));
}

// -- Selection --

void ExpeditionSelector::ClickMissionCB(int id) {
    const auto info = ExpeditionData::GetDataInfo(id);
    // A click on the selected errand stops here, which keeps a team that is being chosen from
    // being reset.
    if (!info || id == selectorMissionID) return;
    selectorMissionID = id;
    // A separate object, so that choosing a team doesn't touch the stored record. Without a record
    // it starts with nothing but the ID.
    selectMissionData = std::make_shared<Expedition>(id);
    if (const Expedition* record = Route::RecordOf(id)) selectMissionData->Copy(*record);

    // Goes through every row, since the one selected before must also lose its mark.
    for (const auto& row : missionScrollView->GetObjects())
        if (auto* mission = row->object()->get<UIExpeditionMission>())
            mission->SwitchSelect(mission->missionID == id);
    info->onlyRequireCard ? ShowFixedTeam(*info) : ShowFreeTeam(info);
    SetMissionInfo(id);
}

void ExpeditionSelector::ClickMissionCB_Overview(int id) {
    ClickMissionCB(id);
    JumpToDetailList(id);
}

void ExpeditionSelector::JumpToDetailList(int missionID) {
    LobbyMode* lobby = LobbyMode::instance();
    const auto info = missionID == Errands::NONE ? nullptr : ExpeditionData::GetDataInfo(missionID);
    const engine::Object* screen =
        lobby && info ? lobby->OpenUI("lobbyui", "ExpeditionPanel", false) : nullptr;
    if (!screen) return;
    // The character comes from the first required card, or from the first available one if none is
    // required. An errand that names no cards opens the list without a filter.
    const std::vector<int>& cards = info->requireCards.empty() ? info->availableCards : info->requireCards;
    const auto first = cards.empty() ? nullptr : CardData::GetDataInfo(cards.front());
    if (auto* page = screen->get<ISpecifyCharacter>(); page && first && first->originIDBind > 0)
        page->SpecifyCharacterID(first->originIDBind);
    // Must follow SpecifyCharacterID, which resets the selection to NONE. The ID is only stored
    // here; ShowList passes it to Choose and then selects the result.
    if (auto* list = screen->get<ExpeditionSelector>()) list->selectorMissionID = missionID;
}
