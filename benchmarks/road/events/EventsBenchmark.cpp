// The hub's strip of entrances, and a long ranking in its real screen.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "game/events/entrances/LobbyCampaignUI.h"
#include "game/events/ranking/UICampaignRankReward.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

struct VeteransHub {
    VeteransHub() { game.startInHub(Visit::veteran()); }

    const ServerProcess server;
    Visit game;
};

int objectsFrom(const engine::Object& object) {
    int count = 1;
    for (const engine::Object* child : object.childList()) count += objectsFrom(*child);
    return count;
}

// With the frames in which its routines run.
void EntrancesRefresh(benchmark::State& state) {
    VeteransHub hub;
    auto& campaigns = ClientData::instance().campaignInfo;
    const CampaignInfo festival = *campaigns.at("normal");
    campaigns.clear();
    for (int i = 0; i < 20; ++i)
        campaigns[fmt::format("event{}", i)] = std::make_shared<CampaignInfo>(festival);
    auto& strip = *hub.game.get("TopLeft/Entrances").getBelow<LobbyCampaignUI>();
    strip.RefreshUI();
    hub.game.step(5);

    const int objects = objectsFrom(*strip.object());
    for (auto _ : state) {
        strip.RefreshUI();
        hub.game.step(4);
    }
    state.counters["more"] = objectsFrom(*strip.object()) - objects;
}
// Limit: a refresh of the entrances with 20 campaigns = EntrancesRefresh < 1 ms
// Limit: objects that a hundred refreshes leave behind = EntrancesRefresh[more] < 1
BENCHMARK(EntrancesRefresh)->Iterations(100)->Unit(benchmark::kMillisecond);

// Each of them has a team of twelve.
void RankingOf(benchmark::State& state) {
    VeteransHub hub;
    ClientData& data = ClientData::instance();
    const std::shared_ptr<CampaignInfo> relay = data.GetPVPInfo("player3v3");
    UICampaignRankReward::Open({}, relay);
    hub.game.tap("Tabs/Leaders");
    hub.game.settle();

    PlayerData leader = *data.GetPlayerInfoByType(relay->type).front();
    for (Team& team : leader.teams) team.member.assign(12, team.member.empty() ? "" : team.member.front());
    data.socialList[relay->type].clear();
    for (int rank = 1; rank <= state.range(0); ++rank) {
        const auto twin = std::make_shared<PlayerData>(leader);
        twin->profile = std::make_shared<UserInfo>(*leader.profile);
        twin->profile->UID = fmt::format("twin{}", rank);
        twin->ranking.at(relay->type).front().rank = rank;
        data.playerProfile[twin->profile->UID] = twin;
        data.socialList[relay->type].push_back(twin->profile->UID);
    }
    engine::Object& page = hub.game.get("LeaderPage");
    for (auto _ : state) {
        state.PauseTiming();
        page.getBelow<BaseScrollView>()->Clear();
        hub.game.step(2);
        state.ResumeTiming();
        page.get<UIRankList>()->ShowLeaders(relay);
        hub.game.step(2);
    }
}
// Limit: a ranking of 200 players against 50 = RankingOf/200 : RankingOf/50 < 5
BENCHMARK(RankingOf)->Arg(50)->Arg(200)->Iterations(50)->Unit(benchmark::kMillisecond);

}  // namespace
