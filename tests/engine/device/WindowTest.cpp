/*
 * Checks the way from SDL events to the game: the helpers push events into SDL's queue,
 * window.poll takes them in, and runtime.step lets the game see them through input() and the
 * callbacks of components. The window has no display and serves all tests, while each test has a
 * Runtime of its own. A test that changes the state of the window or of SDL therefore has to set
 * it back.
 */
#include "engine/device/Window.h"

#include <GLES3/gl3.h>
#include <gmock/gmock.h>

#include "engine/base/Device.h"
#include "engine/device/Notifications.h"
#include "engine/scene/Object.h"
#include "engine/scene/PlayerInput.h"
#include "engine/scene/Runtime.h"

using namespace engine;
using testing::StartsWith;

namespace {

class WindowTest : public testing::Test {
  protected:
    WindowTest() { nextFrame(); }

    // Polling comes first, so that events pushed before the call are seen in this very step.
    void nextFrame() {
        window.poll();
        runtime.step(0.1);
    }

    // SDL keeps motion and buttons in different parts of the event, so the type decides which one
    // is filled. Positions are pixels counted from the top.
    static void mouse(Uint32 type, int x, int y) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x;
            event.motion.y = y;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x;
            event.button.y = y;
        }
        SDL_PushEvent(&event);
    }

    // Unlike the mouse, a finger has its position as a fraction of the window, from 0 to 1.
    static void finger(Uint32 type, SDL_FingerID id, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = y;
        SDL_PushEvent(&event);
    }

    static void key(Uint32 type, SDL_Keycode code) {
        SDL_Event event{};
        event.type = type;
        event.key.keysym.sym = code;
        SDL_PushEvent(&event);
    }

    static void windowEvent(Uint8 what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = what;
        SDL_PushEvent(&event);
    }

    Runtime runtime;

    // Never closed: graphics drivers leave memory behind, which the sanitizer would count as ours.
    static inline Window& window = *new Window("test", Window::Kind::OffScreen);
};

}  // namespace

