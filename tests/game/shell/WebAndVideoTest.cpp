/*
 * Opens web pages in a frame or in the browser, plays films through the components that start,
 * nudge and resize them, and tilts the device. Most tests build a small object tree, let frames
 * pass and read the state of the view, player or target. The device is shared between tests, so
 * changed sizes, services and tilts are put back.
 */
#include "engine/widgets/UIRoot.h"
#include "game/shell/edition/MobileScreenOrientation.h"
#include "game/shell/video/VideoAutoRatio.h"
#include "game/shell/video/VideoController.h"
#include "game/shell/video/VideoPreloadVFX.h"
#include "game/shell/web/WebViewPage.h"
#include "tests/engine/media/SampleFilm.h"
#include "tests/game/shell/ShellTest.h"

using namespace engine;

TEST_F(ShellTest, PagesOpenInTheFrameOrInTheBrowser) {
    Object* screen = createObject("page", createUIRoot()->object());
    auto* page = screen->add<WebViewPage>();
    Object* frame = createObject("frame", screen);
    frame->add<Widget>()->setSize({600, 300});
    page->webView = frame->add<WebViewFrame>();
    const WebView& view = *page->webView->webViewObject;

    device().services.openAddress = [](const std::string& address) { notes.push_back(address); };
    // The openbrowser parameter is cut from the address and the rest kept. The page counts as
    // closed at once, before the browser opens, and the frame stays hidden.
    page->OpenWebview("", "https://a.example/p?openbrowser=true&x=1", [] { notes.push_back("closed"); });
    device().services = {};
    EXPECT_THAT(notes, ElementsAre("closed", "https://a.example/p?x=1"));
    EXPECT_FALSE(view.isVisible);

    page->OpenWebview("", "https://a.example/p");
    steps(2);
    EXPECT_TRUE(view.isVisible);
    EXPECT_THAT(view.address(), HasSubstr("isAdult="));
    // Margins are pixels of the screen, so doubling its size doubles them, from 40 to 80 and from
    // 60 to 120, within one frame.
    EXPECT_EQ(view.margins, (WebView::Margins{40, 60, 40, 60}));
    const glm::ivec2 sizeBefore = device().screenSize;
    device().screenSize = 2 * sizeBefore;
    steps(1);
    EXPECT_EQ(view.margins, (WebView::Margins{80, 120, 80, 120}));
    device().screenSize = sizeBefore;
    view.messageReceived("backToHomePage");
    EXPECT_FALSE(view.isVisible);
}

TEST_F(ShellTest, AStalledVideoIsPushedOnButALoopIsNot) {
    Object* film = createObject("film");
    auto* player = film->add<VideoPlayer>();
    film->add<VideoAutoRatio>();
    player->loop = true;
    player->setClip(sampleFilm(128));
    steps(101);
    // Ten seconds of playing less one round of 5.12 leave 4.88. Jumping back at the end of a loop
    // must not be taken for a stall.
    EXPECT_NEAR(player->position(), 4.88, 0.001);
    player->setPosition(5);
    // At speed 0 the film cannot move by itself, so the 0.02 gained in 25 frames comes from the
    // push.
    player->speed = 0;
    steps(25);
    EXPECT_NEAR(player->position(), 5.02, 0.001);
    EXPECT_TRUE(player->isPlaying());
}

TEST_F(ShellTest, TheVideoLayerPlaysWhatItIsGivenWhileItIsShown) {
    // Without a layer there is nothing to show the film, and the call must simply return.
    VideoController::Open(sampleFilm(50));  // a scene without the layer
    Object* layer = createObject("layer");
    auto* player = createObject("film", layer)->add<VideoPlayer>();
    layer->add<VideoController>()->videoPlayer = player;
    steps(2);
    VideoController::Open("no such film");
    EXPECT_FALSE(layer->isActive());
    // The controller adds this component to its player; the test never did.
    EXPECT_TRUE(player->object()->get<VideoAutoRatio>());

    VideoController::Open(sampleFilm(50));
    steps(5);
    EXPECT_TRUE(player->isPlaying());
    const auto another = sampleFilm(75);
    VideoController::Open(another);
    steps(5);
    EXPECT_TRUE(player->isPlaying());

    VideoController::Close();
    EXPECT_FALSE(player->isPlaying());
    // ReOpen takes no clip and goes on with the last one opened, not the first.
    VideoController::ReOpen();
    steps(5);
    EXPECT_TRUE(player->isPlaying());
    EXPECT_EQ(player->clip(), another);
}

TEST_F(ShellTest, APreloadedVideoWaitsForItsDelayOnlyTheFirstTime) {
    Object* effect = createObject("effect");
    auto* player = effect->add<VideoPlayer>();
    // Keeps the player from starting by itself, so that the start seen below comes from
    // VideoPreloadVFX.
    player->playsWhenShown = false;
    player->setClip(sampleFilm(50));
    effect->add<VideoPreloadVFX>();
    // The delay ends between the 8th and the 12th frame. Until then the film is prepared but does
    // not play; shown again, it must play after a single frame.
    steps(8);
    EXPECT_TRUE(player->isPrepared());
    EXPECT_FALSE(player->isPlaying());
    steps(4);
    EXPECT_TRUE(player->isPlaying());

    effect->setActive(false);
    effect->setActive(true);
    steps(1);
    EXPECT_TRUE(player->isPlaying());
}

TEST_F(ShellTest, ASidewaysTiltTurnsTheTargetAboutItsUprightAxis) {
    Object* target = createObject("target");
    target->add<MobileScreenOrientation>()->target = target;
    device().tilt = {-1, 1, 0};
    steps(60);
    // Put back before the checks, so that a later test does not start tilted.
    device().tilt = {};
    EXPECT_NEAR(target->localAngles().y, 35, 0.01);
    // The tilt has an upright part too, but it must not pitch the target: only the y angle
    // changes.
    EXPECT_NEAR(target->localRotation().x, 0, 0.001);
}
