#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Routine.h"

class BaseScrollView;
class PlayerData;
class UISocialCard;
class UISortNFilterHint;

using Players = std::vector<std::shared_ptr<PlayerData>>;
using PlayerTileSetup = std::function<void(UISocialCard& tile, const std::shared_ptr<PlayerData>& player)>;

// One tile for each player, in the order that the sort bar says; without a bar the last comes first. A tile
// has its name when `setup` gets it.
engine::Routine<> ShowPlayers(BaseScrollView& list, const UISortNFilterHint* sortBar, Players players,
                              bool toTop, PlayerTileSetup setup);
