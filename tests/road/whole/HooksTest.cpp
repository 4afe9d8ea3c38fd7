// What a lower folder asks of a higher one is harmless until that one answers. In the running game all must.
#include <gtest/gtest.h>

#include "game/battle/client/BattleClientHooks.h"
#include "game/battle/core/BattleCoreHooks.h"
#include "game/battle/core/replay/ReplayCheckHooks.h"
#include "game/cards/CardHooks.h"
#include "game/foundation/FoundationHooks.h"
#include "game/guild/GuildHooks.h"
#include "game/lobby/LobbyHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/net/NetHooks.h"
#include "game/quests/QuestHooks.h"
#include "game/shell/ShellHooks.h"
#include "game/teams/TeamHooks.h"
#include "game/ui/UIHooks.h"
#include "game/ui/figures/FigureHooks.h"
#include "tests/stage/GameStage.h"

namespace {

// Such a struct holds nothing but functions, one behind the other. What a function holds, it tells whatever
// its type; the name of a default has its member's name in it.
template <class Hooks>
void expectAnswers(const Hooks& running) {
    using AnyFunction = std::function<void()>;
    const Hooks fresh;
    const auto* now = reinterpret_cast<const AnyFunction*>(&running);
    const auto* before = reinterpret_cast<const AnyFunction*>(&fresh);
    for (size_t i = 0; i < sizeof(Hooks) / sizeof(AnyFunction); ++i)
        EXPECT_NE(now[i].target_type(), before[i].target_type()) << before[i].target_type().name();
}

}  // namespace

TEST(HooksTest, NoneKeepsItsDefaultInTheRunningGame) {
    const GameStage game;
    const auto check = [](const auto&... hooks) { (expectAnswers(hooks), ...); };
    check(foundationHooks, masterDataHooks, battleCoreHooks, replayCheckHooks, netHooks, uiHooks, figureHooks,
          shellHooks, battleClientHooks, lobbyHooks, cardHooks, guildHooks, teamHooks, questHooks);
}
