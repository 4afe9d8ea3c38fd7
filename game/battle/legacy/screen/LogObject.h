#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// A line in the battle's log on the screen. It goes by itself after a while.
class LogObject : public engine::Component {
  public:
    static inline std::vector<engine::Ref<LogObject>> Logs;  // the oldest first

    void Setup(const std::string& text, const glm::vec4& colour);
    void Remove();

    void created() override { Logs.emplace_back(this); }
    void frame() override;
    void destroyed() override { std::erase(Logs, this); }

  private:
    engine::Ref<engine::Sprite> Back;
    engine::Ref<engine::Label> Text;
    float LifeTime = 200;

    FIELDS(LogObject, Component, Back, Text, LifeTime)
    ACTIONS(Remove)
};
