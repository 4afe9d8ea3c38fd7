/*
 * Declares a dialog whose figures are worked out anew from pointInfo and paramList on each
 * enabling. Setup has to find a row first, or enabled() closes the dialog again.
 */
#pragma once

#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/ui/screens/HasQuotes.h"

class UIButton;

// The dialog that buys one more use of a counted action, or takes a free one.
class UIPlayLogConsume : public engine::Component, public HasQuotes {
  public:
    static void Open(DefPointType type, engine::Handler<> cb, std::vector<int> paramList);

    void Setup(DefPointType type, engine::Handler<> cb, std::vector<int> params);
    void RecoverPoint();
    void Close();
    // Reads gems, count and price again for the same row and parameters.
    void RefreshQuotes() override { enabled(); }

    void enabled() override;

  private:
    void ShowPrice(int count);
    void ShowUsesLeft(int count);

    engine::Ref<engine::Label> titleLabel, consumeLabel, consumeChangeLabel, dailyTimesLabel;
    engine::Ref<engine::Label> freeHintLabel, yesLabel;
    engine::Ref<engine::Object> freeHintObject;
    engine::Ref<UIButton> yesBtn;

    Row<DefPointInformation> pointInfo;
    // Goes into the key of the play log, the test for a free use, the daily limit and the request,
    // so these four concern the same shop or campaign.
    std::vector<int> paramList;
    engine::Handler<> recoverCB;
    // True from the sending of a purchase until its request ends or the dialog closes.
    bool apiLockerState = false;

    FIELDS(UIPlayLogConsume, Component, titleLabel, consumeLabel, consumeChangeLabel, dailyTimesLabel,
           freeHintLabel, freeHintObject, yesLabel, yesBtn)
    ACTIONS(RecoverPoint, Close)
};
