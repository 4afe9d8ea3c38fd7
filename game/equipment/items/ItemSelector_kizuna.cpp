/*
 * Lets the player set an amount for each gift and previews the bond that they add up to. The
 * steppers hold the choice: each change runs OnValueChange, which totals them, limits every
 * stepper anew and updates the button, the bar, the ability list and the caller. The card data
 * must be set before PresetSelector, which takes the starting experience from it. The preview
 * changes only a copy of the card; the gifts themselves are handed over by ButtonClick.
 */
#include "game/equipment/items/ItemSelector_kizuna.h"

#include "engine/base/Text.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIQuality.h"
#include "game/ui/effects/values/ExpAnimation.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

void ItemSelector_kizuna::PresetSelector(engine::Handler<const std::vector<Stuff>&> clickCB,
                                         engine::Handler<int> updateValueCB) {
    m_clickCB = std::move(clickCB);
    m_updateValueCB = std::move(updateValueCB);
    // Both start at the same value, so the first refresh shows no gain.
    currentKizuna = lastKizuna = charCard ? charCard->GetAttribute(AttributeKey::Card::kizuna) : 0;
    for (UITemplateCard* row : CardGrid::CellsOf<UITemplateCard>(scrollView))
        if (auto* stepper = row->object()->getBelow<UIQuality>(true)) stepper->SetValue(0);
    // Brings the button, the bar and the caller in line with no gifts. The callbacks have to be
    // stored by now.
    OnValueChange(0);
}

void ItemSelector_kizuna::InitializeItemList() {
    itemList.clear();
    for (const Row<ItemInformation>& info : ItemData::GetAllDataInfo())
        if (BondGifts::IsOffered(*info, charData.get(), ContainUsage))
            itemList.push_back(ClientData::instance().GetItem(info->id));
}

void ItemSelector_kizuna::SetupItem(int index, const Item& dataInfo, BaseScrollViewObject* bsvo, bool& res) {
    ItemSelector::SetupItem(index, dataInfo, bsvo, res);
    if (!res) return;
    auto* row = bsvo->object()->get<UITemplateCard>();
    // A gift that has run out, or any gift once the bond level is at its maximum, stays listed but
    // blocked.
    const bool canGive = dataInfo.amount >= 1 && kizunaMine < kizunaMax;
    OptionalWidgets::Enable(row->clickContainer, canGive);
    OptionalWidgets::Show(row->blockerIcon, !canGive);

    const BondGifts::Value value = BondGifts::GetKizunaValue(*row->info_item, charData.get(), charInfo.get());
    // The caption appears only where a rule or a favourite changes the points.
    const bool isSpecial = charInfo && !value.hintKey.empty() && value.points > 0;
    OptionalWidgets::Show(row->ItemParam2, isSpecial);
    if (isSpecial)
        OptionalWidgets::Write(row->ItemParam2, engine::compose(Caption::Get(value.hintKey), value.points));

    if (auto* stepper = row->object()->getBelow<UIQuality>(true)) {
        const engine::Handler<int> changed(this, &ItemSelector_kizuna::OnValueChange);
        // Unsubscribed while the stepper is reset, so that a half-prepared row doesn't trigger a
        // new total; adding it back afterwards also keeps a row that is set up again from being
        // subscribed twice.
        stepper->onValueChanged -= changed;
        stepper->SetValue(0);
        // Comes after the reset, because the limit is counted from the stepper's present value.
        FitStepper(*row, *stepper);
        stepper->SetValidateFunc([this](int) { return IsKizunaCanEnhance(); });
        stepper->onValueChanged += changed;
        stepper->object()->setActive(true);
    }
    const bool isFavourite = charInfo && charInfo->IsFavoriteItem(dataInfo.id);
    // An owned favourite of order 7 gets 0_0_7 and a missing ordinary gift 1_1_7, so ascending
    // order puts owned gifts first, then favourites, then the item order.
    bsvo->SetupUID(engine::compose("{0}_{1}_{2}", dataInfo.amount < 1 ? 1 : 0, isFavourite ? 0 : 1,
                                   row->info_item->order));
}

