/*
 * Plays the skeleton animations of one figure and decides what follows each of them. Play records
 * the animation's name, whether it loops and the next step; frame waits for the track to complete
 * and then takes that step, which leads from a wound to idling or through death to switching the
 * figure off. Requests from outside mostly go through PlayAnimation, which refuses them for a
 * dying unit. A wince from WoundOneshot lies over this state without changing it, so the
 * interrupted animation can be resumed.
 */
#include "game/battle/client/scene/CharacterSpineController.h"

#include "engine/base/Log.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Object.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/client/effects/BattleVFX.h"
#include "game/battle/client/scene/SequenceController.h"
#include "game/ui/effects/tweens/TweenShake.h"
#include "game/ui/figures/SpineFlashEffect.h"

namespace RBattleSystem::Client {

namespace {

constexpr auto IDLE = "idle_f", ATTACK = "attack_f", WALK = "walk_f", WOUND = "wound_f", DIE = "die_f",
               RUN = "run_f";

// The first digit of a figure's name tells its class.
std::string ClassAttack(const std::string& figureName) {
    static constexpr const char* attackAnimNames[] = {
        "attack_shielder_f", "attack_lancer_f", "attack_saber_f", "attack_warlock_f",
        "attack_assassin_f", "attack_saber_f",  "attack_lancer_f"};
    // A name beginning with 3 gives index 2, "attack_saber_f". Names that are empty or begin with
    // 0, 8, 9 or a letter fall back to the plain attack.
    const int digit = figureName.empty() ? 0 : figureName[0] - '0';
    return digit >= 1 && digit <= std::ssize(attackAnimNames) ? attackAnimNames[digit - 1] : ATTACK;
}

}  // namespace

void CharacterSpineController::created() {
    if (!sequenceController) sequenceController = object()->get<SequenceController>();
    if (!spineAnim) spineAnim = object()->getBelow<engine::Skeleton>(true);
    // A skeleton without an animation state is dropped, so the other methods need to test
    // spineAnim alone before they use its state.
    if (spineAnim && !spineAnim->state()) spineAnim = nullptr;
    if (!spineAnim) return;

    hasRunAnimation = hasAnimation(RUN);
    flashEffect = spineAnim->object()->getOrAdd<::SpineFlashEffect>();
    flashEffect->skeletonAnimation = spineAnim;
    spineAnim->state()->event += {this, &CharacterSpineController::OnAnimationEvent};
    // The speed may have been set before there was a skeleton to take it.
    SetAnimSpeed(animSpeed);
}

const Data::BattleUnit* CharacterSpineController::GetBattleUnit() const {
    return observableBattleUnitData ? observableBattleUnitData->battleUnit.get() : nullptr;
}

Row<CardInformation> CharacterSpineController::GetCardInfo() const {
    return Data::MasterDataAdapter::GetUnitCard(GetBattleUnit());
}

bool CharacterSpineController::hasAnimation(const std::string& animationName) const {
    if (spineAnim) return spineAnim->data()->findAnimation(animationName) != nullptr;
    engine::logWarning(description() + ": please assign its skeleton.");
    return false;
}

bool CharacterSpineController::PlayAnimation(const std::string& animName, bool loop, bool toIdle,
                                             bool allowRewind) {
    // Without allowRewind, asking again for the current animation changes nothing, so a repeated
    // request does not start it over.
    if (IsDying() || (!allowRewind && animName == currentAnimName)) return false;
    Play(animName, loop, toIdle ? Then::Idle : Then::Stay);
    return true;
}

void CharacterSpineController::Play(const std::string& animName, bool loop, Then next) {
    currentAnimName = animName;
    currentLoop = loop;
    then = next;
    // A new animation ends a wince early, and the speed that the wince had replaced has to come
    // back.
    if (std::exchange(isWincing, false)) SetAnimSpeed(animSpeed);
    SetTrack(animName, loop);
}

void CharacterSpineController::SetTrack(const std::string& animName, bool loop) {
    // The track stays null if the skeleton or the animation is missing. Then frame takes the next
    // step at once, so a figure without a death animation still vanishes.
    track = nullptr;
    if (!spineAnim) return;
    // The brief empty animation makes the new one blend in from the bare pose instead of from the
    // old animation.
    spineAnim->state()->setEmptyAnimation(0, 0.01f);
    if (hasAnimation(animName)) track = spineAnim->state()->setAnimation(0, animName, loop);
}

void CharacterSpineController::frame() {
    if (track && !track->isComplete()) return;
    // After a wince a looping animation is started again. One that plays once is not: its next
    // step follows directly, so an interrupted attack goes to idle.
    if (std::exchange(isWincing, false)) {
        SetAnimSpeed(animSpeed);
        if (currentLoop) return SetTrack(currentAnimName, true);
    }
    if (then == Then::Idle)
        Idle();
    else if (then == Then::Die)
        Die();
    else if (then == Then::Vanish)
        object()->setActive(false);
}

void CharacterSpineController::Idle() {
    if (!IsTimelineObject) PlayAnimation(IDLE, true, false);
}

void CharacterSpineController::Run(bool isRun) {
    if (!IsTimelineObject) PlayAnimation(isRun && hasRunAnimation ? RUN : WALK, true, false);
}

void CharacterSpineController::StopRunning() {
    if (currentAnimName == WALK || currentAnimName == RUN) Idle();
}

void CharacterSpineController::Attack(const std::string& animName) {
    // Rewinding is allowed, so two attacks in a row with the same animation both show.
    PlayAnimation(animName.empty() ? ClassAttack(object()->name) : animName, false, true, true);
}

// One that attacks or moves only flashes.
void CharacterSpineController::Wound(bool willDie) {
    SpineFlashEffect();
    if (IsDying()) return;
    // A deadly hit shows the wound first and dies after it. If the wound is already playing, death
    // follows at once.
    if (willDie) return currentAnimName == WOUND ? Die() : Play(WOUND, false, Then::Die);
    // Any animation other than idling goes on undisturbed.
    if (currentAnimName != IDLE) return;
    Shake(0.2f, 0.25f);
    Play(WOUND, false, Then::Idle);
}

void CharacterSpineController::WoundOneshot() {
    if (!spineAnim || IsDying()) return;
    Shake(0.5f, 0.4f);
    SpineFlashEffect();
    // A paused figure has speed 0 and would not show the wince. animSpeed is left as it is, so
    // that frame can restore it.
    spineAnim->timeScale = 1;
    isWincing = true;
    // SetTrack is used instead of Play because it leaves the current name, loop and next step
    // untouched.
    SetTrack(WOUND, false);
    spineAnim->apply();
}

void CharacterSpineController::Stun() {
    // Nothing follows the wound here, so the figure stays in its last pose until another animation
    // is asked for.
    PlayAnimation(WOUND, false, false, true);
}

void CharacterSpineController::Die() {
    // Once the death animation has begun, further calls must not start it over.
    if (then != Then::Vanish) Play(DIE, false, Then::Vanish);
}

void CharacterSpineController::Shake(float seconds, float radius) {
    if (spineAnim) TweenShake::Begin(spineAnim->object(), seconds, radius)->ignoreTimeScale = true;
}

void CharacterSpineController::SpineFlashEffect() {
    if (flashEffect) flashEffect->PlayFlash();
}

void CharacterSpineController::SetAnimSpeed(float speed) {
    // Figures in a timeline keep full speed whatever is asked, even during a pause. Negative
    // speeds count as 0.
    animSpeed = IsTimelineObject ? 1 : std::max(speed, 0.0f);
    if (spineAnim) spineAnim->timeScale = animSpeed;
}

void CharacterSpineController::SetOrientation(bool dir) {
    object()->setLocalScale({dir ? -1 : 1, 1, 1});
}

void CharacterSpineController::SetupShadowCharacter() {
    if (!spineAnim) return;
    for (engine::SkeletonPose::Slot& slot : spineAnim->pose()->slots) slot.colour = {0.5f, 0.5f, 0.8f, 1};
}

// A slash ends by itself.
void CharacterSpineController::OnAnimationEvent(engine::TrackEntry&, const engine::SkeletonEvent& event) {
    const engine::Template* look = event.name == "cb_slash_up"     ? VFX_SlashUp.get()
                                   : event.name == "cb_slash_down" ? VFX_SlashDown.get()
                                   : event.name == "cb_slash_stab" ? VFX_SlashStab.get()
                                                                   : nullptr;
    // Other events, and slashes without an assigned template, end here.
    if (!look) return;
    engine::Object* slash = CopyEffect(*look, effectRoot);
    slash->setPosition(object()->position() + glm::vec3(0, 1, 0));
    // The slash hangs below effectRoot and not below the figure, so it does not inherit the
    // figure's mirroring and is mirrored by hand.
    if (object()->localScale().x < 0) slash->setLocalScale(slash->localScale() * glm::vec3(-1, 1, 1));
    slash->setActive(true);
}

}  // namespace RBattleSystem::Client
