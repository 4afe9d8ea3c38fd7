/*
 * Opens an SDL window with an OpenGL ES context and runs the game in it. Each round of run applies
 * the game's wishes, passes on the waiting events, steps the runtime and swaps the picture; a
 * minimised window only rests. Mouse and fingers both become numbered touches, in pixels from the
 * bottom left corner. These positions depend on the screen size in device(), which readSize must
 * keep in step with the window.
 */
#include "engine/device/Window.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/device/Notifications.h"
#include "engine/draw/RenewableTexture.h"
#include "engine/scene/PlayerInput.h"
#include "engine/scene/Runtime.h"

namespace engine {

namespace {

// Touches are numbered: the three mouse buttons, the second touch of the mouse, then the fingers.
constexpr int mouseButtons = 3;
constexpr int secondTouch = 3;
constexpr int firstFinger = 4;

constexpr int longestRest = 200;  // in milliseconds, as all times here

// The display sets the pace, but not while the window is covered.
Uint64 shortestFrame() {
    // In milliseconds: about 30 frames a second at quality level 0, and at most about 140
    // otherwise.
    return device().qualityLevel == 0 ? 33 : 7;
}

void expect(bool works, const char* what) {
    // SDL_GetError tells of the latest failure, so this must follow the call it checks with no
    // other SDL call between.
    if (!works) throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// The middle button and any further ones share touch 2.
int touchOfButton(Uint8 button) {
    return button == SDL_BUTTON_LEFT ? 0 : button == SDL_BUTTON_RIGHT ? 1 : 2;
}

// Mirrors a position through the centre of the screen: on 1000 by 600, (200, 100) becomes (800,
// 500).
glm::vec2 opposite(glm::vec2 position) {
    return glm::vec2(device().screenSize) - position;
}

// Smaller, in the same shape, where the desktop has no room for it and its frame.
glm::ivec2 fittedToDesktop(glm::ivec2 size) {
    constexpr float usableShare = 0.9f;
    SDL_Rect desktop;
    if (SDL_GetDisplayUsableBounds(0, &desktop) != 0) return size;
    // How many times the size fits into the usable room, for each side. The smaller factor keeps
    // the shape, and the 1 prevents enlarging: 1080 by 1920 on a desktop of 1920 by 1000 gets the
    // factor 900 / 1920 and becomes 506 by 900.
    const glm::vec2 room = glm::vec2(desktop.w, desktop.h) * usableShare / glm::vec2(size);
    return glm::vec2(size) * std::min({room.x, room.y, 1.f});
}

Key keyOf(const SDL_Keysym& pressed) {
    // Other keys fall through to the second switch, so the arrows, for example, work with Ctrl
    // held too.
    if (pressed.mod & KMOD_CTRL) {
        switch (pressed.sym) {
            case SDLK_c:
                return Key::Copy;
            case SDLK_x:
                return Key::Cut;
            case SDLK_v:
                return Key::Paste;
        }
    }
    switch (pressed.sym) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Back;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_TAB:
            return Key::Tab;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        default:
            return Key::Other;
    }
}

}  // namespace

Window::VideoSystem::VideoSystem(Kind kind) {
    // The driver is chosen when the subsystem starts, so the hint must be set before.
    if (kind == Kind::OffScreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // Otherwise SDL would also report fingers as a mouse and the mouse as a finger, and one press
    // would arrive as two touches.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // The click that brings the window to the front counts as a click in the game as well.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    expect(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "no video");
    if (kind == Kind::OnScreen && SDL_GetCurrentVideoDriver() == std::string("offscreen"))
        logWarning(
            "There is no display: the game runs unseen. The tool \"look\" draws pictures of its screens.");
    // These attributes only affect windows and contexts created later; video is initialised before
    // the constructor's body creates them.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // everything is painted from back to front
}

Window::VideoSystem::~VideoSystem() {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Window::Window(const std::string& title, Kind kind) : video(kind) {
    // noFinger marks a free slot, so the slots must be filled before the first finger is looked
    // up.
    fingers.fill(noFinger);
    const glm::ivec2 size =
        kind == Kind::OnScreen ? fittedToDesktop(device().screenSize) : device().screenSize;
    const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x,
                                  size.y, flags));
    expect(window != nullptr, "no window");
    context.reset(SDL_GL_CreateContext(window.get()));
    expect(context != nullptr, "no OpenGL ES 3");
    SDL_GL_SetSwapInterval(1);
    // The size asked for is in points. The drawable may have more pixels on a dense display, or
    // the system may have chosen another size.
    readSize();
    // An off-screen window leaves the clipboard and the other services alone and has no
    // loudspeaker, which is why setMinimised checks for one.
    if (kind == Kind::OnScreen) takeOverServices();
}

Window::~Window() {
    // The services call SDL, whose video part is shut down when the members are destroyed after
    // this body.
    device().services = {};
}

void Window::takeOverServices() {
    loudspeaker.emplace();
    device().services.readClipboard = [] {
        // SDL hands over the buffer, which has to be released with SDL_free.
        const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        return std::string(text ? text.get() : "");
    };
    device().services.writeClipboard = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
    device().services.openAddress = [](const std::string& address) { SDL_OpenURL(address.c_str()); };
}

void Window::readSize() {
    SDL_GL_GetDrawableSize(window.get(), &device().screenSize.x, &device().screenSize.y);
}

void Window::run() {
    RenewableTexture::letComeLate(true);
    while (!Runtime::current().isQuitting()) {
        const Uint64 start = SDL_GetTicks64();
        poll();
        if (isMinimised) {
            rest();
            continue;
        }
        Runtime::current().stepLive();
        SDL_GL_SwapWindow(window.get());
        const Uint64 passed = SDL_GetTicks64() - start;
        // Fills up short frames: if 5 of 7 milliseconds have passed, it waits 2 more. The
        // comparison also keeps the unsigned subtraction from wrapping round.
        if (passed < shortestFrame()) SDL_Delay(static_cast<Uint32>(shortestFrame() - passed));
    }
}

// Like a phone's game in the background, which stands still while the system goes on showing its reminders.
void Window::rest() {
    notifications().update();
    // Without an event to fill, SDL leaves the one that arrived in the queue, so the next poll
    // still finds it. A restored window thus wakes the loop before the time is up.
    SDL_WaitEventTimeout(nullptr, longestRest);
}

void Window::poll() {
    applyWishes();
    for (SDL_Event event; SDL_PollEvent(&event);) report(event);
}

// What the game has asked of the window since the last frame.
void Window::applyWishes() {
    // SDL's flag means the opposite of staysAwake, so equal values are the ones that need a
    // change.
    if (device().staysAwake == static_cast<bool>(SDL_IsScreenSaverEnabled()))
        device().staysAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    const glm::ivec2 textPosition = input().textPosition;
    // The y axis is turned over, since SDL counts from the top.
    const SDL_Rect textPlace{textPosition.x, device().screenSize.y - textPosition.y, 1, 1};
    if (input().wantsText) SDL_SetTextInputRect(&textPlace);
    // Compared with SDL's own state, so that text input is started or stopped only when the wish
    // changes.
    if (input().wantsText != static_cast<bool>(SDL_IsTextInputActive()))
        input().wantsText ? SDL_StartTextInput() : SDL_StopTextInput();
}

// Sorts events by type and hands them to the input or the runtime; types not listed are ignored.
void Window::report(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            Runtime::current().quit();
            break;
        case SDL_WINDOWEVENT:
            reportWindow(event.window);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            reportFinger(event.tfinger);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            reportMouseButton(event.button);
            break;
        case SDL_MOUSEMOTION:
            reportMouseMotion(event.motion);
            break;
        case SDL_MOUSEWHEEL:
            input().wheelTurns(event.wheel.preciseY);
            break;
        case SDL_KEYDOWN:
            input().keyGoesDown(keyOf(event.key.keysym));
            break;
        case SDL_KEYUP:
            input().keyGoesUp(keyOf(event.key.keysym));
            break;
        case SDL_TEXTINPUT:
            input().textIsEntered(event.text.text);
            break;
        case SDL_TEXTEDITING:
            // Text still being composed in an input method: each event replaces the last, while
            // finished text arrives through SDL_TEXTINPUT.
            input().composedText = event.edit.text;
            break;
    }
}

