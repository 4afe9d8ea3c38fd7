#pragma once

#include "engine/scene/Component.h"
#include "game/masterdata/things/ItemData.h"

namespace engine {
class Container;
class Label;
class Sprite;
}  // namespace engine
class UIButton;

// A button that shows what pressing it costs, and can be pressed only while the player can pay.
class ConsumeButtonInfo : public engine::Component {
  public:
    // `daily_count` is what is left today, or -1 without such a limit.
    virtual void Setup(int consume_id, int consume_amount, int daily_count = -1,
                       const std::string& buttonHint = "");
    void enabled() override { RefreshContent(); }
    virtual void RefreshContent();
    virtual void RefreshData() { consumeInfo = consume_id > 0 ? ItemData::GetDataInfo(consume_id) : nullptr; }
    virtual std::string GetButtonHint() const { return buttonHint; }
    virtual bool GetButtonState() const;
    void RefreshUI();

  protected:
    void SetUsable(bool isUsable);
    void ShowMarks(bool isPaid, bool isFree);

    engine::Ref<engine::Label> buttonHintLabel, consumeAmount;
    engine::Ref<engine::Sprite> consumeIcon;
    int consume_id = 0, consume_amount = 0, daily_count = -1;

  private:
    engine::Ref<UIButton> btn;  // none: that of its object
    engine::Ref<engine::Object> hintIsPaid, hintIsFree_daily, hintIsFree;
    std::vector<engine::Ref<engine::Container>> table;
    Row<ItemInformation> consumeInfo;
    std::string buttonHint;

    FIELDS(ConsumeButtonInfo, Component, btn, buttonHintLabel, consumeIcon, consumeAmount, hintIsPaid,
           hintIsFree_daily, hintIsFree, table, consume_id, consume_amount, daily_count)
};
