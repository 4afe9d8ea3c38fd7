/*
 * Builds battles from the points of a quest and compares the resulting units with hand-calculated
 * values. The cards and tables come from SmallWorld, and loadWorld has to run before the first
 * build. The tests change lineUp, the player's cards or the opponent, then call build, which wraps
 * the points in a quest of level 20 and passes it to BuildBattle together with lineUp. Most tests
 * need a single unit and take it through unitOn.
 */
#include "game/battle/core/BuildBattle.h"

#include "game/battle/core/BuffManager.h"
#include "game/foundation/BattleFormula.h"
#include "tests/game/battle/core/SmallWorld.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

struct BuildingABattle : SmallWorld {
    BuildingABattle() { loadWorld(); }

    // The text in more goes in front of the points, so it has to end with a comma. The result is
    // empty if no battle can be made of the line-up.
    std::optional<RBattleSystem::BuiltBattle> build(const std::string& points, const std::string& more = "") {
        BattleMapInformation quest;
        const std::string json = R"({"level":20,)" + more + R"("pointObject":[)" + points + "]}";
        EXPECT_TRUE(engine::readJson(json, quest).hasValue());
        return RBattleSystem::BuildBattle(quest, lineUp, 5);
    }
    // An empty result or an empty list throws here, so a failed build ends the test instead of
    // reading a unit that isn't there.
    std::shared_ptr<BattleUnitData> unitOn(const std::string& points) {
        return build(points).value().unitDataList.at(0);
    }
    // The team knows its members by asset ID alone, so the same ID has to go into the team and
    // onto the owned card.
    std::shared_ptr<Card> join(const std::string& assetID, int id, int level = 1) {
        lineUp.team.member.push_back(assetID);
        return give(*lineUp.player, assetID, id, level);
    }
    static std::vector<std::string> texts(const std::vector<std::shared_ptr<BattleSkillData>>& skills) {
        std::vector<std::string> found;
        for (const auto& skill : skills)
            found.push_back(engine::compose("{0}+{1}", skill->ID, skill->Enhance));
        return found;
    }
};

}  // namespace

TEST_F(BuildingABattle, AMonsterHasTheQuestsLevelAndItsPlaceInItsID) {
    // The points of type 2 and -1 become no units, yet they count for the number: the monster is
    // the third point, which gives 0002. It has no level of its own and takes the quest's 20.
    const auto unit =
        unitOn(R"({"_type":2,"x":1},{"_type":-1,"x":2},{"_type":1,"id":23001,"x":3,"battle":4})");
    EXPECT_EQ(unit->assetID, "NPC_1_0002");
    EXPECT_EQ(std::tuple(unit->Team, unit->level, int(unit->hp), int(unit->atk), unit->battle_id),
              std::tuple(1, 20, 40000, 80, 4));
    EXPECT_THAT(log.kinds, Not(Contains(engine::LogKind::Error)));
}

TEST_F(BuildingABattle, APointFixesValuesWithoutChangingTheOwnedCard) {
    const auto card = join("a", fighter, 2);
    const auto unit = unitOn(R"({"id":-1,"level":20,"rare":4,"hp":1001,"hpMultiple":1.5,"maxHp":5000,"def":7,
                                 "criRate":0.5,"isAbsolutePos":true,"absoluteInitPos":77})");
    // 1001 x 1.5 is 1501.5 and becomes 1502, while the maxHp given by the point stays 5000 without
    // the factor.
    EXPECT_EQ(std::tuple(int(unit->hp), int(unit->maxHp), int(unit->atk), int(unit->def), unit->initPos),
              std::tuple(1502, 5000, 300, 7, 77));
    EXPECT_EQ(unit->status_all.criRate, 0.5);
    // The point's level 20 and rare 4 apply to the battle's copy. The owned card is still at level
    // 2 and rare 0.
    EXPECT_EQ(std::tuple(card->GetLevel(), card->rare), std::tuple(2, 0));
}

