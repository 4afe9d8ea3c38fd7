// From a pull button to the server's answer.
#include "game/gacha/scene/GachaMode.h"

#include "engine/base/Log.h"
#include "engine/widgets/Container.h"
#include "game/gacha/buttons/GachaButtonInfo.h"
#include "game/gacha/scene/PullRules.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/shell/platform/TrackLogController.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUp_.h"

// Its own lists: those of the client state may be left from an older reply.
struct GachaMode::PullReply : APIData::GachaResult {
    std::vector<Stuff> rewardList;
    // Optional, because a missing list and an empty one differ: KeepRoll keeps the bonuses of the
    // roll when the reply brings none, but lets an empty list replace them.
    std::optional<std::vector<Stuff>> bonusList;
    FIELDS(PullReply, APIData::GachaResult, rewardList, bonusList)
};

// SetupPullButton reads selectInfo unchecked, so this is the place that guards it.
void GachaMode::RefreshGachaButtonState() {
    if (!selectInfo) return;
    SetupPullButton(gachaOne, hintBtn_gachaButtonDisable_one, 1);
    SetupPullButton(gachaCombo, hintBtn_gachaButtonDisable_combo, PullRules::gachaComboCount);
    // Comes after both buttons were switched on or off, so that the grid is laid out for the ones
    // that remain.
    if (gachaBtnGrid) gachaBtnGrid->layOut();
    details.ShowOwnedCurrency(*selectInfo);
}

void GachaMode::SetupPullButton(GachaButtonInfo* button, engine::Object* shortageHint, int draws) {
    if (!button) return;
    const PullRules::Button offer = PullRules::ButtonFor(*selectInfo, draws);
    if (offer.isShown && offer.isMisconfigured) {
        engine::logWarning(draws == 1 ? "有限制每(日)抽取限制, combo必須是-1才能正確運作"
                                      : "有限制每(日)抽取限制, combo必須是-10才能正確運作");
        button->Disable();
    } else if (offer.isShown) {
        button->Setup(selectInfo, offer.cost, draws, offer.daily);
    }
    button->object()->setActive(offer.isShown);
    // GetButtonState is asked only after Setup or Disable has run, so it speaks of the present
    // offer. The hint needs a shown button that cannot be used and a shop to lead to.
    OptionalWidgets::Show(shortageHint,
                          offer.isShown && selectInfo->consumeLackingShopID > 0 && !button->GetButtonState());
}

void GachaMode::GachaOne() {
    CheckGacha(1);
}

void GachaMode::GachaCombo() {
    CheckGacha(PullRules::gachaComboCount);
}

// Locks the selection, freezes the gacha and its parameters, then asks the player. Agreement goes
// on to AskGachaAns, refusal releases the lock.
void GachaMode::CheckGacha(int combo) {
    if (isLockGacha || !selectInfo) return;
    if (selectInfo->IsCashierGacha())
        return ServerAPI::ShowSystemMessage(Caption::Get("2_cashier_invalid_platform"), {});

    LockSelectGacha(true);
    // Kept apart from selectInfo, which UpdateGachaInfo may replace while the pull is still
    // running. The reveal and the result screen go by this one.
    pulledGacha = selectInfo;
    gachaParam = PullRules::Parameters(*pulledGacha, combo);
    const engine::Handler<> unlock(this, [this] { LockSelectGacha(false); });
    const AwaitedAnswer answer(unlock);
    UIPopUp_::Open(Caption::Get("3_gacha_ask_title"), PullRules::Question(*pulledGacha, combo),
                   answer.Then({this, &GachaMode::AskGachaAns}), answer.Then(unlock));
}

// Serves both the question before the pull and the retry on the result screen. A retry sends the
// same gachaParam, with isRetryEnd still false.
void GachaMode::AskGachaAns() {
    SendPull({this, &GachaMode::TakeRoll});
}

// The common way to the server for a roll and for keeping one; the handler decides what follows. A
// failure or an unsent request ends in giveUp, which drops the wish to skip and unlocks the
// selection.
void GachaMode::SendPull(engine::Handler<PullReply&> gachaAPISuccessCB) {
    if (!isActive()) return;
    const auto giveUp = [this](auto...) {
        reveal.ForgetSkip();
        ProcessGachaResult_4();
    };
    const auto answered = [this, gachaAPISuccessCB](PullReply& reply) {
        if (!isActive()) return;
        // Stored before the handler runs, because TakeRoll builds the reveal from this member and
        // not from the reply.
        rewardList = reply.rewardList;
        TakeList();
        gachaAPISuccessCB(reply);
    };
    const bool isSent = ServerAPI::Gacha(
        gachaParam, Request(this, FailureDialog::Captioned("3_gacha_goGacha", {this, &GachaMode::LeaveGacha}))
                        .WithoutLobbyDuties()
                        .OnFailure(giveUp)
                        .MergeAndRead<PullReply>(answered));
    // With nothing sent there is no answer to wait for, so the lock is released here.
    if (!isSent) giveUp();
}

void GachaMode::TakeRoll(PullReply& reply) {
    constexpr int firstGachaID = 1;
    // A missing list becomes an empty one, so bonuses of an earlier roll cannot show up again.
    bonusList = std::move(reply.bonusList).value_or(std::vector<Stuff>());
    if (pulledGacha->id == firstGachaID)
        TrackLogController::GetInstance().LogEvent({TrackLogType::firstgacha});
    ProcessGachaResult_1(PullRules::RevealedIDs(rewardList, reply.cardList.value_or(std::vector<int>())));
}

// Only now a roll that could be drawn anew is paid and given.
void GachaMode::KeepRoll() {
    // The other parameters stay those of the roll; only this one tells the server that the player
    // keeps it.
    gachaParam.Set({"isRetryEnd", true});
    SendPull([this](PullReply& reply) {
        if (reply.bonusList) bonusList = std::move(*reply.bonusList);  // else those of the roll
        // This moves bonusList out, so the bonuses of the reply have to be stored before.
        ProcessGachaResult_3();
        UpdateGachaInfo();
        Relist();
    });
}
