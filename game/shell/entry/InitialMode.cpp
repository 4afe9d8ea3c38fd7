/*
 * Fades the pages in and out in turn, then switches to the title. created() makes them transparent
 * beforehand, so that neither is visible before its own fade.
 */
#include "game/shell/entry/InitialMode.h"

#include "engine/motion/TweenAlpha.h"
#include "game/shell/MySceneManager.h"

namespace {

constexpr float FADE_SECONDS = 0.7f;
constexpr float PAUSE_BEFORE_PAGE = 1.2f;
constexpr float LOGO_SECONDS = 1.2f;
constexpr float WARNING_SECONDS = 2;

engine::Routine<> Fade(engine::Ref<engine::Widget> page, float alpha, float delay) {
    if (!page) co_return;
    engine::TweenAlpha::begin(page->object(), FADE_SECONDS, alpha)->delay = delay;
    // The tween runs by itself, so the wait must cover its delay too: the logo is fully visible
    // after 1.2 + 0.7 = 1.9 seconds.
    co_await engine::seconds(delay + FADE_SECONDS);
}

}  // namespace

void InitialMode::created() {
    if (logo) logo->setAlpha(0);
    if (warning) warning->setAlpha(0);
}

engine::Routine<> InitialMode::ShowPages() {
    co_await Fade(logo, 1, PAUSE_BEFORE_PAGE);
    co_await Fade(logo, 0, LOGO_SECONDS);
    co_await Fade(warning, 1, PAUSE_BEFORE_PAGE);
    co_await Fade(warning, 0, WARNING_SECONDS);
    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
}
