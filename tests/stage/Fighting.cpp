#include "tests/stage/Fighting.h"

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/battle/client/BattleController.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/battle/client/result/UIBattleRes.h"
#include "tests/stage/Visit.h"

using RBattleSystem::Client::BattleController;

BattleController& awaitBattle(Visit& game) {
    game.awaitScene("4_battle");
    game.await("the battle", [] {
        const auto* battle = engine::findFirst<BattleController>();
        return battle && battle->GetBattleSystem();
    });
    return *engine::findFirst<BattleController>();
}

void fightToResult(Visit& game, std::optional<BATTLE_RESULT> outcome) {
    const engine::Ref<BattleController> battle = &awaitBattle(game);
    if (outcome == BATTLE_RESULT::RETREAT) {
        battle->TriggerBattleEndRetreat();
    } else if (outcome) {
        battle->TriggerBattleEnd(outcome == BATTLE_RESULT::WIN);
    }
    battle->GetPlayer()->skipUlt = true;
    game.await("the battle's end", [&] {
        engine::time().setTimeScale(8);
        return battle->GetPlayer()->HasEnded();
    });
    game.await("the result screen", [] { return engine::findFirst<UIBattleRes>() != nullptr; });
}

void readResult(Visit& game) {
    game.await("the result's end", [&] {
        if (game.canPress("Continue/Anywhere")) game.press("Continue/Anywhere");
        return game.canPress("End/Close");
    });
}

void fightBattle(Visit& game, std::optional<BATTLE_RESULT> outcome) {
    fightToResult(game, outcome);
    readResult(game);
    game.tap("End/Close");
    game.awaitScene("2_Lobby");
}
