// Reads and links a story of 5,000 nodes that all jump, against one of 500.
#include <benchmark/benchmark.h>
#include <chrono>
#include <fmt/format.h>

#include "game/story/script/StoryScript.h"

namespace {

// Node i jumps to (i * 7 + 1) % length, so node 0 goes to t0001, node 1 to t0008 and node 499 of
// 500 to t0494. Since 7 shares no factor with 500 or 5,000, each node is the target of exactly one
// jump.
std::string storyOfJumps(int length) {
    std::string text = "[";
    for (int i = 0; i < length; ++i)
        text += fmt::format(R"({{"name": "Wick", "message": "This way!", "tag": "t{:04}", "to": "t{:04}"}},)",
                            i, (i * 7 + 1) % length);
    // Turns the comma after the last node into the closing bracket, which needs a length of at
    // least 1.
    text.back() = ']';
    return text;
}

double secondsToLoad(const std::string& text) {
    const auto start = std::chrono::steady_clock::now();
    const EventNodes nodes = StoryScript::Parse(text, "jumps").value();
    StoryScript::Link(nodes, {});
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void LongStoryAgainstShort(benchmark::State& state) {
    const std::string shortStory = storyOfJumps(500), longStory = storyOfJumps(5000);
    double shortTime = 1, longTime = 1;
    for (auto _ : state) {
        // Keeping the quickest load stops one disturbed pass from skewing the ratio.
        shortTime = std::min(shortTime, secondsToLoad(shortStory));
        longTime = std::min(longTime, secondsToLoad(longStory));
    }
    state.counters["ratio"] = longTime / shortTime;
}
// Limit: a story of 5,000 jumps against one of 500 = LongStoryAgainstShort[ratio] < 12
BENCHMARK(LongStoryAgainstShort)->Unit(benchmark::kMillisecond);

}  // namespace