void Window::reportWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            readSize();
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
            setMinimised(true);
            break;
        // A minimised window can come back straight to its maximised state, so both events end the
        // pause.
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
            setMinimised(false);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            loseFocus();
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            Runtime::current().setFocus(true);
            break;
    }
}

// The flag makes run rest instead of stepping the game; the sound has to be paused separately.
void Window::setMinimised(bool value) {
    isMinimised = value;
    if (loudspeaker) loudspeaker->setPaused(value);
}

// The slots are emptied along with the touches, so that later events of fingers still held down
// find no slot and are ignored. Clearing hasSecondTouch does the same for the mouse's second
// touch.
void Window::loseFocus() {
    input().cancelTouches();
    fingers.fill(noFinger);
    hasSecondTouch = false;
    Runtime::current().setFocus(false);
}

void Window::reportFinger(const SDL_TouchFingerEvent& event) {
    const bool isNew = event.type == SDL_FINGERDOWN;
    // A new finger looks for a free slot, a known one for the slot with its id. The slot's index
    // gives the touch number, which therefore stays the same until the finger lifts: the second
    // slot is touch 5.
    const auto finger = std::ranges::find(fingers, isNew ? noFinger : event.fingerId);
    if (finger == fingers.end()) return;  // one too many, or its touch was cancelled
    const int touch = firstFinger + static_cast<int>(finger - fingers.begin());
    // SDL gives shares of the window from the top left: (0.25, 0.25) on 1000 by 800 becomes (250,
    // 600).
    const glm::vec2 position = glm::vec2(event.x, 1 - event.y) * glm::vec2(device().screenSize);
    if (event.type == SDL_FINGERMOTION) {
        input().touchMoves(position, touch);
        return;
    }
    // The slot changes hands along with the touch: taken when it begins, free for another finger
    // when it ends.
    isNew ? input().touchBegins(position, touch) : input().touchEnds(position, touch);
    *finger = isNew ? event.fingerId : noFinger;
}

