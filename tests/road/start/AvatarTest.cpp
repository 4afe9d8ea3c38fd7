// Making an avatar in the download scene and editing it later, against the stand-in server.
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/widgets/Input.h"
#include "game/assets/AssetBundleManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/RegText.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/avatar/AvatarMode.h"
#include "game/shell/avatar/ChooseDate.h"
#include "game/shell/download/DownloadMode.h"
#include "game/ui/figures/SpineAvatarHelper.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/Road.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using Kind = ServerProcess::Fault::Kind;

// Holds the server, the stage and the steps that lead to each of the two editors. The members are
// built in the order they are declared, since the road needs the stage, and go in reverse, so the
// stage ends before its server.
class AvatarScreens : public testing::Test {
  public:
    // The body runs while the stage still exists, so exceptions can be checked first. The flag,
    // the hooks and the client's data are global and would otherwise reach the next test. The
    // story hooks also hold this fixture's address, which must not outlive it.
    ~AvatarScreens() override {
        EXPECT_THAT(stage.exceptions, IsEmpty());
        DownloadMode::isOpenAvatar = false;
        shellHooks = hooksBefore;
        ClientData::Reset();
    }

    // Takes the road step by step to stop right after the login. The tests that create an avatar
    // continue from there, while the lobby's editor uses walkToLobby to get further.
    void logIn() {
        road.start();
        road.findServer();
        road.loadTables();
        road.logInAtPlatform();
        road.logIn();
    }

    // The dialogs are made by hand because these tests open single templates. Renaming the input
    // dialog gives it the fixed path "InputBox/..." by which the editor test writes into it.
    void addDialogAndBundles() {
        AssetBundleManager::OpenPackedBundles(DefaultSite() / "bundles/android");
        engine::Object* dialogs = stage.show(engine::createObject("Dialogs"));
        UIPopUp_::InitUIPopUp(dialogs);
        UIPopUpInput::InitUIPopUp(dialogs)->object()->name = "InputBox";
    }

    // With a story that lasts until the test ends it.
    AvatarMode& startPrologue() {
        logIn();
        addDialogAndBundles();
        // The hooks must be in place before Show. They play the story's part: the command that
        // asks for a name is kept so that a test can call it when it likes, Load keeps the story
        // object and reports success, and the lock is only recorded.
        shellHooks.story = {
            .ShowWithoutButtons = [this](engine::Object&, const auto& command) { askName = command; },
            .Load = [this](engine::Object& em, const std::string&) { return (story = &em) != nullptr; },
            .SetLocked = [this](engine::Object&, bool locked) { isStoryLocked = locked; }};
        auto* mode = stage.openTemplate("builtin:UI/AvatarMode")->get<AvatarMode>();
        mode->Show();
        return *mode;
    }

    void openLobbyEditor() {
        road.walkToLobby();
        addDialogAndBundles();
        netHooks.lobby.IsInLobby = [] { return true; };
        stage.openTemplate("ui/screens/ChangeAvatar");
        stage.wait(0.5);
    }

    // Sets the text as a whole instead of typing it, but the widget's character limit still
    // applies.
    void write(const std::string& field, const std::string& text) {
        stage.get(field).get<engine::Input>()->setText(text);
    }
    // The short wait gives the name box time to open after askName or after a failed attempt.
    void answerName(const std::string& name) {
        stage.wait(0.3);
        write("NameBox/Window/Head/Field", name);
        stage.tap("NameBox/Window/Foot/OK");
    }
    // Waits up to ten seconds and returns the result instead of failing, so a caller can choose
    // between going on and stopping the test.
    bool comesToShow(const std::string& captionKey) {
        return stage.waitUntil([&] { return stage.shows(Caption::Get(captionKey)); }, 10);
    }
    static const UserInfo& profile() { return *ClientData::instance().myProfile; }
    static const std::string& storyName() { return ClientData::instance().myProfilePrivate->eventName; }

    ServerProcess server;
    Visit stage;
    Road road{stage};
    const ShellHooks hooksBefore = shellHooks;
    engine::Ref<engine::Object> story;
    // Filled by the ShowWithoutButtons hook; it cannot be called before the mode has handed over
    // its command.
    ShellHooks::Story::InputCommand askName;
    bool isStoryLocked = false;
};

