/*
 * Collects the shown screens first and then refreshes them one by one, passing over those that
 * have gone by their turn.
 */
#include "game/ui/screens/HasQuotes.h"

#include "engine/base/Guard.h"
#include "engine/scene/Object.h"

void HasQuotes::RefreshShown() {
    std::vector<engine::Ref<HasQuotes>> shown;  // one may close another
    for (HasQuotes* screen : engine::findAll<HasQuotes>()) shown.emplace_back(screen);
    for (const auto& screen : shown)
        if (screen) engine::guarded([] { return "a screen's quotes"; }, [&] { screen->RefreshQuotes(); });
}
