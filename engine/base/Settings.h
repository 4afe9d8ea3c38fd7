#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace engine {

// The values that differ from one deployment or device to the next: addresses, keys, device facts. They stand
// in one JSON file, settings/default.json; another file may lay its values over them, and tests set single
// ones. A value inside a group is named "group.value"; a list is kept as its JSON text.
class Settings {
  public:
    // Lays the values of a file over the present ones. Throws if the file can't be read.
    void load(const std::filesystem::path& file);
    void set(std::string_view name, std::string_view value);

    bool has(std::string_view name) const;
    std::string text(std::string_view name, std::string_view otherwise = "") const;
    int integer(std::string_view name, int otherwise = 0) const;
    bool flag(std::string_view name, bool otherwise = false) const;

  private:
    std::map<std::string, std::string, std::less<>> values;
};

// The settings of this run. The first call reads settings/default.json.
Settings& settings();

// The folder that holds settings/default.json: the program's own or the nearest above it. Relative folders in
// the settings start here.
std::filesystem::path programFolder();

}  // namespace engine
