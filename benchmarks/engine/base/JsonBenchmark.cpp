// 25 MB of table rows read into their classes, against simdjson's bare parse of the same bytes. `ratio` is to
// stay below 1.5; each side makes its own memory.
#include "engine/base/Json.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <simdjson.h>

namespace {

using namespace engine;

// The fields mix whole numbers, a 64-bit time, doubles, texts, lists and a flag, so the typed read
// has to convert each of these kinds and not only copy text.
struct Skill {
    int id = 0;
    std::string name;
    std::string description;
    std::string icon;
    int type = 0;
    int rarity = 0;
    int cost = 0;
    double cooldown = 0;
    double rate = 0;
    std::vector<int> targets;
    std::vector<double> factors;
    std::vector<std::string> effects;
    int param1 = 0;
    int param2 = 0;
    int64_t beginTime = 0;
    bool isHidden = false;
    std::string animation;
    int group = 0;
    int order = 0;
    int nextId = 0;

    FIELDS(Skill, void, id, name, description, icon, type, rarity, cost, cooldown, rate, targets, factors,
           effects, param1, param2, beginTime, isHidden, animation, group, order, nextId)
};
using Rows = std::vector<std::shared_ptr<const Skill>>;

// Builds the text on the first call and gives the same string after that. TypedRows first asks for
// it before its loop, so the building is never timed and both sides read equal bytes.
const std::string& table() {
    static const std::string text = [] {
        Rows rows;
        std::string text;
        // The size is tested before a row is added, so the text ends just past 25,000,000 bytes
        // with its last row whole.
        for (int i = 0; text.size() < 25'000'000; ++i) {
            Skill skill;
            skill.id = 400000 + i;
            skill.name = "Flame Lance " + std::to_string(i % 1000);
            skill.description =
                "Deals {0}% damage to all enemies in a line and lowers their defence for {1} seconds.";
            skill.icon = "icon_skill_" + std::to_string(i % 300);
            skill.type = i % 7;
            skill.rarity = i % 6;
            skill.cost = i % 40;
            skill.cooldown = 0.5 * (i % 30);
            // Thousandths have no exact binary form, unlike the halves in cooldown and the
            // sixteenths in factors, so both sorts of double get read.
            skill.rate = 0.001 * (i % 1000);
            skill.targets = {1, 2, i % 9};
            skill.factors = {1.25, 0.0625 * (i % 64)};
            skill.effects = {"burn", "defence_down"};
            skill.param1 = i * 7 % 10007;
            skill.param2 = -1;
            // Too large for 32 bits, which is why beginTime is an int64_t.
            skill.beginTime = 1700000000000 + i;
            skill.isHidden = i % 10 == 0;
            skill.animation = "effect/flame_" + std::to_string(i % 50);
            skill.group = i / 10;
            skill.order = i % 10;
            skill.nextId = i + 1;
            // The empty text takes the opening bracket and each later row a comma before it, so
            // closing the array needs only the last bracket.
            text += text.empty() ? '[' : ',';
            text += writeJson(skill);
        }
        return text + "]";
    }();
    return text;
}

template <class Function>
double secondsOf(Function function) {
    auto start = std::chrono::steady_clock::now();
    function();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void TypedRows(benchmark::State& state) {
    // simdjson reads a little past the end of its input and needs spare bytes there. This copy
    // provides them before any timing starts.
    simdjson::padded_string padded(table());
    double bare = 0;
    double typed = 0;
    for (auto _ : state) {
        bare += secondsOf([&] {
            // Made inside the timed call, so the parser's buffers are allocated anew in each
            // round, as the rows are on the other side.
            simdjson::dom::parser parser;
            if (parser.parse(padded).error()) state.SkipWithError("the table can't be parsed");
        });
        Rows rows;
        double seconds = secondsOf([&] {
            JsonResult result = readJson(table(), rows);
            if (result.failed()) state.SkipWithError(result.message.c_str());
        });
        typed += seconds;
        // Only the typed read is reported as the benchmark's time; the bare parse shows up in the
        // ratio alone.
        state.SetIterationTime(seconds);
    }
    // Both sums cover the same rounds, so no division by their number is needed: 0.30 s typed over
    // 0.25 s bare gives 1.2.
    state.counters["ratio"] = typed / bare;
}
// Limit: typed rows against the bare parse = TypedRows[ratio] < 1.5
BENCHMARK(TypedRows)->Unit(benchmark::kMillisecond)->UseManualTime();

}  // namespace
