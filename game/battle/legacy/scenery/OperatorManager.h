#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// The announcer of battles between players, who comments at most once in four seconds.
class OperatorManager : public engine::Component {
  public:
    static inline engine::Ref<OperatorManager> ins;

    bool isPVP = false;

    static OperatorManager* GetInstance() { return ins; }
    static void Announce(const std::string& dialogueType);  // nothing in a scene without one

    void Talk(const std::string& dialogueType);
    void Close();

    void started() override;

  private:
    engine::Ref<engine::Label> Message, Name;
    engine::Ref<engine::Sprite> Sprite;
    double timestamp = 0;

    FIELDS(OperatorManager, Component, Message, Name, Sprite)
    ACTIONS(Close)
};
