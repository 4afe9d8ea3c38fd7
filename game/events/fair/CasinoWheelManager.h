#pragma once

#include "game/events/fair/CasinoSpinGame.h"

// The wheel of prizes. Slot i stands i eighths of a turn clockwise from the pointer.
class CasinoWheelManager : public CasinoSpinGame {
  public:
    bool canSpin = false;

    void enabled() override;
    void Spin();

  private:
    engine::Routine<> LoadPrizes();
    engine::Routine<> spin();
    engine::Routine<> TurnTo(float normalize);
    void AnnouncePrize();
    void AllowSpin(bool isAllowed);

    std::vector<engine::Ref<UITemplateCard>> items;
    engine::Ref<engine::Object> SpinObject, SFXObject, SFXHitObject, SpinBtn;
    Voices open, win;
    engine::Ref<UITemplateCard> result;
    std::vector<CasinoData::Roulette> casinoDatas;

    FIELDS(CasinoWheelManager, CasinoSpinGame, items, SpinObject, SFXObject, SFXHitObject, SpinBtn, open, win,
           result)
    ACTIONS(Spin)
};
