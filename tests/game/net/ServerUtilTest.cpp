/*
 * Runs the game's server calls against a scripted server, one frame loop at a time, and checks
 * what was posted, what the callback received and which scene was asked for. A test queues answers
 * per command or holds them back, issues a call, then runs frames until a post, an outcome or an
 * idle state shows up. Commands with no queued answer get a successful default. The suite names
 * are aliases of one fixture, so calls, sessions and the server clock are tested from the same
 * starting state, with session "s0" in place.
 */
#include "engine/base/Settings.h"
#include "engine/base/Text.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/net/StartNet.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/net/apidata/UseItemCache.h"
#include "tests/game/net/NetTest.h"

namespace {

using Calls = NetTest;
using Sessions = NetTest;
using ServerClock = NetTest;
using Server = ScriptedServer;
using engine::DateTime;

// The outer object is an ordinary reply; its result is "@" followed by a second JSON object that
// maps language tags to texts. The backslashes are part of the raw string, since the inner quotes
// have to be escaped for the outer JSON.
const std::string notice = R"({"errorCode":-1,"result":"@{\"en\":\"Back soon\",\"tw\":\"伺服器維護中\"}"})";

// Gives the member names in the order the parsed object holds them, so a test can pin the order of
// parameters and not just their presence. The text must be a JSON object, because members() is
// dereferenced unchecked.
std::vector<std::string> KeysOf(const std::string& json) {
    engine::JsonValue value;
    engine::readJson(json, value);
    std::vector<std::string> keys;
    for (const auto& member : *value.members()) keys.push_back(member.first);
    return keys;
}

// The target has to outlive the routine, which writes through the pointer when it resumes. An
// optional around the digest separates "not answered yet" from "answered with an empty digest".
engine::Routine<> AskDigest(std::optional<LocalDatabase::Digest>* into) {
    *into = co_await LocalDatabase::GetClientDataMD5();
}

TEST_F(Calls, ACommandCarriesTheCommonParametersAndHeaders) {
    netHooks.platform.GetSDKAPIHeader = [] { return engine::HttpHeaders{{"tavrin-dadazaz", "abc"}}; };
    ServerAPI::UseCoupon("FREE", note);
    EXPECT_EQ(awaitOutcome().Result, R"({"errorCode":0})");

    const auto post = server.posts().at(0);
    EXPECT_EQ(post.sessionID, "s0");
    // ElementsAre pins the order too: the command's own parameter comes first, the common ones
    // follow, and the token closes the list.
    EXPECT_THAT(KeysOf(post.param), ElementsAre("code", "UID", "platform", "device_platform", "device_os",
                                                "game_version", "system_language", "symbol", "token"));
    EXPECT_EQ(post.value("platform"), "102");
    EXPECT_EQ(post.header("uid"), "u1");
    EXPECT_EQ(post.header("X-Parse-REST-API-Key"), engine::settings().text("server.rest_id"));
    EXPECT_EQ(post.header("tavrin-dadazaz"), "abc");
    EXPECT_EQ(post.header("captcha"), "(none)");
}

TEST_F(Calls, TheDigestOfTheTablesIsAskedForWithoutSessionOrIdentity) {
    // These globals are shared by the whole test program, so they are copied before StartNet and
    // put back at the end. Keep to EXPECT in between: a failing ASSERT would return early and
    // leave later tests with the changed hooks.
    const auto before = std::tuple(foundationHooks, masterDataHooks, LocalDatabase::GetClientDataMD5);
    StartNet();
    // The first request gets a digest and the second a maintenance notice, which has to come out
    // as a default Digest and still end the wait.
    server.answer("GetClientDataMD5", {Server::reply("0123abcd"), Server::error(Wire::EncodeNotice(notice))});
    for (const LocalDatabase::Digest& expected :
         {LocalDatabase::Digest("0123abcd"), LocalDatabase::Digest()}) {
        std::optional<LocalDatabase::Digest> digest;
        CoRoutineHub::GetInstance()->start(AskDigest(&digest));
        runUntil([&] { return digest.has_value(); });
        EXPECT_EQ(*digest, expected);
    }
    const auto post = server.posts().at(0);
    // Three fields in one check: the session ID adds nothing, while UID and the uid header each
    // read "none".
    EXPECT_EQ(post.sessionID + post.value("UID") + post.header("uid"), "nonenone");
    std::tie(foundationHooks, masterDataHooks, LocalDatabase::GetClientDataMD5) = before;
}

