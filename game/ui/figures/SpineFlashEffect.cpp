/*
 * Blinks a skeleton by overwriting its slot colours and putting the recorded ones back. The
 * colours are recorded at the start, or by the first PlayFlash() if there was no pose yet. From
 * then on frame() runs two timers: one for the whole flash, one for the next change of colour.
 */
#include "game/ui/figures/SpineFlashEffect.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

void SpineFlashEffect::recordColours() {
    if (!skeletonAnimation) skeletonAnimation = object()->get<engine::Skeleton>();
    if (!pose() || isFlashing) return;  // the flash's own colour would stay for ever
    originalColors.clear();
    for (const auto& slot : pose()->slots) originalColors.push_back(slot.colour);
}

void SpineFlashEffect::PlayFlash() {
    if (originalColors.empty()) recordColours();
    if (!pose()) return;
    flashTimer = flashDuration;
    flashToggleTimer = 0;
    isFlashing = true;
    paint(true);
}

void SpineFlashEffect::ResetFlash() {
    paint(false);
    isFlashing = false;
    flashTimer = flashToggleTimer = 0;
}

void SpineFlashEffect::frame() {
    if (!isFlashing) return;
    flashTimer -= engine::time().unscaledFrameTime;
    flashToggleTimer -= engine::time().unscaledFrameTime;
    if (flashToggleTimer <= 0) {
        // At the default rate of 6 a change comes about every 0.17 seconds.
        flashToggleTimer = 1 / flashRate;
        paint(!flashOn);
    }
    // Checked after the toggle, so the flash ends on the recorded colours whichever way that went.
    if (flashTimer <= 0) ResetFlash();
}

void SpineFlashEffect::paint(bool on) {
    flashOn = on;
    if (!pose()) return;
    auto& slots = pose()->slots;
    // The smaller count keeps both indexes valid if the number of slots has changed since the
    // recording.
    for (size_t i = 0; i < std::min(slots.size(), originalColors.size()); ++i)
        slots[i].colour = on ? flashColor * 3.f : originalColors[i];
}
