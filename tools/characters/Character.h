#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/motion/skeleton/SkeletonText.h"

namespace characters {

template <class T>
using ByName = engine::Dictionary<std::string, T>;

// Left, top, width and height in the space that all parts share: the feet at (0, 0), y downwards.
using Box = std::array<float, 4>;

// A text of world/characters/cast; world/characters/README.md explains it.
struct Character {
    struct Guest {
        std::string who;
        std::array<float, 2> at{};
        float size = 1;
        FIELDS(Guest, void, who, at, size)
    };
    // What the player may choose for an avatar.
    struct Choices {
        int gender = 0;
        std::vector<std::string> hair, face;
        FIELDS(Choices, void, gender, hair, face)
    };

    // Somebody whom no card shows: stories name them by this id.
    struct EventPicture {
        int id = 0;
        bool moves = false;
        FIELDS(EventPicture, void, id, moves)
    };

    std::string rig = "person";
    ByName<std::string> parts;  // file by folder, later ones are painted over earlier ones
    std::vector<std::string> extras;
    ByName<std::string> colours;  // "#RRGGBB" by name
    std::string attack = "slash";
    float size = 1;
    std::vector<Guest> guests;
    std::string scenery;  // of bundles/bg: only a background, with the guests in it
    Choices choices;
    EventPicture event;
    FIELDS(Character, void, rig, parts, extras, colours, attack, size, guests, scenery, choices, event)

    bool isAvatar() const { return !choices.hair.empty(); }
    Character with(const std::string& folder, const std::string& part) const {
        Character other = *this;
        other.parts[folder] = part;
        return other;
    }
};

// A text of world/characters/rigs: what all characters of one build share.
struct Rig {
    Box whole{}, icon{}, figure{}, face{};  // what portraits, card icons, figure icons and battle icons show
    ByName<std::string> colours;            // unless the character says otherwise
    engine::SkeletonText skeleton;
    ByName<std::vector<std::string>> blends;  // further animations, each made of several of the skeleton's
    FIELDS(Rig, void, whole, icon, figure, face, colours, skeleton, blends)
};

}  // namespace characters
