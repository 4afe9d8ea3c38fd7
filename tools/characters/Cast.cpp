/*
 * Turns each character of a Wardrobe into files, kept in memory by their paths. A character is one
 * of three kinds, tested in this order: a scenery with guests in it, an event picture, or a card
 * with portrait, face and icons. Pictures are joined from SVG text and cut to the rig's boxes;
 * moving figures and layered icons are left to addFigure and addLayeredIcon. Card and event icons
 * are gathered over the whole cast first, because each atlas can be packed only when its last
 * sprite is known.
 */
#include "tools/characters/Cast.h"

#include <fmt/format.h>
#include <stdexcept>

#include "tools/characters/Figure.h"
#include "tools/characters/LayeredIcon.h"
#include "tools/characters/PackedAtlas.h"
#include "tools/characters/Svg.h"

namespace characters {

namespace {

constexpr float PORTRAIT_WIDTH = 320, FACE_WIDTH = 96, ICON_WIDTH = 128, ICON_PIXELS_PER_UNIT = 1.5f;

// Declared early because pictureOf and guestsOf call each other: a guest may bring guests of its
// own. The guest lists must therefore never lead back to the same character.
std::string pictureOf(const Character& character, const Wardrobe& wardrobe);

std::string guestsOf(const Character& character, const Wardrobe& wardrobe) {
    std::string guests;
    for (const auto& [who, at, size] : character.guests) {
        if (!wardrobe.cast().contains(who)) throw std::runtime_error("there is no guest " + who);
        guests += placed(pictureOf(wardrobe.cast().at(who), wardrobe), at[0], at[1], size);
    }
    return guests;
}

// The set-up pose. Guests stand before the first slot.
std::string pictureOf(const Character& character, const Wardrobe& wardrobe) {
    std::string guests = guestsOf(character, wardrobe), picture;
    const Layers layers = wardrobe.dress(character);
    for (const auto& [name, slot] : wardrobe.rigOf(character).skeleton.slots) {
        // A slot for whose shown picture the character wears nothing has no layer and is passed
        // over.
        if (const std::string* elements = layers.get(name + "/" + slot.shows)) picture += *elements;
        // The exchange empties guests on the first round, so they are painted once, over the first
        // slot and under all later ones. It runs even if the first slot has no layer.
        picture += std::exchange(guests, {});
    }
    return picture;
}

// The last closing tag is the end of the document, so the guests are painted over the whole
// scenery. They need inPartsLine here because they do not pass through svgOf, which would add it.
std::string withGuests(std::string scenery, const std::string& guests) {
    return scenery.insert(scenery.rfind("</svg>"), inPartsLine(guests));
}

// The sprites of each atlas, by its path. Lists of cards show no whole figures, so these stand apart.
using IconAtlases = ByName<ByName<std::string>>;

// The try block spans the whole body, so an error from any step gets the character's name in
// front.
void addCharacter(engine::MadeFiles& files, IconAtlases& icons, const std::string& name,
                  const Wardrobe& wardrobe) try {
    const Character& character = wardrobe.cast().at(name);
    if (!character.scenery.empty()) {
        files["bg/" + name + ".svg"] = withGuests(wardrobe.scenery(character), guestsOf(character, wardrobe));
        return;
    }
    const Rig& rig = wardrobe.rigOf(character);
    const std::string picture = pictureOf(character, wardrobe);
    // The backdrop is drawn 100 by 100, hence the division. With an icon box of -60, -200, 120,
    // 120 it is scaled by 1.2 and moved to -60, -200, which fills the box.
    const std::string backdrop =
        placed(wardrobe.backdrop(character), rig.icon[0], rig.icon[1], rig.icon[2] / 100);
    if (character.event.id != 0) {
        const std::string id = std::to_string(character.event.id);
        icons["event/sprite/icons"][id] = svgOf(backdrop + picture, rig.icon, ICON_WIDTH);
        if (character.event.moves)
            addFigure(files, "event/spine/" + id, character, Stature::Standing, wardrobe);
        else
            files["event/texture/" + id + ".svg"] = svgOf(picture, rig.whole, PORTRAIT_WIDTH);
        return;
    }
    icons["icons/cards"][name] = svgOf(backdrop + picture, rig.icon, ICON_WIDTH);
    icons["icons/figures"][name] = svgOf(picture, rig.figure, ICON_WIDTH);
    files["portraits/" + name + ".svg"] = svgOf(picture, rig.whole, PORTRAIT_WIDTH);
    files["faces/" + name + ".svg"] = svgOf(picture, rig.face, FACE_WIDTH);
    if (character.isAvatar()) {
        addLayeredIcon(files, "icons/" + name, character, wardrobe, rig.icon, backdrop);
        addLayeredIcon(files, "faces/" + name, character, wardrobe, rig.face, "");
    }
    // Without animations in the rig, the still pictures above are all that a card character gets.
    if (rig.skeleton.animations.empty()) return;
    addFigure(files, "fighters/" + name, character, Stature::Fighter, wardrobe);
    addFigure(files, "standing/" + name, character, Stature::Standing, wardrobe);
} catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("character {}: {}", name, error.what()));
}

}  // namespace

engine::MadeFiles makeBundleFiles(const std::filesystem::path& folder) {
    const Wardrobe wardrobe(folder);
    engine::MadeFiles files;
    IconAtlases icons;
    for (const auto& [name, character] : wardrobe.cast()) addCharacter(files, icons, name, wardrobe);
    for (const auto& [path, sprites] : icons) {
        engine::AtlasText atlas{.texture = {}, .pixelsPerUnit = ICON_PIXELS_PER_UNIT, .sprites = {}};
        // This enters just the name; the reader below supplies the SVG for it.
        for (const auto& [name, svg] : sprites) atlas.sprites[name];
        addAtlas(files, path, atlas,
                 [&](const std::string& name, const std::string&) { return sprites.at(name); });
    }
    return files;
}

engine::MadeFiles makeBuiltinFiles(const std::filesystem::path& folder) {
    const Wardrobe wardrobe(folder);
    engine::MadeFiles files;
    for (const auto& [name, character] : wardrobe.cast())
        if (character.isAvatar()) addFigure(files, "Figures/" + name, character, Stature::Standing, wardrobe);
    return files;
}

}  // namespace characters
