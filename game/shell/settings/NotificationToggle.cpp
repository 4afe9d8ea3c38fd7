/*
 * Keeps a toggle, two hints and a colour tween in line with one stored mute flag. Enabling shows
 * the flag without animation; a change of the toggle stores its inverse, after which ApplyResult
 * reads the flag back and updates the rest.
 */
#include "game/shell/settings/NotificationToggle.h"

#include "engine/motion/TweenColour.h"
#include "engine/widgets/Toggle.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/SceneHelpers.h"
#include "game/shell/platform/NotificationsManager.h"

void NotificationToggle::created() {
    if (!toggle) toggle = object()->get<engine::Toggle>();
    if (prefix.empty()) prefix = NotificationsManager::prefix;
}

void NotificationToggle::enabled() {
    if (group.empty()) return;
    // Reset before setValue, because a report caused by that call must still count as the first.
    isInit = false;
    const bool isMuted = IsMuted();
    if (toggle) toggle->setValue(!isMuted);
    ShowHints(isMuted);
    if (!tweenColor) return;
    tweenColor->from = colorOFF;
    tweenColor->to = colorON;
    tweenColor->sample(isMuted ? 0 : 1, true);
}

void NotificationToggle::NotificationChange() {
    if (!group.empty() && toggle) ClientConfig::Set(prefix + group, !toggle->value());
    ApplyResult();
}

void NotificationToggle::ApplyResult() {
    const bool isMuted = IsMuted();
    ShowHints(isMuted);
    const bool isFirst = !std::exchange(isInit, true);
    if (!tweenColor) return;
    if (isFirst) return tweenColor->setValue(isMuted ? colorOFF : colorON);
    // Backward runs towards colorOFF, forward towards colorON, as set in enabled().
    isMuted ? tweenColor->playBackward() : tweenColor->playForward();
}

bool NotificationToggle::IsMuted() const {
    return ClientConfig::Get<bool>(prefix + group);
}

void NotificationToggle::ShowHints(bool isMuted) {
    MiscUtilities::SwitchState(onHint, !isMuted);
    MiscUtilities::SwitchState(offHint, isMuted);
}
