/*
 * Fills a panel that offers one step of growth, and carries out that step on a click. Open finds
 * the screen and hands the step and two callbacks to Setup, which keeps them and writes the
 * labels. ClickDoAction passes the step to callAPI together with a request whose success leads to
 * RefreshQuotes, and that tells the opener through apiCB and closes the panel.
 */
#include "game/equipment/list/UIIncreasePanel.h"

#include "engine/base/Text.h"
#include "game/cards/ScreenOfKey.h"
#include "game/equipment/CloseScreen.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

void UIIncreasePanel::Open(IncreaseConsumeData data, Sender callAPI, Done apiCB,
                           const std::string& uiConfig) {
    // An empty uiConfig selects the default screen. If no such panel can be had, nothing opens and
    // neither callback runs.
    if (auto* panel =
            ScreenOfKey<UIIncreasePanel>(uiConfig.empty() ? "2_lobby_increasePanel" : uiConfig, true))
        panel->Setup(std::move(data), std::move(callAPI), std::move(apiCB));
}

void UIIncreasePanel::Setup(IncreaseConsumeData step, Sender sender, Done done) {
    data = std::move(step);
    callAPI = std::move(sender);
    apiCB = std::move(done);

    using OptionalWidgets::Write;
    const auto text = [](const char* key, const auto&... arguments) {
        return engine::compose(Caption::Get(key), arguments...);
    };
    const Row<SerialDataInfo> currency = SerialDataInfo::GetDataInfoByID(data.consume.id);
    // A consumed item without a master data row gets an empty name, and the amounts are still
    // shown.
    const std::string currencyName = currency ? currency->GetName() : "";
    const int held = ClientData::instance().GetAmount(data.consume.id);
    const int size = data.increase_targetOrigin;

    Write(titleLabel, data.actionTitle);
    Write(actionLabel, data.actionName);
    OptionalWidgets::Enable(actionButton, data.actionState && data.actionState(data));
    Write(increaseTitleLabel, text("ui_increasePanel_increase_add", data.increase_targetName));
    Write(increaseAmountLabel, std::to_string(data.increase_targetAmount));
    Write(increaseChangeTitleLabel, text("ui_increasePanel_increase_change", data.increase_targetName));
    // Shows the limit before and after: a size of 50 with a step of 10 gives 50 and 60.
    Write(increaseChangeAmountLabel,
          text("ui_increasePanel_increase_change_format", size, size + data.increase_targetAmount));
    Write(consumeTitleLabel, text("ui_increasePanel_consume_amount", currencyName));
    Write(consumeAmountLabel, std::to_string(data.consume.amount));
    Write(consumeChangeTitleLabel, text("ui_increasePanel_consume_change", currencyName));
    // Likewise for the price: 30 held at a cost of 20 gives 30 and 10.
    Write(consumeChangeAmountLabel,
          text("ui_increasePanel_consume_change_format", held, held - data.consume.amount));
    Write(timesLabel,
          text("ui_increasePanel_times_format", data.actionName, data.times_stillCan, data.times_max));
}

void UIIncreasePanel::ClickDoAction() {
    // The condition is asked again at the click, as it was last evaluated for the button in Setup.
    if (data.actionState && !data.actionState(data)) return;
    callAPI(data, Request(this, {.refused = "ui_increase_expandasset_apiFailed"}).Merge([this](const auto&) {
        RefreshQuotes();
    }));
}

// Its step may have been taken: the opener knows the next one.
void UIIncreasePanel::RefreshQuotes() {
    // The opener is told first, while the panel and its data are still in place.
    apiCB(data);
    Close();
}

void UIIncreasePanel::Close() {
    CloseScreen(*object());
}
