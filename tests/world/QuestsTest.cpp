/*
 * Plays quests of the sample world as simulated battles and checks that they are neither too easy
 * nor too hard. fight repeats a quest with several seeds and adds up the outcomes, so the tests
 * divide by the number of battles where they want an average. The main story runs in order, with
 * experience and books carried from quest to quest, while the other battles start from parties of
 * a given level. The last test fights nothing and compares the stars with their texts.
 */
#include <gmock/gmock.h>

#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Campaigns.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/foundation/DataFolder.h"
#include "tests/stage/SampleWorld.h"
#include "tests/world/Trial.h"

namespace {

constexpr int battles = 5;  // of each party; their seeds decide who comes with the first draw, too
const std::vector firstCompanions{21001, 21002, 21003};

class Quests : public testing::Test {
  public:
    DataFolder device;
    SampleWorld world;
    const LogRecorder log;
};

Outcome fight(const BattleMapInformation& quest, Party party) {
    Outcome sum;
    for (int seed = 0; seed < battles; seed++) {
        // A fourth member is a placeholder, whatever its id: seeds 0 to 4 put 21004 to 21008 in
        // its place. A party of three stays as it is.
        if (party.cards.size() > firstCompanions.size()) party.cards.back() = 21004 + seed % 5;
        sum += Trial(quest, party, seed).outcome();
    }
    return sum;
}

// The total of a level is what completes it, so a party of level 10 gets the total of level 9. The
// curve of 21001 decides for all four.
Party fourOfLevel(int level) {
    const int curve = cardOf(21001)->expCurve;
    return {{21001, 21002, 21003, 21004}, level > 1 ? ExpCurveData::GetTotalExpByLevel(level - 1, curve) : 0};
}

// What a quest's books give on average to a party that shares them.
double experienceInBooks(const BattleMapInformation& quest) {
    constexpr double chance = 0.6;
    double sum = 0;
    // Two of 10030 and one of 10031, for example, count 0.6 * 2 * 100 + 0.6 * 1 * 500 = 420. Other
    // loot adds nothing.
    for (const Stuff& loot : quest.loots)
        sum += chance * loot.amount * (loot.id == 10030 ? 100 : loot.id == 10031 ? 500 : 0);
    return sum;
}

}  // namespace

// Fought by three parties: as the quests before leave it, grown with the books found so far, and the grown
// one with ultimates at the right moment. Equipment and limit breaks come on top.
TEST_F(Quests, TheMainStoryIsAContest) {
    const int playersCurve = ConfigIntData::GetConfig("playerExpCurve");
    const int cardsCurve = cardOf(21001)->expCurve;
    int experience = 0, playersExperience = 0;
    double books = 3500;  // Stardust and notes of a new player
    for (const auto& quest : BattleMapData::GetDataInfos(90000)) {
        const int id = quest->questID;
        if (!quest->pointObject.empty()) {
            SCOPED_TRACE(quest->GetName());
            Party party{firstCompanions, experience};
            const Outcome ungrown = fight(*quest, party);
            // fight replaces the 0. It has to be added before the books are divided, so that 3500
            // give 875 to each of four and not 1166 to each of three.
            if (id > 9) party.cards.push_back(0);  // of the first draw
            // Books can't lift a card above the player's level: the limit is one point less than
            // the total that completes it.
            const int highestLevel = ExpCurveData::GetLevelByExp(playersExperience, playersCurve);
            party.experience = std::min(experience + static_cast<int>(books / party.cards.size()),
                                        ExpCurveData::GetTotalExpByLevel(highestLevel, cardsCurve) - 1);
            const Outcome grown = fight(*quest, party);
            party.ultimates = Ultimates::WellTimed;
            const Outcome skilled = fight(*quest, party);

            // Up to quest 8 the party wins without books; from quest 9 on it has to lose each
            // battle without them.
            EXPECT_EQ(ungrown.won, id < 9 ? battles : 0);
            EXPECT_EQ(grown.won, battles);
            EXPECT_EQ(skilled.won, battles);
            if (id <= 3)
                for (const Outcome& outcome : {ungrown, grown, skilled}) {
                    EXPECT_GE(outcome.seconds / battles, 15);
                    EXPECT_LE(outcome.seconds / battles, 40);
                }
            // Health is a sum over the battles, so the margin grows with them: 0.03 on average is
            // 0.15 in the sum of five.
            if (id >= 6) EXPECT_LT(ungrown.health, grown.health - 0.03 * battles);
            if (id > 9 && quest->cardID > 0) {  // a boss
                EXPECT_GT(grown.fallen, 0);
                EXPECT_GT(skilled.health, grown.health);
            }
        }
        // Outside the condition, so that quests without a battle count too, and after the fights,
        // as rewards only help in later quests.
        experience += quest->cardExperience;
        playersExperience += quest->experience;
        books += experienceInBooks(*quest);
    }
    for (size_t i = 0; i < log.lines.size(); i++)
        EXPECT_EQ(log.kinds[i], engine::LogKind::Information) << log.lines[i];
}

