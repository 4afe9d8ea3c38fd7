/*
 * Checks tables that need only a few rows each: tips, banners, campaigns, features, points, tags,
 * episodes and some single values. A test loads its rows and captions through the shared fixture,
 * adjusts the player or a hook, and asks the table which rows apply. Most of the rows are near
 * misses, so the list of ids that remain shows which condition removed the others.
 */
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/cards/CharLinesData.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/config/ColorSettingData.h"
#include "game/masterdata/features/BannerData.h"
#include "game/masterdata/features/CampaignListData.h"
#include "game/masterdata/features/KnightJobData.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/features/NotificationData.h"
#include "game/masterdata/features/RewardPointData.h"
#include "game/masterdata/features/TipData.h"
#include "game/masterdata/things/DefPointData.h"
#include "tests/game/masterdata/PlayerWithTables.h"

using testing::ElementsAre;

using SmallTables = PlayerWithTables;

// The second load meets the bad table first. The tip from the first load stays, and Next.json is
// still read.
TEST_F(SmallTables, AnUnreadableTableKeepsItsRowsAndLoadingGoesOn) {
    load({{"Tips.json", R"([{"id":1}])"}});
    load({{"Tips.json", "[{"}, {"Next.json", R"([{"id":2}])"}});
    EXPECT_THAT(ids(TipData::GetInformation({0})), ElementsAre(1));
    EXPECT_THAT(ids(NextData::GetTable()), ElementsAre(2));
}

