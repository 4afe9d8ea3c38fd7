#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Mesh.h"
#include "engine/motion/skeleton/SkeletonData.h"

namespace engine {

// One figure as it stands now: its bones, slots and skin. Animations write to it.
class SkeletonPose {
  public:
    struct Bone {
        BonePose pose;
        float lagMix = 0;  // 0 holds a lagging bone still

        // Its axes and its place in the figure, as of the last `place`.
        glm::vec2 right{1, 0}, up{0, 1}, origin{0, 0};
    };
    struct Slot {
        glm::vec4 colour{1};
        int picture = -1;
    };

    explicit SkeletonPose(AssetPtr<SkeletonData> data);

    const SkeletonData& data() const { return *shared; }
    std::vector<Bone> bones;  // in the order of the data
    std::vector<Slot> slots;

    const Skin& skin() const { return worn; }
    void setSkin(Skin skin);
    void setSkin(std::string_view name);        // an unknown one throws std::invalid_argument
    const Attachment* shownIn(int slot) const;  // nullptr for nothing

    void setSlotsToSetUpPose();
    void setToSetUpPose();
    void setLagMix(float mix);  // of all lagging bones

    // Works out where the bones stand in the figure; lagging ones swing on for so many seconds.
    void place(float seconds = 0);
    void addTo(Mesh& mesh) const;

  private:
    // The angle by which a lagging bone trails behind, as a damped spring.
    struct Swing {
        float angle = 0, speed = 0;
        std::optional<float> lead;  // what it followed in the last step

        float follow(float newLead, float seconds);
    };

    AssetPtr<SkeletonData> shared;
    Skin worn;
    std::vector<std::optional<Attachment>> attachments;  // by picture: of the skin, else of the default one
    std::vector<Swing> swings;                           // by bone
};

}  // namespace engine
