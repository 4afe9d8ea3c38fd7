#pragma once

#include <memory>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/lists/BaseScrollViewObject.h"

class Benefit;

// One benefit: what it does, for how long, and where it comes from. A row, or the screen of its detail.
class UIBenefit : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<std::shared_ptr<Benefit>>;

    // Both show it.
    void Setup(int id, Callback clkCB);
    void Setup(std::shared_ptr<Benefit> benefit, Callback clkCB);
    void RefreshUI();
    void Clk() { clickCB(dataRef); }
    void Open() { object()->setActive(true); }
    void Close() { object()->setActive(false); }

    void enabled() override;

  private:
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::Label> infoLabel, timeLabel, sourceLabel;
    engine::Ref<engine::Object> goButton;  // hidden for a benefit that leads nowhere
    std::shared_ptr<Benefit> dataRef;
    Callback clickCB;

    FIELDS(UIBenefit, BaseScrollViewObject, icon, infoLabel, timeLabel, sourceLabel, goButton)
    ACTIONS(Clk, Open, Close)
};
