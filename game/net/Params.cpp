/*
 * Keeps a command's parameters as an ordered list with one entry for each key that Set or Add
 * brings in, and joins them into a JSON object.
 */
#include "game/net/Params.h"

#include <algorithm>

void Params::Set(Entry entry) {
    const auto old = std::ranges::find(entries, entry.key, &Entry::key);
    if (old == entries.end())
        entries.push_back(std::move(entry));
    else
        *old = std::move(entry);
}

void Params::Add(Entry entry) {
    if (!Contains(entry.key)) entries.push_back(std::move(entry));
}

// On a shared key the value already here wins, since Add skips it.
void Params::AddAll(const Params& more) {
    for (const Entry& entry : more.entries) Add(entry);
}

bool Params::Contains(std::string_view key) const {
    return std::ranges::find(entries, key, &Entry::key) != entries.end();
}

std::string Params::Text(std::string_view key) const {
    const auto entry = std::ranges::find(entries, key, &Entry::key);
    engine::JsonValue value;
    if (entry != entries.end()) engine::readJson(entry->json, value);
    return value.text();
}

std::string Params::Json() const {
    return Json([](std::string_view) { return false; });
}

std::string Params::Json(engine::FunctionRef<bool(std::string_view key)> isLeftOut) const {
    std::string text = "{";
    for (const auto& [key, json] : entries) {
        if (isLeftOut(key)) continue;
        // Tests the text and not the position, so leaving out the first entry doesn't put a comma
        // after the brace.
        if (text.size() > 1) text += ',';
        // The value is JSON text already; writing it through writeJson again would turn it into a
        // quoted string.
        text.append(engine::writeJson(key)).append(":").append(json);
    }
    return text + '}';
}
