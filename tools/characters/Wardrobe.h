#pragma once

#include <filesystem>
#include <map>

#include "tools/characters/Character.h"

namespace characters {

// SVG elements by "slot/picture".
using Layers = ByName<std::string>;

// The folder of characters, rigs and parts; dresses a character. Whatever is missing or unreadable is thrown
// as std::runtime_error.
class Wardrobe {
  public:
    explicit Wardrobe(std::filesystem::path folder);

    const std::map<std::string, Character>& cast() const { return characters; }
    const Rig& rigOf(const Character& character) const;

    Layers dress(const Character& character) const;
    std::string paint(std::string_view elements, const Character& character) const;  // fills in its colours
    std::string backdrop(const Character& character) const;                          // 100 by 100
    std::string scenery(const Character& character) const;

  private:
    std::string part(const std::string& name) const;

    std::filesystem::path folder;
    std::map<std::string, Character> characters;
    std::map<std::string, Rig> rigs;
};

}  // namespace characters
