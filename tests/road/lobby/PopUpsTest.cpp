/*
 * Checks that the pop-ups the lobby opens by itself take turns and leave the hub free afterwards.
 * Tests place notices, banners or a level-up in client data or static fields, then call
 * MustTriggerAfterEveryGetUserData, which sets the waiting duties going. UIPopManager holds the
 * key of the pop-up whose turn it is, and an empty key means that none has it. Closing them with
 * the back key yields the keys in order, which most of the longer cases compare.
 */
#include "engine/assets/Template.h"
#include "game/foundation/ClientConfig.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/lobby/banners/UIBannerPopUpVer.h"
#include "game/lobby/hints/UnlockAnimationController.h"
#include "game/lobby/rules/DueTutorial.h"
#include "game/masterdata/features/BannerData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/UIHooks.h"
#include "server/game/WorldFiles.h"
#include "tests/road/lobby/HubTest.h"

class PopUps : public HubTest {
  public:
    // Has the tutorial behind him, but not the server's welcome.
    server::HeadStart newcomer() {
        server::HeadStart player = {.passedQuest = 13, .tutorialsDone = false};
        // The folder has to be set before the flags are read from it.
        server::worldFolder() = SampleWorldFolder();
        player.flags = server::readWorldFile<std::vector<std::string>>("TutorialFlags.json");
        return player;
    }

    void notify(const std::string& type, const std::string& param1 = "") {
        // A new stamp sets each notice apart from the one before, even with the same type and
        // text.
        ClientData::instance().myNotify = std::make_shared<Notify>(
            Notify{.type = type, .title = "Title", .msg = "Hear this", .param1 = param1, .stamp = ++stamp});
        // Comes before the trigger, so that a later count of SetNotifyFinish covers this notice
        // alone.
        server.clear();
        lobby().MustTriggerAfterEveryGetUserData();
    }

    static std::string turn() { return UIPopManager::GetInstance()->CurrentKey().value_or(""); }

    // Closes each with the back key, and tells their keys.
    std::vector<std::string> closeAllPopUps() {
        std::vector<std::string> keys;
        // Settling before each look lets the next pop-up take its turn. The limit of 20 ends the
        // loop if one refuses to close.
        for (game->settle(); !turn().empty() && keys.size() < 20; game->settle()) {
            keys.push_back(turn());
            game->snapshot("popup-" + std::to_string(keys.size()));
            game->pressBack();
        }
        return keys;
    }

    int64_t stamp = 0;
};

TEST_F(PopUps, TheFirstLobbyOfADayShowsThemInTurnAndTheSecondNone) {
    const auto start = [&](bool isFirst) {
        restart();
        game->startAtTitle();
        game->reachStartButton();
        // The title shares this record: the lobby shows the board if the day has turned since.
        if (isFirst) ClientConfig::Set("lastUpdate_announcement", std::string());
        game->logIn();
        game->reachLobby();
        // Leaves a copy of banner 21 as the one pop-up banner. The second start sets it too and
        // still expects no pop-up, so the client must remember across the restart that it was
        // shown.
        ClientData::instance().popupBanner = {
            std::make_shared<BannerInformation>(*BannerData::GetInfo(BannerType::LOBBY_POPUP, 21))};
    };
    server.order({.headStart = newcomer()});
    start(true);
    std::vector<std::string> kinds = closeAllPopUps();
    // Cuts each key at its first underscore, so bannerPOPUP_21 becomes bannerPOPUP. A key without
    // one stays whole.
    for (std::string& key : kinds) key = key.substr(0, key.find('_'));
    // Joins neighbours only: several notices in a row count as one kind, but a kind that came back
    // later would appear twice and fail the check.
    kinds.erase(std::unique(kinds.begin(), kinds.end()), kinds.end());
    EXPECT_THAT(kinds, testing::ElementsAre("announcement", "loginBonus", "Notify", "bannerPOPUP"));
    EXPECT_TRUE(serversPlayer().notices.empty());

    start(false);
    EXPECT_THAT(closeAllPopUps(), testing::IsEmpty());
}

