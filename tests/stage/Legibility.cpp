/*
 * Judges whether a shown label can be read, by the size of its print and its contrast with what
 * lies behind it. The size is measured relative to the UI root. The contrast is taken against the
 * label's outline or, failing that, against the theme frame that groundAt() finds beneath the
 * label's centre. Where the ground isn't a known frame, the contrast passes.
 */
#include "tests/stage/Legibility.h"

#include <cmath>
#include <fmt/format.h>
#include <map>

#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UIRoot.h"

namespace {

using engine::Object;
using engine::Widget;

constexpr float smallestPrint = 16, smallestNumber = 18;  // units of the design
constexpr float rounding = 0.3f;
constexpr float leastContrast = 3;

// What the theme's frames look like behind their labels.
const std::map<std::string, glm::vec3> grounds{
    {"button", {0.36f, 0.54f, 0.94f}},
    {"buttonGold", {0.98f, 0.73f, 0.29f}},
    {"buttonRed", {0.93f, 0.38f, 0.46f}},
    {"card", {0.27f, 0.33f, 0.6f}},
    {"panel", {0.17f, 0.21f, 0.43f}},
    {"input", {0.07f, 0.1f, 0.2f}},
    {"chosen", {0.19f, 0.22f, 0.45f}},
    {"barFill", {0.44f, 0.83f, 0.48f}},
    {"white", {1, 1, 1}},
};

// Scales the font by the label's height in the world over the root's: size 20 on an object shrunk
// to half counts as 10. Without a root the plain size is used.
float printSize(const engine::Label& label) {
    const engine::UIRoot* root = engine::UIRoot::of(label.object());
    if (!root) return label.shownFontSize();
    const auto heightOf = [](const Object& object) {
        return glm::length(object.toWorld({0, 1, 0}) - object.toWorld({0, 0, 0}));
    };
    return label.shownFontSize() * heightOf(*label.object()) / heightOf(*root->object());
}

// Prices, levels, counts: players decide by numbers.
float leastPrint(const engine::Label& label) {
    const bool hasNumber = label.shownText().find_first_of("0123456789") != std::string::npos;
    return hasNumber ? smallestNumber : smallestPrint;
}

float luminance(const glm::vec3& colour) {
    const auto linear = [](float part) {
        return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
    };
    return 0.2126f * linear(colour.r) + 0.7152f * linear(colour.g) + 0.0722f * linear(colour.b);
}

float contrast(const glm::vec3& a, const glm::vec3& b) {
    // The 0.05 keeps the ratio finite for black: white on black gives 1.05 / 0.05 = 21.
    const float first = luminance(a) + 0.05f, second = luminance(b) + 0.05f;
    return std::max(first, second) / std::min(first, second);
}

// Tuples compare from the left, so a widget's own depth decides only between panels of equal
// order. The widget must have a panel.
auto placeInOrder(const Widget& widget) {
    const engine::DrawOrder order = widget.panel()->drawOrder();
    return std::tuple(order.sortingLayer, order.sortingOrder, order.depth, widget.depth());
}

bool covers(const Widget& widget, const glm::vec3& point) {
    constexpr float opaque = 0.7f;
    const bool isPicture =
        dynamic_cast<const engine::Sprite*>(&widget) || dynamic_cast<const engine::Picture*>(&widget);
    return isPicture && widget.isActive() && widget.panel() && widget.visibleAlpha() > opaque &&
           widget.localRect().contains(glm::vec2(widget.object()->toLocal(point)));
}

bool isClippedAway(const engine::Label& label, const glm::vec3& point) {
    const engine::Panel& panel = *label.panel();
    return panel.clips && !panel.view().contains(glm::vec2(panel.object()->toLocal(point)));
}

// The frame of the theme that a label stands on; nullptr for anything else.
const engine::Sprite* groundOf(const engine::Label& label) {
    // Only the centre is looked at, so a label that straddles two frames is judged by the one
    // under its middle.
    const glm::vec3 centre = label.object()->toWorld(glm::vec3(label.localRect().centre(), 0));
    if (isClippedAway(label, centre)) return nullptr;
    const auto* sprite = dynamic_cast<const engine::Sprite*>(groundAt(centre, &label));
    return sprite && !sprite->atlas() && grounds.contains(sprite->spriteName()) ? sprite : nullptr;
}

float contrastOf(const engine::Label& label) {
    const glm::vec3 colour(label.colour());
    if (label.effect() == engine::TextEffect::Outline)
        return contrast(colour, glm::vec3(label.effectColour()));
    const engine::Sprite* ground = groundOf(label);
    // An unknown ground returns exactly the limit, which hardToRead() doesn't count as too little.
    if (!ground) return leastContrast;
    // The sprite's colour tints its frame, so the ground is the product of both; for "white" it is
    // the tint itself.
    return contrast(colour, grounds.at(ground->spriteName()) * glm::vec3(ground->colour()));
}

}  // namespace

// Keeps the highest widget in draw order that covers the point, and with `widget` given, none
// above that one. On equal order the later one found wins. Returns nullptr if nothing covers the
// point.
const Widget* groundAt(const glm::vec3& point, const Widget* widget) {
    const Widget* ground = nullptr;
    for (const Widget* other : engine::findAll<Widget>())
        if (covers(*other, point) && (!widget || placeInOrder(*other) <= placeInOrder(*widget)) &&
            (!ground || placeInOrder(*other) >= placeInOrder(*ground)))
            ground = other;
    return ground;
}

std::string hardToRead(const engine::Label& label) {
    const bool isTyped = !label.usesMarkup();  // by a player
    // Typed text is excused from the size limit but not from the contrast below.
    if (const float size = printSize(label); !isTyped && size < leastPrint(label) - rounding)
        return fmt::format("print of {:.1f}", size);
    const auto* button = label.object()->getAbove<engine::Button>();
    // A button that can't be used may look faded, so its label is excused from the contrast.
    const bool isOff = button && !button->isUsable();
    if (const float found = contrastOf(label); !isOff && found < leastContrast)
        return fmt::format("a contrast of {:.1f}", found);
    return {};
}
