/*
 * Tests templates that are built from other templates by the key use: how own keys and used ones
 * combine, where paths lead, and what happens if two templates use each other.
 */
#include "engine/assets/Template.h"

#include <gmock/gmock.h>

#include "engine/assets/Bundle.h"
#include "engine/base/Files.h"
#include "engine/scene/Runtime.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/engine/base/TemporaryFolder.h"

namespace engine {

class UsedLink : public Component {
  public:
    Ref<Object> to;
    int number = 0;
    FIELDS(UsedLink, Component, to, number)
};

// Adds no fields, so it can take over what was written for UsedLink.
class UsedSpecialLink : public UsedLink {
    FIELDS(UsedSpecialLink, UsedLink)
};

namespace {

struct TemplateUseTest : testing::Test {
    void write(const std::string& name, const std::string& text) {
        writeFile(folder.path / (name + ".template"), text);
    }

    LogRecorder log;
    TemporaryFolder folder;
    Runtime runtime;
    // Opened while the folder is still empty; the tests write their files afterwards, and the
    // bundle reads them when asked.
    std::shared_ptr<Bundle> bundle = Bundle::open("parts", folder.path);
};

TEST_F(TemplateUseTest, OwnKeysLieOverTheUsedOnesAndPathsStayWithTheirFile) {
    write("Row",
          R"({"name": "Row", "UsedLink": {"to": "Icon", "number": 1}, "children": [{"name": "Icon"}]})");
    write("List", R"({"children": [{"use": "parts/Row"},
        {"name": "Last", "use": "parts/Row", "UsedSpecialLink": {"number": 2},
         "children": [{"name": "Icon", "UsedLink": {"to": "Row"}}]}]})");
    const Object* list = bundle->get<Template>("List")->copy();

    EXPECT_EQ(list->child("Row")->get<UsedLink>()->to, list->child("Row/Icon"));
    const Object* last = list->child("Last");
    // UsedSpecialLink has taken the place of the inherited UsedLink: its own number 2 wins over 1,
    // while to still comes from Row.
    ASSERT_EQ(last->components().size(), 1u);
    EXPECT_EQ(last->get<UsedSpecialLink>()->number, 2);
    // This path was written in Row, so it is followed from Last, the object that uses Row.
    EXPECT_EQ(last->get<UsedSpecialLink>()->to, last->child("Icon"));
    // This one was written in List, so it starts at the root of List and finds the first row.
    EXPECT_EQ(last->child("Icon")->get<UsedLink>()->to, list->child("Row"));
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

TEST_F(TemplateUseTest, ACircleIsAnError) {
    write("A", R"({"children": [{"use": "parts/B"}]})");
    write("B", R"({"children": [{"use": "parts/A"}]})");
    // The circle is reported, and the template is still given instead of recursing without end.
    EXPECT_TRUE(bundle->get<Template>("A"));
    EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr("parts/A uses itself")));
}

}  // namespace
}  // namespace engine
