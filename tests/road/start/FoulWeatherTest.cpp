// The scenes from the title to the lobby with all that server and platform can do wrong: what the player is
// told, and that there is a way on.
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "game/lobby/LobbyMode.h"
#include "game/shell/ForceReLoginMode.h"
#include "game/shell/MySceneManager.h"
#include "tests/road/start/ScenesTest.h"

namespace {

using testing::AllOf;
using testing::HasSubstr;
using FoulWeather = ScenesTest;

// Passed as `times`, so that a fault goes on answering until `server.clear()` takes it away.
constexpr int always = 999;

// The device's, while this lives.
struct Browser {
    // The handler captures `this` and writes into `opened`, so the object has to stay where it is
    // for as long as the device holds the handler.
    Browser() {
        engine::device().services.openAddress = [this](const std::string& address) { opened = address; };
    }
    // Resets all of the device's services, not just this one. Otherwise the device would keep a
    // handler that points to a dead object.
    ~Browser() { engine::device().services = {}; }

    std::string opened;
};

TEST_F(FoulWeather, WithoutANetworkTheTitleKeepsLookingForTheServer) {
    allow("Connection Error");
    // Killed before the title opens, so that the very first look-up fails.
    server.kill();
    openTitle();
    game->closeFirstSettings();
    // Counted in the game's own error list, because a server that is down can't count requests.
    const auto failedLookUps = [&] {
        return std::ranges::count_if(game->errors, testing::Matches(HasSubstr("Connection Error")));
    };
    // Three failures show that the search repeats and doesn't stop at the first. More may have
    // come by the time this is checked, hence `>=`.
    game->await("three look-ups", [&] { return failedLookUps() >= 3; });
    EXPECT_EQ(game->text("Status"), caption("0_title_EnterTitle_GetConfig"));
    // The back key brings up the question whether to quit. "No" has to leave the title running,
    // since the same scene goes on to the lobby below.
    game->pressBack();
    EXPECT_EQ(game->answer("No"), caption("ui_androidBack_endAppAskMsg"));

    server.start();
    game->walkToLobby();
}

TEST_F(FoulWeather, EachFailureOfTheStartUpIsToldAndTriedAgain) {
    // Faults for the same request are used up in order: the first GetClientInfo gets status 500,
    // the second the refusal. With GetClientDataMD5 and the platform's setup that makes four
    // failures, and the four answers below follow in that order.
    server.play({.at = "GetClientInfo", .kind = Kind::Status, .number = 500});
    server.play({.at = "GetClientInfo", .kind = Kind::Refusal, .text = "Back at noon", .number = -1});
    server.play({.at = "GetClientDataMD5", .kind = Kind::Status, .number = 500});
    openTitle();
    platform().failNext("setup", 9000, "No platform");
    game->closeFirstSettings();
    EXPECT_EQ(game->answer(), caption("0_title_Error_Failed"));
    EXPECT_EQ(game->answer(), "Back at noon");
    EXPECT_EQ(game->answer("Yes"), caption("0_title_DownloadMasterData_DownloadFailed"));
    EXPECT_NE(game->answer(), "");
    // Answering the last dialog doesn't bring the button by itself at once; `reachStartButton`
    // waits for the repeated step.
    EXPECT_FALSE(game->find("Start"));

    game->reachStartButton();
    // A failure after Start is also told in a dialog, and the walk goes on from there to the
    // treaty and the lobby without opening the title again.
    platform().failNext("openLandingPage", 9000, "No page");
    game->tap("Start");
    EXPECT_NE(game->answer(), "");
    game->agreeToTreaty();
    game->reachLobby();
}

TEST_F(FoulWeather, AClientThatIsTooOldIsSentToTheStore) {
    Browser browser;
    server.order({.clientVersion = "1.4.2"});
    openTitle();
    game->closeFirstSettings();
    // `answer` returns the dialog's text and presses its button. It is this press that opens the
    // store, so the address can only be checked afterwards.
    EXPECT_THAT(game->answer(), HasSubstr("1.4.2"));
    EXPECT_THAT(browser.opened, HasSubstr("store.html"));
    // Leaves the start-up time to go on if it wrongly would. No Start button and no request for
    // GetClientDataMD5 then show that it stopped at the version check.
    game->wait(5);
    EXPECT_FALSE(game->find("Start"));
    EXPECT_EQ(server.count("GetClientDataMD5"), 0);
}

TEST_F(FoulWeather, AClientThatIsALittleOldOffersTheUpdateInItsMenu) {
    Browser browser;
    // Unlike 1.4.2 in the test above, this version lets the player get as far as the Start button,
    // and the store opens only on a tap in the menu.
    server.order({.clientVersion = "1.0.9"});
    openTitle();
    game->reachStartButton();
    game->tap("MenuButton");
    game->tap("Update");
    EXPECT_THAT(browser.opened, HasSubstr("store.html"));
}

TEST_F(FoulWeather, AFailedLoginEndsAtTheStartButton) {
    openTitle();
    game->reachStartButton();
    const std::string failed = caption("0_title_login_failed");
    // Each fault with a part of the text it must produce. A refusal with -1 appends the server's
    // words on a new line, so "Barred" gives the failure caption, a line break and "Barred"; -3
    // leads to a text about the player ID instead.
    const std::pair<Fault, std::string> cases[] = {
        {{.at = "Login", .kind = Kind::Status, .number = 500},
         caption("0_title_login") + caption("error_connect")},
        {{.at = "Login", .kind = Kind::Refusal, .text = "Barred", .number = -1}, failed + "\nBarred"},
        {{.at = "Login", .kind = Kind::Maintenance}, failed},
        {{.at = "Login", .kind = Kind::Refusal, .number = -3}, "Player ID none"}};
    for (const auto& [fault, text] : cases) {
        server.play(fault);
        game->logIn();
        EXPECT_THAT(game->answer(), HasSubstr(text));
        // The button must be back and the status line empty after each failure, as the next round
        // logs in from this same screen.
        game->awaitButton("Start");
        EXPECT_EQ(game->text("UI/Foot/Status"), "");
    }

    server.play({.at = "Login", .kind = Kind::Refusal, .number = -3});
    // The same -3 refusal as in the last case, but now the request SDKFailedWarning fails as well,
    // and the dialog has to say "Case none".
    server.play({.at = "SDKFailedWarning", .kind = Kind::Status, .number = 500});
    game->logIn();
    EXPECT_THAT(game->answer(), HasSubstr("Case none"));
    game->walkToLobby();
}

// Who is known to the device sees a dialog without a button while the login runs.
TEST_F(FoulWeather, TitleAndDownloadHoldTheCaptcha) {
    // A first visit to the hub makes the player known to the device before the title is opened.
    startInHub();
    openTitle();
    game->reachStartButton();
    const Fault demand{.at = "CreateSession", .kind = Kind::Captcha, .text = "120"};
    // Waits for the slider, takes the picture while the puzzle is still unsolved, then drags and
    // confirms.
    const auto solve = [&](const std::string& picture) {
        game->awaitButton("Root/Slider");
        game->snapshot(picture);
        game->drag("Root/Slider", {54, 0});
        game->tap("Root/OK");
    };
    server.play(demand);
    game->logIn();
    solve("captcha-title");

    // The faults are set only once the download scene is there, so that the login can't use them
    // up. The 401 makes the client ask for a new session, and that request meets the second
    // demand.
    game->awaitScene("1_Download_Avatar");
    server.play({.at = "GetUserData", .kind = Kind::Error, .text = "401"});
    server.play(demand);
    solve("captcha-download");
    game->reachLobby();
}

TEST_F(FoulWeather, AnAvatarThatIsNotCreatedIsAskedForAgain) {
    // The two refusals are told in different ways: -110 as a toast over the form, which can be
    // sent again at once, and -1 as a dialog that leads back to the title.
    server.play({.at = "CreateAvatar", .kind = Kind::Refusal, .text = "Taken", .number = -110});
    server.play({.at = "CreateAvatar", .kind = Kind::Refusal, .text = "Later", .number = -1});
    openTitle();
    game->reachStartButton();
    game->logIn();
    // A toast has no button, so it is awaited by its text and not taken with `answer`.
    game->await("the toast", [&] { return game->shows("Taken"); });
    game->logIn();
    EXPECT_THAT(game->answer(), AllOf(HasSubstr("Later"), HasSubstr(caption("uipop_returnTitle"))));
    game->walkToLobby();
}

TEST_F(FoulWeather, TheDownloadGetsOverFailedManifestsAndBundles) {
    server.play({.at = "android/android", .kind = Kind::Status, .number = 503, .times = 3});
    server.play({.at = "android/icons", .kind = Kind::Status, .number = 503, .times = 2});
    openTitle();
    game->reachStartButton();
    game->logIn();
    EXPECT_EQ(game->answer(), engine::trim(caption("error_connect")));
    // The dialog comes only after three attempts. By then the three faults are spent, so the retry
    // that follows the answer gets its manifest.
    EXPECT_EQ(server.count("android/android"), 3);
    game->reachLobby();
    // Two failures and the attempt that succeeded.
    EXPECT_EQ(server.count("android/icons"), 3);
}

// Files in the place of folders stand for a full disk.
TEST_F(FoulWeather, WithoutRoomThePlayerIsToldAndTriesAgain) {
    const auto tables = device.path / "localcache", bundles = device.path / "bundles";
    for (const auto& folder : {tables, bundles}) engine::writeFile(folder, "");
    openTitle();
    game->closeFirstSettings();
    EXPECT_EQ(game->answer(), caption("error_noRoom"));
    // The first answer retried while the file was still in the way, so the same dialog must come
    // again. The file goes before that one is answered, and its retry can then make the folder.
    std::filesystem::remove(tables);
    EXPECT_EQ(game->answer(), caption("error_noRoom"));
    game->reachStartButton();

    game->logIn();
    // The download first asks about its size in MB, and only after consent does it run into the
    // blocked folder.
    EXPECT_THAT(game->answer(), HasSubstr("MB"));
    EXPECT_EQ(game->answer(), caption("error_noRoom"));
    game->wait(1);
    game->snapshot("no-room");
    // As with the tables: the previous answer retried in vain, and this removal lets the retry
    // after the next one succeed.
    std::filesystem::remove(bundles);
    EXPECT_EQ(game->answer(), caption("error_noRoom"));
    game->reachLobby();
}

TEST_F(FoulWeather, UserDataThatNeverComesLeadsToTheTitle) {
    server.play({.at = "GetUserData", .kind = Kind::Status, .number = 500, .times = always});
    openTitle();
    game->reachStartButton();
    game->logIn();
    // The condition also acts: it confirms whatever failure dialog is open, however many come,
    // until the download scene has been left. `canPress` keeps `answer` from being called when
    // there is no dialog.
    game->await("the title", [&] {
        if (game->canPress("MsgBox/Window/Foot/OK")) game->answer();
        return MySceneManager::LastScene == MySceneManager::Type::DOWNLOAD;
    });
    EXPECT_EQ(MySceneManager::NextScene, MySceneManager::Type::TITLE);
    // The fault would otherwise meet the next download too, and the lobby could not be reached.
    server.clear();
    game->walkToLobby();
}

TEST_F(FoulWeather, AForcedReLoginTellsItsReasonAndLeadsToTheTitle) {
    // Status 502 leads to the notice scene, where 500 on the same request only brings a dialog at
    // the title.
    server.play({.at = "Login", .kind = Kind::Status, .number = 502});
    openTitle();
    game->reachStartButton();
    game->logIn();
    game->awaitButton("Notice/OK");
    EXPECT_EQ(game->text("Notice/Message"), caption("error_connect_code_502"));
    // The back key has to do the same here as the notice's OK button.
    game->pressBack();
    game->walkToLobby();

    MySceneManager::ForceReLogin("CrossDays");
    // The lobby must be gone before the server is cleared, because clearing also restarts the
    // counts checked below, and the lobby's own requests would spoil them.
    game->await("the lobby's end", [&] { return !LobbyMode::instance(); });
    server.clear();
    // Holds back the user data long enough to see the notice change to its updating message and
    // lose its button.
    server.play({.at = "GetUserData", .kind = Kind::Delay, .number = 300});
    game->awaitButton("Notice/OK");
    EXPECT_EQ(game->text("Notice/Message"), caption("uipop_fr_PassDay"));
    game->press("Notice/OK");
    EXPECT_EQ(game->text("Notice/Message"), caption("1_avatar_updatingUserData"));
    EXPECT_FALSE(game->find("Notice/OK"));
    game->reachStartButton();
    // One request each: the notice and the title after it together fetch the user data and the
    // client info once, not twice.
    EXPECT_EQ(server.count("GetUserData"), 1);
    EXPECT_EQ(server.count("GetClientInfo"), 1);

    MySceneManager::ForceReLogin("800");
    // Set after ForceReLogin and before the tap: with no scene to go to, OK must report the error
    // and still end at the title.
    ForceReLoginMode::GoScene = MySceneManager::Type::NONE;
    game->tap("Notice/OK");
    EXPECT_EQ(game->answer(), caption("uipop_switchSceneError"));
    game->awaitScene("0_Title");
}

TEST_F(FoulWeather, AGapInTheNetworkIsWaitedOutWhenTheHubFetchesByItself) {
    startInHub(veteran());
    server.clear();
    server.play({.at = "GetUserData", .kind = Kind::Close, .times = always});
    // Nothing is tapped; the hub has to send this request on its own. Without it the rest of the
    // test would prove nothing, hence the ASSERT.
    ASSERT_TRUE(game->waitUntil([&] { return server.count("GetUserData") > 0; }, 600));
    game->wait(5);
    // Ends the gap and restarts the count, so the next request counted is one that the server
    // answers.
    server.clear();
    ASSERT_TRUE(game->waitUntil([&] { return server.count("GetUserData") > 0; }));
    game->settle();
    EXPECT_EQ(Visit::scene(), "2_Lobby");
    EXPECT_FALSE(game->find("MsgBox/Window"));
}

// The hub asks for the time, and the chat for its lines, until the notice has come.
TEST_F(FoulWeather, AGatewayThatRefusesAfterHalfAnHourShowsItsNoticeAtOnce) {
    startInHub(veteran());
    // With the chat open, its requests run beside the hub's and are refused as well.
    game->tap("Rail/Chat");
    for (const int code : {429, 502}) {
        server.clear();
        server.play({.at = "*", .kind = Kind::Status, .number = code, .times = always});
        // Goes past the half hour; the clock is read only afterwards, so the skipped time doesn't
        // count against the limit below.
        game->skip(engine::TimeSpan::fromMinutes(31));
        const double begun = engine::time().gameTime;
        game->awaitButton("Notice/OK");
        EXPECT_LT(engine::time().gameTime - begun, 2);
        EXPECT_EQ(game->text("Notice/Message"), caption("error_connect_code_" + std::to_string(code)));
        // The client must not go on asking for the time while each request is refused.
        EXPECT_LE(server.count("GetServerTime"), 2);
        // Before the tap, since the way back to the lobby needs a server that answers.
        server.clear();
        game->tap("Notice/OK");
        game->walkToLobby();
    }
}

}  // namespace
