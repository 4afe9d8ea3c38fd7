/*
 * Declares a screen that is opened through a static call for one group and expedition, and that
 * asks for fresh quotes each time it gains focus. The widgets are listed in FIELDS, while the
 * plain members after them hold the state of the current offer: its row, today's uses, the price
 * and the handler to run afterwards.
 */
#pragma once

#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "game/expedition/route/Route.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"

namespace APIData {
// A declaration is enough because Explored takes the reply by reference; code that reads its
// fields needs the full type.
struct SettleExpeditionResult;
}

// Only Refs to these three are held here, so a source that calls into them has to include their
// headers itself.
class BaseScrollView;
class CashierButton_list;
class UIButton;

// Sells, for gems, what the route would bring in some hours.
class QuickIdleGamePanel : public UIViewFlow, public HasQuotes {
  public:
    // `finishCB` runs after a purchase.
    static void Open(engine::Handler<> finishCB, int groupID, int expedID);
    bool Initialize(DefPointType type, engine::Handler<> finishCB, int groupID, int expedID);
    void StartQuickIdleGame();
    void Close() override;
    void OnFocus() override { RefreshQuotes(); }  // with what a pass bought above it brings
    void RefreshQuotes() override;

    void enabled() override;

  private:
    void ShowOffer();
    void ShowLimit(const Route::DailyLimit& limit);
    void ShowCashierButton();
    void Explored(const APIData::SettleExpeditionResult& reply);

    engine::Ref<engine::Label> titleLabel, consumeLabel, consumeChangeLabel, dailyTimesLabel;
    engine::Ref<UIButton> yesBtn;
    engine::Ref<BaseScrollView> predictedStuff_ScrollView;
    engine::Ref<CashierButton_list> cashierButton_List;
    engine::Ref<engine::Container> timeHintGrid;
    engine::Ref<engine::Label> timeHint_base, timeHint_quality, timeHint_event;
    engine::Ref<engine::Object> timeHintRoot_base, timeHintRoot_qualify, timeHintRoot_event;

    // From here on the members are left out of FIELDS, so they start from the defaults written
    // here.
    Row<DefPointInformation> pointInfo;
    int recoverTimes = 0;  // today's uses
    int consumeValue = 0;  // the price of this one
    engine::Handler<> finishCB;
    int groupID = -1, expedID = -1;
    bool apiLockerState = false;

    FIELDS(QuickIdleGamePanel, UIViewFlow, titleLabel, consumeLabel, consumeChangeLabel, dailyTimesLabel,
           yesBtn, predictedStuff_ScrollView, cashierButton_List, timeHintGrid, timeHint_base,
           timeHint_quality, timeHint_event, timeHintRoot_base, timeHintRoot_qualify, timeHintRoot_event)
    ACTIONS(StartQuickIdleGame)
};
