/*
 * Plays a mixed batch of rewards through the hub's reveal, from the first tap target to the
 * closing callback, and opens a box's rates by command.
 */
#include <gmock/gmock.h>

#include "game/battle/client/scene/CutinControllor.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/commands/CommandManager.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/StageTest.h"

namespace {

using LobbyReveals = StageTest;

TEST_F(LobbyReveals, RewardsPassOneByOneAndTheHubGetsItsPictureBack) {
    // No step is awaited for the unknown card, so the queue has to pass over it and carry on with
    // the memory card.
    constexpr int mimi = 21007, memoryCard = 22002, chest = 10061, sword = 40001, unknown = 19999;
    startInHub();
    const int inHub = CharacterCardCG::GetActive()->cardID;
    // Waits until the step's tap target exists, then gives its animation the stated seconds, so
    // that the picture shows a settled state.
    const auto watch = [&](const std::string& step, double seconds, const std::string& picture) {
        game->await(step, [&] { return game->find(step) != nullptr; });
        game->wait(seconds);
        game->snapshot(picture);
    };
    // Counted rather than flagged, so that a callback that runs twice is noticed after the extra
    // second below.
    int ends = 0;
    LobbyMode::instance()->rewards.RevealRewards(
        {{mimi, 1}, {unknown, 1}, {memoryCard, 1}, {chest, 2}, {sword, 1}}, [&] { ++ends; });
    watch("Voice/Tap", 1.2, "reveal-voice");
    watch("CutScene/Tap", 0.8, "reveal-cut-scene");
    watch("Picture/Tap", 1.1, "reveal-precious");
    // By the time the picture shows, the cut scene's controller must be gone, even as an inactive
    // object.
    EXPECT_FALSE(engine::findFirst<CutinControllor>(true));
    game->tap("Picture/Tap");
    StoryPlaying::readToEnd(*game);
    watch("Picture/Tap", 1.1, "reveal-memory");
    game->tap("Picture/Tap");
    watch("Step/Tap", 1.1, "reveal-item");
    game->tap("Step/Tap");
    watch("Step/Tap", 1.1, "reveal-piece");
    game->await("the end", [&] { return ends > 0; });

    game->wait(1);
    game->snapshot("reveal-over");
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(CharacterCardCG::GetActive()->isActive() && game->canPress("Navigation/Gacha"));
    EXPECT_EQ(CharacterCardCG::GetActive()->cardID, inHub);
}

TEST_F(LobbyReveals, QuickAccessShowsTheRatesOfABox) {
    startInHub();
    CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, 10061));
    game->settle();
    game->tap("Buttons/Rates");
    game->wait(0.7);
    game->snapshot("box-rates");
    EXPECT_TRUE(game->shows("%"));
}

}  // namespace
