/*
 * Shows the current cut-in mode on its toggles when enabled, and stores the mode of the one that
 * is switched on.
 */
#include "game/battle/client/panels/UICutinSetting.h"

#include "engine/widgets/Toggle.h"
#include "game/battle/client/scene/CutinMode.h"

void UICutinSetting::enabled() {
    const CutinMode mode = GetCutinMode();
    // Set silently, so that showing the mode doesn't store it again.
    if (onceToggle) onceToggle->setSilently(mode == CutinMode::Once);
    if (onToggle) onToggle->setSilently(mode == CutinMode::Always);
    if (offToggle) offToggle->setSilently(mode == CutinMode::Never);
}

void UICutinSetting::OnToggleValueChange(bool value, engine::Toggle* toggle) {
    // The toggle that goes off reports too, and is ignored.
    if (!value || !toggle) return;
    if (onceToggle == toggle) SetCutinMode(CutinMode::Once);
    if (onToggle == toggle) SetCutinMode(CutinMode::Always);
    if (offToggle == toggle) SetCutinMode(CutinMode::Never);
}
