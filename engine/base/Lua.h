#pragma once

#include <functional>
#include <initializer_list>
#include <list>
#include <memory>
#include <optional>
#include <random>
#include <stdexcept>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

struct lua_State;

namespace engine {

// What went wrong in a script. The traceback begins with the message.
class LuaError : public std::runtime_error {
  public:
    LuaError(const std::string& message, std::string traceback)
        : std::runtime_error(message),
          traceback(std::move(traceback)) {}

    std::string traceback;
};

// Returned by a function for scripts that has no result of its own: the script gets the last argument back.
struct LuaLastArgument {};

// A function for scripts, made from any callable: its parameters (int, double, bool, std::string) are checked
// and read before it runs, and what it throws becomes an error of the script.
class LuaFunction {
  public:
    template <class Callable>
    LuaFunction(std::string name, Callable callable)
        : name(std::move(name)),
          body(adapt(std::function(std::move(callable)))) {}

    std::string name;
    std::function<int(lua_State*)> body;  // leaves its results on the stack and returns their number

  private:
    template <class Result, class... Arguments>
    static std::function<int(lua_State*)> adapt(std::function<Result(Arguments...)> function) {
        return [function = std::move(function)](lua_State* state) {
            int index = 0;
            std::tuple<std::decay_t<Arguments>...> arguments{
                read(state, ++index, std::type_identity<std::decay_t<Arguments>>())...};
            if constexpr (std::is_void_v<Result>) {
                std::apply(function, std::move(arguments));
                return 0;
            } else {
                push(state, std::apply(function, std::move(arguments)));
                return 1;
            }
        };
    }

    static int read(lua_State* state, int index, std::type_identity<int>);
    static double read(lua_State* state, int index, std::type_identity<double>);
    static bool read(lua_State* state, int index, std::type_identity<bool>);
    static std::string read(lua_State* state, int index, std::type_identity<std::string>);
    static void push(lua_State* state, int value);
    static void push(lua_State* state, double value);
    static void push(lua_State* state, bool value);
    static void push(lua_State* state, const std::string& value);
    static void push(lua_State*, LuaLastArgument) {}
};

// An interpreter for the scripts that come with the game's data. Scripts can compute, but reach no file, no
// other program and no native code. Their random numbers come from a generator of this state, the same on
// every machine. Functions for scripts may use the interpreter that called them.
//
// A script that never ends or eats memory fails like any other. Work is counted, never timed, so that it
// fails at the same place on every machine. The limits are meant for mistakes, not for enemies: they don't
// reach into a finaliser, the handler of an `xpcall` that has run out of instructions, or one long pattern
// match.
class Lua {
  public:
    static constexpr size_t MEMORY_LIMIT = 32 << 20;     // bytes of a state
    static constexpr int INSTRUCTION_LIMIT = 5'000'000;  // of each outermost `run` or `call`
    static constexpr int FUNCTION_COST = 1'000;          // what a call of one of our functions counts

    Lua();
    ~Lua();
    Lua(const Lua&) = delete;
    Lua& operator=(const Lua&) = delete;

    // `require "name"` gives a table of these functions; no global is set.
    void addModule(const std::string& name, std::vector<LuaFunction> functions);

    // All of these throw LuaError when the script fails.
    void run(const std::string& text);
    std::vector<int> call(const std::string& global, std::initializer_list<int> arguments = {},
                          int results = 0);

    // A function that is kept while its name in the script may change; none if the global is no function.
    enum class Kept : int {};
    std::optional<Kept> keep(const std::string& global);
    std::vector<int> call(Kept function, std::initializer_list<int> arguments = {}, int results = 0);

  private:
    struct Closer {
        void operator()(lua_State* state) const;
    };

    struct Failure {
        std::string message, traceback;
    };

    static Lua& of(lua_State* state);
    static void* allocate(void* lua, void* block, size_t oldSize, size_t newSize);
    static void spend(lua_State* state, int instructions);
    static void countEvery(lua_State* state, int instructions);
    static int explain(lua_State* state);
    void openLibraries();
    void attempt(const std::function<void(lua_State*)>& work);
    static int callFunction(lua_State* state);

    size_t memoryUsed = 0;
    int64_t instructionsLeft = 0;
    Failure* failure = nullptr;  // of the innermost attempt; none outside of one
    std::mt19937 random;
    std::list<std::pair<Lua*, LuaFunction>> functions;
    std::unique_ptr<lua_State, Closer> state;
    lua_State* running;  // the state itself or the coroutine of it that called one of our functions
};

}  // namespace engine
