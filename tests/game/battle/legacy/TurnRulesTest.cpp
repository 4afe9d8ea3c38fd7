/*
 * Checks the rules of the turn battle one at a time, mostly on units made by hand, without opening
 * a screen or running a battle. The constructor loads the rows that the rules look up by id, and
 * the helpers make units, buffs and skills with just the values a test needs. Buffs live in the
 * shared BuffManager under their owner's id and not in the unit, and random numbers come from one
 * shared sequence. Tests that depend on draws therefore set the seed first.
 */
#include "game/battle/legacy/checker/TurnVerdict.h"
#include "game/battle/legacy/rules/GuildSkillManager.h"
#include "game/battle/legacy/rules/Targets.h"
#include "game/battle/legacy/rules/TurnOrder.h"
#include "game/battle/legacy/rules/Vitals.h"
#include "game/foundation/BattleFormula.h"
#include "tests/game/battle/legacy/TurnStage.h"

namespace TurnRules {
namespace {

struct TurnRulesTest : TurnStage {
    // Loads tables with no points at all: no battle starts, so `battle` stays empty and the
    // helpers of the stage that read it can't be used here.
    TurnRulesTest() {
        loadTables(
            {.points = "",
             .skills = R"({"id":30,"mpCost":30},{"id":31,"actionSequence":3},{"id":32,"actionSequence":1},
                                 {"id":40,"passiveFlag":1,"spAdditive":10,"mpCost":5},{"id":41,"mpCost":40,"cd":2})",
             .buffs = R"({"id":88000},{"id":88001},{"id":88002},{"id":88006},{"id":88007},{"id":88020},
                                {"id":88022},{"id":89901},{"id":89965,"condHP":1},{"id":89975,"hp":0.5})"});
    }

    // Values not set here keep their defaults; the tests below count on a maximum of 100 HP.
    static Unit make(int team, int hp = 100, std::initializer_list<int> buffIDs = {}) {
        const auto made = std::make_shared<BattleUnitData>();
        made->Team = team;
        made->hp = hp;
        for (int buffID : buffIDs) add(made, buffID, 1);
        return made;
    }

    // Goes straight to the manager instead of through GiveBuff, so a test can set exact stacks,
    // even 0, without the checks of that rule.
    static void add(const Unit& owner, int buffID, int stacks) {
        BuffManager::GetInstance().AddBuff(owner->OwnerID(), buffID, "", stacks, 0, stacks);
    }

