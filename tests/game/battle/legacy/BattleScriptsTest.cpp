/*
 * Runs Lua snippets inside a real turn battle and checks what the host returns, what the script
 * library reads and changes, and how a script steers the enemies. The fixture starts a battle
 * whose quest names a script and stops at turn 1, before anyone has moved. Tests then replace the
 * script through Setup and either call it directly or let the battle go on and read its log.
 * Units, buffs and the loaded script persist within a test, so the order of its cases matters.
 */
#include "game/battle/legacy/scripts/ScriptTables.h"
#include "tests/game/battle/legacy/TurnStage.h"

namespace {

struct BattleScripts : TurnStage {
    using Choice = LuaBattleController::Choice;

    // Unit 1 has more HP (300 against 200) but the smaller share of it (30% against 50%), so
    // choices by amount and by rate give different units. Unit 4 belongs to a later wave and must
    // not be counted while unit 3 stands.
    BattleScripts() {
        begin({.points = point(1, 0, R"("hp":300,"maxHp":1000,"mp":20)") + "," +
                         point(2, 0, R"("hp":200,"maxHp":400)") + "," + point(3, 1) + "," +
                         point(4, 1, R"("wave":1)"),
               .quest = R"("script":"boss")",
               .skills = R"({"id":10,"target":1,"num":1,"powerAD":0.105,"criRate":-1,"func":"Double"})",
               .buffs = R"({"id":5,"maxStack":3,"turn":7})"});
        playToTurn(1);
    }

    LuaBattleController& host() { return *battle->LuaBattleController; }

