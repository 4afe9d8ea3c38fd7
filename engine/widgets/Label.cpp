/*
 * Lays out a text, works out its size and fills a mesh with its letters. Setters that change
 * something mark the measurement as old; the getters of size, shown text and layout, like fill(),
 * go through measure(), which does the work once until the next change. The results are mutable,
 * so that const getters can renew them.
 */
#include "engine/widgets/Label.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/widgets/Theme.h"

namespace engine {

namespace {

constexpr float SMALLEST_FONT = 8;
constexpr float LARGEST_FONT = 512;

// Rounded up, so that the box is not smaller than the text; an empty text still gets the smallest
// size.
glm::ivec2 rounded(glm::vec2 size) {
    return glm::max(glm::ivec2(glm::ceil(size)), glm::ivec2(Widget::SMALLEST));
}

// The largest size up to the style's own at which the text stays within the box.
TextLayout shrink(std::string_view text, TextStyle& style, glm::vec2 box) {
    // Goes down by six percent at a time, as from 20 to 18.8 and 17.67, and stops at SMALLEST_FONT
    // even if the text still does not fit. The size it ends with is left in `style` for the
    // caller.
    for (;; style.size = std::max(style.size * 0.94f, SMALLEST_FONT)) {
        TextLayout layout = layoutText(text, style, box.x);
        if ((layout.size.x <= box.x && layout.size.y <= box.y) || style.size <= SMALLEST_FONT) return layout;
    }
}

}  // namespace

Label::Label() {
    const Theme& theme = Theme::current();
    ownColour = theme.textColour;
    ownStyle.size = theme.fontSize;
    ownStyle.alignment = TextAlignment::Centre;
    ownStyle.effect = theme.textEffect;
    ownStyle.effectDistance = theme.effectDistance;
    ownStyle.effectColour = theme.effectColour;
}

void Label::textChanged() {
    isMeasured = false;
    changed();
}

void Label::setText(std::string text) {
    if (text == ownText) return;
    ownText = std::move(text);
    textChanged();
}

void Label::setFonts(FontList fonts) {
    setStyle(ownStyle.fonts, fonts);
}
void Label::setFontSize(float size) {
    // Put as a negation to catch NaN, too, for which any comparison is false; it also becomes
    // LARGEST_FONT.
    if (!(size <= LARGEST_FONT)) logError(fmt::format("No font has the size {}", size));
    setStyle(ownStyle.size, size <= LARGEST_FONT ? size : LARGEST_FONT);
}
void Label::setAlignment(TextAlignment alignment) {
    setStyle(ownStyle.alignment, alignment);
}
void Label::setEffect(TextEffect effect) {
    setStyle(ownStyle.effect, effect);
}
void Label::setEffectDistance(glm::vec2 distance) {
    setStyle(ownStyle.effectDistance, distance);
}
void Label::setEffectColour(const glm::vec4& colour) {
    setStyle(ownStyle.effectColour, colour);
}
void Label::setBold(bool bold) {
    setStyle(ownStyle.bold, bold);
}
void Label::setLetterSpacing(float spacing) {
    setStyle(ownStyle.letterSpacing, spacing);
}
void Label::setLineSpacing(float spacing) {
    setStyle(ownStyle.lineSpacing, spacing);
}
void Label::setFit(LabelFit fit) {
    setStyle(ownFit, fit);
}

glm::ivec2 Label::size() const {
    measure();
    return measured.size;
}

void Label::setSize(glm::ivec2 size) {
    // Line breaks and shrinking depend on the box.
    isMeasured = false;
    Widget::setSize(size);
}

const std::string& Label::shownText() const {
    measure();
    return measured.text;
}

const TextLayout& Label::layout() const {
    measure();
    return measured.layout;
}

PlainText Label::read(const glm::vec4& colour) const {
    if (hasMarkup) return readMarkup(ownText, colour);
    return {ownText, {{0, colour}}};
}

void Label::measure() const {
    if (isMeasured) return;
    isMeasured = true;
    // Only the text is used here, so any colour will do; fill() reads the real ones.
    measured.text = read(glm::vec4(1)).text;
    measured.style = ownStyle;
    const glm::vec2 box = ownSize;
    if (ownFit == LabelFit::Shrink) {
        measured.layout = shrink(measured.text, measured.style, box);
        measured.size = ownSize;
        return;
    }
    const bool isFixed = ownFit == LabelFit::FixedWidth;
    measured.layout = layoutText(measured.text, ownStyle, isFixed ? box.x : 0);
    measured.size = rounded({isFixed ? box.x : measured.layout.size.x, measured.layout.size.y});
}

float Label::shownFontSize() const {
    measure();
    return measured.style.size;
}

glm::vec2 Label::layoutOrigin() const {
    const Rect box = localRect();
    const float room = box.height() - layout().size.y;
    // The spare height is shared out by the pivot: a layout 40 high in a box of 100 starts at the
    // top, 30 below it or 60 below it for a top, centre or bottom pivot.
    return {box.min.x, box.max.y - room * (1 - partOf(pivot()).y)};
}

void Label::fill(WidgetMesh& mesh) {
    measure();
    // Alpha stays 1, because Panel multiplies the widget's alpha into the vertices and it would
    // count twice.
    const PlainText plain = read(glm::vec4(glm::vec3(colour()), 1));
    fillText(measured.layout, measured.style, plain.colours, layoutOrigin(), mesh.pixelsPerUnit,
             [&](const AssetPtr<Texture>& texture) -> Mesh& { return mesh.with(texture); });
}

}  // namespace engine
