#pragma once

#include "engine/base/Ref.h"

class UISkillInfo;

// What the character profile shares with the widgets that stand on it and elsewhere.
namespace ProfileState {

inline bool isOtherPlayerData = false;             // the card shown is not the player's own
inline engine::Ref<UISkillInfo> uiSkillInfoCache;  // the skill detail that was opened last

}  // namespace ProfileState
