// Plays a battle file: play-battle FILE [--free] [--log]
// Without --free the battle runs in step with a clock and takes the file's commands, as in the game. --log
// prints the log.
#include <cstdio>
#include <fmt/format.h>
#include <span>
#include <string_view>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/device/Arguments.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/battle/core/BattleFileRun.h"

namespace {

using RBattleSystem::BattleFile;
using RBattleSystem::BattleFileRun;

// Turns the command line into options, plays the named file through BattleFileRun and prints a
// summary, the units, the answers to commands and a hash of the log. The exit code is 0 when the
// battle ended, won or lost, 1 when it did not end or something threw, and 2 for wrong arguments.
struct Options {
    std::string file;
    bool isFree = false;
    bool showsLog = false;
};

// Flags may stand before or after the file. On false, options may already be partly filled.
bool readOptions(std::span<char*> arguments, Options& options) {
    for (const std::string_view argument : arguments.subspan(1)) {
        if (argument == "--free") {
            options.isFree = true;
        } else if (argument == "--log") {
            // The known flags are tested above, so anything else with two dashes is refused, as is
            // a second file name.
            options.showsLog = true;
        } else if (argument.starts_with("--") || !options.file.empty()) {
            return false;
        } else {
            options.file = argument;
        }
    }
    return !options.file.empty();
}

void printState(const RBattleSystem::Data::BattleState& state) {
    const auto print = [](const RBattleSystem::Data::BattleUnit& unit) {
        fmt::print("  {:>5}  HP {} of {}, MP {}, shield {}, at {}\n", unit.actorIndex, unit.HP(),
                   unit.MaxHP(), unit.MP(), unit.Shield(), unit.Pos());
    };
    for (const auto& unit : state.units) print(*unit);
    // A heroine may be absent on either side, hence the null tests; entries of units are
    // dereferenced untested.
    if (state.heroineUnit) print(*state.heroineUnit);
    for (const auto& heroine : state.enemyHeroineUnits)
        if (heroine) print(*heroine);
}

int play(const Options& options) {
    const std::optional<std::string> text = engine::readText(options.file);
    if (!text) throw std::runtime_error("no such file");
    engine::Runtime runtime;
    engine::Component& host = *engine::createObject("Battle")->add<engine::Component>();
    // Declared after runtime, so it is destroyed first, while the runtime still exists.
    const BattleFileRun run(BattleFile::Read(*text), host, options.isFree);

    const std::string log = run.LogText();
    // HasEnded is asked before IsWon, so that a battle cut short is not reported as lost.
    fmt::print("{} entries, {} samples drawn, {}\n", run.System().GetBattleLog().size(), run.Draws(),
               !run.HasEnded() ? "ended with an error"
               : run.IsWon()   ? "won"
                               : "lost");
    printState(run.System().GetCurrentBattleState());
    for (size_t i = 0; i < run.Answers().size(); i++)
        fmt::print("command {}: {}\n", i + 1, run.Answers()[i] ? "true" : "false");
    // Hashed even without --log, so two runs can be compared by one line.
    fmt::print("SHA-256 {}\n", engine::sha256Hex(log));
    if (options.showsLog) fmt::print("{}\n", log);
    return run.HasEnded() ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
    Options options;
    if (!readOptions({arguments, static_cast<size_t>(count)}, options)) {
        fmt::print(stderr, "play-battle FILE [--free] [--log]\n");
        return 2;
    }
    engine::logOnlyTrouble();  // rejected actions are part of every battle
    try {
        return play(options);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}: {}\n", options.file, error.what());
        return 1;
    }
}
