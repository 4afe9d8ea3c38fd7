/*
 * Runs Lua scripts within a budget of memory and instructions and turns their failures into
 * `LuaError`. Work on the interpreter goes through `attempt`, which runs it below a protected
 * call, with `explain` noting message and traceback. Scripts come back into C++ through
 * `callFunction`, which may lead to a nested `attempt` that shares the budget of the outermost
 * one. The `Lua` object itself is the allocator's user pointer, so that static callbacks find it
 * from any state or coroutine.
 */
#include "engine/base/Lua.h"

#include <cmath>
#include <cstdlib>
#include <lua.hpp>

#include "engine/base/Log.h"
#include "engine/base/Rounding.h"

namespace engine {

namespace {

constexpr int countingStep = 100;  // instructions from one look at the budget to the next

// Bridge from `lua_pcall` to the C++ work. The pointer is taken off the stack first, so that the
// work begins with an empty one.
int runWork(lua_State* state) {
    const auto& work = *static_cast<const std::function<void(lua_State*)>*>(lua_touserdata(state, 1));
    lua_settop(state, 0);
    work(state);
    return 0;
}

// Calls the function on top of the stack.
std::vector<int> callTop(lua_State* state, std::initializer_list<int> arguments, int results) {
    luaL_checkstack(state, static_cast<int>(arguments.size()) + results, "arguments");
    for (int argument : arguments) lua_pushinteger(state, argument);
    lua_call(state, static_cast<int>(arguments.size()), results);
    std::vector<int> values;
    // With two results the indices are -2 and -1, so the values keep their order. `lua_call` fills
    // missing results with nil, which reads as 0, as does anything else that is no number.
    for (int i = -results; i < 0; ++i) values.push_back(cut(lua_tonumber(state, i)));
    return values;
}

// `load` without binary chunks, which could break out of the interpreter.
int loadText(lua_State* state) {
    // Pads to the mode argument but no further: a fourth argument, the environment, counts as
    // given even when it is nil.
    if (lua_gettop(state) < 3) lua_settop(state, 3);
    lua_pushliteral(state, "t");
    lua_replace(state, 3);
    lua_pushvalue(state, lua_upvalueindex(1));
    // The wrapped `load` goes below its arguments, where `lua_call` expects it; hence one less
    // than the stack height is their number.
    lua_insert(state, 1);
    lua_call(state, lua_gettop(state) - 1, LUA_MULTRET);
    return lua_gettop(state);
}

int print(lua_State* state) {
    std::string line;
    for (int i = 1, count = lua_gettop(state); i <= count; ++i) {
        line += i > 1 ? "\t" : "";
        line += luaL_tolstring(state, i, nullptr);
        lua_pop(state, 1);
    }
    logInfo(line);
    return 0;
}

std::mt19937& generator(lua_State* state) {
    return *static_cast<std::mt19937*>(lua_touserdata(state, lua_upvalueindex(1)));
}

int drawRandom(lua_State* state) {
    const int arguments = lua_gettop(state);
    if (arguments > 2) return luaL_error(state, "wrong number of arguments");
    // The generator gives 32 bits, so dividing by 2^32 leaves a part from 0 up to but not
    // including 1.
    const lua_Number part = generator(state)() / 4294967296.0;
    if (arguments == 0) {
        lua_pushnumber(state, part);
        return 1;
    }
    const lua_Number low = arguments == 1 ? 1 : luaL_checknumber(state, 1);
    const lua_Number high = luaL_checknumber(state, arguments);
    luaL_argcheck(state, low <= high, arguments, "interval is empty");
    // `random(6)` has low 1 and high 6; a part of 0.5 gives floor(0.5 * 6) + 1 = 4. As the part
    // stays below 1, high is the greatest result.
    lua_pushnumber(state, std::floor(part * (high - low + 1)) + low);
    return 1;
}

int seedRandom(lua_State* state) {
    generator(state).seed(luaL_checkunsigned(state, 1));
    return 0;
}

void removeFields(lua_State* state, const char* table, std::initializer_list<const char*> names) {
    lua_getglobal(state, table);
    for (const char* name : names) {
        lua_pushnil(state);
        lua_setfield(state, -2, name);
    }
    lua_pop(state, 1);
}

// Needs the libraries to be open already, since it takes entries out of their tables.
void closeFiles(lua_State* state) {
    removeFields(state, "_G", {"dofile", "loadfile"});
    removeFields(state, "os", {"execute", "exit", "getenv", "remove", "rename", "setlocale", "tmpname"});
    removeFields(state, "package", {"loadlib", "searchpath", "path", "cpath"});
    // In the second round the global `load` is already the wrapper, so `loadstring` passes through
    // it twice, to the same effect.
    for (const char* name : {"load", "loadstring"}) {
        lua_getglobal(state, "load");
        lua_pushcclosure(state, loadText, 1);
        lua_setglobal(state, name);
    }
    lua_getglobal(state, "package");
    lua_getfield(state, -1, "searchers");
    // Keeps the first searcher, which looks in `package.preload`, and drops those that search for
    // files. Going from the end leaves no hole in the list.
    for (int fromFiles = 4; fromFiles > 1; --fromFiles) {
        lua_pushnil(state);
        lua_rawseti(state, -2, fromFiles);
    }
    lua_pop(state, 2);
}

}  // namespace

int LuaFunction::read(lua_State* state, int index, std::type_identity<int>) {
    return cut(luaL_checknumber(state, index));
}

double LuaFunction::read(lua_State* state, int index, std::type_identity<double>) {
    return luaL_checknumber(state, index);
}

// Unlike the other readers this one raises no error: nil, false and a missing argument are false,
// everything else is true, even 0.
bool LuaFunction::read(lua_State* state, int index, std::type_identity<bool>) {
    return lua_toboolean(state, index);
}

// The length is taken along because a Lua string may contain zero bytes. A number is accepted too
// and read as its text.
std::string LuaFunction::read(lua_State* state, int index, std::type_identity<std::string>) {
    size_t length = 0;
    const char* text = luaL_checklstring(state, index, &length);
    return {text, length};
}

void LuaFunction::push(lua_State* state, int value) {
    lua_pushinteger(state, value);
}

void LuaFunction::push(lua_State* state, double value) {
    lua_pushnumber(state, value);
}

void LuaFunction::push(lua_State* state, bool value) {
    lua_pushboolean(state, value);
}

void LuaFunction::push(lua_State* state, const std::string& value) {
    lua_pushlstring(state, value.data(), value.size());
}

// `lua_newstate` allocates at once, so `memoryUsed` must be declared before `state`; `running`
// must come after it. As the state keeps `this`, the object must stay at its address.
Lua::Lua() : state(lua_newstate(allocate, this)), running(state.get()) {
    if (!state) throw std::bad_alloc();
    openLibraries();
}

// Members go in reverse order: the state closes while `functions`, to which its closures point,
// and the byte count still exist.
Lua::~Lua() = default;

void Lua::Closer::operator()(lua_State* state) const {
    lua_close(state);
}

Lua& Lua::of(lua_State* state) {
    void* lua = nullptr;
    lua_getallocf(state, &lua);
    return *static_cast<Lua*>(lua);
}

void* Lua::allocate(void* lua, void* block, size_t oldSize, size_t newSize) {
    size_t& used = static_cast<Lua*>(lua)->memoryUsed;
    const size_t held = block ? oldSize : 0;  // without a block the old size tells the kind of the new one
    // Compares the growth with what is left, as a sum could overflow. Growing from 100 to 300
    // bytes needs 200 free ones; shrinking passes even at the limit.
    if (newSize > held && newSize - held > MEMORY_LIMIT - used) return nullptr;
    void* resized = nullptr;
    if (newSize == 0) {
        std::free(block);
    } else if (resized = std::realloc(block, newSize); !resized) {
        // The old block is still valid and owned by Lua, so the count stays unchanged.
        return nullptr;
    }
    used = used - held + newSize;
    return resized;
}

void Lua::countEvery(lua_State* state, int instructions) {
    // Charges the step of the state it runs in, be that 100 or, after the budget was spent, 1. New
    // coroutines inherit the hook from the state that creates them.
    const lua_Hook hook = [](lua_State* state, lua_Debug*) { spend(state, lua_gethookcount(state)); };
    lua_sethook(state, hook, LUA_MASKCOUNT, instructions);
}

// Once the budget is spent every instruction fails, so that no loop around a `pcall` can go on.
void Lua::spend(lua_State* state, int instructions) {
    // A budget of exactly 0 still passes. Function calls alone would use up 5,000,000 with the
    // 5,000th call and fail at the next.
    if ((of(state).instructionsLeft -= instructions) >= 0) return;
    // Has to come before the error, because `luaL_error` doesn't return.
    countEvery(state, 1);
    luaL_error(state, "the script has run for too long");
}

// Message handler of protected calls: notes the error while the stack that led to it still stands.
int Lua::explain(lua_State* state) {
    const char* message = lua_tostring(state, 1);
    // An error value may be a table or another object: its `__tostring` is asked for a text. An
    // error of nil leaves the message empty.
    if (!message && !lua_isnoneornil(state, 1))
        message = luaL_callmeta(state, 1, "__tostring") ? lua_tostring(state, -1) : "(no error message)";
    Failure& failure = *of(state).failure;
    failure.message = message ? message : "";
    // Level 1 leaves this handler itself out of the traceback.
    luaL_traceback(state, state, failure.message.c_str(), 1);
    failure.traceback = lua_tostring(state, -1);
    return 1;
}

void Lua::openLibraries() {
    attempt([&](lua_State* state) {
        const luaL_Reg libraries[] = {{"_G", luaopen_base},
                                      {LUA_LOADLIBNAME, luaopen_package},
                                      {LUA_COLIBNAME, luaopen_coroutine},
                                      {LUA_TABLIBNAME, luaopen_table},
                                      {LUA_STRLIBNAME, luaopen_string},
                                      {LUA_BITLIBNAME, luaopen_bit32},
                                      {LUA_MATHLIBNAME, luaopen_math},
                                      {LUA_OSLIBNAME, luaopen_os}};
        for (const auto& [name, open] : libraries) {
            luaL_requiref(state, name, open, true);
            lua_pop(state, 1);
        }
        closeFiles(state);
        lua_register(state, "print", print);
        lua_getglobal(state, "math");
        // The pointer becomes the shared upvalue of both functions, so that `randomseed` sets the
        // generator from which `random` draws.
        lua_pushlightuserdata(state, &random);
        const luaL_Reg randomFunctions[] = {
            {"random", drawRandom}, {"randomseed", seedRandom}, {nullptr, nullptr}};
        luaL_setfuncs(state, randomFunctions, 1);
    });
}

void Lua::addModule(const std::string& name, std::vector<LuaFunction> moduleFunctions) {
    attempt([&](lua_State* state) {
        // The table in which `require` looks first; a module found there needs no searcher.
        luaL_getsubtable(state, LUA_REGISTRYINDEX, "_LOADED");
        lua_newtable(state);
        for (LuaFunction& function : moduleFunctions) {
            // The closures hold pointers to these entries. A list never moves its elements when it
            // grows, so the pointers stay good.
            functions.emplace_back(this, std::move(function));
            lua_pushlightuserdata(state, &functions.back());
            lua_pushcclosure(state, callFunction, 1);
            lua_setfield(state, -2, functions.back().second.name.c_str());
        }
        lua_setfield(state, -2, name.c_str());
    });
}

void Lua::run(const std::string& text) {
    attempt([&](lua_State* state) {
        // The text also serves as the chunk's name, so messages quote its beginning. A syntax
        // error is raised again here to pass through `explain` like an error at run time.
        if (luaL_loadbufferx(state, text.data(), text.size(), text.c_str(), "t") != LUA_OK) lua_error(state);
        lua_call(state, 0, 0);
    });
}

std::vector<int> Lua::call(const std::string& global, std::initializer_list<int> arguments, int results) {
    std::vector<int> values;
    attempt([&](lua_State* state) {
        lua_getglobal(state, global.c_str());
        values = callTop(state, arguments, results);
    });
    return values;
}

std::optional<Lua::Kept> Lua::keep(const std::string& global) {
    std::optional<Kept> kept;
    attempt([&](lua_State* state) {
        lua_getglobal(state, global.c_str());
        // The registry holds the function from here on, so it survives when the script assigns
        // something else to the global. Each call makes a reference of its own.
        if (lua_isfunction(state, -1)) kept = Kept(luaL_ref(state, LUA_REGISTRYINDEX));
    });
    return kept;
}

std::vector<int> Lua::call(Kept function, std::initializer_list<int> arguments, int results) {
    std::vector<int> values;
    attempt([&](lua_State* state) {
        lua_rawgeti(state, LUA_REGISTRYINDEX, static_cast<int>(function));
        values = callTop(state, arguments, results);
    });
    return values;
}

// Everything that may fail, lack of memory included, runs below a protected call and leaves the stack as it
// was.
void Lua::attempt(const std::function<void(lua_State*)>& work) {
    // Inside a function called from a coroutine this is that coroutine, not the main state.
    lua_State* const state = running;
    const int height = lua_gettop(state);
    // Room for the handler, `runWork` and its argument. No protected call stands yet, so a lack of
    // room is thrown directly.
    if (!lua_checkstack(state, 4)) throw LuaError("stack overflow", "stack overflow");
    // No failure record means that this is the outermost attempt. A nested one must not refill the
    // budget, or a script could go on forever by calling back into the interpreter.
    if (!failure) {
        instructionsLeft = INSTRUCTION_LIMIT;
        countEvery(state, countingStep);
    }
    Failure own;
    Failure* const outer = std::exchange(failure, &own);
    lua_pushcfunction(state, explain);
    lua_pushcfunction(state, runWork);
    lua_pushlightuserdata(state, const_cast<void*>(static_cast<const void*>(&work)));
    // `height + 1` is the place of `explain`, pushed first.
    const int outcome = lua_pcall(state, 1, 0, height + 1);
    failure = outer;
    lua_settop(state, height);
    // Lack of memory passes the message handler by.
    if (outcome == LUA_ERRMEM) throw LuaError("not enough memory", "not enough memory");
    // The traceback is empty if the handler broke off before finishing it; the message then stands
    // in for it.
    if (outcome != LUA_OK) throw LuaError(own.message, own.traceback.empty() ? own.message : own.traceback);
}

int Lua::callFunction(lua_State* state) {
    auto& [owner, function] =
        *static_cast<std::pair<Lua*, LuaFunction>*>(lua_touserdata(state, lua_upvalueindex(1)));
    struct Caller {  // the state to go on with, also when an error leaves the function
        Lua& owner;
        lua_State* before;
        ~Caller() { owner.running = before; }
    } caller{*owner, std::exchange(owner->running, state)};
    spend(state, FUNCTION_COST);
    try {
        return function.body(state);
    } catch (const std::exception& error) {
        // Puts the position in the calling script before the message; `lua_concat` joins the two.
        luaL_where(state, 1);
        lua_pushstring(state, error.what());
    }
    lua_concat(state, 2);
    // Raised after the catch block has ended, so that the exception object is gone before control
    // leaves the function.
    return lua_error(state);
}

}  // namespace engine
