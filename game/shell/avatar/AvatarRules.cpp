/*
 * Judges names against configured lengths, steps through hair and face ids, and gives the length
 * of a month.
 */
#include "game/shell/avatar/AvatarRules.h"

#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"

namespace AvatarRules {

int NameKind::Limit(int otherwise) const {
    const int limit = ConfigStringData::GetConfigIntByLang(sizeKey);
    return limit > 0 ? limit : otherwise;
}

// Length counts UTF-16 units, so a character outside the basic plane takes two. Without a positive
// configured limit, 8 applies.
std::string NameKind::Fault(const std::string& name) const {
    if (name.empty()) return Caption::Get(emptyCaption);
    const int limit = Limit(8);
    return std::cmp_greater(engine::utf16Length(name), limit) ? Caption::Get(sizeCaption, limit) : "";
}

std::string DefaultName() {
    return Caption::Get("1_avatar_createAvatar_eventName_Default");
}

// With five parts `last` is 4: one step on from place 4 gives 5, which becomes 0, and one back
// from 0 gives 4.
int StepPart(const CharGenderDiff& parts, int gender, int id, int step) {
    const int last = parts.GetSize_max(gender) - 1;
    const int place = parts.GetIndex(0, id) + step;
    return parts.GetValue(gender, place < 0 ? last : place > last ? 0 : place);
}

int DaysInMonth(int month) {
    if (month == 2) return 28;
    // Odd months up to July and even ones from August have 31 days: for 8 both sides are false, so
    // 31; for 9 they differ, so 30.
    return (month % 2 == 1) == (month <= 7) ? 31 : 30;
}

}  // namespace AvatarRules
