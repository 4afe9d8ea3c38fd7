/*
 * Tests how the JSON text of templates and scenes becomes objects. Small components with fields of
 * many kinds are filled from text, then copied, and the tests compare the fields, the calls that
 * events make, and the messages about mistakes. Screen writes its calls into a static list, which
 * the fixture empties before each test.
 */
#include "engine/assets/Template.h"

#include <glm/vec4.hpp>

#include "engine/assets/Scenery.h"
#include "engine/assets/TextAsset.h"
#include "engine/assets/TreeText.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Handler.h"
#include "engine/base/Property.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

enum class Mood { calm, wild };
ENUM_NAMES(Mood, calm, wild)

struct Key {
    // The order in FIELDS matters: a key may be written as a bare list, so [1, 5] is time 1 and
    // value 5, with the rest left at 0.
    float time = 0, value = 0, in = 0, out = 0;
    FIELDS(Key, void, time, value, in, out)
};
// Having a single field, it can be written as that field's list, without the name keys.
struct Bend {
    std::vector<Key> keys;
    FIELDS(Bend, void, keys)
};

class Switch : public Component {
  public:
    bool on = false;
    Event<bool, Switch*> changed;
    FIELDS(Switch, Component, on, changed)
};

class Screen : public Component {
  public:
    // The operations note their object or arguments, so a test can tell which copy was called and
    // with what.
    void Close() { notes.push_back(object()->name + " closes"); }
    void Pick(int number, Switch* by) { notes.push_back(std::to_string(number) + by->object()->name); }
    void Feel(Mood mood, std::string word, Object* about) {
        notes.push_back(enumName(mood) + word + about->name);
    }
    // Named in FIELDS as the setter of title but not listed in ACTIONS, so events can't call it.
    void SetTitle(std::string text) { title = "<" + text + ">"; }

    std::string title = "none";
    int rows = 3;
    Mood mood = Mood::calm;
    glm::vec4 colour{0};
    glm::vec3 offset{0};
    Bend bend;
    std::vector<Ref<Switch>> switches;
    Ref<Object> top;
    AssetPtr<TextAsset> help;
    Dictionary<std::string, int> prices;
    Property shown;

    // Static, so it outlives the objects and has to be cleared between tests.
    static inline std::vector<std::string> notes;

    FIELDS(Screen, Component, (title, none, SetTitle), rows, mood, colour, offset, bend, switches, top, help,
           prices, shown)
    ACTIONS(Close, Pick, Feel)
};

class TemplateTest : public SceneTest {
  public:
    TemplateTest() { Screen::notes.clear(); }
    Object* open(const std::string& text) {
        // The path given here is what each message about the text begins with.
        Object* copy = Template(text, "ui/Screen.template").copy();
        copy->setActive(true);
        return copy;
    }
};

TEST_F(TemplateTest, fieldsAreWrittenAsPeopleWriteThem) {
    TemporaryFolder folder;
    // The prefix builtin: in the text below leads to this folder.
    device().assetFolder = folder.path;
    writeFile(folder.path / "Help/Gifts.txt", "Open them.");

    Object* copy = open(R"({"name": "Screen", "at": [1, 2], "turn": [0, 0, 90], "scale": [2, 2, 2],
        "tag": "hud", "layer": 5,
        "Screen": {"title": "Gifts", "mood": "wild", "colour": "#FF000080", "offset": [1, 2, 3],
                   "bend": [[0, 0, 0, 1], [1, 5]], "switches": ["A", "Row/B"], "top": "",
                   "help": "builtin:Help/Gifts", "prices": {"b": 2, "a": 1}, "shown": ["Row/B", "Switch.on"]},
        "children": [{"name": "A", "Switch": [{"on": true}, {"enabled": false}]},
                     {"name": "Row", "active": false, "children": [{"name": "B", "Switch": {"on": true}}]}]})");
    EXPECT_THAT(errors, IsEmpty());

    auto* screen = copy->get<Screen>();
    // The text doesn't mention rows, so the default stays.
    EXPECT_EQ(screen->rows, 3);
    EXPECT_EQ(screen->mood, Mood::wild);
    // The last two digits are the alpha: 80 in hexadecimal is 128, so 128 / 255.
    EXPECT_EQ(screen->colour, glm::vec4(1, 0, 0, 128 / 255.f));
    EXPECT_EQ(screen->offset, glm::vec3(1, 2, 3));
    ASSERT_EQ(screen->bend.keys.size(), 2);
    // The fourth number of the first key.
    EXPECT_EQ(screen->bend.keys[0].out, 1);
    EXPECT_EQ(screen->bend.keys[1].value, 5);
    EXPECT_EQ(screen->top, copy);
    EXPECT_EQ(screen->help->text, "Open them.");
    // Prices keep the order in which they are written, b before a, rather than being sorted.
    EXPECT_EQ(screen->prices.begin()->first, "b");
    // The property is tied to the field on of the Switch at Row/B. Writing false through it
    // therefore changes the very switch that the list holds second.
    EXPECT_EQ(screen->shown.read(), Value(true));
    screen->shown.write(false);
    EXPECT_FALSE(screen->switches.at(1)->on);
    EXPECT_EQ(screen->switches.at(1)->object(), copy->child("Row/B"));
    // Several components of one class are written as a list; this is the second one on A.
    EXPECT_FALSE(copy->child("A")->getAll<Switch>().at(1)->isEnabled());
    EXPECT_FALSE(copy->child("Row")->isActive());
    // Only two numbers were given for the place, so z is 0.
    EXPECT_EQ(copy->localPosition(), glm::vec3(1, 2, 0));
    EXPECT_EQ(copy->tag, "hud");
    EXPECT_EQ(copy->layer, 5);
}

