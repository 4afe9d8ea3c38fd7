/*
 * Plays whole turn battles from small quests and compares the written log, the units' final values
 * and the result with what the rules should give. Most tests set up a world with begin or duel,
 * play up to a turn or log entry, change units or buffs by hand if needed, and play on. A finished
 * battle can be packed into a record by recordOf and repeated by problemOf, which returns the
 * first complaint of the replay check. Both rely on the text and commands that the stage keeps
 * from the last step before the battle clears its cache.
 */
#include "game/battle/legacy/checker/ReplayCheckMode.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/GZip.h"
#include "tests/game/battle/legacy/TurnStage.h"

namespace {

struct TurnBattle : TurnStage {
    // Unit 1 with this skill against unit 2, which stands still.
    void duel(const std::string& skill, const std::string& buffs = "", const std::string& foe = "") {
        begin({.points = point(1, 0, R"("skills":[10],"skillsLevel":[1])") + "," +
                         point(2, 1, R"("skills":[2],"skillsLevel":[1])" + foe),
               .skills = R"({"id":10,"target":1,"num":1,"powerAD":0.105,"criRate":-1,)" + skill + "}",
               .buffs = buffs});
        playToTurn(1);
    }

    // Packs the battle played last. It must be called before problemOf, since the replay
    // overwrites both `replayLog` and `text`; changes to the commands have to be made before this
    // call as well.
    BattleLog recordOf(BATTLE_RESULT result) const {
        BattleLog record;
        record.areaID = record.questID = 1;
        record.result = static_cast<int>(result);
        record.battleReplayLog = GZip::CompressString(engine::writeJson(*replayLog));
        record.battleLog = GZip::CompressString(text);
        return record;
    }

