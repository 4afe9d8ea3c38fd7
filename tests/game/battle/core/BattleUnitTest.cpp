/*
 * Checks a BattleUnit without a running battle: the order in which it picks skills, how shield and
 * HP share damage, and that a copied unit no longer shares data with the original.
 */
#include "game/battle/core/BattleUnit.h"

#include <gmock/gmock.h>

using RBattleSystem::Data::BattleSkill;
using RBattleSystem::Data::BattleUnit;
using testing::ElementsAre;

namespace {

// Passing true moves the unit on in its order, so calling this changes what the unit answers next.
std::vector<int> nextSkills(BattleUnit& unit, int count) {
    std::vector<int> used;
    while (count-- > 0) used.push_back(unit.GetNextSkillIndex(true));
    return used;
}

}  // namespace

TEST(BattleUnit, UsesItsSkillsInOrder) {
    BattleUnit unit;
    EXPECT_EQ(unit.GetNextSkillIndex(true), -1);
    unit.skills.resize(3, std::make_shared<BattleSkill>());
    unit.startSkillSequence = {2};
    unit.loopSkillSequence = {0, 1};
    // Passing false just looks: the same 2 comes again as the first of the five below.
    EXPECT_EQ(unit.GetNextSkillIndex(false), 2);
    EXPECT_THAT(nextSkills(unit, 5), ElementsAre(2, 0, 1, 0, 1));

    BattleUnit confused;  // an entry that it doesn't have holds it at its first skill
    confused.skills = unit.skills;
    confused.loopSkillSequence = {1, -1, 2};
    EXPECT_EQ(confused.GetNextSkillIndex(false), 0);  // the empty start order is over as soon as someone asks
    // After the 1, the entry -1 gives 0 and the unit stays there, so the 2 behind it is not
    // reached.
    EXPECT_THAT(nextSkills(confused, 4), ElementsAre(1, 0, 0, 0));
}

TEST(BattleUnit, ItsShieldTakesDamageFirst) {
    BattleUnit unit;
    unit.hp = 100;
    unit.shield = 30;
    unit.TakeDamage(20);
    EXPECT_EQ(unit.Shield(), 10);
    EXPECT_EQ(unit.HP(), 100);
    // The shield's last 10 absorb part of the 50, and the other 40 bring the HP from 100 to 60.
    unit.TakeDamage(50);
    EXPECT_EQ(unit.Shield(), 0);
    EXPECT_EQ(unit.HP(), 60);
    unit.TakeDamage(500);
    EXPECT_EQ(unit.HP(), 0);
}

TEST(BattleUnit, ACopyHasDataOfItsOwn) {
    BattleUnitData data;
    data.hp = 50;
    const BattleUnit original(data);
    BattleUnit copy(original);
    copy.SetHP(10);
    copy.SetFaction(1);
    EXPECT_EQ(original.HP(), 50);
    EXPECT_EQ(original.Faction(), 0);
    // Buffs are stored under the owner's ID, so a shared ID would give the copy the original's
    // buffs.
    EXPECT_NE(copy.data->OwnerID(), original.data->OwnerID());
}
