/*
 * Draws one item or currency and reports whether there was anything to draw. Both forms of
 * PreSetup and the automatic refill lead to UpdateUI, which settles the id, loads `info`, applies
 * the list's filter and sort, and then has Setup write texts and icons from `info`. Refill hides
 * the widget on false, while callers of PreSetup get the result to act on.
 */
#include "game/ui/cards/UIItem.h"

#include "engine/scene/Runtime.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/ThingLooks.h"
#include "game/userdata/ClientData.h"

using namespace OptionalWidgets;

void UIItem::enabled() {
    // A widget that follows the stock is left to frame(), which checks the stock against
    // lastUpdate.
    if (!moniterNeedUpdate) Refill();
}

void UIItem::frame() {
    if (moniterNeedUpdate && ClientData::instance().NeedUpdate("Item", lastUpdate)) Refill();
}

void UIItem::Refill() {
    if (!UpdateUI()) Show(this, false);
}

bool UIItem::PreSetup(const Item* target, int idx, Callback onClick) {
    if (!target) return false;
    clkCB = std::move(onClick);
    itemID = target->id;
    index = idx;
    return UpdateUI(target);
}

bool UIItem::PreSetup(int id, Callback onClick) {
    clkCB = std::move(onClick);
    itemID = id;
    index = 0;
    return UpdateUI();
}

bool UIItem::UpdateUI(const Item* target) {
    // Stamped before the early returns, so a try that finds nothing counts as an update too.
    lastUpdate = engine::time().now().ticks;
    // A currency overrides the id that was passed in. All kinds of gem take their name and icon
    // from the free gem's item, while Setup writes the amount of their own kind.
    if (ItemData::IsGem(isCurrency)) itemID = ConfigIntData::GetConfig("itemIDForFreeGem");
    if (isCurrency == ItemData::Currency::GOLD) itemID = ConfigIntData::GetConfig("itemIDForGold");
    if (itemID < 0) {
        engine::logWarning("item ID didn't initial.");
        return false;
    }
    info = ItemData::GetDataInfo(itemID);
    if (!info) return false;
    const Item item = target ? *target : ClientData::instance().GetItem(itemID, info.get());
    if (sfoHint && !info->CanDisplay(sfoHint->filterList, &item, sfoHint->isIntersection)) return false;

    Show(ItemNotOwn, item.amount < 1);
    // Each refill drops the selection mark, also one set off by a change of the stock.
    SetSelected(false);
    const std::string sortType = sfoHint ? sfoHint->sortType : "";
    // Stays like this unless GetSortUID fills it in, and then both sort labels are blanked.
    double value = ThingLooks::NO_SORT_VALUE;
    SetupUID(info->GetSortUID(sortType, index, &item, value));
    ThingLooks::ShowSortValue(sfoAbilityNameLabel, sfoAbilityValueLabel, sortType, value);
    return Setup(&item);
}

bool UIItem::Setup(const Item* target) {
    if (!info) return false;
    Write(ItemName, info->GetName());
    Write(ItemInfo, info->GetInfo());
    const bool isGem = ItemData::IsGem(isCurrency);
    // Gems can do without an item, since their amount comes from ClientData. UpdateUI passes an
    // item each time, so this concerns direct calls.
    if (!isGem && !target) {
        Show(this, false);
        return false;
    }
    Write(ItemAmount,
          std::to_string(isGem ? ClientData::instance().GetGemAmount(isCurrency) : target->amount));
    ThingLooks::ShowParam2(ItemParam2, info->param2);
    DrawIcons();
    return true;
}

void UIItem::DrawIcons() {
    // A missing icon is only logged: the rest is still drawn and Setup still returns true.
    if (ItemIcon && !info->GetSprite(ItemIcon))
        engine::logWarning("Set item icon failed (id: " + std::to_string(info->id) + ")");
    if (ItemIcon_small && !info->GetSmallSprite(ItemIcon_small))
        engine::logWarning("Set small item icon failed (id: " + std::to_string(info->id) + ")");
    ThingLooks::ShowRareLetter(rareIcon, info->rare);
    // With only one of atlas and name given, the border falls back to that of the rarity.
    ThingLooks::ShowBorder(borderIcon, *info, !info->borderAtlas.empty() && !info->borderName.empty());
    ThingLooks::ShowSecondIcons(secondIcon, *info);
}

void UIItem::SetSelected(bool isSelected) {
    Show(ItemSelected, isSelected);
}
