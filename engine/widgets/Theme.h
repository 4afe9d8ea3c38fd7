#pragma once

#include <glm/vec4.hpp>

#include "engine/base/Fields.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/TextLayout.h"

namespace engine {

// How widgets look that say nothing of it: the built-in resource "Theme". Its atlas holds these frames:
//     panel, button, input, bar, barFill, knob, toggle, toggleOn, white
// and some more that screens may use by name.
class Theme : public AssetBase {
  public:
    static const Theme& current();

    AssetPtr<Atlas> atlas;
    FontList fonts, boldFonts;  // none: those of the device

    glm::vec4 textColour{1, 1, 1, 1};
    glm::vec4 hintColour{1, 1, 1, 0.5f};  // of what stands in an empty input
    float fontSize = 28;
    TextEffect textEffect = TextEffect::None;
    glm::vec2 effectDistance{1, 1};
    glm::vec4 effectColour{0, 0, 0, 1};

    // Buttons are tinted by their state.
    glm::vec4 hoverColour{1, 1, 1, 1};
    glm::vec4 pressedColour{0.7f, 0.7f, 0.7f, 1};
    glm::vec4 disabledColour{0.5f, 0.5f, 0.5f, 1};

    glm::ivec2 buttonSize{240, 72};
    glm::ivec2 toggleSize{48, 48};
    glm::ivec2 inputSize{360, 64};
    glm::ivec2 barSize{360, 28};
    int knobSize = 44;

    FIELDS(Theme, void, atlas, fonts, boldFonts, textColour, hintColour, fontSize, textEffect, effectDistance,
           effectColour, hoverColour, pressedColour, disabledColour, buttonSize, toggleSize, inputSize,
           barSize, knobSize)
};

class Object;
class Widget;

// The object's widget; one that has none gets a frame of the theme.
Widget& dress(Object& object, std::string_view frame, glm::ivec2 size);

}  // namespace engine
