#pragma once

#include <functional>
#include <memory>
#include <utility>

// Holds something for a while: the loading overlay, the back-key lock. It lets go when its last copy leaves
// scope or is reset, so a callback may carry it along and need never be called.
using Hold = std::shared_ptr<void>;

inline Hold MakeHold(std::function<void()> letGo) {
    struct Holder {
        std::function<void()> letGo;
        ~Holder() { letGo(); }
    };
    return std::shared_ptr<Holder>(new Holder{std::move(letGo)});
}
