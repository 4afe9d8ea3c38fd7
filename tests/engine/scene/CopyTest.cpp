/*
 * Checks what a copy of an object tree takes over. The fixture builds a template with a Panel on
 * top and a Row below it, plus a Row on a stranger outside the tree, and lets the panel refer to
 * both through refs, a list and events. In the copy, references into the tree must lead to the
 * copied parts, and those to the stranger stay as they are.
 */
#include "engine/base/Handler.h"
#include "engine/scene/Messages.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

class Face {
  public:
    virtual ~Face() = default;
    virtual std::string says() const = 0;
    INTERFACE(Face)
};

class Row : public Component, public Face {
  public:
    std::string says() const override { return text; }
    void Press(int times) { presses += times; }

    std::string text;
    int presses = 0;
    // Missing from FIELDS, so a copy starts with 0 although the fixture sets 1.
    int undeclared = 0;

    FIELDS(Row, Component, text, presses)
    ACTIONS(Press)
};

// Puts an event inside a list element, so copying has to redirect references in nested values too.
struct Reaction {
    std::string to;
    Event<> then;
    FIELDS(Reaction, void, to, then)
};

class Panel : public Component {
  public:
    Ref<Row> first;
    Ref<Face> face;
    std::vector<Ref<Object>> objects;
    Ref<Row> elsewhere;
    Event<int> pressed;
    std::vector<Reaction> reactions;

    FIELDS(Panel, Component, first, face, objects, elsewhere, pressed, reactions)
};

class CopyTest : public SceneTest {
  public:
    CopyTest() {
        row = createObject("row", original)->add<Row>();
        row->text = "hello";
        row->undeclared = 1;
        row->object()->setLocalPosition({1, 2, 3});
        row->object()->setActive(false);
        stranger = createObject("stranger")->add<Row>();
        panel->first = row;
        panel->face = row;
        panel->objects = {original, row->object(), stranger->object()};
        panel->elsewhere = stranger;
        panel->pressed.bind({row, "Press"});
        panel->pressed.bind({stranger, "Press"});
        // A callback added in code is not copied, unlike the bound calls; notes stays empty when
        // the copy's event fires.
        panel->pressed += [](int) { notes.push_back("callback of code"); };
        panel->reactions.emplace_back().then.bind({row, "Press", {int64_t(10)}});
    }

    Object* original = createTemplate("panel");
    // Needs original, which is declared first and so initialized first.
    Panel* panel = static_cast<Panel*>(original->add("Panel"));
    Row* row = nullptr;
    Row* stranger = nullptr;
};

TEST_F(CopyTest, takesOverDeclaredFieldsOfTheWholeTree) {
    Object* copy = copyObject(original);
    // True includes hidden objects, which is needed because the row is inactive.
    Row* itsRow = copy->getBelow<Row>(true);
    EXPECT_EQ(copy->name, "panel(Clone)");
    EXPECT_FALSE(copy->isActive());
    EXPECT_EQ(itsRow->object()->name, "row");
    EXPECT_FALSE(itsRow->object()->isActive());
    EXPECT_EQ(itsRow->object()->localPosition(), glm::vec3(1, 2, 3));
    EXPECT_EQ(itsRow->text, "hello");
    EXPECT_EQ(itsRow->undeclared, 0);
}

TEST_F(CopyTest, referencesIntoTheTreePointIntoTheCopy) {
    Object* copy = copyObject(original);
    Panel* itsPanel = copy->get<Panel>();
    Row* itsRow = copy->getBelow<Row>(true);
    itsRow->text = "copied";
    EXPECT_EQ(itsPanel->first, itsRow);
    EXPECT_EQ(itsPanel->face->says(), "copied");
    EXPECT_EQ(itsPanel->elsewhere, stranger);
    EXPECT_THAT(itsPanel->objects, ElementsAre(copy, itsRow->object(), stranger->object()));

    itsPanel->pressed(3);
    itsPanel->reactions.at(0).then();
    // 3 from pressed and 10 from the argument bound in the reaction.
    EXPECT_EQ(itsRow->presses, 13);
    EXPECT_EQ(row->presses, 0);
    EXPECT_EQ(stranger->presses, 3);
    EXPECT_THAT(notes, IsEmpty());
}

TEST_F(CopyTest, templatesRunNoHooksAndAreFoundNowhere) {
    EXPECT_FALSE(original->isActiveInScene());
    EXPECT_EQ(findFirst<Panel>(true), nullptr);
    // An unknown class name gives null and a logged error, no exception.
    EXPECT_EQ(original->add("Nothing"), nullptr);
    EXPECT_THAT(errors, ElementsAre("/panel: there is no component class Nothing"));
}

}  // namespace
}  // namespace engine
