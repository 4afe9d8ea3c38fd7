#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <string>

#include "engine/scene/Object.h"

// The effects of a story, made once for each path.
class StoryEffects {
  public:
    void Begin(engine::Object& ownGround) { ground = &ownGround; }

    engine::Object* GetFx(const std::string& fxName, bool needInstantiate);
    void Show(const std::string& fxName, const glm::vec3& position);
    void Hide(const std::string& fxName);
    void HideAll();

  private:
    engine::Ref<engine::Object> ground;  // on which they play
    std::map<std::string, engine::Ref<engine::Object>> fxList;
};
