/*
 * Checks that GetGifts collects the numbered gift fields of a row into a list, skips slots that
 * are not filled, and carries over the amount, limit and display mark.
 */
#include "game/masterdata/things/GetGifts.h"

#include <gtest/gtest.h>

#include "game/masterdata/config/VIPCurveData.h"
#include "game/masterdata/things/GiftContents.h"

TEST(GetGifts, ReadsTheFilledSlots) {
    VIPCurveInformation row;
    row.id_gift1 = 5;  // without an amount
    row.id_gift3 = 7;
    row.amount_gift3 = 2;
    row.limit_gift3 = -1;
    row.id_gift9 = row.amount_gift9 = 1;
    // Only slots 1 to 4 are read, so slot 9 is left out; slot 1 has no amount and does not count.
    std::vector<Stuff> gifts = GetGifts(row, 4);
    ASSERT_EQ(gifts.size(), 1u);
    EXPECT_EQ(gifts[0].id, 7);
    EXPECT_EQ(gifts[0].amount, 2);
    // The limit of -1 in the row becomes 0 in the gift.
    EXPECT_EQ(gifts[0].limit, 0);
    EXPECT_EQ(GetGifts(row).size(), 2u);
    EXPECT_TRUE(GetGifts(Stuff(1, 1)).empty());  // has no slots at all
}

TEST(GetGifts, TellsWhichAreOnDisplay) {
    GiftContents contents;
    contents.id_gift1 = contents.id_gift2 = contents.amount_gift1 = contents.amount_gift2 = 1;
    contents.display_gift2 = true;
    const std::vector<Stuff> gifts = GetGifts(contents);
    EXPECT_TRUE(!gifts.at(0).display_gift && gifts.at(1).display_gift);
}
