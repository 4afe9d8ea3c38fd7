#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Toggle;
class TweenColour;
}  // namespace engine

// A switch for one group of local notifications. What is stored is whether the group is muted, so that every
// group starts switched on.
class NotificationToggle : public engine::Component {
  public:
    std::string group;
    std::string prefix;  // of the setting's key; empty: that of the NotificationsManager
    engine::Ref<engine::TweenColour> tweenColor;
    engine::Ref<engine::Object> offHint, onHint;
    glm::vec4 colorOFF{1}, colorON{1};
    engine::Ref<engine::Toggle> toggle;  // none: the one on its object

    void created() override;
    void enabled() override;

    void NotificationChange();  // bound to the toggle
    void ApplyResult();

  private:
    bool IsMuted() const;
    void ShowHints(bool isMuted);

    bool isInit = false;  // the first result after enabling is shown without the tween

    FIELDS(NotificationToggle, Component, group, prefix, tweenColor, offHint, onHint, colorOFF, colorON,
           toggle)
    ACTIONS(NotificationChange, ApplyResult)
};
