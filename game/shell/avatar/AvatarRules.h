#pragma once

#include <string>

#include "game/foundation/CharGenderDiff.h"

// The rules of an avatar's names, look and birthday, apart from the screens that edit them.
namespace AvatarRules {

// One of the avatar's two names: the key of its greatest length and the captions of its faults.
struct NameKind {
    const char* sizeKey;
    const char* emptyCaption;
    const char* sizeCaption;

    int Limit(int otherwise) const;                    // in the player's language
    std::string Fault(const std::string& name) const;  // the text for the player; "" for a good name
};

inline constexpr NameKind playerName{"1_avatar_nameSize", "1_avatar_createAvatar_nameEmpty",
                                     "1_avatar_createAvatar_nameSize"};
inline constexpr NameKind storyName{"1_avatar_eventNameSize", "1_avatar_ui_changeName_nameEmpty",
                                    "1_avatar_ui_changeName_nameSize"};
inline constexpr int shortestName = 2;

std::string DefaultName();

// The hair or face `step` places from `id`, going round at both ends.
int StepPart(const CharGenderDiff& parts, int gender, int id, int step);

int DaysInMonth(int month);  // birthdays know no leap day

}  // namespace AvatarRules
