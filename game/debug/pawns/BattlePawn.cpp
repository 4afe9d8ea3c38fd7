/*
 * Drives one pawn of the test battle each frame: it walks until the nearest opponent is within
 * Range, then idles or attacks whenever its cooldown has passed.
 */
#include "game/debug/pawns/BattlePawn.h"

#include <cmath>

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "game/debug/pawns/Billboarding.h"
#include "game/debug/pawns/NewBattleTestMode.h"

void BattlePawn::started() {
    Spine = object()->getBelow<engine::Skeleton>();
    Billboard = object()->getBelow<Billboarding>();
}

void BattlePawn::frame() {
    const float seconds = engine::time().frameTime;
    // Counts on while walking or without a target, so a pawn may strike as soon as it arrives.
    cdtime += seconds;
    const NewBattleTestMode* lane = NewBattleTestMode::Instance;
    const BattlePawn* target = !lane ? nullptr : IsAlly ? lane->GetNearestEnemy() : lane->GetNearestAlly();
    if (!target) return;

    const glm::vec3 place = object()->position();
    // Only the distance along z counts.
    if (std::abs(target->object()->position().z - place.z) > Range) {
        SetAnimation("walk", true);
        object()->setPosition(place + Billboarding::ForwardOf(*object()) * MoveSpeed * seconds);
    } else if (AttackPrefix.empty()) {
        SetAnimation("idle", true);
    } else if (cdtime > CDTime) {
        Attack();
    }
}

void BattlePawn::Attack() {
    SetAnimation("attack_" + AttackPrefix, false);
    cdtime = 0;
    if (!CastVFX.empty() && CastVFX[0]) engine::copyObject(CastVFX[0], object())->setActive(true);
}

// Calc runs before IsBack is read to choose the suffix: "walk" becomes "walk_b" or "walk_f". A
// loop that is already playing is left alone, as restarting it each frame would freeze it at its
// start; an attack restarts every time.
void BattlePawn::SetAnimation(const std::string& anim, bool isLoop) {
    if (Billboard) Billboard->Calc();
    const std::string name = anim + (Billboard && Billboard->IsBack ? "_b" : "_f");
    if (!Spine || (isLoop && Spine->animation() == name)) return;
    Spine->state()->setAnimation(0, name, isLoop);
    Spine->apply();
}
