/*
 * Checks skills, buffs and refining without the player fixture, by setting tables from text and
 * building rows by hand. Skill texts and damage go through formula hooks, so simple formulas make
 * the expected numbers easy to work out. The hooks, the random cursor and the tables are global,
 * so a test sets what it depends on before it asks.
 */
#include <gtest/gtest.h>

#include "game/foundation/BattleFormula.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/things/RefineData.h"
#include "tests/game/masterdata/PlayersLanguage.h"

// A look-up in an empty table still gives a usable row. For 998 the power is in powerAP, where id
// 5 has it in powerAD.
TEST(SkillData, AMissingSkillIsAPlainHit) {
    SkillData::SetDataInfo("[]");
    Row<SkillInformation> hit = SkillData::GetDataInfo(5);
    EXPECT_EQ(hit->powerAD, 1);
    EXPECT_EQ(hit->target, 1);
    EXPECT_EQ(hit->skillTime, 70);
    EXPECT_EQ(hit->cd, -1);
    EXPECT_EQ(SkillData::GetDataInfo(998)->powerAP, 1);
}

// With no effects listed, Effects() offers the skill's own id but doesn't store it.
// IsSpecialMoveSkill goes by the stored list, so it turns true only once 60001 is written there.
TEST(SkillData, EffectsAreThoseOfTheRowOrTheOneOfItsId) {
    SkillEffectData::SetDataInfo(R"([{"id":60001,"specialMoveSpeed":3}])");
    SkillInformation skill;
    skill.id = 60001;
    EXPECT_TRUE(std::ranges::equal(skill.Effects(), std::vector{60001}));
    EXPECT_FALSE(skill.IsSpecialMoveSkill());  // asking for the effects changes no answer
    skill.effects = {60001};
    EXPECT_TRUE(skill.IsSpecialMoveSkill());
}

TEST(SkillData, CostsFallWithTheLevel) {
    SkillInformation skill;
    skill.mpCost = 100;
    skill.mpCostSaving = 0.05;
    EXPECT_EQ(skill.GetMPCost(0), 100);
    // Saving starts after level 1: 100 * (1 - 2 * 0.05) = 90. Level 0 costs the full 100, and
    // level 50 would go below zero, so it stops at 0.
    EXPECT_EQ(skill.GetMPCost(3), 90);
    EXPECT_EQ(skill.GetMPCost(50), 0);
    std::string reason;
    skill.GetRefineRequire(-1, reason);
    // No captions are loaded, so the reason is the caption's key itself. Type -1 and type 0 give
    // different ones.
    EXPECT_EQ(reason, "2_lobby_enhance_cant_find_refineType");
    skill.GetRefineRequire(0, reason);
    EXPECT_EQ(reason, "2_lobby_enhance_no_refineType");
}

TEST(SkillData, TextsTellTheNumbersOfTheLastBonusSkill) {
    PlayersLanguage english("en");
    // The two skills name each other as bonus, so following the chain has to stop by itself.
    SkillData::SetDataInfo(R"([{"id":1,"bonusSkillID":2,"info":{"en":"first"}},
                               {"id":2,"bonusSkillID":1,"powerAP":3,"info":{"en":"heals <HEAL>, <AP> and <AP>"}}])");
    MasterDataHooks former = masterDataHooks;
    masterDataHooks.skillFormulas.damageP = [] { return 2; };
    masterDataHooks.skillFormulas.DamageAP = [](double mag, const SkillCommonInformation& skill, int,
                                                double) { return static_cast<int>(mag * skill.powerAP); };
    masterDataHooks.skillFormulas.Heal = [](int, double mag, double, double) { return -mag; };
    // With a last argument of 3 skill 1 tells its own text, with 4 that of skill 2. <AP> is 10 * 3
    // from the formula, times 2 from damageP, so 60, and it is filled in at both places. Heal
    // returns -10, which the text shows without the sign.
    EXPECT_EQ(SkillData::GetDataInfo(1)->GetInfo(0, 10, 1, 0, 3), "first");
    EXPECT_EQ(SkillData::GetDataInfo(1)->GetInfo(0, 10, 1, 0, 4), "heals 10, 60 and 60");
    masterDataHooks = former;
}

// A buff without a rate triggers without moving the random cursor. A rate of 1 is certain as well
// but uses up one number, which matters wherever the sequence must stay in step.
TEST(BuffData, OnlyABuffWithARateDraws) {
    BattleFormula::InitRandomSeed(1);
    BuffInformation buff;
    EXPECT_TRUE(buff.TriggerBuff_random());
    EXPECT_EQ(BattleFormula::randomTableCursor, 0);
    buff.rate = 1;
    EXPECT_TRUE(buff.TriggerBuff_random());
    EXPECT_EQ(BattleFormula::randomTableCursor, 1);

    buff.cond = 12;
    EXPECT_TRUE(buff.IsCleanAfterMove() && buff.IsCleanAfterAction());
    buff.cond = -4;
    EXPECT_FALSE(buff.IsCleanAfterMove() || buff.IsCleanAfterAction());
}

// In a requirement, id 1 stands for an extra material of the target and id 2 for the target
// itself. The second 1 finds no further extra material and drops out, while 1001 is an ordinary id
// and stays.
TEST(RefineData, PlaceholdersStandForTheTargetsMaterials) {
    RefineData::SetDataInfo(R"([{"type":5,"enhanceValue":1,"id_require1":1,"amount_require1":5,
        "id_require2":1,"amount_require2":3,"id_require3":2,"amount_require3":1,"id_require4":1001,"amount_require4":500}])");
    SkillInformation target;
    target.id = 60001;
    target.id_extraRequire1 = 7001;
    auto listed = [](const std::vector<Stuff>& materials) {
        std::vector<std::pair<int, int>> pairs;
        for (const Stuff& material : materials) pairs.emplace_back(material.id, material.amount);
        return pairs;
    };
    using Pairs = std::vector<std::pair<int, int>>;
    EXPECT_EQ(listed(RefineData::GetRefineRequire(target, 5, 1)),
              (Pairs{{7001, 5}, {60001, 1}, {1001, 500}}));
    engine::Dictionary<int, int> overwrite{{1, 8001}};
    // The overwrite replaces the target's own material 7001 but not the amount of 5.
    EXPECT_EQ(listed(RefineData::GetRefineRequire(target, 5, 1, {}, &overwrite)).front(), std::pair(8001, 5));
    EXPECT_TRUE(RefineData::GetRefineRequire(target, 5, 2).empty());
    // Without a target the placeholders can't be resolved, so only the ordinary material is left.
    EXPECT_EQ(listed(RefineData::GetRefineRequire(5, 1)), (Pairs{{1001, 500}}));
}
