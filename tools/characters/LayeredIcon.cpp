/*
 * Splits an avatar's head into separate pictures, so that hair and face can be combined without a
 * picture for each pair. Each hair gives a layer behind the face and one in front of it, and each
 * face gives one between them. The pictures and the template's children are made together by one
 * lambda, so their names agree. Two hairs and three faces make seven pictures and one template.
 */
#include "tools/characters/LayeredIcon.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "tools/characters/Svg.h"

namespace characters {

namespace {

// Twice the 96 at which the template shows a layer.
constexpr float LAYER_WIDTH = 192;

// The slots of a face lie between those of the hair, so a head is three layers.
enum class Stratum { Behind, Face, InFront };

// Takes the slots in the rig's painting order and keeps those of one stratum. Those before "head"
// are Behind, those from "head" up to "hairFront" are Face, and the rest are InFront. The rig must
// therefore list "head" before "hairFront".
std::string elementsIn(Stratum wanted, const Character& character, const Wardrobe& wardrobe) {
    const Layers layers = wardrobe.dress(character);
    std::string elements;
    Stratum stratum = Stratum::Behind;
    for (const auto& [name, slot] : wardrobe.rigOf(character).skeleton.slots) {
        if (name == "head") stratum = Stratum::Face;
        if (name == "hairFront") stratum = Stratum::InFront;
        const std::string* layer = layers.get(name + "/" + slot.shows);
        if (layer && stratum == wanted) elements += *layer;
    }
    return elements;
}

}  // namespace

void addLayeredIcon(engine::MadeFiles& files, const std::string& path, const Character& avatar,
                    const Wardrobe& wardrobe, const Box& view, const std::string& backdrop) {
    std::vector<std::string> names, children;
    const auto add = [&](const std::string& tag, Stratum stratum, const Character& character) {
        // The enum's order is the depth, and it is part of the file's name too.
        const int depth = static_cast<int>(stratum);
        const std::string name = fmt::format("{}_{}", tag, depth), picture = path + "_" + name;
        const std::string elements = elementsIn(stratum, character, wardrobe);
        // The backdrop belongs to the lowest layer alone; in a higher one it would cover what lies
        // beneath.
        files[picture + ".svg"] =
            svgOf(stratum == Stratum::Behind ? backdrop + elements : elements, view, LAYER_WIDTH);
        names.push_back('"' + name + '"');
        // Both layers of a hair carry the same tag: "Hair1_0" and "Hair1_2" are tagged "Hair1".
        // Every child starts inactive.
        children.push_back(
            fmt::format(R"({{"name": "{}", "active": false, "CharIconHelperTag": {{"Tag": "{}"}}, )"
                        R"("Picture": {{"texture": "{}", "width": 96, "height": 96, "depth": {}}}}})",
                        name, tag, picture, depth));
    };
    for (size_t i = 0; i < avatar.choices.hair.size(); ++i)
        for (const Stratum stratum : {Stratum::Behind, Stratum::InFront})
            add(fmt::format("Hair{}", i + 1), stratum, avatar.with("hair", avatar.choices.hair[i]));
    // The avatar keeps its usual hair here, which does not show, as only the face's slots are
    // taken.
    for (size_t i = 0; i < avatar.choices.face.size(); ++i)
        add(fmt::format("Face{}", i + 1), Stratum::Face, avatar.with("face", avatar.choices.face[i]));
    files[path + ".template"] =
        fmt::format(R"({{"name": "Layers", "CharIconHelper": {{"Tags": [{}]}}, "children": [{}]}})",
                    fmt::join(names, ", "), fmt::join(children, ", "));
}

}  // namespace characters
