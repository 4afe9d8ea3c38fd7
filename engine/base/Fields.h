// Fields are declared once: FIELDS lists the members of a class for JSON, screen templates and access by
// name, ACTIONS the operations that templates and messages call by name. Both stand at the end of the class
// and also hold what the base class lists.
//
//     class Reward : public Item {
//         int id = 0;
//         std::string className;
//
//         FIELDS(Reward, Item, id, (class, className), (rare, GetRare, SetRare), (total, GetTotal, none))
//         ACTIONS(Receive, Close)
//     };
//
// An entry is a member, a text name with its member, or a text name with getter and setter, where `none`
// stands for a missing one. A class without a described base names void.
//
// Classes below a base that says `using RegisteredAs = Base;` can be found and made by name as soon as the
// program is linked with them.
#pragma once

#include <algorithm>
#include <cstddef>
#include <functional>
#include <glm/fwd.hpp>
#include <string_view>
#include <tuple>
#include <typeinfo>

#include "engine/base/Ref.h"
#include "engine/base/Type.h"

namespace engine {

// -- Fields --

// What stands behind a getter and a setter. Each hands over the value for the length of a call.
struct Accessor {
    const Type* got = nullptr;  // nullptr without a getter
    const Type* put = nullptr;  // nullptr without a setter
    void (*get)(void* object, FunctionRef<void(const void* value)> use) = nullptr;
    // Nothing is set if `fill` returns false.
    void (*set)(void* object, FunctionRef<bool(void* value)> fill) = nullptr;
};

struct Field {
    std::string_view name;
    size_t offset = 0;  // of the member, or of the class that has the accessor
    const Type* type = nullptr;
    const Accessor* accessor = nullptr;  // nullptr for a plain member

    void* in(void* object) const { return static_cast<char*>(object) + offset; }
    const void* in(const void* object) const { return static_cast<const char*>(object) + offset; }
};

// -- Actions --

struct Argument {
    const Type* type;
    const void* value;
    bool isConstant = false;  // constants take their parameters first

    template <class T>
    static Argument of(const T& value) {
        return {&typeOf<T>, &value};
    }
};

// Takes a value over into one of another type: numbers into numbers that hold them exactly, references as far
// as their classes allow, all else only into its own type.
bool convert(const Argument& from, const Type& type, void* into);

struct Action {
    std::string_view name;
    size_t offset = 0;
    bool (*invoke)(void* object, std::span<const Argument> arguments) = nullptr;
    const Type* (*parameter)(size_t index) = nullptr;  // nullptr beyond the last one

    // Each parameter gets the first argument that fits its type; further arguments are ignored. False if one
    // gets none.
    bool operator()(void* object, std::span<const Argument> arguments) const {
        return invoke(static_cast<char*>(object) + offset, arguments);
    }
};

// What happens to the result of an action; Routine.h starts those that are routines.
template <class Result>
struct ActionResult {
    template <class T>
    static void take(T&, Result&&) {}
};

// -- Classes --

class ClassInfo {
  public:
    ClassInfo(std::string_view name, const ClassInfo* base, size_t baseOffset,
              std::span<const Field> ownFields, std::span<const Action> ownActions);

    std::string_view name;
    const ClassInfo* base;
    std::vector<Field> fields;  // inherited ones first
    std::vector<Action> actions;

