/*
 * Lets the player pay for a card's experience with items and gold, and keeps the views of that
 * choice in step. Opening stores card, items and callbacks through Setup; InitializeUI then builds
 * `feeding`, the rows and the button labels from them. `consumer`, `feeding.foods` and `steppers`
 * share one index per item, so they must keep the same order and length. A stepper reports to
 * ChangeConsumerCB, a level button goes through CalculateQualityByUpgradeLevelButton, and both end
 * in Choose, which writes the amounts to all three and lets ShowChoice redraw the rest.
 */
#include "game/cards/dialogs/ItemConsumerForCardExp.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/cards/ScreenOfKey.h"
#include "game/cards/dialogs/UIButtonParam.h"
#include "game/cards/dialogs/UIChangeExperience.h"
#include "game/cards/dialogs/UIChangeStuff.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/NetHooks.h"
#include "game/net/apidata/UseItemCache.h"
#include "game/ui/cards/UIChangeQuality.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/effects/decoration/VellumSpiritGatherEffect.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

// A card without master data gives an empty JSON object, so that the panels still get valid JSON.
std::string StatsAsJson(std::shared_ptr<Card> card) {
    const Row<CardInformation> row = CardData::GetDataInfo(card->id);
    if (!row) return "{}";
    // `card` is moved away here, so its id has to be read before this line.
    const CardInformation::GetStatusInput input(std::move(card), true, ClientData::instance().myProfile);
    const bool isUnit = row->cardType == static_cast<int>(CardData::Type::Unit);
    return engine::writeJson(
        AbilityStatus::ParseToInt(isUnit ? row->GetStatus_all(input) : row->GetStatus_base(input)));
}

// The amounts of 0 only mark which items are on offer; the player's stock is looked up in
// InitializeUI.
std::vector<Stuff> ExpItemsFor(bool isUnitCard) {
    std::vector<Stuff> items;
    for (const Row<ItemInformation>& item : ItemData::GetTable())
        if (ExpFeeding::IsFood(*item, isUnitCard)) items.emplace_back(item->id, 0);
    return items;
}

// Gives null, with a warning, if the prefab is missing, has no RowClass or can't be turned into a
// row. The dialog then works without that row.
template <class RowClass>
RowClass* MakeRow(BaseScrollView& list, engine::Object* prefab, int itemID) {
    auto* row = prefab && prefab->get<RowClass>() ? list.CreateObject(prefab) : nullptr;
    if (!row) engine::logWarning(engine::compose("Create object failed [1] (consumer id: {0})", itemID));
    return row ? row->object()->template get<RowClass>() : nullptr;
}

// Sets the original colour again when the count is no longer short, because a row stays in place
// from one choice to the next.
void ColourOwnedCount(const UIStuff* stuff, bool isShort) {
    if (stuff && stuff->StuffOwnNum)
        stuff->StuffOwnNum->setColour(isShort ? stuff->StuffNumNotEnoughColor : stuff->StuffNumOriginColor);
}

}  // namespace

// -- Setting up --

ItemConsumerForCardExp* ItemConsumerForCardExp::OpenItemConsume_CardExp(std::string assetID, OkCallback y_CB,
                                                                        Action n_CB, bool isUnitCard) {
    UseItemCache::assetID = assetID;
    const std::shared_ptr<Card> owned = OwnedCard(assetID);
    auto* dialog = owned ? ScreenOfKey<ItemConsumerForCardExp>("2_lobby_itemConsume_cardExp") : nullptr;
    if (!dialog) return nullptr;
    const Stuff gold(ConfigIntData::GetConfig("itemIDForGold"),
                     ConfigIntData::GetConfig("goldValuePerCardExp"));
    dialog->SetupAbility(Caption::Get("2_lobby_item_itemConsume_cardExp_title"), StatsAsJson(owned), assetID,
                         ExpItemsFor(isUnitCard), gold, std::move(y_CB), std::move(n_CB));
    // SetupAbility has only stored the data. A dialog that is already active must be told to draw
    // it, since switching it on again would change nothing.
    if (dialog->isActive())
        dialog->Refresh();
    else
        dialog->object()->setActive(true);
    return dialog;
}

