#include <benchmark/benchmark.h>

#include "engine/base/Log.h"
#include "engine/scene/Runtime.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"
#include "tests/game/net/ScriptedServer.h"

namespace {

// From the call to the reply that has been read, over a kept connection: all that the client does for it,
// HTTP and the frames included, but not the time between frames. It is to stay below 0.2 ms.
void OneCommand(benchmark::State& state) {
    engine::setLogHandler([](engine::LogKind, std::string_view) {});
    ScriptedServer server;
    server.http.set_keep_alive_max_count(1'000'000).set_keep_alive_timeout(1);
    server.http.start();
    engine::Runtime runtime;
    ServerUtil::SetServerTime(1);
    ServerUtil::SetSession({"s0", ScriptedServer::keyOf("s0"), {}, ServerUtil::GetDefaultGateWay()});

    for (auto _ : state) {
        ServerAPI::BuyGoods(1, 2, 3, [&](const ServerResponseObject& response) {
            if (!ServerAPI::ReadReply<APIData::Response>(response)) state.SkipWithError("no reply");
        });
        while (ServerAPI::IsDoingAPI()) {
            runtime.step(0);
            state.PauseTiming();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            state.ResumeTiming();
        }
    }
}
// Limit: one command = OneCommand < 0.2 ms
BENCHMARK(OneCommand)->Unit(benchmark::kMicrosecond)->Iterations(500);

}  // namespace
