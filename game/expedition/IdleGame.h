#pragma once

#include <string>

#include "game/lobby/LobbyInterfaces.h"

namespace engine {
class Label;
}

class BattleMapInformation;
class UIButton;

// The hub's view of the main story's route, with the button to its next quest.
class IdleGame : public LobbyIdleGame {
  public:
    void enabled() override { Setup(); }

    void Setup() override;
    void AutoCheckProgress() override;
    void GoNextStage() override;

  private:
    void Enter(const BattleMapInformation& quest, const std::string& teamType);

    engine::Ref<UIButton> goNextStage;
    engine::Ref<engine::Label> nextStageName;
    engine::Ref<engine::Object> canGoNextStageHint, cantGoNextStageHint;
    std::string useTeamType = "normal";

    FIELDS(IdleGame, LobbyIdleGame, goNextStage, nextStageName, canGoNextStageHint, cantGoNextStageHint,
           useTeamType)
};
