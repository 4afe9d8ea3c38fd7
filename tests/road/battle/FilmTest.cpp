/*
 * Films a battle in automatic mode: a numbered picture every 0.45 seconds, 200 at most, with a
 * look into the menus after the tenth, then the result. Each distinct warning is printed once.
 * WIDE and TEAM work by being set in the environment, whatever their value.
 */
#include <fmt/format.h>
#include "game/foundation/ClientConfig.h"
#include "tests/road/battle/BattleTest.h"
TEST_F(BattleTest, Film) {
    startInHub(veteran(), getenv("WIDE") ? wide : upright);
    if (getenv("TEAM")) formTeam({21002, 21004, 21005, 21007, 21006});
    ClientConfig::Set("battle_autoMode", true);
    enter(trials, 1);
    for (int i = 0; i < 200 && !player->HasEnded(); i++) {
        game->snapshot(fmt::format("f{:03}", i));
        game->wait(0.45);
        if (i == 9) {
            game->tap("Pause"); game->wait(0.5); game->snapshot("pause");
            game->tap("Row0/Detail"); game->wait(0.5); game->snapshot("details");
            game->pressBack(); game->tap("Resume");
            game->tap("Bottom/Skill"); game->wait(0.5); game->snapshot("picker"); game->pressBack();
        }
    }
    fightToResult(*game);
    game->wait(2); game->snapshot("result0");
    readResult(*game);
    game->wait(1); game->snapshot("result1");
    for (auto& w : std::set(game->warnings.begin(), game->warnings.end())) puts(w.c_str());
}
