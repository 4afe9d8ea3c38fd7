/*
 * Plays a voice line together with its face and its speech bubble, and puts both back afterwards.
 * Speak starts the voice, poses the skeleton through Pose, shows the text and, unless
 * CVCloseManual is set, starts DelayCloseCV, which ends in CV_Close. The flag cv_needToResetFace
 * carries the knowledge of a changed face from one line to the next or to the closing. A new line
 * has to cancel the timer of the one before it.
 */
#include "game/cards/figures/SpeakingFigure.h"

#include "engine/base/Log.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/RegText.h"
#include "game/shell/sound/CVManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/figures/SetSkinCheck.h"

namespace {

constexpr float SILENT_LINE_SECONDS = 3, BUBBLE_FADE_SECONDS = 0.5f;

// A lone animation plays on if it is playing already. Gives its length.
float PlayOnTrack(engine::Skeleton& skeleton, int track, const std::string& name, bool isAlone,
                  float timeScale) try {
    if (isAlone)
        skeleton.setAnimation(name);
    else
        skeleton.state()->setAnimation(track, name, true);
    const auto entry = skeleton.state()->current(track);
    if (!entry || !entry->animation) return 0;
    entry->timeScale = timeScale;
    // The length at normal speed: an animation of 2 seconds counts as 2 whatever timeScale is.
    return entry->animation->duration;
} catch (const std::invalid_argument& error) {
    // A name that can't be played costs just its own track: it counts as length 0, and the caller
    // goes on with the others.
    engine::logWarning(std::string("[Error] Spine SetAnimation: ") + error.what());
    return 0;
}

}  // namespace

float SpeakingFigure::Pose(const std::string& skin, std::vector<std::string> animations, float timeScale) {
    engine::Skeleton* skeleton = faceSkeleton();
    if (!skeleton || !skeleton->data()) return 0;

    const std::string& idle = tachieSpineDefaultAnimate_idle;
    // With nothing requested, the wink goes on track 0 and the idle on track 1, each only if the
    // skeleton has it. If it has neither, one idle name is tried anyway, so the list is never
    // empty below.
    if (animations.empty())
        for (const std::string& name : {tachieSpineDefaultAnimate_emo_wink, idle})
            if (skeleton->data()->findAnimation(name)) animations.push_back(name);
    if (animations.empty()) animations.push_back(idle.empty() ? ProjectConfig::CHAR_ANIMATE_NAME_IDLE : idle);

    const bool isAlone = animations.size() == 1;
    // Several animations play on top of each other, one per track. Without clearing, a pose of two
    // tracks after one of three would keep the third running.
    if (!isAlone) skeleton->state()->clearTracks();
    float longest = 0;
    for (int track = 0; track < std::ssize(animations); ++track)
        longest = std::max(longest, PlayOnTrack(*skeleton, track, animations[track], isAlone, timeScale));

    const std::string& worn = skin.empty() ? tachieSpineDefaultSkin : skin;
    Wear(*skeleton, worn.empty() ? ProjectConfig::CHAR_SKIN_NAME : worn);
    skeleton->pose()->setSlotsToSetUpPose();
    // Applies the pose at once instead of leaving it to the next update.
    skeleton->apply();
    return longest;
}

void SpeakingFigure::Wear(engine::Skeleton& figure, const std::string& skin) {
    SetSkinCheck(&figure, skin);
}

bool SpeakingFigure::Speak(int speakerID, VoiceLineType type, int param, const std::vector<int>& paramList) {
    // The timer of the previous line would otherwise close the new bubble too early.
    cvCoroutine.stop();
    CVManager& voices = CVManager::GetManager();
    voices.Stop();
    const CVManager::Line line = voices.PlayCV(speakerID, type, {.param = param, .paramList = paramList});

    const bool changesFace = !line.faceID.empty() || !line.faceAnimation.empty();
    // The default face comes first, so that nothing of the last line's face mixes with the new
    // one. It is also restored when this line has no face but the last one had.
    if (changesFace || cv_needToResetFace) Pose(ProjectConfig::CHAR_SKIN_NAME);
    if (changesFace) Pose(line.faceID, line.faceAnimation);
    cv_needToResetFace = changesFace;

    SetBubbleAlpha(line.text.empty() ? 0 : 1);
    if (line.text.empty()) return false;
    OptionalWidgets::Write(CVPopUpMessage, MiscUtilities::RegText(line.text));
    // A line without a length of its own stays for SILENT_LINE_SECONDS, so an endSec of 0 gives 3
    // seconds.
    const float seconds = line.endSec > 0 ? line.endSec : SILENT_LINE_SECONDS;
    if (!CVCloseManual) cvCoroutine = CoRoutineHub::GetInstance()->start(DelayCloseCV(seconds));
    return true;
}

// A fade that is under way would take the bubble of the next line with it.
void SpeakingFigure::SetBubbleAlpha(float alpha) {
    if (!CVPopUpWidget) return;
    CVPopUpTweener = CVPopUpWidget->object()->get<engine::Tween>();
    if (CVPopUpTweener) CVPopUpTweener->setEnabled(false);
    CVPopUpWidget->setAlpha(alpha);
}

engine::Routine<> SpeakingFigure::DelayCloseCV(float delay) {
    co_await engine::seconds(delay);
    CV_Close(false);
}

void SpeakingFigure::CV_Close(bool isForceClose) {
    // The exchange clears the flag as it reads it, so closing twice resets the face once.
    if (std::exchange(cv_needToResetFace, false)) Pose(ProjectConfig::CHAR_SKIN_NAME);
    if (!CVPopUpWidget) return;
    if (isForceClose) {
        // Left to the forced closing, because the other kind is called by DelayCloseCV from inside
        // this very coroutine.
        cvCoroutine.stop();
        CVManager::GetManager().Stop();
    }
    // A fade on a hidden bubble would wait for its next showing.
    if (isForceClose || CVPopUpWidget->alpha() == 0 || !CVPopUpWidget->isActive()) return SetBubbleAlpha(0);

    // Starts the fade from full opacity and also looks up the tween that is tested next.
    SetBubbleAlpha(1);
    if (CVPopUpTweener)
        CVPopUpTweener->restart();
    else
        CVPopUpTweener = engine::TweenAlpha::begin(CVPopUpWidget->object(), BUBBLE_FADE_SECONDS, 0);
}
