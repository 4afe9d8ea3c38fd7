/*
 * Builds the skeleton, atlas and picture sheet of one moving figure. addFigure copies the rig's
 * skeleton, adds the blended animations, and lets skinsOf dress the character once for each look.
 * Every layer goes through the Sheet, which gives equal pictures one sprite, and through onBone,
 * which turns its place in the figure into one relative to its bone. The sheet can be drawn only
 * after the last skin has been added, and the atlas written only after drawing, which fills in
 * where the sprites lie.
 */
#include "tools/characters/Figure.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <stdexcept>

#include "engine/draw/AtlasText.h"
#include "engine/draw/ShelfPacker.h"
#include "tools/characters/Svg.h"

using engine::SkeletonText;

namespace characters {

namespace {

struct Measures {
    float scale;  // a figure of 200 units is 2 high as a fighter and 7 standing
    float pixelsPerUnit;
    int sheetWidth;
};
// Pixels per unit apply to the parts' own units: a part 100 units wide takes 150 pixels of a
// fighter's sheet and 300 of a standing one's.
constexpr Measures FIGHTER{0.01f, 1.5f, 1024}, STANDING{0.035f, 3, 1536};

// The different pictures of one figure.
class Sheet {
  public:
    // Its sprite, and its middle in the figure, y upwards.
    SkeletonText::Picture add(const std::string& elements) {
        // Sprites are numbered from "0" in the order they first appear. Elements seen before keep
        // their number, so a layer that several skins share is drawn once.
        const std::string& sprite =
            sprites.try_emplace(elements, std::to_string(sprites.size())).first->second;
        const auto [left, top, width, height] = boundsOf(elements);
        // Bounds of -20, -100, 40, 60 have their middle at 0, 70: the y axis is turned round, and
        // half the height is taken off the top edge at 100.
        return {sprite, {left + width / 2, -top - height / 2}};
    }

    // Gives the SVG and notes in the atlas where each sprite lies.
    std::string draw(engine::AtlasText& atlas, int width) const {
        // Tallest first, so that sprites of like height share a shelf. The sort is stable, so
        // equal heights keep the dictionary's order.
        std::vector<std::pair<std::string, std::string>> sorted(sprites.begin(), sprites.end());
        std::ranges::stable_sort(sorted, std::greater(),
                                 [](const auto& one) { return boundsOf(one.first)[3]; });
        const float scale = atlas.pixelsPerUnit;
        engine::ShelfPacker packer({width, 4 * width});
        std::string all;
        float bottom = 0;
        for (const auto& [elements, sprite] : sorted) {
            const Box box = boundsOf(elements);
            // Measured sides are a multiple of 4 plus 6, or 2 for a blank picture, so at 1.5 or 3
            // pixels per unit they are whole and the cast to integers cuts nothing off: 46 units
            // give 69 pixels.
            const glm::vec2 size(box[2] * scale, box[3] * scale), at = packer.place(glm::ivec2(size)).value();
            atlas.sprites[sprite].at = {at.x, at.y, size.x, size.y};
            // Moves the corner of the box to the sprite's place. With a left edge of -20, a scale
            // of 1.5 and a place at 100, the shift is 130, and -20 * 1.5 + 130 is 100 again.
            all += placed(elements, at.x - box[0] * scale, at.y - box[1] * scale, scale);
            bottom = std::max(bottom, at.y + size.y);
        }
        // A multiple of this constant stays whole when svgOf divides by it, so the rounding there
        // cannot trim the lowest sprites.
        const float height = std::ceil(bottom / engine::SVG_PIXELS_PER_UNIT) * engine::SVG_PIXELS_PER_UNIT;
        return svgOf(all, {0, 0, static_cast<float>(width), height}, width / engine::SVG_PIXELS_PER_UNIT);
    }