void Window::reportMouseButton(const SDL_MouseButtonEvent& event) {
    const int touch = touchOfButton(event.button);
    const glm::vec2 position = pixelAt(event.x, event.y);
    if (event.type == SDL_MOUSEBUTTONDOWN) {
        input().touchBegins(position, touch, touch);
        // Ctrl with the left button adds a mirrored second touch, so that gestures with two
        // fingers can be made with a mouse.
        if (touch != 0 || !(SDL_GetModState() & KMOD_CTRL)) return;
        input().touchBegins(opposite(position), secondTouch);
        hasSecondTouch = true;
        return;
    }
    input().touchEnds(position, touch);
    // Depends on the flag and not on Ctrl, which may have been let go in the meantime; the
    // exchange also clears it, so the touch ends once.
    if (touch == 0 && std::exchange(hasSecondTouch, false))
        input().touchEnds(opposite(position), secondTouch);
}

void Window::reportMouseMotion(const SDL_MouseMotionEvent& event) {
    const glm::vec2 position = pixelAt(event.x, event.y);
    input().pointerMoves(position);
    // Sent for all three buttons whether or not they are held, so touchMoves has to cope with
    // touches that haven't begun.
    for (int button = 0; button < mouseButtons; ++button) input().touchMoves(position, button);
    if (hasSecondTouch) input().touchMoves(opposite(position), secondTouch);
}

// The system counts in points from the top left corner.
glm::vec2 Window::pixelAt(int x, int y) const {
    glm::ivec2 size;
    SDL_GetWindowSize(window.get(), &size.x, &size.y);
    const glm::vec2 screen = device().screenSize;
    // Turns y over and scales points to pixels: in a window 500 points high with 1000 pixels, y =
    // 100 becomes (500 - 100) * 1000 / 500 = 800.
    return glm::vec2(x, size.y - y) * screen / glm::vec2(size);
}

}  // namespace engine
