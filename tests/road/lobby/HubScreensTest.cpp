/*
 * Exercises the hub and the services behind it: the character display, the layout, the reward
 * queue, the commands, the screens, the fades and the guest scenes. Some tests tap as a player
 * would, while others call the lobby's parts directly to reach states that taps hardly produce.
 * Many end by asking for a free hub, since a screen or blocker left behind would stop the player
 * there.
 */
#include "engine/base/Device.h"
#include "engine/widgets/Label.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/hints/HintManager.h"
#include "game/ui/screens/UIViewFlow.h"
#include "tests/road/gacha/Drawing.h"
#include "tests/road/lobby/HubTest.h"

using Hub = HubTest;

TEST_F(Hub, ShowsThePlayerAndStepsThroughTheCharacters) {
    startInHub(veteran(), wide, "tw");
    game->snapshot("hub-wide");
    EXPECT_EQ(game->text("Profile/Name"), "Lumi");
    EXPECT_TRUE(game->find("Gifts/Badge/Dot"));

    // Returns the number of the card on show after one tap, so that each step can be compared.
    const auto shownAfter = [&](const char* arrow) {
        game->tap(arrow);
        return CharacterCardCG::GetActive()->cardID;
    };
    // The arrows run in a ring: back from the first card leads to the last, 21003, and forward
    // from there to 21001 again.
    EXPECT_EQ(shownAfter("PreviousCharacter"), 21003);
    EXPECT_EQ(shownAfter("NextCharacter"), 21001);
    EXPECT_EQ(shownAfter("NextCharacter"), 21002);
    // Old pictures must be removed when a new one comes, or they would pile up with each step.
    EXPECT_EQ(lobby().display.CGRoot->children().size(), 1u);

    EXPECT_TRUE(game->find("Choose/New"));
    game->tap("Hide");
    EXPECT_FALSE(game->find("Navigation"));
    game->snapshot("hub-bare");
    game->pressBack();
    EXPECT_FALSE(game->find("Choose/New"));
    // Passing false hides the entrances but leaves the navigation; passing true brings them back
    // for the tap that follows.
    lobby().CloseLobbyUIWithoutNav(false);
    EXPECT_TRUE(game->find("Navigation") && !game->find("Entrances"));
    lobby().CloseLobbyUIWithoutNav(true);
    game->tap("GemInfo");
    EXPECT_THAT(game->answer(), testing::HasSubstr("31500"));
}

TEST_F(Hub, StandsClearOfANotchAndAHomeBar) {
    constexpr glm::ivec2 tall{640, 1386};
    constexpr float homeBar = 30, notch = 70;
    // Set before the hub starts, so that its layout is built for this area, and reset after the
    // picture so that later tests get the full screen.
    engine::device().setSafeArea({0, homeBar, tall.x, tall.y - homeBar - notch});
    startInHub(veteran(), tall);
    game->snapshot("hub-notch");
    engine::device().setSafeArea({});
    // Positions count from the middle of the screen, with y upwards: the top is at 693 - 70 = 623
    // and the bottom at 30 - 693 = -663.
    EXPECT_EQ(game->get("Controls/TopLeft").localPosition().y, tall.y / 2 - notch);
    EXPECT_EQ(game->get("Controls/Bottom").localPosition().y, homeBar - tall.y / 2);
}

TEST_F(Hub, TheStripOfCampaignsScrollsWhenThereAreMany) {
    startInHub({.things = {{50002, 600}}});
    EXPECT_TRUE(game->canPress("Shortcuts/PassFolder"));
    auto& campaigns = ClientData::instance().campaignInfo;
    for (const int id : {101, 102, 103, 104}) {
        // Copies an existing campaign, so that changing the id leaves the original entry as it
        // was.
        const auto more = std::make_shared<CampaignInfo>(*campaigns.begin()->second);
        more->id = id;
        campaigns[std::to_string(id)] = more;
    }
    lobby().UpdateLobbyUI_campaign();
    game->settle();
    // Four more campaigns push the folder out of reach until the strip is dragged.
    EXPECT_FALSE(game->canPress("Shortcuts/PassFolder"));
    game->drag("Column/Main", {0, 300});
    game->wait(1);
    game->snapshot("hub-campaigns");
    EXPECT_TRUE(game->canPress("Shortcuts/PassFolder"));
}

