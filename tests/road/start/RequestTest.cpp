/*
 * Checks which handlers of a Request run, and in what order, when a command succeeds, is turned
 * down, fails or outlives its screen. Each handler appends a word to one string, so a single
 * comparison covers both the choice of handlers and their order. The loading counter shows whether
 * every request has let go of the loading display.
 */
#include "game/ui/screens/Request.h"

#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIViewFlow.h"
#include "tests/stage/StageTest.h"

class Requests : public StageTest {
  public:
    Requests() { startInHub(); }

    ServerAPI::callback_sro noting() {
        return Request(screen, FailureDialog::Captioned("2_profile_personal_changeProfile",
                                                        [this] { steps += "ok "; }))
            .OnFailure([this](int, const std::string&) { steps += "failed "; })
            .Finally([this] { steps += "ended "; })
            .Merge([this](const ServerAPI::UserDataReply&) { steps += "next "; });
    }

    engine::Ref<engine::Component> screen = nullptr;
    std::string steps;
};

TEST_F(Requests, EveryPathLetsGoAndTellsWhatItShould) {
    screen = engine::createObject("Screen")->add<UIViewAnimate>();
    ServerAPI::UseCoupon("LANTERN", noting());
    // The same command is still under way, so this one is turned down at once and the counter
    // stays at 1.
    EXPECT_FALSE(ServerAPI::UseCoupon("LANTERN", noting()));
    EXPECT_EQ(UILoading::Counter(), 1);
    game->settle();
    // The call that was turned down adds just "ended"; the answered one adds "ended next".
    EXPECT_EQ(std::exchange(steps, ""), "ended ended next ");

    ServerAPI::UseCoupon("NO SUCH", noting());
    EXPECT_THAT(game->answer(), testing::StartsWith(caption("2_profile_personal_changeProfileFailed")));
    EXPECT_EQ(std::exchange(steps, ""), "ended failed ");

    server.play({.at = "UseCoupon", .kind = Kind::Close, .times = 9});
    ServerAPI::UseCoupon("LANTERN", noting());
    EXPECT_THAT(game->answer(), testing::EndsWith(caption("error_connect")));
    // The lost connection also runs the dialog's own callback, hence the "ok" that the unknown
    // coupon did not bring.
    EXPECT_EQ(steps, "ended failed ok ");
    EXPECT_EQ(UILoading::Counter(), 0);
}

TEST_F(Requests, TheReplyIsMergedEvenIfTheScreenIsGone) {
    screen = engine::createObject("Screen")->add<UIViewAnimate>();
    ServerAPI::SetFlag("Late", noting());
    screen->object()->destroy();
    game->settle();
    EXPECT_TRUE(ClientData::instance().HasFlag("Late"));
    // The handlers belong to the destroyed screen and stay silent, while the flag has still
    // reached ClientData.
    EXPECT_EQ(steps, "");
}
