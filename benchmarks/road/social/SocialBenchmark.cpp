// Long lists of tasks, friends and chat lines, each in its real screen.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "game/lobby/LobbyMode.h"
#include "game/masterdata/features/TaskData.h"
#include "game/social/chat/UIChatPanel.h"
#include "game/social/players/PlayerList.h"
#include "game/social/players/UISocialCard.h"
#include "game/ui/cards/UISortNFilterHint.h"
#include "game/ui/cards/UITab.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

struct OpenScreen {
    explicit OpenScreen(const std::string& button) {
        game.startInHub(Visit::veteran());
        game.tap(button);
        game.settle();
    }

    // Declared before the game, so the server is up before the game starts and outlives it when
    // the screen is destroyed.
    const ServerProcess server;
    Visit game;
};

// Every tenth task is a daily one.
void TaskTab(benchmark::State& state) {
    OpenScreen screen("Navigation/Tasks");
    std::string table = "[";
    std::vector<TaskProgress>& progress = ClientData::instance().myTask;
    progress.clear();
    // 300 tasks give 30 daily ones, and 3,000 give 300.
    for (int id = 1; id <= state.range(0); ++id) {
        table += fmt::format(
            R"({{"id":{0},"order":{0},"type":"{1}","condition":"battle","amount":2,"name":{{"en":"Task"}},
                                 "info":{{"en":"Win."}},"gift_id_1":10003,"gift_amount_1":5}},)",
            id, id % 10 == 0 ? "daily" : "weekly");
        progress.emplace_back().id = id;
        // Counts run 1, 2, 0 against the amount of 2, so a third of the tasks have reached it.
        progress.back().count = id % 3;
    }
    // Each row ends in a comma, and the last comma becomes the closing bracket. With no rows this
    // would overwrite the opening one.
    table.back() = ']';
    TaskData::SetDataInfo(table);
    // Looked up once, outside the timed loop. Calling it directly leaves out the cost of a tap.
    const engine::Handler<> list = screen.game.get("Tabs").get<UITab>()->okCB;
    for (auto _ : state) {
        list();
        screen.game.step(2);
    }
}
// Limit: a tab of 300 tasks out of 3,000 against 30 out of 300 = TaskTab/3000 : TaskTab/300 < 15
BENCHMARK(TaskTab)->Arg(300)->Arg(3000)->Iterations(500)->Unit(benchmark::kMillisecond);

// All rows are made anew.
void HundredFriends(benchmark::State& state) {
    OpenScreen screen("Features/Friends");
    ClientData& data = ClientData::instance();
    const Players friends = data.GetPlayerInfoByType("mylist");
    // Needs at least one friend to copy. Starting from 3, twin 3 copies friend 0, twin 4 friend 1,
    // and so on up to 100.
    for (size_t i = friends.size(); i < 100; ++i) {
        auto twin = std::make_shared<PlayerData>(*friends[i % friends.size()]);
        // The copied player still points to the original's profile; without its own, the new UID
        // would rename the original as well.
        twin->profile = std::make_shared<UserInfo>(*twin->profile);
        twin->profile->UID = fmt::format("twin{}", i);
        data.playerProfile[twin->profile->UID] = twin;
        data.socialList["mylist"].push_back(twin->profile->UID);
    }
    for (auto _ : state) {
        // Emptying the list and the two frames after it aren't timed, only the refilling.
        state.PauseTiming();
        screen.game.get("List/View").get<BaseScrollView>()->Clear();
        screen.game.step(2);
        state.ResumeTiming();
        screen.game.get("SortBar").get<UISortNFilterHint>()->okCB();
        screen.game.step(2);
    }
}
// Limit: 100 friends filled and laid out = HundredFriends < 30 ms
BENCHMARK(HundredFriends)->Iterations(10)->Unit(benchmark::kMillisecond);

// What the view does with the reply of a poll.
void ChatLineAfter(benchmark::State& state) {
    OpenScreen screen("Rail/Chat");
    UIChatPanel& chat = *LobbyMode::instance()->GetUIByConfig("2_lobby_socialChat")->get<UIChatPanel>();
    chat.SetAutoUpdateChat(false);
    // A copy to make new lines from, so the log must already hold one.
    ChatLog line = WorldChatLog::global_chatLog().Lines().back();
    const auto arrive = [&](int count) {
        for (int i = 0; i < count; ++i) {
            // Captured by reference, so the IDs go on rising from one call to the next and no two
            // added lines share one.
            ++line.talkID;
            WorldChatLog::global_chatLog().Add({line});
        }
        chat.start(chat.ShowList({}));
        screen.game.step(3);
    };
    // Untimed filling in batches of 50: 2 calls for 100 lines, 200 for 10,000. The 100 timed
    // passes then add one line each.
    for (int lines = 0; lines < state.range(0); lines += 50) arrive(50);
    for (auto _ : state) arrive(1);
}
// Limit: a chat line after 10,000 against one after 100 = ChatLineAfter/10000 : ChatLineAfter/100 < 1.5
BENCHMARK(ChatLineAfter)->Arg(100)->Arg(10000)->Iterations(100)->Unit(benchmark::kMicrosecond);

}  // namespace
