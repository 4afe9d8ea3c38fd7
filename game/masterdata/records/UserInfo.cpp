/*
 * Works out what follows from a player's stored profile: level, action points, the guild master
 * card, dates and sort texts. Experience is the root, since the level is computed from it on each
 * call, and the level in turn sets the point limit and the card's level. SetLvAndAP stores the
 * limit that GetActionPointAt reads, so it has to run again after experience or points change.
 * Working copies hold the editable part of a profile and pass changes of the cards on show back to
 * it.
 */
#include "game/masterdata/records/UserInfo.h"

#include <algorithm>
#include <cmath>

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/things/DefPointData.h"

namespace {

constexpr int DEFAULT_LEVEL_MAX = 20;
constexpr int DEFAULT_AP_MAX = 15;
constexpr int DEFAULT_AP_INTERVAL = 180;

// Level, progress inside it and its span are read from this one curve, which keeps the three
// figures consistent.
int playerCurve() {
    return ConfigIntData::GetConfig("playerExpCurve", 0);
}

// A missing key gives the smallest date, so callers can compare or subtract without testing for
// absence.
engine::DateTime dateUnder(const engine::Dictionary<std::string, engine::DateTime>& dates,
                           const std::string& key) {
    const engine::DateTime* date = dates.get(key);
    return date ? *date : engine::DateTime::min();
}

}  // namespace

UserInfo::UserInfo(std::string name, int birthMonth, int birthDay, Gender gender, int hairID, int faceID)
    : name(std::move(name)),
      birthMonth(birthMonth),
      birthDay(birthDay),
      gender(gender),
      hairID(hairID),
      faceID(faceID) {}

// UID, experience, points and tags are left at their defaults, so a copy can't stand in for the
// full profile. The lists and dictionaries are values of its own, while the link back is weak: the
// copy doesn't keep the profile alive, and once that is gone edits stay in the copy.
std::shared_ptr<UserInfo> UserInfo::WorkingCopy(const std::shared_ptr<UserInfo>& profile) {
    auto copy = std::make_shared<UserInfo>(profile->name, profile->birthMonth, profile->birthDay,
                                           profile->gender, profile->hairID, profile->faceID);
    copy->titleID = profile->titleID;
    copy->introduction = profile->introduction;
    copy->libraryAbility = profile->libraryAbility;
    copy->libraryAbilityDictionary = profile->libraryAbilityDictionary;
    copy->reference = profile->reference;
    copy->lobbyDisplayList = profile->lobbyDisplayList;
    copy->original = profile;
    return copy;
}

// The call repeats on the profile, so a copy made from another copy passes the change along the
// whole chain.
void UserInfo::SetReference(const std::string& key, const std::string& assetID) {
    reference[key] = assetID;
    if (std::shared_ptr<UserInfo> profile = original.lock()) profile->SetReference(key, assetID);
}

// The lists are compared before the new card goes into this one; after the push they would differ
// and the profile would miss the card.
void UserInfo::AddLobbyDisplay(const std::string& assetID) {
    std::shared_ptr<UserInfo> profile = original.lock();
    // A copy that was given a list of its own no longer shares the profile's.
    if (profile && profile->lobbyDisplayList == lobbyDisplayList) profile->AddLobbyDisplay(assetID);
    lobbyDisplayList.push_back(assetID);
}

int UserInfo::GetLevelByExp(int exp) {
    return ExpCurveData::GetLevelByExp(exp, playerCurve());
}

int UserInfo::GetNowLevelExperience() const {
    return ExpCurveData::GetExpOfNowLevel(playerCurve(), experience);
}

int UserInfo::GetNextLevelExperience() const {
    return ExpCurveData::GetExpOfNextLevel(playerCurve(), experience);
}

// A configured value below 1 counts as not set and gives 20.
int UserInfo::GetLevelMax() {
    int configured = ConfigIntData::GetConfig("playerLevelMax");
    return configured < 1 ? DEFAULT_LEVEL_MAX : configured;
}

// Until this has run the limit is -1, and GetActionPointAt then returns the stored points without
// recovery. The seconds are the missing fraction times the interval: 3.25 points at 180 seconds a
// point give 0.75 * 180 = 135, and a whole number gives 0.
void UserInfo::SetLvAndAP() {
    UpdateGuildMasterCardData();
    _ap_max = FindMaxActionPoint();
    double points = GetPoint(AP_KEY);
    _ap_last = (std::ceil(points) - points) * GetAPInterval();
}

// The curve needn't have a row for each level: the search goes down from the player's level and
// takes the nearest one. With rows at levels 1 and 10, a player of level 14 gets the limit of
// level 10. Without a row down to level 1 the default applies.
int UserInfo::FindMaxActionPoint() const {
    Row<DefPointInformation> points = DefPointData::GetDataInfo(AP_KEY);
    if (!points) return DEFAULT_AP_MAX;
    for (int level = GetLevel(); level >= 1; level--)
        if (Row<CurveInformation> step = CurveData::GetDataInfo(points->max_value, level)) return step->param;
    return DEFAULT_AP_MAX;
}

double UserInfo::GetPoint(const std::string& key) const {
    const double* value = point.get(key);
    return value ? *value : 0;
}

engine::DateTime UserInfo::GetPointLastUpdateTime(const std::string& key) const {
    return dateUnder(point_lastupdate, key);
}

