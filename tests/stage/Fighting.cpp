/*
 * Takes a staged game into a battle, through it and out again. What to fight is put into the
 * static BattleDataCache before the switch to the battle scene, and the helpers then let frames
 * pass until a condition on the scene holds. `fightBattle` chains the later steps: reach the
 * result, tap through it, close it and wait for the lobby.
 */
#include "tests/stage/Fighting.h"

#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/battle/client/BattleController.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/battle/client/result/UIBattleRes.h"
#include "game/shell/MySceneManager.h"
#include "tests/stage/Visit.h"

using RBattleSystem::Client::BattleController;

BattleController& awaitBattle(Visit& game) {
    game.awaitScene("4_battle");
    // The controller can be there before its battle system is, so both are awaited.
    game.await("the battle", [] {
        const auto* battle = engine::findFirst<BattleController>();
        return battle && battle->GetBattleSystem();
    });
    return *engine::findFirst<BattleController>();
}

BattleController& practise(Visit& game, int areaID, int questID, const std::string& mapData) {
    const auto replaced = std::make_shared<APIData::OverwriteMapResult>();
    replaced->areaID = areaID;
    replaced->mapData = mapData;
    BattleDataCache::Start({.areaID = areaID,
                            .questID = questID,
                            .overwriteRes = mapData.empty() ? nullptr : replaced,
                            .randomSeed = 7,
                            .battleMode = BATTLE_MODE::PRACTICE});

    // If a battle is running already, its controller would satisfy `awaitBattle` at once and the
    // caller would get the old one. The reference turns empty when that controller is gone;
    // without an earlier battle it is empty from the start and the wait ends immediately.
    const engine::Ref<BattleController> last = engine::findFirst<BattleController>();
    MySceneManager::SwitchScene(MySceneManager::Type::BATTLE);
    game.await("the last battle to be left", [&] { return !last; });
    return awaitBattle(game);
}

BattleController& practiseInCrowd(Visit& game, int unitsOfASide, int hp) {
    constexpr int area = 90150, firstCompanion = 21001, companions = 8;
    std::vector<std::string> points;
    // With three units a side, i runs from 0 to 5: 0 to 2 get _type 0 and 3 to 5 get _type 1. The
    // companions repeat after eight, so i = 8 has the ID 21001 again.
    for (int i = 0; i < 2 * unitsOfASide; i++)
        points.push_back(
            fmt::format(R"({{"id": {}, "_type": {}, "y": {}, "level": 20, "hp": {}, "maxHp": {}}})",
                        firstCompanion + i % companions, i / unitsOfASide, i, hp, hp));
    return practise(game, area, 1,
                    fmt::format(R"([{{"areaID": {}, "questID": 1, "BG": "battlebg/festival", "maxTurn": 5460,
                                      "questName": {{"en": "A Crowd"}}, "winType": [0], "pointObject": [{}]}}])",
                                area, engine::join(points, ",")));
}

void enterSeries(Visit& game, int battles) {
    // The commands take nothing but a callback, so area and quest are set in the BattleDataCache
    // beforehand. The callback writes to a local variable, which is why the lambda waits for the
    // answer before it returns.
    const auto send = [&](bool (*command)(ServerAPI::callback_sro), int area, int quest) {
        BattleDataCache::Start({.areaID = area, .questID = quest});
        BattleDataCache::result = BATTLE_RESULT::WIN;
        BattleDataCache::starType = {0};
        bool isAnswered = false;
        command([&](const ServerResponseObject&) { isAnswered = true; });
        game.await("an answer", [&] { return isAnswered; });
    };
    for (const int area : {90700, 90800}) {
        send(ServerAPI::EnterBattle, area, 1);
        send(ServerAPI::ExitBattle, area, 1);
    }
    // Quest 2 is entered but not exited here, because the battle scene is going to play it.
    send(ServerAPI::EnterBattle, 90800, 2);
    BattleDataCache::autoContinuousCounter = battles;
    MySceneManager::SwitchScene(MySceneManager::Type::BATTLE);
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
        // Set anew at each check, so that a time scale the battle sets meanwhile does not last.
        engine::time().setTimeScale(8);
        return battle->GetPlayer()->HasEnded();
    });
    game.await("the result screen", [] { return engine::findFirst<UIBattleRes>() != nullptr; });
}

void readResult(Visit& game) {
    // The condition also acts: it taps on whenever the result screen can be continued, until the
    // button that closes it can be reached.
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
