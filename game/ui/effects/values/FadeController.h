#pragma once

#include <vector>

#include "engine/motion/Tinted.h"
#include "engine/scene/Component.h"

// Covers and uncovers the screen; alpha 1 is covered. A fade goes on while the cover is hidden, and a new one
// replaces it.
class FadeController : public engine::Component {
  public:
    engine::Ref<engine::Tinted> fadeAlpha;  // the cover's widget or panel

    void FadeIn(float time, float delay);   // uncovers
    void FadeOut(float time, float delay);  // covers
    void Fade(float fadeOutTime, float fadeInTime, float keepTime, float delay);
    void SetAlpha(float alpha);
    void ForceFinish();
    void Clear();  // stops the fade and leaves the cover as it is

    bool IsFading() const { return isFading; }
    float Alpha() const { return alpha; }

  private:
    struct Ramp {
        float from, to, seconds;
    };

    void Run(std::vector<Ramp> ramps, float delay);
    static engine::Routine<> Play(engine::Ref<FadeController> self, std::vector<Ramp> ramps, float delay);
    void Apply(float value);

    float alpha = 1;
    float finalAlpha = 0;
    bool isFading = false;
    engine::RoutineHandle currentEnumerator;

    FIELDS(FadeController, Component, fadeAlpha)
    ACTIONS(FadeIn, FadeOut, Fade, SetAlpha, ForceFinish, Clear)
};
