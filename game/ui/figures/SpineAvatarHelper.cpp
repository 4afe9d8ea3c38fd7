/*
 * Puts the gender's number before the base class's names, as in "1", "1_face2", "1_hair3".
 */
#include "game/ui/figures/SpineAvatarHelper.h"

std::vector<std::string> SpineAvatarHelper::skinNames() const {
    std::vector<std::string> names{std::to_string(Gender)};
    for (const std::string& part : SpineSkinHelper::skinNames()) names.push_back(names.front() + "_" + part);
    return names;
}
