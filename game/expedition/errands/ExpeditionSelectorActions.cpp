#include "game/expedition/errands/ExpeditionSelector.h"

#include "game/expedition/SettledRewards.h"
#include "game/expedition/errands/CardAnimate.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/ScreenName.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/teams/rules/OwnedCards.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

constexpr auto ERRAND_TITLE = "2_lobby_expedition_subTitle";
constexpr auto START_FAILED = "2_lobby_expedition_startFailed";
constexpr auto SETTLE_FAILED = "2_lobby_expedition_settleResultFailed";

// The cards whose story of that kind the player has seen. A reply counts the story that it brings as seen.
Errands::AssetIDs SeenWith(const char* attribute) {
    return OwnedCards::AssetIDsOf(LookUp::all(
        ClientData::instance().myCards, [=](const auto& card) { return card->GetAttribute(attribute) > 0; }));
}

// `then` runs at once for a card that the player doesn't own.
void TellStory(const std::string& assetID, std::string CardInformation::* story, engine::Handler<> then) {
    LobbyMode* lobby = LobbyMode::instance();
    const auto card = OwnedCards::Find(assetID);
    const auto info = lobby && card ? CardData::GetDataInfo(card->id) : nullptr;
    info ? lobby->stories.TriggerEvent((*info).*story, "", then) : then();
}

}  // namespace

// -- Start --

bool ExpeditionSelector::CanGOExpedtion(std::string& reason) const {
    const bool isRefused = Errands::IsCapReached();
    reason = isRefused ? Caption::Get("2_lobby_expedition_cannotGo_processingMax") : "";
    return !isRefused;
}

void ExpeditionSelector::GoExpedition() {
    if (!selectMissionData) return;
    if (std::string reason; !CanGOExpedtion(reason))
        return UIPopUp_::Open(Caption::Get(ERRAND_TITLE),
                              Caption::Get("2_lobby_expedition_cannotGo_content", reason),
                              UIPopUp_::Action());
    const auto failed = [this](int errorCode, const std::string& errorRes) {
        Fail({.lost = "2_lobby_expedition_start", .ok = {this, &ExpeditionSelector::Close}}, START_FAILED,
             errorCode, errorRes);
    };
    const auto started = [this, sent = *selectMissionData,
                          seen = SeenWith(AttributeKey::Card::expeditionEventStart)](
                             const APIData::StartExpeditionResult& reply) { Started(sent, seen, reply); };
    ServerAPI::StartExpedition(selectMissionData->id, selectMissionData->assetIDs,
                               Request(this, FailureDialog::Silent())
                                   .OnFailure(failed)
                                   .MergeAndRead<APIData::StartExpeditionResult>(started));
}

void ExpeditionSelector::Started(const Expedition& sent, const AssetIDs& seenBefore,
                                 const APIData::StartExpeditionResult& reply) {
    if (!reply.result.empty()) return SayFailed(START_FAILED, reply.result);
    const std::vector<Expedition> records = reply.expedition.value_or(std::vector<Expedition>());
    ClientData::instance().UpdateExpeditionList(records, -1);
    SetMissionInfo(selectorMissionID);
    ClientData::instance().UpdateHint({HintType::Expedition});

    const Expedition* record = LookUp::first(records, &Expedition::id, sent.id);
    const std::string eventAssetID = record ? record->eventAssetID : "";
    if (Skips(isAmong(eventAssetID, seenBefore))) return Relist();
    TellStory(eventAssetID, &CardInformation::expeditionEventStart, {this, [this, team = sent.assetIDs] {
                                                                         Depart(team);
                                                                         Relist();
                                                                     }});
}

void ExpeditionSelector::Depart(const AssetIDs& team) {
    const ScreenName scene = ScreenName::ByConfig("2_lobby_expedition_go");
    if (!scene.IsComplete()) return;
    std::vector<int> cardIDs;
    for (const std::string& assetID : team)
        if (const auto card = OwnedCards::Find(assetID); card && !isAmong(card->id, cardIDs))
            cardIDs.push_back(card->id);
    cardAnimate = CardAnimate::Open(scene.bundle, scene.asset, cardIDs,
                                    [button = skipCutInBtn] { OptionalWidgets::Show(button, false); });
    OptionalWidgets::Show(skipCutInBtn, cardAnimate != nullptr);
}

void ExpeditionSelector::SkipGoAnimation() {
    if (cardAnimate) cardAnimate->Close();
}

