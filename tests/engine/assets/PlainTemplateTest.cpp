/*
 * Checks that plainTemplate can build a working template from a component's fields and operations
 * alone, with a few values laid over it. The classes refer to each other as a panel and its rows
 * would.
 */
#include "engine/assets/PlainTemplate.h"

#include "engine/assets/Template.h"
#include "tests/engine/scene/SceneTest.h"

// A game's classes stand outside the engine's namespace.
namespace {

class Gem : public engine::Component {
  public:
    int worth = 1;
    FIELDS(Gem, engine::Component, worth)
};

// Needed first because panel and row refer to each other.
class GiftRow;
class GiftPanel : public engine::Component {
  public:
    void ReceiveAll() { ++received; }
    void Pick(int) {}

    int received = 0;
    std::vector<engine::Ref<GiftRow>> rows;
    engine::Ref<engine::Object> frame;
    engine::Ref<engine::Component> gem;

    FIELDS(GiftPanel, engine::Component, received, rows, frame, gem)
    ACTIONS(ReceiveAll, Pick)
};

class GiftRow : public engine::Component {
  public:
    engine::Ref<GiftPanel> list;
    engine::Ref<Gem> price;
    FIELDS(GiftRow, engine::Component, list, price)
};

}  // namespace

namespace engine {
namespace {

using PlainTemplateTest = SceneTest;

TEST_F(PlainTemplateTest, hasAPartForEachFieldAndOperation) {
    // The field gem is typed only as Component, so the text names the class to put there;
    // gem/worth then sets a field of that part.
    const std::string text = plainTemplate("GiftPanel", R"({"gem": "Gem", "gem/worth": 5, "received": 2})");
    EXPECT_THAT(errors, IsEmpty());
    Object* copy = Template(text, "plain").copy();
    auto* panel = copy->get<GiftPanel>();
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->received, 2);
    EXPECT_EQ(panel->frame, copy->child("frame"));
    EXPECT_EQ(panel->gem->object()->get<Gem>()->worth, 5);
    // The text asks for no rows, yet a list gets one as a sample.
    ASSERT_EQ(panel->rows.size(), 1);
    EXPECT_EQ(panel->rows[0]->price->object(), copy->child("rows/price"));
    // The way back from row to panel stays null.
    EXPECT_EQ(panel->rows[0]->list, nullptr);
    EXPECT_TRUE(copy->child("ReceiveAll"));
    // Pick takes a number and gets no part; ReceiveAll takes nothing and gets one.
    EXPECT_FALSE(copy->child("Pick"));
}

}  // namespace
}  // namespace engine