TEST_F(Quests, SideQuestsAreContestsAtTheirLevels) {
    constexpr int encore = 6;  // before it the play has a few easy scenes
    for (const int area : {90100, 90150, 90200, 90800, 21001})
        for (const auto& quest : BattleMapData::GetDataInfos(area)) {
            if (quest->isPureStory || (area == 90800 && quest->questID != encore)) continue;
            SCOPED_TRACE(quest->GetName());
            const Outcome outcome = fight(*quest, fourOfLevel(quest->level));
            EXPECT_EQ(outcome.won, battles);
            EXPECT_GE(outcome.seconds / battles, 15);
            EXPECT_LT(outcome.health / battles, 0.95);
            // Halved in whole numbers: 15 becomes 7. The weaker party has to end with less health.
            EXPECT_LT(fight(*quest, fourOfLevel(quest->level / 2)).health, outcome.health);
        }
    EXPECT_EQ(fight(*questOf(90200, 3), fourOfLevel(10)).won, 0);
    EXPECT_EQ(fight(*questOf(90150, 3), fourOfLevel(25)).won, 0) << "it is for later";
}

// Each of its falls takes days, even for the strongest, while a beginner's blows count too.
TEST_F(Quests, TheBossOutlastsManyChallenges) {
    const auto quest = questOf(90300, 1);
    const Outcome outcome = fight(*quest, fourOfLevel(quest->level));
    EXPECT_EQ(outcome.won, battles) << "until the time is up";
    server::worldFolder() = SampleWorldFolder();
    const auto event = std::ranges::find(server::allCampaigns(), "worldboss", &server::Campaign::type);
    ASSERT_NE(event, server::allCampaigns().end());
    const int challengesADay = quest->playLogLimit;
    // Three days with each challenge used must not be enough: with a limit of 3 and 1000 damage a
    // battle, bossHPMax has to exceed 9000.
    EXPECT_LT(outcome.damage / battles * challengesADay * 3, event->bossHPMax);
    EXPECT_GT(fight(*quest, fourOfLevel(10)).damage / battles / event->damageForAPoint, 50);
}

TEST_F(Quests, ArenaMatchesAreDecidedByLevelsAndTwistsOfFate) {
    // Set for more than this test, so the last line clears it again.
    BattleDataCache::SetType("playercpu");
    BattleMapInformation match = *questOf(90400, 1);
    size_t place = 0;
    // The first four enemies become the cards 21001 to 21004. This has to come before the removal
    // below, which takes away the points that still hold the player's slot, except those of
    // teammates.
    for (MapPoint& point : match.pointObject)
        if (point.type() == MapPointType::Enemy && place < 4) point.id = fourOfLevel(1).cards[place++];
    std::erase_if(match.pointObject, [](const MapPoint& point) {
        return point.id == MapPoint::playersSlot && point.type() != MapPointType::Teammate;
    });
    const auto winsAgainst = [&](int level) {
        Outcome sum;
        for (int seed = 0; seed < battles; seed++)
            sum += Trial(match, fourOfLevel(15), seed, fourOfLevel(level).player()).outcome();
        EXPECT_GE(sum.seconds / battles, 15);
        return sum.won;
    };
    EXPECT_EQ(winsAgainst(10), battles);
    EXPECT_THAT(winsAgainst(15), testing::AllOf(testing::Gt(0), testing::Lt(battles)));
    EXPECT_EQ(winsAgainst(20), 0);
    BattleDataCache::ClearSetting();
}

// Battles award no other stars. The text of the one for speed can't tell its time by itself: what it is given
// are ticks.
TEST_F(Quests, EveryStarCanBeWonAndNamesItsTime) {
    for (const auto& area : BattleAreaData::GetTable())
        for (const auto& quest : BattleMapData::GetDataInfos(area->id))
            for (int i = 0; i < std::ssize(quest->starType); i++) {
                SCOPED_TRACE(quest->GetName());
                if (quest->starType[i] == StarCondition::Victory) continue;
                ASSERT_EQ(quest->starType[i], StarCondition::PassedInTurns);
                // The limit is in ticks, 60 to the second: 3600 gives 60. The blanks around the
                // number below keep 60 from being found in 160.
                const std::string seconds = std::to_string(quest->GetStarCondition(i)->front() / 60);
                EXPECT_THAT(quest->GetStarConditionInfo(i), testing::HasSubstr(" " + seconds + " "));
            }
}
