#include "tools/characters/Cast.h"

#include <fmt/format.h>
#include <stdexcept>

#include "engine/draw/AtlasText.h"
#include "tools/characters/Figure.h"
#include "tools/characters/Svg.h"

namespace characters {

namespace {

constexpr float PORTRAIT_WIDTH = 320, FACE_WIDTH = 96, ICON_WIDTH = 128, ICON_PIXELS_PER_UNIT = 1.5f;

// The set-up pose. Guests stand before the first slot.
std::string pictureOf(const Character& character, const Wardrobe& wardrobe) {
    std::string guests, picture;
    for (const auto& [who, at, size] : character.guests) {
        if (!wardrobe.cast().contains(who)) throw std::runtime_error("there is no guest " + who);
        guests += placed(pictureOf(wardrobe.cast().at(who), wardrobe), at[0], at[1], size);
    }
    const Layers layers = wardrobe.dress(character);
    for (const auto& [name, slot] : wardrobe.rigOf(character).skeleton.slots) {
        if (const std::string* elements = layers.get(name + "/" + slot.shows)) picture += *elements;
        picture += std::exchange(guests, {});
    }
    return picture;
}

void addIconAtlas(engine::MadeFiles& files, const ByName<std::string>& icons) {
    engine::AtlasText atlas{.texture = "cards", .pixelsPerUnit = ICON_PIXELS_PER_UNIT, .sprites = {}};
    for (const auto& [name, svg] : icons) atlas.sprites[name];
    files["icons/cards.png"] = engine::writePng(engine::packSprites(
        atlas, [&](const std::string& name, const std::string&) { return icons.at(name); }));
    files["icons/cards.atlas"] = engine::writeJson(atlas);
}

void addCharacter(engine::MadeFiles& files, ByName<std::string>& icons, const std::string& name,
                  const Wardrobe& wardrobe) try {
    const Character& character = wardrobe.cast().at(name);
    const Rig& rig = wardrobe.rigOf(character);
    const std::string picture = pictureOf(character, wardrobe);
    const std::string backdrop =
        placed(wardrobe.backdrop(character), rig.icon[0], rig.icon[1], rig.icon[2] / 100);
    icons[name] = svgOf(backdrop + picture, rig.icon, ICON_WIDTH);
    icons[name + "_sd"] = svgOf(picture, rig.figure, ICON_WIDTH);
    files["portraits/" + name + ".svg"] = svgOf(picture, rig.whole, PORTRAIT_WIDTH);
    files["faces/" + name + ".svg"] = svgOf(picture, rig.face, FACE_WIDTH);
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
    ByName<std::string> icons;
    for (const auto& [name, character] : wardrobe.cast()) addCharacter(files, icons, name, wardrobe);
    addIconAtlas(files, icons);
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
