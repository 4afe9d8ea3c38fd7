/*
 * Pins down the numbers behind cards, equipment and builds: how statistics are added, rounded,
 * shown and grown with level, grade and configuration. Rows are either filled in by hand or loaded
 * through SetDataInfo, and the expected values are exact, so changes to rounding or to the order
 * of steps show up here. The tables are global and outlive a test, which is why tests set or empty
 * the config tables they depend on. The later tests combine the earlier rules, ending with whole
 * lists of equipped pieces.
 */
#include <gtest/gtest.h>

#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveAbilityData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/records/Asset.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/things/BuildData.h"
#include "game/masterdata/things/EquipTypeData.h"
#include "game/masterdata/things/EquipmentData.h"

TEST(AbilityStatus, EverySumRoundsItsBaseStatistics) {
    AbilityStatus::ForDouble sum, more;
    sum.hp = 11.5;
    more.hp = 1.5;
    sum.criRate = more.criRate = 0.25;
    AbilityStatus::MergeAbility(sum, more);
    // Each side is rounded before adding, 12 + 2, where the plain sum would be 13. Rates such as
    // criRate keep their fractions.
    EXPECT_EQ(sum.hp, 14);
    EXPECT_EQ(sum.criRate, 0.5);
    EXPECT_EQ(sum.atk, 0);
    // With the last argument set, a base statistic of 0 is raised to 1, but mp isn't.
    AbilityStatus::MergeAbility(sum, more, true);
    EXPECT_EQ(sum.atk, 1);
    EXPECT_EQ(sum.mp, 0);
}

TEST(AbilityStatus, BattlePower) {
    AbilityStatus::ForDouble status;
    status.hp = 50;
    // Each point of hp is worth 0.03, and halves round to the even neighbour: 1.5 becomes 2, but
    // 4.5 becomes 4.
    EXPECT_EQ(AbilityStatus::GetBP_Double(status), 2);  // of 1.5
    status.hp = 150;
    EXPECT_EQ(AbilityStatus::GetBP_Double(status), 4);  // of 4.5
    // The values fill the fields in the order of their declaration, so reordering those would
    // change what this line tests.
    status = {10000, 77, 500, 300, 0, -8, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0};
    EXPECT_EQ(AbilityStatus::GetBP_Double(status), 6950);
}

TEST(AbilityStatus, RatesShowAsPercent) {
    AbilityStatus::ForInt status;
    status.criRate = 0.125;
    status.hp = -3;
    status.agi = 2;
    // The integer form gives a rate in whole percent, 12 for 0.125. The double form keeps the
    // fraction, and names are matched without regard to case.
    EXPECT_EQ(status.GetAbility("criRate"), 12);
    EXPECT_EQ(AbilityStatus::ForDouble(status).GetAbility("CRIRATE"), 0.125);
    engine::Dictionary<std::string, int> shown = status.GetAbilityList();
    // Three statistics are set, yet only two are listed.
    ASSERT_EQ(shown.size(), 2u);
    EXPECT_EQ(shown.begin()->first, "agi");
    EXPECT_EQ(AbilityStatus::ValueChangeProcess(true, {100, 0, 0}), "");
    // Gains and losses each get their own colour tag after the base value, and a part that is zero
    // throughout yields an empty text.
    EXPECT_EQ(AbilityStatus::ValueChangeProcess(false, {100, 20, -5}), "100[92A8F3]+20[-][FFD95F]-5[-]");
}