// -- Collection and recall --

void ExpeditionSelector::ReceivedAndContinueExpd() {
    if (!selectMissionData) return;
    if (selectMissionData->accumulateCount > 0) return Settle(*selectMissionData, true);
    AskToRecall("2_lobby_expedition_settleResultAsk");
}

void ExpeditionSelector::BackExpedition() {
    if (selectMissionData) AskToRecall(Errands::RecallQuestion(*selectMissionData));
}

void ExpeditionSelector::AskToRecall(const char* question) {
    if (isSettling) return;
    ShowFigures(false);
    const auto recall = [this, errand = *selectMissionData] {
        ShowFigures(true);
        Settle(errand, false);
    };
    UIPopUp_::Open(Caption::Get(ERRAND_TITLE), Caption::Get(question), {this, recall},
                   UIPopUp_::Action(this, &ExpeditionSelector::MsgBoxResponse));
}

// The event card is read now: a recall empties the record, and another errand may be selected meanwhile.
void ExpeditionSelector::Settle(const Expedition& errand, bool isContinue) {
    if (std::exchange(isSettling, true)) return;
    const auto failed = [this](int errorCode, const std::string& errorRes) {
        const std::string caption = "2_lobby_expedition_settleResult";
        Fail({caption, caption, {this, &ExpeditionSelector::Close}, FailureDialog::When::Always},
             SETTLE_FAILED, errorCode, errorRes);
        SettledRewards::RunLobbyDuties();
    };
    const bool eventViewed = isAmong(errand.eventAssetID, SeenWith(AttributeKey::Card::expeditionEventEnd));
    const auto settled = [this, card = errand.eventAssetID,
                          eventViewed](const APIData::SettleExpeditionResult& reply) {
        Settled(card, eventViewed, reply);
    };
    ServerAPI::SettleExpedition(errand.id, isContinue,
                                Request(this, FailureDialog::Silent())
                                    .WithoutOverlay()
                                    .WithoutLobbyDuties()
                                    .Finally([this] { isSettling = false; })
                                    .OnFailure(failed)
                                    .MergeAndRead<APIData::SettleExpeditionResult>(settled));
}

void ExpeditionSelector::Settled(const std::string& eventAssetID, bool eventViewed,
                                 const APIData::SettleExpeditionResult& reply) {
    if (!reply.result.empty()) return SayFailed(SETTLE_FAILED, reply.result);
    SetMissionInfo(selectorMissionID);
    ShowFigures(false);
    ClientData::instance().UpdateHint({HintType::Expedition});
    // First, so that a screen which the emptied overview opens lies below the rewards.
    if (object()->isActive()) Relist();

    const engine::Handler<> answered(this, &ExpeditionSelector::MsgBoxResponse);
    if (!reply.finalRewards) return SettledRewards::SayEmpty(answered);
    const SettledRewards rewards{reply.finalRewards, "ExpeditionRewardResult", "ExpeditionRewardSettleUI",
                                 answered};
    if (Skips(eventViewed)) return rewards.ShowRewardResult();
    TellStory(eventAssetID, &CardInformation::expeditionEventEnd, [rewards] { rewards.ShowRewardResult(); });
}

// -- From a row --

void ExpeditionSelector::GoExpeditionByListObj(int id) {
    ClickMissionCB(id);
    GoExpedition();
}

void ExpeditionSelector::BackExpeditionByListObj(int id) {
    ClickMissionCB(id);
    BackExpedition();
}

void ExpeditionSelector::ContinueExpeditionByListObj(int id) {
    ClickMissionCB(id);
    ReceivedAndContinueExpd();
}

// -- Dialogs --

void ExpeditionSelector::Fail(const FailureDialog& dialog, const char* unreadable, int errorCode,
                              const std::string& errorRes) {
    if (IsUnreadable(errorCode)) return SayFailed(unreadable, "");
    dialog.Show(errorCode, errorRes);
}

void ExpeditionSelector::SayFailed(const char* caption, const std::string& reason) {
    ShowFigures(false);
    FailureDialog{.refused = caption,
                  .ok = {this, &ExpeditionSelector::MsgBoxResponse},
                  .okActs = FailureDialog::When::Always}
        .Show(0, reason);
}

void ExpeditionSelector::MsgBoxResponse() {
    ShowFigures(true);
    SettledRewards::RunLobbyDuties();
}
