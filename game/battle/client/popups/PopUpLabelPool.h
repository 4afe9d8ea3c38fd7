/*
 * Declares one pool of labels that serves both damage numbers and skill names, each with its own
 * motion but the same spawning and placing.
 */
#pragma once

#include "engine/widgets/Rect.h"
#include "game/battle/client/effects/ComponentPool.h"
#include "game/battle/client/popups/PopUpLabel.h"

namespace engine {
class Camera;
}

namespace RBattleSystem::Client {

// Coloured damage numbers and the names of skills, over points of the field.
class PopUpLabelPool : public ComponentPool<PopUpLabel> {
  public:
    void SpawnText_Dmg(glm::vec2 worldPos, const std::string& str, const glm::vec4& color);
    void SpawnText_Skill(const glm::vec3& worldPos, const std::string& str);

  protected:
    // Scaled with the field: it counts in full while one field unit takes 40 on the HUD.
    float skillNameHeight = 300;  // above the unit's feet

  private:
    engine::Object* ParentOfItems() const override { return parent ? parent.get() : object(); }
    PopUpLabel* Spawn(const glm::vec3& worldPos, float height, const std::string& str);
    std::vector<engine::Rect> Faces() const;
    const engine::Camera* SceneCamera() const;

    engine::Ref<engine::Object> parent;
    // Spawn looks for `vellumCamera` if it is unset and keeps what it finds.
    engine::Ref<engine::Camera> vellumCamera, mainCam;

    FIELDS(PopUpLabelPool, engine::Component, componentPrefab, capacity, maxSize, parent, vellumCamera,
           mainCam)
};

}  // namespace RBattleSystem::Client
