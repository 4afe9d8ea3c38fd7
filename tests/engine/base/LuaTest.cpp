/*
 * Checks the Lua class from both sides: C++ runs scripts and calls their functions by name or
 * through a kept handle, and scripts call C++ functions that addModule offers under a module name.
 * Script errors reach C++ as LuaError, and an exception thrown in a C++ function travels through
 * the script in the same way. The last test covers the limits on running time and memory.
 */
#include "engine/base/Lua.h"

#include <gmock/gmock.h>
#include <memory>

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

TEST(Lua, ResultsAreIntegersAndMissingOnesZero) {
    Lua lua;
    lua.run("function f(a, b) return a - b, '12', 3.9, -3.9, 1e300, nil, {} end");
    // 7 - 9 gives -2, the text '12' is converted, fractions are cut toward zero and 1e300 is held
    // at the largest int. nil, the table and the eighth result, which f does not return, become 0.
    EXPECT_THAT(lua.call("f", {7, 9}, 8), ElementsAre(-2, 12, 3, -3, INT32_MAX, 0, 0, 0));
    EXPECT_THAT(lua.call("f", {7, 9}, 1), ElementsAre(-2));
}

TEST(Lua, ReachesNothingOutside) {
    Lua lua;
    // string.dump still makes bytecode, but load returns nil for it even when mode 'b' asks for
    // it. Chunks of text keep their arguments and their own environment.
    lua.run(R"(
        for _, name in ipairs {'io', 'debug', 'dofile', 'loadfile'} do assert(_G[name] == nil, name) end
        for name in pairs(os) do assert(({clock=1, date=1, difftime=1, time=1})[name], name) end
        assert(not pcall(require, 'io') and not pcall(require, 'Lua'))
        local binary = string.dump(function() return 1 end)
        assert(load(binary) == nil and loadstring(binary) == nil and load(binary, 'x', 'b') == nil)
        assert(load('return ...')(5) == 5 and load('return x', 'x', 't', {x = 3})() == 3)
    )");
    // The escape character begins a precompiled chunk, which run refuses as well.
    EXPECT_THROW(lua.run("\x1bLua"), LuaError);
}

TEST(Lua, RandomNumbersBelongToTheState) {
    const std::string draw =
        "math.randomseed(7) function draw() return math.random(100), math.random(-5, 5) end";
    Lua one, other;
    one.run(draw);
    other.run(draw);
    const auto first = one.call("draw", {}, 2);
    // This extra draw would shift the numbers of the other state if both shared one generator.
    one.call("draw");
    EXPECT_EQ(other.call("draw", {}, 2), first);
    EXPECT_THAT(first, ElementsAre(8, -3));
    EXPECT_THROW(one.run("math.random(0)"), LuaError);
}

TEST(Lua, ModulesAreFoundByRequireOnly) {
    Lua lua;
    std::string seen;
    lua.addModule("library",
                  {{"Add", [](int a, double b) { return a + b; }},
                   {"Note", [&](const std::string& text, bool flag) { seen = text + (flag ? "+" : "-"); }},
                   {"Publish", [&](int value) {
                        lua.run("published = " + std::to_string(value));
                        // LuaLastArgument hands the script its own last argument back: 'last' for
                        // Publish(4, 'last') and 5 for Publish(5).
                        return LuaLastArgument();
                    }}});
    // Without require the global library stays nil. Publish runs another script while this one is
    // still running, the second time from within a coroutine. A function without a result returns
    // no value at all, not nil.
    lua.run(R"(
        assert(library == nil)
        local library = require 'library'
        assert(library.Add(2, 0.5) == 2.5)
        assert(select('#', library.Note('a\0b', true)) == 0)
        assert(library.Publish(4, 'last') == 'last' and published == 4)
        coroutine.wrap(function() assert(library.Publish(5) == 5 and published == 5) end)()
        local works, message = pcall(library.Add, 'x')
        assert(not works and message:find('number expected, got string'), message)
    )");
    // The length is given because the text contains a zero byte, at which a plain literal would
    // end.
    EXPECT_EQ(seen, std::string("a\0b+", 4));
}