void ItemConsumerForCardExp::Setup(const std::string& title, const std::string& msg,
                                   const std::string& AssetID, std::vector<Stuff> items,
                                   const Stuff& goldPerExp, OkCallback onOk, Action onNo) {
    ResetUI();
    OptionalWidgets::Write(titleLabel, title);
    if (!MsgLabel.empty()) OptionalWidgets::Write(MsgLabel.front(), msg);
    // The card of an earlier setup must not outlive a failed TakeCard. In that case items, price
    // and callbacks stay as they were.
    card = nullptr;
    if (!TakeCard(AssetID)) return;
    consumer = std::move(items);
    fixedConsume = goldPerExp;
    okCB_select = std::move(onOk);
    noCB = std::move(onNo);
}

void ItemConsumerForCardExp::SetupAbility(const std::string& title, const std::string& origability_json,
                                          const std::string& AssetID, std::vector<Stuff> items,
                                          const Stuff& goldPerExp, OkCallback onOk, Action onNo) {
    Setup(title, "", AssetID, std::move(items), goldPerExp, std::move(onOk), std::move(onNo));
    // Both panels start from the same stats; ShowStatsAfter replaces those of `newAbility` as soon
    // as a choice is shown.
    for (DataSource* panel : {origAbility.get(), newAbility.get()})
        if (panel) panel->SetSource(origability_json);
}

void ItemConsumerForCardExp::InitializeUI() {
    // Both resets come before the checks, so that an early return leaves OK off and no foods.
    // Without foods, steppers and level buttons are turned away.
    OkAvailible(false);
    feeding = {};
    const Row<CardInformation> cardInfo = card ? CardData::GetDataInfo(card->id) : nullptr;
    if (!scrollView || !cardInfo) return;

    const ClientData& player = ClientData::instance();
    feeding = {{},
               player.GetAmount(fixedConsume.id),
               fixedConsume.amount,
               cardInfo->expCurve,
               card->experience,
               CardData::GetMaxLevel(*card, false)};
    // An item without master data still gets a food, worth 0, or the indexes would shift. Amounts
    // chosen in an earlier round are wiped.
    for (Stuff& item : consumer) {
        const Row<ItemInformation> row = ItemData::GetDataInfo(item.id);
        item.amount = 0;
        feeding.foods.push_back({.exp = row ? row->param2 : 0, .owned = player.GetAmount(item.id)});
    }
    if (expPreview) expPreview->Setup(feeding.experience, feeding.curve, feeding.maxLevel, false);
    // The rows take their upper bounds from the finished foods, and the default choice is written
    // into the rows. The tutorial's amount comes last because the default choice would overwrite
    // it.
    MakeRows();
    for (UIButtonParam* button : upgradeLevelButtons) CalculateQualityByUpgradeLevelButton(button, false);
    ReturnToDefaultButton();
    if (netHooks.lobby.InTutorial() && !ProjectConfig::TUTORIAL_ENHANCE_CARD.empty())
        ChangeTargetQuqality(ConfigIntData::GetConfig("2_tutorial_useExpAmount"));
}

void ItemConsumerForCardExp::MakeRows() {
    BaseScrollView::RowList rows;
    const auto add = [&](BaseScrollViewObject* row, int itemID) {
        // The count is read before the row is added, so RowID gets 0, 1, 2 in the order of adding,
        // with gold last.
        row->SetupUID(RowID(static_cast<int>(rows.size()), itemID));
        rows.emplace_back(row);
    };
    steppers.clear();
    for (const Stuff& item : consumer) {
        UIChangeQuality* stepper = MakeRow<UIChangeQuality>(*scrollView, qualityPrefab, item.id);
        if (stepper) {
            // This stepper is not in the list yet, so the size of the list is the index of its
            // item.
            stepper->Setup(item, feeding.MaxOf(steppers.size()),
                           {this, &ItemConsumerForCardExp::ChangeConsumerCB});
            add(stepper, item.id);
        }
        // A row that failed keeps its place as null; left out, it would move the later steppers to
        // the wrong items.
        steppers.emplace_back(stepper);
    }
    targetFixedStuff = MakeRow<UIChangeStuff>(*scrollView, changedPrefab, fixedConsume.id);
    if (targetFixedStuff) {
        targetFixedStuff->Setup(fixedConsume, 0);
        add(targetFixedStuff, fixedConsume.id);
    }
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    scrollView->MergeUpdate(rows, ScrollTarget::Start);
}

