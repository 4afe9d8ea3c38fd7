#pragma once

#include "engine/motion/Tween.h"

// Lets a tween that was just begun keep step with the battle's waits: faster at a higher speed, still in a
// pause.
inline void AtBattlePace(engine::Tween* tween) {
    tween->ignoreTimeScale = false;
}