    // Repeats the record and returns an empty string if it holds. Afterwards `battle`, `text` and
    // `replayLog` belong to the repetition, so later checks in the same test read those.
    std::string problemOf(const BattleLog& record) {
        BattleDataCache::Start(
            {.battleMode = BATTLE_MODE::REPLAY, .replayRawData = std::make_shared<BattleLog>(record)});
        // The list is shared by all replays, and openEmptyScreen already runs a step, so old
        // failures have to go before the screen opens.
        ReplayCheckMode::Run().CheckFailedList.clear();
        openEmptyScreen();
        playToEnd();
        const auto& failures = ReplayCheckMode::Run().CheckFailedList;
        return failures.empty() ? "" : failures.at(0).Problem;
    }
};

TEST_F(TurnBattle, ADuelIsWrittenBlowByBlow) {
    begin({.points = point(1, 0) + "," + point(2, 1, R"("hp":150)")});
    playToEnd();
    // Unit 2 has 150 HP and takes 100 per blow, so it still strikes back in turn 1 and falls in
    // turn 2 before it can act again.
    EXPECT_EQ(text,
              "t0p1;t100c1#NPC_0_0000s1;t102c2#NPC_1_0001d100;t100c2#NPC_1_0001s1;t102c1#NPC_0_0000d100;"
              "t0p2;t100c1#NPC_0_0000s1;t102c2#NPC_1_0001d100;t105c2#NPC_1_0001;");
    EXPECT_EQ(unit(1)->mp, 10 + 10 + 10 + 20) << "two actions, a tenth of its HP and a kill";
    EXPECT_EQ(engine::time().timeScale(), 1);
}

TEST_F(TurnBattle, EndsByItsConditionsOrItsLimit) {
    // Unit 1 acts first and takes 100 of 1000 HP per turn, so without a limit it wins in turn 10.
    // A win condition met in turn 3 counts only if the limit lets the battle get that far.
    const std::tuple<const char*, int, BATTLE_RESULT> cases[] = {
        {R"("maxTurn":2)", 2, BATTLE_RESULT::LOSE},
        {R"("maxTurn":-1)", 10, BATTLE_RESULT::WIN},
        {R"("maxTurn":9,"winType":[5],"winParam1":[3])", 3, BATTLE_RESULT::WIN},
        {R"("maxTurn":2,"winType":[5],"winParam1":[3])", 2, BATTLE_RESULT::LOSE}};
    for (const auto& [quest, turns, result] : cases) {
        begin({.points = point(1, 0) + "," + point(2, 1), .quest = quest});
        playToEnd();
        EXPECT_EQ(battle->TurnCount(), turns) << quest;
        BattleLog record = recordOf(result);
        // Without a log in the record, the check has to rest on the result alone.
        record.battleLog = "";
        EXPECT_EQ(problemOf(record), "") << quest;
    }
}

TEST_F(TurnBattle, GlobalBuffsWorkAtEachTurnStartAndNeverKill) {
    begin({.points = point(7, 0, R"("hp":50,"maxHp":1000,"mp":50)") + "," + point(8, 1),
           .quest = R"("globalBuff":[80010,404])",
           .buffs = R"({"id":80010,"hp":-0.1,"mp":0.2})"});
    playToTurn(1);
    // The loss is logged in full as a tenth of 1000 HP, though the unit had 50 and stops at 1. The
    // gain of 20 MP is a fifth of 100. Buff 404 has no row and must not stop the others.
    EXPECT_THAT(text, testing::StartsWith("t11" + card(7) + "b80010d20;t12" + card(7) + "b80010d-100;"));
    EXPECT_EQ(std::pair(int{unit(7)->hp}, int{unit(7)->mp}), std::pair(1, 70));
}

TEST_F(TurnBattle, MemoryAndPassiveSkillsComeBeforeTheActions) {
    begin(
        {.points = point(11, 0, R"("memoryHolder":0)") + "," + point(2, 1) +
                   R"(,{"id":12,"_type":10,"memoryHolder":0,"level":1})",
         .skills =
             R"({"id":20,"passiveFlag":1,"target":-1,"buf":[5]},{"id":21,"passiveFlag":1,"target":-1,"cd":3})",
         .buffs = R"({"id":5,"maxStack":1,"turn":9})",
         .cards = R"({"id":11,"skills":[1],"pskill":20},{"id":12,"pskill":21})"});
    playToTurn(5);
    // The memory's skill 21 comes before the card's own passive skill 20, and both are cast by
    // card 11. That skill gives buff 5 before the first action of the turn.
    EXPECT_THAT(text, testing::StartsWith(engine::compose(
                          "t0p1;t3{0}s21;t100{0}s21;t1{0}s20;t100{0}s20;t103{0}b5;", card(11))));
    // Turn 5 has begun but its skills are not cast yet. With a cd of 3, skill 21 was due in turns
    // 1 and 4, while skill 20 came in each of the four turns.
    EXPECT_EQ(std::pair(count("t3c"), count("t1c")), std::pair(2, 4));
    EXPECT_EQ(TurnRules::StacksOf(*unit(11), 5), 0) << "it goes at each turn start, whatever its duration";
}

TEST_F(TurnBattle, WhatAGuildHasLearnedLasts) {
    me->knightUID = "guild";
    const auto guild = ClientData::instance().myKnightInfo = std::make_shared<KnightInfo>();
    // The same buff twice adds up: 16 * (1 + 0.5 + 0.5) = 32. The enemy stays at 16, and the bonus
    // is still there at the start of turn 3.
    guild->knightSkills = {5, 5};
    begin({.points = point(1, 0) + "," + point(2, 1), .buffs = R"({"id":5,"atk":0.5})"});
    playToTurn(3);
    EXPECT_EQ(std::pair(unit(1)->final_atk(), unit(2)->final_atk()), std::pair(32.0, 16.0));
}

TEST_F(TurnBattle, AChosenSkillIsPaidTwice) {
    begin({.points = point(1, 0, R"("mp":100,"actionTimes":1,"skills":[1,10],"skillsLevel":[1,1])") + "," +
                     point(2, 1),
           .skills = R"({"id":10,"target":1,"num":1,"powerAD":0.1,"mpCost":30})"});
    playUntilLogged("t102");
    // One payment of 30 would leave at least 70 of the 100 MP, so 45 can be reached only by paying
    // a second time.
    EXPECT_EQ(unit(1)->mp, 45);
}

TEST_F(TurnBattle, ALastStandCountsBeforeTheShield) {
    duel(R"("powerAD":0.305)", R"({"id":89965,"condHP":1})", R"(,"hp":250,"maxHp":1000)");
    give(2, 89965);
    give(2, TurnRules::shieldBuff, 100);
    playUntilLogged("t102" + card(2) + "d249;");
    // The blow is first cut to 249, which would leave 1 HP, and then the shield takes 100 of it:
    // 250 - 149 = 101. With the shield first, the last stand would never come into play. The MP
    // match a tenth of 249, not of the 149 that got through.
    EXPECT_EQ(std::tuple(int{unit(2)->hp}, TurnRules::StacksOf(*unit(2), 89904), int{unit(2)->mp}),
              std::tuple(101, 0, 25));
}

TEST_F(TurnBattle, AMissAfterARevivalRevivesNobody) {
    // Only the global buff is left after the revival, and with it the target evades everything.
    duel(R"("combo":1)", R"({"id":89975,"hp":0.5,"fleeRate":-9},{"id":6,"fleeRate":5})",
         R"(,"hp":50,"maxHp":1000)");
    give(2, 89975);
    BuffManager::GetInstance().SetGlobalBuff({6});
    playToTurn(2);
    EXPECT_EQ(std::tuple(count("t106"), count("t107"), int{unit(2)->hp}), std::tuple(1, 1, 500));
}

TEST_F(TurnBattle, CombosDrainAndWakeTheSleeper) {
    duel(R"("combo":2,"drawHP":0.5,"drawMP":0.1,"buf":[5],"bufReduce":[6])",
         R"({"id":88011},{"id":5,"maxStack":9},{"id":6})");
    unit(1)->hp = 500;
    give(2, 88011);
    give(2, 6);
    playUntilLogged("t100" + card(2));
    // Two combos make three blows of 100. Half of the 300 comes back as HP, 500 + 150 = 650, and
    // each blow brings 10 MP on top of the 10 for the action.
    EXPECT_EQ(std::tuple(int{unit(2)->hp}, int{unit(1)->hp}, int{unit(1)->mp}), std::tuple(700, 650, 40));
    // Buff 5 is added by each blow, but buff 6 can be taken away just once, so there is a single
    // t104.
    EXPECT_EQ(std::pair(TurnRules::StacksOf(*unit(2), 5), count("t104")), std::pair(3, 1));
}

TEST_F(TurnBattle, AHeldUnitDoesNotAct) {
    duel(R"("buf":[88001])", R"({"id":88001})");
    playToTurn(2);
    // Unit 1 is faster, so its skill holds unit 2 before that unit's move in the same turn. The
    // t14 entry stands where the action would have been.
    EXPECT_THAT(text, testing::EndsWith("t14" + card(2) + "b88001;t0p2;"));
}

TEST_F(TurnBattle, ACounterCanTakeTheActorOffTheField) {
    begin({.points = point(1, 1, R"("hp":100)") + "," + point(2, 0) + "," + point(3, 1),
           .buffs = R"({"id":5,"departureCondSkills":[-1,-1],"departureCounterSkill":1,"maxStack":3})"});
    playToTurn(1);
    give(2, 5, 3);
    playUntilLogged("t105" + card(1));
    // One attack lowers the three stacks to one, with two entries in departureCondSkills.
    EXPECT_EQ(TurnRules::StacksOf(*unit(2), 5), 1);
    playToTurn(2);
    // unit still finds the fallen, as it searches the list of all units the battle began with;
    // IsExsistUnit tells whether one is still on the field.
    EXPECT_FALSE(TurnBaseBattleController::IsExsistUnit(unit(1)));
}

TEST_F(TurnBattle, EndlessFollowUpsAreCutOff) {
    // Skill 10 is cast on its own user and sets off buff 5 again, so the chain has no end of its
    // own. It has to stop at 100 casts with one warning, and the battle has to reach turn 2.
    begin({.points = point(1, 0) + "," + point(2, 1, R"("skills":[69997],"skillsLevel":[1])"),
           .quest = R"("globalBuff":[5])",
           .skills = R"({"id":10,"target":-1,"powerAP":-1})",
           .buffs = R"({"id":5,"departureCond":-4,"departureCounterSkill":10})"});
    playToTurn(2);
    EXPECT_EQ(count("s10;"), 100);
    EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr("Too many follow-ups")).Times(1));
}

