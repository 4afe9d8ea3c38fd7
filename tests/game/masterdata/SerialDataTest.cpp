/*
 * Checks how an id alone tells the kind of a thing, how a row answers for its extra materials and
 * rarity, and how a master table treats repeated ids and bad text. The kinds come from ranges set
 * in the integer configuration, and a record for a thing uses them to pick the table it looks in.
 */
#include <gtest/gtest.h>

#include "game/masterdata/BaseDataInfo.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/masterdata/things/ItemData.h"
#include "tests/engine/base/LogRecorder.h"

using Type = SerialDataInfo::Type;

// A range starts at index times serialRange and runs for its own length, with the end left out.
// Items cover 1 * 1000 up to 4000 and cards 2 * 1000 up to 3000, so the two overlap.
TEST(SerialData, RangesOfIdsTellTheKindOfAThing) {
    ConfigIntData::SetDataInfo(R"([
        {"key":"serialRange","content":1000},
        {"key":"serialIndexCard","content":2}, {"key":"serialRangeCard","content":1000},
        {"key":"serialIndexItem","content":1}, {"key":"serialRangeItem","content":3000}])");
    // Makes the ranges follow the configuration just set, not one used before.
    SerialDataInfo::ClearStaticData();
    EXPECT_EQ(SerialDataInfo::GetDataTypeByID(999), Type::UNKNOWN);
    EXPECT_EQ(SerialDataInfo::GetDataTypeByID(1000), Type::ITEM);
    EXPECT_EQ(SerialDataInfo::GetDataTypeByID(2000), Type::CARD);  // asked before items
    EXPECT_EQ(SerialDataInfo::GetDataTypeByID(3999), Type::ITEM);
    EXPECT_EQ(SerialDataInfo::GetDataTypeByID(4000), Type::UNKNOWN);
    EXPECT_EQ(SerialDataInfo::GetDataTypeRange(Type::ITEM), std::pair(1000, 4000));

    CardData::SetDataInfo(R"([{"id":2001}])");
    ItemData::SetDataInfo(R"([{"id":3001}])");
    // The id 3001 lies past the cards, so it fills the item side. Only originID 2001 falls among
    // the cards and fills origin_cardInfo.
    Stuff convertedCard(3001, 1);
    convertedCard.originID = 2001;
    BaseDataInfo info(convertedCard);
    EXPECT_EQ(info.originInfo->id, 3001);
    EXPECT_EQ(info.itemInfo->id, 3001);
    EXPECT_FALSE(info.cardInfo);
    EXPECT_EQ(info.origin_cardInfo->id, 2001);
}

TEST(SerialData, ExtraRequirementsAndRarity) {
    BuffInformation row;
    ASSERT_TRUE(engine::readJson(R"({"rare":3,"id_extraRequire1":7,"id_extraRequire6":9})", row).hasValue());
    // Until a maximum is set, the row's own rarity stands in for it.
    EXPECT_EQ(row.GetRareMax(), 3);
    row.SetRareMax(5);
    EXPECT_EQ(row.GetRareMax(), 5);

    // An entry here goes before the row's material, and a zero gives -1, like an empty slot. Slot
    // 6 is the last one, so 7 also gives -1.
    engine::Dictionary<int, int> overwrite{{1, 8}, {2, 0}};
    EXPECT_EQ(row.GetExtraRequireByCount(1), 7);
    EXPECT_EQ(row.GetExtraRequireByCount(1, &overwrite), 8);
    EXPECT_EQ(row.GetExtraRequireByCount(2, &overwrite), -1);
    EXPECT_EQ(row.GetExtraRequireByCount(6), 9);
    EXPECT_EQ(row.GetExtraRequireByCount(7), -1);
}

TEST(MasterTable, KeepsItsRowsWhenATextIsNoList) {
    LogRecorder log;
    BuffData::SetDataInfo(R"([{"id":2,"turn":1},{"id":1},{"id":2,"turn":5}])");
    Row<BuffInformation> kept = BuffData::GetDataInfo(2);
    // Text that can't be parsed leaves all three rows and logs one line with the table's file
    // name. Empty text, by contrast, clears the table without complaint about the format.
    BuffData::SetDataInfo("[{");
    ASSERT_EQ(BuffData::GetTable().size(), 3u);
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_NE(log.lines[0].find("Buff.json"), std::string::npos);

    BuffData::SetDataInfo("");
    EXPECT_TRUE(BuffData::GetTable().empty());
    EXPECT_EQ(kept->turn, 1);  // the first of its id, and still alive
    EXPECT_FALSE(BuffData::GetDataInfo(2));
    EXPECT_EQ(log.lines.back(), "Missing Buff Information: 2");
}
