/*
 * Drives a guide figure and holds back its voice line until the figure is ready. Enabling the
 * component, or giving it another character while it is active, starts Setup_big as a coroutine,
 * whose callback MyUnitSpriteSetupFinish says a line that was requested meanwhile. Without a
 * display widget there is no set-up, and the line goes straight to the inherited Speak.
 */
#include "game/cards/figures/NavigatorController.h"

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Label.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/userdata/ClientData.h"

NavigatorController::NavigatorController() {
    tachieSpineDefaultAnimate_idle = ProjectConfig::CHAR_ANIMATE_NAME_IDLE;
    tachieSpineDefaultAnimate_emo_wink = ProjectConfig::CHAR_ANIMATE_NAME_WINK;
    tachieSpineDefaultSkin = ProjectConfig::CHAR_SKIN_NAME;
}

void NavigatorController::created() {
    if (!myUnitSprite) return;
    // The guide's own bubble parts replace those of the widget; one that is not assigned leaves
    // the widget's as it is.
    if (CVPopUpName) myUnitSprite->CVPopUpName = CVPopUpName;
    if (CVPopUpMessage) myUnitSprite->CVPopUpMessage = CVPopUpMessage;
    if (CVPopUpWidget) myUnitSprite->CVPopUpWidget = CVPopUpWidget;
}

void NavigatorController::enabled() {
    if (!ClientData::instance().HasFlag(ProjectConfig::TUTORIAL_FLAG_END)) return object()->setActive(false);
    RefreshMyUnitSprite(false);
}

void NavigatorController::SetCharLinesID(int cardID) {
    charLinesID = cardID;
    // An inactive guide just keeps the id, and enabled() uses it later. An active one forces the
    // set-up, since one already running was started for the former character.
    if (object()->isActiveInScene()) RefreshMyUnitSprite(true);
}

void NavigatorController::RefreshMyUnitSprite(bool force) {
    if (!myUnitSprite || (myUnitSpriteIsSetting && !force)) return;
    myUnitSpriteIsSetting = true;
    CoRoutineHub::GetInstance()->start(
        myUnitSprite->Setup_big(charLinesID, nullptr, {this, &NavigatorController::MyUnitSpriteSetupFinish}));
}

void NavigatorController::MyUnitSpriteSetupFinish() {
    myUnitSpriteIsSetting = false;
    if (myUnitSpriteIsWaitingPlayCV) PlayCV();
}

void NavigatorController::PlayCV() {
    // Set during a set-up and cleared otherwise, so the call from MyUnitSpriteSetupFinish speaks
    // and leaves nothing waiting.
    myUnitSpriteIsWaitingPlayCV = myUnitSpriteIsSetting;
    if (!myUnitSprite)
        Speak(charLinesID, cvType, cvParam, cvParamList);
    else if (!myUnitSpriteIsSetting)
        myUnitSprite->CV_TriggerSpeak(cvType, cvParam, cvParamList);
}

void NavigatorController::PlayCV(int param) {
    // Stored and not just passed on, so a line that has to wait, or a later PlayCV without
    // arguments, still uses it.
    cvParam = param;
    PlayCV();
}

void NavigatorController::PlayCV(std::vector<int> paramList) {
    cvParamList = std::move(paramList);
    PlayCV();
}

engine::Skeleton* NavigatorController::faceSkeleton() const {
    return spine;
}

float NavigatorController::ChangeSpineSkinAndAnimate(const std::string& changeSkin,
                                                     const std::vector<std::string>& changeAnimate,
                                                     float timeScale) {
    return Pose(changeSkin, changeAnimate, timeScale);
}
