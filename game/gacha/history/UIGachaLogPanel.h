#pragma once

#include "game/net/apidata/Log_Gacha.h"
#include "game/ui/lists/BaseScrollViewObject.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class Container;
class Label;
}  // namespace engine
class BaseUITable;
class UITemplateCard;

// One pull of the history.
class UIGachaLogItem : public BaseScrollViewObject {
  public:
    void Setup(const Log_Gacha& data, int index);

  private:
    void ShowExtras(const std::vector<Stuff>& extras);

    engine::Ref<engine::Label> nameLabel, timeLabel;
    std::vector<engine::Ref<UITemplateCard>> rewards;
    engine::Ref<engine::Object> hasExtraRewards;
    engine::Ref<BaseUITable> extraRewardTable;
    engine::Ref<engine::Container> table;

    FIELDS(UIGachaLogItem, BaseScrollViewObject, nameLabel, timeLabel, rewards, hasExtraRewards,
           extraRewardTable, table)
};

// The past pulls of one gacha, as the server tells them each time that it is shown.
class UIGachaLogPanel : public UIViewFlow {
  public:
    void Setup(int id);  // shows it
    void Close() override;

    void enabled() override;

  private:
    engine::Routine<> ShowList(std::vector<Log_Gacha> pulls);

    engine::Ref<BaseScrollView> scrollView;
    std::vector<int> _ids;

    FIELDS(UIGachaLogPanel, UIViewFlow, scrollView)
};
