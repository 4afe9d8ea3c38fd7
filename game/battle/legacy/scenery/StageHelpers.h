#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Label;
class SpriteRenderer;
}  // namespace engine

// Small components for those who dress a battle's scene; no code of the battle needs them.

// A badge with the turn's number, which goes after two seconds.
class RoundPanel : public engine::Component {
  public:
    void Setup(int t);

  private:
    engine::Ref<engine::Label> turn;

    FIELDS(RoundPanel, Component, turn)
    ACTIONS(Setup)
};

// A cut scene that plays far away from the field, before a camera of its own, until its time is up.
class CutsceneObject : public engine::Component {
  public:
    static void Play(const std::string& filePath);  // of a built-in template
    static float LeftTime() { return leftTime; }
    static CutsceneObject* GetCurrent() { return current; }

    void started() override { TakeStage(); }
    void frame() override;

  private:
    static inline float leftTime = 0;
    static inline engine::Ref<CutsceneObject> current;

    void TakeStage();

    float LifeTime = 2;

    FIELDS(CutsceneObject, Component, LifeTime)
    ACTIONS(Play)
};

class CameraRotateAround : public engine::Component {
  public:
    void fixedStep() override;

  private:
    float RotSpeed = 0.5f;  // degrees a step

    FIELDS(CameraRotateAround, Component, RotSpeed)
};

class BattleBackground : public engine::Component {
  public:
    engine::SpriteRenderer* GetBG();

  private:
    engine::Ref<engine::SpriteRenderer> bg;

    FIELDS(BattleBackground, Component)
};
