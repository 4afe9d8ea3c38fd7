/*
 * Plays lost, refused and slow answers to commands and checks when the caller is called back and
 * when the user data is fetched anew. The fixture's hooks write merges, refreshes and callbacks
 * into one list, so the order of these events can be compared directly. A lost command in the
 * lobby runs through a fetch, its merge and a refresh before the callback, whereas a refused one
 * is called back at once. Answers are scripted before the command is sent, and frames are then run
 * until the expected event appears.
 */
#include "tests/game/net/NetTest.h"

namespace {

using namespace ServerAPI;
using Server = ScriptedServer;

class CatchUpTest : public NetTest {
  public:
    CatchUpTest() {
        netHooks.lobby.IsInLobby = [this] { return isInLobby; };
        // Failed fetches are left out of the list but still reported as failed, which is what
        // keeps the catch-up trying.
        netHooks.merge.UserData = [this](const ServerResponseObject& response, bool, const auto& ended) {
            if (!response.IsFailed) seen.push_back("merged " + response.Result);
            ended(response.IsFailed, 0, "");
        };
        netHooks.catchingUp.HoldTouches = [this] {
            ++holds;
            // The pointer owns nothing: its deleter merely counts down, so holds is the number of
            // handles still alive.
            return std::shared_ptr<void>(this, [this](void*) { --holds; });
        };
        netHooks.catchingUp.OfferTitle = [this](const auto& answer) { leave = answer; };
        netHooks.catchingUp.RefreshQuotes = [this] { seen.push_back("refreshed"); };
        note = [this](const ServerResponseObject&) { seen.push_back("called back"); };
    }

    // Clears the list first, so it afterwards holds just what this purchase caused, up to its
    // callback.
    void buyUntilCalledBack() {
        seen.clear();
        BuyGoods(1, 2, 3, note);
        runUntil([&] { return !seen.empty() && seen.back() == "called back"; });
    }