TEST_F(BuildingABattle, SkillsFollowTheLimitBreakTheirLevelsAndTheirAwakening) {
    const auto card = join("a", fighter);
    card->limit = 4;
    card->attribute = {{"skill@11", 3}, {"skill@2", 5}, {"awakenSkill@2", 1}, {"skill@4", 2}};
    const auto unit = unitOn(R"({"id":-1})");
    // The awakening turns skill 2 into 12, which keeps the level stored under skill@2. Passive
    // skill 3 has no stored level and gets 0.
    EXPECT_THAT(texts(unit->SkillList), ElementsAre("11+3", "12+5"));
    EXPECT_THAT(texts(unit->passiveSkillList), ElementsAre("3+0"));
    EXPECT_THAT(texts({unit->ultimateSkill}), ElementsAre("4+2"));

    const auto fixed = unitOn(R"({"id":-1,"skills":[3,2],"skillsLevel":[4]})");
    // Skills on the point replace the card's, and levels are matched by position. A skillsLevel of
    // 4 means an Enhance of 3, and the second skill, which has no level, gets 0.
    EXPECT_THAT(texts(fixed->SkillList), ElementsAre("3+3", "2+0"));
    EXPECT_FALSE(fixed->ultimateSkill);
    EXPECT_THAT(log.lines, Contains(HasSubstr("skills count:2, skillsLevel count:1")));
}

TEST_F(BuildingABattle, AnOpponentWearsItsOwnEquipment) {
    lineUp.enemy = std::make_shared<PlayerData>();
    // The card refers to its weapon by asset ID, and the matching asset is in the opponent's own
    // list, not the player's.
    give(*lineUp.enemy, "e", archer, 20)->reference = {{"weaponslot@0", "bow"}};
    const auto bow = lineUp.enemy->assets.emplace_back(std::make_shared<Asset>());
    bow->assetID = "bow";
    bow->id = 40001;
    bow->attribute = {{"buildID", 45001}};
    const auto unit = unitOn(R"({"_type":1,"id":21002})");
    EXPECT_EQ(unit->assetID, "e");
    // A plain archer of level 20 has an atk of 200, as the memory card test shows, so the bow
    // accounts for the other 50.
    EXPECT_EQ(unit->atk, 250);
    EXPECT_THAT(unit->bossKillerTags, ElementsAre(7, 40001));
    EXPECT_THAT(unit->buildIDs, ElementsAre(45001));
}

TEST_F(BuildingABattle, AMemoryCardGoesToTheUnitThatHoldsItsPoint) {
    join("a", archer, 20);
    join("b", archer, 20);
    give(*lineUp.player, "m", memory, 20);
    lineUp.team.memoryCard = {"", "m"};
    const auto units = build(R"({"id":-1,"memoryHolder":0},{"id":-1,"memoryHolder":1,"hpMultiple":2},
        {"id":-1,"_type":10,"memoryHolder":0},{"id":-1,"_type":10,"memoryHolder":1})")
                           ->unitDataList;
    // Place 0 of memoryCard is empty, so this unit keeps its plain values. The other one holds m
    // and gets 40 more atk, and more hp than its doubled 80000.
    EXPECT_EQ(std::tuple(int(units[0]->hp), int(units[0]->atk)), std::tuple(40000, 200));
    EXPECT_EQ(std::tuple(int(units[1]->hp), int(units[1]->atk)), std::tuple(84000, 240));
    EXPECT_TRUE(units[1]->memorySkillList.contains(memory));
}

