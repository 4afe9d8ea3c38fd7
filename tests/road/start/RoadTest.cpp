// The client's road over real HTTP to the stand-in server, in fair weather and with all that the server can
// do wrong.
#include "tests/stage/Road.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <malloc.h>

#include "engine/base/Files.h"
#include "game/net/UICaptcha.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Fault = ServerProcess::Fault;
using Kind = Fault::Kind;

ClientData& data() {
    return ClientData::instance();
}

// A client that can be ended and started again while its server and its device folder live on.
// Whatever a test finds after startClient therefore comes from the files or from the server.
class OnTheRoad : public testing::Test {
  public:
    OnTheRoad() { startClient(); }
    ~OnTheRoad() override { ClientData::Reset(); }

    // Ends the running one in the middle of whatever it does; only its files are left.
    void startClient() {
        // The road refers to the stage, so it has to go before emplace destroys the old stage and
        // builds the next one on the same folder.
        road.reset();
        stage.emplace(StageOptions{.dataFolder = device.path});
        road.emplace(*stage);
    }

    // The residents of the world have accounts too.
    int64_t accountsMadeByLogins() {
        const std::filesystem::path players = server.playerFile(uid()).parent_path();
        engine::Dictionary<std::string, engine::JsonValue::Members> residents;
        engine::readJson(engine::readText(players.parent_path() / "residents.json").value_or(""), residents);
        // Each entry of the folder counts as one account. With 31 entries and 30 residents the
        // result is 1.
        return std::distance(std::filesystem::directory_iterator(players), {}) -
               std::ssize(residents["pointsByUID"]);
    }

    // Stops just short of the login, so that a test can send Login itself and meet the fault it
    // has ordered.
    void walkToLogin() {
        road->start();
        road->findServer();
        road->loadTables();
        road->logInAtPlatform();
    }
    void logInAgain() {
        // Goes back to the title within the same process. findServer is not repeated here, so what
        // it had learnt is carried over the restart by hand.
        const auto clientInfo = data().clientInfo;
        road->start();
        data().clientInfo = clientInfo;
        road->logIn();
        road->createAvatar();
        road->fetchUserData();
    }

    // What the step has failed with, or "".
    static std::string failureOf(const std::function<void()>& step) {
        // Only the road's own failures become text; any other exception still ends the test.
        try {
            step();
            return "";
        } catch (const Road::Failure& failure) {
            return failure.what();
        }
    }

    void awaitRequest(const std::string& command) {
        // A failed ASSERT leaves just this helper, not the test that called it.
        ASSERT_TRUE(stage->waitUntil([&] { return server.count(command) > 0; }));
    }
    static int experience() { return data().myProfile->experience; }
    static std::vector<std::string> team() { return data().GetTeam("normal", 0)->member; }
    static std::string uid() { return data().myLocalDataCache->seqID; }

    // Server and folder are declared before stage and road, so they outlive every client that uses
    // them.
    ServerProcess server;
    TemporaryFolder device;
    std::optional<GameStage> stage;
    std::optional<Road> road;
};

TEST_F(OnTheRoad, ANewPlayerWinsABattleAndKeepsAllOfItWhenBothSidesAreKilled) {
    road->walkToLobby();
    const auto firstTeam = team();
    road->editTeam();
    road->enterBattle();
    road->reportBattle(BATTLE_RESULT::WIN);
    EXPECT_THAT(stage->errors, IsEmpty());
    EXPECT_NE(team(), firstTeam);
    EXPECT_GT(experience(), 0);
    EXPECT_TRUE(data().IsPassedBattle(BattleDataCache::areaID, BattleDataCache::questID));

    // What the client has been told is done. Everything in this tuple must survive the end of both
    // processes.
    const auto acknowledged = std::tuple(uid(), team(), experience());
    server.kill();
    server.start();
    startClient();
    road->walkToLobby();
    EXPECT_EQ(std::tuple(uid(), team(), experience()), acknowledged);
    // Counts only what came after the restart: the player is known, so no avatar is made, and the
    // tables are on the device, so they are not downloaded again.
    EXPECT_EQ(server.count("CreateAvatar") + server.count("clientData.zip"), 0);
}

