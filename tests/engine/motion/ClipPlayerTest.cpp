/*
 * Plays animation clips on an object "Cup" with a child "Lid" and checks fields, events and errors
 * after each few steps of 0.1 s. A test writes its clip as text into a temporary asset folder,
 * loads it as a built-in resource and adds it to the player under a name. Clips reach the Cup
 * component through the fields and actions it lists, and its actions write to the notes that the
 * tests compare. The last test puts a state machine on top, which picks the clip to play by
 * triggers.
 */
#include "engine/motion/ClipPlayer.h"

#include "engine/assets/Resources.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/motion/StateMachine.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

class Cup : public Component {
  public:
    void Say(std::string what) { SceneTest::notes.push_back(what); }
    void Roll(int number) { SceneTest::notes.push_back("rolled " + std::to_string(number)); }
    void Open() { object()->get<StateMachine>()->setTrigger("Open"); }
    // Called from a clip's event, this switches off the very object whose player is sending the
    // event.
    void Hide() { object()->setActive(false); }

    glm::vec4 tint() const { return colour; }
    void setTint(const glm::vec4& tint) { colour = tint; }

    glm::vec4 colour{1};
    std::string face = "none";
    int eyes = 0;
    // The tint goes through its getter and setter, so a track for one channel such as Cup.tint.y
    // must leave the others alone.
    FIELDS(Cup, Component, (tint, tint, setTint), face, eyes)
    ACTIONS(Say, Roll, Open, Hide)
};

class ClipPlayerTest : public SceneTest {
  public:
    ClipPlayerTest() {
        // Built-in resources are looked up in this folder, so it has to be set before clip() loads
        // one.
        device().assetFolder = folder.path;
        cup = object->add<Cup>();
        player = object->add<ClipPlayer>();
    }

    AssetPtr<Clip> clip(const std::string& name, const std::string& text) {
        writeFile(folder.path / (name + ".clip"), text);
        return builtin<Clip>(name);
    }

    TemporaryFolder folder;
    // Members are created in the order they are declared, and the lid needs its parent to exist.
    Object* object = createObject("Cup");
    Object* lid = createObject("Lid", object);
    Cup* cup = nullptr;
    ClipPlayer* player = nullptr;
};

TEST_F(ClipPlayerTest, movesFieldsFoundByPath) {
    // A track without a path moves the player's own object. Keys are blended and steps switch; a
    // key's third and fourth numbers are the slopes into and out of it. The 1000 for turn.z is 400
    // / 0.4, which makes a straight line. The clip has no length of its own, so its last key at
    // 0.4 s sets it.
    player->add("open", clip("open", R"({"tracks": [
        {"path": "Lid", "field": "at.y", "keys": [[0, 10], [0.4, 20]]},
        {"path": "Lid", "field": "turn.z", "keys": [[0, 0, 0, 1000], [0.4, 400, 1000, 0]]},
        {"path": "Lid", "field": "scale", "keys": [[0, 1], [0.4, 3]]},
        {"path": "Lid", "field": "active", "steps": [[0, true], [0.3, false]]},
        {"field": "Cup.tint.y", "keys": [[0, 0], [0.4, 1]]},
        {"field": "Cup.eyes", "keys": [[0, 0], [0.4, 5]]},
        {"field": "Cup.face", "steps": [[0, "six"], [0.2, "one"]]}]})"));
    lid->setLocalPosition({3, 0, 0});
    EXPECT_FLOAT_EQ(player->length("open"), 0.4f);

    player->play("open");
    // The first pose is written by play() itself, before any step. Only y is moved, so x keeps its
    // 3.
    EXPECT_EQ(lid->localPosition(), glm::vec3(3, 10, 0));
    EXPECT_EQ(cup->face, "six");
    steps(2);
    EXPECT_NEAR(lid->localPosition().y, 15, 1e-4);
    EXPECT_NEAR(lid->localAngles().z, 200, 1e-3);
    EXPECT_NEAR(lid->localScale().z, 2, 1e-5);
    EXPECT_NEAR(cup->colour.y, 0.5f, 1e-5);
    EXPECT_EQ(cup->colour.x, 1);
    // Halfway between 0 and 5 is 2.5, which arrives in the whole number as 2.
    EXPECT_EQ(cup->eyes, 2);
    // A step counts from its very time on: at 0.2 s the face has changed already.
    EXPECT_EQ(cup->face, "one");
    EXPECT_TRUE(player->isPlaying());
    steps(2);
    EXPECT_FALSE(lid->isActive());
    EXPECT_NEAR(lid->localPosition().y, 20, 1e-4);
    EXPECT_FALSE(player->isPlaying());
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ClipPlayerTest, sendsEachEventOnceAndInOrder) {
    player->add("show", clip("show", R"({"length": 8,
        "events": [[7.2, "Say", "late"], [2, "Say", "early"], [7, "Roll", 6]]})"));
    // Starting at 6.8 s, a step of 0.5 s passes 7 and 7.2. They are sent by time though the file
    // lists them the other way round, and the event at 2 s is left out.
    player->play("show", 6.8);
    runtime.step(0.5);
    EXPECT_THAT(takeNotes(), ElementsAre("rolled 6", "late"));

    player->add("loop", clip("loop", R"({"length": 0.4, "loops": true,
        "events": [[0, "Say", "a"], [0.3, "Say", "b"]]})"));
    player->play("loop");
    // In 0.75 s a loop of 0.4 s passes its events at 0, 0.3, 0.4 and 0.7 s.
    runtime.step(0.75);
    EXPECT_THAT(takeNotes(), ElementsAre("a", "b", "a", "b"));
    EXPECT_TRUE(player->isPlaying());

    // Some 1e29 rounds would fit into a step of 0.1 s. The player must neither go through them all
    // nor send the event more than once.
    player->add("flash",
                clip("flash", R"({"length": 1e-30, "loops": true, "events": [[0, "Say", "once"]]})"));
    player->play("flash");
    steps(2);
    EXPECT_THAT(takeNotes(), ElementsAre("once"));
}

