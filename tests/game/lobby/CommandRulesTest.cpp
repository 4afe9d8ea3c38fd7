/*
 * Checks how a lobby command is identified, refused and led to a screen. Commands are read from
 * short JSON texts; refusal gives the reason as a text, empty when the command may run, and
 * DestinationOf gives the screen. Tests replace master data tables or add owned cards first,
 * because the answers depend on them.
 */
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/commands/Destination.h"
#include "game/lobby/widgets/HelpAndInfoSystem.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "tests/game/lobby/LobbyRulesTest.h"

class CommandRules : public LobbyRulesTest {
  public:
    static CommandData command(const std::string& json) { return *read<CommandData>(json); }
    static std::string refusal(const std::string& json) {
        return CommandManager::PrecheckCanExecute(command(json));
    }
};

TEST_F(CommandRules, IDsAndLockKeys) {
    // Quest 37 is not eternal and 5 is, which gives the 1 and the 0 in the middle of their UIDs;
    // the param1 of an expedition moves to the last place.
    ExpeditionData::SetDataInfo(
        R"([{"id": 37}, {"id": 5, "isEternal": true}, {"id": 6, "requireCards": [21001]}])");
    EXPECT_EQ(CommandData().GetUID(), "000_-000001_-001");
    EXPECT_EQ(command(R"({"type": 4, "param1": 7})").GetUID(), "004_000007_-001");
    EXPECT_EQ(command(R"({"type": 14, "param1": 37})").GetUID(), "014_000001_037");
    EXPECT_EQ(command(R"({"type": 14, "param1": 5})").GetUID(), "014_000000_005");
    EXPECT_EQ(command(R"({"type": 14, "overwriteUID": "mine"})").GetUID(), "mine");

    EXPECT_EQ(LockKeyOf(CommandData(CommandType::CRAFTING)), "CRAFTING");
    EXPECT_EQ(LockKeyOf(command(R"({"type": 14, "strParam1": "quickBattle"})")), "EXPEDITION_quickBattle");
    // Expedition 6 requires card 21001, so its lock is that of the base character 20101 and not of
    // expeditions in general.
    EXPECT_EQ(LockKeyOf(CommandData(CommandType::EXPEDITION, 6)), "baseCharacter_20101");
}

TEST_F(CommandRules, ARefusalTellsItsReasonAndALockedFeatureComesFirst) {
    // With 5 quests passed the sixth is open, but the ninth is still out of reach.
    passMainStory(5);
    EXPECT_EQ(refusal(R"({"type": 4, "param1": 90000, "param2": 6})"), "");
    EXPECT_NE(refusal(R"({"type": 4, "param1": 90000, "param2": 9})"), "");
    EXPECT_EQ(refusal(R"({"type": 4, "param1": 7})"),
              Caption::Get("2_lobby_commandManager_invaildHint_quest", 7));
    EXPECT_THAT(refusal(R"({"type": 4, "param1": 90000, "param2": 777})"), testing::HasSubstr("90000 777"));
    EXPECT_EQ(refusal(R"({"type": 13})"), Caption::Get("2_lobby_commandManager_invaildHint_param1"));

    const std::string profile = R"({"type": 5, "param1": 21001})";
    EXPECT_EQ(refusal(profile), Caption::Get("2_lobby_character_didntOwnThisCard"));
    // The card is still not owned, yet the lock on the feature now gives the reason, so locks are
    // checked before ownership.
    NextData::SetDataInfo(R"([{"id": 1, "systemKey": "CARD_PROFILE", "PlayerLevel": 9}])");
    EXPECT_EQ(refusal(profile), Caption::Get("ui_locker_hint_playerLevel", 9));
}

TEST_F(CommandRules, SomeDestinationsDependOnTheirParameters) {
    // Compares with the screen the configuration names, so the test holds when an asset is renamed
    // there. The command must have a destination.
    const auto leadsTo = [](const std::string& json, const std::string& key) {
        EXPECT_EQ(DestinationOf(command(json))->screen.asset, ScreenName::ByConfig(key).asset) << json;
    };
    own(21001);
    own(20101);
    own(20102);
    leadsTo(R"({"type": 5})", "2_lobby_character");
    leadsTo(R"({"type": 5, "param1": 21001})", "2_lobby_charaProfile");
    leadsTo(R"({"type": 5, "param1": 20101})", "2_lobby_baseCharaProfile");
    // Both characters are owned, but the only other card this test adds is 21001; 20102 leads to
    // the selector instead of a profile.
    EXPECT_TRUE(DestinationOf(CommandData(CommandType::CARD_PROFILE, 20102))->isCharacterSelector);
    leadsTo(R"({"type": 14})", "2_lobby_IdleGameMapPanel");
    leadsTo(R"({"type": 14, "strParam1": "isntEternal"})", "2_lobby_expeditionOverview");
    leadsTo(R"({"type": 14, "strParam1": "quickBattle"})", "2_lobby_QuestMapPanel");
    // A leading # makes the text a configuration key to look up, while strParam1 is used as the
    // bundle name directly.
    leadsTo(R"({"type": 101, "strParam2": "#2_lobby_task_uiAsset"})", "2_lobby_task");
    EXPECT_EQ(DestinationOf(command(R"({"type": 101, "strParam1": "plain"})"))->screen.bundle, "plain");
    EXPECT_FALSE(DestinationOf(CommandData(CommandType::RUNE)));
}

TEST_F(CommandRules, HelpAddressesGetTheirTag) {
    // The separator depends on what the site already has: none, a bare question mark or a first
    // parameter.
    for (const auto& [site, address] :
         {std::pair("h/a", "h/a?tag=x"), {"h/a?", "h/a?tag=x"}, {"h/a?b=1", "h/a?b=1&tag=x"}}) {
        ConfigStringData::SetDataInfo(std::string(R"([{"key": "2_lobby_helpURL", "content": ")") + site +
                                      "\"}]");
        EXPECT_EQ(HelpAndInfoSystem::GetHelperURL("#x"), address);
    }
    // Only a tag with # is joined to the configured site; a whole address passes through
    // unchanged.
    EXPECT_EQ(HelpAndInfoSystem::GetHelperURL("http://own"), "http://own");
}
