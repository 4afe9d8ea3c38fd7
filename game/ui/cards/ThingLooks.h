#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

class SerialDataInfo;

// What the card, item and stuff widgets draw alike. Any widget may be missing.
namespace ThingLooks {

using Sprites = std::vector<engine::Ref<engine::Sprite>>;

inline constexpr double NO_SORT_VALUE = -1;

void ShowRareLetter(engine::Sprite* letter, int rare);
void ShowRareBorder(engine::Sprite* border, int rare);
void ShowBorder(engine::Sprite* border, const SerialDataInfo& info, bool usesItsOwn);
void ShowSecondIcons(const Sprites& icons, const SerialDataInfo& info);
void ShowSortValue(engine::Label* name, engine::Label* value, const std::string& sortType,
                   double abilityValue);
void ShowParam2(engine::Label* label, int param2);

}  // namespace ThingLooks