TEST_F(ClipPlayerTest, fadesFromThePresentPose) {
    player->add("up", clip("up", R"({"length": 0.2, "tracks": [{"field": "at.y", "keys": [[0, 100]]}]})"));
    player->add("down", clip("down", R"({"tracks": [{"field": "at.y", "keys": [[0, 0]]}]})"));
    player->play("up");
    player->crossFadeQueued("down", 0.4);
    steps(2);
    EXPECT_FLOAT_EQ(object->localPosition().y, 100);
    steps(1);
    // A quarter of the fade is over: 100 + 0.25 * (0 - 100) = 75. The second clip has no length,
    // yet the player counts as playing until the fade ends.
    EXPECT_FLOAT_EQ(object->localPosition().y, 75);
    EXPECT_TRUE(player->isPlaying());
    steps(3);
    EXPECT_NEAR(object->localPosition().y, 0, 1e-4);
    EXPECT_FALSE(player->isPlaying());
}

TEST_F(ClipPlayerTest, turnsAroundTwoAxesAndFadesTheShorterWayRound) {
    player->add("tilt", clip("tilt", R"({"length": 1, "tracks": [{"field": "turn.y", "keys": [[0, 40]]},
                                                                {"field": "turn.z", "keys": [[0, -10]]}]})"));
    player->add("back", clip("back", R"({"length": 1, "tracks": [{"field": "turn.z", "keys": [[0, 30]]}]})"));
    player->play("tilt");
    steps(1);
    // Angles are read back from 0 to 360, so -10 comes as 350.
    EXPECT_NEAR(glm::distance(object->localAngles(), {0, 40, 350}), 0, 1e-2);
    player->crossFade("back", 0.2);
    steps(1);
    // Halfway from -10 to 30 is 10; blending 350 with 30 as plain numbers would give 190. The
    // second clip does not turn y, which keeps its 40.
    EXPECT_NEAR(glm::distance(object->localAngles(), {0, 40, 10}), 0, 1e-2);
}

TEST_F(ClipPlayerTest, hidingStopsItAndShowingMayReplay) {
    player->add("hint", clip("hint", R"({"length": 5, "events": [[0, "Say", "begins"], [0.1, "Hide"]]})"));
    player->play("hint");
    steps(1);
    EXPECT_FALSE(player->isPlaying());
    object->setActive(true);
    EXPECT_FALSE(player->isPlaying());
    object->setActive(false);
    player->playsWhenShown = true;
    // Throws away the note from the first run, so that the one checked below comes from the
    // replay.
    takeNotes();
    object->setActive(true);
    steps(1);
    EXPECT_THAT(takeNotes(), ElementsAre("begins"));
    player->play("hint");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("hidden")));
}

TEST_F(ClipPlayerTest, mayGoOnWhileTheGameStandsStill) {
    // The event lies exactly at the clip's end and still has to be sent.
    player->add("fade", clip("fade", R"({"length": 0.2, "events": [[0.2, "Say", "gone"]]})"));
    time().setTimeScale(0);
    player->play("fade");
    steps(3);
    EXPECT_TRUE(player->isPlaying());
    player->ignoreTimeScale = true;
    player->play("fade");
    steps(2);
    EXPECT_FALSE(player->isPlaying());
    EXPECT_THAT(takeNotes(), ElementsAre("gone"));
}

TEST_F(ClipPlayerTest, mistakesInAClipAreNamed) {
    player->add(
        "bad",
        clip("bad", R"({"speed": 1, "tracks": [{"path": "Spoon", "field": "at"}, {"field": "Cup.size"}]})"));
    player->play("bad");
    // One mistake does not hide the next: each is reported, and in this order.
    EXPECT_THAT(errors, ElementsAre(HasSubstr("speed"), HasSubstr("Spoon"), HasSubstr("Cup.size")));
}

TEST_F(ClipPlayerTest, triggersLeadFromStateToStateOnce) {
    auto* machine = object->add<StateMachine>();
    machine->states["Closed"].next["Open"] = "Opening";
    machine->states["Opening"] = {clip("opening", R"({"length": 1, "events": [[0.1, "Say", "opens"]]})"),
                                  {{"Close", "Closed"}}};
    // The states were filled in after the machine was added, so the object is hidden and shown
    // again before its state is read.
    object->setActive(false);
    object->setActive(true);
    EXPECT_EQ(machine->state(), "Closed");

    machine->setTrigger("Open");
    EXPECT_EQ(machine->state(), "Opening");
    steps(1);
    EXPECT_THAT(takeNotes(), ElementsAre("opens"));
    machine->setTrigger("Close");
    EXPECT_EQ(machine->state(), "Closed");
    // The trigger was used up by its transition; otherwise the machine would open again here.
    steps(5);
    EXPECT_EQ(machine->state(), "Closed");

    // Nothing leads from Closed by "Close", so that trigger waits. "Open" then leads to Opening,
    // where the waiting "Close" leads straight back.
    machine->setTrigger("Close");
    machine->setTrigger("Open");
    EXPECT_EQ(machine->state(), "Closed");
}

}  // namespace
}  // namespace engine
