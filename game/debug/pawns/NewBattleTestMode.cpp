/*
 * Finds the pawn of a side that has advanced furthest along z, scanning the whole list on each
 * call.
 */
#include "game/debug/pawns/NewBattleTestMode.h"

#include "engine/scene/Object.h"
#include "game/debug/pawns/BattlePawn.h"

namespace {

BattlePawn* foremost(const std::vector<engine::Ref<BattlePawn>>& side, float forward) {
    BattlePawn* best = nullptr;
    float furthest = -100;
    for (BattlePawn* pawn : side) {
        // The sign turns the enemy's direction round: enemies at z 4 and 7 compare as -4 and -7,
        // so 4 wins.
        if (!pawn || pawn->object()->position().z * forward <= furthest) continue;
        best = pawn;
        furthest = pawn->object()->position().z * forward;
    }
    return best;
}

}  // namespace

BattlePawn* NewBattleTestMode::GetNearestAlly() const {
    return foremost(Ally, 1);
}

BattlePawn* NewBattleTestMode::GetNearestEnemy() const {
    return foremost(Enemy, -1);
}