// Banners 1, 4 and 5 remain. The others fail one by one: 2 on its type, 3 on versionControl, 6 on
// the level limit, 7 on an empty language list, 8 on a quest not passed and 9 on the weekday.
TEST_F(SmallTables, BannersChooseTheirAudience) {
    load({{"Banner.json",
           R"([{"id":1}, {"id":2,"type":1}, {"id":3,"versionControl":2}, {"id":4,"versionControl":1},
        {"id":5,"accountLevel_down":5,"accountLevel_up":20}, {"id":6,"accountLevel_up":6}, {"id":7,"allowedLangIds":[]},
        {"id":8,"preBattle":{"1":[1]}}, {"id":9,"weekdays":[0]}])"}});
    EXPECT_THAT(ids(BannerData::GetActiveList(BannerType::LOBBY_BANNER)), ElementsAre(1, 4, 5));
}

// Order 7 covers May 2024 and is left out, because its window is over by the device's clock. Of
// the two rows with type 1 only the one whose login bonus the player holds stays. The rest are
// sorted from the highest order down.
TEST_F(SmallTables, CampaignsGoByTheDevicesClock) {
    load({{"CampaignList.json", R"([{"order":3}, {"order":10,"type":1,"id_key":"held"}, {"order":5},
        {"order":6,"type":1,"id_key":"other"}, {"order":7,"dateBegin":"2024/5/1","dateEnd":"2024/6/1"}])"}});
    masterDataHooks.player.HasLoginBonus = [](const std::string& key) { return key == "held"; };
    EXPECT_THAT(ids(CampaignListData::GetAvailableDataInfos(), &CampaignListInformation::order),
                ElementsAre(10, 5, 3));
}

// By order the rows run 2, 3, 1. Row 2 is open, so row 3 is the first locked one. The flag true
// passes over invisible rows and so reaches row 1, whose level 7 goes into the hint.
TEST_F(SmallTables, FeaturesOpenInTheirOrder) {
    load(
        {{"Next.json",
          R"([{"id":1,"order":30,"PlayerLevel":7,"CardID":5}, {"id":2,"order":10,"PlayerLevel":5,"systemKey":"RUNE"},
                            {"id":3,"order":20,"VIPLevel":1,"isInvisible":true}])"}},
        {{"ui_locker_hint_playerLevel", "level {0}"}});
    masterDataHooks.player.GetVIPLevel = [] { return 9; };
    std::string hint;
    EXPECT_EQ(NextData::GetFirstLockedData(hint, false)->id, 3);
    EXPECT_EQ(NextData::GetFirstLockedData(hint, true)->id, 1);
    EXPECT_EQ(hint, "level 7");
    EXPECT_TRUE(NextData::IsUnlock(hint, "RUNE"));
    // A key without a row counts as locked, and the hint is left empty, so callers can't rely on
    // having a text to show.
    EXPECT_FALSE(NextData::IsUnlock(hint, "UNKNOWN"));
    EXPECT_EQ(hint, "");

    UnlockCondition locker;
    NextData::OverwriteSettingForLocker(1, locker);
    // Only the level is taken over from row 1. Its CardID of 5 doesn't reach the locker, which
    // keeps 0.
    EXPECT_EQ(std::pair(locker.PlayerLevel, locker.CardID), std::pair(7, 0));
}

TEST_F(SmallTables, PointsTiersAndPermissions) {
    load({{"DefPoint.json", R"([{"id":11,"key":"tp_playercpu","isPoint":true,"playLogKey":"pvp"}])"},
          {"ExpCurve.json",
           R"([{"curve":9,"level":1,"totalExperience":100},{"curve":9,"level":2,"totalExperience":200}])"},
          {"RewardPoint.json", R"([{"type":"pvp","level":2,"curve":9},{"type":"pvp","level":1}])"},
          {"KnightJob.json", R"([{"job":3,"position":[1]},{"job":3,"position":[2]}])"}});
    const auto tickets = DefPointData::GetDataInfo(DefPointType::tp_playercpu);
    me->point["tp_playercpu"] = 7.9;
    // Points are kept as fractions but counted in whole ones, rounded down.
    EXPECT_EQ(tickets->GetPointByInfo(), 7);
    // The numbers are appended to the row's key in the order given.
    EXPECT_EQ(tickets->GetPlayLogKey({3, 12}), "pvp_3_12");
    EXPECT_FALSE(DefPointData::GetDataInfo(DefPointType::ap));
    EXPECT_THAT(log.lines, ElementsAre("Missing DefPointData Information. type:ap"));

    // Curve 9 ends level 1 at 100 and level 2 at 200, so 150 belongs to level 2. Nothing covers
    // 999, and the fallback goes by position in the table, not by the highest level.
    EXPECT_EQ(RewardPointData::GetDataInfo("pvp", 150)->level, 2);
    EXPECT_EQ(RewardPointData::GetDataInfo("pvp", 999)->level, 1) << "the last row";

    me->knightPosition = KnightPosition::President;
    EXPECT_TRUE(KnightJobData::CheckPermission(KnightJob::KickOutFromKnight));
    // A job without a row is refused, even to the president.
    EXPECT_FALSE(KnightJobData::CheckPermission(KnightJob::ChangeRecruitment));
    EXPECT_FALSE(KnightJobData::CheckPermission(KnightPosition::VicePresident, KnightJob::KickOutFromKnight));
}

TEST_F(SmallTables, TagsAreListedAndWarnedAbout) {
    load(
        {{"Tag.json", R"([{"id":1,"isVisible":true,"usage":[2],"name":{"en":"A"},"info":{"en":"Beasts ×1.5"}},
                           {"id":2,"usage":[2],"name":{"en":"B"}}, {"id":3,"isVisible":true,"name":{"en":"C"}}])"}});
    // Tag 2 isn't visible and is left out. The pattern carries the separator in front, and the
    // first name is written without it.
    EXPECT_EQ(TagData::GetNameListByTagList(TagData::GetTable(), "、{0}"), "A、C");
    // The rate is read out of the info text, from the number after the sign ×. A tag without such
    // a text gives -1.
    EXPECT_EQ(TagData::GetDataInfo(1)->GetKillerRate(), 1.5);
    EXPECT_EQ(TagData::GetDataInfo(2)->GetKillerRate(), -1);

    std::vector<int> warned;
    // Tag 1 alone raises no warning until client information is there.
    EXPECT_FALSE(TagData::ContainWarningTag({1}, warned));
    foundationHooks.hasClientInfo = [] { return true; };
    EXPECT_TRUE(TagData::ContainWarningTag({1, 2, 3, 1}, warned));
    // Tag 1 is listed for each time it was asked about, so repeats stay. Tag 2 is invisible and
    // tag 3 has no usage, so neither warns.
    EXPECT_THAT(warned, ElementsAre(1, 1));
    // An empty list from this hook switches the warning off, even for tag 1.
    masterDataHooks.player.warningStoryTagList = [] { return std::vector<int>(); };
    EXPECT_FALSE(TagData::ContainWarningTag({1}, warned));
}

TEST_F(SmallTables, EpisodesListAllTheirConditions) {
    load({{"CharEvent.json",
           R"([{"id":1,"cardID":5,"level":1},{"id":2,"cardID":5,"level":2,"rare":3,"isAdult":1},
                                 {"id":3,"cardID":5,"cardAttributeKey":"memoryStory"},
                                 {"id":4,"cardID":5,"cardAttributeKey":"memoryStory","level":9}])"}},
         {{"2_lobby_character_story_cantWatch_lv", "level {0}"},
          {"2_lobby_character_story_cantWatch_rare", "rarity {0}"},
          {"2_lobby_character_story_cantWatch_Own", "own it"},
          {"2_lobby_character_story_unlock_condition_combine", " & "}});
    Card& card = own(5);
    // Asks about the owned card. The flag claims that it isn't owned, whatever the fixture holds.
    auto conditions = [&](int id, bool notOwn) {
        return CharEventData::GetDataInfo(id)->GetCannotWatchCondition(CardInformation(), &card, notOwn);
    };
    EXPECT_EQ(conditions(1, false), "");
    EXPECT_EQ(conditions(1, true), "own it");
    // Ownership is named only when no other reason exists: episode 1 says "own it", but episode 2
    // leaves it out behind level and rarity.
    EXPECT_EQ(conditions(2, true), "level 2 & rarity 3");
    // An episode with an attribute key stays shut until the card carries that attribute.
    EXPECT_FALSE(CharEventData::GetDataInfo(3)->CanWatch(card));
    card.attribute["memoryStory"] = 1;
    EXPECT_TRUE(CharEventData::GetDataInfo(3)->CanWatch(card));
    EXPECT_EQ(conditions(4, false), "level 9") << "the price is paid";
    ProjectConfig::isAdult = false;
    // The adult episode 2 disappears from the list, while episode 4 stays although its level isn't
    // reached: the list doesn't ask whether an episode can be watched.
    EXPECT_THAT(ids(CharEventData::GetDataInfos(card)), ElementsAre(1, 3, 4));
}

TEST_F(SmallTables, ValuesThatRowsWorkOut) {
    load({{"CharLines.json", R"([{"type":6}])"}, {"ColorSetting.json", R"([{"id":1,"red":255}])"}});
    EXPECT_EQ(CharLinesData::GetTable().at(0)->GetVoiceAssetName(3), "birthday_tomain_3");
    // Channels are scaled from 255 to 1. Those not given are 0, except for alpha, which is 1. An
    // id without a row gives all zeros, so alpha is 0 too.
    EXPECT_EQ(ColorSettingData::GetFlagColor(1), glm::vec4(1, 0, 0, 1));
    EXPECT_EQ(ColorSettingData::GetFlagColor(2), glm::vec4(0));

    NotificationInformation notice;
    // An end date that can't be read as a date makes the notice a loop. SetEndDate writes a
    // readable one with padded digits, which ends that.
    notice.dateEnd = "soon";
    EXPECT_TRUE(notice.isLoop());
    notice.SetEndDate(engine::DateTime::of(2024, 5, 15, 21, 4, 5));
    EXPECT_EQ(notice.dateEnd, "2024/05/15 21:04:05");
    EXPECT_FALSE(notice.isLoop());
}
