#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/ui/screens/UIViewAnimate.h"

class BaseScrollView;
class Gift;
class UIButton;
class UIGift;

// The gift box: mails with rewards that wait to be received, and the log of those that were.
class UIGiftPanel : public UIViewAnimate {
  public:
    engine::Routine<> RefreshList(std::vector<std::shared_ptr<Gift>> gifts);
    void ReceiveAll() { Receive(allGiftUIDList); }
    void BtnReceiveLog();
    void BtnCloseLog();
    void Close() { object()->setActive(false); }

    void enabled() override;

  private:
    void ShowPlayersGifts();
    void ShowCount(int count);
    void GiftClickShowDetail(UIGift* row);
    void GiftClickReceiveCB(UIGift* row);
    void Receive(const std::vector<std::string>& uuids);
    void ShowLog();

    engine::Ref<BaseScrollView> scrollView, logScrollView;
    engine::Ref<engine::Label> sizeLabel;
    engine::Ref<UIButton> receiveAllBtn;
    engine::Ref<engine::Object> logUI, emptyHint;
    engine::Ref<UIGift> giftDetail;  // without it a tap on a row receives the gift

    engine::Ref<UIGift> lastSelectedGift;
    std::vector<std::string> allGiftUIDList;

    FIELDS(UIGiftPanel, UIViewAnimate, scrollView, sizeLabel, receiveAllBtn, logUI, logScrollView, giftDetail,
           emptyHint)
    ACTIONS(ReceiveAll, BtnReceiveLog, BtnCloseLog, Close)
};