TEST(Lua, ErrorsPassThroughOurFunctions) {
    Lua lua;
    const auto local = std::make_shared<int>();
    lua.addModule("library", {{"Call",
                               [&] {
                                   // This copy raises the use count until the error has left the
                                   // function. If the error skipped the destructors, the count
                                   // checked after the loop would be above 1.
                                   const auto held = local;
                                   lua.call("fail");
                               }},
                              {"Throw", []() -> int { throw std::runtime_error("from C++"); }}});
    lua.run(R"(
        function fail() error('x') end
        function outer() require('library').Call() end
        function throw() require('library').Throw() end
    )");
    for (int i = 0; i < 300; ++i) {  // a stack that grows would overflow
        try {
            lua.call("outer", {1, 2, 3}, 2);
            FAIL();
        } catch (const LuaError& error) {
            EXPECT_THAT(error.what(), HasSubstr("x"));
            EXPECT_THAT(error.traceback, StartsWith(std::string(error.what()) + "\nstack traceback:"));
            EXPECT_THAT(error.traceback, HasSubstr("in function 'Call'"));
        }
    }
    EXPECT_EQ(local.use_count(), 1);
    EXPECT_THAT([&] { lua.call("throw"); }, testing::ThrowsMessage<LuaError>(HasSubstr("from C++")));
    EXPECT_THAT([&] { lua.call("missing"); }, testing::ThrowsMessage<LuaError>(HasSubstr("attempt to call")));
    EXPECT_THAT([&] { lua.run("x ="); }, testing::ThrowsMessage<LuaError>(HasSubstr("unexpected symbol")));
    EXPECT_THAT([&] { lua.run("error({})"); }, testing::ThrowsMessage<LuaError>("(no error message)"));
    // Now even looking up a missing global raises an error, so call must guard the lookup as well
    // as the function.
    lua.run("setmetatable(_G, {__index = error})");
    EXPECT_THROW(lua.call("missing"), LuaError);
}

TEST(Lua, KeptFunctionsOutliveTheirNames) {
    Lua lua;
    lua.run("number = 5 function f(a) return a + number end");
    const auto kept = lua.keep("f");
    ASSERT_TRUE(kept);
    lua.run("f = nil");
    // The handle refers to the function itself, so it works after f is nil. The global number is
    // still looked up on each call: 1 + 5 = 6.
    EXPECT_THAT(lua.call(*kept, {1}, 1), ElementsAre(6));
    EXPECT_FALSE(lua.keep("f"));
    EXPECT_FALSE(lua.keep("number"));
}

TEST(Lua, RunawayScriptsFailAndTheNextCallIsFresh) {
    // Neither pcall nor a coroutine may swallow the time limit, and the scripts started by publish
    // must not begin the count anew for the loop around them. The hundred strings differ in
    // length, so they cannot share memory and need about 100 MiB.
    const std::pair<const char*, const char*> cases[] = {
        {"while true do end", "too long"},
        {"while true do pcall(function() while true do end end) end", "too long"},
        {"while true do coroutine.resume(coroutine.create(function() while true do end end)) end",
         "too long"},
        {"for i = 1, 5001 do require('own').publish() end", "too long"},
        {"local text = 'x' while true do text = text .. text end", "not enough memory"},
        {"local all = {} for i = 1, 100 do all[i] = ('x'):rep(2 ^ 20 + i) end", "not enough memory"}};
    Lua lua;
    lua.addModule("own", {{"publish", [&lua] { lua.run("published = {}"); }}});
    for (const auto& [script, message] : cases) {
        EXPECT_THAT([&] { lua.run(script); }, testing::ThrowsMessage<LuaError>(HasSubstr(message))) << script;
        // 4000 rounds pass where 5001 do not, so this succeeds after each failure only if a new
        // call starts with fresh limits.
        EXPECT_NO_THROW(lua.run("for i = 1, 4000 do require('own').publish() end")) << script;
    }
}