TEST_F(AvatarScreens, TheDownloadSceneLetsANewPlayerChooseALookAndGoesOn) {
    logIn();
    shellHooks.story = {};  // a prologue that asks for nothing
    DownloadMode::isOpenAvatar = true;
    // Without this the advertisements would hold the player in the download scene until a button
    // is pressed.
    ClientConfig::Set("system_skipad", true);
    stage.openScene("1_Download_Avatar");
    stage.answer();  // the size of the download

    // The look starts with hair 1 and face 1. Next makes the hair 2, while Last means the previous
    // one, so from face 1 it wraps round to 5.
    stage.tap("Gender/Next");
    stage.tap("Hair/Next");
    stage.tap("Face/Last");
    const auto* figure = stage.get("Preview/Small").get<SpineAvatarHelper>();
    EXPECT_THAT((std::array{figure->Gender, figure->HairID, figure->FaceID}), testing::ElementsAre(1, 2, 5));
    EXPECT_EQ(stage.text("Hair/Value"), "Spiky");
    stage.tap("Birthday/Change");
    stage.tap("Days/17");
    stage.snapshot("birthday");
    stage.tap("Choose");
    stage.wait(0.3);
    stage.snapshot("create-avatar");

    // An empty name is answered with a message before anything is sent; the single CreateAvatar
    // counted at the end confirms it.
    write("PlayerName/Field", "");
    stage.tap("Done");
    EXPECT_TRUE(comesToShow("1_avatar_createAvatar_nameEmpty"));
    // Ten characters are given and eight stay, so the field itself cuts the name.
    write("PlayerName/Field", "Wanderer12");
    EXPECT_EQ(stage.get("PlayerName/Field").get<engine::Input>()->text(), "Wanderer");
    // Zero lifts the field's limit and lets all ten characters through. The name in the profile
    // must still be "Wanderer", which proves the second cut.
    stage.get("PlayerName/Field").get<engine::Input>()->characterLimit = 0;  // the editor cuts as well
    write("PlayerName/Field", "Wanderer12");
    stage.tap("Done");
    stage.awaitScene("2_Lobby");
    EXPECT_EQ(server.count("CreateAvatar"), 1);
    // The story name was not entered, so it must be the default "Lumi". The look and the 17th are
    // compared as the profile holds them after the creation.
    EXPECT_EQ(std::tuple(profile().name, storyName(), profile().gender, profile().hairID, profile().faceID,
                         profile().birthDay),
              std::tuple("Wanderer", "Lumi", Gender::MALE, 2, 5, 17));
}

TEST_F(AvatarScreens, ThePrologueWaitsForANameThatTheServerTakesAndMayAskAgain) {
    AvatarMode& mode = startPrologue();
    mode.SetStoryName("Spark");
    EXPECT_EQ(MiscUtilities::RegTex_ProcessAvatarMode("Wake up, <name>!"), "Wake up, Spark!");

    int answers = 0;
    // This number means that another name may be tried: the story stays locked and the question
    // stays open. ARefusedCreationLeadsToTheTitle shows the other outcome, with -1.
    server.play({.at = "CreateAvatar", .kind = Kind::Refusal, .text = "Taken", .number = -110});
    askName("Who are you?", [&] { ++answers; });
    answerName("Wick");
    ASSERT_TRUE(comesToShow("1_avatar_createAvatar_failed"));
    EXPECT_TRUE(isStoryLocked && stage.shows("Who are you?"));
    // The planned refusal served one request, so the second name is accepted. Not until then may
    // the callback run and the story be unlocked.
    answerName("Wren");
    ASSERT_TRUE(stage.waitUntil([&] { return answers == 1; }));
    EXPECT_FALSE(isStoryLocked);

    // An avatar exists by now, so the same question changes the profile instead of creating one.
    // That is why the caption for blanks is another and CreateAvatar stays at two: the refused try
    // and the accepted one.
    askName("Really?", [&] { ++answers; });
    answerName("   ");
    ASSERT_TRUE(comesToShow("2_profile_personal_changeProfileFailed"));
    EXPECT_EQ(profile().name, "Wren");
    answerName("Robin");
    ASSERT_TRUE(stage.waitUntil([&] { return answers == 2; }));
    EXPECT_EQ(profile().name + storyName(), "RobinSpark");
    EXPECT_EQ(server.count("CreateAvatar"), 2);

    // Names alone do not finish the step. It is done when the story's object is gone, which then
    // also removes the creation screen.
    EXPECT_FALSE(mode.isDone);
    story->destroy();
    stage.wait(0.5);
    EXPECT_TRUE(mode.isDone && mode.isCreateAvatarSuccess);
    EXPECT_FALSE(stage.find("CreateAvatar"));
}

TEST_F(AvatarScreens, ALostConnectionEndsTheStepWithoutAnAvatar) {
    AvatarMode& mode = startPrologue();
    server.play({.at = "CreateAvatar", .kind = Kind::Close});
    // The callback would let the story go on, so it must not run when no avatar was created.
    askName("", [] { ADD_FAILURE(); });
    answerName("Wren");
    EXPECT_TRUE(comesToShow("error_connect"));
    // The step waits for the player to confirm the message; after OK it is done, but marked as
    // unsuccessful, which tells it apart from a finished prologue.
    EXPECT_FALSE(mode.isDone);
    stage.tap("OK");
    EXPECT_TRUE(mode.isDone && !mode.isCreateAvatarSuccess);
}

TEST_F(AvatarScreens, ARefusedCreationLeadsToTheTitle) {
    startPrologue();
    server.play({.at = "CreateAvatar", .kind = Kind::Refusal, .text = "Not today", .number = -1});
    askName("", [] { ADD_FAILURE(); });
    answerName("Wren");
    EXPECT_TRUE(comesToShow("uipop_returnTitle") && stage.shows("Not today"));
    stage.tap("OK");
    stage.awaitScene("0_Title");
    // The mode must not survive the change of scene.
    EXPECT_FALSE(AvatarMode::GetInstance());
}

