/*
 * Checks how buffs stack, are refused, run out and change a unit's values, using a table of eight
 * small rows. Buffs are stored under an owner's ID, while global buffs and field buffs are kept
 * apart and joined in when an owner is queried. The manager is a single shared instance, so the
 * fixture resets it before and after each test.
 */
#include "game/battle/core/BuffManager.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "game/battle/core/BattleUnitData.h"
#include "game/masterdata/skills/BuffData.h"

namespace {

struct Buffs : testing::Test {
    BuffManager& manager = BuffManager::GetInstance();

    Buffs() {
        manager.Reset();
        BuffData::SetDataInfo(
            R"([{"id":1,"maxStack":3},{"id":2,"originID":1,"maxStack":3},{"id":3,"resistBuf":[1]},
            {"id":4,"atk":-2},{"id":5,"damageReduce":0.5},{"id":6,"damageBoost":-2},{"id":7,"cond":4},{"id":8,"cond":8}])");
    }
    // Keeps the last test's buffs from reaching other tests in the same program.
    ~Buffs() override { manager.Reset(); }

    // id x stack of all that the owner carries.
    std::string carried(const std::string& owner) const {
        std::string text;
        for (const Buff& buff : manager.GetBuff(owner))
            text += fmt::format("{}x{} ", buff.BuffID, buff.Stack);
        return text;
    }
};

}  // namespace

TEST_F(Buffs, StackWithinTheirFamilyAndMoveToTheEnd) {
    EXPECT_FALSE(manager.AddBuff("a", 1, "g", 3, 10).stacked);
    manager.AddBuff("a", 4, "g", 1, 10);
    // Buff 2 names 1 as its origin, so it raises the stack that 1 began to 2, replaces the ID and
    // moves behind buff 4.
    EXPECT_TRUE(manager.AddBuff("a", 2, "g", 3, 20).stacked);
    EXPECT_EQ(carried("a"), "4x1 2x2 ");
    // Three more would make 5, but the row's maxStack holds it at 3.
    for (int i = 0; i < 3; i++) manager.AddBuff("a", 2, "g", 3, 30);
    EXPECT_EQ(carried("a"), "4x1 2x3 ");
    // Ten is enough to end buff 4, which was added with 10. The other one was renewed with 30 and
    // stays.
    manager.UpdateTime("a", 10);
    EXPECT_EQ(carried("a"), "2x3 ");
    EXPECT_EQ(carried("b"), "");
}

TEST_F(Buffs, AreKeptOffByIdAndByFamily) {
    manager.SetGlobalBuff({3});
    // Global buff 3 resists ID 1. Buff 2 is refused as well because its origin is 1.
    EXPECT_FALSE(manager.AddBuff("a", 1, "g", 3, 10).added);
    EXPECT_FALSE(manager.AddBuff("a", 2, "g", 3, 10).added);
    EXPECT_TRUE(manager.AddBuff("a", 2, "g", 3, 10, 1));  // the turn battle looks at the id alone
    // The owner's list includes the global buff, behind the owner's own.
    EXPECT_EQ(carried("a"), "2x1 3x1 ");
    EXPECT_EQ(manager.GetBuffCount("a", 3), 1);
}

TEST_F(Buffs, OfTheTurnBattleCountStacksAndTurns) {
    // A stack of 0 adds nothing.
    EXPECT_FALSE(manager.AddBuff("a", 1, "g", 5, 0, 0));
    manager.AddBuff("a", 1, "g", 5, 0, 7);
    EXPECT_EQ(carried("a"), "1x7 ");
    // 7 + 4 would be 11 and is cut to the 5 passed in, although the first 7 went in uncut.
    manager.AddBuff("a", 1, "g", 5, 0, 4);
    EXPECT_EQ(carried("a"), "1x5 ");
    EXPECT_TRUE(manager.RemoveBuffStack("a", 1, 1));
    EXPECT_EQ(carried("a"), "1x3 ");  // down to what the row allows
    // After this call with 2, the buff outlasts one further UpdateTurn and is gone after the next.
    manager.UpdateTurn("a", 1, 2);
    manager.UpdateTurn();
    EXPECT_EQ(carried("a"), "1x3 ");
    manager.UpdateTurn("a");
    EXPECT_EQ(carried("a"), "");
}

TEST_F(Buffs, OfAFieldCoverTheirStretchForTheirSide) {
    manager.AddFieldBuff("g", 9, 1, 500, 100, -1);
    manager.AddFieldBuff("g", 10, 4, 500, 100, 1);
    // A centre of 500 and a reach of 100 cover 400 to 600 with both ends included. The field given
    // -1 counts for either side, the one given 1 for side 1 alone.
    EXPECT_EQ(manager.GetFieldBuff(400, 0).size(), 1u);
    EXPECT_EQ(manager.GetFieldBuff(600, 1).size(), 2u);
    EXPECT_EQ(manager.GetFieldBuff(399, 1).size(), 0u);
    manager.RemoveFieldBuffByField(9);
    EXPECT_EQ(manager.GetBuff("a", 1, 500).size(), 1u);
    manager.RemoveFieldBuffByGiver("g");
    EXPECT_EQ(manager.GetBuff("a", 1, 500).size(), 0u);
}

TEST_F(Buffs, ChangeTheFinalValues) {
    BattleUnitData unit;
    unit.atk = 300;
    unit.status_all.damageReduceRate = 0.3;
    for (int buff : {4, 5, 6}) manager.AddBuff(unit.OwnerID(), buff, "g", 1, 10);
    // An atk of -2 would take 300 below zero, but the final value stops at 1. The damage boost
    // below stops at 0 in the same way.
    EXPECT_EQ(unit.final_atk(), 1);
    EXPECT_DOUBLE_EQ(unit.reduce_damage(0.1), 0.4);
    EXPECT_EQ(unit.reduce_damage(0.5), 0.5);
    EXPECT_EQ(unit.damage_boost(), 0);
    EXPECT_EQ(BattleUnitData(unit).final_atk(), 300);  // a copy is someone else
}

TEST_F(Buffs, LastUntilTheOwnerMovesOrActs) {
    BattleUnitData unit;
    // Both are added with a time of 10 that doesn't pass here, so just the two calls below can end
    // them.
    for (int buff : {7, 8}) manager.AddBuff(unit.OwnerID(), buff, "g", 1, 10);
    unit.OnMoved();
    EXPECT_EQ(carried(unit.OwnerID()), "8x1 ");
    unit.OnActionOver();
    EXPECT_EQ(carried(unit.OwnerID()), "");
}
