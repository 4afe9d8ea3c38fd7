/*
 * Checks arenas, a boss that players share, events, seasons and their rankings. The usual path
 * starts with a set-up command, EnterPVP by way of challenge or EnterPVE; stageOf reads the stage
 * from its reply, and fight enters that stage and reports a result. Points, the boss's health and
 * the mailbox are then looked up anew. Fights change what later ones find, so the order inside a
 * test matters, and many expected numbers are running totals.
 */
#include "game/masterdata/features/RewardPointData.h"
#include "game/net/apidata/BattleEnemyData.h"
#include "server/rules/Benefits.h"
#include "server/rules/Levels.h"
#include "server/rules/Points.h"
#include "server/rules/Rankings.h"
#include "server/rules/RulesView.h"
#include "tests/server/Company.h"
#include "tests/server/OtherTable.h"

namespace server {
namespace {

constexpr int retreat = 0, defeat = 1, victory = 2;

struct CampaignTest : Company {
    CampaignTest() {
        // Replaces everybody's progress in area 90000, so entries for other quests there are lost.
        // The listed players are const, which is why each is looked up again by uid before the
        // change.
        arrange([](Call& call) {
            for (const Player* player : everybody(call))
                call.findPlayer(player->uid())->myQuestProgress["90000"] = {
                    {"5", {0}}, {"8", {0}}, {"14", {0}}};
        });
    }

    // mapData is JSON inside a JSON string and so is parsed a second time. The stage is its first
    // row; with no rows, at() throws and the test fails.
    static Quest stageOf(const Reply& setUp) {
        std::vector<Quest> rows;
        engine::readJson(setUp.get<std::string>("mapData"), rows);
        return rows.at(0);
    }
    // Meant for stages from meetBoss: point 23009 must be among the stage's points.
    static int hpOf(const Quest& stage) {
        return std::ranges::find(stage.pointObject, 23009, &MapPoint::id)->hp;
    }
    static std::string where(const Quest& stage) {
        return fmt::format("'areaID':{},'questID':{}", stage.areaID, stage.questID);
    }
    // bossHP is what the boss has left, not the damage done; the damage comes back in the rewards.
    // A refused entry is noted as a failure, but the report still goes out.
    BattleResult fight(const std::string& who, const Quest& stage, int result, int bossHP = 0) {
        EXPECT_EQ(sendAs(who, "EnterBattle", "{" + where(stage) + "}").result(), "");
        constexpr auto report = "{{{},'result':{},'restPoint':[{{'id':23009,'hp':{}}}]}}";
        return sendAs(who, "ExitBattle", fmt::format(report, where(stage), result, bossHP))
            .get<BattleResult>("finalRewards");
    }

    // The list is asked for first because EnterPVP refuses a target that is not a rival. The first
    // of the three is challenged, and that player's profile is kept in rival for the test to
    // compare.
    Reply challenge(const std::string& type) {
        const Reply arena = send("GetPVPInfo", "{'type':'" + type + "'}");
        const auto rivals = entry<std::vector<BattleEnemyData>>(arena, "battleList", type);
        EXPECT_EQ(rivals.size(), 3u);
        rival = entry<PlayerData>(arena, "chatProfile", rivals.at(0).UID);
        return send("EnterPVP", fmt::format("{{'type':'{}','targetUID':'{}'}}", type, rivals.at(0).UID));
    }
    Reply meetBoss(const std::string& who) { return sendAs(who, "EnterPVE", "{'type':'worldboss','id':2}"); }
    CampaignInfo boss() {
        return entry<CampaignInfo>(send("GetCampaignInfo", "{'type':'worldboss'}"), "wbInfo", "worldboss");
    }
    Ranking ownRanking(const std::string& type) {
        const Reply reply = send("GetUserData", "{'collectionList':['campaign']}");
        return entry<std::vector<Ranking>>(reply, "ranking", type).at(0);
    }
    int mails(const std::string& who, const std::string& caption) {
        return static_cast<int>(
            std::ranges::count(saved(who).giftList, "<key_" + caption + ">", &Gift::message));
    }