    // `current` is unit 1.
    int valueOf(const std::string& code) {
        host().Setup(code);
        return host().Call(1, unit(1)->GetIdentityNumber()).skill;
    }
};

TEST_F(BattleScripts, AFailedScriptCostsALineAndTheNextCallIsFresh) {
    // A script without a return value gives zeros, while one that can't be compiled, doesn't
    // finish or runs out of memory gives -1 for both. The loop in the fifth case depends on the
    // turn, so the same script can be stuck in turn 3 and finish in turn 4.
    const std::pair<const char*, Choice> cases[] = {{"return 10, current", {10, 7}},
                                                    {"", {0, 0}},
                                                    {"return 4", {4, 0}},
                                                    {"syntax error", {-1, -1}},
                                                    {"while turn == 3 do end return 1, 1", {-1, -1}},
                                                    {"local s = 'x' while true do s = s .. s end", {-1, -1}}};
    for (const auto& [code, choice] : cases) {
        host().Setup(code);
        host().InitRandomSeed(5);
        EXPECT_EQ(host().Call(3, 7), choice) << code;
    }
    EXPECT_THAT(log.lines, testing::Contains("not enough memory"));
    // The same script is first cut off and then called again without a new Setup, which shows that
    // the stop doesn't carry over into the next call.
    host().Setup(cases[4].first);
    host().Call(3, 7);
    EXPECT_EQ(host().Call(4, 7), (Choice{1, 1}));
    EXPECT_EQ(host().CallSkillFunc("missing", 1, 1, 1, 50), std::nullopt);
    EXPECT_THROW(host().StoreMethod("missing"), std::runtime_error);
}

TEST_F(BattleScripts, TheLibraryAnswersOfTheUnitsOnTheField) {
    // The buff cases build on each other. Buff 5 is filled up to its maxStack of 3 with 7 turns,
    // which gives 3 * 10 + 7 = 37; taking 2 stacks leaves 1; the last case takes the rest, so
    // there is no buff left to update.
    const std::pair<const char*, int> cases[] = {
        {"return #members", 3},
        {"return sages.GetID(sages.ChooseLestestHP(0))", 2},
        {"return sages.GetID(sages.ChooseLestestHPRate(0))", 1},
        {"return sages.GetID(sages.ChooseMostHP(0))", 1},
        {"return sages.GetID(sages.ChooseMostHPRate(0))", 2},
        {"return sages.GetID(sages.ChooseLestestSP(0))", 2},
        {"return sages.GetID(sages.ChooseMostSP(0))", 1},
        {"return sages.ChooseMostHP(7) + sages.GetID(-5)", -2},
        {"return sages.GetMember(1) * 100 + #member * 10 + sages.GetTeamMemberCount(0)", 112},
        {"sages.GetUnit(current) return unit.maxHp + unit.sp + unit.tag[1]", 1021},
        {"sages.GetUnit(0) return next(unit) == nil and 1", 1},
        {"return sages.GetUnitSurvive(3, -1) and not sages.GetUnitSurvive(3, 0) and not sages.GetUnitSurvive(4, 1) and 1",
         1},
        {"sages.AddBuff(current, current, 5) sages.AddBuffMultiStacks(current, current, 5, 9) sages.GetBuff(current) "
         "return buffs[1].stack * 10 + buffs[1].turn",
         37},
        {"sages.RemoveBuff(current, 5, 2) return sages.GetBuffCount(current, 5)", 1},
        {"sages.RemoveBuff(current, -1, 0) sages.UpdateBuffTurn(current, 5, 1) return next(buff) == nil and 1",
         1}};
    for (const auto& [code, value] : cases) EXPECT_EQ(valueOf(code), value) << code;
}

TEST_F(BattleScripts, RatesAreRoundedPercentages) {
    // 0.00125 is 0.125 percent and is written with two decimals. 0.07 times 100 is not exactly 7
    // in floating point, so without rounding the script would get a long fraction.
    for (const auto& [rate, written] : {std::pair{0.00125, "criRate=0.12,"}, {0.07, "criRate=7,"}}) {
        unit(1)->status_all.criRate = rate;
        EXPECT_THAT(ScriptTables::OfUnit(*unit(1)), testing::HasSubstr(written));
    }
}

TEST_F(BattleScripts, ALengthenedBuffOutlastsATurnStartAndCostsTheShield) {
    give(1, TurnRules::shieldBuff, 50);
    EXPECT_EQ(
        valueOf(
            "sages.AddBuff(current, current, 5) sages.UpdateBuffTurn(current, 5, 2) return buff.leftTurn"),
        2);
    EXPECT_EQ(TurnRules::StacksOf(*unit(1), TurnRules::shieldBuff), 0);
    // Replaces the script that valueOf left loaded, which would hand out buff 5 again whenever it
    // was called.
    host().Setup("return 69997");
    // With 2 turns left, the buff survives the start of turn 2 and is gone once turn 3 has begun.
    playToTurn(2);
    EXPECT_EQ(TurnRules::StacksOf(*unit(1), 5), 1);
    playToTurn(3);
    EXPECT_EQ(TurnRules::StacksOf(*unit(1), 5), 0);
}

TEST_F(BattleScripts, LeadTheEnemiesAndChangeAmounts) {
    // Each turn takes another path: a hint in turn 1, a doubled amount in turn 2, an error inside
    // Double in turn 3 and an error of the script itself in turn 4.
    host().Setup(R"(
        function Double(turn, caster, target, amount) return turn == 2 and amount * 2 or error() end
        if turn == 1 then return 69998, 5 end
        if turn == 4 then error("no idea") end
        return 10, sages.ChooseMostHP(0))");
    // Unit 1 has to keep the most HP of its side to be the target, and unit 3 must outlive four
    // turns of attacks so that the next wave stays away.
    unit(1)->hp = 900;
    unit(3)->hp = unit(3)->maxHp = 5000;
    playToTurn(5);
    const std::string uses = "t100" + card(3);
    EXPECT_EQ(count(uses), 3) << "a hint takes the place of the first action";
    // Skill 10 deals 100, which Double makes 200 in turn 2. In turn 3 Double fails and the 100
    // stands, and in turn 4 the enemy falls back on skill 1.
    EXPECT_EQ(count(uses + "s10;t102" + card(1) + "d200;t0p3;"), 1);
    EXPECT_EQ(count(uses + "s10;t102" + card(1) + "d100;t0p4;"), 1);
    EXPECT_EQ(count(uses + "s1;"), 1);
}

}  // namespace
