/*
 * Lets the player pick a quantity and answers through the OK or the cancel handler. Setup fixes
 * bounds, handlers and cost first and sets the starting value after them. From then on each new
 * value comes through the base class into UpdateUI, which adds the state of the OK button, the
 * total cost and the remainder. Closing drops both answer handlers, so each opening needs its own
 * Setup.
 */
#include "game/ui/cards/UIQualitySelection.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/AssetCapacity.h"
#include "game/userdata/ClientData.h"

using namespace OptionalWidgets;

void UIQualitySelection::Setup(const Stuff& stuff, const std::optional<Stuff>& consume, int max,
                               const std::string& msgKey, const std::string& infoOverwrite, OkCallback ok,
                               NoCallback no, QualityCallback update, ValidateFunc validate) {
    SetMax(max < 0 ? SYSTEM_MAX() : max);
    okCB = std::move(ok);
    cancelCB = std::move(no);
    clickMinusPlusCB = std::move(update);
    SetValidateFunc(std::move(validate));
    if (!msgKey.empty()) Write(msgLabel, Caption::Get(msgKey));
    SetupCost(consume);
    if (target) SetupThing(stuff, infoOverwrite);

    // Follows the cost and the bounds because the redraw it sets off reads both.
    SetValue(qualityMin);
    // A button still held when the dialog was last used would go on stepping.
    EndHolds();
    if (table) table->layOut();
    // SetValue doesn't run this callback, so the owner learns the starting quantity here.
    clickMinusPlusCB(Value());
    Show(this, true);
}

void UIQualitySelection::SetupCost(const std::optional<Stuff>& consume) {
    // NO_COST makes UpdateUI leave the cost labels alone. A price of 0 is still a price and is
    // written.
    consumeGap = consume ? consume->amount : NO_COST;
    if (consume) {
        consumeOrigAmount = ClientData::instance().GetAmount(consume->id);
        if (consumeStuff) consumeStuff->Setup(*consume);
    }
    Show(consumeRoot, consume.has_value());
}

void UIQualitySelection::SetupThing(const Stuff& stuff, const std::string& infoOverwrite) {
    target->Setup(0, stuff);
    if (!infoOverwrite.empty()) Write(target->stuffInfo, infoOverwrite);
    if (!target->info_equip) return;
    const int capacity = target->info_equip->IsIsntEquipment() ? AssetCapacity::maxsize_isntEquip()
                                                               : AssetCapacity::maxsize_equip();
    const auto owned = static_cast<int>(ClientData::instance().myAssets.size());
    const int atOnce = ConfigIntData::GetConfig("shop_auto_max_limit_equip");
    // Can only narrow the bound from SetMax: with 99 set and a limit of 10 it becomes 10, while 5
    // stays 5. No clamping is needed here, as Setup sets the value to the minimum afterwards.
    qualityMax = std::min(qualityMax, QuantityRules::EquipmentLimit(capacity, owned, atOnce));
}

void UIQualitySelection::UpdateUI() {
    UIQuality::UpdateUI();
    if (okBtn) okBtn->SetStateCustom(IsValidValue());
    if (consumeGap == NO_COST) return;
    const int64_t cost = QuantityRules::TotalCost(consumeGap, Value());
    // The remainder isn't cut off at zero: 1000 owned and a cost of 1200 show as -200.
    Write(consumePredic, std::to_string(consumeOrigAmount - cost));
    if (consumeStuff) Write(consumeStuff->StuffNum, std::to_string(cost));
}

void UIQualitySelection::ClickOk() {
    okCB(Value());
    Close();
}

void UIQualitySelection::ClickCancel() {
    cancelCB();
    Close();
}

void UIQualitySelection::Close() {
    // Releases what the handlers hold, and keeps a second click from giving the same answer again.
    okCB = nullptr;
    cancelCB = nullptr;
    qualityMax = -1;
    if (auto* viewFlow = object()->get<UIViewFlow>())
        viewFlow->Close();
    else
        Show(this, false);
}
