/*
 * Turns a row's whole-number channels into the float colour that drawing code takes, and looks it
 * up by id.
 */
#pragma once

#include <glm/vec4.hpp>

#include "game/masterdata/MasterTable.h"

class ColorSettingInformation {
  public:
    int id = 0;
    int red = 0, green = 0, blue = 0;  // 0 to 255

    // The 255 in the last place becomes an alpha of 1, so a found colour is opaque: 255, 0, 51
    // give (1, 0, 0.2, 1).
    glm::vec4 color() const { return glm::vec4(red, green, blue, 255) / 255.0f; }

    FIELDS(ColorSettingInformation, void, id, red, green, blue)
};

// The colours of guild flags.
class ColorSettingData : public MasterTable<ColorSettingData, ColorSettingInformation> {
  public:
    static constexpr auto fileName = "ColorSetting.json";
    static constexpr auto missingRow = "Missing ColorSettingData Information, id({0})";

    // Transparent without a row.
    static glm::vec4 GetFlagColor(int id) {
        const Row<Information> row = GetDataInfo(id);
        return row ? row->color() : glm::vec4(0);
    }
};
