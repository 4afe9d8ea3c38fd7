#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Atlas.h"
#include "engine/draw/Material.h"

namespace engine {

// Where a bone stands in its parent.
struct BonePose {
    glm::vec2 at{0, 0};
    float turn = 0;  // degrees, against the clock
    glm::vec2 scale{1, 1};
};

struct BoneData {
    std::string name;
    int parent = -1;  // always an earlier one
    BonePose setUp;
    float lag = 0;  // above 0 it swings after the movements of its parent: hair, capes
};

// A place on a bone that shows one picture at a time. Later slots are drawn over earlier ones.
struct SlotData {
    std::string name;
    int bone = 0;
    glm::vec4 colour{1};
    int picture = -1;  // what it shows in the set-up pose, see SkeletonData::pictures
};

// A rectangle of the atlas as it lies on a bone.
struct Attachment {
    glm::vec2 min{0, 0}, max{0, 0};
    glm::vec2 uvMin{0, 0}, uvMax{0, 0};
};

// One look of a figure: what stands behind the pictures that slots and animations name.
struct Skin {
    explicit Skin(std::string name = "") : name(std::move(name)) {}

    void add(const Skin* other);  // its attachments replace those here; none is left out

    std::string name;
    Dictionary<int, Attachment> attachments;  // by picture
};

struct SkeletonEvent {
    float time = 0;
    std::string name;
    int integer = 0;
    float number = 0;
    std::string text;
    FIELDS(SkeletonEvent, void, time, name, (int, integer), (float, number), text)
};

struct SkeletonAnimation {
    enum class Moves { X, Y, Turn, ScaleX, ScaleY, Red, Green, Blue, Alpha, Picture };
    struct Key {
        float time, value;
    };
    // One number of a bone or slot over time. It eases from key to key; pictures change in steps.
    struct Channel {
        Moves moves;
        int target;
        std::vector<Key> keys;

        float at(float time) const;
    };

    std::string name;
    float duration = 0;
    std::vector<Channel> channels;
    std::vector<SkeletonEvent> events;  // in the order of their times
};

// What all figures of one kind share. SkeletonText.h describes its file.
class SkeletonData : public AssetBase {
  public:
    // nullptr, or -1, for an unknown name.
    const SkeletonAnimation* findAnimation(std::string_view name) const;
    const Skin* findSkin(std::string_view name) const;
    int findBone(std::string_view name) const;
    int findSlot(std::string_view name) const;

    float scale = 1;  // from the units of bones and atlas to those of the figure's object
    std::vector<BoneData> bones;
    std::vector<SlotData> slots;
    std::vector<std::string> pictures;  // "slot/name"; everything else counts them by their place here
    std::vector<Skin> skins;            // in file order; "default" shows where the chosen one has nothing
    std::vector<SkeletonAnimation> animations;
    std::shared_ptr<Material> material;  // with the texture of the atlas
};

}  // namespace engine
