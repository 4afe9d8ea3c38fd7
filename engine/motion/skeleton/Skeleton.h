#pragma once

#include <memory>
#include <string>

#include "engine/motion/Moving.h"
#include "engine/motion/Tinted.h"
#include "engine/motion/skeleton/AnimationState.h"
#include "engine/motion/skeleton/SkeletonRenderer.h"

namespace engine {

// A figure of bones and pictures that plays animations, in game time:
//
//     "Skeleton": {"data": "fighters/bram_SkeletonData", "animation": "idle_f", "loop": true}
//
// It is drawn by the SkeletonRenderer of its object, which it adds if there is none.
class Skeleton : public Moving, public Tinted {
  public:
    bool loop = false;  // for setAnimation
    float timeScale = 1;
    bool usesRealTime = false;
    std::string startSkin;

    const AssetPtr<SkeletonData>& data() const { return shared; }
    void setData(AssetPtr<SkeletonData> data);  // pose and state begin anew

    // Both are there as soon as there is data, also on a hidden object; none without.
    SkeletonPose* pose();
    AnimationState* state();
    void setState(std::shared_ptr<AnimationState> state);

    // What plays on track 0, "" for nothing. Setting the same again lets it play on; an unknown name throws.
    std::string animation() const;
    void setAnimation(const std::string& name);

    void apply();  // shows the state now, without waiting for the next frame
    SkeletonRenderer& renderer();

    // The tint of the whole figure.
    glm::vec4 colour() const override { return tint; }
    void setColour(const glm::vec4& colour) override { tint = colour; }
    float alpha() const override { return tint.a; }
    void setAlpha(float alpha) override { tint.a = alpha; }

    void created() override { renderer(); }
    void enabled() override;
    void move() override;

  private:
    void prepare();
    void show(float seconds);

    AssetPtr<SkeletonData> shared;
    std::unique_ptr<SkeletonPose> figure;
    std::shared_ptr<AnimationState> playing;
    std::string startAnimation;
    glm::vec4 tint{1};

    FIELDS(Skeleton, Component, (data, shared), (skin, startSkin), (animation, startAnimation), loop,
           timeScale, usesRealTime, (colour, tint))
    ACTIONS(setAnimation)
};

// Puts a figure on an object, in place of the one it has.
Skeleton* addSkeleton(Object& object, AssetPtr<SkeletonData> data);

}  // namespace engine
