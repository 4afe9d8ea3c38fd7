/*
 * Declares the screen of a slot machine, whose play is steered by two flags: CanSpin admits one
 * spin at a time, and isAuto has frame() ask for the next. Spin() and Auto() are the actions for
 * its buttons, while the routines behind them stay private.
 */
#pragma once

#include "engine/motion/ClipPlayer.h"
#include "game/events/fair/CasinoSlotWheel.h"
#include "game/events/fair/CasinoSpinGame.h"

// The slot machine: three reels, a lever, and an automatic mode that spins for as long as the player can pay.
class CasinoSlotManager : public CasinoSpinGame {
  public:
    // False until the pays are loaded and again for the length of a spin.
    bool CanSpin = false;
    // Cleared on opening, when a request fails and when the player can't pay.
    bool isAuto = false;

    void enabled() override;
    void frame() override;

    void Spin();
    // Switching off during a spin lets that spin finish; frame() just starts no other.
    void Auto() { isAuto = !isAuto; }

  private:
    static constexpr size_t REELS = 3;

    void PutMachineAtRest();
    engine::Routine<> LoadPays();
    // RollReels() reads symbols 0 to 2 unchecked.
    bool CanShow(const CasinoResult& outcome) const override { return outcome.symbol.size() >= REELS; }
    void UpdateCoin() override;

    engine::Routine<> spin();
    engine::Routine<> RollReels();
    engine::Routine<> Celebrate();
    void refresh(int a, int b, int c);
    void win(int coins);
    void Shake(float seconds);
    void LightUp(bool hasWon);

    std::vector<engine::Ref<engine::Label>> items;  // the pays
    std::vector<engine::Ref<CasinoSlotWheel>> wheel;
    engine::Ref<engine::ClipPlayer> Ani, HandelAni;  // the reels, the lever
    engine::AssetPtr<engine::Clip> HandleNormalClip, HandlePushClip, Clip;
    engine::Ref<engine::Object> NormalLight, JPLight;
    engine::Ref<UIButton> AutoButton;
    engine::Ref<engine::Label> AutoLabel;
    engine::Ref<engine::Object> WinPanel;
    engine::Ref<engine::Label> WinLabel;
    engine::Ref<engine::Object> Machine;
    // Entry i gives the text of items[i].
    std::vector<CasinoData::Slot> casinoDatas;

    FIELDS(CasinoSlotManager, CasinoSpinGame, items, wheel, Ani, HandelAni, HandleNormalClip, HandlePushClip,
           Clip, NormalLight, JPLight, AutoButton, AutoLabel, WinPanel, WinLabel, Machine)
    ACTIONS(Spin, Auto)
};