TEST(ExpCurve, ExperienceAndLevels) {
    // A row holds the total needed to finish its level, so 100 already means level 2, and 300
    // leads to level 3, one above the last row. The rows are given out of order on purpose of the
    // lookup, which must not rely on it.
    ExpCurveData::SetDataInfo(R"([{"curve":0,"level":2,"totalExperience":300},
                                  {"curve":0,"level":1,"totalExperience":100}])");
    const std::pair<int, int> levels[] = {{-5, 1}, {0, 1}, {99, 1}, {100, 2}, {299, 2}, {300, 3}, {5000, 3}};
    for (auto [experience, level] : levels) EXPECT_EQ(ExpCurveData::GetLevelByExp(experience, 0), level);
    EXPECT_EQ(ExpCurveData::GetTotalExpByLevel(0, 0), 0);
    EXPECT_EQ(ExpCurveData::GetTotalExpByLevel(2, 0), 300);
    EXPECT_EQ(ExpCurveData::GetTotalExpByLevel(7, 0), 300);
    // One level is finished, and 150 lies a quarter of the way from 100 to 300, hence 1.25. Beyond
    // the last row the ratio stops at 2.
    EXPECT_EQ(ExpCurveData::GetNowLevelRatioByExp(-1, 150), 1.25);
    EXPECT_EQ(ExpCurveData::GetNowLevelRatioByExp(0, 500), 2);
}

TEST(CardStats, GrowWithLevelRarityAndLimit) {
    ConfigDoubleData::SetDataInfo("[]");
    ConfigIntData::SetDataInfo(R"([{"key":"ability_add_from_rareUp_hp","content":400}])");
    CardInformation card;
    card.hp = 1000;
    card.rare = 3;
    // The flag decides whether the configured 400 is added; the two results differ by exactly
    // that.
    EXPECT_EQ(card.GetHP(10, 2, 3, true), 2500);
    EXPECT_EQ(card.GetHP(10, 2, 3, false), 2100);
    card.SetRareMax(5);
    EXPECT_EQ(card.GetHP(10, 5, 3, true), 3650);
}

TEST(BuildStats, RollsComeFromTheIdOfThePiece) {
    ConfigDoubleData::SetDataInfo(
        R"([{"key":"build_random_config_atk","content":0.5},{"key":"build_random_config_hp","content":0.5}])");
    BuildInformation build;
    build.hp = build.atk = build.def = 100;
    // At grade 0 a statistic with a factor comes to nothing, although its base is 100.
    EXPECT_EQ(build.GetStatus_base("77").atk, 0);
    build.grade = 4;
    EXPECT_EQ(build.GetStatus_base("77").atk, 63);
    EXPECT_EQ(build.GetStatus_base("77").hp, 63);
    // The roll is derived from the id, so a piece keeps its values each time they are computed,
    // and atk and hp of the same piece can still differ.
    EXPECT_EQ(build.GetStatus_base("A1B2").atk, 88);
    EXPECT_EQ(build.GetStatus_base("A1B2").hp, 75);
    EXPECT_EQ(build.GetStatus_base("A1B2").def, 100);  // without a factor
}

TEST(EquipmentStats, GrowWithTheLevel) {
    EquipmentInformation row;
    row.hp = 10;
    row.criRate = 0.05;
    row.criRateEnhanceBonusRate = 0.01;
    // Growth comes from the base value: 10 becomes 15 at level 5, while an atk of 0 stays 0. The
    // critical rate adds 0.01 a level instead, 0.05 + 2 * 0.01.
    EXPECT_EQ(row.GetHP(5, 0, 0, 0), 15);
    EXPECT_EQ(row.GetATK(5, 0, 0, 0), 0);
    EXPECT_DOUBLE_EQ(row.GetCriRate(2), 0.07);
    EXPECT_EQ(row.GetAbilityList(2, 0, 0, 0).at("criRate"), 7);

    ConfigIntData::SetDataInfo(R"([{"key":"equipLvMax_rareUp_defaultLevelMax","content":21},
                                   {"key":"equipLvMax_rareUp_levelAddPerRare","content":10}])");
    // Rarity 1 allows 21 levels and each further one 10 more; the result is one less. Rarity 3
    // gives 21 + 20 - 1 = 40.
    EXPECT_EQ(row.GetEnhanceMax(0, 1), 20);
    EXPECT_EQ(row.GetEnhanceMax(0, 3), 40);
}

