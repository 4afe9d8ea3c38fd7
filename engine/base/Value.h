#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>

#include "engine/base/Date.h"
#include "engine/base/EnumNames.h"

namespace engine {

// A value whose type is known only at run time: the argument of a text format, a field reached by its name.
class Value {
  public:
    using Content =
        std::variant<std::monostate, int64_t, double, float, bool, std::string, DateTime, TimeSpan>;

    Value() = default;
    Value(std::nullptr_t) {}
    template <std::same_as<bool> T>
    Value(T flag) : content_(flag) {}  // no pointer becomes a flag
    Value(double number) : content_(number) {}
    Value(float number) : content_(number) {}
    Value(char letter) : content_(std::string(1, letter)) {}
    Value(std::string text) : content_(std::move(text)) {}
    Value(std::string_view text) : content_(std::string(text)) {}
    Value(const char* text) : content_(std::string(text)) {}
    Value(DateTime date) : content_(date) {}
    Value(TimeSpan span) : content_(span) {}
    template <std::integral T>
        requires(!std::same_as<T, bool>)
    Value(T integer) : content_(static_cast<int64_t>(integer)) {}
    template <class E>
        requires std::is_enum_v<E>
    Value(E value) : content_(enumName(value)) {}
    template <class T>
    Value(const std::optional<T>& value) {
        if (value) *this = Value(*value);
    }

    const Content& content() const { return content_; }
    bool isNone() const { return std::holds_alternative<std::monostate>(content_); }
    bool isText() const { return std::holds_alternative<std::string>(content_); }

    // The value in the form asked for, where it has one: texts are read, flags are 1 and 0, 7.0 is an integer
    // and 7.5 none.
    std::optional<int64_t> integer() const;
    std::optional<double> number() const;
    std::optional<bool> flag() const;

    bool operator==(const Value&) const = default;

  private:
    Content content_;
};

// As texts on the screen show it: "True" and "False", enumerations by name, "" for none.
std::string plainText(const Value& value);

// With a number or date pattern; texts and flags ignore it. formatDate tells what the names of the days are
// for.
void appendText(std::string& to, const Value& value, std::string_view pattern = {},
                std::span<const std::string> dayNames = {});

}  // namespace engine
