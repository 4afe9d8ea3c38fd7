#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"

// The part of the profile that only the player sees.
class UserInfoPrivate {
  public:
    std::string eventName;                                  // by which stories address the player
    engine::Dictionary<std::string, std::string> nickName;  // by which single characters do
    std::optional<std::vector<int>> warningStoryTagList;    // none: never chosen
    bool displayMainCharOnWipe = true;
    bool isChangedProfileFirst = false;

    FIELDS(UserInfoPrivate, void, eventName, nickName, warningStoryTagList, displayMainCharOnWipe,
           isChangedProfileFirst)
};
