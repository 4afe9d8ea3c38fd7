#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/records/Asset.h"
#include "game/masterdata/records/KnightPosition.h"

class Card;
class CardInformation;

enum class Gender { FEMALE = 0, MALE = 1 };
ENUM_NAMES(Gender, FEMALE, MALE)

// A player's profile as the server sends it. Its attributes are the account's counters, its references the
// cards on show. The rules that also need what the player owns stand in game/userdata: CardsOnShow,
// GuildSkills, VIP, TeamTraining, Yggdrasill and ExpeditionCollection.
class UserInfo : public Asset {
  public:
    static constexpr auto AP_KEY = "ap";  // of the action points

    // The events of `lastupdate`, which lists them under their names in lower case.
    enum class LAST_UPDATE_KEY {
        GET_ANY_DATA = 0,
        CASHIER_QUALIFY_GET = 1,
        GOSSIP = 2,
        RETURNER = 3,
        VIA_LOGIN_API = 4,
        TASK_DAILY = 10,
        TASK_WEEKLY = 11,
        KNIGHT_CREATE = 20,
        KNIGHT_JOIN = 21
    };

    // What the account's growth adds to every card, kept by the rules that work it out.
    struct CachedAbilities {
        std::optional<AbilityStatus::ForInt> teamTraining, yggdrasill, expeditionCollection;
    };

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
    int totalCardBp = -1;
    mutable CachedAbilities cached;

    UserInfo() = default;
    UserInfo(std::string name, int birthMonth, int birthDay, Gender gender, int hairID, int faceID);

    // What profile screens edit and send. It has only what the player may change, and changes of its cards on
    // show reach `profile` at once.
    static std::shared_ptr<UserInfo> WorkingCopy(const std::shared_ptr<UserInfo>& profile);
    void SetReference(const std::string& key, const std::string& assetID);
    void AddLobbyDisplay(const std::string& assetID);

    int GetLevel() const { return GetLevelByExp(experience); }
    int GetNowLevelExperience() const;   // gained inside the level
    int GetNextLevelExperience() const;  // what the level spans
    static int GetLevelMax();
    static int GetLevelByExp(int exp);

    int FindMaxActionPoint() const;  // at this level
    // Works out the two values below it, which are -1 until then.
    void SetLvAndAP();
    int GetMaxActionPoint() const { return _ap_max; }
    // Seconds from the server's value to a whole point.
    double GetLastActionPoint() const { return _ap_last; }
    double GetPoint(const std::string& key) const;
    engine::DateTime GetPointLastUpdateTime(const std::string& key) const;
    int GetActionPoint() const;  // the whole ones that can be spent now
    double GetActionPointAt(engine::DateTime time) const;
    static double GetNowAPPoint();  // the player's, by the server's clock
    static int GetAPInterval();     // the seconds in which a point recovers

    // The player's own figure in battles, whose card always has the player's level.
    int guildMasterID() const;
    Row<CardInformation> GetGuildMasterCardInfo() const;
    std::shared_ptr<Card> GetGuildMasterCardData() const;
    void UpdateGuildMasterCardData() const;

    bool IsLearnedGuildSkill(int id) const;
    bool IsLearnedAtYggdrasill(int id) const;
    const AbilityStatus::ForInt* GetLibraryAbility(int id) const {
        return libraryAbilityDictionary.get(std::to_string(id));
    }

    bool HasAvatar() const { return birthMonth != 0 && birthDay != 0 && hairID != 0 && faceID != 0; }
    bool isTodayBirthday() const;
    engine::DateTime GetLastUpdate(LAST_UPDATE_KEY key) const;  // the smallest date if it never happened
    // The text by which lists sort players. Both types are empty for a list without a choice of order.
    std::string GetSortUID(const std::string& displayType, const std::string& sortType, int index) const;

  private:
    int _ap_max = -1;
    double _ap_last = -1;
    mutable std::shared_ptr<Card> guildMaster;
    std::weak_ptr<UserInfo> original;  // of a working copy

    FIELDS(UserInfo, Asset, UID, name, birthMonth, birthDay, gender, hairID, faceID, publicID, titleID,
           experience, introduction, point, point_lastupdate, lastupdate, lobbyDisplayList, profileTagList,
           guildSkills, vipLevelGiftsLog, knightUID, knightName, knightPosition, knightContribution,
           updatedAt, createdAt, libraryAbility, libraryAbilityDictionary, teamTrainingAbilityLevel,
           yggdrasillLearnedIDs, expeditionCollectionLevel, totalCardBp, (guildMasterID, guildMasterID, none))
};
ENUM_NAMES(UserInfo::LAST_UPDATE_KEY, GET_ANY_DATA, CASHIER_QUALIFY_GET, GOSSIP, RETURNER, VIA_LOGIN_API,
           TASK_DAILY, TASK_WEEKLY, KNIGHT_CREATE, KNIGHT_JOIN)
