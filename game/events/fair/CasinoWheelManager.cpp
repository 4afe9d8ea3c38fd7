/*
 * Turns a prize wheel to an outcome that is known before the turn begins. Opening first announces
 * a prize still held in resultData, then loads the prizes and allows spins. A spin hides the
 * button, requests the outcome, turns the wheel, announces the prize and shows the button again.
 */
#include "game/events/fair/CasinoWheelManager.h"

#include "engine/scene/Clock.h"
#include "game/events/fair/FairWidgets.h"
#include "game/events/fair/rules/WheelTurn.h"

void CasinoWheelManager::enabled() {
    CasinoSpinGame::enabled();
    // The button is visible before the prizes are loaded; until then this flag makes touches do
    // nothing.
    canSpin = false;
    if (!FindCampaign(&CampaignInfo::roulette)) return;
    PlayMusic("race_pre");
    Say(open);
    // It may have been closed during a spin, and the sounds would play by being shown.
    OptionalWidgets::Show(SpinBtn, true);
    OptionalWidgets::ShowAll({SFXObject, SFXHitObject}, false);
    AnnouncePrize();
    ShowPrice();
    UpdateCoin();
    start(LoadPrizes());
}

engine::Routine<> CasinoWheelManager::LoadPrizes() {
    const auto table = co_await RequestTable<CasinoData::Roulette>();
    if (!table) co_return;
    casinoDatas = *table;
    for (size_t i = 0; i < std::min(items.size(), casinoDatas.size()); ++i)
        items[i]->Setup(static_cast<int>(i), Stuff(casinoDatas[i].id_reward, casinoDatas[i].amount_reward));
    UpdateCoin();
    canSpin = true;
}

void CasinoWheelManager::Spin() {
    if (canSpin) start(spin());
}

engine::Routine<> CasinoWheelManager::spin() {
    AllowSpin(false);
    if (co_await RequestPlay(displayType, &APIData::GetCasinoResult::roulette) == Play::Decided) {
        FairWidgets::Restart(SFXObject);
        Say(win);
        co_await TurnTo(resultData->normalize);
        // Kept until the wheel has stopped, as announcing empties resultData.
        AnnouncePrize();
        FairWidgets::Restart(SFXHitObject);
        co_await engine::seconds(1);
    }
    // Reached whatever the request returned, so a failed one gives the button back too.
    AllowSpin(true);
    UpdateCoin();
}

// Once: what was won in a spin that the player left is still to be told.
void CasinoWheelManager::AnnouncePrize() {
    // The exchange leaves resultData empty, so a second call finds nothing to show.
    const std::optional<CasinoResult> prize = std::exchange(resultData, {});
    if (prize && prize->amount > 0) FairWidgets::ShowPrize(result, {prize->id, prize->amount});
}

engine::Routine<> CasinoWheelManager::TurnTo(float normalize) {
    WheelTurn turn(normalize);
    for (float angle = 0;; co_await engine::nextFrame()) {
        // The angle starts from 0 in each spin. It is applied before the check for the end, so the
        // last step is seen too.
        angle += turn.Step(engine::time().frameTime);
        SpinObject->setLocalAngles({0, 0, angle});
        if (turn.HasStopped()) co_return;
    }
}

void CasinoWheelManager::AllowSpin(bool isAllowed) {
    canSpin = isAllowed;
    OptionalWidgets::Show(SpinBtn, isAllowed);
}