TEST_F(OnTheRoad, ABattleIsPaidOnceWhateverHappensToItsReport) {
    // One fault and the failure it should lead to. The command name stays empty in the table and
    // is filled in by the loop.
    struct Case {
        Fault fault;
        std::string failure;  // "": the client gets over it by itself
    };
    const Case cases[] = {
        {{.at = "", .kind = Kind::Empty, .times = 3}, ""},
        {{.at = "", .kind = Kind::Unreadable}, ""},
        {{.at = "", .kind = Kind::Error, .text = "401", .times = 2}, ""},
        {{.at = "", .kind = Kind::Delay, .number = 50}, ""},
        {{.at = "", .kind = Kind::Error, .text = "-7"}, "-7"},
        {{.at = "", .kind = Kind::Status, .number = 500}, "error_connectFail"},
        {{.at = "", .kind = Kind::Maintenance}, "refused"},
        // The transport itself tries again when a connection that it had kept is closed.
        {{.at = "", .kind = Kind::Close, .times = 9}, "error_connectFail"},
    };
    road->walkToLobby();
    // Measures a battle by the experience fetched from the server afterwards, so a gain that
    // exists only in the client would not count.
    const auto gainOf = [&](const std::function<void()>& report) {
        const int before = experience();
        road->enterBattle();
        report();
        road->fetchUserData();
        return experience() - before;
    };
    const auto win = [&] { road->reportBattle(BATTLE_RESULT::WIN); };
    // The initialisers run from left to right. The first win brings more than later ones, so the
    // second serves as the yardstick for all that follow.
    const int firstGain = gainOf(win), gain = gainOf(win);
    ASSERT_GT(gain, 0);
    EXPECT_GT(firstGain, gain);

    // Eight faults, each once before the server has booked the battle and once after, make sixteen
    // battles. The second half is where a resend could be paid twice.
    for (const bool afterWork : {false, true})
        for (Case tried : cases) {
            SCOPED_TRACE(tried.fault.kindName() + tried.fault.text + (afterWork ? " after the work" : ""));
            tried.fault.at = "ExitBattle";
            tried.fault.afterWork = afterWork;
            server.order({.clear = true, .faults = {tried.fault}});
            EXPECT_EQ(gain, gainOf([&] {
                          const std::string failure =
                              failureOf([&] { road->reportBattle(BATTLE_RESULT::WIN); });
                          const auto tokens = server.tokens("ExitBattle");
                          // All attempts at one report must carry the same token, whichever of
                          // them the server has already worked through.
                          EXPECT_THAT(tokens, testing::Each(tokens.at(0)));
                          // Every text contains the empty string, so this line alone would let an
                          // unexpected failure pass where none is listed. The next line catches
                          // that.
                          EXPECT_THAT(failure, HasSubstr(tried.failure));
                          EXPECT_EQ(failure.empty(), tried.failure.empty()) << failure;
                          server.clear();
                          // When the client has given up, the player reports the same battle
                          // again. The gain must still be that of one win, even if the first
                          // report had been booked before its answer was lost.
                          if (!failure.empty()) win();
                      }));
        }
}

