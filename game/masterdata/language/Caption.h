#pragma once

#include <string>
#include <vector>

#include "engine/base/Value.h"
#include "game/masterdata/records/KnightPosition.h"

// Every text that a screen shows, in the player's language. Captions that are composite formats are filled
// with engine::compose(Caption::Get(key), …).
namespace Caption {

std::string Get(const std::string& input);

// Fills "{0}" to "{9}", also with a pattern as in "{0:00}"; one without a parameter is taken out. Anything
// else in braces stays.
std::string Get(const std::string& input, const std::vector<engine::Value>& paramList);
std::string Get(const std::string& input, const engine::Value& param);

std::string GetEmptyCaption(const std::string& captionID);  // what a missing caption shows: its key in quotes

std::string GetScene(int scene);
std::string GetRare(int rare);
std::string GetSkillTarget(int target);
std::string GetAbility(const std::string& ability);
std::string GetAbilityEnhance(int ability);
std::string GetAbilityEnhance(double ability);
std::string GetAreaCategory(int c);
std::string GetKnight_RecruitmentPolicy(int policy);
std::string GetKnight_RecruitmentMode(int mode);
std::string GetKnight_Position(KnightPosition position);

}  // namespace Caption
