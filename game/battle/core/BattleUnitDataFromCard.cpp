// How a card and the point of a quest on which it stands become a combatant.
#include "game/battle/core/BattleUnitData.h"

#include <algorithm>

#include "game/foundation/BattleFormula.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/PlayerData.h"
#include "game/masterdata/things/EquipmentData.h"

namespace {

// What a point says holds, unless it says -1.
template <class Number>
Number fixedOr(Number ofPoint, Number otherwise) {
    // Only -1 means that the point leaves the value open. A 0 counts as fixed: with 500 as the
    // other value, a point's 0 gives 0 and its -1 gives 500.
    return ofPoint == -1 ? otherwise : ofPoint;
}

// The index is that of the first map point at the same x and y, not necessarily of this very
// point, so points of one type that share a place get the same ID. A point whose place is not on
// the map gets index -1.
std::string mapUnitID(const BattleMapInformation& map, const MapPoint& point) {
    const auto first = std::ranges::find_if(
        map.pointObject, [&](const MapPoint& other) { return other.x == point.x && other.y == point.y; });
    const int index = first == map.pointObject.end() ? -1 : static_cast<int>(first - map.pointObject.begin());
    return engine::compose("NPC_{0}_{1:0000}", point._type, index);
}

// In the order of the owner's assets, who need not be the player.
Card::EquipList wornBy(const Card& card, const PlayerData& owner, bool isShowIsntEquip) {
    const std::vector<std::string> references = card.GetReferenceListByKey(AttributeKey::Card::weaponSlot);
    Card::EquipList worn;
    // Counts the references already met, so that the walk can stop before the end of the assets.
    // It rises before the row is checked, because a piece that is then left out has still been
    // found.
    size_t met = 0;
    for (const std::shared_ptr<Asset>& asset : owner.assets) {
        if (met == references.size()) break;
        if (!isAmong(asset->assetID, references)) continue;
        met++;
        const Row<EquipmentInformation> row = EquipmentData::GetDataInfo(asset->id);
        // A piece without a row never gets into the list. Callers may therefore look up the rows
        // of worn pieces without checking them again.
        if (!row || (!isShowIsntEquip && row->IsIsntEquipment())) continue;
        worn.equips.push_back(asset);
        // Two worn pieces with the same row give two entries in equips but one in equips_info, so
        // the two lists must not be read by a common index.
        if (!isAmong(row, worn.equips_info)) worn.equips_info.push_back(row);
    }
    return worn;
}

}  // namespace

// The order of the steps matters. The row and the owner come first because all helpers read them;
// workingCard settles level, limit and rarity; takeStats needs that card; SetAbility needs the
// stats; and the skills come last because they copy a rate that SetAbility may have fixed.
BattleUnitData::BattleUnitData(const BattleMapInformation* map, const MapPoint& point,
                               Row<CardInformation> cardInfo, std::shared_ptr<PlayerData> playerData,
                               const Card* cardStatus) {
    // The id of a player's slot marks the slot and is no card id, so for such a point the row has
    // to come from the caller.
    if (!cardInfo && point.id != MapPoint::playersSlot) cardInfo = CardData::GetDataInfo(point.id);
    if (!cardInfo) {
        engine::logWarning(engine::compose("CardData is missing, point at ({0}, {1}), specify id is {2}.",
                                           point.x, point.y, point.id));
        return;
    }
    infoRef = std::move(cardInfo);
    // Without an owner an empty one takes the place, so the helpers can follow playerDataRef
    // without a check. Its profile may still be null.
    playerDataRef = playerData ? std::move(playerData) : std::make_shared<PlayerData>();
    id = infoRef->id;
    elem = infoRef->elem;
    job = infoRef->job;
    // Here any number below 1, not just -1, falls back to the row: 0 on the point gives the row's
    // number.
    actionTimes = point.actionTimes >= 1 ? point.actionTimes : infoRef->actionTimes;
    assetID = cardStatus ? cardStatus->assetID : map ? mapUnitID(*map, point) : "";
    takeLooks(point);
    takePlace(point);

    const std::shared_ptr<Card> card = workingCard(map, point, cardStatus);
    const std::string teamType = map ? map->teamType() : "";
    takeStats(card, teamType);
    SetAbility(point);

    startSkillSequence = infoRef->startSkillSequence;
    loopSkillSequence = infoRef->loopSkillSequence;
    // Skills on the point replace the card's altogether. That branch fills only SkillList, so the
    // unit then gets neither the passive nor the ultimate skill of its row.
    if (point.skills.empty()) {
        takeSkills(*card);
    } else {
        takeSkills(point);
    }

    const Card::Weapon weapon = card->GetWeapon(teamType);
    WeaponBundlePath_main = weapon.bundleN_main;
    WeaponPath_main = weapon.assetN_main;
    WeaponBundlePath_sub = weapon.bundleN_sub;
    WeaponPath_sub = weapon.assetN_sub;
}

