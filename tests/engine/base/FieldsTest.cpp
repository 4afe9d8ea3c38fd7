/*
 * Defines small classes with the registration macros and then uses them by name only. FIELDS,
 * ACTIONS and PARTS describe a class, and readField, writeField and callAction go by that
 * description, including what comes from bases and parts. Classes below Part can also be created
 * by name. The shapes are chosen for their memory layout and for references between classes that
 * aren't complete yet.
 */
#include "engine/base/Fields.h"

#include <gmock/gmock.h>

#include "engine/base/Parts.h"
#include "engine/base/Property.h"

namespace {

using namespace engine;

// The gap between the values means a name can't be found by using the value as an index.
enum class Rank { COMMON, RARE = 5 };
ENUM_NAMES(Rank, COMMON, RARE)

class Item {
  public:
    int id = 1;

  protected:
    std::string note = "n";
    FIELDS(Item, void, id, note)
};

// Standing first among the bases, it moves Item away from the start of the object. Inherited
// fields are then found only if the address is adjusted for the base.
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
    int64_t serial = 0;
    Rank rank = Rank::RARE;
    std::vector<Reward> inner;

    // A bare member goes by its own name. Brackets give another name, even a reserved word such as
    // class, or a getter and setter, with none for the missing direction.
    FIELDS(Reward, Item, (class, className), count, serial, rank, inner, (total, GetTotal, none),
           (twice, none, SetTwice))
    ACTIONS(Add)
};

// What the scene's classes look like: one root that asks for registration, an interface, two classes that
// name each other.
class Part : public Referable {
  public:
    using RegisteredAs = Part;
    int heard = 0;
    // Counts only calls with a real speaker, so a reference lost in conversion would show.
    void OnHear(Part* speaker) { heard += speaker != nullptr; }
    INTERFACE(Part)
    FIELDS(Part, void, heard)
    ACTIONS(OnHear)
};

class Scrollable {
  public:
    virtual ~Scrollable() = default;
    INTERFACE(Scrollable)
};

class Row;
// Scrollable is the second base, so its address differs from the Table's and a plain
// reinterpretation of the pointer would be wrong.
class Table : public Part, public Scrollable {
  public:
    Ref<Row> firstRow;
    FIELDS(Table, Part, firstRow)
};

class Row : public Part {
  public:
    Ref<Table> table;
    Ref<Scrollable> view;
    FIELDS(Row, Part, table, view)
};

class Lamp {
  public:
    int oil = 2;
    void Fill(int amount) { oil += amount; }
    FIELDS(Lamp, void, oil)
    ACTIONS(Fill)
};

// Lamp is a member, not a base, yet PARTS lets its fields and actions answer as the Lighthouse's
// own.
class Lighthouse : public Padding, public Item {
  public:
    int height = 9;
    Lamp lamp;
    FIELDS(Lighthouse, Item, height)
    PARTS(lamp)
};

// Lists no parts itself, so Lamp must be reached through the base class.
class Harbour : public Lighthouse {
    int ships = 4;
    FIELDS(Harbour, Lighthouse, ships)
};

TEST(Fields, BaseEntriesComeFirst) {
    const ClassInfo& info = classOf<Reward>();
    std::vector<std::string_view> names;
    for (const Field& field : info.fields) names.push_back(field.name);
    EXPECT_THAT(names, testing::ElementsAre("id", "note", "class", "count", "serial", "rank", "inner",
                                            "total", "twice"));
    // This is the class's registered name, not the member className, which holds "c".
    EXPECT_EQ(className(Reward()), "Reward");
}

