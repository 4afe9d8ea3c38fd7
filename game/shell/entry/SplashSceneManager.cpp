/*
 * Counts down the time of the page at `index` and moves on to the next enabled one. NO_PAGE is the
 * single way out: Skip() and the end of the list both set it, and the following frame loads the
 * scene.
 */
#include "game/shell/entry/SplashSceneManager.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/scene/PlayerInput.h"
#include "engine/scene/Scenes.h"
#include "game/foundation/SceneHelpers.h"

void SplashSceneManager::started() {
    // Pages without an entry get 0 seconds and count as enabled.
    splashTimeList.resize(splashList.size());
    splashDisabledList.resize(splashList.size());
    Next();
    ShowPage();
}

void SplashSceneManager::frame() {
    if (index == NO_PAGE) {
        setEnabled(false);
        engine::loadScene(nextSceneName);
        return;
    }
    if (engine::input().anyDown) return Skip();

    float& timeLeft = splashTimeList[index];
    timeLeft = std::max(timeLeft - engine::time().frameTime, 0.f);
    if (timeLeft > 0) return;
    Next();
    // After the last page ShowPage() would hide them all, so that page stays up until the scene
    // changes unless isInactiveLastSplash is set.
    if (index != NO_PAGE || isInactiveLastSplash) ShowPage();
}

void SplashSceneManager::Next() {
    // NO_PAGE is -1, so the first search starts at page 0.
    const auto next = std::find(splashDisabledList.begin() + (index + 1), splashDisabledList.end(), false);
    index = next == splashDisabledList.end() ? NO_PAGE : static_cast<int>(next - splashDisabledList.begin());
}

void SplashSceneManager::ShowPage() {
    for (int page = 0; page < std::ssize(splashList); ++page)
        MiscUtilities::SwitchState(splashList[page], page == index);
}
