#pragma once

#include <string>

#include "game/battle/client/data/AssetDepot.h"
#include "game/battle/core/BattleUnit.h"

namespace RBattleSystem::Client {

// A hidden copy of a unit's figure below `parent`, in that one's layer; the main character looks like her
// player. None, after an error, if its template is missing.
engine::Object* CreateUnitFigure(const IAssetDepot& depot, const Data::BattleUnit& unit,
                                 const std::string& figureID, engine::Object& parent);

}  // namespace RBattleSystem::Client