TEST_F(BuildingABattle, ASupporterFillsTheFourthPlaceAtThePlayersLevelButIsNoTeam) {
    lineUp.supporter = std::make_shared<PlayerData>();
    lineUp.supportLevelMax = 3;
    const auto lent = give(*lineUp.supporter, "s", archer, 25);
    battleCoreHooks.GetRepresentCard = [&](const PlayerData&, SupportTime, bool) { return lent; };
    const std::string slots = R"({"id":-1},{"id":-1},{"id":-1},{"id":-1,"x":3},{"id":-1})";
    lineUp.team.member = {"sold"};
    // No card is called sold, so the team is empty. The supporter is there but can't make a battle
    // alone.
    EXPECT_FALSE(build(slots));

    join("a", fighter);
    const auto units = build(slots)->unitDataList;
    ASSERT_EQ(units.size(), 2u);
    // The fighter takes the first point and the supporter the fourth, whose x is 3. The points in
    // between stay without units, so the supporter is second in the list. The lent card fights at
    // level 3 but keeps its own 25.
    EXPECT_EQ(std::tuple(units[1]->assetID, units[1]->level, units[1]->x), std::tuple("s", 3, 3));
    EXPECT_EQ(lent->GetLevel(), 25);
}

TEST_F(BuildingABattle, AFixedTeammateIsAnOwnedCopyButNeverTheLast) {
    // No such card is owned yet, so the unit is made from the point, and no random number is drawn
    // for it.
    EXPECT_EQ(unitOn(R"({"id":21001})")->assetID, "NPC_0_0000");
    EXPECT_EQ(BattleFormula::randomTableCursor, 0);
    for (const char* assetID : {"first", "second"}) {
        give(*lineUp.player, assetID, fighter);
        EXPECT_EQ(unitOn(R"({"id":21001})")->assetID, "first");
        // The cursor is 1 after the second build as well, so building starts the random table from
        // the beginning instead of going on from the last battle.
        EXPECT_EQ(BattleFormula::randomTableCursor, 1);
    }
}

TEST_F(BuildingABattle, TheQuestGivesWavesRulesAndTheHeroine) {
    me->guildSkills = {5, 4};
    me->GetGuildMasterCardData()->attribute = {{"skill@4", 6}};
    lineUp.heroineSkillIndex = 1;
    const std::string points = R"({"id":21001},{"_type":1,"id":23001,"wave":7,"hp":7},
        {"_type":1,"id":23001,"wave":1,"hp":1},{"_type":1,"id":23001,"wave":3,"hp":3})";
    const auto battle = build(points, R"("maxTurn":99,"winType":[5,0],"globalBuff":[8],)")->battleData;
    std::vector<int> waves;
    for (const auto& group : battle.enemyGroups) waves.push_back(group.at(0)->HP());
    // The wave numbers 7, 1 and 3 just sort the groups. The gaps between them leave no empty
    // groups.
    EXPECT_THAT(waves, ElementsAre(1, 3, 7));
    EXPECT_EQ(std::tuple(battle.timeLimit, battle.winType, battle.heroineSkillIndex), std::tuple(99, 5, 1));
    EXPECT_EQ(std::tuple(battle.settings.MoveDistance, battle.settings.MaxMP), std::tuple(5, 160));
    // Skill 4 has level 6 on the guild master's card and skill 5 has none there, which gives 0.
    EXPECT_THAT(texts(battle.heroineUnit->data->SkillList), ElementsAre("5+0", "4+6"));
    EXPECT_THAT(BuffManager::GetInstance().GetGlobalBuff(), ElementsAre(8));
    EXPECT_FALSE(build(points, R"("noHeroine":true,)")->battleData.heroineUnit);
    // A maxTurn of -1 becomes 59 minutes and 59 seconds, counted at 60 ticks a second.
    EXPECT_EQ(build(points, R"("maxTurn":-1,)")->battleData.timeLimit / 60, 59 * 60 + 59) << "no limit";
}

TEST_F(BuildingABattle, AnUnknownCardIsWarnedOf) {
    // The unit is still built, with an hp of 100, and the warning names the point by its
    // coordinates.
    EXPECT_EQ(unitOn(R"({"id":29999,"x":1,"y":2})")->hp, 100);
    EXPECT_THAT(log.lines, Contains("CardData is missing, point at (1, 2), specify id is 29999."));
}
