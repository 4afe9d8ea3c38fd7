#pragma once

#include <string>

#include "engine/base/Fields.h"
#include "engine/scene/Object.h"

namespace engine {
class Skeleton;
class TrackEntry;
struct SkeletonEvent;
}  // namespace engine

// A large animated scene of a story, of which at most one is shown. Its animation plays sounds and effects.
class SkeletalScene : public engine::Referable {
  public:
    // -- Set by the template --
    engine::Ref<engine::Object> SpineRoot, SpineRootPrefab;
    int spineOrder = 232;

    void Begin(engine::Object& ownGround) { ground = &ownGround; }
    void Show(const std::string& path);
    // Repeats it, and tells its length in seconds; 0 if there is no such animation.
    float Play(const std::string& animation);
    void ClearSpineCG();

  private:
    engine::Object* DuplicateSpineRoot();
    void HandleEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event);

    engine::Ref<engine::Object> ground;  // on which its effects play
    engine::Ref<engine::Skeleton> spineObject;

    FIELDS(SkeletalScene, void, SpineRoot, SpineRootPrefab, spineOrder)
};
