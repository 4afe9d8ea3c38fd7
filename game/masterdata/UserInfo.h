/*
 * Holds a player's profile as plain data, with defaults for what hasn't been sent. Counters such
 * as the action points lie in `point` under text keys, and the getters read them so that a missing
 * key needs no care from the caller. The FIELDS line names the members together with Asset as the
 * base, and has to be kept in step with them.
 */
#pragma once

#include <cmath>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/masterdata/AbilityStatus.h"
#include "game/masterdata/Asset.h"
#include "game/masterdata/KnightPosition.h"

// The numbers are fixed explicitly, so reordering the names doesn't change the values.
enum class Gender { FEMALE = 0, MALE = 1 };
ENUM_NAMES(Gender, FEMALE, MALE)

// A player's profile as the server sends it. Its attributes are the account's counters, its references the
// cards on show.
class UserInfo : public Asset {
  public:
    static constexpr auto AP_KEY = "ap";  // of the action points

    std::string UID;
    std::string name;
    int birthMonth = 0;
    int birthDay = 0;
    Gender gender = Gender::FEMALE;
    int hairID = 0;
    int faceID = 0;
    std::string publicID;
    int titleID = 0;
    int experience = 0;
    std::string introduction;
    // Fractions are possible, so whole numbers are made only on reading, as in GetActionPoint.
    engine::Dictionary<std::string, double> point;
    engine::Dictionary<std::string, engine::DateTime> point_lastupdate;
    engine::Dictionary<std::string, engine::DateTime> lastupdate;
    std::vector<std::string> lobbyDisplayList;
    std::optional<std::vector<int>> profileTagList;  // none in a working copy: the server keeps its tags
    std::vector<int> guildSkills;
    std::vector<int> vipLevelGiftsLog;
    std::string knightUID;
    std::string knightName;
    KnightPosition knightPosition = KnightPosition::Undefined;
    int knightContribution = 0;
    engine::DateTime updatedAt;
    engine::DateTime createdAt;
    AbilityStatus::ForInt libraryAbility;
    engine::Dictionary<std::string, AbilityStatus::ForInt>
        libraryAbilityDictionary;  // by id of the origin card
    AbilityStatus::ForInt teamTrainingAbilityLevel;
    std::vector<int> yggdrasillLearnedIDs;
    engine::Dictionary<std::string, AbilityStatus::ForInt>
        expeditionCollectionLevel;  // by id of the expedition
    // -1 until a value is set, which keeps it apart from a real total of 0.
    int totalCardBp = -1;

    // A key that isn't there counts as 0, so an absent counter and an empty one look alike here.
    double GetPoint(const std::string& key) const {
        const double* value = point.get(key);
        return value ? *value : 0;
    }
    // Rounds down, so a point that is only partly there doesn't count: 12.9 gives 12.
    int GetActionPoint() const { return static_cast<int>(std::floor(GetPoint(AP_KEY))); }
    // The keys are ids as decimal text, so 101 is looked up as "101". The pointer leads into the
    // dictionary and must not be kept across changes to it.
    const AbilityStatus::ForInt* GetLibraryAbility(int id) const {
        return libraryAbilityDictionary.get(std::to_string(id));
    }

    FIELDS(UserInfo, Asset, UID, name, birthMonth, birthDay, gender, hairID, faceID, publicID, titleID,
           experience, introduction, point, point_lastupdate, lastupdate, lobbyDisplayList, profileTagList,
           guildSkills, vipLevelGiftsLog, knightUID, knightName, knightPosition, knightContribution,
           updatedAt, createdAt, libraryAbility, libraryAbilityDictionary, teamTrainingAbilityLevel,
           yggdrasillLearnedIDs, expeditionCollectionLevel, totalCardBp)
};
