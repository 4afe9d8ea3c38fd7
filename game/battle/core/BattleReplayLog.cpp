/*
 * Moves the battle-relevant part of a profile into a replay record and back, through one template
 * for both directions so that the two can't drift apart.
 */
#include "game/battle/core/BattleReplayLog.h"

namespace {

// Both ways between a profile and its part in a record.
template <class From, class To>
void copyWhatCounts(const From& from, To& to) {
    // Fields are matched by name, so both types need each of them.
    to.UID = from.UID;
    to.name = from.name;
    to.gender = from.gender;
    to.hairID = from.hairID;
    to.faceID = from.faceID;
    to.experience = from.experience;
    to.guildSkills = from.guildSkills;
    to.libraryAbility = from.libraryAbility;
    to.libraryAbilityDictionary = from.libraryAbilityDictionary;
    to.teamTrainingAbilityLevel = from.teamTrainingAbilityLevel;
    to.yggdrasillLearnedIDs = from.yggdrasillLearnedIDs;
    to.expeditionCollectionLevel = from.expeditionCollectionLevel;
}

}  // namespace

void BattleReplayLogUserInfo::SetUserInfo(const UserInfo& profile) {
    copyWhatCounts(profile, *this);
}

std::shared_ptr<UserInfo> BattleReplayLogUserInfo::ToUserInfo() const {
    auto profile = std::make_shared<UserInfo>();
    copyWhatCounts(*this, *profile);
    // Only the way back carries attribute; SetUserInfo leaves the record's own as it is.
    profile->attribute = attribute;
    return profile;
}
