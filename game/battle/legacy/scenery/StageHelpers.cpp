/*
 * Implements four independent scene components: a turn badge, a timed cut scene, a steadily
 * turning object and a background that looks up its renderer. Only the cut scene shares state, as
 * its remaining time and current instance are static and describe one scene at a time.
 */
#include "game/battle/legacy/scenery/StageHelpers.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Clock.h"
#include "game/ui/cards/OptionalWidgets.h"

void RoundPanel::Setup(int t) {
    OptionalWidgets::Write(turn, std::to_string(t));
    object()->destroyAfter(2);
}

void CutsceneObject::Play(const std::string& filePath) {
    const auto scene = engine::builtin<engine::Template>(filePath);
    // Checked on the template before copying, so a path without a usable cut scene leaves no stray
    // object behind.
    if (!scene || !scene->root() || !scene->root()->get<CutsceneObject>()) return;
    engine::Object* copy = scene->copy();
    copy->get<CutsceneObject>()->TakeStage();
    copy->setActive(true);
}

void CutsceneObject::TakeStage() {
    object()->setLocalPosition(object()->localPosition() + 1000.f);
    current = this;
    leftTime = LifeTime;
}

void CutsceneObject::frame() {
    // Time is subtracted only while some is left; once it has run out, later frames return here.
    if (leftTime <= 0 || (leftTime -= engine::time().frameTime) > 0) return;
    leftTime = 0;
    current = nullptr;
    object()->destroy();
}

void CameraRotateAround::fixedStep() {
    // Multiplying on the right turns the object about its own vertical axis. At 0.5 degrees, 720
    // steps make a full circle.
    object()->setLocalRotation(object()->localRotation() *
                               glm::angleAxis(glm::radians(RotSpeed), glm::vec3(0, 1, 0)));
}

engine::SpriteRenderer* BattleBackground::GetBG() {
    if (!bg) bg = object()->get<engine::SpriteRenderer>();
    return bg;
}