TEST_F(PopUps, EveryKindOfNotifyGivesItsTurnBack) {
    startInHub();
    // The last value is the number of SetNotifyFinish requests expected. An event without a story
    // reports nothing, for example, while one with an unknown story reports once. The first row
    // fixes the tuple's type for the braced rows after it.
    for (const auto& [type, param1, reports] : {std::tuple("event", "", 0),
                                                {"event", "no_such_story", 1},
                                                {"upgrade", "card", 0},
                                                {"upgrade", "player", 1},
                                                {"prefab", "", 1}}) {
        notify(type, param1);
        game->settle();
        EXPECT_EQ(std::tuple(turn(), server.count("SetNotifyFinish")), std::tuple("", reports))
            << type << param1;
    }

    notify("unheard of");
    // Scripted after notify, which clears the server. A refused report must still leave the hub
    // free.
    server.play({.at = "SetNotifyFinish", .kind = Kind::Refusal, .number = -1});
    EXPECT_EQ(game->answer(), "Hear this");
    expectFreeHub();

    notify("msg");
    game->awaitButton("MsgBox/Window/Foot/OK");
    // Opens a second window while the message is still waiting for its answer; both must be gone
    // before the hub counts as free.
    lobby().ShowGemInfo();
    game->answer();
    expectFreeHub();
    EXPECT_EQ(server.count("SetNotifyFinish"), 0);
}

TEST_F(PopUps, AForcedStoryThatWaitsForItsButtonHoldsBackOnlyTutorials) {
    server.play({.at = "EnterBattle", .kind = Kind::Refusal, .text = "Not now", .number = -1});
    startInHub({.passedQuest = 0});
    game->answer();
    ClientData::instance().myQuestProgress["90000"]["5"] = {0};
    // Secures the premise: a tutorial is due and waits behind the forced story. The message below
    // must get its turn all the same.
    ASSERT_EQ(DueTutorial(), "Tutorial_3");
    notify("msg");
    EXPECT_EQ(game->answer(), "Hear this");
}

TEST_F(PopUps, SoDoesOneThatTheClockOpensBeforeTheQuestOnTheButton) {
    startInHub();
    BattleAreaData::SetDataInfo(R"([{"id": 90000, "category": 101, "mapName": "Ahead"}])");
    // Quest 101 is forced but begins at 13:00, so until then the button names 102. The skip of one
    // hour below has to carry the clock past that time.
    BattleMapData::SetDataInfo(R"([
        {"areaID": 90000, "questID": 101, "forceBattle": true, "dateBegin": "2026/12/9 13:00+08:00"},
        {"areaID": 90000, "questID": 102}])");
    BattleMapData::markMapName = "Ahead";
    lobby().AutoCheckProgressByIdleGame();
    ASSERT_EQ(lobby().GetMain_PlayerQuestID(), 102);
    game->tap("Navigation/Quest");  // there the button sleeps
    game->awaitButton("Head/Back");
    game->skip(engine::TimeSpan::fromHours(1));
    game->await("the forced story",
                [] { return lobby().idleGameUI->GetForcedQuest() != LobbyIdleGame::ForcedQuest::None; });
    notify("msg");
    EXPECT_EQ(game->answer(), "Hear this");
    game->tap("Head/Back");
    // Back in the hub the button catches up and names the forced quest.
    game->await("its button", [] { return lobby().GetMain_PlayerQuestID() == 101; });
}

TEST_F(PopUps, AToastWaitsForTheFade) {
    startInHub();
    lobby().blocker.CustomBlockerStart(false, {}, true, BlackBlocker::FADE_SECONDS, false);
    notify("quickmsg");
    // The waits add up: the toast is hidden at 1.7 seconds, visible but unreported at 3.2, and
    // reported at 3.5.
    game->wait(1.7);
    EXPECT_FALSE(game->shows("Hear this"));
    game->wait(1.5);
    EXPECT_TRUE(game->shows("Hear this"));
    EXPECT_EQ(server.count("SetNotifyFinish"), 0);
    game->wait(0.3);
    EXPECT_EQ(server.count("SetNotifyFinish"), 1);
}

TEST_F(PopUps, ABannerThatCannotBeShownIsTriedOnce) {
    startInHub();
    const auto banner = std::make_shared<BannerInformation>();
    banner->id = 99;
    banner->bannerAsset = "gone";
    ClientData::instance().popupBanner = {banner};
    // Destroys the component on the banner's screen, so the banner has neither its picture nor
    // anything to show it. It must leave the queue rather than keep its turn or be queued again.
    lobby().OpenUIByConfig("2_lobby_popupBanner")->get<UIBannerPopUpVer>()->destroy();
    lobby().MustTriggerAfterEveryGetUserData();
    expectFreeHub();
    EXPECT_THAT(UIPopManager::GetInstance()->Queued(), testing::IsEmpty());
}

