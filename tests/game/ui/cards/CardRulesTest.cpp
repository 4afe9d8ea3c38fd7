/*
 * Checks the rules by which cards and quantities are presented: which amounts are shown and how
 * they read, how each display type is sorted and filtered, and where quantity steps end. Tests on
 * the fixture have the English language and a sample world set up first, because captions and
 * filters are read from tables. The quantity rules are plain arithmetic and do without the
 * fixture.
 */
#include <gmock/gmock.h>

#include "game/ui/cards/FixedTabs.h"
#include "game/ui/cards/QuantityRules.h"
#include "game/ui/cards/ShownAmount.h"
#include "game/ui/cards/SortOptions.h"
#include "tests/game/masterdata/PlayersLanguage.h"
#include "tests/stage/SampleWorld.h"

using namespace testing;

namespace {

struct CardRulesTest : Test {
    PlayersLanguage english{"en"};
    SampleWorld world;
};

TEST_F(CardRulesTest, AQualificationIsCountedInDays) {
    // 1440 minutes make a day, so 52'558'560 is 36499 days; at 36500 days the text is empty. A
    // negative amount loses its sign and gets no plus.
    const std::pair<int, const char*> cases[] = {
        {1440, "+1 day"}, {2880, "+2 days"}, {52'558'560, "+36499 days"}, {52'560'000, ""}, {-1440, "1 day"}};
    for (const auto& [minutes, text] : cases)
        EXPECT_EQ(ShownAmount::OfQualification(minutes, true).text, text);
    EXPECT_TRUE(ShownAmount::OfQualification(-1440, false).isShown);
}

TEST_F(CardRulesTest, TheSwitchesShowSmallerAmounts) {
    // Without a switch an amount must exceed 1. The first switch admits 1 but not 0, the second
    // admits 0.
    EXPECT_FALSE(ShownAmount::IsWorthShowing(1, false, false));
    EXPECT_TRUE(ShownAmount::IsWorthShowing(2, false, false));
    EXPECT_TRUE(ShownAmount::IsWorthShowing(1, true, false));
    EXPECT_FALSE(ShownAmount::IsWorthShowing(0, true, false));
    EXPECT_TRUE(ShownAmount::IsWorthShowing(0, false, true));
}

TEST_F(CardRulesTest, EachDisplayTypeHasItsDefaultsAndItsSettings) {
    using enum SortOrder;
    // Several types share one settings group: both isnt types store under Equip_isntEquipment,
    // while plain EquipSelect has its own.
    const std::tuple<const char*, const char*, SortOrder, const char*> cases[] = {
        {"CardSelector", "GAIN", DESCENDING, "CardPanel"},
        {"LibraryPanel", "PUBLIC", ASCENDING, "LibraryPanel"},
        {"MemoryCardSelector", "GAIN", ASCENDING, "MemoryCardSelector"},
        {"ItemKizuna", "GAIN", DESCENDING, "ItemPanel"},
        {"ItemLibrary", "PUBLIC", DESCENDING, "ItemLibrary"},
        {"Equip_isntEquipment_sells", "GAIN", ASCENDING, "Equip_isntEquipment"},
        {"EquipSelect_isnt", "GAIN", ASCENDING, "Equip_isntEquipment"},
        {"EquipSelect", "GAIN", ASCENDING, "Equip_isEquipment"},
        {"KnightMember", "POSITION", DESCENDING, "KnightMember"}};
    for (const auto& [type, key, order, group] : cases) {
        EXPECT_EQ(SortOptions::Of(type).sortKeys.at(0), key) << type;
        EXPECT_EQ(SortOptions::Of(type).order, order) << type;
        EXPECT_EQ(SortOptions::SettingsKey(type), std::string("sortkey_") + group);
    }
    // This type has no sort keys, so at(0) in the loop above would throw for it.
    EXPECT_THAT(SortOptions::Of("MonsterLibraryPanel").sortKeys, IsEmpty());
}

TEST_F(CardRulesTest, FiltersComeFromTheTables) {
    EXPECT_EQ(SortOptions::Of("LibraryPanel").filters.at(0), "LIMIT_-1");
    EXPECT_THAT(SortOptions::Of("CardPanel").filters,
                AllOf(IsSupersetOf({"RARE_3", "ELEM_0", "JOB_5", "FAVORITE_1"}), Each(Not(HasSubstr("-"))),
                      Not(Contains("JOB_0"))));
    EXPECT_THAT(SortOptions::Of("EquipSelect_isnt").filters,
                AllOf(Contains("EQUIPTYPE_4"), Not(Contains("EQUIPTYPE_1"))));
    EXPECT_THAT(SortOptions::Of("EquipSelect").filters,
                AllOf(Contains("EQUIPTYPE_1"), Not(Contains("EQUIPTYPE_4"))));
    EXPECT_THAT(FixedTabs::Of("KnightFree")->keys,
                ElementsAre("tab_knight_recommand", _, "tab_knight_apply"));
}

TEST(QuantityRules, StepsEndAtTheBounds) {
    const QuantityRange range{1, 25};
    EXPECT_THAT(range.Up(23), FieldsAre(24, false));
    EXPECT_THAT(range.Up(24), FieldsAre(25, true));
    EXPECT_THAT(range.Down(1), FieldsAre(1, true));
    // 80 + 10 lands on 90, which is the bound, so the flag is set; 30 - 10 gives 20 and leaves it
    // clear.
    EXPECT_THAT((QuantityRange{10, 90, 10}.Up(80)), FieldsAre(90, true));
    EXPECT_THAT((QuantityRange{10, 90, 10}.Down(30)), FieldsAre(20, false));
    EXPECT_STREQ(range.Up(9).Sound(10), "ui_yes");
    EXPECT_STREQ(range.Up(9).Sound(0), nullptr);
    EXPECT_EQ(QuantityRules::SystemMax(-1), 999);
    EXPECT_EQ(QuantityRules::SystemMax(50), 50);
    // What still fits counts first: 200 - 198 leaves 2. With 170 free the cap of 10 decides, and
    // -1 lifts that cap.
    EXPECT_EQ(QuantityRules::EquipmentLimit(200, 198, 10), 2);
    EXPECT_EQ(QuantityRules::EquipmentLimit(200, 30, 10), 10);
    EXPECT_EQ(QuantityRules::EquipmentLimit(200, 30, -1), 170);
}

}  // namespace
