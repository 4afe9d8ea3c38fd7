// How long 25 MB of typed table rows take, against simdjson's bare parse of the same bytes.
#include "engine/base/Json.h"

#include <benchmark/benchmark.h>
#include <simdjson.h>

namespace {

using namespace engine;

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

const std::string& table() {
    static const std::string text = [] {
        Rows rows;
        std::string text;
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
            skill.rate = 0.001 * (i % 1000);
            skill.targets = {1, 2, i % 9};
            skill.factors = {1.25, 0.0625 * (i % 64)};
            skill.effects = {"burn", "defence_down"};
            skill.param1 = i * 7 % 10007;
            skill.param2 = -1;
            skill.beginTime = 1700000000000 + i;
            skill.isHidden = i % 10 == 0;
            skill.animation = "effect/flame_" + std::to_string(i % 50);
            skill.group = i / 10;
            skill.order = i % 10;
            skill.nextId = i + 1;
            text += text.empty() ? '[' : ',';
            text += writeJson(skill);
        }
        return text + "]";
    }();
    return text;
}

void BareParse(benchmark::State& state) {
    simdjson::padded_string text(table());
    for (auto _ : state) {
        simdjson::dom::parser parser;
        benchmark::DoNotOptimize(parser.parse(text).error());
    }
}
BENCHMARK(BareParse)->Unit(benchmark::kMillisecond);

void TypedRows(benchmark::State& state) {
    for (auto _ : state) {
        Rows rows;
        if (JsonResult result = readJson(table(), rows); result.failed())
            state.SkipWithError(result.message.c_str());
        benchmark::DoNotOptimize(rows.size());
        state.PauseTiming();
        rows.clear();
        state.ResumeTiming();
    }
}
BENCHMARK(TypedRows)->Unit(benchmark::kMillisecond);

}  // namespace
