/*
 * Fills an entry of the preparation screen, as an enemy or as a reward. The card of an enemy is a
 * copy of the opponent's own card if there is one with the point's ID, otherwise a new one made
 * from the map. In both cases -1 in the map point means that it sets no value of its own. Texts
 * and card widget then take their values from that one card.
 */
#include "game/quests/prepare/PrepareBattleObject.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/cards/tiles/UICard.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

const Card* OpponentsCard(const PlayerData* opponent, int cardID) {
    // Null sends EnemyCard on to build an NPC.
    if (!opponent || cardID == MapPoint::playersSlot) return nullptr;
    const auto found = std::ranges::find(opponent->cards, cardID, &Card::id);
    return found == opponent->cards.end() ? nullptr : found->get();
}

std::shared_ptr<Card> NPCCard(const BattleMapInformation& mapInfo, const MapPoint& pd,
                              const CardInformation& ci) {
    // The index of the point goes into the UID: the third point, of type 1, becomes NPC_1_0002. It
    // is found by position, so two points on the same spot get the index of the first.
    const auto first = std::ranges::find_if(
        mapInfo.pointObject, [&](const MapPoint& point) { return point.x == pd.x && point.y == pd.y; });
    const int index = static_cast<int>(first - mapInfo.pointObject.begin());
    // The point's own level wins; -1 falls back to the level of the map, as the rarity below falls
    // back to that of the card.
    const int level = pd.level != -1 ? pd.level : mapInfo.level;
    return std::make_shared<Card>(engine::compose("NPC_{0}_{1:0000}", pd._type, index), ci.id,
                                  pd.rare != -1 ? pd.rare : ci.rare, pd.limit,
                                  ExpCurveData::GetTotalExpByLevel(level, ci.expCurve) - 1);
}

}  // namespace

std::shared_ptr<Card> PrepareBattleObject::EnemyCard(const BattleMapInformation& mapInfo, const MapPoint& pd,
                                                     const CardInformation& ci,
                                                     const PlayerData* targetData) {
    const Card* real = OpponentsCard(targetData, pd.id);
    if (!real) return NPCCard(mapInfo, pd, ci);

    // Copied before it is changed, so the map's values don't reach the opponent's data.
    auto card = std::make_shared<Card>(*real);
    if (pd.level != -1) card->SetLevel(pd.level, &ci);
    if (pd.rare != -1) card->rare = pd.rare;
    if (pd.limit != -1) card->limit = pd.limit;
    return card;
}

void PrepareBattleObject::Setup(const BattleMapInformation& mapInfo, const MapPoint& pd,
                                const CardInformation* ci, const PlayerData* targetData) {
    // Without card data the entry stays as it is.
    if (!ci) return;
    const std::shared_ptr<Card> card = EnemyCard(mapInfo, pd, *ci, targetData);
    const std::shared_ptr<UserInfo> owner = targetData ? targetData->profile : nullptr;

    if (Elem) Elem->setSpriteName(std::to_string(ci->elem));
    OptionalWidgets::Write(Num, std::to_string(card->GetLevel(ci)));
    OptionalWidgets::Write(Name, ci->GetTitle() + " " + ci->GetName(owner.get()));
    // The texts are already written, so an entry without a card widget still shows them.
    if (!enemyCard) return;
    enemyCard->Setup(0, card, {}, owner);
    enemyCard->setEnabled(true);
}

void PrepareBattleObject::Setup(const Stuff& stf, bool isComplete) {
    if (reward) reward->Setup(0, stf);
    OptionalWidgets::Show(isCompletedSprite, isComplete);
}