// To no more than still raise the bond; but to one at least, whose refusal tells that the bond is full.
void ItemSelector_kizuna::FitStepper(const UITemplateCard& row, UIQuality& stepper) const {
    int most = row.thisItem ? std::max(row.thisItem->amount, 0) : 0;
    const int points = BondGifts::GetKizunaValue(*row.info_item, charData.get(), charInfo.get()).points;
    if (points > 0 && charData) {
        const int full = ExpCurveData::GetTotalExpByLevel(kizunaMax - 1, charData->GetKizunaCurve());
        // predictKizuna already includes this row, so the limit is its value plus what is still
        // missing, rounded up. With 100 needed, 55 stored, 20 predicted and 10 points a piece, 25
        // are missing: a stepper at 2 may go to 5, if that many are owned.
        const int missing = full - currentKizuna - predictKizuna;
        most = std::min(most, stepper.Value() + std::max((missing + points - 1) / points, 1));
    }
    stepper.SetMax(most);
    stepper.UpdateUI();
}

void ItemSelector_kizuna::ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset>) {
    // Unlike in the base, a tap leaves the selector open.
    if (const std::optional<Item> item = self->thisItem) selectCB(&*item);
}

// Reads the cells themselves, which is why the list must be a plain one: a recycled cell would
// lose its count when reused.
std::vector<Stuff> ItemSelector_kizuna::ChosenGifts() const {
    std::vector<Stuff> gifts;
    for (UITemplateCard* row : CardGrid::CellsOf<UITemplateCard>(scrollView))
        if (const auto* stepper = row->object()->getBelow<UIQuality>(true); stepper && stepper->Value() >= 1)
            gifts.emplace_back(row->id, stepper->Value());
    return gifts;
}

void ItemSelector_kizuna::FetchTotalQuality() {
    // Totalled from zero each time, so that lowering a stepper needs no correction.
    predictKizuna = 0;
    for (const Stuff& gift : ChosenGifts())
        predictKizuna +=
            gift.amount *
            BondGifts::GetKizunaValue(*ItemData::GetDataInfo(gift.id), charData.get(), charInfo.get()).points;
}

bool ItemSelector_kizuna::IsKizunaCanEnhance() {
    FetchTotalQuality();
    if (!charData) return false;
    // Reaching the maximum level already refuses, with a message. Without card data the refusal
    // above is silent.
    if (ExpCurveData::GetLevelByExp(currentKizuna + predictKizuna, charData->GetKizunaCurve()) < kizunaMax)
        return true;
    UIPopUpNoReply::Quick(engine::compose(Caption::Get("2_itemSelector_ItemKizuna_IsMax"),
                                          CardData::GetKizunaNameByCardType(*charData)));
    return false;
}

void ItemSelector_kizuna::OnValueChange(int) {
    // The total has to come first, since FitStepper and everything below work from predictKizuna.
    FetchTotalQuality();
    for (UITemplateCard* row : CardGrid::CellsOf<UITemplateCard>(scrollView))
        if (auto* stepper = row->object()->getBelow<UIQuality>(true)) FitStepper(*row, *stepper);
    OptionalWidgets::Enable(clickButton, predictKizuna > 0);
    RefreshPredict(currentKizuna + predictKizuna);
    m_updateValueCB(currentKizuna + predictKizuna);
}

void ItemSelector_kizuna::RefreshPredict(int kizuna) {
    PreviewAbilities(kizuna);
    // From 100 to 130 the gain is 30; going back down gives 0, as does a bar that has no position
    // yet.
    const int gain = lastKizuna < 0 ? 0 : std::max(kizuna - lastKizuna, 0);
    lastKizuna = kizuna;
    if (!kizuna_exp || !charData) return;
    kizuna_exp->Setup(kizuna, gain, charData->GetKizunaCurve(), kizunaMax);
    if (kizuna_exp->isActive()) kizuna_exp->UpdateUI();
}

void ItemSelector_kizuna::PreviewAbilities(int kizuna) {
    if (!charCard || !kizunaAbilityScrollView) return;
    Card previewed = *charCard;
    // Set on a copy, so the real card keeps its stored bond. The copy may end with this method,
    // because ShowBondAbilities reads it before it returns.
    previewed.attribute[AttributeKey::Card::kizuna] = kizuna;
    CoRoutineHub::GetInstance()->start(ShowBondAbilities(*kizunaAbilityScrollView, previewed));
}