// -- The choice --

void ItemConsumerForCardExp::ChangeConsumerCB(int id, int quality) {
    // An unknown id gives the length of `consumer`: with three items the place is 3, which is past
    // the last food, and the call is dropped.
    const auto place = std::ranges::find(consumer, id, &Stuff::id) - consumer.begin();
    if (place >= std::ssize(feeding.foods)) return;
    feeding.foods[place].chosen = std::max(quality, 0);
    feeding.SpareOthers(place);
    std::vector<int> amounts;
    // The amounts are read back only after SpareOthers, so that whatever it changed in the other
    // foods reaches their steppers too.
    for (const ExpFeeding::Food& food : feeding.foods) amounts.push_back(food.chosen);
    Choose(amounts);
}

void ItemConsumerForCardExp::ShowChoice() {
    // With 500 points chosen and a capacity of 300, the preview shows 500 if shortages may be
    // shown, else 300.
    const int64_t added =
        showNumNotEnough ? feeding.ChosenExp() : std::min(feeding.ChosenExp(), feeding.Capacity());
    for (size_t i = 0; i < steppers.size(); ++i) {
        if (!steppers[i]) continue;
        steppers[i]->UpdateQualityMax(feeding.MaxOf(i));
        ColourOwnedCount(steppers[i]->target,
                         showNumNotEnough && feeding.foods[i].owned < feeding.foods[i].chosen);
    }
    if (targetFixedStuff) {
        // The gold row has to be updated before its colour is chosen, because GetPrediceResult
        // tells what the last update left over.
        targetFixedStuff->UpdatePredice(std::min(added, feeding.PaidExp()));
        ColourOwnedCount(targetFixedStuff->target,
                         showNumNotEnough && targetFixedStuff->GetPrediceResult() < 0);
    }
    if (expPreview) expPreview->UpdateUI(added, true);
    ShowStatsAfter(added);
    OkAvailible(added > 0);
}

// Like the bar, they stop at the level cap.
void ItemConsumerForCardExp::ShowStatsAfter(int64_t addedExp) {
    if (!newAbility) return;
    // The cap is one point short of the total for the highest level. If that total is 1000, a card
    // with 900 points that gains 300 is shown at 999. A card that already has 1050 keeps them, so
    // the preview never falls below the present state.
    const int cap =
        std::max(card->experience, ExpCurveData::GetTotalExpByLevel(feeding.maxLevel, feeding.curve) - 1);
    // The gain goes to a copy, as `card` must keep its real experience until the caller sets up
    // the dialog again.
    auto fed = std::make_shared<Card>(*card);
    fed->experience = static_cast<int>(std::min<int64_t>(card->experience + addedExp, cap));
    newAbility->SetSource(StatsAsJson(std::move(fed)));
}

void ItemConsumerForCardExp::ChangeTargetQuqality(int quality) {
    if (!steppers.empty() && steppers.front()) steppers.front()->ForceUpdateQuality(quality, true);
}

// Amounts may be fewer than the items: {4} for three items gives 4, 0, 0. The loop runs over the
// steppers and indexes foods and `consumer` with them, so it relies on their equal length.
void ItemConsumerForCardExp::Choose(const std::vector<int>& amounts) {
    for (size_t i = 0; i < steppers.size(); ++i) {
        const int amount = i < amounts.size() ? amounts[i] : 0;
        feeding.foods[i].chosen = consumer[i].amount = amount;
        if (steppers[i]) steppers[i]->ForceUpdateQuality(amount, false);
    }
    ShowChoice();
}

// -- Level buttons --

