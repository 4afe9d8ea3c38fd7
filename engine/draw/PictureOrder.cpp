/*
 * Lets exactly one caller win the right to make or cancel a picture, through an atomic state that
 * goes from waiting over begun to done.
 */
#include "engine/draw/PictureOrder.h"

namespace engine {

bool PictureOrder::begin() {
    State waiting = State::Waiting;
    return state.compare_exchange_strong(waiting, State::Begun);
}

void PictureOrder::end() {
    maker = nullptr;  // and the file's bytes with it
    // Comes after the result is written, since whoever sees this state may take it.
    state = State::Done;
    state.notify_all();
}

void PictureOrder::carryOut() {
    if (!begin()) return;
    result = maker();
    if (!result) result = emptySurface();
    if (result) makePaintable(*result);
    end();
}

void PictureOrder::cancel() {
    if (begin()) end();
}

void PictureOrder::await() const {
    for (State now = state; now != State::Done; now = state) state.wait(now);
}

void PictureOrder::finish() {
    carryOut();
    await();
}

}  // namespace engine
