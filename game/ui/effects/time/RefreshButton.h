#pragma once

#include <functional>
#include <string>

#include "engine/base/Date.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/screens/UIButton.h"

// A refresh by hand that has to cool down, by the device's clock. Who refreshes stamps UpdateRefreshTime.
class RefreshButton : public engine::Component {
  public:
    using Check = std::function<bool()>;  // an empty one passes

    // `updateCheck` lets the countdown be shown, `refreshCheck` may refuse a refresh without a word. The
    // configured key + "sec" is the cool-down, the caption key + "ing" the answer to a press that comes too
    // soon.
    void Setup(Check updateCheck, Check refreshCheck, engine::Handler<> refreshCB, bool canUseBtn,
               const std::string& key = "");
    void RefreshUI(bool canUseBtn);
    void ClickBtnRefresh();
    bool CanRefresh() const { return Rest().ticks < 0; }
    void UpdateRefreshTime(int64_t ticks) { lastRefreshTicks = ticks; }

    void enabled() override;
    void frame() override;

  private:
    static constexpr int64_t USUAL_GAP = engine::TimeSpan::MINUTE;

    engine::TimeSpan Rest() const;

    engine::Ref<UIButton> btn_refresh;
    engine::Ref<engine::Sprite> refreshCountDown;
    engine::Ref<engine::Label> refreshCountDownHint;
    int64_t lastRefreshTicks = 0;
    int64_t refreshGap = USUAL_GAP;
    float refreshCountDownSec = 1;  // since the fill last moved
    std::string gapKey;
    Check canUpdateCD, canRefresh;
    engine::Handler<> refreshCB;

    FIELDS(RefreshButton, Component, btn_refresh, refreshCountDown, refreshCountDownHint)
    ACTIONS(ClickBtnRefresh)
};
