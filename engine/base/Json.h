// JSON for every class with FIELDS, for lists and maps of them and for plain values; `JsonValue` holds a text
// for which there is no class. Integers read from 7.0 but not from 7.5, enumerations are integers, `null`
// means "none" where there is such a thing and else changes no number; unknown keys are skipped. Writing
// gives one compact form.
#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Fields.h"

namespace engine {

struct JsonResult {
    enum class Outcome { value, nothing, failure };
    Outcome outcome = Outcome::value;
    std::string message;  // of a failure

    bool hasValue() const { return outcome == Outcome::value; }
    // An empty text or null: `into` stays as it is.
    bool isNothing() const { return outcome == Outcome::nothing; }
    bool failed() const { return outcome == Outcome::failure; }
};

JsonResult readJson(std::string_view text, const Type& type, void* into);
void writeJson(std::string& to, const Type& type, const void* value);

// Fills `into`; what the text doesn't mention stays as it is. After a failure part of it may be filled.
template <class T>
JsonResult readJson(std::string_view text, T& into) {
    return readJson(text, typeOf<T>, &into);
}

template <class T>
std::string writeJson(const T& value) {
    std::string text;
    writeJson(text, typeOf<T>, &value);
    return text;
}

// A parsed value without a class.
class JsonValue {
  public:
    using List = std::vector<JsonValue>;
    using Members = Dictionary<std::string, JsonValue>;
    struct Number {
        std::string digits;  // as they stood in the text
        bool operator==(const Number&) const = default;
    };
    using Content = std::variant<std::monostate, bool, Number, std::string, List, Members>;

    JsonValue() = default;
    JsonValue(Content content) : content(std::move(content)) {}
    JsonValue(List list) : content(std::move(list)) {}
    JsonValue(Members members) : content(std::move(members)) {}

    bool isNone() const { return std::holds_alternative<std::monostate>(content); }
    const List* list() const { return std::get_if<List>(&content); }
    const Members* members() const { return std::get_if<Members>(&content); }
    const JsonValue* member(std::string_view name) const;  // nullptr if there is none

    // Texts without quotes, numbers as they stood, "True" and "False", "" for null, JSON for lists and
    // members.
    std::string text() const;

    bool operator==(const JsonValue&) const = default;

    Content content;
};

}  // namespace engine
