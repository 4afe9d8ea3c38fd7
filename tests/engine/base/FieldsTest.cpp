#include "engine/base/Fields.h"

#include <gmock/gmock.h>

namespace {

using namespace engine;

enum class Rank { COMMON, RARE = 5 };
ENUM_NAMES(Rank, COMMON, RARE)

class Item {
  public:
    int id = 1;

  protected:
    std::string note = "n";
    FIELDS(Item, void, id, note)
};

class Padding {
    [[maybe_unused]] long before = 0;
};

class Reward : public Padding, public Item {
  public:
    int GetTotal() const { return count * 2; }
    void SetTwice(int value) { count = value * 2; }
    void Add(int amount, const std::string& reason) {
        count += amount;
        className = reason;
    }

  private:
    std::string className = "c";
    int count = 3;
    Rank rank = Rank::RARE;
    std::vector<Reward> inner;

    FIELDS(Reward, Item, (class, className), count, rank, inner, (total, GetTotal, none),
           (twice, none, SetTwice))
    ACTIONS(Add)
};

TEST(Fields, BaseEntriesComeFirst) {
    const ClassInfo& info = classOf<Reward>();
    std::vector<std::string_view> names;
    for (const Field& field : info.fields) names.push_back(field.name);
    EXPECT_THAT(names,
                testing::ElementsAre("id", "note", "class", "count", "rank", "inner", "total", "twice"));
    EXPECT_EQ(info.name, "Reward");

    Reward reward;
    EXPECT_EQ(*static_cast<int*>(info.field("id")->in(&reward)), 1);
}

TEST(Fields, ActionsTakeWhatFitsTheirParameters) {
    Reward reward;
    EXPECT_TRUE(callAction(reward, "Add", std::string("gift"), 2.0, true));
    EXPECT_EQ(reward.GetTotal(), 10);
    EXPECT_FALSE(callAction(reward, "Add", 2));
    EXPECT_FALSE(callAction(reward, "Subtract", 2));
}

}  // namespace
