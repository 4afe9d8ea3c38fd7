/*
 * Plays a slot machine from opening to payout. Opening puts the machine at rest and loads the
 * pays, and CanSpin lets no spin start before that is done. A spin then asks for an outcome, rolls
 * the reels onto the symbols in resultData, celebrates a win and sets CanSpin again. The automatic
 * mode is only a flag that frame() turns into calls of Spin().
 */
#include "game/events/fair/CasinoSlotManager.h"

#include "engine/base/Random.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/tweens/TweenShake.h"
#include "game/userdata/ClientData.h"

void CasinoSlotManager::enabled() {
    CasinoSpinGame::enabled();
    CanSpin = isAuto = false;
    // Without a campaign CanSpin stays false, so frame() and Spin() start nothing.
    if (!FindCampaign(&CampaignInfo::slot)) return;
    PlayMusic("casino");
    HandelAni->add("normal", HandleNormalClip);
    HandelAni->add("start", HandlePushClip);
    Ani->add("rolling", Clip);
    PutMachineAtRest();
    refresh(1, 1, 1);
    ShowPrice();
    UpdateCoin();
    start(LoadPays());
}

// It may have been closed during a spin.
void CasinoSlotManager::PutMachineAtRest() {
    HandelAni->showPose("normal", 0);
    Ani->showPose("rolling", 0);
    Shake(0);
    OptionalWidgets::Show(WinPanel, false);
    LightUp(false);
}

engine::Routine<> CasinoSlotManager::LoadPays() {
    const auto table = co_await RequestTable<CasinoData::Slot>();
    if (!table) co_return;
    casinoDatas = *table;
    // Stops at the shorter list, and a pay of 0 leaves its label as it was.
    for (size_t i = 0; i < std::min(items.size(), casinoDatas.size()); ++i)
        if (casinoDatas[i].pay != 0) OptionalWidgets::Write(items[i], std::to_string(casinoDatas[i].pay));
    UpdateCoin();
    CanSpin = true;
}

void CasinoSlotManager::frame() {
    // Asked every frame, but Spin() does nothing while CanSpin is false, so spins follow each
    // other without overlapping.
    if (isAuto) Spin();
    OptionalWidgets::Write(AutoLabel, isAuto ? "Auto ON" : "Auto OFF");
}

void CasinoSlotManager::UpdateCoin() {
    CasinoSpinGame::UpdateCoin();
    const bool isPlayable = HasFreePlay() || ClientData::instance().IsItemEnough(CoinID(), settings->consume);
    // Otherwise frame() would go on asking for spins that the player can't pay.
    if (!isPlayable) isAuto = false;
    OptionalWidgets::Enable(AutoButton, isPlayable);
}

void CasinoSlotManager::Spin() {
    if (CanSpin) start(spin());
}

engine::Routine<> CasinoSlotManager::spin() {
    CanSpin = false;
    const Play play = co_await RequestPlay(displayType, &APIData::GetCasinoResult::slot);
    // A failure also ends the automatic mode, or frame() would repeat the request as soon as
    // CanSpin is set below.
    if (play == Play::Failed) {
        isAuto = false;
        UpdateCoin();
    } else if (play == Play::Decided) {
        co_await RollReels();
        if (resultData->amount > 0) co_await Celebrate();
        UpdateCoin();
        co_await engine::seconds(1);
        OptionalWidgets::Show(WinPanel, false);
        LightUp(false);
    }
    CanSpin = true;
}

engine::Routine<> CasinoSlotManager::RollReels() {
    HandelAni->play("start");
    Shake(3);
    Ani->play("rolling");
    co_await engine::seconds(1);
    HandelAni->crossFade("normal", 0.3);
    co_await engine::seconds(0.5);
    // The three indexes rely on CanShow(), which accepts no outcome with fewer than REELS symbols.
    // The symbols change 1.5 seconds after the lever is pushed, and 1.2 seconds are left for the
    // reels.
    const std::vector<int>& symbol = resultData->symbol;
    refresh(symbol[0], symbol[1], symbol[2]);
    co_await engine::seconds(1.2);
}

// Leaves the panel and the win light on; spin() puts them out a second after the coins are
// updated.
engine::Routine<> CasinoSlotManager::Celebrate() {
    Shake(1);
    LightUp(true);
    co_await engine::seconds(0.5);
    win(resultData->amount);
    co_await engine::seconds(1);
}

void CasinoSlotManager::refresh(int a, int b, int c) {
    const int results[REELS] = {a, b, c};
    for (size_t reel = 0; reel < std::min(wheel.size(), REELS); ++reel) {
        const auto& slots = wheel[reel]->Slots;
        // Only RESULT_SLOT carries the outcome: refresh(2, 5, 7) puts sprite "5" in slot 3 of the
        // second reel and random symbols in its other slots.
        for (size_t i = 0; i < slots.size(); ++i) {
            const int filler = engine::generalRandom().range(1, CasinoSlotWheel::SYMBOLS + 1);
            slots[i]->setSpriteName(
                std::to_string(i == CasinoSlotWheel::RESULT_SLOT ? results[reel] : filler));
        }
    }
}

void CasinoSlotManager::win(int coins) {
    OptionalWidgets::Write(WinLabel, std::to_string(coins));
    OptionalWidgets::Show(WinPanel, true);
}

void CasinoSlotManager::Shake(float seconds) {
    if (Machine) TweenShake::Begin(Machine, seconds, 10, 1);
}

void CasinoSlotManager::LightUp(bool hasWon) {
    OptionalWidgets::Show(NormalLight, !hasWon);
    OptionalWidgets::Show(JPLight, hasWon);
}
