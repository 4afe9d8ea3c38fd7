#pragma once

#include "game/net/apidata/Log_Stuff.h"
#include "game/ui/lists/BaseScrollViewObject.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class Label;
}
class RefreshButton;
class ServerResponseObject;
class UITemplateCard;

// One change of the player's gems.
class UIGemLogItem : public BaseScrollViewObject {
  public:
    void Setup(const Log_Stuff& data, int index);

  private:
    engine::Ref<engine::Label> titleLabel, timeLabel;
    engine::Ref<UITemplateCard> stuffCard;

    FIELDS(UIGemLogItem, BaseScrollViewObject, titleLabel, stuffCard, timeLabel)
};

// The history of the player's gems. The device keeps the last one, since the server is asked only after a
// cool-down.
class UIGemLogPanel : public UIViewFlow {
  public:
    void RefreshLog_clickCallback();
    void SetLoading(bool active);

    void created() override;
    void enabled() override;

  private:
    void TakeAnswer(const ServerResponseObject& response, bool isGranted);
    void ShowList();

    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<engine::Object> loading;
    engine::Ref<RefreshButton> refreshLogBtn;
    std::vector<int> ids;  // empty: all kinds of gems
    std::vector<Log_Stuff> logList;
    engine::RoutineHandle listing;

    FIELDS(UIGemLogPanel, UIViewFlow, scrollView, loading, refreshLogBtn, ids)
};