// Rounds down, because a point that is still recovering can't be spent: 6.58 gives 6.
int UserInfo::GetActionPoint() const {
    return static_cast<int>(std::floor(GetActionPointAt(foundationHooks.serverTime())));
}

// Adds the points recovered since the last update to the stored ones. With 3.25 stored, an
// interval of 180 and 600 seconds gone, that is 3.25 + 3.33 = 6.58. With no update date on record
// the span is so long that the result is the limit.
double UserInfo::GetActionPointAt(engine::DateTime time) const {
    double stored = GetPoint(AP_KEY);
    // Points above the limit are kept as they are; the cap below would otherwise cut them down to
    // it.
    if (stored >= _ap_max) return stored;
    // The client's clock may stand a little before the server's last update.
    double recovered = (time - GetPointLastUpdateTime(AP_KEY)).totalSeconds() / GetAPInterval();
    return std::min<double>(_ap_max, stored + std::max(0.0, recovered));
}

// Gives 0 while there is no player profile. The fraction is kept, unlike in GetActionPoint.
double UserInfo::GetNowAPPoint() {
    std::shared_ptr<const UserInfo> profile = player().profile();
    return profile ? profile->GetActionPointAt(foundationHooks.serverTime()) : 0;
}

int UserInfo::GetAPInterval() {
    Row<DefPointInformation> points = DefPointData::GetDataInfo(AP_KEY);
    return points ? points->recover_value : DEFAULT_AP_INTERVAL;
}

int UserInfo::guildMasterID() const {
    return ConfigIntData::GetConfig("guild_masterID");
}

Row<CardInformation> UserInfo::GetGuildMasterCardInfo() const {
    return CardData::GetDataInfo(guildMasterID());
}

// Only the first call builds the card here. Later level changes reach it through SetLvAndAP or a
// direct call of UpdateGuildMasterCardData.
std::shared_ptr<Card> UserInfo::GetGuildMasterCardData() const {
    if (!guildMaster) UpdateGuildMasterCardData();
    return guildMaster;
}

// The card object is made once and then changed in place, so whoever holds the pointer sees the
// new level. Its id is built from UID at that moment and isn't rebuilt, so UID must be filled
// before the first call. Without a card row the object still exists, but its rarity and level stay
// untouched.
void UserInfo::UpdateGuildMasterCardData() const {
    if (!guildMaster) guildMaster = std::make_shared<Card>(UID + "_C00000000", guildMasterID(), 0, 0, 0);
    Row<CardInformation> info = GetGuildMasterCardInfo();
    if (!info) return;
    guildMaster->rare = info->rare;
    if (guildMaster->GetLevel(info.get()) != GetLevel()) guildMaster->SetLevel(GetLevel(), info.get());
}

bool UserInfo::IsLearnedGuildSkill(int id) const {
    return isAmong(id, guildSkills);
}

bool UserInfo::IsLearnedAtYggdrasill(int id) const {
    return isAmong(id, yggdrasillLearnedIDs);
}

// The day changes at midnight in the game's zone, not the device's. A birthday on 29 February
// matches only in leap years, and the default 0 for month and day never matches.
bool UserInfo::isTodayBirthday() const {
    const engine::WallTime today = foundationHooks.inGamesZone(foundationHooks.serverTime());
    return today.month() == birthMonth && today.day() == birthDay;
}

// KNIGHT_JOIN, for example, is looked up as "knight_join", so renaming an enum value changes the
// key.
engine::DateTime UserInfo::GetLastUpdate(LAST_UPDATE_KEY key) const {
    return dateUnder(lastupdate, engine::toLowerAscii(engine::enumName(key)));
}

// Numbers are padded with zeros so that comparing texts gives the order of the numbers. A
// contribution of 250 at index 7 starts with "0000000250_0007_". The index parts players with
// equal values and the UID keeps the texts distinct. A sort type without a rule falls through to
// plain index order.
std::string UserInfo::GetSortUID(const std::string& displayType, const std::string& sortType,
                                 int index) const {
    auto sortedBy = [&](const char* format, const auto& value) {
        return engine::compose(format, value, index, UID);
    };
    // Position, contribution and join time apply only to this display type; elsewhere these sort
    // types end in index order.
    if (displayType == "KnightMember") {
        // Subtracting from 99 turns the order round: a position with a higher number gets the
        // smaller text.
        if (sortType == "POSITION")
            return sortedBy("{0:00}_{1:0000}_{2}", 99 - static_cast<int>(knightPosition));
        if (sortType == "CONTRIBUTE") return sortedBy("{0:0000000000}_{1:0000}_{2}", knightContribution);
        if (sortType == "JOIN_TIME")
            return sortedBy("JOIN_{0:yyMMddHHmmss}_{1:0000}_{2}",
                            GetLastUpdate(LAST_UPDATE_KEY::KNIGHT_JOIN));
    }
    if (sortType == "LOGIN_TIME") return sortedBy("LOGIN_{0:yyMMddHHmmss}_{1:0000}_{2}", updatedAt);
    if (sortType == "ACCOUNT_LEVEL") return sortedBy("{0:000}_{1:0000}_{2}", GetLevel());
    return engine::compose("{0:0000}_{1}", index, UID);
}
