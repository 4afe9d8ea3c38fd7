#include "game/masterdata/language/Caption.h"

#include "engine/base/Text.h"
#include "game/masterdata/language/LanguageLoader.h"

namespace Caption {

namespace {

bool IsDigit(char letter) {
    return letter >= '0' && letter <= '9';
}

}  // namespace

std::string Get(const std::string& input) {
    return LanguageLoader::GetCaption(input);
}

std::string Get(const std::string& input, const std::vector<std::string>& paramList) {
    const std::string format = Get(input);
    std::string text;
    for (size_t i = 0; i < format.size(); ++i) {
        const bool isPlace =
            format[i] == '{' && i + 2 < format.size() && IsDigit(format[i + 1]) && format[i + 2] == '}';
        if (!isPlace) {
            text += format[i];
            continue;
        }
        const size_t n = static_cast<size_t>(format[i + 1] - '0');
        if (n < paramList.size()) text += paramList[n];
        i += 2;
    }
    return text;
}

std::string Get(const std::string& input, const engine::Value& param) {
    return Get(input, std::vector{engine::plainText(param)});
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

std::string GetKnight_Position(KnightPosition position) {
    return Get("2_lobby_knight_position_" + engine::enumName(position));
}

}  // namespace Caption
