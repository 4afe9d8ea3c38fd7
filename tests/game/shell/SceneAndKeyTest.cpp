/*
 * Follows a scene switch frame by frame and sends back keys to a stack of widgets. A switch shows
 * the loading overlay and blocks the back key together, and both are released once the new scene
 * is there. The key then goes to one component per press, the topmost by panel order.
 */
#include "engine/widgets/Button.h"
#include "engine/widgets/Panel.h"
#include "game/shell/AndroidBackComponent.h"
#include "game/shell/AndroidBackManager.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/UISceneLoading.h"
#include "tests/game/shell/ShellTest.h"

using namespace engine;
using namespace MySceneManager;
using Target = MySceneManager::Type;

TEST_F(ShellTest, ASwitchHoldsOverlayAndKeyUntilItsSceneHasLoaded) {
    Object* overlay = createObject("overlay");
    Object* picture = createObject("camera", overlay);
    overlay->add<UISceneLoading>()->camera = picture->add<Camera>();
    // The overlay and the back key must agree at every look: the key works exactly while the
    // picture is hidden.
    const auto isHeld = [&] {
        EXPECT_NE(picture->isActive(), AndroidBackManager::GetInstance().CanExcuateManager());
        return picture->isActive();
    };
    netHooks.lobby.IsInLobby = [&] { return scene() == "2_Lobby"; };
    // Neither target leads to a scene, so nothing may be held; no load would come to release it.
    for (const Target nothing : {Target::NONE, Target::RESOURCE_CHECK}) {
        SwitchScene(nothing);
        EXPECT_FALSE(isHeld());
    }
    SwitchScene(Target::BATTLE);
    steps(1);
    SwitchScene(Target::LOBBY);
    steps(1);

    SwitchScene(Target::DOWNLOAD);
    steps(10);
    // Overtakes the switch to DOWNLOAD, which is ten frames into its fade. The lobby stays for 15
    // more frames and gives way in the 16th; the repeated calls in the loop must not start the
    // fade afresh.
    ForceReLogin("CrossDays");
    for (const int pause : {10, 5}) {
        steps(pause);
        EXPECT_EQ(scene(), "2_Lobby");
        EXPECT_TRUE(isHeld());
        ForceReLogin("429");  // goes where the fade leads already
    }
    steps(1);
    EXPECT_EQ(scene(), "80_ForceReLogin");
    EXPECT_FALSE(isHeld());
    // Neither the abandoned DOWNLOAD nor the forced login enters this pair, so the next switch
    // still counts the lobby as the last scene.
    EXPECT_EQ(std::pair(LastScene, NextScene), std::pair(Target::BATTLE, Target::LOBBY));

    SwitchScene(Target::TITLE);
    EXPECT_TRUE(isHeld());
    steps(3);
    EXPECT_EQ(scene(), "0_Title");
    EXPECT_FALSE(isHeld());
    EXPECT_EQ(std::pair(LastScene, NextScene), std::pair(Target::LOBBY, Target::TITLE));
}

TEST_F(ShellTest, TheBackKeyReachesWhatIsOnTop) {
    // An order of 0 leaves out the panel. Each button hides its object when clicked, so the next
    // press reaches the one below.
    const auto add = [](const std::string& name, int order, int depth) {
        Object* object = createObject(name);
        if (order > 0) {
            auto* panel = object->add<Panel>();
            panel->useSortingOrder = true;
            panel->sortingOrder = order;
            panel->depth = depth;
        }
        auto* button = object->add<Button>();
        button->clicked += [object] {
            notes.push_back(object->name);
            object->setActive(false);
        };
        object->add<AndroidBackComponent>();
        return button;
    };
    const auto pressBack = [&] {
        input().keyGoesDown(Key::Back);
        input().keyGoesUp(Key::Back);
        steps(2);
    };
    Button* button = add("button", 0, 0);
    add("dialog", 3, 1);
    add("screen", 2, 50);
    {
        // The hold lasts as long as this object, so the key works again after the block.
        const Hold lock = AndroidBackManager::HoldLock();
        pressBack();
    }
    // An unusable button on top still takes the key: the dialog below must not hear of it.
    button->setUsable(false);
    pressBack();
    EXPECT_THAT(notes, IsEmpty());
    button->setUsable(true);
    for (int i = 0; i < 4; ++i) pressBack();
    // The button without a panel comes first, then the panels by sortingOrder, 3 before 2, despite
    // the screen's greater depth. The fourth press finds nothing and must not quit the game.
    EXPECT_THAT(notes, ElementsAre("button", "dialog", "screen"));
    EXPECT_FALSE(runtime.isQuitting());
}