TEST_F(TemplateTest, eventsOfACopyCallTheCopy) {
    Template made(R"({"name": "Screen", "Screen": {},
        "children": [{"name": "A", "Switch": {"changed": [
            ["", "Screen.Close"],
            ["", "Screen.Pick", 7],
            ["", "Screen.Feel", "wild", "!", "A"]]}}]})",
                  "ui/Screen.template");
    Object* copy = made.copy();
    // Renamed after copying, so the note "copy closes" proves that the event reached this copy and
    // not the template.
    copy->name = "copy";
    copy->setActive(true);
    auto* toggle = copy->getBelow<Switch>();
    // Close ignores what the event passes on. Pick gets 7 from the text and the switch from the
    // event, hence "7A". Feel has its three arguments from the text, where the mood is given by
    // name and the object by its path.
    toggle->changed(true, toggle);
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_THAT(Screen::notes, ElementsAre("copy closes", "7A", "wild!A"));
}

// A mistake costs only the value it stands in: the other fields load and each fault gets its own
// message, with the file, the object's path and the field.
TEST_F(TemplateTest, whatIsWrongIsNamedAndTheRestLoads) {
    Object* copy = open(R"({"name": "Screen", "Nothing": {}, "Screen": {"color": 1, "rows": "many",
            "mood": "sad", "switches": ["A", "Lost", "Twin"], "top": "A", "shown": ["A", "Switch.off"]},
        "children": [{"name": "A", "Switch": {"changed": [["", "Screen.SetTitle"], ["", "Screen.Pick", "x"]]}},
                     {"name": "Twin", "Switch": {}}, {"name": "Twin"}]})");
    EXPECT_THAT(
        errors,
        ElementsAre("ui/Screen.template: /Screen: Nothing: there is no such component class",
                    "ui/Screen.template: /Screen: Screen.color: there is no such field",
                    HasSubstr("ui/Screen.template: /Screen: Screen.rows: an integer expected"),
                    "ui/Screen.template: /Screen: Screen.mood: there is no value sad",
                    "ui/Screen.template: /Screen: Screen.switches: there is no object \"Lost\"",
                    "ui/Screen.template: /Screen: Screen.switches: there are several objects \"Twin\"",
                    "ui/Screen.template: /Screen: Screen.shown: Switch has no field off",
                    "ui/Screen.template: /Screen/A: Switch.changed: Screen has no operation SetTitle",
                    "ui/Screen.template: /Screen/A: Switch.changed: Pick has no parameter for \"x\""));
    // Set properly in spite of the mistakes around it.
    EXPECT_EQ(copy->get<Screen>()->top, copy->child("A"));
}

TEST_F(TemplateTest, scenesAreLoadedByName) {
    TemporaryFolder folder;
    // A scene is a list of root objects, and a path with a leading slash starts at those roots.
    // Other stands after Screen in the text and is still found, so links can point forward.
    writeFile(folder.path / "Title.scene", R"([{"name": "Screen", "Screen": {"top": "/Other/Deep"}},
        {"name": "Other", "children": [{"name": "Deep"}]}])");
    writeFile(folder.path / "Lobby.scene", "[]");
    useScenes(folder.path);
    EXPECT_EQ(runtime.scenes().count(), 2);
    loadScene("Title");
    // The test takes one step before it looks for the loaded objects.
    steps(1);
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_EQ(findFirst<Screen>()->top, findObject("Deep"));
}

}  // namespace
}  // namespace engine
