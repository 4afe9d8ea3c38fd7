#pragma once

#include <string>

#include "engine/base/Fields.h"
#include "game/battle/core/BattleState.h"
#include "game/masterdata/MasterTable.h"

namespace engine {
class ClipPlayer;
}
class BattleMapInformation;

namespace RBattleSystem::Client {

// The scene's controller, as the HUD and the panels know it.
class IBattleHost {
  public:
    struct StartAnimation {
        float time = 0;
        engine::Ref<engine::ClipPlayer> animation;  // none without a banner
    };

    virtual ~IBattleHost() = default;

    virtual const Data::BattleState* GetCurrentBattleState() const = 0;  // none before the battle is built
    virtual Row<BattleMapInformation> GetMap() const = 0;
    virtual std::string GetAreaName() const = 0;
    virtual StartAnimation GetBattleStartAnimation() const = 0;

    virtual void SetBattlePause(bool toPause) = 0;
    virtual void OpenControllUI() = 0;
    virtual void CloseControllUI() = 0;
    virtual void TriggerBattleEndLose() = 0;
    virtual void TriggerBattleEndRetreat() = 0;

  private:
    INTERFACE(IBattleHost)
};

}  // namespace RBattleSystem::Client