TEST_F(PopUps, ALevelUpAndNewFeaturesAreCelebratedOnce) {
    startInHub({.level = 8});
    lobby().popUps.TriggerLevelUp(8);
    LobbyPopUps::isLevelUpAnimate = true;
    // The animation runs from this level to the player's own, 6 to 8, and the key carries the old
    // one. TriggerLevelUp with the current level 8 adds no further pop-up to the list.
    LobbyPopUps::tmpLastLevel = 6;
    lobby().MustTriggerAfterEveryGetUserData();
    game->awaitButton("Continue");
    game->wait(0.6);
    EXPECT_EQ(std::tuple(game->text("Level/Before"), game->text("Level/After")), std::tuple("6", "8"));
    game->snapshot("level-up");
    EXPECT_THAT(closeAllPopUps(), testing::ElementsAre("levelUP_6"));

    // Two lockers share one flag, so a single animation is expected, and the flag must reach the
    // server's record.
    for (int locks = 0; locks < 2; ++locks)
        game->show(engine::Template(R"({"Locker": {"LimitStage": 1, "showUnlockAnimation": true,
                                        "unlockSetFlag": "Seen", "unlockHintKey": "2_lobby_unlockedKitchen"}})",
                                    "test")
                       .root());
    game->wait(1);
    game->snapshot("unlocked");
    EXPECT_THAT(closeAllPopUps(), testing::SizeIs(1));
    EXPECT_THAT(serversPlayer().flags, testing::Contains("Seen"));
}

TEST_F(PopUps, ALevelUpWaitsUntilNoScreenCoversTheHub) {
    constexpr int saffi = 21002, festivalArmour = 10095;
    startInHub({.level = 8});
    for (const bool isPreview : {false, true}) {
        // Covers the hub in two ways, with the skin preview or with the team screen. The level-up
        // must wait behind either and come once the back key has closed it.
        isPreview ? uiHooks.details.SetupSkinPanel(saffi, festivalArmour, {}) : game->tap("Navigation/Team");
        LobbyPopUps::isLevelUpAnimate = true;
        LobbyPopUps::tmpLastLevel = 6;
        lobby().MustTriggerAfterEveryGetUserData();
        game->settle();
        EXPECT_EQ(turn(), "");
        game->pressBack();
        EXPECT_THAT(closeAllPopUps(), testing::ElementsAre("levelUP_6"));
    }
}

TEST_F(PopUps, TheDutiesWaitForTheQueueOfUnlockAnimations) {
    startInHub();
    for (const char* flag : {"SeenFirst", "SeenSecond"})
        UnlockAnimationController::Enqueue({flag, "2_lobby_unlockedKitchen", "", ""});
    for (int shown = 0; shown < 2; ++shown) {
        EXPECT_TRUE(UnlockAnimationController::ShowNext());
        notify("msg");
        // While an unlock animation is on show the message gets no turn. It comes through once
        // both have been continued and ShowNext finds the queue empty.
        EXPECT_EQ(turn(), "");
        game->tap("Continue");
    }
    EXPECT_FALSE(UnlockAnimationController::ShowNext());
    notify("msg");
    EXPECT_EQ(game->answer(), "Hear this");
    EXPECT_THAT(serversPlayer().flags, testing::IsSupersetOf({"SeenFirst", "SeenSecond"}));
}

TEST_F(PopUps, ATappedBannerLeadsToItsScreenAndTheOthersWaitForTheReturn) {
    startInHub();
    for (const int id : {98, 99}) {
        const auto banner =
            std::make_shared<BannerInformation>(*BannerData::GetInfo(BannerType::LOBBY_POPUP, 21));
        // The copies need ids of their own, because the id becomes part of the key in the queue.
        banner->id = id;
        banner->bannerURL = "http://[cdn]:12330/pages/pictures/lake.svg?" + std::to_string(id);
        banner->goURL = R"({"type": 2})";
        ClientData::instance().popupBanner.push_back(banner);
    }
    lobby().MustTriggerAfterEveryGetUserData();
    game->tap("Banner");
    game->settle();
    EXPECT_TRUE(isShown("2_lobby_task"));
    // The tapped banner has given up its turn, and 99 must not cover the screen it led to. After
    // the return 99 follows alone; 98 does not come back.
    EXPECT_EQ(turn(), "");

    game->pressBack();
    EXPECT_THAT(closeAllPopUps(), testing::ElementsAre("bannerPOPUP_99"));
}
