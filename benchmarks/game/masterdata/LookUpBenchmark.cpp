#include <benchmark/benchmark.h>

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "tests/game/masterdata/PlayersLanguage.h"
#include "tests/stage/SampleWorld.h"

// Screens and battles read these for each card or in each frame: a million look-ups are to take under 100 ms.

static std::vector<std::string> Keys() {
    std::vector<std::string> keys;
    for (int i = 0; i < 5000; ++i) keys.push_back("2_lobby_something_" + std::to_string(i * 7919 % 5000));
    return keys;
}

static void Cards(benchmark::State& state) {
    constexpr int count = 5000;
    std::string rows;
    for (int i = 0; i < count; ++i) rows += R"(,{"id":)" + std::to_string(20000 + i) + "}";
    CardData::SetDataInfo("[" + rows.substr(1) + "]");
    size_t i = 0;
    for (auto _ : state) benchmark::DoNotOptimize(CardData::GetDataInfo(20000 + i++ * 7919 % count));
}
BENCHMARK(Cards);

static void ConfigurationValues(benchmark::State& state) {
    const auto keys = Keys();
    std::string rows;
    for (const auto& key : keys) rows += R"(,{"key":")" + key + R"(","content":1})";
    ConfigIntData::SetDataInfo("[" + rows.substr(1) + "]");
    size_t i = 0;
    for (auto _ : state) benchmark::DoNotOptimize(ConfigIntData::GetConfig(keys[i++ % keys.size()]));
}
BENCHMARK(ConfigurationValues);

static void Captions(benchmark::State& state) {
    PlayersLanguage english("en");
    const LanguageDictionary texts = {{"en", "A caption of common length"}, {"tw", "一般長度的文字"}};
    for (auto _ : state) benchmark::DoNotOptimize(LanguageLoader::GetCaption(texts));
}
BENCHMARK(Captions);

static void CaptionsByKey(benchmark::State& state) {
    PlayersLanguage english("en");
    SampleWorld world;
    const std::string key = "uipop_fr_standstill_too_long";
    for (auto _ : state) benchmark::DoNotOptimize(LanguageLoader::GetCaption(key));
}
BENCHMARK(CaptionsByKey);
