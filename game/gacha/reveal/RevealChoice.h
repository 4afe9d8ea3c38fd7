#pragma once

#include "game/lobby/ScreenName.h"

namespace engine {
class Object;
}
class SerialDataInfo;

// Which template reveals a reward.
namespace RevealChoice {

// The one that is asked for, or else the thing's own, that of its kind, or the edition's.
ScreenName For(const ScreenName& asked, const SerialDataInfo& originInfo);

// The lobby's one object of it, as it is. None for a reward without a master row.
engine::Object* GetGachaPrefab(const std::string& fromMD_bundle, const std::string& fromMD_asset,
                               const SerialDataInfo* originInfo);

}  // namespace RevealChoice