TEST_F(Calls, EachKindOfAnswerHasItsOutcome) {
    struct Case {
        Server::Answer answer;
        // Written as the flags that are set, a colon, then Result. A 500 sets IsFailed and
        // IsDisconnect, giving "failed disconnect:error_connectFail"; error 800 sets only
        // IsDuplicateLogin and opens scene "800", giving " 800:".
        std::string outcome;
        bool keepsSession = true;
    };
    // The same number means different things by its channel: HTTP status 404 is a lost connection
    // that keeps the session, whereas error text "404" forces a new login. An error text that is
    // no known code, as in the last row, passes as a plain success.
    const Case cases[] = {
        {Server::body("{}"), ":"},
        {Server::reply(""), ":"},
        {Server::body(R"({"code":141,"error":"-7"})"), "failed:-7"},
        {Server::status(500), "failed disconnect:error_connectFail"},
        {Server::status(404), "failed disconnect:error_connectFail"},
        {Server::body(R"({"result":"AAAA"})"), "failed:error_jsonParse", false},
        {Server::error("800"), " 800:", false},
        {Server::error("404"), " 404:", false},
        {Server::status(403), "failed 403:", false},
        {Server::error("伺服器維修中"), ":"},
    };
    for (const auto& [answer, expected, keepsSession] : cases) {
        // Some rows end the login, so each row starts from a stored session. The scenes are
        // cleared as well, because scenes.at(0) below must be the one this row caused; it is read
        // only when IsDuplicateLogin is set.
        storeSession();
        scenes.clear();
        server.answer("DonateKnight", {answer});
        ServerAPI::DonateKnight(note);
        const auto outcome = awaitOutcome();
        EXPECT_EQ(std::string(outcome.IsFailed ? "failed" : "") +
                      (outcome.IsDisconnect ? " disconnect" : "") +
                      (outcome.IsDuplicateLogin ? " " + scenes.at(0) : "") + ":" + outcome.Result,
                  expected);
        EXPECT_EQ(ServerUtil::IsLogin(), keepsSession) << expected;
    }
}

TEST_F(Calls, AMaintenanceNoticeIsAReplyInThePlayersLanguageWhereverItStands) {
    // The language ID is looked up by its tag, so the test doesn't depend on how the table numbers
    // its languages. It decides which text of the notice is picked.
    for (const auto& language : LangMaintainData::GetTable())
        if (language->tag == "en") ClientConfig::Set("system_language", language->id);
    const std::string encoded = Wire::EncodeNotice(notice);
    // Two commands times three places for the notice makes six logins: encoded in the error,
    // encoded in the result, and plain inside a regular reply.
    for (const std::string command : {"Login", "CreateSession"})
        for (const auto& answer : {Server::error(encoded), Server::body(R"({"result":")" + encoded + "\"}"),
                                   Server::reply(notice)}) {
            server.answer(command, {answer});
            ServerAPI::Login("", note);
            const auto outcome = awaitOutcome();
            EXPECT_TRUE(outcome.IsMaintenance);
            EXPECT_EQ(ServerAPI::ReadReply<APIData::Response>(outcome)->result, "Back soon");
            // The last command posted is the one that got the notice, so a notice in reply to
            // CreateSession ends the login before Login is ever sent.
            EXPECT_EQ(server.commands().back(), command);
        }
}

