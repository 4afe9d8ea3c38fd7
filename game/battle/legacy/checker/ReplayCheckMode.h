#pragma once

#include "engine/assets/Template.h"
#include "engine/scene/Component.h"
#include "game/battle/core/replay/ReplayCheckRun.h"

// The checker of recorded turn-based battles. It stands in the scene that takes the lobby's place, so that
// each battle's way back to the lobby leads here again, and to the next record.
class ReplayCheckMode : public engine::Component {
  public:
    static inline engine::Ref<ReplayCheckMode> instance;

    engine::AssetPtr<engine::Template> turnBaseBattleControllerPrefab;

    // It outlives the scenes.
    static ReplayCheckRun& Run();
    // Of the record that is being fought again, with the run's `checkProblem`.
    static void SaveFailedReplay();

    void created() override;
    void enabled() override;

  private:
    void NextBattle();
    void Button_GoVerifyReplayData();

    engine::Ref<engine::Object> turnBaseBattleController;

    FIELDS(ReplayCheckMode, Component, turnBaseBattleControllerPrefab)
};
