/*
 * Plays whole stories in the event screen and reads them as a player would, up to a given line, a
 * choice or the end. Along the way it takes snapshots and checks what a story leaves behind:
 * remembered choices, stored settings, flags on the server and the player's name and gender. Two
 * tests start from the hub; the prologue instead walks the road up to the login and enters through
 * the download scene.
 */
#include <gmock/gmock.h>

#include "engine/widgets/Input.h"
#include "game/foundation/ClientConfig.h"
#include "game/shell/download/DownloadMode.h"
#include "game/story/EventMode.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/Road.h"
#include "tests/stage/StageTest.h"

namespace {

using namespace StoryPlaying;

class Stories : public StageTest {
  public:
    // The flag is static and would carry over into the next test.
    ~Stories() override { DownloadMode::isOpenAvatar = false; }

    void play(const std::string& name) {
        ASSERT_TRUE(game->openTemplate("lobbyui1/EventMode")->get<EventMode>()->Load(name));
    }
    void lookAt(const std::string& words, const std::string& picture) {
        readUntil(*game, [&] { return game->shows(words); });
        // Gives movements and fades time to end, so that the snapshot shows a picture at rest.
        game->wait(1.2);
        game->snapshot(picture);
    }
};

TEST_F(Stories, AChoiceIsRememberedAndAutoModeFollowsIt) {
    startInHub();
    play("main_04");
    lookAt("Ahoy", "story-speaker");
    lookAt("Captain Orla!", "story-close-up");
    readToChoice(*game);
    game->snapshot("story-choice");
    // Picks the second option. The log, the lock on the first option and the automatic run below
    // all depend on this choice.
    choose(*game, 1);
    game->tap("Buttons/Log");
    game->wait(0.4);
    game->snapshot("story-log");
    EXPECT_TRUE(game->shows("Cocoa, with") && game->shows("Just as I took it"));
    game->tap("Log/Window/Head/Close");
    game->tap("Buttons/Settings");
    game->wait(0.4);
    game->snapshot("story-settings");
    game->pressBack();
    skip(*game);

    // Begins afresh, so the earlier choice has to come from what was stored and not from the story
    // screen.
    startInHub();
    play("main_04");
    readToChoice(*game);
    // Options count from zero: 000001 was taken and stays open, 000000 was not and is locked.
    EXPECT_TRUE(game->find("000000/Lock") && !game->find("000001/Lock"));
    game->tap("Buttons/Auto");
    // Nobody chooses this time. The line that follows the second option can appear only if auto
    // mode has taken it by itself.
    game->await("the remembered choice", [&] { return game->shows("Just as I took it"); });
    game->await("the end", [&] { return isOver(*game); });
    EXPECT_TRUE(ClientConfig::Get<bool>("eventmode_auto"));
}

TEST_F(Stories, TheRehearsalRunsThroughNearlyEveryCommand) {
    startInHub();
    play("event_lanternPlay");
    game->wait(1.5);
    game->snapshot("story-title");
    lookAt("our heroine", "story-curtains");
    readToChoice(*game);
    game->snapshot("story-cast");
    choose(*game, 1);
    lookAt("real rain", "story-rain");
    lookAt("painted lake", "story-picture");
    lookAt("like a bell", "story-puppets");
    choose(*game, 0);
    lookAt("rehearsal is over", "story-movie");
    // While the movie runs, the small skip button replaces the usual controls, and the curtains
    // from the beginning are gone.
    EXPECT_TRUE(game->find("SmallSkip") && !game->find("Controls/Buttons") && !game->find("Curtains"));
    readToEnd(*game);
    // Looks at the player as the server keeps it, since flags set only in the client would be
    // lost. Other flags may be there as well.
    EXPECT_THAT(serversPlayer().flags,
                testing::IsSupersetOf({"story_lanternPlay_keeps", "story_lanternPlay_rehearsed"}));
}

TEST_F(Stories, ThePrologueAsksForGenderAndName) {
    restart();
    Road road(*game);
    road.start();
    road.findServer();
    road.loadTables();
    road.logInAtPlatform();
    road.logIn();
    // Must be set before the scene is opened, because the scene decides by it whether the prologue
    // is played.
    DownloadMode::isOpenAvatar = true;
    ClientConfig::Set("system_skipad", true);
    game->openScene("1_Download_Avatar");
    game->answer();  // the size of the download

    lookAt("Wake up", "story-prologue");
    // Name and gender are needed from here on, so this story cannot be skipped.
    EXPECT_FALSE(game->find("Buttons/Skip"));
    // The second option answers the question of gender and comes back as MALE in the profile at
    // the end.
    choose(*game, 1);
    readUntil(*game, [&] { return game->find("NameBox") != nullptr; });
    game->get("NameBox/Window/Head/Field").get<engine::Input>()->setText("Wren");
    game->tap("NameBox/Window/Foot/OK");
    readToEnd(*game);
    game->awaitScene("2_Lobby");
    EXPECT_EQ(ClientData::instance().myProfile->name, "Wren");
    EXPECT_EQ(ClientData::instance().myProfile->gender, Gender::MALE);
}

}  // namespace
