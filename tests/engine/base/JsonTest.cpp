/*
 * Checks how readJson fills C++ values from text and how writeJson turns them back into text, with
 * small local classes as the targets. A FIELDS list names the members that take part and gives
 * their order on writing; an entry in brackets holds a name, a getter and a setter, with none
 * where there is no such function. Tests of good input mostly go through read, which reports a
 * failure unless a value was found, while tests of bad input look at the JsonResult itself.
 */
#include "engine/base/Json.h"

#include <algorithm>
#include <glm/vec3.hpp>
#include <gmock/gmock.h>
#include <stdexcept>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/base/Date.h"
#include "engine/base/UnknownMembers.h"

namespace {

using namespace engine;
using testing::ElementsAre;

struct Command {
    int type = 0;
    int param1 = -1;
    int param2 = -1;
    FIELDS(Command, void, type, param1, param2)
};

enum class Rank { COMMON, RARE = 5 };

// The members start with values other than empty, so that a test can tell a member that null has
// cleared from one that was left alone.
class Row {
  public:
    int a = 5;
    std::string b = "x";
    int c = 0;
    std::vector<int> list{1};
    std::optional<int> none = 3;
    std::shared_ptr<const Command> command;
    Rank rank = Rank::COMMON;
    glm::vec3 place{};
    Dictionary<int, bool> flags;

    // The optional lets the setter see a null in the text: tags then keeps its 9.
    void SetTag(std::optional<std::vector<int>> tag) {
        if (tag) tags = *tag;
    }
    std::vector<int> tags{9};

    // tag has no getter and is left out on writing. all has no setter, so it is written but cannot
    // be read.
    FIELDS(Row, void, a, b, c, list, none, command, rank, place, flags, (tag, none, SetTag),
           (all, GetAll, none))

  private:
    size_t GetAll() const { return list.size(); }
};

TEST(Json, ReadsWhatTheServerSends) {
    Command command;
    EXPECT_TRUE(readJson("{'type':8,'param1':400002,'x':1}", command).hasValue());
    EXPECT_EQ(writeJson(command), R"({"type":8,"param1":400002,"param2":-1})");

    Row row;
    // A null leaves the number a at 5 but empties the string, the list and the optional. 7.0 fits
    // an int because nothing is lost, the unknown x is skipped with all it contains, and the
    // missing y of place stays 0.
    EXPECT_TRUE(readJson(R"({"a":null,"b":null,"c":7.0,"tag":null,"list":null,"none":null,"x":[{"a":1}],
        "command":{"type":2},"rank":5,"place":{"x":1,"z":0.5},"flags":{"7":true,"3":false}})",
                         row)
                    .hasValue());
    EXPECT_EQ(
        writeJson(row),
        R"({"a":5,"b":"","c":7,"list":[],"none":null,"command":{"type":2,"param1":-1,"param2":-1},"rank":5,)"
        R"("place":{"x":1.0,"y":0.0,"z":0.5},"flags":{"7":true,"3":false},)"
        R"("all":0})");
    EXPECT_THAT(row.tags, ElementsAre(9));
    // The same row is read into again, this time with a value for tag, so the setter replaces the
    // 9.
    EXPECT_TRUE(readJson(R"({"tag":[1,2]})", row).hasValue());
    EXPECT_THAT(row.tags, ElementsAre(1, 2));
}

TEST(Json, FindsTheMembersThatAClassWouldDrop) {
    JsonValue rows;
    // all is reported although Row lists it, because it has no setter; tag has one and is not
    // reported. The search goes through the array and into command, and names the class that lacks
    // the member.
    readJson(R"([{"a":1,"hpp":2,"tag":[3],"all":4},{"command":{"typ":1},"flags":{"7":true}}])", rows);
    EXPECT_THAT(unknownMembers(rows, typeOf<std::vector<Row>>),
                ElementsAre("hpp in Row", "all in Row", "typ in Command"));
}

TEST(Json, TellsNothingFromFailure) {
    Row row;
    // Blank text and a bare null are a third result beside value and failure.
    for (const char* text : {"", "  \n", "null", " null "})
        EXPECT_TRUE(readJson(text, row).isNothing()) << text;
    // 7.5 would lose its fraction and 3000000000 is above the largest int, 2147483647. Text after
    // a complete value fails too, as does a key that does not fit the key type of the Dictionary.
    for (const char* text :
         {R"({"c":7.5})", R"({"c":3000000000})", R"({"c":"x"})", R"({"list":{}})", R"({"a":1)", "[1]",
          R"({"a":1} 2)", R"({"a":nul})", R"({"flags":{"x":true}})", "5", "{a"})
        EXPECT_TRUE(readJson(text, row).failed()) << text;
    // The message begins with the path of member names that leads to the wrong value.
    EXPECT_EQ(readJson(R"({"command":{"type":[]}})", row).message,
              "command: type: an integer expected, not [");

    std::vector<int> numbers;
    EXPECT_TRUE(readJson("[1,,2]", numbers).failed());
    JsonValue any;
    // Nesting this deep must end in a failure and not use up the stack, even when each bracket is
    // closed, as in the next check.
    EXPECT_TRUE(readJson(std::string(100000, '['), any).failed());
    EXPECT_TRUE(readJson(std::string(100000, '[') + std::string(100000, ']'), any).failed());
}

struct Strict {
    void SetAge(int age) {
        if (age < 0) throw std::runtime_error("no such age");
    }
    FIELDS(Strict, void, (age, none, SetAge))
};

