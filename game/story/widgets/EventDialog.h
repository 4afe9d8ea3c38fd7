#pragma once

#include <functional>
#include <limits>

#include "engine/motion/TweenValue.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ScrollBar;
class ScrollView;
class Sprite;
}  // namespace engine

// A box that shows who speaks and as much of the line as the player has typed into it. A line that outgrows
// the box scrolls along.
class EventDialog : public engine::Component {
  public:
    using RegFunction = std::function<std::string(const std::string&)>;
    static constexpr float NEVER = std::numeric_limits<float>::max();

    float AutoNext = NEVER;  // seconds until the story goes on by itself; the player counts them down

    // The line itself comes through UpdateMessageLabel.
    void Setup(const std::string& name, const std::string& message, const std::string& bgStyle,
               const RegFunction& regFunc = {});
    void UpdateMessageLabel(const std::string& msg);
    void ResetScrollBar();
    void FadeIn();

    void created() override { RememberBorder(); }
    void enabled() override;

  private:
    void RememberBorder();
    engine::Routine<> FollowText(int heightBefore, int height);

    engine::Ref<engine::Label> nameLabel, messageLabel;
    engine::Ref<engine::Object> nameRoot;
    engine::Ref<engine::Sprite> bgSprite;
    engine::Ref<engine::ScrollBar> scrollBar;
    engine::Ref<engine::ScrollView> scrollView;
    float autoScrollHeight = 115;
    bool fadeEffect = false;
    std::string origBorderSpriteName;
    engine::TweenHandle currentTween;

    FIELDS(EventDialog, Component, nameLabel, messageLabel, nameRoot, bgSprite, scrollBar, scrollView,
           autoScrollHeight, fadeEffect)
};
