#pragma once

#include <string>

#include "engine/draw/TextLayout.h"
#include "engine/widgets/Markup.h"
#include "engine/widgets/Widget.h"

namespace engine {

// How text and size get along.
enum class LabelFit {
    Free,        // width and height follow the text
    FixedWidth,  // lines break at the width, and the height follows
    Shrink       // both are fixed; a text that is too long gets smaller
};
ENUM_NAMES(LabelFit, Free, FixedWidth, Shrink)

// A text, in the theme's font, size and colour unless it is told otherwise. "[RRGGBB]" starts a colour in it
// and "[-]" returns to the one before.
class Label : public Widget {
  public:
    Label();

    const std::string& text() const { return ownText; }  // with its mark-up
    void setText(std::string text);

    bool usesMarkup() const { return hasMarkup; }  // off for what a player is writing
    void setUsesMarkup(bool uses) { setStyle(hasMarkup, uses); }

    FontList fonts() const { return ownStyle.fonts; }
    void setFonts(FontList fonts);
    float fontSize() const { return ownStyle.size; }
    void setFontSize(float size);

    TextAlignment alignment() const { return ownStyle.alignment; }
    void setAlignment(TextAlignment alignment);
    TextEffect effect() const { return ownStyle.effect; }
    void setEffect(TextEffect effect);
    glm::vec2 effectDistance() const { return ownStyle.effectDistance; }
    void setEffectDistance(glm::vec2 distance);
    glm::vec4 effectColour() const { return ownStyle.effectColour; }
    void setEffectColour(const glm::vec4& colour);
    bool isBold() const { return ownStyle.bold; }
    void setBold(bool bold);
    float letterSpacing() const { return ownStyle.letterSpacing; }
    void setLetterSpacing(float spacing);
    float lineSpacing() const { return ownStyle.lineSpacing; }
    void setLineSpacing(float spacing);

    LabelFit fit() const { return ownFit; }
    void setFit(LabelFit fit);
    glm::ivec2 size() const override;  // measures the present text
    void setSize(glm::ivec2 size) override;

    // What stands on the screen, without mark-up, and where its letters are.
    const std::string& shownText() const;
    const TextLayout& layout() const;
    float shownFontSize() const;     // less than fontSize once it has shrunk
    glm::vec2 layoutOrigin() const;  // top left corner of the layout in the object's space

  protected:
    void fill(WidgetMesh& mesh) override;

  private:
    template <class T>
    void setStyle(T& field, const T& value) {
        if (field == value) return;
        field = value;
        textChanged();
    }
    void textChanged();
    PlainText read(const glm::vec4& colour) const;
    void measure() const;

    std::string ownText;
    TextStyle ownStyle;
    LabelFit ownFit = LabelFit::Free;
    bool hasMarkup = true;

    struct Measured {
        std::string text;  // without mark-up
        TextStyle style;
        TextLayout layout;
        glm::ivec2 size{0, 0};
    };
    mutable Measured measured;
    mutable bool isMeasured = false;

    FIELDS(Label, Widget, (text, text, setText), (usesMarkup, usesMarkup, setUsesMarkup),
           (fonts, fonts, setFonts), (fontSize, fontSize, setFontSize), (alignment, alignment, setAlignment),
           (effect, effect, setEffect), (effectDistance, effectDistance, setEffectDistance),
           (effectColour, effectColour, setEffectColour), (bold, isBold, setBold),
           (letterSpacing, letterSpacing, setLetterSpacing), (lineSpacing, lineSpacing, setLineSpacing),
           (fit, fit, setFit))
};

}  // namespace engine
