#pragma once

#include "engine/motion/Tween.h"

// Sets the tween off towards a new end, if the template has it.
template <class T>
void MoveOn(engine::TweenBetween<T>* tween, const T& from, const T& to) {
    if (!tween) return;
    tween->from = from;
    tween->to = to;
    tween->restart();
}