TEST_F(AvatarScreens, TheLobbysEditorSendsOnlyChangesAndAlsoANewStoryName) {
    openLobbyEditor();
    int rebuilds = 0;
    shellHooks.lobby.RebuildIdleGameTeamOnReturn = [&] { ++rebuilds; };
    stage.snapshot("change-avatar");
    // Success is reported even when nothing has changed and no request was made, so the same steps
    // serve for each save here.
    auto save = [&] {
        stage.tap("Done");
        EXPECT_TRUE(comesToShow("2_profile_personal_changeProfileSuccess"));
        stage.tap("OK");
    };
    save();
    EXPECT_EQ(server.count("ChangeProfile"), 0);

    write("StoryName/Field", "Captain");
    save();
    EXPECT_EQ(storyName(), "Captain");
    // Nothing was edited since the last save, so the count stays at one. This holds only if the
    // saved story name has become the value that later edits are compared with.
    save();
    EXPECT_EQ(server.count("ChangeProfile"), 1);

    stage.tap("PlayerName/Change");
    write("InputBox/Window/Head/Field", "Robin");
    stage.tap("Yes");
    stage.tap("Hair/Last");
    // Edits stay in the editor until Done; the profile still has the old name after the dialog was
    // confirmed.
    EXPECT_EQ(profile().name, "Walker");
    save();
    EXPECT_EQ(std::tuple(profile().name, profile().hairID, storyName()), std::tuple("Robin", 5, "Captain"));
    // Two of the four saves had something to send, and the team is rebuilt for as many. The
    // loading counter at zero shows that each loading sign that was opened has been closed again.
    EXPECT_EQ(rebuilds, 2);
    EXPECT_EQ(UILoading::Counter(), 0);

    // A birthday that is already set asks about the price first, before a day can be picked.
    stage.tap("Birthday/Change");
    EXPECT_THAT(stage.text("Head/Message"), HasSubstr("Another birthday costs"));
}

TEST_F(AvatarScreens, ARefusalKeepsTheLobbysEditorOpenButALostConnectionClosesIt) {
    openLobbyEditor();
    stage.tap("Face/Next");
    // The refusal has to come first, as the lost connection closes the editor. The new face is
    // chosen once, before the loop: after the refusal it is still unsaved, so the second Done has
    // something to send.
    for (const Kind kind : {Kind::Refusal, Kind::Close}) {
        server.play({.at = "ChangeProfile", .kind = kind, .text = "Not today", .number = -1});
        stage.tap("Done");
        EXPECT_TRUE(
            comesToShow(kind == Kind::Close ? "error_connect" : "2_profile_personal_changeProfileFailed"));
        stage.tap("OK");
        EXPECT_EQ(stage.find("Preview") != nullptr, kind == Kind::Refusal);
        EXPECT_EQ(UILoading::Counter(), 0);
        server.clear();
    }
    // Neither failure may leave the new face in the client's profile.
    EXPECT_EQ(profile().faceID, 1);
}

TEST_F(AvatarScreens, TheBirthdayPickerOffersOnlyDaysThatExist) {
    stage.loadWorld();
    const auto serverTimeBefore = foundationHooks.serverTime;
    // A fixed today, since a missing birthday falls back to it. The hook is global, so the earlier
    // one is put back at the end.
    foundationHooks.serverTime = [] { return engine::DateTime::of(2030, 5, 31); };
    auto* picker = stage.openTemplate("ui/screens/ui_chooseDate")->get<ChooseDate>();
    // Given month and day, buttons pressed, and the date expected. From 31 March, Last gives 28
    // February, and Next then keeps the 28 instead of returning to 31. No date (0, 0) becomes
    // today, 31 May. 31 April does not exist and becomes 1 April.
    const struct {
        int month, day;
        std::vector<std::string> presses;
        std::pair<int, int> chosen;
    } cases[] = {{3, 31, {"Last"}, {2, 28}},
                 {3, 31, {"Last", "Next"}, {3, 28}},
                 {0, 0, {}, {5, 31}},
                 {4, 31, {}, {4, 1}},
                 {2, 9, {"Last", "31"}, {1, 31}}};
    for (const auto& one : cases) {
        std::pair<int, int> chosen;
        picker->Setup([&](int month, int day) { chosen = {month, day}; }, one.month, one.day, "", "");
        for (const std::string& name : one.presses) stage.tap(name);
        // Day cells are named with two digits, so day 1 is "01". The marker must stand on the
        // chosen cell even before anything is pressed.
        const engine::Object& cell = stage.get(fmt::format("{:02}", one.chosen.second));
        EXPECT_LT(glm::distance(stage.get("Marker").position(), cell.position()), 0.001);
        EXPECT_EQ(stage.find("29") != nullptr, one.chosen.first != 2);
        stage.tap("Choose");
        EXPECT_EQ(chosen, one.chosen);
    }
    foundationHooks.serverTime = serverTimeBefore;
}

}  // namespace
