/*
 * Fades the screen colour or the listener volume over time and paints the whole screen with one of
 * two shared materials. Each fade passes a function of the progress to a general Fade, which calls
 * it while time runs. The materials are made on first use and kept for later draws.
 */
#include "game/foundation/ScreenFade.h"

#include <glm/common.hpp>

#include "engine/draw/Drawing.h"
#include "engine/media/AudioSource.h"
#include "game/foundation/TimedActions.h"

namespace MiscUtilities {

namespace {

std::shared_ptr<engine::Material> fadeMaterial, textureFadeMaterial;

}  // namespace

engine::Routine<> Fade(float fadeSecond, glm::vec4 fadeFromColor, glm::vec4 fadeToColor,
                       std::function<void()> finishCallBack) {
    // Captured by value, since the routine can still be painting after this function has returned.
    auto paint = [=](float progress) { DrawFadingQuad(glm::mix(fadeFromColor, fadeToColor, progress)); };
    return Fade(fadeSecond, paint, std::move(finishCallBack));
}

engine::Routine<> FadeGlobalSound(float fadeSecond, float from, float to,
                                  std::function<void()> finishCallBack) {
    auto setVolume = [=](float progress) { engine::setListenerVolume(glm::mix(from, to, progress)); };
    // No callback is passed on, so that the caller's runs after the final volume is set below.
    co_await Fade(fadeSecond, setVolume, nullptr);
    setVolume(1);  // the last frame falls short of the end
    if (finishCallBack) finishCallBack();
}

void SetupFadeMaterial() {
    // One check covers both materials, as they are made together.
    if (fadeMaterial) return;
    fadeMaterial = engine::Material::make("Custom/ScreenFade2");
    textureFadeMaterial = engine::Material::make("Custom/TextureFade");
    textureFadeMaterial->setColour("_Color", glm::vec4(0));
}

void DrawFadingQuad(const glm::vec4& color) {
    SetupFadeMaterial();
    fadeMaterial->setColour("_Color", color);
    engine::paintScreen(*fadeMaterial);
}

void DrawQuad() {
    SetupFadeMaterial();
    engine::paintScreen(*textureFadeMaterial);
}

}  // namespace MiscUtilities
