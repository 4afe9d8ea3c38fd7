#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/masterdata/records/KnightInfo.h"
#include "game/masterdata/records/KnightPosition.h"

class KnightActionLog;

// What the guild's screens work out from the client state and the tables.
namespace GuildRules {

bool IsMember();               // by the profile: the guild's record stays after leaving
const KnightInfo& OwnGuild();  // an empty one if none has arrived; valid until the next merge
KnightPosition OwnPosition();
bool MayAppoint(KnightPosition position);

std::string MemberCountText(const KnightInfo& guild);
float LevelProgress(const KnightInfo& guild);

// Both wrap around. A value that is none of the choices gives nothing.
std::optional<KnightInfo::Recruit::Mode> NextJoinWay(KnightInfo::Recruit::Mode mode);
std::optional<KnightInfo::Recruit::Policy> NextPolicy(KnightInfo::Recruit::Policy policy, int step);

struct Condition {
    bool isReached;
    std::string text;
};
std::vector<Condition> FoundingConditions();

std::optional<int> DonationPrice();  // none for the first of the day
std::string DonationQuestion();

std::optional<std::string> LogLine(const KnightActionLog& entry);  // none for an action without a caption

}  // namespace GuildRules
