#include "engine/base/Settings.h"

#include <charconv>
#include <simdjson.h>
#include <stdexcept>

namespace engine {

namespace {

constexpr auto defaultFile = "settings/default.json";

std::string plainText(simdjson::dom::element value) {
    if (value.is_string()) return std::string(value.get_string().value_unsafe());
    return value.is_null() ? "" : std::string(simdjson::minify(value));
}

void collect(simdjson::dom::object group, const std::string& prefix, Settings& into) {
    for (auto [name, value] : group) {
        const std::string fullName = prefix + std::string(name);
        if (value.is_object())
            collect(value.get_object().value_unsafe(), fullName + ".", into);
        else
            into.set(fullName, plainText(value));
    }
}

}  // namespace

void Settings::load(const std::filesystem::path& file) {
    simdjson::dom::parser parser;
    simdjson::dom::object content;
    if (const auto error = parser.load(file.string()).get(content))
        throw std::runtime_error("settings " + file.string() + ": " + simdjson::error_message(error));
    collect(content, "", *this);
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
    const std::string value = text(name);
    int number = 0;
    const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
    const bool whole = error == std::errc() && end == value.data() + value.size();
    return whole ? number : otherwise;
}

bool Settings::flag(std::string_view name, bool otherwise) const {
    const std::string value = text(name);
    return value.empty() ? otherwise : value == "true" || value == "1";
}

Settings& settings() {
    static Settings ofThisRun = [] {
        Settings loaded;
        loaded.load(programFolder() / defaultFile);
        return loaded;
    }();
    return ofThisRun;
}

std::filesystem::path programFolder() {
    const auto own = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    for (auto folder = own; folder != folder.parent_path(); folder = folder.parent_path())
        if (std::filesystem::exists(folder / defaultFile)) return folder;
    return own;
}

}  // namespace engine
