#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "game/lobby/tutorial/Typewriter.h"

class EventDialog;
class UIButton;
struct EventNode;

// The boxes in which a story's lines are typed. At most one is open.
class StoryDialogs {
  public:
    // -- Set by the template --
    engine::Ref<EventDialog> NormalDialog;
    std::vector<engine::Ref<EventDialog>> dialogStyleList;  // found by the beginnings of their names
    engine::Ref<UIButton> nextBtn;                          // silent while a box has no border
    float TypingSpeed = 0.0051f;                            // the least seconds between two characters

    void Open(const EventNode& line, const std::string& speaker, const std::string& message);
    void Hide();
    void ForgetLine() { typewriter.Start(""); }
    void Clear();

    // Once a frame. The first tells that the box goes on by itself now, the second that a character came.
    bool IsTimeUp(float seconds);
    bool Type(float seconds);

    bool Hurry();  // a tap completes the line; false if it is complete
    bool IsTyping() const { return currentDialog && !typewriter.IsComplete(); }
    bool GoesOnByItself() const;
    const std::string& message() const { return typewriter.message(); }

  private:
    EventDialog* DialogFor(const std::string& style) const;

    engine::Ref<EventDialog> currentDialog;
    Typewriter typewriter;

    FIELDS(StoryDialogs, void, NormalDialog, dialogStyleList, nextBtn, TypingSpeed)
};