void BattleUnitData::takeLooks(const MapPoint& point) {
    const CardInformation& row = *infoRef;
    const auto variant = [&](const std::string& asset) {
        return row.isMain ? CardInformation::GetMainCardAsset(asset) : asset;
    };
    SpinePath = variant(row.btSpineAsset);
    SpineSkin = row.btSpineSkin;
    SpineBundlePath = row.btSpineBundle;
    IconPath = variant(row.btIconAsset);
    IconBundlePath = row.btIconBundle;
    cv = row.cv;
    Name = point.HasOverwirteName() ? point.GetName() : row.GetName(playerDataRef->profile.get());
}

void BattleUnitData::takePlace(const MapPoint& point) {
    x = point.x;
    y = point.y;
    z = point.z;
    Team = point._type;
    isAbsolutePos = point.isAbsolutePos;
    isCannotBeMoved = point.isCannotBeMoved;
    isBoss = point.isBoss;
    isShadow = point.isShadow;
    laneIndex = point.laneIndex;
    // An absolute position brings its own starting position from the point; otherwise the row's
    // applies.
    initPos = isAbsolutePos ? point.absoluteInitPos : infoRef->initPos;
    radius = infoRef->radius;
    attackRange = infoRef->attackRange;
}

// The card as it fights here: a copy with the level, rarity and limit that the point fixes.
std::shared_ptr<Card> BattleUnitData::workingCard(const BattleMapInformation* map, const MapPoint& point,
                                                  const Card* cardStatus) {
    // The copy keeps the changes below away from the owner's card, which other units or later
    // battles may read. Without a card a new one is made from the row, with the unit's ID.
    const auto card = cardStatus ? std::make_shared<Card>(*cardStatus)
                                 : std::make_shared<Card>(assetID, id, infoRef->rare, 0, 0);
    // The first source that has a level wins: the point, the given card, the map, and last the
    // level already in this unit. With -1 on the point, no card and a map of level 30, the unit
    // has level 30.
    level = fixedOr(point.level, cardStatus ? cardStatus->GetLevel(infoRef.get()) : map ? map->level : level);
    // A given card whose level the point leaves open already has the right level, as it was just
    // read from it.
    if (!cardStatus || point.level != -1) card->SetLevel(level, infoRef.get());
    // Limit and rarity go to both the unit and the card: the stats are worked out from the card,
    // while the skills are chosen by the unit's limit, and the two must agree.
    limit = card->limit = fixedOr(point.limit, card->limit);
    rare = card->rare = fixedOr(point.rare, card->rare);
    return card;
}

void BattleUnitData::takeStats(const std::shared_ptr<Card>& card, const std::string& teamType) {
    const PlayerData& owner = *playerDataRef;
    // A monster has no owner, and that is no fault to be logged: an empty profile adds nothing.
    CardInformation::GetStatusInput input(card, false,
                                          owner.profile ? owner.profile : std::make_shared<UserInfo>());
    // Has to be set before the equipment is gathered, since the same flag decides there, in the
    // active builds and in the stats which pieces count.
    if (teamType == "worldboss") input.isShowIsntEquip = true;

    const Card::EquipList worn = wornBy(*card, owner, input.isShowIsntEquip);
    // Tags are not made unique: two worn pieces with the same tag enter it twice.
    for (const std::shared_ptr<Asset>& equip : worn.equips)
        for (int tag : EquipmentData::GetDataInfo(equip->id)->GetTag()) bossKillerTags.push_back(tag);
    buildIDs = card->GetActiveBuilds(input.isShowIsntEquip, &worn.equips);

    input.equips = worn.equips;
    input.equips_info = worn.equips_info;
    input.items = owner.items;
    status_all = infoRef->GetStatus_all(input);
    status_all_int = AbilityStatus::ParseToInt(status_all);
}