  private:
    ByName<std::string> sprites;  // by their elements
};

// An empty picture hides what the other look has no counterpart for.
Layers changes(const Layers& from, const Layers& to) {
    // From {a: X, b: Y} to {a: Z} gives {a: Z, b: blank}. A layer that is the same in both is left
    // out.
    Layers changed;
    for (const auto& [name, elements] : from)
        if (!to.contains(name)) changed[name] = "";
    for (const auto& [name, elements] : to)
        if (!from.contains(name) || from.at(name) != elements) changed[name] = elements;
    return changed;
}

// Under the names by which the game asks for an avatar's looks.
ByName<Layers> skinsOf(const Character& character, Stature stature, const Wardrobe& wardrobe) {
    const Layers usual = wardrobe.dress(character);
    // "00" is a skin without pictures.
    ByName<Layers> skins{{"default", usual}, {"00", {}}};
    if (!character.isAvatar()) return skins;

    const auto& [gender, hair, face] = character.choices;
    const bool fights = stature == Stature::Fighter;
    // A fighter's skins carry the gender, such as "1_hair2"; a standing figure's are plain
    // "hair2". The numbers count from 1, though the choices are stored from 0.
    const std::string prefix = fights ? fmt::format("{}_", gender) : "";
    if (fights) skins[std::to_string(gender)];
    for (const auto& [kind, parts] : {std::pair("face", face), std::pair("hair", hair)})
        for (size_t i = 0; i < parts.size(); ++i)
            skins[fmt::format("{}{}{}", prefix, kind, i + 1)] =
                changes(usual, wardrobe.dress(character.with(kind, parts[i])));
    // Second names for the fighter's hair: with gender 0, "1000_f_2" is the same as "0_hair2". The
    // loop above must have made those skins first.
    for (size_t id = 1; fights && id <= hair.size(); ++id)
        skins[fmt::format("1000_{}_{}", gender == 0 ? "f" : "m", id)] =
            skins.at(fmt::format("{}hair{}", prefix, id));
    return skins;
}

// Rigs neither turn nor scale their bones in the set-up pose.
SkeletonText::Picture onBone(SkeletonText::Picture picture, const std::string& slot,
                             const SkeletonText& text) {
    // Each bone's place is relative to its parent, so the offsets are taken off all the way up to
    // the root. With a head 50 above a body that is 60 above the root, a picture at height 130
    // ends at 20.
    for (auto* bone = &text.bones.at(text.slots.at(slot).bone); bone; bone = text.bones.get(bone->parent))
        picture.at = {picture.at[0] - bone->at[0], picture.at[1] - bone->at[1]};
    return picture;
}

// Plays several animations of the rig as one. "ATTACK" is replaced by the attack that the
// character names, so one blend in the rig serves characters who strike differently.
SkeletonText::Animation blend(const std::vector<std::string>& names, const Rig& rig,
                              const Character& character) {
    SkeletonText::Animation whole;
    for (const std::string& name : names) {
        const auto* part = rig.skeleton.animations.get(name == "ATTACK" ? character.attack : name);
        if (!part) throw std::runtime_error("the rig has no animation " + name);
        // Where two animations move the same channel, the later one's keys replace the earlier
        // one's entirely. Events are all kept, in the order of the names, and the longest part
        // sets the duration.
        for (const auto& [channel, keys] : part->keys) whole.keys[channel] = keys;
        whole.events.insert(whole.events.end(), part->events.begin(), part->events.end());
        whole.duration = std::max(whole.duration, part->duration);
    }
    return whole;
}

}  // namespace

void addFigure(engine::MadeFiles& files, const std::string& path, const Character& character, Stature stature,
               const Wardrobe& wardrobe) {
    const Rig& rig = wardrobe.rigOf(character);
    const Measures& measures = stature == Stature::Fighter ? FIGHTER : STANDING;
    SkeletonText text = rig.skeleton;
    text.atlas = path.substr(path.rfind('/') + 1) + "_Atlas";
    // Only fighters grow beyond the usual size. A size of 1.5 gives 0.015 for the fighter but
    // still 0.035 standing; a size of 0.8 shrinks both, to 0.008 and 0.028.
    text.scale =
        measures.scale * (stature == Stature::Fighter ? character.size : std::min(character.size, 1.f));
    // Parts are looked up in the rig's own skeleton, not in this copy, so a blend cannot be made
    // of other blends.
    for (const auto& [name, parts] : rig.blends) text.animations[name] = blend(parts, rig, character);

    Sheet sheet;
    for (const auto& [skin, layers] : skinsOf(character, stature, wardrobe)) {
        // Creates the skin even if it has no layers, so the empty ones are written as well.
        auto& pictures = text.skins[skin];
        for (const auto& [name, elements] : layers)
            pictures[name] = onBone(sheet.add(elements), name.substr(0, name.find('/')), text);
    }
    engine::AtlasText atlas{.texture = text.atlas, .pixelsPerUnit = measures.pixelsPerUnit, .sprites = {}};
    files[path + "_Atlas.svg"] = sheet.draw(atlas, measures.sheetWidth);
    files[path + "_Atlas.atlas"] = engine::writeJson(atlas);
    files[path + "_SkeletonData.skeleton"] = engine::writeJson(text);
}

}  // namespace characters