    PlayerData rival;
};

TEST_F(CampaignTest, TheRivalsCardsStandInEveryBattleOfTheStage) {
    for (const auto& [type, battles] : {std::pair("playercpu", 1u), std::pair("player3v3", 3u)}) {
        std::set<int> defended;
        // The challenge is made while the loop is set up, so rival is filled before the first
        // point is compared. The unnamed stage lives as long as the loop, since the loop holds on
        // to one of its members.
        for (const MapPoint& point : stageOf(challenge(type)).pointObject) {
            if (point.type() != MapPointType::Enemy) continue;
            defended.insert(point.battle);
            EXPECT_TRUE(std::ranges::any_of(rival.cards, [&](auto card) { return card->id == point.id; }));
        }
        EXPECT_EQ(defended.size(), battles);
    }
}

TEST_F(CampaignTest, AnArenaBattleNeedsAChallengeAndAPass) {
    EXPECT_EQ(ask("EnterPVP", "{'type':'playercpu','targetUID':<Pell>}").result(), "#server_notARival");
    // A defeat at 0 points costs nothing; later a defeat or a retreat costs 5. The running total
    // goes 0, 20, 15, 35, 30.
    for (const auto& [result, points] :
         {std::pair(defeat, 0), {victory, 20}, {retreat, -5}, {victory, 20}, {defeat, -5}}) {
        // Comes before the first challenge and after each finished battle: a challenge that has
        // been fought out doesn't open another battle.
        EXPECT_EQ(send("EnterBattle", "{'areaID':90400,'questID':1}").result(), "#server_battleNotEntered");
        const BattleResult rewards = fight(uid, stageOf(challenge("playercpu")), result);
        EXPECT_EQ(rewards.point, points);
        EXPECT_EQ(rewards.loots.size(), result == victory) << "what the arena promises";
    }
    // Five battles have used up the passes, so the sixth is set up but can't be entered.
    EXPECT_EQ(send("EnterBattle", "{" + where(stageOf(challenge("playercpu"))) + "}").errorCode(), -20);

    const Ranking own = ownRanking("playercpu");
    // From the totals above: 30 now, 35 at best, and 40 as the sum of the two victories without
    // the losses.
    EXPECT_EQ(std::tuple(own.point, own.highestPoint, own.totalPoint, own.rank), std::tuple(30, 35, 40, 6));
    EXPECT_EQ(names(send("GetRankingList", "{'type':'playercpu','id':3,'isPlayer':true}"), "playercpu").at(5),
              "Ada");
    EXPECT_EQ(mails(uid, "server_gift_tier"), 1);
}

TEST_F(CampaignTest, TheFirstVictoryBringsNoTierThatItDoesNotReach) {
    const OtherTable<RewardPointData> tiers(
        R"([{"type":"playercpu","level":2,"curve":20,"id_gift1":10000,"amount_gift1":1}])");
    // This brings 20 points, the same number as the row's curve, and still no tier mail may come.
    fight(uid, stageOf(challenge("playercpu")), victory);
    EXPECT_EQ(mails(uid, "server_gift_tier"), 0);
}

TEST_F(CampaignTest, AnUnreportedBattleIsEnteredAgainForTheSamePass) {
    const auto passes = [this] { return saved().userdata.GetPoint("tp_playercpu"); };
    const Quest arena = stageOf(challenge("playercpu"));
    const auto enter = [&] { return send("EnterBattle", "{" + where(arena) + "}").result(); };
    const double before = passes();
    EXPECT_EQ(enter(), "");
    EXPECT_EQ(enter(), "");
    // A challenge renewed for the same rival must not cost a second pass either, and the stage
    // read earlier stays valid.
    challenge("playercpu");  // the same rival, from the list
    EXPECT_EQ(enter(), "");
    EXPECT_EQ(passes(), before - 1);
    EXPECT_EQ(fight(uid, arena, victory).point, 20);
    EXPECT_EQ(enter(), "#server_battleNotEntered");

    const Quest whale = stageOf(meetBoss(uid));
    for (int entry = 0; entry < 2; ++entry)
        EXPECT_EQ(send("EnterBattle", "{" + where(whale) + "}").result(), "");
    // fight enters for the third time. The rest reported is 100,000 below the health at set-up,
    // and the difference is the damage.
    EXPECT_EQ(fight(uid, whale, defeat, hpOf(whale) - 100'000).damage, 100'000);
}

TEST_F(CampaignTest, NewRivalsAreFreeOnlyNowAndThen) {
    EXPECT_EQ(send("RefreshPVPInfo", "{'type':'playercpu'}").result(), "");
    EXPECT_GT(send("RefreshPVPInfo", "{'type':'playercpu'}").get<int>("cdTimeSec"), 50);
    EXPECT_TRUE(send("RecoverPoint", "{'key':'sp_playercpulist','paramList':[3]}").has("battleList"));
    // 72 seconds, longer than the wait, of which more than 50 were left.
    passHours(0.02);
    EXPECT_EQ(send("RefreshPVPInfo", "{'type':'playercpu'}").result(), "");
    EXPECT_EQ(send("RefreshPVPInfo", "{'type':'worldboss'}").result(), "#server_badRequest");
}

TEST_F(CampaignTest, AllWearDownOneBoss) {
    // The default report claims that the boss has 0 left; after a retreat that is ignored.
    EXPECT_EQ(fight(uid, stageOf(meetBoss(uid)), retreat).damage, 0);
    const int untouched = boss().bossHP;
    EXPECT_LT(untouched, boss().bossHPMax) << "by this player, not by the residents";
    // 600,000 damage for 300 points makes 2,000 for each point.
    EXPECT_EQ(fight(uid, stageOf(meetBoss(uid)), defeat, untouched - 600'000).point, 300);
    // Reports more health than the boss had at this set-up. The difference would be negative and
    // counts as 0, even with a victory.
    EXPECT_EQ(fight(uid, stageOf(meetBoss(uid)), victory, untouched).damage, 0);
    EXPECT_EQ(boss().bossHP, untouched - 600'000);

    // A rest below zero is no extra damage: Bea is credited with what was left, and the boss then
    // returns with full health.
    EXPECT_EQ(fight(bea, stageOf(meetBoss(bea)), victory, -5).damage, untouched - 600'000);
    EXPECT_EQ(boss().bossHP, boss().bossHPMax);
    EXPECT_EQ(std::tuple(mails(uid, "server_gift_lastBlow"), mails(bea, "server_gift_lastBlow")),
              std::tuple(0, 1));
    // Ada has the prize because she did damage; Cy never fought.
    EXPECT_EQ(std::tuple(mails(uid, "server_gift_bossBeaten"), mails(cy, "server_gift_bossBeaten")),
              std::tuple(1, 0));

    // Ada's fourth fight, counting the retreat; a fifth set-up is refused.
    fight(uid, stageOf(meetBoss(uid)), defeat);
    EXPECT_EQ(meetBoss(uid).result(), "#server_limitReached");
}

TEST_F(CampaignTest, AnEventCountsVictoriesInItsQuests) {
    EXPECT_EQ(send("EnterPVE", "{'type':'normal','id':1,'questID':2}").result(), "#server_locked");
    EXPECT_EQ(send("EnterPVE", "{'type':'normal','id':9,'questID':1}").result(), "#server_seasonOver");
    const Quest stage = stageOf(send("EnterPVE", "{'type':'normal','id':1,'questID':1}"));
    // Unlike an arena battle, the stage can be entered again after a report without a new set-up.
    fight(uid, stage, defeat);
    fight(uid, stage, victory);
    EXPECT_EQ(ownRanking("normal").point, 30);
}

TEST_F(CampaignTest, OfEqualsTheOneWhoWasFirstThereLeads) {
    const auto win = [&](const std::string& who) {
        fight(who, stageOf(sendAs(who, "EnterPVE", "{'type':'normal','id':1,'questID':1}")), victory);
    };
    // Both end with two victories, but Bea has her second in the third fight and Ada only in the
    // fourth.
    for (const std::string& who : {uid, bea, bea, uid}) win(who);
    const auto rankOf = [&](const std::string& who) {
        const Reply reply = sendAs(who, "GetUserData", "{'collectionList':['campaign']}");
        return entry<std::vector<Ranking>>(reply, "ranking", "normal").at(0).rank;
    };
    EXPECT_EQ(rankOf(uid), rankOf(bea) + 1);
}

TEST_F(CampaignTest, AnEventsQuestIsSetUpWhateverItCosts) {
    arrange([this](Call& call) {
        Player& player = *call.findPlayer(uid);
        addActionPoints(player, -static_cast<int>(actionPoints(player)));
    });
    EXPECT_EQ(send("EnterPVE", "{'type':'normal','id':1,'questID':1}").result(), "");
    // Entering the quest directly is refused for the same player, so the cost matters at the entry
    // and not at the set-up.
    EXPECT_NE(send("EnterBattle", "{'areaID':90200,'questID':1}").result(), "");
}

TEST_F(CampaignTest, BonusCardsInTheTeamAddToTheLootUpToTheLimit) {
    send("GetCampaignInfo", "{'type':'normal'}");
    Player player = saved();
    const RulesView view(player);
    Team team;
    const auto splintersWith = [&](int cardID) {
        player.card.push_back(std::make_shared<Card>(std::to_string(cardID), cardID, 1, 0, 0, 0));
        team.member.push_back(std::to_string(cardID));
        const auto loots = boostedLoots(player, {{10062, 8}, {10040, 8}}, *findQuest(90200, 1), team);
        EXPECT_EQ(loots.at(1).amount, 8);
        return loots.at(0).amount;
    };
    // Cards stay in the team from one call to the next, so the order counts. 21001 adds nothing to
    // 8, 21004 adds 4, 21005 adds 2 more, and 21007 finds the limit of 14 reached. The second loot
    // stays at 8 throughout.
    for (const auto& [cardID, splinters] : {std::pair(21001, 8), {21004, 12}, {21005, 14}, {21007, 14}})
        EXPECT_EQ(splintersWith(cardID), splinters) << cardID;
}

TEST_F(CampaignTest, EventsToComeAreToldButNotOpen) {
    setNow(*engine::parseDate("2019/12/31 12:00+08:00"));
    const Reply reply = send("GetUserData", "{'collectionList':['campaign']}");
    EXPECT_EQ(entry<CampaignInfo>(reply, "campaignInfo", "normal").id, 1);
    EXPECT_EQ(reply.get<JsonObject>("ranking").size(), 0u);
    EXPECT_EQ(send("EnterPVE", "{'type':'normal','id':1,'questID':1}").result(), "#server_campaignClosed");
}

TEST_F(CampaignTest, PlayersAndGuildsAreRewardedOnceForTheirFinalPlaces) {
    send("SendKnightApply", "{'knightUID':'k1'}");
    fight(uid, stageOf(challenge("player3v3")), victory);
    const Reply guilds = send("GetRankingList", "{'type':'player3v3','id':4}");
    EXPECT_EQ(entry<std::vector<RankingKnight>>(guilds, "rankingKnight", "player3v3").at(0).point, 1460);

    const auto prizes = [this](const std::string& who) {
        return std::pair(mails(who, "server_gift_rank"), mails(who, "server_gift_guildRank"));
    };
    ownRanking("player3v3");
    EXPECT_EQ(prizes(uid), std::pair(0, 0));
    // A minute into the new season. Bea's visit comes first, and 30.5 days later it is noon on 31
    // January, still the same season, when Ada looks for her prizes twice.
    setNow(*engine::parseDate("2027/1/1 00:01+08:00"));
    sendAs(bea, "GetUserData", "{'collectionList':['campaign']}");
    passHours(30.5 * 24);  // prizes that another's visit has sent wait for their winner
    for (int visit = 0; visit < 2; ++visit) {
        EXPECT_EQ(ownRanking("player3v3").point, 0) << "in the new season";
        EXPECT_EQ(prizes(uid), std::pair(1, 1));
        EXPECT_EQ(prizes(bea), std::pair(0, 0));
    }
}

TEST_F(CampaignTest, EachMonthIsASeasonOfItsOwn) {
    const auto season = [this](const char* date) {
        setNow(*engine::parseDate(date));
        return entry<CampaignInfo>(send("GetCampaignInfo", "{'type':'normal'}"), "campaignInfo", "normal");
    };
    const auto win = [this](int id) {
        const std::string entered = fmt::format("{{'type':'normal','id':{},'questID':1}}", id);
        EXPECT_EQ(fight(uid, stageOf(send("EnterPVE", entered)), victory).point, 30);
    };
    EXPECT_EQ(season("2026/12/31 23:59:59.9+08:00").id, 1);
    win(1);
    const CampaignInfo january = season("2027/1/31 23:59+08:00");
    // Event 1, year 2027 and month 01 written together; the ID for March follows the same pattern.
    EXPECT_EQ(january.id, 1202701);
    EXPECT_EQ(january.time().GetBeginTime(), *engine::parseDate("2027/1/1 0:00+08:00"));
    EXPECT_EQ(send("EnterPVE", "{'type':'normal','id':1,'questID':1}").result(), "#server_seasonOver");
    win(january.id);
    // 30 and not 60: the victory in the old season isn't carried over.
    EXPECT_EQ(ownRanking("normal").point, 30);

    // 17:00 UTC on 28 February is 01:00 on 1 March at +08:00.
    EXPECT_EQ(season("2027/2/28 17:00Z").id, 1202703) << "by the game's calendar";
    EXPECT_EQ(mails(uid, "server_gift_rank"), 2);
    EXPECT_FALSE(Store(folder.path).exists("rankings/normal_1202702")) << "nobody was there";
}

}  // namespace
}  // namespace server