int ItemConsumerForCardExp::CalculateQualityByUpgradeLevelButton(UIButtonParam* upLvBtn,
                                                                 bool needUpdateConsumer) {
    // Without `needUpdateConsumer` only the button's text and state change, which lets
    // InitializeUI label the buttons without touching the choice. For a card at level 12 and an
    // offer of 3 levels that can be paid, the result is 15.
    if (!upLvBtn || feeding.foods.empty()) return -1;
    const ExpFeeding::LevelOffer offer = feeding.OfferFor(upLvBtn->min, upLvBtn->max);
    upLvBtn->UpdateUI(engine::compose(Caption::Get("2_lobby_character_upgradeCard"), offer.levels),
                      offer.canPay);
    if (needUpdateConsumer) Choose(offer.amounts);
    return offer.canPay ? card->GetLevel() + offer.levels : -1;
}

void ItemConsumerForCardExp::ReturnToDefaultButton() {
    CalculateQualityByUpgradeLevelButton(ListRows::At(upgradeLevelButtons, defaultUpgradeLvButtonIndex),
                                         true);
}

void ItemConsumerForCardExp::ClickBySpecifyLevel(int level_max) {
    // Buttons are told apart by their `max`. The default one is passed over, so it never asks for
    // confirmation.
    const auto button = std::ranges::find_if(
        upgradeLevelButtons, [&](const UIButtonParam* each) { return each && each->max == level_max; });
    if (button == upgradeLevelButtons.end() ||
        button - upgradeLevelButtons.begin() == defaultUpgradeLvButtonIndex)
        return;
    // The choice must be made before the popup is put together, because DescribeResources reads
    // the amounts and the gold that it leaves behind. Declining goes back to the default choice.
    const int level = CalculateQualityByUpgradeLevelButton(*button, true);
    UIPopUp_::Open(
        engine::compose(Caption::Get("2_lobby_character_upgradeCard_doubleCheck_title"), level),
        engine::compose(Caption::Get("2_lobby_character_upgradeCard_doubleCheck_msg"), DescribeResources()),
        {this, &ItemConsumerForCardExp::Ok}, Action(this, &ItemConsumerForCardExp::ReturnToDefaultButton));
}

// Amounts of 0 are left out: items at 4, 0 and 2 with 600 gold make three pieces. The gold is read
// from its row, so without that row it isn't mentioned.
std::string ItemConsumerForCardExp::DescribeResources() const {
    std::vector<std::string> pieces;
    const auto add = [&](int id, int64_t amount) {
        if (amount <= 0) return;
        const Row<ItemInformation> item = ItemData::GetDataInfo(id);
        pieces.push_back(engine::compose(Caption::Get("2_lobby_character_upgradeCard_doubleCheck_resource"),
                                         engine::compose("<{0}>", id), item ? item->GetName() : "", amount));
    };
    for (const Stuff& item : consumer) add(item.id, item.amount);
    if (targetFixedStuff) add(fixedConsume.id, targetFixedStuff->GetRequireResult());
    return engine::join(pieces, Caption::Get("2_lobby_character_upgradeCard_doubleCheck_combine"));
}

// -- Confirming --

void ItemConsumerForCardExp::Ok() {
    // The popup can call this too, so the check for an empty choice can't be left to the OK
    // button.
    if (std::ranges::none_of(consumer, [](const Stuff& item) { return item.amount > 0; })) return;
    PlayGatherEffect();
    // Callback and items are passed as copies, because the caller may set up the dialog again
    // during the call and so replace both members.
    OkCallback{okCB_select}(std::vector(consumer));
}

void ItemConsumerForCardExp::PlayGatherEffect() {
    if (!SpiritGatherEffect) return;
    std::vector<engine::Ref<engine::Object>> sources;
    if (targetFixedStuff) sources.emplace_back(targetFixedStuff->object());
    for (const UIChangeQuality* stepper : steppers)
        if (stepper) sources.emplace_back(stepper->object());
    // One particle for each source, counting steppers left at 0. The size must be read before the
    // list is moved away.
    SpiritGatherEffect->particleCount = static_cast<int>(sources.size());
    SpiritGatherEffect->sourcePoints = std::move(sources);
    SpiritGatherEffect->Play();
}
