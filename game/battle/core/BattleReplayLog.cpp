#include "game/battle/core/BattleReplayLog.h"

void BattleReplayLogUserInfo::SetUserInfo(const UserInfo& profile) {
    UID = profile.UID;
    name = profile.name;
    gender = profile.gender;
    hairID = profile.hairID;
    faceID = profile.faceID;
    experience = profile.experience;
    guildSkills = profile.guildSkills;
    libraryAbility = profile.libraryAbility;
    libraryAbilityDictionary = profile.libraryAbilityDictionary;
}

std::shared_ptr<UserInfo> BattleReplayLogUserInfo::ToUserInfo() const {
    auto profile = std::make_shared<UserInfo>();
    profile->UID = UID;
    profile->name = name;
    profile->gender = gender;
    profile->hairID = hairID;
    profile->faceID = faceID;
    profile->experience = experience;
    profile->guildSkills = guildSkills;
    profile->libraryAbility = libraryAbility;
    profile->libraryAbilityDictionary = libraryAbilityDictionary;
    return profile;
}