    static SkillInformation aimed(int target, int num) {
        SkillInformation skill;
        skill.target = target;
        skill.num = num;
        return skill;
    }
};

TEST_F(TurnRulesTest, EntriesHoldOnlyWhatIsThere) {
    std::string written;
    for (const LogEntry& entry :
         {LogEntry{.param1 = 12},
          {.type = BtLogType::reverseAction, .skill = -1},
          {.type = BtLogType::miss, .card = "7#A1", .damage = 0},
          {.type = BtLogType::buff_loseHP, .card = "7#A1", .buff = 80010, .damage = -100}})
        entry.AppendTo(written);
    // A skill of -1 is left out as absent, but a damage of 0 is written, since a miss has to show
    // it.
    EXPECT_EQ(written, "t0p12;t2;t107c7#A1d0;t12c7#A1b80010d-100;");
}

TEST_F(TurnRulesTest, PassiveSkillsAreDueByTheirCoolDown) {
    // A cd of 3 makes a skill due in turns 1, 4 and 7. Zero means once, in turn 1, and -1 means
    // each turn.
    const std::pair<int, std::string> cases[] = {{3, "x..x..x"}, {0, "x......"}, {-1, "xxxxxxx"}};
    for (const auto& [cd, expected] : cases) {
        SkillInformation skill;
        skill.cd = cd;
        std::string turns;
        for (int turn = 1; turn <= 7; turn++) turns += IsDue(skill, turn) ? 'x' : '.';
        EXPECT_EQ(turns, expected);
    }
}

TEST_F(TurnRulesTest, TheFastActFirstAndQuickSkillsBeforeThem) {
    const Unit u1 = make(0), u2 = make(0), u3 = make(1);
    u1->agi = u2->agi = 10;
    u3->agi = 20;
    Units units{u1, u2, u3};
    SortByAgility(units, false);
    // Units of equal agility come out in reverse of their given order. Recorded battles depend on
    // such ties being broken the same way each time.
    EXPECT_EQ(units, (Units{u3, u2, u1}));
    u1->NextSkillID = 31;
    u2->NextSkillID = 32;
    // The higher actionSequence goes first, 3 before 1, and both go before u3, whose agility is
    // twice as high but which has no such skill.
    EXPECT_EQ(InOrderOfAction(units), (Units{u1, u2, u3}));
    SortByAgility(units, true);
    EXPECT_EQ(units.back(), u3);
}

TEST_F(TurnRulesTest, EachBuffThatMayHoldTakesOneDraw) {
    BattleFormula::InitRandomSeed(0);
    // The next number after the call shows how many draws it used. One draw more or less would
    // shift everything drawn later, and a replay would no longer match.
    EXPECT_FALSE(DrawHoldingBuff(*make(0, 100, {88006, 88007, 88020, 88022})));
    EXPECT_EQ(BattleFormula::RandomRange_int(0, 100), 20);
    BattleFormula::InitRandomSeed(0);
    // The buffs are tried in the order they were given, and the first that holds is returned.
    EXPECT_EQ(DrawHoldingBuff(*make(0, 100, {88006, 88001, 88007}))->id, 88001);
    EXPECT_EQ(BattleFormula::RandomRange_int(0, 100), 81);
    EXPECT_FALSE(DrawHoldingBuff(*make(0, 100, {88004}))) << "it has no row";
}

TEST_F(TurnRulesTest, AMoveThatCannotBeMadeFallsBack) {
    struct Case {
        int chosen, mp;
        bool isSealed;
        int used;
        bool isChosen;
    };
    // A chosen skill needs its full cost in MP and no seal, or skill 1 takes its place. Without a
    // choice, full MP bring out skill 30 unless the unit is sealed. The last case shows that a
    // free skill can be chosen under a seal, even one that isn't in SkillList.
    for (const Case& one : {Case{30, 30, false, 30, true},
                            {30, 29, false, 1, false},
                            {30, 100, true, 1, false},
                            {-1, 100, false, 30, false},
                            {-1, 100, true, 1, false},
                            {2, 100, true, 2, true}}) {
        const Unit actor = make(0);
        if (one.isSealed) add(actor, sealBuff, 1);
        actor->SkillList = {std::make_shared<BattleSkillData>(1, 0),
                            std::make_shared<BattleSkillData>(30, 0)};
        actor->NextSkillID = one.chosen;
        actor->mp = one.mp;
        const Move move = ConfirmMove(*actor, one.mp == fullMP);
        EXPECT_EQ(std::pair(move.skill->id, move.isChosen), std::pair(one.used, one.isChosen))
            << one.chosen << " " << one.mp;
    }
}

TEST_F(TurnRulesTest, TargetsAreDrawnChosenMuddledOrTaunted) {
    const Unit actor = make(0), weak = make(0, 10), e1 = make(1), e2 = make(1), e3 = make(1);
    // Seeds anew for each call, so the results don't depend on how many draws the calls before
    // took.
    const auto targets = [&](int target, int num, const Unit& forced = nullptr, bool isCounter = false) {
        BattleFormula::InitRandomSeed(5);
        return DrawTargets(actor, aimed(target, num), {actor, weak, e1, e2, e3}, forced, isCounter).units;
    };
    // With the default arguments, 1 draws from the foes, 2 with a num of 0 takes all of them in
    // order, 0 takes the ally with the least HP and -1 the actor itself, even against a forced
    // target.
    EXPECT_EQ(targets(1, 1), Units{e3});
    EXPECT_EQ(targets(2, 0), (Units{e1, e2, e3}));
    EXPECT_EQ(targets(0, 1), Units{weak});
    EXPECT_EQ(targets(-1, 1, e1), Units{actor});

    actor->NextTarget = e1;
    // A chosen target replaces the usual pick, even for a skill that would otherwise go to an
    // ally.
    EXPECT_EQ(targets(0, 1), Units{e1});
    EXPECT_EQ(targets(1, 1), Units{e1});
    EXPECT_EQ(BattleFormula::randomTableCursor, 1) << "the shuffle draws all the same";

    add(e2, tauntBuff, 1);
    // The taunt of e2 now outweighs the actor's own choice of e1.
    EXPECT_EQ(targets(1, 1), Units{e2});
    GiveBuff(*e2, *e2, *BuffData::GetDataInfo(tauntBuff));
    EXPECT_EQ(targets(1, 1), Units{e2}) << "given twice without maxStack";
    add(actor, 88002, 1);
    // Buff 88002 turns the actor on its own side, itself included, and outweighs both the choice
    // and the taunt. A num of 5 is simply cut to the two units there are.
    EXPECT_THAT(targets(1, 5), testing::UnorderedElementsAre(actor, weak));
    // A counter goes to its forced target, whatever taunts or muddles the actor.
    EXPECT_EQ(targets(1, 1, e3, true), Units{e3});
}

TEST_F(TurnRulesTest, ShieldsTakeDamageFirst) {
    // Without a shield, 10.7 costs 11 HP. A shield of 5 leaves 5.7, which costs 6. A shield of 20
    // takes it all and gives up just 10 stacks.
    for (const auto& [shield, hp, left] : {std::tuple{5, 94, 0}, {20, 100, 10}, {0, 89, 0}}) {
        const Unit target = make(0);
        add(target, shieldBuff, shield);
        EXPECT_EQ(DoDamage(*target, 10.7), Wound::Survived);
        EXPECT_EQ(std::pair(int{target->hp}, StacksOf(*target, shieldBuff)), std::pair(hp, left));
    }
}

TEST_F(TurnRulesTest, UnitsRiseFallAndStayWithinTheirBounds) {
    const Unit target = make(0, 40, {89975, 88000});
    // A negative cost is a gain, and it stops at 100 MP.
    DoCharge(*target, -130);
    EXPECT_EQ(target->mp, 100);
    // Damage from buffs leaves 1 HP, so it can't trigger a revival or a fall; the next blow of 1
    // does.
    DoBuffDamage(*target, 500);
    EXPECT_EQ(target->hp, 1);
    EXPECT_EQ(DoDamage(*target, 1), Wound::Revived);
    // The revival gives half of 100 HP, empties the MP and clears every buff, itself included.
    // That is why the last blow of this test is final.
    EXPECT_EQ(std::tuple(int{target->hp}, int{target->mp}, BuffsOf(*target).size()), std::tuple(50, 0, 0u));
    DoDamage(*target, -2e9);
    // Negative damage heals, here by far more than fits, and stops at the maximum.
    EXPECT_EQ(target->hp, 100);
    EXPECT_EQ(DoDamage(*target, 100), Wound::Fallen);
}

TEST_F(TurnRulesTest, EachOfThreeElementsBeatsTheNext) {
    const auto hit = [](int damage, int attacker, int target) {
        return BattleFormula::ToInt(damage * ElementFactor(AffinityOf(attacker, target)));
    };
    // The factors are 1.25 and 0.75. 62.5 becomes 62 and 67.5 becomes 68, so halves go to the even
    // neighbour. Element 3 neither gains nor loses.
    EXPECT_EQ(hit(50, 0, 1), 62);
    EXPECT_EQ(hit(54, 2, 0), 68);
    EXPECT_EQ(hit(100, 1, 0), 75);
    EXPECT_EQ(hit(100, 2, 3), 100);
    EXPECT_EQ(hit(100, 1, 1), 100);
}

TEST_F(TurnRulesTest, CommandsOfTwinsAndLaterSubBattlesHaveKeysOfTheirOwn) {
    const Units units{make(0), make(0), make(1)};
    // Two units with the same assetID would share one key, so the second gets "#2".
    units[0]->assetID = units[1]->assetID = "A1";
    units[2]->assetID = "E";
    const RecordedCommands commands(units);
    RecordedCommands::Entries entries;
    units[0]->NextSkillID = 1;
    units[1]->NextSkillID = 2;
    units[1]->NextTarget = units[2];
    // Targets are written as positions in `units`, so the 2 in the expected text is units[2], and
    // -1 stands for no target.
    commands.Write(entries, {1, 0, units, units}, {SkillData::GetDataInfo(41), units[2]});
    // The second sub-battle of turn 1 goes into the same entry as the first, which is why its
    // guild command needs a suffix too. Its list of acting units is empty, so no further unit keys
    // appear.
    commands.Write(entries, {1, 1, units, {}}, {});
    EXPECT_EQ(
        engine::writeJson(entries),
        R"([{"A1":{"NextSkillID":1,"NextTarget":-1},"A1#2":{"NextSkillID":2,"NextTarget":2},)"
        R"("E":{"NextSkillID":-1,"NextTarget":-1},"UIBattleGuildSkill":{"NextSkillID":41,"NextTarget":2},)"
        R"("UIBattleGuildSkill#2":{"NextSkillID":-1,"NextTarget":-1}}])");

    RecordedCommands::GuildMove guild;
    const auto read = [&](int turn, int subBattle) {
        const auto gap = commands.Read(entries, {turn, subBattle, units, units}, guild);
        return gap ? gap->problem : "";
    };
    // Wipes the move, so that what is found afterwards can only have come from reading the
    // entries.
    ClearMove(*units[1]);
    EXPECT_EQ(read(1, 0), "");
    EXPECT_EQ(std::pair(units[1]->NextTarget.lock(), guild.target), std::pair(units[2], units[2]));
    EXPECT_EQ(read(1, 1), "");
    // The skill read for the sub-battle before must not linger in `guild`.
    EXPECT_FALSE(guild.skill);
    entries[0].erase("A1#2");
    EXPECT_EQ(read(1, 0), "");
    EXPECT_EQ(units[1]->NextSkillID, 1) << "from the plain key";

    EXPECT_EQ(read(2, 0), "驗證失敗-沒有第2回合資料");
    // The positions run from 0 to 2, so 3 names no unit and has to be reported instead of being
    // used.
    entries[0]["E"].NextTarget = 3;
    EXPECT_NE(read(1, 0), "");
    entries[0].erase("E");
    EXPECT_EQ(read(1, 0), "驗證失敗-第1回合-E沒有資料");
}

TEST_F(TurnRulesTest, GuildSkillsCostPointsAndRest) {
    me->guildSkills = {40, 41};
    GuildSkillManager::InitAbility(me);
    GuildSkillManager& manager = GuildSkillManager::GetInstance();
    // The passive skill 40 is not in this list, so the first entry is skill 41.
    const SkillInformation& skill = *manager.GetSkill().at(0);
    EXPECT_EQ(GuildSkillManager::MaxSP, me->GetLevel() + 60);
    GuildSkillManager::SP = 75;
    EXPECT_TRUE(GuildSkillManager::CastSkill(skill));
    manager.UpdateTurn();
    // 75 - 40 leaves 35, and the new turn brings 5 back. The rest of 2 turns has gone down to 1,
    // so the next cast fails although 40 points would be enough.
    EXPECT_EQ(std::pair(GuildSkillManager::SP, manager.GetColdDownTime(41)), std::pair(40, 1));
    EXPECT_FALSE(GuildSkillManager::CastSkill(skill));
    manager.UpdateTurn();
    // The skill has rested by now, so it is the one missing point that prevents the cast.
    GuildSkillManager::SP = 39;
    EXPECT_FALSE(GuildSkillManager::CastSkill(skill));
    GuildSkillManager::SP = 40;
    EXPECT_TRUE(GuildSkillManager::CastSkill(skill));
}

TEST_F(TurnRulesTest, RecordsAreJudgedByTheirLogOrElseByTheirResult) {
    using enum BATTLE_RESULT;
    struct Case {
        BATTLE_RESULT recorded;
        std::string recordedLog;
        BATTLE_RESULT repeated;
        bool holds;
    };
    const std::string repeatedLog = "t0p1;t0p2;";
    // Without a recorded log the results are compared, except that a recorded retreat or a
    // repetition without a result passes. With a log the text decides: it has to be equal, or
    // after a retreat be the beginning of the repeated one.
    for (const Case& one : {Case{WIN, "", WIN, true},
                            {WIN, "", LOSE, false},
                            {RETREAT, "", WIN, true},
                            {WIN, "", NONE, true},
                            {WIN, repeatedLog, WIN, true},
                            {WIN, "t0p1;", WIN, false},
                            {RETREAT, "t0p1;", LOSE, true},
                            {RETREAT, "t2;", LOSE, false}}) {
        BattleLog record;
        record.result = static_cast<int>(one.recorded);
        record.battleLog = one.recordedLog;
        EXPECT_EQ(!ProblemOf(record, one.recordedLog, {repeatedLog, one.repeated}), one.holds)
            << record.result << " " << one.recordedLog;
    }
}

}  // namespace
}  // namespace TurnRules
