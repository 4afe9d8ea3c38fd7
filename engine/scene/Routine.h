// A routine is a function that goes on over several frames: a C++20 coroutine that returns Routine<> or
// Routine<T>.
//
//     Routine<> Open(std::string text) {   // arguments by value: the caller is gone when the routine goes on
//         co_await seconds(0.5f);
//         int choice = co_await Ask(text); // another routine: a Routine<int>
//     }
//
// A member function of a component ends once the component is destroyed, wherever it runs: its next wait
// throws RoutineEnded, which also ends those that await it and is never logged. What must go on longer is
// static.
//
// Calling it does nothing yet; Component::start or a co_await runs it. A lambda that captures must not be a
// routine: its captures die before it ends.
#pragma once

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <utility>

#include "engine/base/Guard.h"
#include "engine/base/Ref.h"

namespace engine {

class Component;
class Execution;
class Steps;

// A started routine, as its starter knows it. It may be kept for as long as one likes.
class RoutineHandle {
  public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::weak_ptr<Execution> execution) : execution(std::move(execution)) {}
    bool isRunning() const;
    explicit operator bool() const { return isRunning(); }
    void stop() const;

  private:
    friend class RoutineScheduler;
    std::weak_ptr<Execution> execution;
};

// What a routine waits for.
struct Wait {
    enum class Kind { NextFrame, Seconds, EndOfFrame, Condition, Routine };
    Kind kind = Kind::NextFrame;
    double seconds = 0;
    std::function<bool()> condition = {};
    RoutineHandle routine = {};
};

inline Wait nextFrame() {
    return {};
}
inline Wait seconds(double length) {
    return {.kind = Wait::Kind::Seconds, .seconds = length};
}
inline Wait endOfFrame() {
    return {.kind = Wait::Kind::EndOfFrame};
}
// Does not wait at all if the condition already holds; then it is tested once a frame.
inline Wait until(std::function<bool()> condition) {
    return {.kind = Wait::Kind::Condition, .condition = std::move(condition)};
}

namespace detail {

// What all coroutine frames of routines have in common.
struct RoutineFrame {
    explicit RoutineFrame(std::coroutine_handle<> handle) : handle(handle) {}
    RoutineFrame(std::coroutine_handle<> handle, Referable* self)
        : handle(handle),
          self(self),
          isMember(true) {}

    std::coroutine_handle<> handle;
    Steps* steps = nullptr;
    RoutineFrame* awaitedBy = nullptr;
    std::exception_ptr error;
    Ref<Referable> self;  // the component whose member function this is
    bool isMember = false;

    bool isOrphan() const { return isMember && !self; }
    void goOn() const {
        if (isOrphan()) throw RoutineEnded();
    }
};

template <class T>
struct RoutineResult {
    std::optional<T> result;
    template <class U>
    void return_value(U&& value) {
        result.emplace(std::forward<U>(value));
    }
    T take() { return std::move(*result); }
};
template <>
struct RoutineResult<void> {
    void return_void() {}
    void take() {}
};

}  // namespace detail

template <class T = void>
class [[nodiscard]] Routine {
  public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    explicit Routine(Handle handle) : handle(handle) {}
    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

    explicit operator bool() const { return handle != nullptr; }
    Handle release() { return std::exchange(handle, nullptr); }

  private:
    Handle handle = nullptr;
};

// Runs a routine from wait to wait, together with those that it awaits, of which only the innermost is ever
// resumed. The engine does so with started routines; a caller who wants to look in between does it by hand:
//
//     Steps steps(Animation());
//     while (steps.next() && !skipped) co_await steps.wait();
class Steps {
  public:
    explicit Steps(Routine<> routine);
    Steps(const Steps&) = delete;
    Steps& operator=(const Steps&) = delete;
    ~Steps() { stop(); }

    bool next();  // runs to the next wait; false at the end. Passes on the routine's exception
    void stop();  // releases the locals, the innermost first; not to be called by the routine itself
    Wait wait() const { return waiting ? *waiting : Wait(); }
    bool isOrphan() const { return innermost && innermost->isOrphan(); }

  private:
    template <class>
    friend struct AwaitedRoutine;
    friend struct AwaitedWait;

    void enter(detail::RoutineFrame& frame, detail::RoutineFrame* awaitedBy);

    detail::RoutineFrame* innermost = nullptr;
    std::optional<Wait> waiting;
};

struct AwaitedWait {
    Wait wait;
    detail::RoutineFrame& frame;

    bool await_ready() const {
        if (wait.kind == Wait::Kind::Condition) return wait.condition();
        return wait.kind == Wait::Kind::Routine && !wait.routine.isRunning();
    }
    void await_suspend(std::coroutine_handle<>) { frame.steps->waiting = std::move(wait); }
    void await_resume() const { frame.goOn(); }
};

template <class T>
struct AwaitedRoutine {
    typename Routine<T>::Handle awaited;
    detail::RoutineFrame& frame;

    bool await_ready() const {
        if (!awaited) throw std::logic_error("awaited a routine that is none");
        return false;
    }
    void await_suspend(std::coroutine_handle<>) { frame.steps->enter(awaited.promise(), &frame); }
    T await_resume() {
        Routine<T> ended(awaited);
        frame.goOn();
        if (awaited.promise().error) std::rethrow_exception(awaited.promise().error);
        return awaited.promise().take();
    }
};

template <class T>
struct Routine<T>::promise_type : detail::RoutineFrame, detail::RoutineResult<T> {
    promise_type() : RoutineFrame(Handle::from_promise(*this)) {}

    // Chosen for member functions: the compiler hands over the object first.
    template <std::derived_from<Referable> Self, class... Arguments>
    promise_type(Self& self, Arguments&...) : RoutineFrame(Handle::from_promise(*this), &self) {}

    struct Begin : std::suspend_always {
        const RoutineFrame& frame;
        void await_resume() const { frame.goOn(); }
    };

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    Begin initial_suspend() const { return {{}, *this}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }

    AwaitedWait await_transform(Wait wait) { return {std::move(wait), *this}; }
    // A started routine: goes on as soon as that one has ended or was stopped.
    AwaitedWait await_transform(RoutineHandle routine) {
        return {{.kind = Wait::Kind::Routine, .routine = std::move(routine)}, *this};
    }
    template <class U>
    AwaitedRoutine<U> await_transform(Routine<U>&& routine) {
        return {routine.release(), *this};
    }
    template <class U>
    AwaitedRoutine<U> await_transform(Routine<U>& routine) {
        return {routine.release(), *this};
    }
};

template <class T>
Routine<> withoutResult(Routine<T> routine) {
    co_await routine;
}

}  // namespace engine
