#include "engine/base/Json.h"

#include <gmock/gmock.h>

namespace {

using namespace engine;

struct Command {
    int type = 0;
    int param1 = -1;
    int param2 = -1;
    FIELDS(Command, void, type, param1, param2)
};

struct Mixed {
    int a = 5;
    std::string b = "x";
    int c = 0;
    FIELDS(Mixed, void, a, b, c)
};

TEST(Json, ReadsTheTextsOfTheServer) {
    Command command;
    EXPECT_TRUE(readJson("{'type':8,'param1':400002,'x':1}", command).hasValue());
    EXPECT_EQ(command.type, 8);
    EXPECT_EQ(command.param1, 400002);
    EXPECT_EQ(command.param2, -1);

    Mixed mixed;
    EXPECT_TRUE(readJson(R"({"a":null,"b":null,"c":7.0})", mixed).hasValue());
    EXPECT_EQ(writeJson(mixed), R"({"a":5,"b":"","c":7})");
    EXPECT_TRUE(readJson(R"({"c":7.5})", mixed).failed());
}

}  // namespace
