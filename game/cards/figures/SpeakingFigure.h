#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Label;
class Skeleton;
class Tween;
class Widget;
}  // namespace engine

enum class VoiceLineType;

// What the display widget and the guide share: a skeleton that changes its face, and a speech bubble for its
// voice lines. Either may be missing.
class SpeakingFigure : public engine::Component {
  public:
    engine::Ref<engine::Label> CVPopUpName, CVPopUpMessage;
    engine::Ref<engine::Widget> CVPopUpWidget;
    bool CVCloseManual = false;  // the bubble does not close by itself

    // Forced, the voice ends and the bubble goes at once; else it fades.
    void CV_Close(bool isForceClose);
    engine::Routine<> DelayCloseCV(float delay);

  protected:
    virtual engine::Skeleton* faceSkeleton() const = 0;
    virtual void Wear(engine::Skeleton& figure, const std::string& skin);

    // Tells whether there was a text to show.
    bool Speak(int speakerID, VoiceLineType type, int param, const std::vector<int>& paramList);
    // Gives the length of the longest animation.
    float Pose(const std::string& skin, std::vector<std::string> animations = {}, float timeScale = 1);

    std::string tachieSpineDefaultAnimate_idle, tachieSpineDefaultAnimate_emo_wink, tachieSpineDefaultSkin;

  private:
    void SetBubbleAlpha(float alpha);

    engine::Ref<engine::Tween> CVPopUpTweener;
    bool cv_needToResetFace = false;
    engine::RoutineHandle cvCoroutine;

    FIELDS(SpeakingFigure, engine::Component, CVPopUpName, CVPopUpMessage, CVPopUpWidget, CVCloseManual)
    ACTIONS(CV_Close)
};
