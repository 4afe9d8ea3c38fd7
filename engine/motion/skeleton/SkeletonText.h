#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/motion/skeleton/SkeletonData.h"

namespace engine {

// The text of a skeleton, a file with the ending "skeleton":
//
//     {"atlas": "knight", "scale": 0.01,
//      "bones": {"root": {}, "head": {"parent": "root", "at": [0, 80]},
//                "plume": {"parent": "head", "lag": 1}},
//      "slots": {"eyes": {"bone": "head", "shows": "open"}},
//      "skins": {"default": {"eyes/open": {"sprite": "eyes", "at": [0, 30]},
//                            "eyes/shut": {"sprite": "lids"}}},
//      "animations": {"nod": {"keys": {"head.turn": [[0, 0], [0.2, -10], [0.4, 0]],
//                                      "eyes.shows": [[0, "open"], [0.2, "shut"]]},
//                             "events": [{"time": 0.2, "name": "SFX", "text": "nod"}]}}}
//
// The atlas lies beside the text; `at` of a picture is its middle on the bone. Keys move "x", "y" and "turn"
// of a bone away from its set-up pose and multiply its "scaleX" and "scaleY"; of a slot they set "red",
// "green", "blue", "alpha" and "shows", where "" is nothing.
struct SkeletonText {
    struct Bone {
        std::string parent;
        std::array<float, 2> at{0, 0};
        float turn = 0;
        std::array<float, 2> scale{1, 1};
        float lag = 0;
        FIELDS(Bone, void, parent, at, turn, scale, lag)
    };
    struct Slot {
        std::string bone;
        std::string shows;
        std::array<float, 4> colour{1, 1, 1, 1};
        FIELDS(Slot, void, bone, shows, colour)
    };
    struct Picture {
        std::string sprite;
        std::array<float, 2> at{0, 0};
        FIELDS(Picture, void, sprite, at)
    };
    using Keys = std::vector<std::array<JsonValue, 2>>;
    struct Animation {
        float duration = 0;  // without one the last key or event ends it
        Dictionary<std::string, Keys> keys;
        std::vector<SkeletonEvent> events;
        FIELDS(Animation, void, duration, keys, events)
    };

    std::string atlas;
    float scale = 1;
    Dictionary<std::string, Bone> bones;
    Dictionary<std::string, Slot> slots;
    Dictionary<std::string, Dictionary<std::string, Picture>> skins;
    Dictionary<std::string, Animation> animations;
    FIELDS(SkeletonText, void, atlas, scale, bones, slots, skins, animations)
};

// Throws std::runtime_error at the first thing that the text names and does not have.
std::shared_ptr<SkeletonData> makeSkeletonData(const SkeletonText& text, const Atlas& atlas);

}  // namespace engine
