/*
 * Keeps one figure's bones, slots and skin and turns them into a mesh. `setSkin` lays out the
 * attachments by picture number, `place` works out the axes of the bones from their poses, and
 * `addTo` builds a rectangle for each visible slot from both. Changed bone poses therefore show up
 * in the mesh only after another `place`.
 */
#include "engine/motion/skeleton/SkeletonPose.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>
#include <stdexcept>

namespace engine {

namespace {

constexpr float STIFFNESS = 70, DAMPING = 7;
constexpr float WIDEST_SWING = 30;        // degrees
constexpr float DEGREES_PER_UNIT = 0.8f;  // that a sideways move of the parent swings it
constexpr float LONGEST_STEP = 1.f / 20;  // a longer one would make the spring overshoot without end

}  // namespace

// Members are built in the order of their declaration: `bones` and `slots` read their sizes before
// `data` is moved away, and `swings` takes its own from `bones`.
SkeletonPose::SkeletonPose(AssetPtr<SkeletonData> data)
    : bones(data->bones.size()),
      slots(data->slots.size()),
      shared(std::move(data)),
      swings(bones.size()) {
    setSkin(Skin());
    setToSetUpPose();
    setLagMix(1);
    place();
}

void SkeletonPose::setSkin(Skin skin) {
    worn = std::move(skin);
    Skin whole;
    // The default goes in first, so that the worn skin replaces it where both have a picture.
    whole.add(shared->findSkin("default"));
    whole.add(&worn);
    // One place for each known picture, empty where neither skin has it, so `shownIn` can go by
    // number.
    attachments.assign(shared->pictures.size(), std::nullopt);
    for (const auto& [picture, attachment] : whole.attachments)
        if (picture >= 0 && picture < std::ssize(attachments)) attachments[picture] = attachment;
}

void SkeletonPose::setSkin(std::string_view name) {
    const Skin* skin = shared->findSkin(name);
    if (!skin) throw std::invalid_argument("Skin not found: " + std::string(name));
    setSkin(*skin);
}

const Attachment* SkeletonPose::shownIn(int slot) const {
    const int picture = slots[slot].picture;
    return picture >= 0 && attachments[picture] ? &*attachments[picture] : nullptr;
}

void SkeletonPose::setSlotsToSetUpPose() {
    for (size_t i = 0; i < slots.size(); ++i) slots[i] = {shared->slots[i].colour, shared->slots[i].picture};
}

void SkeletonPose::setToSetUpPose() {
    for (size_t i = 0; i < bones.size(); ++i) bones[i].pose = shared->bones[i].setUp;
    setSlotsToSetUpPose();
}

void SkeletonPose::setLagMix(float mix) {
    for (size_t i = 0; i < bones.size(); ++i) bones[i].lagMix = shared->bones[i].lag * mix;
}

float SkeletonPose::Swing::follow(float newLead, float seconds) {
    // The bone stays behind, so its angle goes against the lead. The remainder takes the short way
    // round: from 179 to -179 degrees is a move of 2, not -358. The first call has no earlier lead
    // and counts as no move.
    angle -= std::remainder(newLead - lead.value_or(newLead), 360.f);
    lead = newLead;
    seconds = std::min(seconds, LONGEST_STEP);
    // The speed changes first and then moves the angle. From -10 at rest, a step of 0.02 gives a
    // speed of 14 and an angle of -9.72.
    speed -= (angle * STIFFNESS + speed * DAMPING) * seconds;
    return angle = std::clamp(angle + speed * seconds, -WIDEST_SWING, WIDEST_SWING);
}

void SkeletonPose::place(float seconds) {
    static const Bone figure;
    const std::vector<BoneData>& described = shared->bones;
    // A single pass is enough because parents come before their children; a bone without one
    // stands in the unmoved axes of `figure`.
    for (size_t i = 0; i < bones.size(); ++i) {
        Bone& bone = bones[i];
        const Bone& parent = described[i].parent < 0 ? figure : bones[described[i].parent];
        bone.origin = parent.origin + parent.right * bone.pose.at.x + parent.up * bone.pose.at.y;

        float turn = bone.pose.turn;
        if (bone.lagMix != 0) {
            const float parentTurn = glm::degrees(std::atan2(parent.right.y, parent.right.x));
            // The origin is already the new one here, so sideways travel counts as well: 10 units
            // to the right add 8 degrees to the lead.
            turn += bone.lagMix * swings[i].follow(parentTurn + bone.origin.x * DEGREES_PER_UNIT, seconds);
        }
        const float cosine = std::cos(glm::radians(turn)), sine = std::sin(glm::radians(turn));
        // The scale goes into the axes, so children inherit it together with the turn.
        bone.right = (parent.right * cosine + parent.up * sine) * bone.pose.scale.x;
        bone.up = (parent.up * cosine - parent.right * sine) * bone.pose.scale.y;
    }
}

void SkeletonPose::addTo(Mesh& mesh) const {
    const float scale = shared->scale;
    for (int i = 0; i < std::ssize(slots); ++i) {
        const Attachment* shown = shownIn(i);
        if (!shown || slots[i].colour.a <= 0) continue;
        const Bone& bone = bones[shared->slots[i].bone];
        // Colours may be brighter than white, but nothing is more than opaque.
        const glm::vec4 colour(glm::vec3(slots[i].colour), std::min(slots[i].colour.a, 1.f));
        const auto corner = [&](float x, float y, float u, float v) {
            return Vertex{{(bone.origin + bone.right * x + bone.up * y) * scale, 0}, {u, v}, colour};
        };
        const auto& [min, max, uvMin, uvMax] = *shown;
        mesh.addQuad(corner(min.x, min.y, uvMin.x, uvMin.y), corner(min.x, max.y, uvMin.x, uvMax.y),
                     corner(max.x, max.y, uvMax.x, uvMax.y), corner(max.x, min.y, uvMax.x, uvMin.y));
    }
}

}  // namespace engine