TEST_F(Calls, AResendSaysTheSameAfterGrowingPauses) {
    server.answer("UseItem", {Server::body(""), Server::body("<html>"), Server::body("null")});
    // The cache is filled for the call and cleared right after it. The resends must therefore
    // repeat the parameters captured at the call; building them anew would lose item 7.
    UseItemCache::stuffs = {Stuff(7, 2)};
    ServerAPI::UseItem("use", note);
    UseItemCache::Clear();
    // With game time standing still, the pauses can only end if they are measured in real time,
    // which runtime.step moves on.
    runtime.clock().setTimeScale(0);

    // Starts at one because the first failure is followed by a resend without a tested pause. The
    // loop then covers the second failure with its 0.5 seconds and the third with 1.0.
    int failures = 1;
    for (const double pause : {0.5, 1.0}) {
        ++failures;
        runUntil([&] { return std::ranges::count(log.kinds, engine::LogKind::Error) == failures; }, 0);
        // Stops just short of the pause: after 0.49 of 0.5 seconds, twenty frames that take no
        // time must leave two posts. The 0.02 added below brings it to 0.51 and lets the third go
        // out.
        runtime.step(pause - 0.01);
        runFrames(20, 0);
        EXPECT_THAT(server.posts(), SizeIs(failures));
        runtime.step(0.02);
    }
    EXPECT_FALSE(awaitOutcome().IsFailed);
    EXPECT_THAT(server.posts().at(0).param, HasSubstr(R"("id":7,"amount":2)"));
    // The whole parameter text is compared, token included, so the server can recognise the fourth
    // post as the same request as the first.
    EXPECT_EQ(server.posts().at(3).param, server.posts().at(0).param);
}

TEST_F(Calls, OfTheTransportsFailuresOnlyTheUnknownOneIsTriedAgain) {
    // Two unknown errors lead to two resends; the known one ends the call on its third post,
    // although a further attempt would have met the successful default.
    server.answer("BuyGoods",
                  {Server::transportError("Unknown Error"), Server::transportError("Unknown Error"),
                   Server::transportError("Known Error")});
    ServerAPI::BuyGoods(1, 2, 3, note);
    EXPECT_EQ(awaitOutcome().Result, "error_connectFail");
    ASSERT_THAT(server.posts(), SizeIs(3));
    EXPECT_EQ(server.posts()[2].param, server.posts()[0].param);
}

TEST_F(Calls, WhatACallbackHoldsIsLetGoHoweverTheCallEnds) {
    std::weak_ptr<void> overlay;
    // After this returns, the callback and its copies are the sole owners of hold. The weak
    // pointer expires exactly when the last copy is destroyed, which tells whether the net code
    // still keeps one.
    const auto holding = [&] {
        const auto hold = std::make_shared<char>();
        overlay = hold;
        return [hold](const ServerResponseObject&) {};
    };
    for (const auto& answer : {Server::reply("{}"), Server::status(500), Server::error("800")}) {
        server.answer("UseCoupon", {answer});
        ServerAPI::UseCoupon("FREE", holding());
        EXPECT_FALSE(overlay.expired());
        // This callback records no outcome, so the end of the call has to be read from IsDoingAPI.
        runUntil([] { return !ServerAPI::IsDoingAPI(); });
        EXPECT_TRUE(overlay.expired()) << answer.text;
    }

    server.hold("UseCoupon");
    ServerAPI::UseCoupon("FREE", holding());
    // Kept under its own name because the next holding() points overlay at a new object.
    const std::weak_ptr<void> ofAbandoned = overlay;
    // The first UseCoupon is still held at the server, so the second is refused on the spot. Its
    // callback must be gone as soon as the call returns, with no frame run.
    ServerAPI::UseCoupon("dropped at the gate", holding());
    EXPECT_TRUE(overlay.expired());
    ServerAPI::AbandonCalls();
    runFrames(1);
    EXPECT_TRUE(ofAbandoned.expired());
}

