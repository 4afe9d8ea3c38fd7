// The sample tables, scaled up to 25 MB, loaded in their six frames, against bare deciphering and parsing of
// the same files. `ratio` is to stay below 1.5.
#include <benchmark/benchmark.h>
#include <chrono>
#include <malloc.h>
#include <simdjson.h>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/DeEncode.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/masterdata/archive/TableArchive.h"
#include "tests/game/masterdata/PlayersLanguage.h"

namespace {

namespace fs = std::filesystem;
using engine::JsonValue;

// A row of a further copy of its table gets an id or key of its own.
JsonValue copyOfRow(JsonValue row, size_t copy) {
    auto& fields = std::get<JsonValue::Members>(row.content);
    if (copy == 0) return row;
    if (JsonValue* id = fields.get("id"))
        id->content = JsonValue::Number{std::to_string(std::stoi(id->text()) + copy * 100'000)};
    if (JsonValue* key = fields.get("key")) key->content = key->text() + "_" + std::to_string(copy);
    return row;
}

std::string repeated(const std::string& json, size_t times) {
    JsonValue table;
    engine::readJson(json, table);
    JsonValue::List rows;
    JsonValue::Members captions;
    for (size_t copy = 0; copy < times; ++copy) {
        if (table.list())
            for (const JsonValue& row : *table.list()) rows.push_back(copyOfRow(row, copy));
        else
            for (const auto& [key, texts] : *table.members()) captions[key + std::to_string(copy)] = texts;
    }
    return engine::writeJson(table.list() ? JsonValue(std::move(rows)) : JsonValue(std::move(captions)));
}

// Puts the tables on the device as an unpacked archive, and gives their names.
std::vector<std::string> unpackScaledTables(size_t bytes) {
    const fs::path source = SampleWorldFolder() / "tables";
    std::vector<std::string> names = {"Map/BattleArea.json"};
    for (const auto& entry : fs::directory_iterator(source))
        if (entry.path().extension() == ".json") names.push_back(entry.path().filename());
    size_t sampleBytes = 0;
    for (const std::string& name : names) sampleBytes += ReadTable(source / name).size();
    for (const std::string& name : names) {
        const std::string json = repeated(ReadTable(source / name), bytes / sampleBytes + 1);
        engine::writeFile(engine::device().dataFolder / "localcache" / name,
                          *DeEncode::EncryptString(json, DeEncode::cryptKey(), DeEncode::cryptIV()));
    }
    return names;
}

double millisecondsOf(engine::FunctionRef<void()> work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

void LoadAllTables(benchmark::State& state) {
    PlayersLanguage english("en");
    const std::vector<std::string> names = unpackScaledTables(25'000'000);
    malloc_trim(0);  // the scaling leaves the heap in crumbs, as no start of the game finds it
    engine::Runtime runtime;
    double bare = 0, loading = 0, longestFrame = 0;
    for (auto _ : state) {
        bare += millisecondsOf([&] {
            for (const std::string& name : names) {
                simdjson::dom::parser parser;
                if (parser.parse(*LocalDatabase::GetTable(name)).error()) state.SkipWithError(name.c_str());
            }
        });
        engine::RoutineHandle setup;
        double all =
            millisecondsOf([&] { setup = CoRoutineHub::GetInstance()->start(MasterDataManager::Setup()); });
        longestFrame = std::max(longestFrame, all);
        while (setup.isRunning()) {
            const double frame = millisecondsOf([&] { runtime.step(0.1); });
            longestFrame = std::max(longestFrame, frame);
            all += frame;
        }
        loading += all;
        state.SetIterationTime(all / 1000);
    }
    state.counters["ratio"] = loading / bare;
    state.counters["longest_frame_ms"] = longestFrame;
}
// The first load is what a start of the game costs; a later one also frees the rows before it.
// Limit: loading 25 MB of tables against the bare parse = LoadAllTables[ratio] < 1.5
BENCHMARK(LoadAllTables)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
