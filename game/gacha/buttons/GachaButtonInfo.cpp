/*
 * Shows the price of a gacha in one of two ways: a cashier gacha shows its currency and price and
 * is limited by the daily count alone, while other gachas use the item price and balance check of
 * the base class.
 */
#include "game/gacha/buttons/GachaButtonInfo.h"

#include "engine/base/Text.h"
#include "engine/widgets/Sprite.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/GachaInfo.h"
#include "game/ui/cards/OptionalWidgets.h"

void GachaButtonInfo::Setup(std::shared_ptr<GachaInfo> info, int c_amount, int draws, int daily) {
    gacha_info = std::move(info);
    combo = draws;
    // The base Setup refreshes at once through the virtual methods, so gacha_info and combo must
    // be set before it. The info must not be null.
    Setup(gacha_info->consumeID, c_amount, daily, "");
}

void GachaButtonInfo::Disable() {
    // Without an info RefreshContent returns early, so enabling the object again does not make the
    // button usable.
    gacha_info = nullptr;
    SetUsable(false);
}

bool GachaButtonInfo::GetButtonState() const {
    if (!gacha_info) return false;
    return gacha_info->IsCashierGacha() ? daily_count != 0 : ConsumeButtonInfo::GetButtonState();
}

void GachaButtonInfo::RefreshContent() {
    if (!gacha_info) return;
    gacha_info->IsCashierGacha() ? RefreshByProductID() : ConsumeButtonInfo::RefreshContent();
}

void GachaButtonInfo::RefreshByProductID() {
    SetUsable(GetButtonState());
    OptionalWidgets::Write(buttonHintLabel, HintFor(gacha_info->combo));
    OptionalWidgets::Show(consumeIcon, false);
    OptionalWidgets::Write(consumeAmount, engine::compose(Caption::Get("2_cashier_ui_prcie_format"),
                                                          gacha_info->GetCurreny(), gacha_info->GetPrice()));
    // Clears marks that an item price may have left.
    ShowMarks(false, false);
}

std::string GachaButtonInfo::HintFor(int draws) const {
    return (daily_count >= 0 ? Caption::Get("3_gacha_daily_counter", daily_count) : "") +
           Caption::Get("3_gacha_combo_hint", std::abs(draws));
}