TEST_F(TurnBattle, AKillChainsASkillAndTakesTheBoundAlong) {
    begin({.points = point(1, 0, R"("skills":[10],"skillsLevel":[1])") + "," + point(2, 1, R"("hp":100)") +
                     "," + point(3, 1, R"("host":2)") + "," + point(4, 1),
           .skills = R"({"id":10,"target":2,"num":1,"powerAD":0.105,"criRate":-1,"killSkillID":1})"});
    playToTurn(2);
    // Unit 3 is bound to unit 2 and falls along with it before the follow-up skill picks a target,
    // so unit 4 is the one left to hit.
    EXPECT_THAT(text, testing::HasSubstr("t105" + card(2) + ";t100" + card(1) + "s1;t102" + card(4)));
    EXPECT_EQ(unit(3)->hp, 0);
    EXPECT_EQ(UIBattleUnit::List.size(), 2u);
}

TEST_F(TurnBattle, WavesOfBothSidesComeOnTheEmptyScreenAndAreRepeated) {
    // Unit 1 falls in turn 1 and is followed by unit 2, which finishes unit 3 in turn 2 and so
    // brings in units 4 and 5. Unit 5 is given the same x as unit 4, and both must still appear.
    begin({.points = point(1, 0, R"("hp":100)") + "," + point(2, 0, R"("wave":1)") + "," +
                     point(3, 1, R"("hp":200)") + "," + point(4, 1, R"("wave":1,"hp":300)") + "," +
                     point(5, 1, R"("wave":1,"hp":100,"x":4)")});
    playToTurn(1);
    EXPECT_EQ(BattleDataCache::restPoint.size(), 2u);
    playToTurn(3);
    EXPECT_EQ(BattleDataCache::restPoint.size(), 5u);
    playToEnd();
    // Units 1, 3, 4 and 5 fall; unit 2 is the survivor.
    EXPECT_EQ(count("t105"), 4);
    EXPECT_EQ(problemOf(recordOf(BATTLE_RESULT::WIN)), "");
}

