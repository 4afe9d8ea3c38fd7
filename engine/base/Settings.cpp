/*
 * Flattens a JSON file into one map of texts, which the getters parse anew at each call. A file
 * loaded later replaces values of the same name and leaves the rest.
 */
#include "engine/base/Settings.h"

#include <stdexcept>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"

namespace engine {

namespace {

constexpr auto defaultFile = "settings/default.json";

// {"a": {"b": 1}} gives "a.b"; an empty group leaves no entry.
void collect(const JsonValue::Members& group, const std::string& prefix, Settings& into) {
    for (const auto& [name, value] : group) {
        if (const auto* members = value.members())
            collect(*members, prefix + name + ".", into);
        else
            into.set(prefix + name, value.text());
    }
}

}  // namespace

void Settings::load(const std::filesystem::path& file) {
    JsonValue content;
    const auto text = readText(file);
    const JsonResult result = readJson(text.value_or(""), content);
    // Thrown before anything is collected, so a refused file leaves the present values untouched.
    if (!text || !content.members())
        throw std::runtime_error("no settings in " + file.string() + ": " + result.message);
    collect(*content.members(), "", *this);
}

void Settings::set(std::string_view name, std::string_view value) {
    values.insert_or_assign(std::string(name), std::string(value));
}

bool Settings::has(std::string_view name) const {
    return values.contains(name);
}

std::string Settings::text(std::string_view name, std::string_view otherwise) const {
    const auto found = values.find(name);
    return found == values.end() ? std::string(otherwise) : found->second;
}

int Settings::integer(std::string_view name, int otherwise) const {
    return parseInt(text(name)).value_or(otherwise);
}

// Only a missing or empty value gives `otherwise`; "1" or "yes" counts as false, "TRUE" as true.
bool Settings::flag(std::string_view name, bool otherwise) const {
    const std::string value = toLowerAscii(text(name));
    return value.empty() ? otherwise : value == "true";
}

Settings& settings() {
    // Loaded once, even if threads call together; if loading throws, the next call tries again.
    static Settings ofThisRun = [] {
        Settings loaded;
        loaded.load(programFolder() / defaultFile);
        return loaded;
    }();
    return ofThisRun;
}

std::filesystem::path programFolder() {
    const auto own = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    // The root is its own parent, which ends the walk.
    for (auto folder = own; folder != folder.parent_path(); folder = folder.parent_path())
        if (std::filesystem::exists(folder / defaultFile)) return folder;
    return own;
}

}  // namespace engine
