/*
 * Checks guild rules that need no screen: lines of the log, who may appoint whom, and the edges of
 * bars, policies and times. Log and appointment rules compare with the player's own profile in
 * ClientData, so the fixture gives it the UID own and resets the shared data afterwards.
 */
#include "game/guild/GuildRules.h"

#include <gmock/gmock.h>

#include "game/social/players/PlayerTexts.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

class GuildRulesTest : public testing::Test {
  public:
    GuildRulesTest() {
        stage.loadWorld();
        data.myProfile = std::make_shared<UserInfo>();
        data.myProfile->UID = "own";
    }
    ~GuildRulesTest() override { ClientData::Reset(); }

    GameStage stage{{.dataFolder = {}, .language = "en"}};
    ClientData& data = ClientData::instance();
};

TEST_F(GuildRulesTest, NamesInTheLogAreOnlyArguments) {
    KnightActionLog entry;
    entry.actionType = "kick";
    entry.UID = "p1";
    entry.targetUIDList = {"p2", "own"};
    // The names look like a placeholder and a colour tag. They must come out unchanged, so a text
    // already filled in is not searched again; the own UID becomes You.
    entry.nameLibrary = {{"p1", "{2}"}, {"p2", "[FF0000]"}};
    EXPECT_EQ(GuildRules::LogLine(entry), "{2} removed [FF0000], You from the guild.");
    entry.actionType = "dance";
    // An unknown action gives no line at all rather than an empty one.
    EXPECT_EQ(GuildRules::LogLine(entry), std::nullopt);
}

TEST_F(GuildRulesTest, OnlyThePresidentAppointsEquals) {
    data.myProfile->knightPosition = KnightPosition::VicePresident;
    EXPECT_FALSE(GuildRules::MayAppoint(KnightPosition::VicePresident));
    EXPECT_TRUE(GuildRules::MayAppoint(KnightPosition::Member1));
    data.myProfile->knightPosition = KnightPosition::President;
    EXPECT_TRUE(GuildRules::MayAppoint(KnightPosition::President));
}

TEST_F(GuildRulesTest, EdgesOfBarsStepsAndTimes) {
    using Policy = KnightInfo::Recruit::Policy;
    EXPECT_EQ(GuildRules::LevelProgress(KnightInfo()), 1);
    // One step past the last policy wraps to Free, while None is outside the cycle and leads
    // nowhere.
    EXPECT_EQ(GuildRules::NextPolicy(Policy::Seriously, 1), Policy::Free);
    EXPECT_EQ(GuildRules::NextPolicy(Policy::None, 1), std::nullopt);
    // Times are cut to whole units, 47 hours to 1 day, but less than an hour still counts as 1 h.
    for (const auto& [minutes, text] :
         {std::pair{59, "1 h ago"}, {23 * 60 + 59, "23 h ago"}, {47 * 60, "1 d ago"}})
        EXPECT_EQ(LastSeenText(engine::TimeSpan::fromMinutes(minutes)), text);
}
