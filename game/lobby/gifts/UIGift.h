#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "game/net/apidata/GiftReceived.h"
#include "game/ui/lists/BaseScrollViewObject.h"

class UITemplateCard;

// A gift with its sender, its message, the time left and its rewards: a row of the box, or the whole of one.
class UIGift : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<UIGift*>;

    std::string gift_uuid;

    void Setup(int idx, const Gift* gift, Callback clicked);  // without a gift it hides
    void ClickCallback() { clickCB(this); }
    void SetSelectState(bool active);
    void ResetScrollView();

  private:
    void ShowMessage(const std::string& message);
    void ShowRewards(int idx, const std::vector<Stuff>& rewards);

    engine::Ref<engine::Label> fromLabel, messageLabel, endTimeLabel;
    engine::Ref<engine::ScrollView> scrollView;  // of a long message
    bool msgNeedReplaceEOL = false;              // the message stands on one line
    engine::Ref<UITemplateCard> stuffTemplate;
    engine::Ref<engine::Container> stuffGrid;
    int showStuffMaxSize = 1;
    engine::Ref<engine::Object> selectedHint;

    std::vector<engine::Ref<UITemplateCard>> uiStuffList;
    Callback clickCB;

    FIELDS(UIGift, BaseScrollViewObject, fromLabel, scrollView, messageLabel, msgNeedReplaceEOL, endTimeLabel,
           stuffTemplate, stuffGrid, showStuffMaxSize, selectedHint)
    ACTIONS(ClickCallback)
};

// A gift that was received, and when.
class UIGiftLog : public UIGift {
  public:
    void Setup(int index, const GiftReceived& info);

  private:
    engine::Ref<engine::Label> timeLabel;

    FIELDS(UIGiftLog, UIGift, timeLabel)
};
