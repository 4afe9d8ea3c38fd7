/*
 * Setup stores the price and then runs the same refresh as enabling the object does. The refresh
 * loads the item's row first and writes the widgets after it, because the icon comes from that
 * row. The hint and the usable state are asked through virtual methods, so a derived button can
 * change them and keep the drawing.
 */
#include "game/gacha/buttons/ConsumeButtonInfo.h"

#include "engine/widgets/Container.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

void ConsumeButtonInfo::Setup(int id, int amount, int daily, const std::string& hint) {
    consume_id = id;
    consume_amount = amount;
    daily_count = daily;
    buttonHint = hint;
    RefreshContent();
}

void ConsumeButtonInfo::RefreshContent() {
    RefreshData();
    RefreshUI();
}

// A daily count of 0 blocks even a free press, while -1 does not. A price of 0 or less needs no
// look at what the player owns.
bool ConsumeButtonInfo::GetButtonState() const {
    return daily_count != 0 &&
           (consume_amount <= 0 || ClientData::instance().IsConsumeEnough(consume_id, consume_amount));
}

void ConsumeButtonInfo::RefreshUI() {
    SetUsable(GetButtonState());
    // An empty hint leaves the label's present text alone.
    if (const std::string hint = GetButtonHint(); !hint.empty())
        OptionalWidgets::Write(buttonHintLabel, hint);
    if (consumeIcon && consumeInfo)
        OptionalWidgets::Show(consumeIcon, consumeInfo->GetSmallSprite(consumeIcon));
    OptionalWidgets::Write(consumeAmount, std::to_string(consume_amount));
    ShowMarks(ItemData::IsPaidGem(consume_id), consume_amount == 0);
}

void ConsumeButtonInfo::SetUsable(bool isUsable) {
    if (!btn) btn = object()->get<UIButton>();
    if (btn) btn->SetStateCustom(isUsable);
}

void ConsumeButtonInfo::ShowMarks(bool isPaid, bool isFree) {
    // The daily mark takes precedence over the general one: price 0 with 1 left today shows only
    // the daily mark, or the general one if the button has no daily mark.
    const bool isFreeToday = isFree && daily_count > 0 && hintIsFree_daily;
    OptionalWidgets::Show(hintIsPaid, isPaid);
    OptionalWidgets::Show(hintIsFree_daily, isFreeToday);
    OptionalWidgets::Show(hintIsFree, isFree && !isFreeToday);
    for (engine::Container* row : table)
        if (row) row->layOutLater();
}
