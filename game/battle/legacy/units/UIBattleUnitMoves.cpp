// How a unit moves and sounds. Nothing here draws from the battle's random numbers.
#include "game/battle/legacy/units/UIBattleUnit.h"

#include "engine/assets/Template.h"
#include "engine/base/Random.h"
#include "engine/motion/TweenPosition.h"
#include "engine/motion/TweenScale.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/scene/CutinControllor.h"
#include "game/battle/legacy/units/Actor3D.h"
#include "game/battle/legacy/units/BattleCutController.h"
#include "game/battle/legacy/units/BattlePace.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/shell/sound/CVManager.h"
#include "game/ui/effects/tweens/TweenShake.h"

namespace {

// The grid puts the widget back when the action ends.
void moveUp(engine::Object* widget, float seconds, float distance) {
    // The distance counts from where the widget is now, and a negative one moves it down, as Sink
    // does with -500.
    AtBattlePace(
        engine::TweenPosition::begin(widget, seconds, widget->localPosition() + glm::vec3(0, distance, 0)));
}

}  // namespace

void UIBattleUnit::BeginAction() {
    // Activating this part is what opens the large portrait, through ActionObject::enabled, so in
    // shadow mode it stays off.
    if (actionObject && !ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode))
        actionObject->object()->setActive(true);
    if (Sprite) Sprite->AttackAnimation();
}

engine::Routine<glm::vec3> UIBattleUnit::Lunge(TurnRules::Skill sdo) {
    co_await WaitForImpact(sdo);
    // Read before the tween below alters it, since ReturnToRest needs the untouched scale.
    const glm::vec3 originScale = Sprite ? Sprite->object()->localScale() : glm::vec3(1);
    // An ally only moves up, and the routine ends without waiting for that. An enemy moves down
    // and grows, from a scale of 1 to 1.35.
    if (TurnRules::IsAlly(*Data)) {
        moveUp(object(), 0.051f, 100);
        co_return originScale;
    }
    moveUp(object(), 0.051f, -40);
    if (Sprite) {
        Sprite->SetOrder(1);
        AtBattlePace(engine::TweenScale::begin(Sprite->object(), 0.15f, originScale + 0.35f));
    }
    // Just longer than the 0.15 seconds of growth, so the caller goes on with the picture at full
    // size.
    co_await engine::seconds(0.151);
    co_return originScale;
}

// Of the skill's own 3D cut-in, or else of the unit's model.
engine::Routine<> UIBattleUnit::WaitForImpact(TurnRules::Skill sdo) {
    if (!sdo->bt3DAsset.empty()) {
        const auto cutIn = FileManager::LoadPrefab(sdo->bt3DBundle, sdo->bt3DAsset);
        if (!cutIn) co_return;
        engine::Object* copy = cutIn->copy();
        const engine::Ref<CutinControllor> cc = copy->get<CutinControllor>();
        copy->setActive(true);
        // The wait also ends when the cut-in is gone, or a cut-in destroyed before its impact
        // would hold up the action forever.
        co_await engine::until([cc] { return !cc || cc->IsHit; });
    } else if (Actor3D) {
        // Steps through the animation by hand to stop at the impact instead of the clip's end. The
        // return to idle is already queued by then, so the model finds its way back without the
        // rest of the routine.
        engine::Steps steps(Actor3D->DoAnimate("Action"));
        while (steps.next() && !Actor3D->IsHit) co_await steps.wait();
    }
}

engine::Routine<> UIBattleUnit::ReturnToRest(glm::vec3 originScale) {
    if (actionObject) actionObject->object()->setActive(false);
    IdleAnimation();
    // Lunge changes neither scale nor order for an ally, so there is nothing to restore.
    if (!Sprite || TurnRules::IsAlly(*Data)) co_return;
    AtBattlePace(engine::TweenScale::begin(Sprite->object(), 0.151f, originScale));
    // The picture keeps the order that Lunge gave it until it has all but shrunk back.
    co_await engine::seconds(0.15);
    Sprite->SetOrder(0);
}

void UIBattleUnit::IdleAnimation() {
    if (Sprite) Sprite->IdleAnimation();
}

// An enemy's values stand still while its picture shakes.
void UIBattleUnit::Shake(float seconds, float radius) {
    if (!Sprite) return;
    AtBattlePace(
        TweenShake::Begin(TurnRules::IsAlly(*Data) ? object() : Sprite->object(), seconds, radius, 1));
}

engine::Routine<> UIBattleUnit::Flinch() {
    // The shake runs on by itself. Only a unit with a model makes the caller wait, for the length
    // of its clip.
    Shake(0.23f, 50);
    if (Actor3D) co_await Actor3D->DoAnimate("BeenAttacked");
}

void UIBattleUnit::Sink(float seconds) {
    moveUp(object(), seconds, -500);
}

void UIBattleUnit::PlayCVAttack() {
    constexpr const char* cries[] = {"voice-02", "voice-03", "voice-05"};
    // The upper bound is excluded, so the draw is 0, 1 or 2 and fits the three cries.
    PlayVoice(cries[engine::generalRandom().range(0, 3)]);
}

void UIBattleUnit::PlayCVWound() {
    // The draw is 0 or 1, so about half of the wounds pass in silence.
    if (engine::generalRandom().range(0, 2) == 0) PlayVoice("voice-04");
}

void UIBattleUnit::PlayVoice(const std::string& name) const {
    // A unit without a voice stays silent, and so does one whose clip can't be loaded.
    if (Data->cv.empty()) return;
    if (const auto clip = FileManager::LoadCV(Data->cv, name)) CVManager::GetManager().PlayVoice(clip);
}
