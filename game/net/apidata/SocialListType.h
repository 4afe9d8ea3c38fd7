#pragma once

#include <string>

#include "engine/base/EnumNames.h"
#include "engine/base/Text.h"

// The lists of other players. They travel by name.
enum class SocialListType { none, chatglobal, mylist, applylist, confirmlist, recommandlist, searchlist };
ENUM_NAMES(SocialListType, none, chatglobal, mylist, applylist, confirmlist, recommandlist, searchlist)

// In any case; `none` for another text.
inline SocialListType ParseSocialType(const std::string& type) {
    return engine::enumFromName<SocialListType>(engine::toLowerAscii(type)).value_or(SocialListType::none);
}
