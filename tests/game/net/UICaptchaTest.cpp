/*
 * Takes a login whose session creation has asked for a puzzle through the ways it can end: solved,
 * failed, expired or with its screen gone. The fixture starts the login and runs frames until the
 * puzzle is open. A test then moves the slider or sends checks through confirm, and reads the
 * result from the login's outcome, the scenes and the recorded messages. In the server's replies,
 * state 1 is solved and brings a token, 0 is wrong and 2 is expired.
 */
#include "game/net/UICaptcha.h"

#include "engine/assets/TreeText.h"
#include "engine/base/Text.h"
#include "tests/game/net/NetTest.h"

namespace {

using Server = ScriptedServer;

// Objects are wired by name, and one object may fill several roles, as Root and Piece do. The
// slider's handler is named as text, so renaming UpdateCachaPositon means changing it here too.
constexpr auto layout = R"({"name": "Captcha",
    "UICaptcha": {"captchaRoot": "Root", "baseImgPanel": "Root", "captchaImgRoot": "Piece",
                  "captchaImgPanel": "Piece", "captchaBorder": "Border", "slider": "Slider",
                  "blocker": "Blocker", "msgPop": ""},
    "CaptchaMessages": {},
    "children": [{"name": "Root", "Panel": {}}, {"name": "Piece", "Panel": {}}, {"name": "Border"},
                 {"name": "Blocker"},
                 {"name": "Slider", "Slider": {"onChange": [["", "UICaptcha.UpdateCachaPositon"]]}}]})";

// Stands in for the message pop-up and keeps the texts in order, so a test can compare them all at
// once.
class CaptchaMessages : public engine::Component, public MessagePopUp {
  public:
    void ShowMessage(const std::string& text) override { shown.push_back(text); }

    std::vector<std::string> shown;

    FIELDS(CaptchaMessages, engine::Component, shown)
};

// A login has run into a puzzle whose gap is at 120.
class Captcha : public NetTest {
  public:
    // The screen is copied from the layout before this body runs and must be active before the
    // login asks for it. Time scale 2 is an unusual value on purpose: the puzzle sets 1 while open
    // and has to restore 2, not just 1.
    Captcha() {
        screen->setActive(true);
        runtime.clock().setTimeScale(2);
        server.answer("CreateSession", {Server::body(Wire::WriteSession("DoCaptcha", "120"))});
        ServerAPI::Login("", note);
        runUntil(UICaptcha::IsOpen);
    }

    // The blocker must be up as soon as CheckCaptcha returns, so no second check can be started.
    // The wait accepts either ending: the blocker lifted for another try, or the puzzle closed.
    void confirm(const Server::Answer& answer) {
        server.answer("CheckCaptcha", {answer});
        UICaptcha::instance->CheckCaptcha();
        EXPECT_TRUE(screen->child("Blocker")->isActive());
        runUntil([&] { return !screen->child("Blocker")->isActive() || !UICaptcha::IsOpen(); });
    }

    engine::Object* screen = engine::copyObject(engine::makeTemplate(layout, "test"));
};

TEST_F(Captcha, ItsTokenGetsTheSessionForAllWhoWait) {
    EXPECT_EQ(runtime.clock().timeScale(), 1);
    EXPECT_EQ(screen->child("Piece")->localPosition().x, -620);
    // The piece starts at -620, and 0.62 of the slider's range carries it 620 units to 0.
    screen->child("Slider")->get<engine::Slider>()->setValue(0.62f);
    EXPECT_EQ(screen->child("Piece")->localPosition().x, 0);
    server.answer("GetShopList", {Server::error("401")});
    ServerAPI::GetShopList(note);
    // The refused GetShopList can't renew while the puzzle is open; it joins the login in waiting
    // for the session.
    awaitPosts(2);

    confirm(Server::reply(R"({"state":1,"token":"human"})"));
    // Both callers have to succeed, the login and GetShopList.
    EXPECT_FALSE(awaitOutcome().IsFailed || awaitOutcome().IsFailed);
    const auto posts = server.posts();
    ASSERT_THAT(posts, SizeIs(6));
    // Six posts: CreateSession, the refused GetShopList, CheckCaptcha with the gap "120",
    // CreateSession with the token "human", then one for each of the two who waited.
    EXPECT_EQ(posts[2].value("captcha") + " " + posts[2].header("captcha"), "120 120");
    EXPECT_EQ(posts[3].value("captcha") + " " + posts[3].header("captcha"), "human human");
    EXPECT_FALSE(screen->child("Root")->isActive());
    EXPECT_EQ(runtime.clock().timeScale(), 2);
}

TEST_F(Captcha, LostAnswersCostNoTryButTheThirdWrongOneEndsTheLogin) {
    // A refused and an empty answer show a message but count no try. The three wrong ones show "1
    // of 3" and "2 of 3"; the third shows none and opens the scene instead.
    confirm(Server::error("401"));
    confirm(Server::reply(""));
    for (int i = 0; i < 3; ++i) confirm(Server::reply(R"({"state":0})"));

    const std::string wrong = Caption::Get("tryCaptchaFail");
    EXPECT_THAT(screen->get<CaptchaMessages>()->shown,
                ElementsAre(Caption::Get("error_connect"), Caption::Get("error_resultEmpty"),
                            engine::compose(wrong, 1, 3), engine::compose(wrong, 2, 3)));
    EXPECT_THAT(scenes, ElementsAre("CaptchaFail"));
    EXPECT_TRUE(awaitOutcome().IsFailed);
}

TEST_F(Captcha, AfterAnExpiredPuzzleSessionsCanBeRenewedAgain) {
    confirm(Server::reply(R"({"state":2})"));
    EXPECT_THAT(scenes, ElementsAre("CaptchaExpire"));
    EXPECT_TRUE(awaitOutcome().IsFailed);

    // A renewal that still waited for the closed puzzle would leave this call without an outcome.
    server.answer("GetShopList", {Server::error("401")});
    ServerAPI::GetShopList(note);
    EXPECT_FALSE(awaitOutcome().IsFailed);
}

TEST_F(Captcha, AScreenThatGoesAwayEndsTheLogin) {
    // Without an answer to give, the puzzle must still release the login, or its callback would
    // never come.
    screen->destroy();
    EXPECT_TRUE(awaitOutcome().IsFailed);
}

}  // namespace
