// Fights recorded battles again and tells which come out differently:
//     check-replays FOLDER [--tables FOLDER]
//     check-replays --turns FOLDER
//
// Each *.json of the folder is one record as the server keeps it (BattleLog). The tables are the sample
// world's unless others are named. With --turns the records are of turn-based battles, and the checker's
// scene gets its tables from a stand-in server. The result is 1 unless every record is verified.
#include <fmt/format.h>
#include <set>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/device/Arguments.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/masterdata/archive/TableArchive.h"
#include "tests/stage/LaneCheck.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/TurnCheck.h"

namespace {

using RBattleSystem::ReplayVerdict;

// A record that cannot be parsed is not fought. Its message goes to the stage's errors, the same
// list that checkFolder prints from, and the verdict keeps its defaults.
ReplayVerdict check(const std::filesystem::path& file, GameStage& stage) {
    const auto record = std::make_shared<BattleLog>();
    const engine::JsonResult read = engine::readJson(engine::readText(file).value_or(""), *record);
    if (!read.failed()) return CheckLaneRecord(record, stage);
    stage.errors.push_back(read.message);
    return {};
}

// The special kinds are tested before IsVerified, so that their fuller wording is not lost behind
// the plain "verified". A difference reads like "DIFFERENT: 2 ultimate skills, another log".
std::string describe(const ReplayVerdict& verdict) {
    if (verdict.kind == ReplayVerdict::Kind::Skipped) return "skipped";
    if (verdict.kind == ReplayVerdict::Kind::Story) return "verified, a story without a battle";
    if (verdict.kind == ReplayVerdict::Kind::Untold)
        return "verified but for its course: it holds neither casts nor a log";
    if (verdict.IsVerified()) return "verified";
    return fmt::format("DIFFERENT: {} ultimate skills, {} log", verdict.differingCasts,
                       verdict.isSameLog ? "the same" : "another");
}

// The set sorts the paths, so records are reported in the same order on each run. An empty folder
// is an error, because 0 of 0 verified would otherwise count as success.
std::set<std::filesystem::path> recordsIn(const std::string& folder) {
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".json") files.insert(entry.path());
    if (files.empty()) throw std::runtime_error("no records in " + folder);
    return files;
}

int sumUp(size_t verified, size_t all) {
    fmt::print("{} of {} records verified\n", verified, all);
    return verified == all ? 0 : 1;
}

// Files, records and problems run side by side in the same order. An unreadable record is
// therefore replaced by an empty one instead of being left out, which would shift every later
// result to the wrong file.
int checkTurns(const std::set<std::filesystem::path>& files) {
    std::vector<BattleLog> records;
    for (const std::filesystem::path& file : files)
        if (!engine::readJson(engine::readText(file).value_or(""), records.emplace_back()).hasValue())
            records.back() = {};  // which fails
    // Has to live until the records are checked; it ends with this function.
    const ServerProcess server;
    // Holds one entry for each record; an empty one means verified.
    const std::vector<std::string> problems = CheckTurnRecords(records);
    auto problem = problems.begin();
    for (const std::filesystem::path& file : files) {
        fmt::print("{}: {}\n", file.filename().string(),
                   problem->empty() ? "verified" : "FAILED: " + *problem);
        ++problem;
    }
    return sumUp(std::ranges::count(problems, ""), files.size());
}

int checkFolder(std::vector<std::string> words) {
    if (words.size() == 2 && words[0] == "--turns") return checkTurns(recordsIn(words[1]));
    // The option is taken out first, so that just the folder is left to be counted below.
    const std::string tables = engine::takeOption(words, "--tables", SampleWorldFolder() / "tables");
    engine::expectArguments(words, 1, 1, "check-replays FOLDER [--tables FOLDER] | --turns FOLDER");
    const std::set<std::filesystem::path> files = recordsIn(words[0]);

    // One stage with one set of tables serves all records, so its messages are cleared before
    // each; otherwise those of an earlier battle would be printed under a later one.
    GameStage stage;
    LoadTablesFrom(tables);
    size_t verified = 0;
    for (const std::filesystem::path& file : files) {
        stage.warnings.clear();
        stage.errors.clear();
        const ReplayVerdict verdict = check(file, stage);
        fmt::print("{}: {}\n", file.filename().string(), describe(verdict));
        if (verdict.IsVerified()) {
            verified++;
            continue;
        }
        // Reached by unverified records alone: warnings of a verified one are not shown.
        for (const auto& lines : {stage.warnings, stage.errors})
            for (const std::string& line : lines) fmt::print("    {}\n", line);
    }
    return sumUp(verified, files.size());
}

}  // namespace

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, checkFolder);
}
