// SEEDS=first-last and TOUCHES=n play more than the few short runs that are made here. FLAWS=1 also looks at
// each screen on which the thumb comes to rest.
#include "tests/stage/Thumb.h"

#include "engine/base/Number.h"
#include "game/lobby/LobbyMode.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/UILoading.h"
#include "tests/stage/StageTest.h"

namespace {

std::vector<int> seeds() {
    const auto bounds = engine::split(std::getenv("SEEDS") ? std::getenv("SEEDS") : "1-4", "-");
    std::vector<int> all;
    for (int seed = std::stoi(bounds.front()); seed <= std::stoi(bounds.back()); ++seed) all.push_back(seed);
    return all;
}

}  // namespace

class RestlessThumb : public StageTest, public testing::WithParamInterface<int> {
  public:
    void expectNothingStuck() {
        EXPECT_THAT(game->exceptions, testing::IsEmpty());
        EXPECT_EQ(UILoading::Counter(0) + UILoading::Counter(1), 0);
        EXPECT_FALSE(ServerAPI::IsDoingAPI());
        EXPECT_EQ(engine::time().timeScale(), 1);
    }

    // By type and number, without the empty places at the end.
    using Places = std::map<std::string, std::vector<std::string>>;
    static void note(Places& all, const Team& team) {
        auto& held = all[team.GetTeamType() + std::to_string(team.id)];
        for (const auto& places : {team.member, team.memoryCard}) {
            held.insert(held.end(), places.begin(), places.end());
            while (!held.empty() && held.back().empty()) held.pop_back();
        }
    }

    // Without a fetch of its own: whatever was lost on the way, the client has caught up.
    void expectWhatTheServerHas() {
        const ClientData& data = ClientData::instance();
        const server::Player stored = serversPlayer();
        EXPECT_EQ(engine::writeJson(data.myItems), engine::writeJson(stored.item));
        EXPECT_EQ(engine::writeJson(data.myCards), engine::writeJson(stored.card));
        Places own, servers;
        for (const auto& team : data.myTeams) note(own, *team);
        for (const Team& team : stored.team) note(servers, team);
        EXPECT_EQ(own, servers);
    }
};

// Even seeds meet the server's faults.
TEST_P(RestlessThumb, LeavesNothingThrownOrStuck) {
    constexpr int stretch = 50;
    const int touches = std::getenv("TOUCHES") ? std::stoi(std::getenv("TOUCHES")) : stretch;
    startInHub(veteran());
    allow("Cannot find gacha info");  // a ferry that sails only once has been drawn from
    Thumb thumb(*game, server, GetParam());
    thumb.meetsFaults = GetParam() % 2 == 0;
    for (int done = 0; done < touches && !HasFailure(); done += stretch) {
        try {
            thumb.play(stretch);
            game->wait(2);
            if (std::getenv("FLAWS"))
                game->snapshot("thumb-" + std::to_string(GetParam()) + "-" + std::to_string(done));
            thumb.comeHome();
            expectNothingStuck();
            expectWhatTheServerHas();
        } catch (const std::exception& trouble) {
            ADD_FAILURE() << trouble.what();
            game->snapshot("thumb-" + std::to_string(GetParam()) + "-stuck");
        }
    }
    EXPECT_FALSE(HasFailure()) << "seed " << GetParam() << ", after:\n" << thumb.lastTouches();
}

INSTANTIATE_TEST_SUITE_P(Seed, RestlessThumb, testing::ValuesIn(seeds()), testing::PrintToStringParamName());
