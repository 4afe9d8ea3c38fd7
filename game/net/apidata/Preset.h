#pragma once

#include <string>

#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"

// A saved arrangement of equipment.
class Preset {
  public:
    int id = 0;
    std::string name;
    engine::Dictionary<std::string, std::string> reference;  // what stands in each weapon slot

    Preset() = default;
    explicit Preset(int id);  // an empty one under its default name

    // Under which replies list it.
    static std::string GetKey(int id) { return "id_" + std::to_string(id); }

    FIELDS(Preset, void, id, name, reference)
};
