/*
 * Declares a reusable panel for buying an increase of some limit. The panel knows neither the
 * server call nor what has to be refreshed afterwards: the opener supplies both as handlers, next
 * to the data that describes the step.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "game/equipment/list/IncreaseConsumeData.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/HasQuotes.h"

class UIButton;

// Offers a step by which a limit grows: what is gained, what is paid, and how often it can still be done.
class UIIncreasePanel : public engine::Component, public HasQuotes {
  public:
    using Sender = engine::Handler<const IncreaseConsumeData&, ServerAPI::callback_sro>;
    using Done = engine::Handler<const IncreaseConsumeData&>;

    // The usual way in; it finds the screen and then calls Setup.
    static void Open(IncreaseConsumeData data, Sender callAPI, Done apiCB, const std::string& uiConfig = "");

    // Replaces the step and both handlers, so a panel that is reused keeps nothing of its previous
    // opener.
    void Setup(IncreaseConsumeData data, Sender callAPI, Done apiCB);
    void ClickDoAction();
    void Close();
    void RefreshQuotes() override;

  private:
    engine::Ref<engine::Label> titleLabel, increaseTitleLabel, increaseAmountLabel, increaseChangeTitleLabel,
        increaseChangeAmountLabel, consumeTitleLabel, consumeAmountLabel, consumeChangeTitleLabel,
        consumeChangeAmountLabel, timesLabel, actionLabel;
    engine::Ref<UIButton> actionButton;
    // The step on offer; both handlers receive it as their argument.
    IncreaseConsumeData data;
    // Must pass on the response it is given, since that response is what leads to apiCB and Close.
    Sender callAPI;
    Done apiCB;

    FIELDS(UIIncreasePanel, engine::Component, titleLabel, increaseTitleLabel, increaseAmountLabel,
           increaseChangeTitleLabel, increaseChangeAmountLabel, consumeTitleLabel, consumeAmountLabel,
           consumeChangeTitleLabel, consumeChangeAmountLabel, timesLabel, actionButton, actionLabel)
    ACTIONS(ClickDoAction, Close)
};
