/*
 * Checks when a scene load takes effect and in which order hooks and events follow. The fixture
 * registers a builder that gives each of two scenes a top object with one child, and both the
 * witnesses and the scene events write into the shared notes. A test asks for a load, steps the
 * runtime so that it happens, and then compares the notes.
 */
#include "engine/scene/Scenes.h"

#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

class ScenesTest : public SceneTest {
  public:
    ScenesTest() {
        runtime.scenes().setList({"lobby", "battle"}, [](const std::string& name) {
            Object* top = createObject(name);
            top->add<Witness>();
            createObject(name + " child", top)->add<Witness>();
        });
        runtime.scenes().activeChanged +=
            [](const std::string& from, const std::string& to) { notes.push_back(from + " -> " + to); };
        runtime.scenes().loaded += [](const SceneHandle& scene, SceneMode mode) {
            notes.push_back("loaded " + scene.name() + (mode == SceneMode::Single ? "" : " besides"));
        };
    }
};

Routine<> goToBattle() {
    SceneHandle scene = loadScene("battle");
    // The load has only been asked for here, so the old scene must still be found and the new one
    // must not count as loaded.
    SceneTest::notes.push_back(findObject("lobby") && !scene.isLoaded() ? "still in the lobby" : "too early");
    co_await nextFrame();
    SceneTest::notes.push_back(scene.isLoaded() ? "in battle" : "not loaded");
}

TEST_F(ScenesTest, singleLoadReplacesAllButSurvivors) {
    Object* hub = createObject("CoRoutineHub");
    hub->surviveLoads();
    loadScene("lobby");
    steps(1);
    EXPECT_THAT(takeNotes(),
                ElementsAre(" -> lobby", "created lobby", "created lobby child", "enabled lobby",
                            "enabled lobby child", "loaded lobby", "started lobby", "started lobby child"));
    // If the child can still be found while its parent is destroyed, an extra note breaks the
    // exact list below.
    findObject("lobby")->get<Witness>()->then = [](const std::string& hook) {
        if (hook == "destroyed" && findObject("lobby child")) notes.push_back("not all is hidden");
    };

    // A started routine runs at once up to its first co_await, so its first note is there before
    // any step.
    hub->add<Worker>()->start(goToBattle());
    EXPECT_THAT(takeNotes(), ElementsAre("still in the lobby"));
    steps(1);
    EXPECT_THAT(takeNotes(),
                ElementsAre("disabled lobby", "disabled lobby child", "destroyed lobby",
                            "destroyed lobby child", "lobby -> battle", "created battle",
                            "created battle child", "enabled battle", "enabled battle child", "loaded battle",
                            "started battle", "started battle child", "in battle"));
}

TEST_F(ScenesTest, additiveSceneComesAndGoesBesideTheActiveOne) {
    loadScene("lobby");
    SceneHandle battle = loadScene(1, SceneMode::Additive);
    steps(1);
    EXPECT_EQ(runtime.scenes().active().name(), "lobby");
    // The lobby gives notes 0 to 5: the change of the active scene, two created, two enabled,
    // loaded. The additive scene changes no active scene, so its five notes are 6 to 10.
    EXPECT_EQ(notes[5], "loaded lobby");
    EXPECT_EQ(notes[10], "loaded battle besides");
    ASSERT_EQ(battle.roots().size(), 1u);

    runtime.scenes().unload(battle);
    steps(1);
    EXPECT_FALSE(battle.isLoaded());
    EXPECT_EQ(findObject("battle", true), nullptr);
    EXPECT_NE(findObject("lobby"), nullptr);
}

TEST_F(ScenesTest, unknownScenesGiveInvalidHandles) {
    EXPECT_EQ(runtime.scenes().count(), 2);
    EXPECT_FALSE(loadScene("nowhere").isValid());
    // Two scenes have the indices 0 and 1, so 2 is the first one past the end.
    EXPECT_FALSE(loadScene(2).isValid());
    EXPECT_FALSE(loadScene(-1).isValid());
    EXPECT_TRUE(loadScene(0).isValid());
}

}  // namespace
}  // namespace engine