    bool isInLobby = true;
    int holds = 0;
    std::vector<std::string> seen;
    std::function<void()> leave;
};

TEST_F(CatchUpTest, HoweverAnAnswerIsLostTheScreenHearsOfItAfterTheCatchUp) {
    const std::vector<std::vector<Server::Answer>> losses = {
        {Server::status(500)},
        {Server::reply("")},
        {Server::reply("null")},
        {Server::reply("{")},
        {Server::body("<html>"), Server::reply(R"({"errorCode":-1})")},  // refused when it was sent again
    };
    for (const auto& loss : losses) {
        SCOPED_TRACE(loss[0].text);
        server.answer("BuyGoods", loss);
        // Code 1 differs from the server's default reply of 0, which proves that the merged data
        // came from this fetch.
        server.answer("GetUserData", {Server::reply(R"({"errorCode":1})")});
        buyUntilCalledBack();
        EXPECT_THAT(seen, ElementsAre(R"(merged {"errorCode":1})", "refreshed", "called back"));
        EXPECT_EQ(holds, 0);
    }
    // The last post is the fetch of the last catch-up, and its parameters must name these
    // collections.
    for (const char* name :
         {"Team", "Expedition", "Farming", "BattleProgress", "Shop", "KnightData", "Task", "Gift", "Cashier"})
        EXPECT_THAT(server.posts().back().param, HasSubstr(name));

    // Neither a refused purchase nor a lost query starts a catch-up. The ten extra frames would
    // let an unwanted merge or refresh show up in the list.
    server.answer("BuyGoods", {Server::reply(R"({"errorCode":-1})")});
    buyUntilCalledBack();
    server.answer("GetShopList", {Server::status(500)});
    GetShopList(note);
    runUntil([&] { return seen.size() == 2; });
    runFrames(10);
    EXPECT_THAT(seen, ElementsAre("called back", "called back"));
}

TEST_F(CatchUpTest, AfterAMaintenanceNoticeTheNextFetchBringsWhatTheCommandMayHaveChanged) {
    server.answer("BuyGoods", {Server::reply(R"({"errorCode":-1,"result":"伺服器維護中"})")});
    buyUntilCalledBack();
    GetUserData({}, false, false, nullptr);
    awaitPosts(2);
    EXPECT_THAT(server.posts().back().param, HasSubstr("Expedition"));
}

TEST_F(CatchUpTest, ARefusalIsOneWhateverElseIsSentAgainMeanwhile) {
    server.hold("BuyGoods");
    server.answer("BuyGoods", {Server::reply(R"({"errorCode":-1})")});
    // The empty body makes the query go out a second time, hence three posts before the held
    // refusal is released.
    server.answer("GetShopList", {Server::body("")});
    BuyGoods(1, 2, 3, [this](const ServerResponseObject& response) {
        seen.push_back(response.IsFailed ? "lost" : "refused");
    });
    GetShopList(nullptr);
    awaitPosts(3);
    server.release();
    runUntil([&] { return !seen.empty(); });
    EXPECT_THAT(seen, ElementsAre("refused"));
}

TEST_F(CatchUpTest, WhileTheFetchIsLostTooThePlayerGoesOnTryingOrLeavesForTheTitle) {
    // Four failures suffice for the title to be offered. Once they are used up, the server's
    // default reply lets the catch-up succeed.
    const std::vector<Server::Answer> dead(4, Server::status(500));
    server.answer("BuyGoods", {dead[0]});
    server.answer("GetUserData", dead);
    BuyGoods(1, 2, 3, note);
    runUntil([&] { return leave != nullptr; }, 0.5);
    EXPECT_EQ(holds, 1);
    EXPECT_THAT(seen, IsEmpty());
    // Dropping the answer without calling it must not stop the retries.
    leave = nullptr;  // "Try again", or another dialog has taken its place
    runUntil([&] { return !seen.empty() && seen.back() == "called back"; }, 0.5);

    server.answer("BuyGoods", {dead[0]});
    server.answer("GetUserData", dead);
    seen.clear();
    BuyGoods(1, 2, 3, note);
    runUntil([&] { return leave != nullptr; }, 0.5);
    // Leaves for the title. The hook is emptied before the call, and the purchase must never be
    // called back, even in the frames that follow.
    std::exchange(leave, nullptr)();
    runUntil([&] { return !scenes.empty(); });
    isInLobby = false;
    runFrames(5);
    EXPECT_THAT(scenes, ElementsAre("title"));
    EXPECT_THAT(seen, IsEmpty());
    EXPECT_EQ(holds, 0);
}

TEST_F(CatchUpTest, ABattleHearsOfItAtOnceAndTheLobbyCatchesUp) {
    isInLobby = false;
    server.answer("ExitBattle", {Server::status(500)});
    ExitBattle(note);
    runUntil([&] { return !seen.empty(); });
    // Outside the lobby these frames must bring no fetch; it follows when the player is back.
    runFrames(10);
    EXPECT_THAT(seen, ElementsAre("called back"));
    isInLobby = true;
    runUntil([&] { return seen.back() == "refreshed"; });
}

TEST_F(CatchUpTest, ASlowFetchDoesNotOverwriteANewerReply) {
    server.hold("GetUserData");
    server.answer("GetUserData", {Server::reply(R"({"errorCode":1})"), Server::reply(R"({"errorCode":2})")});
    GetUserData({"Item"}, false, false, [&] { seen.push_back("fetched"); });
    // The fetch has to reach the server before the purchase is sent, otherwise its answer would
    // not be the older one.
    awaitPosts(1);
    buyUntilCalledBack();
    server.release();
    runUntil([&] { return seen.back() == "fetched"; });
    // The held fetch already had answer 1 assigned. That answer is dropped as outdated, and the
    // data is fetched again, which gives 2.
    EXPECT_THAT(seen, ElementsAre("called back", R"(merged {"errorCode":2})", "fetched"));
}

}  // namespace
