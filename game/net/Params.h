#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/FunctionRef.h"
#include "engine/base/Json.h"

// The parameters of a command, in the order in which they were added: {{"id", 3}, {"uuid", list}}. Each value
// becomes JSON text at once, so whatever its owner does with it afterwards, a resend says the same.
class Params {
  public:
    struct Entry {
        template <class T>
        Entry(std::string key, const T& value) : key(std::move(key)),
                                                 json(JsonOf(value)) {}
        std::string key;
        std::string json;
    };

    Params() = default;
    Params(std::initializer_list<Entry> entries) : entries(entries) {}

    // A key that is already there keeps its place. Set replaces its value, Add leaves it.
    void Set(Entry entry);
    void Add(Entry entry);
    void AddAll(const Params& more);

    bool Contains(std::string_view key) const;
    std::string Text(std::string_view key) const;  // the value without quotes; "" if there is none

    std::string Json() const;
    std::string Json(engine::FunctionRef<bool(std::string_view key)> isLeftOut) const;

  private:
    template <class T>
    static std::string JsonOf(const T& value) {
        return engine::writeJson(value);
    }
    static std::string JsonOf(const char* text) { return engine::writeJson(std::string(text)); }
    static std::string JsonOf(const Params& inner) { return inner.Json(); }
    static std::string JsonOf(const std::optional<Params>& inner) { return inner ? inner->Json() : "null"; }

    std::vector<Entry> entries;
};
