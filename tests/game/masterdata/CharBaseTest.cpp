/*
 * Checks the numerals written in Chinese and the search for characters whose birthday is today,
 * with the server's clock fixed to 15 May 2024.
 */
#include <gtest/gtest.h>

#include "game/foundation/ChineseNumerals.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/cards/CharBaseData.h"

TEST(CharBaseData, BirthdaysAndNumerals) {
    // Ten has no digit before it, 21 is two, ten, one, and 30 ends without a digit.
    const std::pair<int, const char*> numerals[] = {
        {7, "柒"}, {10, "拾"}, {15, "拾伍"}, {21, "貳拾壹"}, {30, "參拾"}};
    for (const auto& [number, text] : numerals)
        EXPECT_EQ(MiscUtilities::GetCountRefundInfoInChinese(number), text);

    FoundationHooks former = foundationHooks;
    foundationHooks.serverTime = [] { return engine::DateTime::of(2024, 5, 15, 10); };
    // Only row 1 has both month and day; a row with the month alone must not match.
    CharBaseData::SetDataInfo(R"([{"id":1,"birthMonth":5,"birthDay":15},{"id":2},{"id":3,"birthMonth":5}])");
    Rows<CharBaseInformation> today = CharBaseData::GetTodayBirthDayCharList();
    ASSERT_EQ(today.size(), 1u);
    EXPECT_EQ(today[0]->id, 1);
    foundationHooks = former;
}
