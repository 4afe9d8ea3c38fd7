#pragma once

#include <SDL.h>
#include <array>
#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <string>

#include "engine/media/Loudspeaker.h"

namespace engine {

// The window of the game with its context for drawing. It hands touches, keys, text and the focus to the
// current runtime, and tells the device the size of the screen. Holding Ctrl while pressing the mouse adds a
// second touch, opposite to it as seen from the middle of the screen.
//
// An off-screen window draws real pictures without a display; the device's services stay in memory then,
// and sound stays off.
class Window {
  public:
    enum class Kind { OnScreen, OffScreen };
    explicit Window(const std::string& title, Kind kind = Kind::OnScreen);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Shows the frames of the current runtime until it quits. The game stands still while the window is
    // minimised.
    void run();

    // Reports what happened since the last call; to be called before each frame.
    void poll();

  private:
    struct VideoSystem {
        explicit VideoSystem(Kind kind);
        ~VideoSystem();
    };
    struct WindowCloser {
        void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
    };
    struct ContextCloser {
        void operator()(void* context) const { SDL_GL_DeleteContext(context); }
    };

    void takeOverServices();
    void readSize();
    void report(const SDL_Event& event);
    void reportWindow(const SDL_WindowEvent& event);
    void reportFinger(const SDL_TouchFingerEvent& event);
    void reportMouseButton(const SDL_MouseButtonEvent& event);
    void reportMouseMotion(const SDL_MouseMotionEvent& event);
    void setMinimised(bool value);
    void loseFocus();
    void rest();
    void applyWishes();

    glm::vec2 pixelAt(int x, int y) const;

    VideoSystem video;
    std::unique_ptr<SDL_Window, WindowCloser> window;
    std::unique_ptr<void, ContextCloser> context;
    std::optional<Loudspeaker> loudspeaker;
    static constexpr SDL_FingerID noFinger = -1;
    std::array<SDL_FingerID, 10> fingers;
    bool hasSecondTouch = false;
    bool isMinimised = false;
};

}  // namespace engine