TEST_F(Calls, TheLogHoldsNothingToLogInWith) {
    // Every credential in this test is the same word, so a single search of the log finds a leak
    // from any of the five calls.
    netHooks.platform.GetPlatformAPIParam = [] {
        return NetHooks::Platform::Block{"tavrinParam", {{"token", "secret"}}};
    };
    netHooks.platform.GetAccount = [] { return NetHooks::Platform::Account{"secret", true, "secret"}; };
    ServerAPI::Login("secret", note);
    ServerAPI::UseTransferID("secret", note, "secret", "secret");
    ServerAPI::BindDeviceID("secret", "secret", note);
    ServerAPI::SDKFailedWarning("api", {}, note);
    ServerAPI::CashierForNivrosa("verify", "secret", note);
    runUntil([&] { return outcomes.size() == 5; });
    // The harmless parameter must be present. Without that half, a log that recorded nothing at
    // all would pass.
    EXPECT_THAT(engine::join(log.lines, "\n"),
                testing::AllOf(HasSubstr(R"(param:{"verify":"verify")"), Not(HasSubstr("secret"))));
}

TEST_F(Calls, WhatWasSentForAnEarlierClientStateComesToNothing) {
    server.hold("UseCoupon");
    server.hold("SetFlag");
    // Error 800 would normally end the login and open a scene. Released only after AbandonCalls,
    // it must do neither, which the empty scenes and IsLogin show below.
    server.answer("UseCoupon", {Server::error("800")});
    ServerAPI::UseCoupon("FREE", note);
    ServerAPI::SetFlag("sent", note);
    // Waits behind the first SetFlag, which is held, so two posts are all that go out.
    // CreateAvatar is called with no frame left before AbandonCalls and isn't posted either.
    ServerAPI::SetFlag("waits", note);
    awaitPosts(2);
    ServerAPI::CreateAvatar({}, "Ann", "Ann", note);

    ServerAPI::AbandonCalls();
    server.release();
    // Gives the released answers and anything still queued ample frames to surface before the
    // checks that nothing happened.
    runFrames(40);
    EXPECT_THAT(outcomes, IsEmpty());
    EXPECT_THAT(scenes, IsEmpty());
    EXPECT_THAT(server.posts(), SizeIs(2));
    EXPECT_TRUE(ServerUtil::IsLogin());
    EXPECT_FALSE(ServerAPI::IsDoingAPI());
}

TEST_F(Sessions, ALoginMakesItsOwn) {
    // Taking a number here uses it up, so the login's two requests carry the next two: if this
    // gives 5, CreateSession has 6 and Login has 7.
    const int token = ServerUtil::GenToken();
    ServerAPI::Login("", note);
    EXPECT_FALSE(awaitOutcome().IsFailed);

    const auto posts = server.posts();
    ASSERT_THAT(server.commands(), ElementsAre("CreateSession", "Login"));
    EXPECT_EQ(posts[0].sessionID + posts[0].value("system_language") + posts[0].value("captcha"), "(none)");
    EXPECT_EQ(posts[0].value("token"), std::to_string(token + 1));
    EXPECT_EQ(posts[1].value("token"), std::to_string(token + 2));
    EXPECT_EQ(posts[1].sessionID, "s1");
}

TEST_F(Sessions, OnlyTheFirstFetchAfterAnAccountSwitchMakesOne) {
    ServerUtil::transferAccountBySDK = true;
    // The counts are running totals. The first fetch posts CreateSession and GetUserData, making
    // two; the second adds only its own post, making three.
    for (size_t posts : {2, 3}) {
        ServerAPI::GetUserData({}, false, false, nullptr);
        awaitPosts(posts);
    }
    EXPECT_THAT(server.commands(), ElementsAre("CreateSession", "GetUserData", "GetUserData"));
}

TEST_F(Sessions, ACallGivesUpAfterElevenRenewalsWhateverElseIsSent) {
    // Twenty refusals are more than the twelve the call can use up, so the limit ends it and not a
    // default success.
    server.answer("GetShopList", std::vector(20, Server::error("401")));
    ServerAPI::GetShopList(note);
    // Six posts are three refused requests and three renewals. GetGiftList then succeeds midway,
    // and that success must not reset the count of the call that keeps failing.
    awaitPosts(6);
    ServerAPI::GetGiftList(nullptr);
    const auto outcome = awaitOutcome();
    EXPECT_TRUE(outcome.IsFailed);
    EXPECT_EQ(outcome.Result, R"({"errorCode":-1, "result":)" +
                                  engine::writeJson(Caption::Get("ui_retryTooManyTimes")) + "}");
    // One first attempt plus a resend after each of the eleven renewals makes twelve.
    EXPECT_EQ(std::ranges::count(server.commands(), "GetShopList"), 12);
    EXPECT_EQ(std::ranges::count(server.commands(), "CreateSession"), 11);
}

