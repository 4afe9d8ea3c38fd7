/*
 * Compares the formulas for damage, critical hits, healing and shields with exact numbers,
 * starting from two default units. Hits and critical hits draw from a shared random table, and
 * seeding it in the constructor lets the tests count draws through the cursor. The overloads for
 * SkillEffectInformation and SkillInformation behave differently on a miss, so both are covered.
 */
#include "game/battle/core/DamageFormula.h"

#include <gtest/gtest.h>

#include "game/battle/core/BattleDataCache.h"
#include "game/battle/core/BuffManager.h"
#include "game/foundation/BattleFormula.h"

namespace {

struct Formulas : testing::Test {
    BattleUnitData attacker;
    BattleUnitData target;
    SkillEffectInformation effect;

    Formulas() {
        BuffManager::GetInstance().Reset();
        BattleFormula::InitRandomSeed(1);
    }
    // One test changes the battle type, which is shared, so it is cleared before the next test
    // reads it.
    ~Formulas() override { BattleDataCache::ClearSetting(); }
};

}  // namespace

// One step in double precision would give 1742907 or 1742909.
TEST_F(Formulas, DamageNarrowsWhereItShould) {
    attacker.atk = 23500;
    attacker.mag = 0;
    target.def = 56088;
    target.mdef = 0;
    target.status_all.damageReduceRate = 0.1;
    target.status_all.penetrationReduce = 0.05;
    effect.powerAD = 2.2;
    effect.penetration = 0.25;
    // Starts with the opposite of what is expected, to show that Damage writes the flag on a hit
    // too.
    bool isMiss = true;
    EXPECT_EQ(BattleFormula::Damage(attacker, target, effect, 5, 0.1, isMiss), 1742906);
    EXPECT_FALSE(isMiss);
}

TEST_F(Formulas, AMissDrawsOnceAndDoesNothing) {
    effect.hitRate = -2;
    effect.powerAD = 1;
    bool isMiss = false;
    EXPECT_EQ(BattleFormula::Damage(attacker, target, effect, 0, 0, isMiss), 0);
    EXPECT_TRUE(isMiss);
    // One draw decides the miss, and no further one follows for a critical hit.
    EXPECT_EQ(BattleFormula::randomTableCursor, 1);

    SkillInformation skill;  // the turn battle shows what would have hit
    skill.hitRate = -2;
    skill.powerAD = 1;
    // The amount alone doesn't tell a miss in this overload: it is above 0 although the flag is
    // true.
    EXPECT_GT(BattleFormula::Damage(attacker, target, skill, 0, 0, isMiss), 0);
    EXPECT_TRUE(isMiss);
}

TEST_F(Formulas, CriticalHitsHaveTheirLimits) {
    effect.criRate = -1;
    EXPECT_EQ(BattleFormula::GetCriticalRate(attacker, target, effect), 1);
    effect.criRate = 1;
    EXPECT_EQ(BattleFormula::GetCriticalRate(attacker, target, effect), 1.2f);
    // 1.2 less 0.5 would weaken the hit, so a critical hit stops at 1.01.
    target.status_all.criDamageRateReduce = 0.5;
    EXPECT_EQ(BattleFormula::GetCriticalRate(attacker, target, effect), 1.01f);
    // Three calls make three draws, even where a rate of -1 or 1 leaves nothing to chance.
    // Skipping a draw would shift the later ones.
    EXPECT_EQ(BattleFormula::randomTableCursor, 3);
}

TEST_F(Formulas, HealingIsNeverNothingExceptBetweenPlayers) {
    EXPECT_EQ(BattleFormula::Heal(attacker, target, -0.2, 0.5, 0), -150);
    // Healing is a negative amount. Without any power it still restores 1, but between players
    // just 0.25.
    EXPECT_EQ(BattleFormula::Heal(attacker, target, 0, 0, 0), -1);
    BattleDataCache::SetType("playercpu");
    EXPECT_EQ(BattleFormula::Heal(attacker, target, 0, 0, 0), -0.25);
}

TEST_F(Formulas, ShieldsOfTheTurnBattleAddUp) {
    SkillInformation skill;
    BattleFormula::AddShield(attacker, target, 0.1, 0.2, skill);
    BattleFormula::AddShield(attacker, target, 0.1, 0, skill);
    // The shield is counted in stacks of buff 89904: the first call brings 51 + 102 and the second
    // another 51, 204 together.
    EXPECT_EQ(BuffManager::GetInstance().GetBuffCount(target.OwnerID(), 89904), 51 + 102 + 51);
}
