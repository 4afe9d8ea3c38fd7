/*
 * Works out how many of a gift can be given before the bond is full, from the stock, the missing
 * experience and what one gift is worth to this card.
 */
#include "game/profile/rules/CardGifts.h"

#include "game/equipment/items/BondGifts.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/things/ItemData.h"
#include "game/userdata/ClientData.h"

namespace CardGifts {

Row<CharInfoInformation> LikingsOf(const CardInformation& row) {
    return row.libraryInfo > 0 ? CharInfoData::GetDataInfo(row.libraryInfo) : nullptr;
}

int LargestAmount(int held, int missing, int valueOfOne) {
    // With 10 held, 250 missing and 100 each, 2 fit and 50 stay missing. A worthless gift gives 0
    // before the division, and a bond beyond full gives 0 through the max.
    return valueOfOne <= 0 ? 0 : std::max(0, std::min(held, missing / valueOfOne));
}

int LargestAmount(int itemID, const Card& card, const CardInformation& row) {
    const Row<ItemInformation> item = ItemData::GetDataInfo(itemID);
    if (!item) return 0;
    // Full is the total experience of the highest bond level on this card's own curve.
    const int full = ExpCurveData::GetTotalExpByLevel(row.GetKizunaMax(), row.GetKizunaCurve());
    return LargestAmount(ClientData::instance().CountCanUseMaxTimes(itemID, 1),
                         full - card.GetAttribute(AttributeKey::Card::kizuna),
                         BondGifts::GetKizunaValue(*item, &row, LikingsOf(row).get()).points);
}

}  // namespace CardGifts
