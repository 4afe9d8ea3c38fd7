/*
 * Looks captions up through LanguageLoader and fills their numbered places. The small getters join
 * a fixed prefix with a number or name to form the key, so a caption that is missing shows that
 * joined key in quotes. The overload with a parameter list copies the caption piece by piece,
 * filling places as it meets them.
 */
#include "game/masterdata/language/Caption.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/masterdata/language/LanguageLoader.h"

namespace Caption {

namespace {

// Expects text that begins at an opening brace. "{0}" and "{1:00}" pass, but "{10}" fails because
// its third character is a digit.
bool IsPlace(std::string_view text) {
    return text.size() > 2 && text[1] >= '0' && text[1] <= '9' && (text[2] == '}' || text[2] == ':') &&
           text.find('}') != std::string_view::npos;
}

}  // namespace

std::string Get(const std::string& input) {
    return LanguageLoader::GetCaption(input);
}

std::string Get(const std::string& input, const std::vector<engine::Value>& paramList) {
    const std::string caption = Get(input);
    std::string_view format = caption;
    std::string text;
    while (true) {
        // Without another brace this is the full length, so the rest is copied whole and the loop
        // ends.
        const size_t open = std::min(format.find('{'), format.size());
        text += format.substr(0, open);
        format.remove_prefix(open);
        if (format.empty()) return text;
        // A brace that opens no place is taken alone, so the search resumes right behind it: in
        // "{x} {0}" the second brace is still found and filled.
        const size_t length = IsPlace(format) ? format.find('}') + 1 : 1;
        text += engine::composeFrom(format.substr(0, length), paramList);
        format.remove_prefix(length);
    }
}

std::string Get(const std::string& input, const engine::Value& param) {
    return Get(input, std::vector{param});
}

std::string GetEmptyCaption(const std::string& captionID) {
    return LanguageLoader::GetEmptyCaption(captionID);
}

std::string GetScene(int scene) {
    return Get("scene_type_" + std::to_string(scene));
}

std::string GetRare(int rare) {
    return Get("rare_" + std::to_string(rare));
}

std::string GetSkillTarget(int target) {
    return Get("2_lobby_character_skill_target_" + std::to_string(target));
}

std::string GetAbility(const std::string& ability) {
    return Get("ability_" + ability);
}

std::string GetAbilityEnhance(int ability) {
    return engine::compose(Get("ability_enhance"), ability);
}

std::string GetAbilityEnhance(double ability) {
    return engine::compose(Get("ability_enhanceDouble"), ability);
}

std::string GetAreaCategory(int c) {
    return Get("ui_area_category_" + std::to_string(c));
}

std::string GetKnight_RecruitmentPolicy(int policy) {
    return Get("2_lobby_knight_recruitment_policy_" + std::to_string(policy));
}

std::string GetKnight_RecruitmentMode(int mode) {
    return Get("2_lobby_knight_recruitment_mode_" + std::to_string(mode));
}

// The key ends in the enumerator's name, so renaming an enumerator also changes which caption is
// looked up.
std::string GetKnight_Position(KnightPosition position) {
    return Get("2_lobby_knight_position_" + engine::enumName(position));
}

}  // namespace Caption