TEST_F(TurnBattle, ARelayKeepsItsMarksAndIsRepeated) {
    const auto runner = [](int id, int team, int battle, int hp, int wave = 0) {
        return point(id, team, fmt::format(R"("battle":{},"hp":{},"wave":{})", battle, hp, wave));
    };
    begin({.points =
               engine::join(std::vector{runner(1, 0, 0, 500), runner(2, 1, 0, 200), runner(3, 0, 1, 900),
                                        runner(4, 1, 1, 900, 3), runner(5, 0, 2, 500), runner(6, 1, 2, 100)},
                            ","),
           .quest = R"("maxTurn":3)"});
    playToEnd();
    // The first sub-battle is won in turn 2, as 200 HP last for two blows. In the second, 900 HP
    // can't be brought down within 3 turns, so the limit ends it. The last mark is still 0 when
    // the battle is over.
    EXPECT_THAT(battle->GVGResultState, testing::ElementsAre(1, 2, 0));
    // The turn count starts again in each sub-battle, so turn 1 is logged three times.
    EXPECT_EQ(std::pair(count("t0p1;"), count("t100" + card(4))), std::pair(3, 2));
    EXPECT_EQ(problemOf(recordOf(BATTLE_RESULT::WIN)), "");
}

TEST_F(TurnBattle, ARecordedGuildSkillIsCastOnceAndCanReverseTheOrder) {
    begin({.points = point(1, 0, R"("battle":0)") + "," + point(2, 1, R"("battle":0,"hp":100)") + "," +
                     point(3, 0, R"("battle":1)") + "," + point(4, 1, R"("battle":1,"hp":100)"),
           .skills = R"({"id":64020,"target":-1})"});
    playToEnd();
    // The command is changed after the battle but before it is packed, so the repetition casts a
    // skill that the recorded log knows nothing of, and the check reports the difference.
    replayLog->commands.at(0)["UIBattleGuildSkill"].NextSkillID = 64020;
    EXPECT_EQ(problemOf(recordOf(BATTLE_RESULT::WIN)), "驗證失敗-battleLog不符合");
    EXPECT_EQ(count("t2;t1c20002s64020;"), 1);
    EXPECT_EQ(count("t0p1;t100" + card(4)), 1) << "the slowest is still first in the next sub-battle";
}

TEST_F(TurnBattle, RecordsThatEndEarlyOrCannotBeSetUpFail) {
    begin({.points = point(1, 0) + "," + point(2, 1, R"("hp":300)")});
    playToEnd();
    // 300 HP last for three turns, so this removes the commands of turn 3 and the repetition has
    // to stop there.
    replayLog->commands.pop_back();
    BattleLog record = recordOf(BATTLE_RESULT::WIN);
    EXPECT_EQ(problemOf(record), "驗證失敗-沒有第3回合資料");
    record.result = static_cast<int>(BATTLE_RESULT::RETREAT);
    EXPECT_NE(problemOf(record), "") << "its log goes on for longer";
    // After a retreat the recorded log may be shorter, as long as the repetition begins with it.
    record.battleLog = GZip::CompressString("t0p1;");
    EXPECT_EQ(problemOf(record), "");
    record.questID = 2;
    EXPECT_THAT(problemOf(record), testing::HasSubstr("找不到地圖檔"));
    EXPECT_NE(problemOf(BattleLog()), "");
}

TEST_F(TurnBattle, AFaultLeadsBackToTheLobby) {
    // Card 11 has a row but no skills, so the battle fails while it runs. playToEnd asserts that
    // even then the lobby is reached instead of the frames running out.
    begin({.points = point(11, 0) + "," + point(2, 1), .cards = R"({"id":11})"});
    playToEnd();
    EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr("has no skill")));

    // Damage of this size can't be worked with. The same fault has to come up in the repetition
    // and be reported there as a problem.
    duel(R"("powerAD":1e30)");
    playToEnd();
    EXPECT_THAT(problemOf(recordOf(BATTLE_RESULT::WIN)), testing::HasSubstr("can't go on"));
}

}  // namespace