TEST_F(Sessions, OneRenewalServesEarlyAndLateRefusalsAndOldRepliesAreStillRead) {
    // GetShopList and GetGiftList are refused at once and share a renewal. GetCastle's refusal is
    // held until that renewal is over, so it needs just a resend with the new session.
    // GetExpedition's reply, also held, belongs to the old session and must still be readable.
    for (const char* command : {"GetShopList", "GetGiftList", "GetCastle"})
        server.answer(command, {Server::error("401")});
    server.hold("GetCastle");
    server.hold("GetExpedition");
    ServerAPI::GetCastle(note);
    ServerAPI::GetExpedition(note);
    ServerAPI::GetShopList(note);
    ServerAPI::GetGiftList(note);
    runUntil([&] { return outcomes.size() == 2; });
    server.release();

    for (int i = 0; i < 4; ++i) EXPECT_EQ(awaitOutcome().Result, R"({"errorCode":0})");
    EXPECT_EQ(std::ranges::count(server.commands(), "CreateSession"), 1);
    // The refused GetCastle goes out last and carries "s1", the renewed session.
    EXPECT_EQ(server.posts().back().command + server.posts().back().sessionID, "GetCastles1");
}

TEST_F(Sessions, AFailedCreationEndsTheCommand) {
    // Session and key must both be filled. A session of "DoCaptcha" is a marker instead, and the
    // second field then says what to do: "NotPass" and "Expire" open a scene and leave Result
    // empty.
    const std::pair<Server::Answer, std::string> cases[] = {
        {Server::error("401"), "401"},
        {Server::status(500), "error_connectFail"},
        {Server::body("{}"), ""},
        {Server::body(Wire::WriteSession("", "key")), "error_jsonParse"},
        {Server::body(Wire::WriteSession("s1", "")), "error_jsonParse"},
        {Server::body(Wire::WriteSession("DoCaptcha", "NotPass")), ""},
        {Server::body(Wire::WriteSession("DoCaptcha", "Expire")), ""}};
    for (const auto& [answer, result] : cases) {
        server.answer("CreateSession", {answer});
        ServerAPI::Login("", note);
        const auto outcome = awaitOutcome();
        EXPECT_TRUE(outcome.IsFailed && !ServerUtil::IsLogin()) << answer.text;
        EXPECT_EQ(outcome.Result, result);
    }
    // Login itself was never sent, and the refusal 401 didn't make the creation renew itself.
    EXPECT_THAT(server.commands(), testing::Each("CreateSession"));
    EXPECT_THAT(scenes, ElementsAre("CaptchaFail", "CaptchaExpire"));
}

TEST_F(Sessions, AReLoginForcedDuringARenewalStopsTheCommand) {
    server.answer("UseCoupon", {Server::error("401")});
    server.answer("CreateSession", {Server::error("800")});
    ServerAPI::UseCoupon("FREE", note);
    // The callback is never called here, so waiting for an outcome would not end; the idle state
    // is the sign that the command was dropped.
    runUntil([] { return !ServerAPI::IsDoingAPI(); });
    EXPECT_THAT(outcomes, IsEmpty());
    EXPECT_THAT(scenes, ElementsAre("800"));
}