TEST(Fields, AreReadAndWrittenByName) {
    Reward reward;
    EXPECT_EQ(readField(reward, "id"), Value(1));
    EXPECT_EQ(readField(reward, "total"), Value(6));
    EXPECT_EQ(readField(reward, "rank"), Value("RARE"));
    // A field without a getter reads like an unknown one.
    EXPECT_EQ(readField(reward, "twice"), std::nullopt);
    EXPECT_EQ(readField(reward, "price"), std::nullopt);

    // The text "4" is turned into a number, and SetTwice doubles it to a count of 8.
    EXPECT_TRUE(writeField(reward, "twice", "4"));
    EXPECT_EQ(readField(reward, "count"), Value(8));
    EXPECT_TRUE(writeField(reward, "rank", "COMMON"));
    EXPECT_EQ(readField(reward, "rank"), Value("COMMON"));
    // One more than 2 to the power of 53, which a double can't hold, so the number must stay an
    // integer all the way.
    EXPECT_TRUE(writeField(reward, "serial", 9007199254740993));
    EXPECT_EQ(readField(reward, "serial"), Value(9007199254740993));
    // A fraction or a number beyond int is refused rather than rounded or cut, and the count stays
    // 8.
    EXPECT_FALSE(writeField(reward, "count", 7.5));
    EXPECT_FALSE(writeField(reward, "count", 3000000000));
    EXPECT_FALSE(writeField(reward, "total", 1));
    EXPECT_FALSE(writeField(reward, "price", 1));
    EXPECT_EQ(readField(reward, "count"), Value(8));
}

TEST(Fields, ActionsTakeWhatFitsTheirParameters) {
    Reward reward;
    // Arguments are matched by type, not by place: the amount is 2.0 although the text comes
    // first. That gives 3 + 2 = 5, doubled 10; taking true as 1 would give 8.
    EXPECT_TRUE(callAction(reward, "Add", std::string("gift"), 2.0, true));
    EXPECT_EQ(reward.GetTotal(), 10);
    // With no argument for the reason the action isn't run at all.
    EXPECT_FALSE(callAction(reward, "Add", 2));
    EXPECT_FALSE(callAction(reward, "Subtract", 2));
}

TEST(Fields, WhatPartsListBelongsToTheWhole) {
    Harbour harbour;
    EXPECT_TRUE(callAction(harbour, "Fill", 3));
    EXPECT_EQ(harbour.lamp.oil, 5);
    EXPECT_TRUE(writeField(harbour, "oil", 1));
    EXPECT_EQ(harbour.lamp.oil, 1);
    for (const auto& [name, value] : {std::pair("id", 1), {"height", 9}, {"oil", 1}, {"ships", 4}})
        EXPECT_EQ(readField(harbour, name), Value(value));
    EXPECT_TRUE(classOf<Harbour>().isA(classOf<Lighthouse>()));
}

TEST(Fields, ClassesAreMadeByName) {
    const RegisteredClass* known = findClass("Table");
    ASSERT_TRUE(known);
    // The caller owns what create returns.
    std::unique_ptr<Referable> made(known->create());
    auto* table = dynamic_cast<Table*>(made.get());
    ASSERT_TRUE(table);
    // Reward has no RegisteredAs root, so it can't be made by name.
    EXPECT_FALSE(findClass("Reward"));

    Part& part = *table;
    EXPECT_EQ(className(part), "Table");
    EXPECT_TRUE(callAction(part, "OnHear", Ref<Table>(table)));
    EXPECT_EQ(table->heard, 1);

    Row row;
    ObjectView view = viewOf(row);
    for (const char* name : {"table", "view"}) {
        const Field* field = view.info.field(name);
        // The argument is known only as a Part, yet it must fit both a Table field and a
        // Scrollable field, so the object's real class decides. A Row is neither, and refusing it
        // must leave the earlier reference in place.
        EXPECT_TRUE(convert(Argument::of(Ref<Part>(table)), *field->type, field->in(view.address)));
        EXPECT_FALSE(convert(Argument::of(Ref<Part>(&row)), *field->type, field->in(view.address)));
    }
    EXPECT_EQ(row.table.get(), table);
    EXPECT_EQ(row.view.get(), static_cast<Scrollable*>(table));

    Property heard{&part, "heard"};
    EXPECT_EQ(heard.read(), Value(1));
    // Property doesn't keep its object alive and gives nothing once that is gone.
    made.reset();
    EXPECT_EQ(heard.read(), std::nullopt);
}

}  // namespace