    // nullptr for an unknown name
    const Field* field(std::string_view name) const;
    const Action* action(std::string_view name) const;
    bool isA(const ClassInfo& other) const;
};

// Hands arguments of any types on as a list. Texts and pointers go as the types that parameters are kept as.
template <class Use, class... Arguments>
auto withArguments(const Use& use, const Arguments&... arguments) {
    auto keep = []<class T>(const T& argument) {
        if constexpr (std::is_convertible_v<T, std::string_view>)
            return std::string(std::string_view(argument));
        else if constexpr (std::is_pointer_v<T>)
            return Ref<std::remove_pointer_t<T>>(argument);
        else
            return argument;
    };
    auto useAll = [&](const auto&... kept) {
        return use(std::span<const Argument>(std::initializer_list<Argument>{Argument::of(kept)...}));
    };
    return useAll(keep(arguments)...);
}

// A class that is found and made by name.
struct RegisteredClass {
    TypeKey key;
    std::string_view name;
    const std::type_info& type;
    const ClassInfo& (*describe)();
    Referable* (*create)();  // nullptr for an abstract class
    const void* (*kind)();   // what the base it is registered as wants to know: its kindOf<Class>(), if any
};

const RegisteredClass* findClass(std::string_view name);
const RegisteredClass* findClass(const std::type_info& type);
const RegisteredClass* findClassOf(TypeKey key);
std::vector<const RegisteredClass*> registeredClasses();  // in the order of their names

// From any object to a class that may only be declared here; nullptr if the object is none. Registered
// classes are known, and interfaces that say INTERFACE(Name) in their class.
void* castTo(TypeKey key, Referable* object);

// An object with its class: the one it was made as where that is registered, else the one it is seen as.
struct ObjectView {
    const ClassInfo& info;
    void* address;
};
template <class T>
ObjectView viewOf(T& object) {
    if constexpr (std::is_base_of_v<Referable, T>) {
        if (const RegisteredClass* entry = findClass(typeid(object)))
            return {entry->describe(), const_cast<void*>(dynamic_cast<const void*>(&object))};
    }
    using Plain = std::remove_const_t<T>;
    static_assert(ClassAccess::isDescribed<Plain>() || std::is_same_v<Plain, Referable>);
    return {classOf<Plain>(), const_cast<Plain*>(&object)};
}

template <class T>
std::string_view className(const T& object) {
    return viewOf(object).info.name;
}

// Calls an action by name. False if there is none or if an argument is missing.
template <class T, class... Arguments>
bool callAction(T& object, std::string_view name, const Arguments&... arguments) {
    ObjectView view = viewOf(object);
    const Action* action = view.info.action(name);
    return action && withArguments([&](auto list) { return (*action)(view.address, list); }, arguments...);
}

#define INTERFACE(Interface) \
    [[maybe_unused]] inline static const ::engine::detail::Castable<Interface> castable{};

// The description is a template so that only the sources that use it compile it.
#define FIELDS(Class, Base, ...)                                                                             \
    using DescribedClass = Class;                                                                            \
    friend struct ::engine::ClassAccess;                                                                     \
    template <class Self = Class>                                                                            \
    static const ::engine::ClassInfo& describeClass() {                                                      \
        static constexpr ::engine::Field fields[] = {                                                        \
            ENGINE_FOR_EACH(ENGINE_FIELD, Self, __VA_ARGS__)::engine::Field()};                              \
        static const ::engine::ClassInfo info = ::engine::ClassAccess::makeInfo<Self, Base>(#Class, fields); \
        return info;                                                                                         \
    }                                                                                                        \
    [[maybe_unused]] inline static const ::engine::detail::Registration<                                     \
        Class, Base, ::engine::detail::isRegisteredHere(__FILE__, ENGINE_FOLDER)> classRegistration{#Class};

// The folder whose source is being compiled, as the build tells it: game/shop.
#define ENGINE_FOLDER ENGINE_TEXT_OF(COMPILED_FOLDER)
#define ENGINE_TEXT_OF(words) ENGINE_TEXT(words)
#define ENGINE_TEXT(words) #words

#define ACTIONS(...)                                                      \
    static std::span<const ::engine::Action> describeActions() {          \
        static constexpr ::engine::Action actions[] = {                   \
            ENGINE_FOR_EACH(ENGINE_ACTION, DescribedClass, __VA_ARGS__)}; \
        return actions;                                                   \
    }
#define ENGINE_ACTION(Class, method)                               \
    {#method, 0, &::engine::detail::invoke<Class, &Class::method>, \
     &::engine::detail::parameter<&Class::method>},

// An entry in parentheses is told from a plain one by the probe: only the former calls it and moves the
// choice on.
#define ENGINE_SECOND(a, b, ...) b
#define ENGINE_CHOOSE(...) ENGINE_SECOND(__VA_ARGS__)
#define ENGINE_PROBE(...) ~, ENGINE_LISTED
#define ENGINE_FIELD(Class, entry) ENGINE_CHOOSE(ENGINE_PROBE entry, ENGINE_MEMBER, ~)(Class, entry)
#define ENGINE_MEMBER(Class, member) ENGINE_NAMED(Class, member, member)
#define ENGINE_LISTED(Class, entry) ENGINE_LISTED_PARTS(Class, ENGINE_PARTS entry)
#define ENGINE_PARTS(...) __VA_ARGS__
#define ENGINE_LISTED_PARTS(...) ENGINE_LISTED_ENTRY(__VA_ARGS__)
#define ENGINE_LISTED_ENTRY(Class, name, member, ...)                            \
    ENGINE_CHOOSE(~, __VA_OPT__(ENGINE_ACCESSOR, ) ENGINE_NAMED, ~)(Class, name, \
                                                                    member __VA_OPT__(, ) __VA_ARGS__)
#define ENGINE_NAMED(Class, name, member) \
    {#name, offsetof(Class, member), ::engine::detail::fieldType<decltype(Class::member)>()},
#define ENGINE_ACCESSOR(Class, name, getter, setter) \
    {#name, 0, nullptr, &::engine::detail::accessor<Class, ENGINE_METHOD(getter), ENGINE_METHOD(setter)>},
#define ENGINE_NONE_none ~, nullptr
#define ENGINE_METHOD(method) ENGINE_CHOOSE(ENGINE_NONE_##method, &DescribedClass::method, ~)

namespace detail {

template <class T>
constexpr const Type* fieldType() {
    static_assert(typeOf<T>.kind != Kind::other || isListedAnyway<T>,
                  "a field's type needs FIELDS of its own");
    return &typeOf<T>;
}

// The parameters and result of a method or function.
template <class Method>
struct Signature;
template <class R, class... P>
struct Signature<R(P...)> {
    using Result = R;
    using Parameters = std::tuple<P...>;
};
template <class R, class... P>
struct Signature<R (*)(P...)> : Signature<R(P...)> {};
template <class R, class C, class... P>
struct Signature<R (C::*)(P...)> : Signature<R(P...)> {};
template <class R, class C, class... P>
struct Signature<R (C::*)(P...) const> : Signature<R(P...)> {};
template <class R, class C, class... P>
struct Signature<R (C::*)(P...) noexcept> : Signature<R(P...)> {};
template <class R, class C, class... P>
struct Signature<R (C::*)(P...) const noexcept> : Signature<R(P...)> {};

// How a parameter is kept until the call: a text view as text, a pointer as a reference.
template <class T>
struct Kept {
    using type = T;
};
template <>
struct Kept<std::string_view> {
    using type = std::string;
};
template <class T>
struct Kept<T*> {
    using type = Ref<T>;
};
template <class T>
using KeptAs = typename Kept<std::remove_cvref_t<T>>::type;

template <class Class, auto getter, auto setter>
constexpr Accessor makeAccessor() {
    Accessor accessor;
    if constexpr (getter != nullptr) {
        using Value = KeptAs<typename Signature<decltype(getter)>::Result>;
        accessor.got = &typeOf<Value>;
        accessor.get = [](void* object, FunctionRef<void(const void*)> use) {
            const Value& value = std::invoke(getter, static_cast<Class*>(object));
            use(&value);
        };
    }
    if constexpr (setter != nullptr) {
        using Value = KeptAs<std::tuple_element_t<0, typename Signature<decltype(setter)>::Parameters>>;
        accessor.put = &typeOf<Value>;
        accessor.set = [](void* object, FunctionRef<bool(void*)> fill) {
            Value value{};
            if (fill(&value)) std::invoke(setter, static_cast<Class*>(object), std::move(value));
        };
    }
    return accessor;
}
template <class Class, auto getter, auto setter>
inline constexpr Accessor accessor = makeAccessor<Class, getter, setter>();

// Finds the argument for the next parameter: one of its very type, or else one that converts.
bool takeArgument(std::span<const Argument> arguments, uint64_t& taken, const Type& type, void* into);

template <class Class, auto method>
bool invoke(void* object, std::span<const Argument> arguments) {
    using Shape = Signature<decltype(method)>;
    using Result = typename Shape::Result;
    auto run = [&]<class... P>(std::tuple<P...>*) {
        std::tuple<KeptAs<P>...> values;
        uint64_t taken = 0;
        bool complete = std::apply(
            [&](auto&... value) {
                return (takeArgument(arguments, taken, typeOf<std::remove_reference_t<decltype(value)>>,
                                     &value) &&
                        ...);
            },
            values);
        if (!complete) return false;
        auto& target = *static_cast<Class*>(object);
        auto call = [&](auto&... value) -> Result {
            if constexpr (std::is_member_function_pointer_v<decltype(method)>)
                return (target.*method)(static_cast<P>(value)...);
            else
                return method(static_cast<P>(value)...);
        };
        if constexpr (std::is_void_v<Result>)
            std::apply(call, values);
        else
            ActionResult<Result>::take(target, std::apply(call, values));
        return true;
    };
    return run(static_cast<typename Shape::Parameters*>(nullptr));
}

template <auto method>
const Type* parameter(size_t index) {
    auto pick = [&]<class... P>(std::tuple<P...>*) {
        const Type* types[] = {&typeOf<KeptAs<P>>..., nullptr};
        return types[std::min(index, sizeof...(P))];
    };
    return pick(static_cast<typename Signature<decltype(method)>::Parameters*>(nullptr));
}

// Links of the lists that grow while the program starts.
struct Cast {
    TypeKey key;
    void* (*cast)(Referable*);
    const Cast* next;
    Cast(TypeKey key, void* (*cast)(Referable*));
};
struct RegisteredLink {
    RegisteredClass entry;
    const RegisteredLink* next;
    explicit RegisteredLink(const RegisteredClass& entry);
};

template <class T>
struct Castable : Cast {
    Castable() : Cast(typeKey<T>, &cast) {}
    static void* cast(Referable* object) { return dynamic_cast<T*>(object); }
};

struct NotRegistered {
    constexpr NotRegistered(const char*) {}
};
template <class Class>
struct Registered : Castable<Class>, RegisteredLink {
    Registered(const char* name) : RegisteredLink(ClassAccess::registration<Class>(name)) {}
};

template <class Class, class Base>
struct RegistrationFor {
    using type = NotRegistered;
};
template <class Class, class Base>
    requires requires { typename Base::RegisteredAs; }
struct RegistrationFor<Class, Base> {
    using type = Registered<Class>;
};
template <class Class, class Base, bool isHere>
using Registration = std::conditional_t<isHere, typename RegistrationFor<Class, Base>::type, NotRegistered>;

// Making a class known compiles all its fields and actions, which would be most of the work for every source
// that includes it. So only the sources of its own folder do it: one of them must include its header.
consteval bool isRegisteredHere(std::string_view file, std::string_view folder) {
    const bool isToldNothing = folder == "COMPILED_FOLDER";
    return isToldNothing || file.ends_with(".cpp") || file.find("/tests/") != file.npos ||
           file.find(folder) != file.npos;
}

}  // namespace detail

template <>
inline const ClassInfo& ClassAccess::describe<Referable>() {
    static const ClassInfo info("Referable", nullptr, 0, {}, {});
    return info;
}

template <class T>
const ClassInfo& ClassAccess::describe() {
    using Described = typename T::DescribedClass;
    if constexpr (std::is_same_v<T, Described>) {
        return T::describeClass();
    } else {  // the class adds no fields to its base
        static const ClassInfo info(describe<Described>().name, &describe<Described>(),
                                    baseOffset<T, Described>(), {}, {});
        return info;
    }
}

template <class Class, class Base>
size_t ClassAccess::baseOffset() {
    auto* object = reinterpret_cast<Class*>(alignof(Class) * 16);
    return reinterpret_cast<char*>(static_cast<Base*>(object)) - reinterpret_cast<char*>(object);
}

template <class Class, class Base>
ClassInfo ClassAccess::makeInfo(std::string_view name, std::span<const Field> fields) {
    const ClassInfo* base = nullptr;
    size_t offset = 0;
    std::span<const Action> actions;
    fields = fields.first(fields.size() - 1);  // without the one that ends the list
    if constexpr (requires { Class::describeActions(); }) actions = Class::describeActions();
    if constexpr (!std::is_void_v<Base>) {
        base = &describe<Base>();
        offset = baseOffset<Class, Base>();
        if constexpr (requires { Base::describeActions(); }) {
            if (&Class::describeActions == &Base::describeActions) actions = {};
        }
    }
    return ClassInfo(name, base, offset, fields, actions);
}

template <class Class>
RegisteredClass ClassAccess::registration(std::string_view name) {
    RegisteredClass entry{typeKey<Class>, name, typeid(Class), &describe<Class>, nullptr, nullptr};
    if constexpr (!std::is_abstract_v<Class> && requires { Class(); })
        entry.create = []() -> Referable* { return new Class(); };
    if constexpr (requires { Class::template kindOf<Class>(); }) entry.kind = &Class::template kindOf<Class>;
    return entry;
}

namespace detail {

// Vectors and quaternions of GLM are objects of x, y, z and w.
template <class Vector, int size>
struct VectorType {
    using Part = typename Vector::value_type;
    static const ClassInfo& describe() {
        static constexpr Field parts[] = {{"x", 0, &typeOf<Part>},
                                          {"y", sizeof(Part), &typeOf<Part>},
                                          {"z", 2 * sizeof(Part), &typeOf<Part>},
                                          {"w", 3 * sizeof(Part), &typeOf<Part>}};
        static const ClassInfo info("", nullptr, 0, std::span(parts).first(size), {});
        return info;
    }
    static constexpr Type type{
        .kind = Kind::object, .key = typeKey<Vector>, .copy = copyOf<Vector>(), .describe = &describe};
};

}  // namespace detail

template <int size, class Part, glm::qualifier precision>
struct TypeOf<glm::vec<size, Part, precision>> : detail::VectorType<glm::vec<size, Part, precision>, size> {};
template <class Part, glm::qualifier precision>
struct TypeOf<glm::qua<Part, precision>> : detail::VectorType<glm::qua<Part, precision>, 4> {};

}  // namespace engine
