/*
 * Checks item rows: how they are found and sorted after a reload, how card souls are filtered, and
 * which cards a bond gift suits. Items and cards come from static tables, so a test that needs a
 * card loads it first. Missing rows show up in the log.
 */
#include <gtest/gtest.h>

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/things/ItemData.h"
#include "tests/engine/base/LogRecorder.h"

TEST(ItemData, RowsOfEarlierLoadsStillSortLists) {
    ItemData::SetDataInfo(R"([{"id":1,"usage":7,"usage_extra":[11]},{"id":2}])");
    ItemData::SetDataInfo(R"([{"id":2}])");
    LogRecorder log;
    EXPECT_FALSE(ItemData::GetDataInfo(1));
    EXPECT_EQ(log.lines.back(), "Missing Item Information: 1");
    // Item 1 is gone from the current table but was loaded before, so it still sorts. Item 3 was
    // never loaded and is dropped.
    ItemData::SnapShotTableByUID("RARE", {Item(1, 5), Item(3, 1)});
    EXPECT_TRUE(ItemData::GetInstance().snapShotTable.contains(1));
    EXPECT_FALSE(ItemData::GetInstance().snapShotTable.contains(3));
    EXPECT_EQ(ItemData::GetIDByUsage(ItemUsageType::AP), -1);
    EXPECT_EQ(log.lines.back(), "Missing Item Information: AP");
}

TEST(ItemData, GlimmersPassTheFilterOfTheirCardsJob) {
    CardData::SetDataInfo(R"([{"id":21001,"job":4}])");
    ItemInformation glimmer;
    glimmer.usage = ItemUsageType::CardSoul;
    // The item names its card here, and the job in the filter is compared with that card's job, 4.
    glimmer.param1 = 21001;
    EXPECT_TRUE(glimmer.CanDisplay({"JOB_4"}, nullptr, false));
    EXPECT_FALSE(glimmer.CanDisplay({"JOB_3"}, nullptr, false));
    CardData::SetDataInfo("[]");
}

TEST(ItemData, BondGiftsNameCardsOrRarityAndElement) {
    CardInformation card;
    card.id = 1002;
    card.rare = 3;
    card.elem = 5;
    ItemInformation gift;
    // 13 asks for rarity 3 and 25 for element 5, and both must fit: with 24 the gift no longer
    // suits. The card's own ID 1002 is enough by itself, even beside 14, which asks for another
    // rarity. An empty rule suits no card.
    const std::pair<std::vector<int>, bool> rules[] = {{{}, false},   {{13, 25}, true}, {{13, 24}, false},
                                                       {{3}, true},   {{0}, false},     {{1002, 14}, true},
                                                       {{500}, false}};
    for (const auto& [rule, matches] : rules) {
        gift.paramA1 = rule;
        EXPECT_EQ(gift.Kizuna_IsMatchRule(&card), matches);
    }
}
