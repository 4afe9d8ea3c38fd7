/*
 * Reads the cast and the rigs once, when constructed, and the parts from disk whenever a character
 * is dressed. A part's text is first painted, which replaces colour names in braces by values, and
 * then cut into layers by its groups. Layers of the same name from several parts are joined in
 * painting order. The result is checked against the slots of the character's rig.
 */
#include "tools/characters/Wardrobe.h"

#include <fmt/format.h>
#include <glm/common.hpp>
#include <stdexcept>

#include "engine/base/Colour.h"
#include "engine/base/Files.h"

namespace fs = std::filesystem;

namespace characters {

namespace {

// A layer begins at each group whose first attribute is an id, so groups inside a layer must not
// begin that way.
constexpr std::string_view LAYER = "<g id=\"";

// Names each entry after its file without the ending. The map sorts them, so the order in which
// the folder is listed has no effect.
template <class T>
std::map<std::string, T> readAll(const fs::path& folder) {
    std::map<std::string, T> all;
    for (const auto& entry : fs::directory_iterator(folder)) {
        if (entry.path().extension() != ".json") continue;
        const auto result =
            engine::readJson(engine::readText(entry.path()).value(), all[entry.path().stem()]);
        if (!result.hasValue()) throw std::runtime_error(entry.path().string() + ": " + result.message);
    }
    return all;
}

// Shadows lean towards violet and lights towards warm white, as a painter would mix them.
glm::vec4 shaded(const glm::vec4& colour, std::string_view shade) {
    if (shade.empty()) return colour;
    // Goes 45 hundredths of the way to the light: a channel of 0.5 becomes 0.725 in red.
    if (shade == "light") return glm::mix(colour, glm::vec4(1, 0.99f, 0.93f, 1), 0.45f);
    if (shade == "dark") return colour * glm::vec4(0.82f, 0.73f, 0.8f, 1);
    // The added part keeps even black from giving a pure black line: it gives 0.05, 0.03, 0.09,
    // and white gives 0.47, 0.31, 0.42.
    if (shade == "line")
        return colour * glm::vec4(0.42f, 0.28f, 0.33f, 1) + glm::vec4(0.05f, 0.03f, 0.09f, 0);
    throw std::runtime_error("there is no shade " + std::string(shade));
}

void addLayers(std::string_view svg, Layers& layers) {
    for (size_t start = svg.find(LAYER); start != std::string_view::npos;) {
        const size_t next = svg.find(LAYER, start + 1), nameStart = start + LAYER.size();
        std::string name(svg.substr(nameStart, svg.find('"', nameStart) - nameStart));
        // A group "hair" becomes "hair/main", while "eyes/closed" stays as it is, so every layer
        // has a slot and a picture.
        if (name.find('/') == std::string::npos) name += "/main";
        // A layer ends where the next begins, the last one at the closing tag. Appending paints
        // later parts over earlier ones in the same layer.
        layers[name] += svg.substr(start, std::min(next, svg.rfind("</svg>")) - start);
        start = next;
    }
}

}  // namespace

// The members are initialised in the order of their declaration, so folder must stay declared
// first: the other two read from it, as the argument has been moved away.
Wardrobe::Wardrobe(fs::path from)
    : folder(std::move(from)),
      characters(readAll<Character>(folder / "cast")),
      rigs(readAll<Rig>(folder / "rigs")) {}

const Rig& Wardrobe::rigOf(const Character& character) const {
    const auto found = rigs.find(character.rig);
    if (found == rigs.end()) throw std::runtime_error("there is no rig " + character.rig);
    return found->second;
}

std::string Wardrobe::part(const std::string& name) const {
    auto text = engine::readText(folder / "parts" / (name + ".svg"));
    if (!text) throw std::runtime_error("there is no part " + name);
    return std::move(*text);
}

// Every opening brace counts as the start of a colour, so parts cannot contain braces for anything
// else. The character's own colours go before the rig's.
std::string Wardrobe::paint(std::string_view elements, const Character& character) const {
    std::string painted;
    for (size_t open; (open = elements.find('{')) != std::string_view::npos;) {
        const size_t close = elements.find('}', open);
        if (close == std::string_view::npos) throw std::runtime_error("a colour's name has no end");
        const std::string_view word = elements.substr(open + 1, close - open - 1);
        const std::string_view name = word.substr(0, word.find('.'));
        const std::string* text = character.colours.get(name);
        if (!text) text = rigOf(character).colours.get(name);
        const auto colour =
            text && text->starts_with('#') ? engine::parseColour(text->substr(1)) : std::nullopt;
        if (!colour) throw std::runtime_error("there is no colour " + std::string(name));

        // For "skin.dark" the shade starts at 5; for plain "skin" the minimum keeps it at the end,
        // 4, where substr gives nothing instead of throwing. Adding a half rounds to the nearest
        // byte: a white skin in "dark" becomes #d1bacc.
        const glm::ivec4 bytes(shaded(*colour, word.substr(std::min(name.size() + 1, word.size()))) * 255.f +
                               0.5f);
        painted += fmt::format("{}#{:02x}{:02x}{:02x}", elements.substr(0, open), bytes.r, bytes.g, bytes.b);
        elements.remove_prefix(close + 1);
    }
    return painted += elements;
}

Layers Wardrobe::dress(const Character& character) const {
    Layers layers;
    for (const auto& [kind, name] : character.parts)
        addLayers(paint(part(kind + "/" + name), character), layers);
    for (const std::string& name : character.extras)
        addLayers(paint(part("extras/" + name), character), layers);
    // Drawing goes by the rig's slots, so a layer without one would silently never appear.
    for (const auto& [name, elements] : layers)
        if (!rigOf(character).skeleton.slots.contains(name.substr(0, name.find('/'))))
            throw std::runtime_error("the rig has no slot for " + name);
    return layers;
}

std::string Wardrobe::backdrop(const Character& character) const {
    Layers layers;
    addLayers(paint(part("backdrop"), character), layers);
    // The file must hold a group named "backdrop". It does not pass through dress, so the rig
    // needs no slot for it.
    return layers.at("backdrop/main");
}

std::string Wardrobe::scenery(const Character& character) const {
    // Found beside the characters' folder, not in it. The text is returned unpainted.
    auto text = engine::readText(folder.parent_path() / "bundles/bg" / (character.scenery + ".svg"));
    if (!text) throw std::runtime_error("there is no scenery " + character.scenery);
    return std::move(*text);
}

}  // namespace characters
