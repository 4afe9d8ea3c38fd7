// Components that fit what is placed in a scene to the edition and to the player's shadow mode, at every
// showing.
#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Renderer.h"

using SceneObjects = std::vector<engine::Ref<engine::Object>>;

// Hides a camera in shadow mode.
class DisableHCamera : public engine::Component {
  public:
    engine::Ref<engine::Object> cam;  // none: the child "Camera"

    void enabled() override;

    FIELDS(DisableHCamera, engine::Component, cam)
};

// Hides objects in shadow mode.
class DisableHObject : public engine::Component {
  public:
    SceneObjects objs;

    void enabled() override;

    FIELDS(DisableHObject, engine::Component, objs)
};

class SwitchGameObjectForR18OrNot : public engine::Component {
  public:
    SceneObjects R18Only, NormalOnly;

    void enabled() override;

    FIELDS(SwitchGameObjectForR18OrNot, engine::Component, R18Only, NormalOnly)
};

class SwitchMaterialForR18OrNot : public engine::Component {
  public:
    std::vector<engine::Ref<engine::Renderer>> TargetMeshes;
    std::vector<std::shared_ptr<engine::Material>> R18Only, NormalOnly;

    void enabled() override;

    FIELDS(SwitchMaterialForR18OrNot, engine::Component, TargetMeshes, R18Only, NormalOnly)
};
