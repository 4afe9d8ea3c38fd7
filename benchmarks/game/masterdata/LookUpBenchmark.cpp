/*
 * Times single reads of cards, configuration values and captions. Each benchmark prepares its data
 * before the loop and makes one read a round, whose result is kept from being optimised away. The
 * reads that go by an id or key take steps of 7919 entries, so that neighbours aren't asked for
 * one after the other.
 */
#include <benchmark/benchmark.h>

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "tests/game/masterdata/PlayersLanguage.h"
#include "tests/stage/SampleWorld.h"

// Screens and battles read these for each card or in each frame.

static std::vector<std::string> Keys() {
    std::vector<std::string> keys;
    // 7919 and 5000 share no factor, so all 5,000 keys differ, though their numbers run 0, 2919,
    // 838.
    for (int i = 0; i < 5000; ++i) keys.push_back("2_lobby_something_" + std::to_string(i * 7919 % 5000));
    return keys;
}

static void Cards(benchmark::State& state) {
    constexpr int count = 5000;
    std::string rows;
    for (int i = 0; i < count; ++i) rows += R"(,{"id":)" + std::to_string(20000 + i) + "}";
    // Every row was added with a comma before it; substr(1) drops the first one, which JSON
    // doesn't allow.
    CardData::SetDataInfo("[" + rows.substr(1) + "]");
    size_t i = 0;
    // The remainder is taken before the sum, so the ids stay between 20000 and 24999: 20000,
    // 22919, 20838.
    for (auto _ : state) benchmark::DoNotOptimize(CardData::GetDataInfo(20000 + i++ * 7919 % count));
}
// Limit: a card by its id = Cards < 100 ns
BENCHMARK(Cards);

static void ConfigurationValues(benchmark::State& state) {
    const auto keys = Keys();
    std::string rows;
    for (const auto& key : keys) rows += R"(,{"key":")" + key + R"(","content":1})";
    ConfigIntData::SetDataInfo("[" + rows.substr(1) + "]");
    size_t i = 0;
    for (auto _ : state) benchmark::DoNotOptimize(ConfigIntData::GetConfig(keys[i++ % keys.size()]));
}
// Limit: a configuration value = ConfigurationValues < 100 ns
BENCHMARK(ConfigurationValues);

static void Captions(benchmark::State& state) {
    PlayersLanguage english("en");
    const LanguageDictionary texts = {{"en", "A caption of common length"}, {"tw", "一般長度的文字"}};
    for (auto _ : state) benchmark::DoNotOptimize(LanguageLoader::GetCaption(texts));
}
// Limit: a row's text = Captions < 100 ns
BENCHMARK(Captions);

static void CaptionsByKey(benchmark::State& state) {
    PlayersLanguage english("en");
    SampleWorld world;
    engine::JsonValue table;
    engine::readJson(ReadTable(SampleWorldFolder() / "tables/LanguageClient.json"), table);
    std::vector<std::string> keys;
    // Keys taken from the table itself, so each one asked for is known to be in that file.
    for (const auto& [key, texts] : *table.members()) keys.push_back(key);
    size_t i = 0;
    for (auto _ : state) benchmark::DoNotOptimize(LanguageLoader::GetCaption(keys[i++ * 7919 % keys.size()]));
}
// Limit: a caption, of all keys = CaptionsByKey < 100 ns
BENCHMARK(CaptionsByKey);
