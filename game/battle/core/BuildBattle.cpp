/*
 * Turns a quest map and the player's line-up into the units and data with which a battle starts.
 * PlaceUnits prepares the shared buff store and the random seed, then walks the map's points,
 * finds the card and owner for each and merges the memory cards into their holder. BuildBattle
 * sorts the result into the player's side and enemy waves and may add the heroine. Because random
 * draws happen during the walk, the same seed gives the same battle only if points and draws keep
 * their order.
 */
#include "game/battle/core/BuildBattle.h"

#include <map>

#include "game/battle/core/BattleCoreHooks.h"
#include "game/battle/core/BuffManager.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace RBattleSystem {

namespace {

using Units = std::vector<std::shared_ptr<BattleUnitData>>;

// That is 215999 ticks; at 60 a second, one more would make it a full hour.
constexpr int LONGEST_BATTLE = 60 * 60 * 60 - 1;  // ticks: the countdown begins with 59:59, its most

// What stands on a point: without a card, the one that the point names, as the tables describe it.
struct Occupant {
    std::shared_ptr<Card> card;
    std::shared_ptr<PlayerData> owner;
};

bool isSlot(const MapPoint& point) {
    return point.id == MapPoint::playersSlot;
}

// Takes the first match in the owner's order, or null, so a team that names a card no longer owned
// has an empty slot.
template <class Value>
std::shared_ptr<Card> firstCard(const PlayerData& owner, Value Asset::* key, const Value& value) {
    const auto found = std::ranges::find(owner.cards, value, key);
    return found == owner.cards.end() ? nullptr : *found;
}

// Fills the points of a quest in their order, which is also the order of the random draws.
class Placement {
  public:
    // Only references are kept, so the map and the line-up must outlive this object.
    Placement(const BattleMapInformation& map, const BattleLineUp& lineUp) : map(map), lineUp(lineUp) {}

    // No value means that the map has slots for the player but none of the player's own cards
    // filled one. A map without slots passes with its fixed units alone.
    std::optional<Units> placeAll() {
        Units units;
        int slots = 0;
        bool hasTeammate = false;
        for (const MapPoint& point : map.pointObject) {
            // Memory points make no unit of their own; addMemories reads them for their holder.
            if (point.type() != MapPointType::Teammate && point.type() != MapPointType::Enemy) continue;
            // The slot number rises even when the slot turns out empty. Otherwise the cards after
            // a gap would be read from the wrong places of the team.
            const Occupant occupant = isSlot(point) ? teamMember(slots++) : fixedUnit(point);
            // Only an empty slot is passed over. A fixed point without a card still becomes a
            // unit, built from the tables.
            if (isSlot(point) && !occupant.card) continue;
            // A lent card belongs to the supporter and does not count, so a team cannot consist of
            // it alone.
            if (isSlot(point) && occupant.owner == lineUp.player) hasTeammate = true;
            units.push_back(place(point, occupant));
        }
        if (slots > 0 && !hasTeammate) return std::nullopt;
        return units;
    }

  private:
    std::shared_ptr<BattleUnitData> place(const MapPoint& point, const Occupant& occupant) const {
        const Row<CardInformation> row = isSlot(point) ? rowOf(point, occupant.card.get()) : nullptr;
        auto unit = std::make_shared<BattleUnitData>(&map, point, row, occupant.owner, occupant.card.get());
        addMemories(*unit, point, occupant.owner);
        unit->wave_id = point.wave;
        unit->battle_id = point.battle;
        return unit;
    }

    static Row<CardInformation> rowOf(const MapPoint& point, const Card* card) {
        if (!isSlot(point)) return CardData::GetDataInfo(point.id);
        return card ? CardData::GetDataInfo(card->id) : nullptr;
    }

    Occupant teamMember(int slot) const {
        if (!isEmpty(lineUp.team.member, slot))
            return {firstCard(*lineUp.player, &Card::assetID, lineUp.team.member[slot]), lineUp.player};
        // The supporter steps in only at this one slot, and only when the team leaves it empty.
        if (slot != ProjectConfig::SUPPORT_INDEX) return {};
        return {lentCard(SupportTime::represents_battle_normal), lineUp.supporter};
    }

    Occupant fixedUnit(const MapPoint& point) const {
        // A fixed teammate may use the player's copy of the card but gets no owner, so the
        // player's equipment and items do not count for it.
        if (point.type() == MapPointType::Teammate) return {drawOwnedCopy(point.id), nullptr};
        return {opponentsCard(point.id), lineUp.enemy};
    }

    // Memory cards count with the titles and bonuses of the owner of the unit that holds them; from a lent
    // one on, with the supporter's.
    void addMemories(BattleUnitData& unit, const MapPoint& holder, std::shared_ptr<PlayerData> owner) const {
        const bool isAlly = holder.type() == MapPointType::Teammate;
        const MapPointType kind = isAlly ? MapPointType::TeammateMemory : MapPointType::EnemyMemory;
        int slot = -1;
        for (const MapPoint& point : map.pointObject) {
            if (point.type() != kind || point.memoryHolder == -1) continue;
            // Counted before the holder is compared, so that a slot has the same number for every
            // holder. If three slots belong to holders 1, 1 and 2, the one of holder 2 is number
            // 2, not 0.
            if (isSlot(point)) slot++;
            if (point.memoryHolder != holder.memoryHolder) continue;

            std::shared_ptr<Card> card;
            if (!isSlot(point)) {
                card = isAlly ? drawOwnedCopy(point.id) : opponentsCard(point.id);
            } else if (!isEmpty(lineUp.team.memoryCard, slot)) {
                card = firstCard(*lineUp.player, &Card::assetID, lineUp.team.memoryCard[slot]);
            } else if (slot == ProjectConfig::SUPPORT_CARD_INDEX) {
                card = lentCard(SupportTime::represents_memoryCard);
                if (card) owner = lineUp.supporter;
            }
            // An empty slot has no row and adds nothing, while a fixed memory point has its row
            // from the tables even without a card.
            if (const Row<CardInformation> row = rowOf(point, card.get()))
                unit.MergeBattleUnit(BattleUnitData(&map, point, row, owner, card.get()), holder);
        }
    }

