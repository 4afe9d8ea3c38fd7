#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>

#include "engine/base/Fields.h"

namespace engine {

class Component;

enum class Hook : uint8_t { started, fixedStep, frame, lateFrame, focusLost, focusGained };

// What the engine knows of a component class: its fields and actions, how to make one, and which hooks it
// overrides.
struct ComponentClass {
    std::string name;
    const ClassInfo& info;                 // of the nearest base if the class lists no fields itself
    std::unique_ptr<Component> (*make)();  // nullptr for an abstract class
    uint8_t hooks;
    size_t number = count++;

    bool has(Hook hook) const { return hooks >> static_cast<int>(hook) & 1; }

    template <class T>
    static const ComponentClass& of() {
        static const ComponentClass result{plainName(typeid(T)), classOf<T>(), maker<T>(), hooksOf<T>()};
        return result;
    }

  private:
    inline static size_t count = 0;

    static std::string plainName(const std::type_info& type);

    // A hook that is not overridden still belongs to Component. One that can't be named from here is private
    // in T.
    template <class T>
    static constexpr uint8_t hooksOf() {
        using Inherited = void (Component::*)();
        uint8_t own = 0;
        auto add = [&](Hook hook, bool inherited) {
            own |= static_cast<uint8_t>(!inherited) << static_cast<int>(hook);
        };
        add(Hook::started, requires { requires std::same_as<decltype(&T::started), Inherited>; });
        add(Hook::fixedStep, requires { requires std::same_as<decltype(&T::fixedStep), Inherited>; });
        add(Hook::frame, requires { requires std::same_as<decltype(&T::frame), Inherited>; });
        add(Hook::lateFrame, requires { requires std::same_as<decltype(&T::lateFrame), Inherited>; });
        add(Hook::focusLost, requires { requires std::same_as<decltype(&T::focusLost), Inherited>; });
        add(Hook::focusGained, requires { requires std::same_as<decltype(&T::focusGained), Inherited>; });
        return own;
    }

    template <class T>
    static constexpr auto maker() -> std::unique_ptr<Component> (*)() {
        if constexpr (std::is_default_constructible_v<T>)
            return []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
        else
            return nullptr;
    }
};

}  // namespace engine
