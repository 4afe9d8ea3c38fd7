/*
 * Parses benefits from small JSON snippets and checks which quests they apply to and what text
 * they give for themselves. The fixture's constructor loads captions and master tables and then
 * sets the quest list, so both tests look up areas, items and tabs in the same data. Each test
 * walks a table of cases and names the failing one in its message.
 */
#include "game/net/apidata/Benefit.h"

#include "game/masterdata/quests/BattleMapData.h"
#include "tests/game/masterdata/PlayerWithTables.h"

namespace {

// Area 1 is of category 3, and its quest 2 stands in tab 5.
class Benefits : public PlayerWithTables {
  protected:
    Benefits() {
        Texts captions{{"2_lobby_benefit_combine_default", "{0}|{1}"},
                       {"2_lobby_benefit_combine_times_shop", "shop {1}"},
                       {"ui_area_category_3", "Side"},
                       {"2_lobby_quest_tab_5", "Hard"}};
        const Texts parts{{"battle_cf", "{0}/{1}"},        {"battle_p1-1", "all"},
                          {"battle_pA1", "{0}…"},          {"battle_p1", "in {0}"},
                          {"battle_p1p2", "{0}, {1}"},     {"point_cost_rate_<", "{0} tenths"},
                          {"point_cost_value_-", "-{0}"},  {"point_cost_invalid", "same cost"},
                          {"item_gain_>", "{1} x{0}"},     {"item_gain_+", "{1} +{0}"},
                          {"probability_+", "chance {0}"}, {"times_+", "+{0}"},
                          {"times_invalid", "same uses"}};
        // The keys above are bare endings: "times_+" is stored as "2_lobby_benefit_info_times_+".
        for (const auto& [key, text] : parts) captions["2_lobby_benefit_info_" + key] = text;
        load(
            {{"Map/BattleArea.json", R"([{"id":1,"category":3,"name":{"en":"Lake"}},{"id":2,"category":4}])"},
             {"Item.json", R"([{"id":7,"name":{"en":"Ore"}},{"id":8,"name":{"en":"Oil"}}])"}},
            captions);
        // Both quests numbered 2 stand in tab 5, but area 2 is of category 4, so a match on the
        // tab alone would show.
        BattleMapData::SetDataInfo(R"([{"areaID":1,"questID":1},{"areaID":2,"questID":2,"filter":5},
                                       {"areaID":1,"questID":2,"filter":5,"questName":{"en":"Pier"}}])");
    }

    // Takes bare JSON members without braces. A snippet that cannot be parsed fails the test here
    // instead of passing on a half-filled benefit.
    static Benefit with(const std::string& members) {
        Benefit benefit;
        EXPECT_EQ(engine::readJson("{" + members + "}", benefit).message, "");
        return benefit;
    }
};

TEST_F(Benefits, ACategoryCoversTheQuestsOfOneTabInItsAreas) {
    // Quest 9 of area 9 is in no table, so the case that expects it to apply rests on param1 and
    // param2.
    const Benefit hard = with(R"("category":3,"filter":5,"param1":9,"param2":9)");
    // Quest -1 asks about the area as a whole: area 1 applies because its quest 2 is in tab 5,
    // while area 7 has no quest at all.
    const std::tuple<int, int, bool> cases[] = {{1, 2, true},  {1, -1, true}, {9, 9, true},  {1, 1, false},
                                                {1, 3, false}, {2, 2, false}, {7, -1, false}};
    for (const auto& [area, quest, applies] : cases)
        EXPECT_EQ(hard.AppliesTo(area, quest), applies) << area << " " << quest;
    EXPECT_FALSE(with(R"("category":3)").AppliesTo(1, -1));
}

TEST_F(Benefits, DescribeWhereAndWhatTheyChange) {
    const std::string battles = R"("paramType":"battle","condition":"times","value":2,)";
    // The default caption puts the place before the bar and the change behind it. An unknown area
    // such as 6 leaves the place empty, a rate of 0.8 is told as 8 tenths, and a probability of 5
    // as 0.05.
    const std::pair<std::string, const char*> cases[] = {
        {battles + R"("info":{"en":"Ready"})", "Ready"},
        {battles + R"("category":3,"filter":5)", "Side/Hard|+2"},
        {battles + R"("category":3)", "Side/all|+2"},
        {battles + R"("paramArray1":[1,2])", "Lake…|+2"},
        {battles + R"("paramArray1":[6])", "|+2"},
        {battles + R"("param1":-1)", "all|+2"},
        {battles + R"("param1":1,"param2":-1)", "in Lake|+2"},
        {battles + R"("param1":1,"param2":2)", "Lake, Pier|+2"},
        {R"("condition":"times","paramType":"shop")", "shop same uses"},
        {R"("condition":"point_cost","rate":0.8)", "|8 tenths"},
        {R"("condition":"point_cost","rate":1,"value":-5)", "|-5"},
        {R"("condition":"point_cost","rate":1)", "|same cost"},
        {R"("condition":"item_gain","rate":1.1,"paramArray3":[7,8])", "|Ore、Oil x1.1"},
        {R"("condition":"item_gain","value":3)", "|全 +3"},
        {R"("condition":"probability","value":5)", "|chance 0.05"}};
    for (const auto& [members, text] : cases) EXPECT_EQ(with(members).GetInfo(), text) << members;
}

}  // namespace