TEST_F(OnTheRoad, MemoryDoesNotGrowHoweverLongTheFaultsLast) {
    constexpr int run = 100;
    constexpr int slack = 40'000;  // the allocator counts what it keeps at hand as used
    road->walkToLobby();
    // Taken while the last of the calls still waits, since what its attempts pile up would go with it.
    const auto heapAfter = [&](int times, Fault fault) {
        // The ordered faults meet the first attempts, and the silence then holds the next one.
        // With times = 5 the sixth request is the one left waiting while the heap is measured.
        fault.at = "GetGiftList";
        fault.times = times;
        server.order({.clear = true, .faults = {fault, {.at = fault.at, .kind = Kind::Silence}}});
        // The callback refers to itself, so every outcome sends the command anew and the chain
        // ends only at the silent request.
        ServerAPI::callback_sro askAgain = [&](const auto&) { ServerAPI::GetGiftList(askAgain); };
        ServerAPI::GetGiftList(askAgain);
        EXPECT_TRUE(stage->waitUntil([&] {
            engine::Runtime::current().step(8);  // the longest pause before a resend
            // Each failure logs errors, and a growing list of them would be counted as growth of
            // the client.
            stage->errors.clear();
            return server.count(fault.at) > times;
        }));
        const size_t heap = mallinfo2().uordblks;
        // askAgain is a local captured by reference, so no call that could still use it may
        // outlive this function.
        ServerAPI::AbandonCalls();
        stage->step();
        // Signed, because the heap after the long run may be smaller than after the short one and
        // the difference must not wrap around.
        return static_cast<int64_t>(heap);
    };
    const Fault faults[] = {{.at = "", .kind = Kind::Empty},
                            {.at = "", .kind = Kind::Error, .text = "401"},
                            {.at = "", .kind = Kind::Status, .number = 500}};
    heapAfter(run, faults[1]);  // the JSON reader keeps room for the longest list of requests
    for (const Fault& fault : faults) {
        const int64_t before = heapAfter(5, fault);
        // Compares 100 faults with 5. The 95 extra ones may cost less than 40,000 bytes together,
        // about 421 each, so even a small leftover per attempt shows.
        EXPECT_LT(heapAfter(run, fault) - before, slack) << fault.kindName();
    }
}

TEST_F(OnTheRoad, LostAnswersOnTheWayInMakeOneAccount) {
    server.play({.at = "domain-proxy", .kind = Kind::Close, .times = 2});
    server.play({.at = "/config/", .kind = Kind::Unreadable});
    server.play({.at = "clientData.zip", .kind = Kind::Status, .number = 503});
    // These commands are carried out and only then lose their answers, twice each. Login and
    // CreateAvatar thus reach the server again after it has already done the work, and must not do
    // it anew.
    for (const char* command :
         {"GetClientInfo", "GetClientDataMD5", "CreateSession", "Login", "CreateAvatar", "GetUserData"})
        server.play({.at = command, .kind = Kind::Empty, .times = 2, .afterWork = true});
    road->walkToLobby();

    EXPECT_EQ(accountsMadeByLogins(), 1);
    EXPECT_EQ(data().myProfile->UID, uid());
}

TEST_F(OnTheRoad, AClientKilledBeforeItHearsOfItsAccountFindsItAgain) {
    walkToLogin();
    // The server makes the account but never says so, which leaves the client without the answer
    // when it is ended.
    server.play({.at = "Login", .kind = Kind::Silence, .afterWork = true});
    ServerAPI::Login("", nullptr);
    awaitRequest("Login");
    startClient();
    server.clear();

    // The new client has only the files of the old one to go by. A count of 2 would mean that it
    // had registered as somebody new.
    road->walkToLobby();
    EXPECT_EQ(accountsMadeByLogins(), 1);
}