TEST(EquipmentStats, CustomisedValuesFollowTheGrade) {
    ConfigDoubleData::SetDataInfo(R"([{"key":"equipCustomize_random_config_atk","content":0.1}])");
    EquipmentInformation row;
    row.grade_customize = 5;
    // The 7 lies above grade_customize 5 and moves the value away from zero in either direction.
    // At 5 nothing changes, nor does it for "def", which has no factor.
    EXPECT_EQ(row.CustomizeRandom("atk", 7, 100, true), 104);
    EXPECT_EQ(row.CustomizeRandom("atk", 7, -100, true), -104);
    EXPECT_EQ(row.CustomizeRandom("atk", 5, 100, true), 100);
    EXPECT_EQ(row.CustomizeRandom("def", 7, 100, true), 100);
}

TEST(EquipmentStats, PiecesAddUpWithTheirBuildsAndCustomisation) {
    ConfigDoubleData::SetDataInfo("[]");
    EquipTypeData::SetDataInfo(R"([{"id":1},{"id":2,"isntEquipment":true}])");
    BuildData::SetDataInfo(R"([{"id":5,"grade":0,"hp":8,"criRate":0.01}])");
    CurveAbilityData::SetDataInfo(R"([{"type1":7,"type2":4,"ordinal":1,"hp":5}])");
    EquipmentData::SetDataInfo(R"([{"id":40001,"type":1,"hp":100,"criRate":0.02,"max_customize":1,
        "refineType_customize":1,"grade_customize":1,"curveAbility_customize":[7]}, {"id":40201,"type":2,"hp":1000}])");
    auto piece = [](int id, engine::Dictionary<std::string, int> attribute) {
        auto made = std::make_shared<Asset>();
        made->id = id;
        made->assetID = "77";
        made->rare = 4;
        made->attribute = std::move(attribute);
        return made;
    };
    // Index 0 picks curve 7 from the row's list, which adds 5 hp. With the build's 8, one sword
    // has 100 + 8 + 5 = 113.
    const auto sword =
        piece(40001, {{"buildID", 5}, {"customize_curveIndex_1", 0}, {"customize_grade_1", 1}});
    // The same sword is listed twice and counts twice, 226 in all. The third piece has a type
    // marked isntEquipment, so its 1000 is added only when the last argument is true.
    const std::vector pieces = {sword, sword, piece(40201, {})};
    EXPECT_EQ(EquipmentData::GetAbility(pieces, {}, false).hp, 226);
    // EXPECT_EQ compares doubles exactly, so the sum is spelled out step by step; a literal 0.06
    // could differ in the last bit.
    EXPECT_EQ(EquipmentData::GetAbility(pieces, {}, false).criRate, 0.02 + 0.01 + 0.02 + 0.01);
    EXPECT_EQ(EquipmentData::GetAbility(pieces, {}, true).hp, 1226);
}

TEST(EquipmentLists, SortKeysAndFilters) {
    ConfigDoubleData::SetDataInfo("[]");
    EquipmentInformation row;
    row.id = 4501;
    row.rare = 3;
    row.criRate = 0.05;
    row.criRateEnhanceBonusRate = 0.01;
    Asset piece;
    piece.assetID = "77";
    piece.attribute = {{"buildID", 12}, {"buildID_suffix", 3}, {"enhance", 2}};
    double value = 0;
    // Build, suffix and row id are padded to six digits so that comparing the texts orders them as
    // numbers. This key has no figure of its own and sets value to -1.
    EXPECT_EQ(row.GetSortUID("EQUIPBUILD_0", 0, &piece, value), "000012_000003_004501_77");
    EXPECT_EQ(value, -1);
    row.GetSortUID("CRIRATE", 0, &piece, value);
    EXPECT_EQ(value, 7);
    // With false, one matching filter is enough, and the unreadable RARE_x does no harm. With
    // true, the failing RARE_4 rejects the piece.
    EXPECT_TRUE(row.CanDisplay({"RARE_3", "RARE_x"}, &piece, false));
    EXPECT_FALSE(row.CanDisplay({"RARE_3", "RARE_4"}, &piece, true));
    EXPECT_FALSE(row.CanDisplay({"EQUIPSTATE_1"}, &piece, false));
}