TEST_F(Hub, RewardsThatArriveDuringARevealAreShownAfterIt) {
    startInHub();
    const std::string first = "2_lobby_resultTitle_receiveGifts", second = "2_lobby_resultTitle_buyGoods";
    lobby().rewards.RevealAndShowRewards(first, {{21001, 1}});
    game->wait(0.5);
    // Arrives half a second into the first reveal and has to wait its turn; the loop expects the
    // two titles in the order of the calls.
    lobby().rewards.RevealAndShowRewards(second, {{10003, 5}});
    for (const std::string& title : {first, second}) {
        Drawing::skipTo(*game, Drawing::resultButton);
        EXPECT_TRUE(game->shows(caption(title))) << title;
        game->tap(Drawing::resultButton);
    }
    expectFreeHub();
}

TEST_F(Hub, TheHomeButtonClosesAllScreens) {
    startInHub(veteran());
    for (const char* button : {"Navigation/Quest", "Rows/90000", "90000_010", "Head/Home"}) {
        game->tap(button);
        game->settle();
    }
    // An index below zero means that no screen is open any more.
    EXPECT_LT(UIViewFlow::openingIndex(), 0);
    expectFreeHub();
}

TEST_F(Hub, LockedFeaturesSayWhy) {
    startInHub({.passedQuest = 13});
    game->snapshot("hub-locked");
    EXPECT_TRUE(game->find("NextFeature"));
    EXPECT_FALSE(game->find("Guild/Lock"));
    game->tap("Crafting/Lock");
    game->wait(0.4);
    game->snapshot("hub-lock-reason");

    CommandManager::Execute(R"({"type": 20})");
    // The command answers with the same reason as the check for crafting, and the next line makes
    // sure that the screen was not even created.
    EXPECT_EQ(game->answer(), CommandManager::PrecheckCanExecute(CommandData(CommandType::CRAFTING)));
    EXPECT_EQ(lobby().GetUIByConfig("2_lobby_crafting"), nullptr);
}

TEST_F(Hub, TheChosenCharactersChangeOnlyOnceTheServerAgrees) {
    startInHub();
    // Pressing the cell that holds the label "Bram" takes that character out of the choice, and OK
    // sends the shorter list.
    const auto dropTheFirst = [&] {
        game->tap("Choose");
        game->settle();
        game->wait(0.4);
        for (const auto* label : game->get("View/Cells").getAllBelow<engine::Label>())
            if (label->text() == "Bram") game->press(*label->object()->parent());
        game->tap("OK");
    };
    server.play({.at = "ChangeProfile", .kind = Kind::Refusal, .text = "No", .number = -1});
    dropTheFirst();
    game->answer();
    // After the refusal the client still has three characters; it must not shorten its own list
    // ahead of the server.
    EXPECT_EQ(ClientData::instance().myProfile->lobbyDisplayList.size(), 3u);

    dropTheFirst();
    expectFreeHub();
    EXPECT_EQ(serversPlayer().userdata.lobbyDisplayList.size(), 2u);
    EXPECT_EQ(CharacterCardCG::GetActive()->cardID, 21002);
}

TEST_F(Hub, ScreensAreKeptByNameAndARootClosesTheOthers) {
    startInHub();
    engine::Object* plain = lobby().OpenUI("ui/common", "Window", true);
    // The reference turns false once its object is destroyed, which the last check of this test
    // relies on.
    const engine::Ref<engine::Object> stacked = lobby().OpenUI("ui/common", "UIRewardRes", true);
    EXPECT_EQ(stacked->name, "ui/common_UIRewardRes");
    // A second opening returns the screen that already exists instead of building another.
    EXPECT_EQ(lobby().OpenUI("ui/common", "UIRewardRes", true), stacked.get());
    EXPECT_EQ(lobby().OpenUI("ui/common", "Nothing", true), nullptr);
    EXPECT_THAT(game->warnings, testing::Contains(testing::HasSubstr("Load ui failed")));

    int closings = 0;
    stacked->get<UIViewFlow>()->closeCB = [&] { ++closings; };
    Hold overlay = UILoading::Open();
    // The last argument makes this screen a root: opening it closes the two others and runs the
    // close callback exactly once.
    engine::Object* root = lobby().OpenUI("ui/common", "Screen", true, true);
    EXPECT_FALSE(plain->isActive() || stacked->isActive());
    EXPECT_EQ(closings, 1);
    // The two are the root and the loading overlay, which is held open by the handle above.
    EXPECT_EQ(lobby().GetActiveUIs().size(), 2u);  // the overlay stays
    EXPECT_EQ(lobby().OpenUI("ui/common", "Screen", true, true), nullptr);
    overlay = nullptr;

    engine::Object* sheet = lobby().OpenUIByConfig("ui_anim_playerUpgrade", true);
    lobby().CloseAllUI();
    // The upgrade sheet outlives the closing of the screens, while the root does not.
    EXPECT_TRUE(sheet->isActive() && !root->isActive());

    lobby().ReleaseUI("ui/common", "UIRewardRes");
    EXPECT_FALSE(stacked || lobby().GetUI("ui/common", "UIRewardRes"));
}

