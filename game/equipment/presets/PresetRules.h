// The pages of presets, and what a preset puts on a card. A page is known by the key of its tab: "tab_0",
// "tabvip_2".
#pragma once

#include <string>
#include <vector>

#include "engine/base/Dictionary.h"

class Card;
class Preset;

namespace PresetRules {

int equipMaxSize();  // slots of a preset

std::vector<std::string> Pages();
std::vector<int> PresetsOf(const std::string& page);
int VIPLevelOf(const std::string& page);  // that opens it; 0: it has no lock

// The slots by asset id of those pieces that the player still owns and that fit the card.
engine::Dictionary<std::string, int> Fitting(const Preset& preset, const Card& card);
std::vector<int> FilledSlots(const Card& card);

}  // namespace PresetRules
