/*
 * Decides once, at creation, whether the target shows, by looking `Symbol` up in a fixed list.
 */
#include "game/ui/effects/behaviours/DisplayBySymbol.h"

#include <algorithm>
#include <array>

namespace {

constexpr std::array<std::string_view, 1> BUILD_SYMBOLS{"ANDROID"};

}  // namespace

void DisplayBySymbol::created() {
    if (!target || Symbol.empty()) return;
    const bool isInBuild = std::ranges::find(BUILD_SYMBOLS, Symbol) != BUILD_SYMBOLS.end();
    // With "ANDROID" and `displayInSymbol` off the target is hidden; with a symbol not listed it
    // is shown.
    target->setActive(isInBuild == displayInSymbol);
}