TEST(Json, NoExceptionLeavesTheReader) {
    Strict strict;
    EXPECT_TRUE(readJson(R"({"age":1})", strict).hasValue());
    // What a setter throws is caught by readJson and becomes the message of a failed result.
    EXPECT_EQ(readJson(R"({"age":-1})", strict).message, "no such age");
}

TEST(Json, ReadsNothingBehindTheText) {
    size_t page = sysconf(_SC_PAGESIZE);
    void* memory = mmap(nullptr, 2 * page, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    ASSERT_NE(memory, MAP_FAILED);
    char* end = static_cast<char*>(memory) + page;
    // The second page may not be touched, so reading a single byte past the first one ends the
    // program. With room 0 the text ends right at that border; larger rooms leave up to 69
    // readable bytes behind it.
    mprotect(end, page, PROT_NONE);
    const std::string_view text = R"(["text"])";
    for (size_t room = 0; room < 70; ++room) {
        char* start = end - room - text.size();
        std::ranges::copy(text, start);
        std::vector<std::string> texts;
        EXPECT_TRUE(readJson({start, text.size()}, texts).hasValue());
    }
    munmap(memory, 2 * page);
}

template <class T>
T read(std::string_view text) {
    T value{};
    JsonResult result = readJson(text, value);
    EXPECT_TRUE(result.hasValue()) << text << ": " << result.message;
    return value;
}

TEST(Json, NumbersAreExact) {
    EXPECT_EQ(read<int64_t>("-9223372036854775808"), INT64_MIN);
    EXPECT_EQ(read<uint64_t>("18446744073709551615"), UINT64_MAX);
    // A number in quotes is read as a number too.
    EXPECT_EQ(read<int64_t>(R"("9223372036854775807")"), INT64_MAX);
    EXPECT_EQ(read<int>(" 7.0 "), 7);
    EXPECT_EQ(read<int64_t>("1E+17"), 100000000000000000);
    EXPECT_EQ(read<double>("7"), 7.0);
    // A whole double keeps a decimal point, and 0.8f widened to double shows its error within 15
    // digits. Written as a float it is just 0.8.
    EXPECT_EQ(writeJson(std::vector<double>{1234, 0.1, 1e20, 0.8f}), "[1234.0,0.1,1E+20,0.800000011920929]");
    EXPECT_EQ(writeJson(0.8f), "0.8");
}

TEST(Json, DatesKeepTheirMoment) {
    auto date = read<DateTime>(R"("2024-03-05T13:07:09.1234567Z")");
    // A tick is 100 nanoseconds, so the seven decimals of the second, 1234567, are the last seven
    // digits.
    EXPECT_EQ(date.ticks, 638452408291234567);
    EXPECT_EQ(read<DateTime>(writeJson(date)), date);
    EXPECT_TRUE(readJson(R"("soon")", date).failed());
}

TEST(Json, TextsSurviveBothWays) {
    const std::string text = "\"a\\b\"\n\x01 / 'é' \xF0\x9F\x98\x80";
    EXPECT_EQ(writeJson(text), "\"\\\"a\\\\b\\\"\\n\\u0001 / 'é' \xF0\x9F\x98\x80\"");
    EXPECT_EQ(read<std::string>(writeJson(text)), text);
    // Apostrophes may enclose a text as well, and a bare 7 becomes the text "7".
    EXPECT_EQ(read<std::vector<std::string>>(R"(['it\'s "me"', "it's", 7])"),
              (std::vector<std::string>{"it's \"me\"", "it's", "7"}));
}

TEST(Json, EachRowMayOrderItsMembersAnew) {
    // The fifth row has its members in reverse order, and param22 and param must not be taken for
    // param2, so their rows keep the defaults.
    const auto rows = read<std::vector<Command>>(
        R"([{"param2":1},{"param2":2},{"param1":3},{"param22":4},{"param2":5,"type":6},{"param":7}])");
    EXPECT_EQ(writeJson(rows),
              writeJson(std::vector<Command>{{0, -1, 1}, {0, -1, 2}, {0, 3, -1}, {}, {6, -1, 5}, {}}));
}

TEST(Json, MapsKeepTheOrderOfTheText) {
    // The key 20 stands twice in the text, yet one erase removes it. Setting it again puts it at
    // the end, while the changed 3 keeps its place.
    auto map = read<Dictionary<std::string, int>>(R"({"20":1,"3":2,"7":3,"20":4})");
    map["3"] = 5;
    map.erase("20");
    map["20"] = 6;
    EXPECT_EQ(writeJson(map), R"({"3":5,"7":3,"20":6})");
}

TEST(Json, ValuesWithoutClassKeepTheirText) {
    const std::string text = R"({"gold":7.50,"name":"a","on":true,"off":null,"list":[1,{"b":"c"}]})";
    auto value = read<JsonValue>(text);
    EXPECT_EQ(writeJson(value), text);
    // The number is kept as written; turned into a double it would lose the last zero.
    EXPECT_EQ(value.member("gold")->text(), "7.50");
    EXPECT_EQ(value.member("name")->text(), "a");
    EXPECT_EQ(value.member("on")->text(), "True");
    EXPECT_EQ(value.member("off")->text(), "");
    EXPECT_EQ(value.member("list")->text(), R"([1,{"b":"c"}])");
    // A missing member gives a null pointer, unlike the member off, which exists and has an empty
    // text.
    EXPECT_EQ(value.member("silver"), nullptr);
}

}  // namespace
