#pragma once

#include "game/masterdata/MasterDataHooks.h"
#include "server/accounts/Player.h"

namespace server {

// While this lives, the rules of the tables (locks, limits, level caps, costs) answer for a player, as they
// do on that player's device.
class RulesView {
  public:
    explicit RulesView(const Player& player);
    ~RulesView() { masterDataHooks.player = before; }
    RulesView(const RulesView&) = delete;
    RulesView& operator=(const RulesView&) = delete;

  private:
    PlayerView before = masterDataHooks.player;
};

}  // namespace server
