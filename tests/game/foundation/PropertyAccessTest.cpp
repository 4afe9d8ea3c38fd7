/*
 * Checks access to fields by their names in text and the parsing of comma-separated enum names.
 */
#include "game/foundation/PropertyAccess.h"

#include <gtest/gtest.h>

#include "game/foundation/EndTimeType.h"

using namespace MiscUtilities;

namespace {

struct Reward {
    int gift1 = 5;
    std::string name = "7";
    // Lists the fields that can be found by name.
    FIELDS(Reward, void, gift1, name)
};

}  // namespace

TEST(PropertyAccess, FieldsAreReadAndWrittenByName) {
    Reward reward;
    EXPECT_EQ(GetPropertyValue<int>(reward, "gift1"), 5);
    EXPECT_EQ(GetPropertyValue<std::string>(reward, "gift1"), "5");
    // An unknown name reads as zero, and a plain number below simply returns itself.
    EXPECT_EQ(GetPropertyValue<int>(reward, "gift2"), 0);
    EXPECT_EQ(GetPropertyValue<int>(12, "gift1"), 12);
    EXPECT_TRUE(SetPropertyValue(reward, "gift1", 6));
    EXPECT_FALSE(SetPropertyValue(reward, "gift2", 6));
    EXPECT_EQ(reward.gift1, 6);
}

TEST(PropertyAccess, UnknownMembersOfAListAreLeftOut) {
    // Names are case-sensitive, so "nextDay" is dropped like "x"; the rest keep their order.
    EXPECT_EQ(AnalysisDeviceConfigr<EndTimeType>("NextWeek,x,nextDay,None"),
              (std::vector{EndTimeType::NextWeek, EndTimeType::None}));
    EXPECT_TRUE(AnalysisDeviceConfigr<EndTimeType>("").empty());
}