TEST_F(Hub, ACommandPresetsItsScreenBeforeItShowsAndOpensItOnce) {
    startInHub();
    int presets = 0;
    CommandManager::AddPreset(CommandType::CAMPAIGN_UI,
                              [&](engine::Object& screen, const CommandData& command) {
                                  // Counts only calls that come while the screen is still hidden
                                  // and that carry the command's parameter.
                                  presets += !screen.isActive() && command.param1 == 7;
                              });
    for (int times = 0; times < 2; ++times)
        CommandManager::Execute(
            R"({"type": 101, "param1": 7, "strParam1": "ui/common", "strParam2": "Window"})");
    // The second run finds the screen open, so the preset is not applied again.
    EXPECT_EQ(presets, 1);
    EXPECT_TRUE(lobby().GetUI("ui/common", "Window")->isActive());

    for (const char* json : {"{broken", R"({"type": 21})"}) CommandManager::Execute(json);
    EXPECT_THAT(game->warnings, testing::IsSupersetOf({testing::HasSubstr("CommandData Json Error:"),
                                                       testing::HasSubstr("No this command type. (RUNE)")}));
}

TEST_F(Hub, AFadeThatIsReplacedStillEndsAndAMissingSceneLeavesNoBlocker) {
    startInHub();
    std::string ended;
    // Replaced at once by the fade below, this blocker never runs its callback.
    lobby().blocker.CustomBlockerStart(true, [&] { ended += "dropped "; }, false, 1, false);
    lobby().blocker.FadeToBlack(1, [&] { ended += "counted "; });
    // The scene cannot be loaded here, so "loaded" must not appear; the fade before it still
    // reports its end, and nothing may go on covering the hub.
    lobby().guestScenes.LoadSceneIntoLobby(MySceneManager::Type::TITLE, true, [&] { ended += "loaded "; });
    game->wait(1.2);
    EXPECT_EQ(ended, "counted ");
    expectFreeHub();
}

TEST_F(Hub, AGuestSceneKeepsItsFirstTerms) {
    // Registers a scene that consists of one object, so that a guest can be loaded without real
    // content.
    startInHub();
    engine::Runtime::current().scenes().setList({"10_CastleEditor"},
                                                [](const std::string&) { engine::createObject("Guest"); });
    constexpr auto guest = MySceneManager::Type::CASTLE_EDITOR;
    std::string ended;
    for (const bool closesLobby : {false, true}) {
        lobby().guestScenes.LoadSceneIntoLobby(guest, closesLobby,
                                               [&, closesLobby] { ended += closesLobby ? "g" : "f"; });
        game->wait(1);
        EXPECT_TRUE(LobbyMode::IsInLobby() && lobby().guestScenes.GetScene(guest)->isActive());
        // Releasing with false keeps the scene for the second round; releasing with true removes
        // it, hence the null at the end.
        lobby().guestScenes.ReleaseScene(guest, closesLobby);
    }
    // The second round asks to close the lobby and brings a new callback, but the scene goes by
    // the terms of its first load: the lobby stays and "f" is written twice.
    EXPECT_EQ(ended, "ff");
    EXPECT_EQ(lobby().guestScenes.GetScene(guest), nullptr);
}

TEST_F(Hub, OnlyAHintThatCountsIsReportedAsSeen) {
    startInHub();
    server.clear();
    // The unknown key is not reported, and the second "gift" finds its hint already gone, so one
    // request remains.
    for (const char* key : {"unknown", "gift", "gift"}) HintManager::GetInstance().RemoveNotifyHint(key);
    game->settle();
    EXPECT_EQ(server.count("SetNotifyFinish"), 1);
}
