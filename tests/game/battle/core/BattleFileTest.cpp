/*
 * Runs battles stored as JSON files and compares their logs with the results written in the same
 * files. BattleFile::Read parses a text and fills the global card tables, then BattleFileRun
 * simulates the battle on the stage's host and offers its log, answers and final state. The stage
 * is created before a file is read for a run. Further tests cover refused texts, commands and the
 * clearing of tables between reads.
 */
#include <filesystem>
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "game/battle/core/BattleFileRun.h"
#include "game/masterdata/cards/CardData.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/battle/core/BattleStage.h"

using RBattleSystem::BattleFile;
using RBattleSystem::BattleFileRun;
using testing::HasSubstr;

namespace {

std::string read(const std::string& name) {
    return engine::readText("tests/game/battle/core/battles/" + name).value();
}

std::vector<std::string> battleFiles() {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator("tests/game/battle/core/battles"))
        names.push_back(entry.path().filename());
    // A directory is listed in no fixed order, so sorting keeps the order of the tests stable.
    std::ranges::sort(names);
    return names;
}

void expectRun(const BattleFileRun& run, const BattleFile::Expected& expected) {
    EXPECT_EQ(int(run.System().GetBattleLog().size()), expected.entries);
    EXPECT_EQ(run.Draws(), expected.draws);
    EXPECT_EQ(run.IsWon(), expected.won);
    // The hash covers the whole log text; the checks above it say more about where a differing run
    // departs.
    EXPECT_EQ(engine::sha256Hex(run.LogText()), expected.sha256);
}

}  // namespace

// A new battle is a new file in that folder.
class BattleFiles : public testing::TestWithParam<std::string> {};
// GoogleTest allows letters, digits and underscores in these names, so a file a-b.json becomes
// a_b. Two files that end up with the same name are refused.
INSTANTIATE_TEST_SUITE_P(All, BattleFiles, testing::ValuesIn(battleFiles()), [](const auto& info) {
    std::string name = info.param.substr(0, info.param.find('.'));
    std::ranges::replace(name, '-', '_');
    return name;
});

TEST_P(BattleFiles, GiveTheirLogToTheByte) {
    LogRecorder log;
    BattleStage stage;
    const BattleFile battle = BattleFile::Read(read(GetParam()));
    // Without this, a file with neither expectation would pass unchecked.
    ASSERT_TRUE(battle.expect || battle.expectFree);
    if (battle.expect) expectRun(BattleFileRun(battle, stage.host, false), *battle.expect);
    if (battle.expectFree) expectRun(BattleFileRun(battle, stage.host, true), *battle.expectFree);
}

TEST(BattleFile, CommandsAreAnsweredAndTheUnitsEndAsTheyShould) {
    LogRecorder log;
    BattleStage stage;
    const BattleFileRun run(BattleFile::Read(read("skirmish.json")), stage.host, false);
    // The first command is refused and the other five are accepted.
    EXPECT_EQ(run.Answers(), std::vector({false, true, true, true, true, true}));

    std::string units;
    // Gives HP, MP and shield for each unit. The fallen keep their MP, and the heroine is not in
    // this list, so she is checked on her own.
    for (const auto& unit : run.System().GetCurrentBattleState().units)
        units += fmt::format("{} {} {}; ", unit->HP(), unit->MP(), unit->Shield());
    EXPECT_EQ(units, "14000 160 25; 7699 0 25; 0 160 0; 0 80 0; 0 80 0; ");
    EXPECT_EQ(run.System().GetCurrentBattleState().heroineUnit->MP(), 160);
}

TEST(BattleFile, DamagedTextsAreRefusedWithTheReason) {
    LogRecorder log;
    // Catches runtime_error alone; an exception of another type fails the test.
    const auto reason = [](std::string_view text) -> std::string {
        try {
            BattleFile::Read(text);
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        return "none";
    };
    EXPECT_THAT(reason("{\"units\":["), HasSubstr("battle"));
    EXPECT_THAT(reason(""), HasSubstr("battle"));
    EXPECT_THAT(reason(R"({"effects":[{"id":"x"}]})"), HasSubstr("effects"));
    // The number fits a signed 32-bit integer, so it takes a check of the range to refuse it.
    EXPECT_THAT(reason(R"({"timeLimit":2000000000})"), HasSubstr("timeLimit"));
    EXPECT_THAT(reason(R"({"units":[null]})"), HasSubstr("unit"));
    EXPECT_THAT(reason(R"({"units":[{"SkillList":[null]}]})"), HasSubstr("skill"));
    EXPECT_EQ(reason("{}"), "none");
}

TEST(BattleFile, EachStartsFromEmptyTables) {
    BattleFile::Read(R"({"cards":[{"id":2}]})");
    // The card table is static, so the second read has to clear the card left by the first.
    BattleFile::Read("{}");
    EXPECT_THAT(CardData::GetTable(), testing::IsEmpty());
}

TEST(BattleFile, ACommandSwitchesAutomaticCasting) {
    LogRecorder log;
    const auto entriesOf = [](bool isAutomaticAtFirst, std::vector<BattleFile::Command> commands) {
        BattleStage stage;
        BattleFile battle = BattleFile::Read(read("skirmish.json"));
        battle.autoAlly = isAutomaticAtFirst;
        // Replaces the file's own commands, so the runs differ in nothing but the switch.
        battle.commands = std::move(commands);
        return BattleFileRun(battle, stage.host, false).System().GetBattleLog().size();
    };
    BattleFile::Command switchOn;
    switchOn.op = "SetAutoUseUltimateSkill";
    switchOn.args = {1};
    EXPECT_EQ(entriesOf(false, {switchOn}), entriesOf(true, {}));
    // Shows that automatic casting changes this battle at all; otherwise the equality above would
    // prove nothing.
    EXPECT_NE(entriesOf(false, {switchOn}), entriesOf(false, {}));
}
