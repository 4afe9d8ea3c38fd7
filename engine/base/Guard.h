#pragma once

#include <string>

namespace engine {

// Thrown to end a routine whose component is gone. It is no std::exception, so that no handler takes it for
// an error.
struct RoutineEnded {};

// Inside a catch block: logs what was thrown, except for RoutineEnded.
void logCaught(const std::string& where);

// Runs foreign code so that its exception ends only this one call. `where` is a function that names the
// place.
template <class Where, class Work>
void guarded(const Where& where, const Work& work) {
    try {
        work();
    } catch (...) {
        logCaught(where());
    }
}

}  // namespace engine
