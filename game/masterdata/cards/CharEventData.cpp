/*
 * Decides which episodes of a card exist in this edition and whether the card may watch them, and
 * puts the conditions into words. `CanWatch` gives the verdict, while `GetCannotWatchCondition`
 * builds the text from the same fields, with the helpers above it wording the bond and the price.
 * Both read the payment through `IsPaid`, so a change of how it is recorded belongs there.
 */
#include "game/masterdata/cards/CharEventData.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/things/RefineData.h"

namespace {

// The bond is stored as experience. Units show the level which that experience reaches on their
// curve; for other cards the number is shown as it is.
std::string bondCondition(const CardInformation& cardInfo, int kizuna) {
    const bool isUnit = cardInfo.cardType == static_cast<int>(CardData::Type::Unit);
    const int level = isUnit ? ExpCurveData::GetLevelByExp(kizuna, cardInfo.GetKizunaCurve()) : kizuna;
    return engine::compose(Caption::Get("2_lobby_character_story_cantWatch_kizuna"),
                           CardData::GetKizunaNameByCardType(cardInfo), level);
}

std::string priceCondition(const Card* card, int refineType) {
    // The step in the price list is the same attribute that marks the payment; without a card the
    // price of step 0 is shown.
    const int step = card ? card->GetAttribute(AttributeKey::Card::memoryStory) : 0;
    const std::vector<Stuff> price = RefineData::GetRefineRequire(refineType, step);
    if (price.empty()) return "no refine stuff";
    const std::string key = "2_lobby_character_story_cantWatch_refine";
    const Row<SerialDataInfo> thing = SerialDataInfo::GetDataInfoByID(price.front().id);
    // Just the first item of the price is named; if there are more, the "_s" caption is used. An
    // item without data leaves its name empty.
    return engine::compose(Caption::Get(price.size() > 1 ? key + "_s" : key), thing ? thing->GetName() : "",
                           price.front().amount);
}

}  // namespace

std::string CharEventInformation::GetTitle() const {
    return existsInEdition(isAdult) ? LanguageLoader::GetCaption(title) : "";
}

std::string CharEventInformation::GetOutline() const {
    return LanguageLoader::GetCaption(outline);
}

// All conditions must hold. The bond is compared as raw experience, not as a level, and any
// non-empty `cardAttributeKey` asks for the payment.
bool CharEventInformation::CanWatch(const Card& card) const {
    if (card.GetLevel() < level || card.rare < rare) return false;
    if (kizuna > 0 && card.GetAttribute(AttributeKey::Card::kizuna) < kizuna) return false;
    return cardAttributeKey.empty() || IsPaid(card);
}

// Exactly 1 means paid; other values don't count.
bool CharEventInformation::IsPaid(const Card& card) {
    return card.GetAttribute(AttributeKey::Card::memoryStory) == 1;
}

// Level, rarity and bond are listed from 2 upwards and without regard to what the card has
// reached. The price is the exception, as it drops out once paid.
std::string CharEventInformation::GetCannotWatchCondition(const CardInformation& cardInfo, const Card* card,
                                                          bool notOwn) const {
    std::vector<std::string> parts;
    if (level > 1)
        parts.push_back(engine::compose(Caption::Get("2_lobby_character_story_cantWatch_lv"), level));
    if (rare > 1)
        parts.push_back(engine::compose(Caption::Get("2_lobby_character_story_cantWatch_rare"), rare));
    if (kizuna > 1) parts.push_back(bondCondition(cardInfo, kizuna));
    if (cardAttributeKey == AttributeKey::Card::memoryStory) {
        // A card that the player lacks can't have paid, so its price is listed.
        if (!card || !IsPaid(*card)) parts.push_back(priceCondition(card, refineType_unlock));
    } else if (!cardAttributeKey.empty())
        parts.push_back(Caption::Get("2_lobby_character_story_cantWatch_invalidParamString"));
    // Not owning the card is given as the reason just when no other condition was listed.
    if (parts.empty() && notOwn) return Caption::Get("2_lobby_character_story_cantWatch_Own");
    return engine::join(parts, Caption::Get("2_lobby_character_story_unlock_condition_combine"));
}

Rows<CharEventInformation> CharEventData::GetDataInfos(int cardID) {
    return selectRows(
        [&](const Information& row) { return row.cardID == cardID && existsInEdition(row.isAdult); });
}

Rows<CharEventInformation> CharEventData::GetDataInfos(const Card& card) {
    return GetDataInfos(card.id);
}

// The ID is that of the card, not of an episode. The first row that asks for neither level nor
// bond is taken.
Row<CharEventInformation> CharEventData::GetStartedEvent(int id) {
    return firstRow(
        [&](const Information& row) { return row.cardID == id && row.level == 0 && row.kizuna == 0; });
}