TEST_F(ServerClock, RunsWithRealTimeUntilItIsStaleAndThenAsksOnce) {
    const DateTime synchronised = DateTime::fromUnixSeconds(noon / 1000);
    // 1800 seconds is the last moment at which the clock still adds the elapsed time. One second
    // later it falls back to the bare synchronised time until an answer arrives.
    runtime.clock().setRealTime(1800);
    EXPECT_EQ(ServerUtil::serverTime(), synchronised.addSeconds(1800));

    // Four unusable answers come before a good one, and even error 800 is only retried here. The
    // time sent is two hours ahead in milliseconds, hence 7200 seconds below.
    server.answer("GetServerTime", {Server::status(500), Server::reply(""),
                                    Server::reply(R"({"timeTicks":0})"), Server::error("800"),
                                    Server::reply(fmt::format(R"({{"timeTicks":{}}})", noon + 7'200'000))});
    runtime.clock().setRealTime(1801);
    EXPECT_EQ(ServerUtil::serverTime(), synchronised);
    runUntil([&] { return ServerUtil::serverTime() != synchronised; });
    EXPECT_EQ(ServerUtil::serverTime(), synchronised.addSeconds(7200));
    // serverTime is called on every pass of the wait above, yet there are five posts for five
    // answers: a request under way isn't started twice.
    EXPECT_THAT(server.posts(), SizeIs(5));
    EXPECT_GE(engine::time().realTime(), 1801 + 0.5 + 1 + 8);  // the pauses
}

TEST_F(ServerClock, AnyReplyWithATimeSetsIt) {
    // Reading a reply has a side effect: its timeTicks, 86,400,000 milliseconds, sets the clock to
    // 86,400 seconds. The zero that follows is taken as "no time" and leaves it alone.
    ServerAPI::ReadReply<APIData::EnterBattleResult>(
        ServerResponseObject::Reply(R"({"timeTicks":86400000})"));
    ServerUtil::GetServerTimeCB(R"({"timeTicks":0})");
    EXPECT_EQ(ServerUtil::serverTime().unixSeconds(), 86400);
}

TEST_F(ServerClock, DaysChangeAtMidnightOfTheGamesZone) {
    const auto crosses = [](const char* from, const char* to) {
        return ServerUtil::isCrossDays(*engine::parseDate(from), *engine::parseDate(to), 8);
    };
    // One second over midnight counts, almost a full day within one date doesn't, and neither does
    // going backwards.
    EXPECT_TRUE(crosses("2024/3/5 23:59:59+08:00", "2024/3/6 0:00:00+08:00"));
    EXPECT_FALSE(crosses("2024/3/5 0:00:01+08:00", "2024/3/5 23:59:59+08:00"));
    EXPECT_FALSE(crosses("2024/3/6 0:00:00+08:00", "2024/3/5 23:59:59+08:00"));
    // The minimum date stands apart: it is ages before now and still doesn't count as a crossed
    // day.
    EXPECT_FALSE(ServerUtil::isCrossDays(DateTime::min(), DateTime::now(), 8));
}

TEST_F(ServerClock, ANewDayStopsOneCommandInTheLobbyUnlessAPurchaseUsesItUp) {
    constexpr int64_t hour = 3'600'000;
    netHooks.lobby.IsInLobby = [] { return true; };
    // The day turns thirteen hours after noon. A second earlier the call goes through; on the hour
    // the next command is stopped and the scene opens within the call itself.
    ServerUtil::SetServerTime(noon + 13 * hour - 1000);
    ServerAPI::GetShopList(note);
    awaitOutcome();

    ServerUtil::SetServerTime(noon + 13 * hour);
    ServerAPI::UseCoupon("FREE", note);
    EXPECT_THAT(scenes, ElementsAre("CrossDays"));
    EXPECT_FALSE(ServerAPI::IsDoingAPI());

    // Exactly one day later the day turns again. The purchase check is let through and uses up the
    // change, so GetGiftList isn't stopped.
    ServerUtil::SetServerTime(noon + 37 * hour);
    ServerAPI::CashierPreCheck("verify", note);
    awaitOutcome();
    ServerAPI::GetGiftList(note);
    awaitOutcome();
    EXPECT_THAT(server.commands(), ElementsAre("GetShopList", "CashierPreCheck", "GetGiftList"));
    EXPECT_THAT(outcomes, SizeIs(3));
}

}  // namespace