    // A list shorter than the map's slots counts as empty from its end on.
    static bool isEmpty(const std::vector<std::string>& slots, int slot) {
        return slot >= std::ssize(slots) || slots[slot].empty();
    }

    std::shared_ptr<Card> lentCard(SupportTime occasion) const {
        if (!lineUp.supporter) return nullptr;
        const std::shared_ptr<Card> card = battleCoreHooks.GetRepresentCard(
            *lineUp.supporter, occasion, occasion == SupportTime::represents_memoryCard);
        // A maximum below 1 means no limit. With a maximum of 60, a card of level 80 is lowered to
        // 60 and one of level 50 stays as it is.
        if (!card || lineUp.supportLevelMax < 1 || card->GetLevel() <= lineUp.supportLevelMax) return card;
        // Lowered on a copy, so the supporter's own card keeps its level.
        const auto lowered = std::make_shared<Card>(*card);
        lowered->SetLevel(lineUp.supportLevelMax);
        return lowered;
    }

    // Of several copies the last is never drawn, and a single one costs a draw too: recorded battles rely on
    // it.
    std::shared_ptr<Card> drawOwnedCopy(int cardID) const {
        std::vector<std::shared_ptr<Card>> copies;
        for (const std::shared_ptr<Card>& card : lineUp.player->cards)
            if (card->id == cardID) copies.push_back(card);
        // Without a copy no number is drawn, so the cards that the player owns also affect the
        // later draws.
        if (copies.empty()) return nullptr;
        return copies[BattleFormula::RandomRange_int(0, static_cast<int>(copies.size()) - 1)];
    }

    std::shared_ptr<Card> opponentsCard(int cardID) const {
        return lineUp.enemy ? firstCard(*lineUp.enemy, &Card::id, cardID) : nullptr;
    }

    const BattleMapInformation& map;
    const BattleLineUp& lineUp;
};

// The numbers of the waves only give their order; they need not follow each other.
void formSides(const Units& units, Data::BattleData& battle) {
    // The map sorts by wave number: waves 7, 2 and 5 become the groups 2, 5 and 7.
    std::map<int, std::vector<std::shared_ptr<Data::BattleUnit>>> waves;
    for (const std::shared_ptr<BattleUnitData>& data : units) {
        const auto unit = std::make_shared<Data::BattleUnit>(*data);
        if (data->Team == 0) {
            battle.units.push_back(unit);
        } else {
            unit->SetFaction(1);
            waves[data->wave_id].push_back(unit);
        }
    }
    for (auto& [number, group] : waves) battle.enemyGroups.push_back(std::move(group));
}

// The player's own figure, with the guild skills in place of hers.
std::shared_ptr<Data::BattleUnit> heroineOf(const UserInfo& profile, const BattleMapInformation& map) {
    const std::shared_ptr<Card> card = profile.GetGuildMasterCardData();
    // Built with an empty point and no owner: the point fixes nothing, and no equipment is added
    // to her stats.
    BattleUnitData heroine(&map, MapPoint(), profile.GetGuildMasterCardInfo(), nullptr, card.get());
    heroine.SkillList.clear();
    for (int skillID : profile.guildSkills)
        heroine.SkillList.push_back(std::make_shared<BattleSkillData>(
            skillID, card->GetAttribute("skill@" + std::to_string(skillID))));
    return std::make_shared<Data::BattleUnit>(heroine);
}

}  // namespace

std::optional<Units> PlaceUnits(const BattleMapInformation& map, const BattleLineUp& lineUp, int randomSeed) {
    // Reset has to precede SetGlobalBuff, which it would undo, and the seed has to be set before
    // the placement, which draws from it.
    BuffManager::GetInstance().Reset();
    BuffManager::GetInstance().SetGlobalBuff(map.globalBuff);
    BattleFormula::InitRandomSeed(randomSeed);
    return Placement(map, lineUp).placeAll();
}

std::optional<BuiltBattle> BuildBattle(const BattleMapInformation& map, const BattleLineUp& lineUp,
                                       int randomSeed) {
    std::optional<Units> units = PlaceUnits(map, lineUp, randomSeed);
    if (!units) return std::nullopt;

    Data::BattleData battle;
    battle.randomSeed = randomSeed;
    // A maxTurn of -1 means that the quest sets no limit.
    battle.timeLimit = map.maxTurn == -1 ? LONGEST_BATTLE : map.maxTurn;
    // Only the first condition of the map is used; a map that names none is won by wiping out the
    // enemy.
    battle.winType = static_cast<int>(map.winType.empty() ? WinCondition::WipeEnemyInTurns : map.winType[0]);
    battle.settings = Data::BattleSettings::FromConfiguration();
    // Has to happen before the units are moved into the result at the end.
    formSides(*units, battle);
    if (!map.noHeroine && lineUp.player->profile) {
        battle.heroineUnit = heroineOf(*lineUp.player->profile, map);
        battle.heroineSkillIndex = lineUp.heroineSkillIndex;
    }
    return BuiltBattle{std::move(*units), std::move(battle)};
}

}  // namespace RBattleSystem
