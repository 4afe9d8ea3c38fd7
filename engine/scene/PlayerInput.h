#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

// A finger or a pressed mouse button. It is last seen, as Ended or Cancelled, in the frame after which it is
// gone.
struct Touch {
    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    glm::vec2 position{0, 0};  // pixels from the screen's bottom left corner
    glm::vec2 moved{0, 0};     // since the last frame
    int button = 0;            // 0 for fingers and the left mouse button, 1 right, 2 middle
};

enum class Key {
    Character,
    Back,
    Enter,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    Copy,
    Cut,
    Paste,
    Other
};

// A key that went down, repeats included, or text that was entered, which comes as Key::Character.
struct KeyPress {
    Key key = Key::Other;
    std::string text;
};

// What the player does with fingers, mouse and keys. A window, or a test in its place, reports events at any
// time; they become the state of the next frame. No event is lost between two frames: a touch that begins and
// ends between them is seen to begin in one frame and to end in the next.
class PlayerInput {
  public:
    // The state of the present frame.
    std::vector<Touch> touches;
    std::vector<KeyPress> keys;
    bool anyDown = false;       // a touch or a key went down
    bool backReleased = false;  // the back key, which closes what is on top
    glm::vec2 pointer{0, 0};    // where the mouse or the last touch is
    float wheel = 0;            // turns of the mouse wheel, up is positive

    // Text entry: a field that has the focus asks for a keyboard and says where it stands, so that the window
    // can show the device's own one beside it. Text that is still being composed is shown, but not yet
    // entered.
    bool wantsText = false;
    glm::vec2 textPosition{0, 0};
    std::string composedText;

    const Touch* touch(int id) const;

    // Events.
    void touchBegins(glm::vec2 position, int id = 0, int button = 0);
    void touchMoves(glm::vec2 position, int id = 0);
    void touchEnds(glm::vec2 position, int id = 0);
    void cancelTouches();  // the system took them over, or the window lost the focus
    void pointerMoves(glm::vec2 position);
    void wheelTurns(float turns);
    void keyGoesDown(Key key);
    void keyGoesUp(Key key);
    void textIsEntered(const std::string& text);

    // Makes the events reported until now the present state. The runtime calls it once a frame.
    void beginFrame();

  private:
    struct TouchEvent {
        int id;
        TouchPhase phase;
        glm::vec2 position;
        int button;
    };

    void forgetLastFrame();
    bool apply(const TouchEvent& event);  // false if its touch has to be seen as it is for a frame

    std::vector<TouchEvent> touchEvents;
    std::vector<KeyPress> keyEvents;
    bool backWasReleased = false;
    float turnsSinceFrame = 0;
};

// The input of the current runtime.
PlayerInput& input();

}  // namespace engine
