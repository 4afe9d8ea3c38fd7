// A Handler is a call bound to its target: {target, method}. Two are equal when both agree, so that a freshly
// built one removes an old one from an Event; one made from a lambda equals only its copies. A handler whose
// target is destroyed does nothing.
#pragma once

#include <algorithm>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/BoundAction.h"
#include "engine/base/FunctionRef.h"
#include "engine/base/Ref.h"

namespace engine {

namespace detail {

// Whom a handler calls; reads as none once a target that Refs can point to is destroyed.
template <class T>
class HandlerTarget {
  public:
    explicit HandlerTarget(T* target) : pointer(target) {
        if constexpr (std::is_base_of_v<Referable, T>)
            life = target;
        else if constexpr (std::is_polymorphic_v<T>)
            life = dynamic_cast<Referable*>(target);
        canEnd = life != nullptr;
    }
    T* get() const { return canEnd && !life ? nullptr : pointer; }
    bool operator==(const HandlerTarget& other) const {
        return pointer == other.pointer && life.identity() == other.life.identity();
    }

  private:
    T* pointer;
    Ref<Referable> life;
    bool canEnd;
};

template <class Method>
struct MethodOwner;
template <class Function, class Owner>
struct MethodOwner<Function Owner::*> {
    using Type = Owner;
};

}  // namespace detail

template <class... Args>
class Handler {
  public:
    Handler() = default;
    Handler(std::nullptr_t) {}

    // A method of a component, or of any other object that outlives the handler.
    template <class Target, class Method>
        requires(std::is_member_function_pointer_v<Method> && std::invocable<Method, Target*, Args...>)
    Handler(Target* target, Method method) : call(std::make_shared<MethodCall<Method>>(target, method)) {}

    // A function that is of use only as long as the target lives.
    template <class Target, class Function>
        requires(!std::is_member_function_pointer_v<Function> && std::invocable<Function&, Args...>)
    Handler(Target* target, Function function)
        : call(std::make_shared<BoundCall<Target, Function>>(target, std::move(function))) {}

    // A lambda or a plain function; plain functions are equal when they are the same. An empty std::function
    // gives an empty handler.
    template <class Function>
        requires(!std::same_as<Function, Handler> && std::invocable<Function&, Args...>)
    Handler(Function function) {
        if constexpr (requires { function.target_type(); })
            if (!function) return;
        call = std::make_shared<FunctionCall<Function>>(std::move(function));
    }

    // Templates bind these.
    explicit Handler(BoundAction action) : call(std::make_shared<ActionCall>(std::move(action))) {}

    // The same action for a copied tree; none for what code has added.
    Handler forCopy(FunctionRef<Referable*(Referable*)> twinOf) const {
        auto* bound = dynamic_cast<const ActionCall*>(call.get());
        return bound && bound->action.target ? Handler(bound->action.forCopy(twinOf)) : Handler();
    }

    // Without a call it does nothing. The call stays alive while it runs, even if it replaces this handler.
    void operator()(Args... args) const {
        if (auto running = call) running->run(args...);
    }

    explicit operator bool() const { return call != nullptr; }
    bool operator==(const Handler& other) const {
        return call == other.call || (call && other.call && call->equals(*other.call));
    }
    bool operator==(std::nullptr_t) const { return !call; }

  private:
    struct Call {
        virtual ~Call() = default;
        virtual void run(Args... args) = 0;
        virtual bool equals(const Call&) const { return false; }
    };

    template <class Method>
    struct MethodCall : Call {
        using Owner = typename detail::MethodOwner<Method>::Type;
        MethodCall(Owner* target, Method method) : target(target), method(method) {}
        void run(Args... args) override {
            if (Owner* object = target.get()) (object->*method)(args...);
        }
        bool equals(const Call& other) const override {
            auto* same = dynamic_cast<const MethodCall*>(&other);
            return same && same->method == method && same->target == target;
        }
        detail::HandlerTarget<Owner> target;
        Method method;
    };

    template <class Target, class Function>
    struct BoundCall : Call {
        BoundCall(Target* target, Function function) : target(target), function(std::move(function)) {}
        void run(Args... args) override {
            if (target.get()) function(args...);
        }
        detail::HandlerTarget<Target> target;
        Function function;
    };

    template <class Function>
    struct FunctionCall : Call {
        explicit FunctionCall(Function function) : function(std::move(function)) {}
        void run(Args... args) override { function(args...); }
        bool equals(const Call& other) const override {
            if constexpr (std::is_pointer_v<Function>) {
                auto* same = dynamic_cast<const FunctionCall*>(&other);
                return same && same->function == function;
            }
            return false;
        }
        Function function;
    };

    struct ActionCall : Call {
        explicit ActionCall(BoundAction action) : action(std::move(action)) {}
        void run(Args... args) override { withArguments(action, args...); }
        bool equals(const Call& other) const override {
            auto* same = dynamic_cast<const ActionCall*>(&other);
            return same && same->action == action;
        }
        BoundAction action;
    };

    std::shared_ptr<Call> call;
};

// An Event as templates see it, who know nothing of its arguments.
class AnyEvent {
  public:
    virtual ~AnyEvent() = default;
    virtual void bind(BoundAction action) = 0;
    // Takes over what was bound to actions; what code added stays behind.
    virtual void copyBindings(const AnyEvent& from, FunctionRef<Referable*(Referable*)> twinOf) = 0;
};

// A list of handlers that are called in the order in which they were added: the type of every event, also of
// those that templates bind to actions ("onClick": [["", "UIGiftPanel.ReceiveAll"]]). Copies of an object
// take over these bindings, but not what code has added.
template <class... Args>
class Event final : public AnyEvent {
  public:
    void add(Handler<Args...> handler) {
        if (handler) handlers.push_back(std::move(handler));
    }

    // Takes away the last equal one.
    void remove(const Handler<Args...>& handler) {
        auto last = std::find(handlers.rbegin(), handlers.rend(), handler);
        if (last != handlers.rend()) handlers.erase(std::next(last).base());
    }

    void clear() { handlers.clear(); }
    bool empty() const { return handlers.empty(); }
    size_t size() const { return handlers.size(); }

    Event& operator+=(Handler<Args...> handler) {
        add(std::move(handler));
        return *this;
    }
    Event& operator-=(const Handler<Args...>& handler) {
        remove(handler);
        return *this;
    }

    void bind(BoundAction action) override { add(Handler<Args...>(std::move(action))); }

    void copyBindings(const AnyEvent& from, FunctionRef<Referable*(Referable*)> twinOf) override {
        const std::vector old = static_cast<const Event&>(from).handlers;
        handlers.clear();
        for (const auto& handler : old) add(handler.forCopy(twinOf));
    }

    // Calls those present now. An exception ends the round and reaches the caller.
    void operator()(Args... args) const {
        for (const auto& handler : std::vector(handlers)) handler(args...);
    }

  private:
    std::vector<Handler<Args...>> handlers;
};

template <class... Args>
struct TypeOf<Event<Args...>> {
    static constexpr Type type{.kind = Kind::event, .key = typeKey<Event<Args...>>};
};

}  // namespace engine