// Runs once in the constructor and again after each merged memory. It starts from status_all_int
// every time, so a repeated call does not multiply the hp twice.
void BattleUnitData::SetAbility(const MapPoint& point) {
    hp = fixedOr(point.hp, status_all_int.hp);
    // The multiple also applies to hp that the point fixes: 1000 with a multiple of 1.5 becomes
    // 1500. As maxHp is taken afterwards, it follows the multiplied value unless the point fixes
    // it.
    if (point.hpMultiple != -1) hp = BattleFormula::ToInt(point.hpMultiple * hp);
    maxHp = fixedOr<int>(point.maxHp, hp);
    mp = fixedOr(point.mp, status_all_int.mp);
    shield = 0;
    atk = fixedOr(point.atk, status_all_int.atk);
    def = fixedOr(point.def, status_all_int.def);
    agi = fixedOr(point.agi, status_all_int.agi);
    mag = fixedOr(point.mag, status_all_int.mag);
    mdef = fixedOr(point.mdef, status_all_int.mdef);

    // Unlike the whole numbers above, the rates are overwritten in status_all itself, from which
    // newSkill takes the skill power rate.
    const auto fix = [](double& rate, double ofPoint) { rate = fixedOr(ofPoint, rate); };
    fix(status_all.criRate, point.criRate);
    fix(status_all.criRateReduce, point.criRateReduce);
    fix(status_all.criDamageRate, point.criDamageRate);
    fix(status_all.criDamageRateReduce, point.criDamageRateReduce);
    fix(status_all.skillPowerRate, point.skillPowerRate);
    fix(status_all.skillPowerRateReduce, point.skillPowerRateReduce);
    fix(status_all.damageReduceRate, point.damageReduceRate);
    fix(status_all.damageReduceRateReduce, point.damageReduceRateReduce);
    fix(status_all.penetrationReduce, point.penetrationReduce);
}

std::shared_ptr<BattleSkillData> BattleUnitData::newSkill(int skillID, int enhance) const {
    auto skill = std::make_shared<BattleSkillData>(skillID, enhance);
    skill->PowerRate = status_all.skillPowerRate;
    return skill;
}

// A skill for which the point gives no level has the first.
void BattleUnitData::takeSkills(const MapPoint& point) {
    const std::vector<int>& levels = point.skillsLevel;
    if (levels.size() != point.skills.size())
        engine::logWarning(engine::compose(
            "複寫技能/被動時一定要搭配等級一起複寫, skills count:{0}, skillsLevel count:{1}",
            std::to_string(point.skills.size()), levels.empty() ? "NaN" : std::to_string(levels.size())));
    // Levels on the point count from 1, the enhancement from 0: level 3 becomes 2, and a missing
    // level becomes 0. Surplus levels are ignored.
    for (size_t i = 0; i < point.skills.size(); i++)
        SkillList.push_back(newSkill(point.skills[i], i < levels.size() ? levels[i] - 1 : 0));
}

void BattleUnitData::takeSkills(const Card& card) {
    // An awakened skill keeps the level of the one that it replaces.
    const auto asLearned = [&](int skillID) {
        const int awakened = infoRef->GetAwakenSkill(skillID, limit);
        // Two things are needed: the row names an awakened skill for this limit, and the card has
        // awakened the original one. Both attributes are looked up under the original ID, so for
        // skill 100 the level comes from "skill@100" even when another skill takes its place.
        const bool isAwake = awakened > 0 && card.GetAttribute("awakenSkill@" + std::to_string(skillID)) >= 1;
        return newSkill(isAwake ? awakened : skillID, card.GetAttribute("skill@" + std::to_string(skillID)));
    };
    const auto add = [&](int skillID) {
        // An ID below 1 means that there is no skill, as when the row has no passive one at this
        // limit.
        if (skillID < 1) return;
        const std::shared_ptr<BattleSkillData> skill = asLearned(skillID);
        (skill->sdo && skill->sdo->IsPassive() ? passiveSkillList : SkillList).push_back(skill);
    };
    for (int skillID : infoRef->skills) add(CardInformation::GetSkill1LimitBonusID(skillID, limit));
    add(infoRef->GetPassiveSkill(limit));
    if (const int ultimate = infoRef->GetUltimateSkill(limit); ultimate > 0)
        ultimateSkill = asLearned(ultimate);
}

// Joins a memory card's stats to its holder's. The point must be the holder's, not the memory's:
// SetAbility then works out the numbers anew from the merged stats, and whatever the holder's
// point fixes prevails again.
void BattleUnitData::MergeBattleUnit(const BattleUnitData& memory, const MapPoint& point) {
    AbilityStatus::MergeAbility(status_all, AbilityStatus::ParseToInt(memory.status_all));
    status_all_int = AbilityStatus::ParseToInt(status_all);
    SetAbility(point);
    for (const auto& skill : memory.passiveSkillList) memorySkillList[memory.id] = skill;
}
