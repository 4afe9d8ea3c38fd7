#pragma once

#include "engine/assets/Template.h"
#include "engine/draw/RenderTexture.h"
#include "engine/motion/TweenValue.h"
#include "engine/widgets/Picture.h"

// The battle behind team training. It plays by itself far from the screen, is shown in a picture, and fades
// into the next one when it ends. The server knows nothing of it.
class TrainingBattle : public engine::Component {
  public:
    // A battle that is running goes on; the next is that of this layer.
    void InitBattleScene(int layer);

    void created() override;
    void disabled() override;
    void destroyed() override { DestroyBattleScene(); }

  private:
    bool ChooseQuest() const;
    void BattleEndCallback();
    engine::Routine<> StartNextBattle();
    void DestroyBattleScene();
    void FadeTo(const glm::vec4& colour);

    engine::Ref<engine::Picture> battleSceneTexture;
    engine::AssetPtr<engine::Template> battleScenePrefab;
    glm::vec3 battleScenePosition{0};
    std::string battleSceneAreaIDKey = "2_lobby_teamTraining_battleSceneAreaID";
    float battleSceneFadeDuration = 0.5f;

    engine::AssetPtr<engine::RenderTexture> battleSceneRenderTexture;
    engine::Ref<engine::Object> battleSceneObject;
    bool isBattleScenePlaying = false;
    int currentLayer = 0;
    engine::TweenHandle fade;

    FIELDS(TrainingBattle, engine::Component, battleSceneTexture, battleScenePrefab, battleScenePosition,
           battleSceneAreaIDKey, battleSceneFadeDuration)
};
