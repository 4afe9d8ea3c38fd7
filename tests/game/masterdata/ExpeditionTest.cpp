/*
 * Checks what an expedition yields and how fast, whether it can be opened, and whether its area is
 * available now. The fixture supplies tables, a player of level 5 and a fixed Wednesday noon; own
 * adds cards to that player. Rows are read after load and work out their answers from the hooks at
 * each call, so cards added later count at once.
 */
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "tests/game/masterdata/PlayerWithTables.h"

using Expeditions = PlayerWithTables;

TEST_F(Expeditions, LimitBreaksEarnASlotAndLevelsShortenTheTime) {
    load(
        {{"ConfigInt.json",
          R"([{"key":"stuffMax_expeditionGifts","content":1},{"key":"2_lobby_expedition_perMinutes","content":30}])"},
         {"Curve.json", R"([{"type":7,"ordinal":1,"param":5},{"type":7,"ordinal":10,"param":10}])"},
         {"Expedition.json", R"([{"id":1,"reduceCDTimeCurve":7,"limitBreakForExtraGiftSize":5,
                                   "id_gift1":11,"amount_gift1":1,"id_gift2":12,"amount_gift2":1}])"}});
    const auto row = ExpeditionData::GetDataInfo(1);
    // The table gives 30 minutes, which are 1800 seconds.
    EXPECT_EQ(row->GetPerSecond(), 1800);
    EXPECT_EQ(row->GetAccumulatedMax(), -1);
    EXPECT_EQ(row->lootSize(), 3);
    // The curve has points at levels 1 and 10. A level takes the last point it has reached, so 9
    // still gets 5, 0 gets nothing and 99 keeps 10.
    for (const auto& [level, reduction] : {std::pair(0, 0), {1, 5}, {9, 5}, {10, 10}, {99, 10}})
        EXPECT_EQ(row->GetReduceTimeByLevel(level), reduction) << level;

    std::vector<Expedition> running = {Expedition(1)};
    masterDataHooks.player.myExpedition = [&]() -> const std::vector<Expedition>& { return running; };
    // The second gift needs 5 limit breaks among the cards sent out. The first card brings 2, and
    // an ID that matches no owned card adds nothing.
    running[0].assetIDs = {own(1, 1, 2).assetID, "sold"};
    const Card& atHome = own(2, 1, 3);
    EXPECT_EQ(row->GetGifts().size(), 1u);
    // 2 and 3 make the 5 that are needed.
    running[0].assetIDs.push_back(atHome.assetID);
    EXPECT_EQ(row->GetGifts().size(), 2u);
}

TEST_F(Expeditions, CardsMustBeOwnedAndTheirCharactersUnlocked) {
    load({{"ConfigString.json", R"([{"key":"z_next_get_base_character_key","content":"base_{0}"}])"},
          {"Card.json",
           R"([{"id":22001,"originIDBind":1},{"id":22002,"originIDBind":2},{"id":22003,"originIDBind":3}])"},
          {"Next.json", R"([{"systemKey":"base_1","PlayerLevel":5},{"systemKey":"base_2","PlayerLevel":6}])"},
          {"Expedition.json",
           R"([{"id":1,"requireCards":[22001],"availableCards":[22002],"onlyRequireCard":true},
              {"id":2,"availableCards":[22001,22002]}, {"id":3,"availableCards":[22003]},
              {"id":4,"isEternal":true,"requireCards":[22002]}])"}});
    // Looks the row up anew at each call, by expedition number.
    auto isOpen = [](int id) { return ExpeditionData::GetDataInfo(id)->CanOpenExpedition(); };
    EXPECT_FALSE(isOpen(1));
    own(22001);
    // Card 22001 is owned now, and its character 1 is unlocked at level 5, which the player has.
    // Card 22002 is not needed because onlyRequireCard is set.
    EXPECT_TRUE(isOpen(1));
    // Character 2 needs level 6.
    EXPECT_FALSE(isOpen(2));
    EXPECT_FALSE(isOpen(3)) << "no row unlocks its character";
    // An eternal expedition opens even though its required card is neither owned nor unlocked.
    EXPECT_TRUE(isOpen(4));
    EXPECT_THAT(ids(ExpeditionData::GetTable(), &ExpeditionInformation::referenceBaseCardID),
                testing::ElementsAre(1, 2, 3, -1));
}

TEST_F(Expeditions, TheRowWhoseTimeItIsSpeaksForAnArea) {
    // The first row of area 1 is not for Wednesdays, but the second has no limits and opens the
    // area. Area 2 is closed at noon because hourEnd 12 is already outside its time.
    EXPECT_TRUE(ExpeditionAreaData::SetDataInfo(
        R"([{"id":1,"weekdays":[0],"preBattle":{"1":[1]}},{"id":1},{"id":2,"hourEnd":12}])"));
    // Broken JSON is refused and the rows loaded before it stay.
    EXPECT_FALSE(ExpeditionAreaData::SetDataInfo("[{"));
    EXPECT_TRUE(ExpeditionAreaData::IsAvailableArea(1));
    EXPECT_FALSE(ExpeditionAreaData::IsAvailableArea(2));
}
