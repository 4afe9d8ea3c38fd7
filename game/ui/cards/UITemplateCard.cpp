// What a card widget shows.
#include "game/ui/cards/UITemplateCard.h"

#include "game/masterdata/BaseDataInfo.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

void UITemplateCard::enabled() {
    // A widget that has not been set up by the time it is enabled tries the template's id, and
    // hides if that has no master row.
    if (!isInitialComplete && !Setup()) object()->setActive(false);
}

// Rows are used again, so nothing of the thing before may stay.
void UITemplateCard::BeginSetup(int idx, Callback onClick) {
    index = idx;
    clickCB = std::move(onClick);
    thisAsset = fake_asset = nullptr;
    thisCard = fake_card = nullptr;
    thisItem.reset();
    mainProfile = nullptr;
    origin_card_info = nullptr;
}

bool UITemplateCard::Setup(int idx, std::shared_ptr<Card> card, Callback onClick, Profile profile,
                           const std::string& specifyUUID) {
    mainProfile = std::move(profile);
    thisCard = card;
    return Setup(idx, std::shared_ptr<Asset>(std::move(card)), std::move(onClick), specifyUUID);
}

bool UITemplateCard::Setup(int idx, const std::string& assetID, Callback onClick,
                           const std::string& specifyUUID) {
    return Setup(idx, ClientData::instance().GetAsset(assetID), std::move(onClick), specifyUUID);
}

bool UITemplateCard::Setup(int idx, std::shared_ptr<Asset> asset, Callback onClick,
                           const std::string& specifyUUID) {
    // BeginSetup clears both members, so what the card form has just stored is saved first. It
    // comes back only if that card is the very object being set up; a row used again for another
    // asset thus loses the former card and profile.
    const std::pair ofCardForm(thisCard, mainProfile);
    BeginSetup(idx, std::move(onClick));
    if (ofCardForm.first == asset) std::tie(thisCard, mainProfile) = ofCardForm;
    thisAsset = std::move(asset);
    // With -1 FindRows looks nothing up, so a null asset is drawn as an empty widget.
    id = thisAsset ? thisAsset->id : -1;
    if (thisAsset) amount = 1;
    return Setup(specifyUUID);
}

bool UITemplateCard::Setup(int idx, const Item* item, Callback onClick, const std::string& specifyUUID) {
    const std::optional<Item> given = item ? std::optional(*item) : std::nullopt;  // it may be `thisItem`
    BeginSetup(idx, std::move(onClick));
    if ((thisItem = given)) {
        id = thisItem->id;
        amount = thisItem->amount;
    }
    return Setup(specifyUUID);
}

bool UITemplateCard::Setup(int idx, const Stuff& stuff, Callback onClick, const std::string& specifyUUID) {
    BeginSetup(idx, std::move(onClick));
    if (SerialDataInfo::GetDataTypeByID(stuff.id) != SerialDataInfo::Type::ITEM)
        thisAsset = ClientData::instance().GetAsset(stuff.assetID);
    id = stuff.id;
    amount = stuff.amount;
    if (stuff.originID >= 1) origin_card_info = CardData::GetDataInfo(stuff.originID);
    // The reward steps come after the common set-up because they read the rows it finds and draw
    // over what it drew.
    if (!Setup(specifyUUID)) return false;
    DrawReward(stuff);
    MakeDetailSubstitutes(stuff);
    return true;
}

// The other forms end here, once id and the owned objects are in place. FindRows must come first,
// as both the drawing and the filter read its rows.
bool UITemplateCard::Setup(const std::string& specifyUUID) {
    FindRows();
    if (info)
        RefreshUI(specifyUUID);
    else
        ResetUI(specifyUUID);
    // Set after a failure too, so that enabled() does not repeat the set-up.
    isInitialComplete = true;
    if (!info) return false;

    object()->setActive(PassesFilter());
    // Registering searches all buttons, and one that had an id is known already.
    if (clickContainer && std::exchange(clickContainer->buttonID, std::to_string(id)).empty())
        clickContainer->RegisterID();
    return true;
}

void UITemplateCard::FindRows() {
    const BaseDataInfo rows = id == -1 ? BaseDataInfo() : BaseDataInfo(id);
    info = rows.originInfo;
    info_card = rows.cardInfo;
    info_item = rows.itemInfo;
    info_equip = rows.equipInfo;

    // A character may arrive as a plain asset. Its Card is looked up by assetID, because the skin
    // and the limit for the portrait come from there.
    if (info_card && thisAsset && !thisCard)
        thisCard = LookUp::first(ClientData::instance().myCards, &Card::assetID, thisAsset->assetID);
    info_skin_card = info_card && thisCard ? thisCard->GetSkinInfo() : nullptr;
    if (!info_skin_card) info_skin_card = info_card;
}

bool UITemplateCard::PassesFilter() const {
    if (!sfoHint) return true;
    const std::vector<std::string>& filters = sfoHint->filterList;
    const bool isIntersection = sfoHint->isIntersection;
    if (info_card) return info_card->CanDisplay(filters, thisCard.get(), isIntersection);
    if (info_item) return info_item->CanDisplay(filters, thisItem ? &*thisItem : nullptr, isIntersection);
    if (info_equip) return info_equip->CanDisplay(filters, thisAsset.get(), isIntersection);
    return true;
}

void UITemplateCard::MakeDetailSubstitutes(const Stuff& reward) {
    // A rarity of 0 in the reward means that the master row's counts: 5 over a row of 3 gives 5, 0
    // gives 3.
    const auto rareOf = [&](const SerialDataInfo& row) { return reward.rare > 0 ? reward.rare : row.rare; };
    if (const Row<CardInformation>& card = origin_card_info ? origin_card_info : info_card)
        fake_card = std::make_shared<Card>("", card->id, rareOf(*card), reward.limit, 0);
    // A piece with an assetID was looked up among the player's assets; one without gets a
    // substitute, which OpenEquipmentDetail uses when thisAsset is null.
    if (!info_equip || !reward.assetID.empty()) return;

    fake_asset = std::make_shared<Asset>();
    fake_asset->id = reward.id;
    fake_asset->rare = rareOf(*info_equip);
    fake_asset->limit = reward.limit;
    if (reward.buildID > 0) fake_asset->attribute[AttributeKey::Equip::buildID] = reward.buildID;
    if (reward.buildID_suffix > 0)
        fake_asset->attribute[AttributeKey::Equip::buildID_suffix] = reward.buildID_suffix;
}

// Clears the data but redraws nothing: apart from a running fade, which is stopped, the widget
// keeps its look until the next set-up or refresh.
void UITemplateCard::ResetAllData() {
    BeginSetup(-1, nullptr);
    id = -1;
    amount = 0;
    longPressCB = nullptr;
    refreshPanelCB = nullptr;
    isInitialComplete = false;
    FindRows();
    StopTweener();
}

// Call this before the set-up, since the bonus icon is decided in RefreshUI. BeginSetup leaves
// both values alone, so they also hold for later set-ups of the row.
void UITemplateCard::SetAreaQuestIDForBonus(int area, int quest) {
    areaID = area;
    questID = quest;
}
