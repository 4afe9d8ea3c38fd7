/*
 * Follows the festival, the boss and the hub's banners from the entrance to the result, with
 * failures and the passing of time in between. Tests change the client's campaign data or the
 * server's clock and faults first, then act through the screens and compare points, wounds or
 * captions. Faults have to be set before the press that sends their command.
 */
#include "engine/widgets/Container.h"
#include "game/battle/core/BattleDataCache.h"
#include "tests/road/events/EventsTest.h"
#include "tests/road/story/StoryPlaying.h"

class Campaigns : public EventsTest {
  public:
    // Ends on the preparation of a quest whose row is named by area and three-digit number:
    // 90200_001 is area 90200, quest 1.
    void prepareFestivalQuest() {
        open(festival);
        open("Page/Enter");
        open("Rows/90200_001");
    }
};

TEST_F(Campaigns, AFestivalQuestIsFoughtAndMoppedUp) {
    startInHub(regular());
    prepareFestivalQuest();
    game->snapshot("festival-preparation");
    game->tap("Go/Battle");
    fightBattle(*game);
    open("Rows/90200_001");
    EXPECT_EQ(ClientData::GetRanking("normal", 1)->point, 30);

    open("MopUp/Runs/Plus");
    game->tap("MopUp/Button");
    game->answer("Yes");
    readResult(*game);
    open("End/Close");
    // Opening the row sends EnterPVE, which accounts for two of the three; the last has been sent
    // by the time the mop-up's result is closed.
    EXPECT_EQ(server.count("EnterPVE"), 3);
    back();
    back();
    // The battle brought 30 points and the mop-up as many again.
    EXPECT_EQ(game->text("OwnRank/Points"), "60");
}

TEST_F(Campaigns, TheBossTellsItsStoryOnceAndKeepsItsWounds) {
    server::HeadStart player = regular();
    // Without quests passed beforehand, the boss's story is still to be told.
    player.passedElsewhere = {};
    startInHub(player);
    game->tap(boss);
    StoryPlaying::readToEnd(*game);
    // Reading the story counts as passing quest 0 of area 90300. The client must have recorded it
    // before the fight is opened.
    game->await("the report", [] { return ClientData::instance().IsPassedBattle(90300, 0); });
    const int before = ClientData::instance().GetWBInfo("worldboss")->bossHP;
    open("Page/Fight");
    game->tap("Go/Battle");
    awaitBattle(*game);
    game->wait(9);
    game->snapshot("boss-battle");
    fightBattle(*game);
    game->awaitButton("Page/Fight");
    game->settle();
    game->snapshot("boss");
    const int left = ClientData::instance().GetWBInfo("worldboss")->bossHP;
    EXPECT_LT(left, before);
    EXPECT_EQ(game->text("HP/Now"), std::to_string(left));
    EXPECT_EQ(server.count("EnterBattle"), 2);
}

// Each kind of failure must end in the bare hub, from which the same entrance is pressed for the
// next kind and finally opens.
TEST_F(Campaigns, AFailedQueryClosesTheWholeScreen) {
    startInHub(regular());
    for (const Kind kind : failures) {
        fail("GetCampaignInfo", kind, festival);
        expectHub();
    }
    open(festival);
    EXPECT_EQ(game->text("Head/Caption"), "Firefly Festival");
}

TEST_F(Campaigns, ARefusedEntryCanBeTriedAgain) {
    startInHub(regular());
    // Set before the helper runs, so it strikes when the row is opened, and the helper returns
    // with the dialog still up.
    server.play({.at = "EnterPVE", .kind = Kind::Refusal, .text = "No.", .number = -1});
    prepareFestivalQuest();
    EXPECT_EQ(game->answer(), caption("2a_pve_EnterPVE_failed") + "\nNo.");

    open("Rows/90200_001");
    server.play({.at = "EnterBattle", .kind = Kind::Refusal, .text = "No.", .number = -1});
    game->tap("Go/Battle");
    game->answer();
    // Pressed again on the same preparation, without choosing the quest anew; the cache must still
    // name the row's area and quest.
    game->tap("Go/Battle");
    awaitBattle(*game);
    EXPECT_EQ(BattleDataCache::areaID, 90200);
    EXPECT_EQ(BattleDataCache::questID, 1);
    EXPECT_TRUE(BattleDataCache::isOverwriteRes);
}