TEST_F(OnTheRoad, NoFailedLoginCostsTheIdentity) {
    road->walkToLobby();
    const std::string first = uid();
    // Failures of both steps of the way in: those the server words itself, those of HTTP and those
    // of the captcha. The high count for 401 at Login outlasts the client's own repeats.
    const Fault faults[] = {{.at = "Login", .kind = Kind::Error, .text = "800"},
                            {.at = "Login", .kind = Kind::Refusal, .text = "No", .number = -3},
                            {.at = "Login", .kind = Kind::Maintenance},
                            {.at = "Login", .kind = Kind::Error, .text = "401", .times = 99},
                            {.at = "CreateSession", .kind = Kind::Maintenance},
                            {.at = "CreateSession", .kind = Kind::Error, .text = "401"},
                            {.at = "CreateSession", .kind = Kind::Status, .number = 502},
                            {.at = "CreateSession", .kind = Kind::Captcha, .text = "NotPass"},
                            {.at = "CreateSession", .kind = Kind::Captcha, .text = "Expire"}};
    for (const Fault& fault : faults) {
        server.play(fault);
        const std::string failure = failureOf([&] { road->logIn(); });
        // The login must report its failure. "no answer" would mean that the road had waited in
        // vain for a callback.
        EXPECT_THAT(failure, testing::AllOf(HasSubstr("Login"), testing::Not(HasSubstr("no answer"))));
        server.clear();
        logInAgain();
        // Whatever went wrong, the next login has to lead to the same player and not to a fresh
        // one.
        EXPECT_EQ(data().myProfile->UID, first) << failure;
    }
    // Four of the nine faults force a new login, listed in the order in which they were played.
    // NotPass appears as CaptchaFail and Expire as CaptchaExpire.
    EXPECT_THAT(road->forcedReLogins, ElementsAre("800", "502", "CaptchaFail", "CaptchaExpire"));
}

TEST_F(OnTheRoad, APlayerGoesOnWhereTheServerWasKilled) {
    road->walkToLobby();
    road->enterBattle();
    server.kill();
    EXPECT_THAT(failureOf([&] { road->reportBattle(BATTLE_RESULT::WIN); }), HasSubstr("error_connectFail"));

    server.start();
    // The battle was entered before the kill and is reported without being entered again, so the
    // server must have kept it.
    road->reportBattle(BATTLE_RESULT::WIN);
    EXPECT_GT(experience(), 0);
    // No login since the restart: the session, too, has survived the server's end.
    EXPECT_EQ(server.count("Login"), 0);
}

TEST_F(OnTheRoad, ASilentServerHoldsUpOnlyThatCommandAndOnlyUntilTheTitle) {
    road->walkToLobby();
    road->enterBattle();
    server.play({.at = "ExitBattle", .kind = Kind::Silence});
    // This report belongs to the state before the return to the title, so its callback must not
    // run, however the request ends.
    ServerAPI::ExitBattle(
        [](const ServerResponseObject&) { ADD_FAILURE() << "called back for the old state"; });
    awaitRequest("ExitBattle");
    // Another command gets through while the report still hangs, which the next line confirms.
    road->editTeam();
    EXPECT_TRUE(ServerAPI::IsDoingAPI());

    // Going through the title drops the waiting report; otherwise the new battle's report below
    // would find its command still busy.
    logInAgain();
    road->enterBattle();
    server.clear();
    road->reportBattle(BATTLE_RESULT::LOSE);
}

TEST_F(OnTheRoad, APlayerSolvesTheCaptchaWithAFinger) {
    walkToLogin();
    stage->openTemplate("builtin:UI/UICaptcha");
    server.play({.at = "CreateSession", .kind = Kind::Captcha, .text = "120"});
    std::optional<ServerResponseObject> outcome;
    ServerAPI::Login("", [&](const ServerResponseObject& response) { outcome = response; });
    ASSERT_TRUE(stage->waitUntil(UICaptcha::IsOpen));
    stage->step(2);
    stage->snapshot("captcha");
    EXPECT_FALSE(stage->find("Toast"));

    // The slider has not been moved, so this first answer is wrong and uses up one of three tries.
    stage->press("Root/OK");
    ASSERT_TRUE(stage->waitUntil([&] { return stage->shows("1/3"); }));
    stage->wait(0.4);
    stage->snapshot("captcha-wrong");

    // 54 / 450 * 1000 gives 120 units, the very text of the captcha ordered above.
    stage->drag("Root/Slider", {54, 0});  // from the middle of a way of 450 pixels for 1000 units
    stage->snapshot("captcha-solved");
    stage->press("Root/OK");
    ASSERT_TRUE(stage->waitUntil([&] { return outcome.has_value(); }));
    EXPECT_FALSE(outcome->IsFailed);
    EXPECT_THAT(stage->errors, IsEmpty());
}

}  // namespace