TEST_F(WindowTest, DrawsWithoutADisplay) {
    EXPECT_THAT(reinterpret_cast<const char*>(glGetString(GL_VERSION)), StartsWith("OpenGL ES 3"));
    glClearColor(1, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    unsigned char pixel[4] = {};
    // Reading a pixel back shows that the red really reached the buffer.
    glReadPixels(5, 5, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
    EXPECT_EQ(pixel[0], 255);
    EXPECT_EQ(pixel[1], 0);
}

TEST_F(WindowTest, MouseIsATouchCountedFromBelow) {
    mouse(SDL_MOUSEBUTTONDOWN, 100, 20);
    nextFrame();
    ASSERT_EQ(input().touches.size(), 1u);
    // The window is 720 high, so 20 from the top is 700 from below.
    EXPECT_EQ(input().touches[0].position, glm::vec2(100, 700));
    mouse(SDL_MOUSEMOTION, 110, 40);
    mouse(SDL_MOUSEBUTTONUP, 110, 40);
    nextFrame();
    EXPECT_EQ(input().touches[0].phase, TouchPhase::Ended);
    // Motion and release fall into one frame, and the ended touch still reports the way: 20
    // further down counts as -20.
    EXPECT_EQ(input().touches[0].moved, glm::vec2(10, -20));
}

TEST_F(WindowTest, ControlKeyAddsASecondTouchOpposite) {
    SDL_SetModState(KMOD_LCTRL);
    mouse(SDL_MOUSEBUTTONDOWN, 100, 20);
    nextFrame();
    // The key matters only at the press; the second touch stays after its release. SDL would also
    // keep the key's state for the tests that follow.
    SDL_SetModState(KMOD_NONE);
    mouse(SDL_MOUSEMOTION, 200, 20);
    nextFrame();
    ASSERT_EQ(input().touches.size(), 2u);
    // The second touch mirrors the first through the middle of the window: 1280 - 200 = 1080 and
    // 720 - 700 = 20. It therefore moves the opposite way.
    EXPECT_EQ(input().touches[1].position, glm::vec2(1080, 20));
    EXPECT_EQ(input().touches[1].moved, glm::vec2(-100, 0));
    mouse(SDL_MOUSEBUTTONUP, 200, 20);
    nextFrame();
    // An ended touch is still reported for one frame, so it takes a second one to be rid of both.
    nextFrame();
    EXPECT_TRUE(input().touches.empty());
}

TEST_F(WindowTest, FingersKeepTheirTouch) {
    finger(SDL_FINGERDOWN, 77, 0.5f, 0.25f);
    finger(SDL_FINGERDOWN, 78, 0, 0);
    nextFrame();
    finger(SDL_FINGERUP, 77, 0.5f, 0.25f);
    finger(SDL_FINGERMOTION, 78, 0.5f, 1);
    nextFrame();
    ASSERT_EQ(input().touches.size(), 2u);
    // Half of 1280 is 640, and a quarter from the top leaves 540 of 720 below. The lifted finger
    // stays first in this frame, so the other keeps its index.
    EXPECT_EQ(input().touches[0].position, glm::vec2(640, 540));
    EXPECT_EQ(input().touches[0].phase, TouchPhase::Ended);
    EXPECT_EQ(input().touches[1].position, glm::vec2(640, 0));
}

TEST_F(WindowTest, LosingTheFocusCancelsTouches) {
    struct Listener : Component {
        void focusLost() override { heard += "lost "; }
        void focusGained() override { heard += "gained "; }
        std::string heard;
    };
    const Listener* listener = createObject("Listener")->add<Listener>();
    finger(SDL_FINGERDOWN, 5, 0, 0);
    nextFrame();
    windowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
    // The finger is lifted after the loss of the focus but in the same frame; the touch must stay
    // cancelled and not count as ended.
    finger(SDL_FINGERUP, 5, 0, 0);
    windowEvent(SDL_WINDOWEVENT_FOCUS_GAINED);
    nextFrame();
    EXPECT_EQ(input().touches.at(0).phase, TouchPhase::Cancelled);
    EXPECT_EQ(listener->heard, "lost gained ");
}

TEST_F(WindowTest, EscapeIsTheBackKey) {
    key(SDL_KEYDOWN, SDLK_ESCAPE);
    key(SDL_KEYUP, SDLK_ESCAPE);
    nextFrame();
    EXPECT_TRUE(input().backReleased);
}

TEST_F(WindowTest, RunsUntilTheGameQuits) {
    struct Quitter : Component {
        void frame() override {
            // Quitting does not break off the running frame: lateFrame still follows, which makes
            // it three calls.
            if (++frames == 3) Runtime::current().quit();
        }
        void lateFrame() override { ++lateFrames; }
        int frames = 0, lateFrames = 0;
    };
    const Quitter* quitter = createObject("Quitter")->add<Quitter>();
    window.run();
    EXPECT_EQ(quitter->lateFrames, 3);
}

TEST_F(WindowTest, ClosingItQuitsTheGame) {
    SDL_Event event{};
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
    window.run();
    EXPECT_TRUE(runtime.isQuitting());
}

TEST_F(WindowTest, AMinimisedGameStandsStillButItsRemindersCome) {
    struct Counter : Component {
        void frame() override { ++frames; }
        int frames = 0;
    };
    const Counter* counter = createObject("Counter")->add<Counter>();
    // The reminder is due at once, so it needs no further frame of the game to become due.
    notifications().schedule({"Full", "", runtime.clock().now().onDevice()});
    windowEvent(SDL_WINDOWEVENT_MINIMIZED);
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    // The quit event already waits in the queue, so that run comes to an end.
    SDL_PushEvent(&quit);
    window.run();
    EXPECT_EQ(counter->frames, 0);
    EXPECT_EQ(notifications().delivered().size(), 1u);

    // The window is shared, so it must not stay minimised for a later test.
    windowEvent(SDL_WINDOWEVENT_RESTORED);
    window.poll();
}