TEST_F(Campaigns, TheFestivalLeadsToItsSummoningAndTheHubToAProduct) {
    startInHub(regular());
    game->press(*game->get("Column/Products").childList().front());
    game->awaitButton("Close");
    open("Close");
    open(festival);
    game->tap("Doors/Gacha");
    game->awaitButton("Pulls/One");
}

TEST_F(Campaigns, AWebBannerThatFailedIsFetchedAgainWithTheNextMinute) {
    startInHub(regular());
    CampaignInfo& campaign = *ClientData::instance().campaignInfo.at("normal");
    campaign.lobbyBannerURL = server.address() + "/pages/pictures/lake.svg";
    campaign.lobbyBannerBundle = campaign.lobbyBannerAsset = "";
    server.play({.at = "lake.svg", .kind = Kind::Status, .number = 503});
    // The first minute's fetch gets the 503, the second minute tries again, and the third must not
    // fetch a picture that has already arrived.
    for (const int fetches : {1, 2, 2}) {
        game->skip(engine::TimeSpan::fromSeconds(60));
        game->wait(1);
        EXPECT_EQ(server.count("lake.svg"), fetches);
    }
}

TEST_F(Campaigns, TheHubFollowsTheClock) {
    startInHub(regular());
    const auto& campaigns = ClientData::instance().campaignInfo;
    // If the hub opens at 12:00, the looks below fall on 12:06, when the first campaign is over
    // and the boss has not begun, and on 12:11, when the boss has.
    campaigns.at("normal")->dateEnd = "2026/12/9 12:05+08:00";
    campaigns.at("worldboss")->dateBegin = "2026/12/9 12:10+08:00";
    // Lists the main banner first, then the others in their order. Minutes become hours, 6 being
    // 0.1, and the short wait lets the hub notice the new time.
    const auto entrancesIn = [this](double minutes) {
        game->skip(engine::TimeSpan::fromHours(minutes / 60));
        game->wait(1);
        std::vector<std::string> names{game->text("Column/Main")};
        for (engine::Object* entrance : game->get("Column/Others").get<engine::Container>()->childList()) {
            names.push_back(entrance->child("Name")->get<engine::Label>()->text());
            EXPECT_LT(entrance->get<engine::Picture>()->height(), 70) << "the small banner";
        }
        return names;
    };
    EXPECT_THAT(entrancesIn(6), testing::ElementsAre("Lantern Fair", "Firefly Festival"));
    EXPECT_THAT(entrancesIn(5),
                testing::ElementsAre("Whale's Playground", "Lantern Fair", "Firefly Festival"));
}

TEST_F(Campaigns, ASeasonEndsDuringABattleInIt) {
    // Must come before the hub is opened, since the client starts from the server's time.
    server.order({.now = "2026/12/31 23:50+08:00"});
    startInHub(regular());
    prepareFestivalQuest();
    game->tap("Go/Battle");
    awaitBattle(*game);
    // Eleven minutes after 23:50 is past midnight, so the battle begins in one year and ends in
    // the next.
    game->skip(engine::TimeSpan::fromMinutes(11));
    fightBattle(*game);
    game->awaitButton("Close");
    while (!game->find("OwnRank/Points")) back();  // through the news and gifts of the new day
    EXPECT_EQ(game->text("OwnRank/Points"), "30");
    // The points must be found under this season's own number, whereas the first test reads the
    // ranking under 1.
    EXPECT_EQ(ClientData::GetRanking("normal", 1202701)->point, 30);
}
