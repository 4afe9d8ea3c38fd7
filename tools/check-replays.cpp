// Fights recorded battles again and tells which come out differently:
//     check-replays FOLDER [--tables FOLDER]
//
// Each *.json of the folder is one record as the server keeps it (BattleLog). The tables are the sample
// world's unless others are named. The result is 1 unless every record is verified.
#include <fmt/format.h>
#include <set>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/device/Arguments.h"
#include "engine/scene/Object.h"
#include "game/battle/core/replay/ReplayCheck.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/masterdata/archive/TableArchive.h"
#include "tests/stage/GameStage.h"

namespace {

using RBattleSystem::ReplayVerdict;

engine::Routine<> keepVerdict(engine::Routine<ReplayVerdict> check, ReplayVerdict* verdict) {
    *verdict = co_await check;
}

ReplayVerdict check(const std::filesystem::path& file, GameStage& stage, engine::Component& host) {
    ReplayVerdict verdict;
    const auto record = std::make_shared<BattleLog>();
    const engine::JsonResult read = engine::readJson(engine::readText(file).value_or(""), *record);
    if (read.failed()) {
        stage.errors.push_back(read.message);
        return verdict;
    }
    const engine::RoutineHandle running =
        host.start(keepVerdict(RBattleSystem::CheckReplay(record, &host), &verdict));
    while (running) stage.step();
    return verdict;
}

std::string describe(const ReplayVerdict& verdict) {
    if (verdict.kind == ReplayVerdict::Kind::Skipped) return "skipped";
    if (verdict.kind == ReplayVerdict::Kind::Story) return "verified, a story without a battle";
    if (verdict.IsVerified()) return "verified";
    return fmt::format("DIFFERENT: {} ultimate skills, {} log", verdict.differingCasts,
                       verdict.isSameLog ? "the same" : "another");
}

int checkFolder(std::vector<std::string> words) {
    const std::string tables = engine::takeOption(words, "--tables", SampleWorldFolder() / "tables");
    if (words.size() != 1) throw std::runtime_error("usage: check-replays FOLDER [--tables FOLDER]");
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(words[0]))
        if (entry.path().extension() == ".json") files.insert(entry.path());

    GameStage stage;
    LoadTablesFrom(tables);
    engine::Component& host = *engine::createObject("Battle")->add<engine::Component>();
    size_t verified = 0;
    for (const std::filesystem::path& file : files) {
        stage.warnings.clear();
        stage.errors.clear();
        const ReplayVerdict verdict = check(file, stage, host);
        fmt::print("{}: {}\n", file.filename().string(), describe(verdict));
        if (verdict.IsVerified()) {
            verified++;
            continue;
        }
        for (const auto& lines : {stage.warnings, stage.errors})
            for (const std::string& line : lines) fmt::print("    {}\n", line);
    }
    fmt::print("{} of {} records verified\n", verified, files.size());
    return verified == files.size() ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, checkFolder);
}
