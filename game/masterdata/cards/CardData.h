#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/TagList.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/records/Item.h"
#include "game/masterdata/records/Stuff.h"

namespace engine {
class Object;
}

class Asset;
class Card;
class UserInfo;

// A skill of a card and what teaches it.
struct CardSkillLimited {
    int learnLV = 0;
    int learnBreak = 0;  // the limit break; 0: none
    int id = 0;
};

// Any card of the game: the player's characters, memory cards, servants, and the monsters that enemies are
// built from. Cards, skins and memory cards of one character point to the same origin card.
class CardInformation : public SerialDataInfo {
  public:
    // Up to this limit break a card has its own skills, beyond it their bonus skills.
    static constexpr int LimitBonusValue = 3;

    // The computer's order of actions under a condition.
    struct AIByCondition {
        double hpRatioThreshold = -1;
        int hpThreshold = -1;
        int startTime = -1;
        int endTime = -1;
        std::vector<int> aiOrder;

        FIELDS(AIByCondition, void, hpRatioThreshold, hpThreshold, startTime, endTime, aiOrder)
    };

    // What counts in a card's full stats. Nothing given for the equipment means what the card wears.
    struct GetStatusInput;

    LanguageDictionary title;
    int originIDBind = 0;
    int gridRangeX = -1, gridRangeY = -1;
    bool isMain = false;
    bool isUsedSkin = false;
    int weightLV = 1;
    int job = -1;
    int elem = -1;
    int role = -1;
    std::string atlasName_v2, iconName_v2;
    int actionTimes = 0;
    int baseCost = 0;
    double resistance_earth = 1, resistance_water = 1, resistance_fire = 1;
    double resistance_wind = 1, resistance_light = 1, resistance_dark = 1;
    std::vector<int> equipmentType;
    std::vector<int> bufResist;
    int hp = 0, mp = 0, atk = 0, def = 0, agi = 0, mag = 0, mdef = 0;
    double counterRate = 0;
    int countRange = 0;
    int comboRange = 0;
    int mov = 0;
    std::vector<int> aiOrder;
    std::vector<AIByCondition> aiOrderByCondition;

    // Skills
    int skill1 = 0, skill2 = 0;
    int refineType_limitBreak = 0;
    int refineType_rareUp = 0;
    int ultimate = 0, spUltimate = 0, awakenUltimate = 0;
    std::vector<int> awakenSkills;  // replaces skills, place by place
    std::vector<int> skills;
    int attackRange = 0;
    int initPos = 0;
    int radius = 90;
    std::vector<int> startSkillSequence;
    std::vector<int> loopSkillSequence;
    int classSkill = 0;
    int pskill = 0;
    int sup_skill = 0, sup_pskill = 0;
    int counterSkill = 0, comboSkill = 0;
    int awakenRefineType = 0, awakenLevel = 0, awaken_pskill = 0;
    int awakenSPRefineType = 0, awakenSPLevel = 0, awakenSP_pskill = 0;
    int breakSkill1 = 0, breakSkill2 = 0, breakSkill3 = 0;
    int breakSkill4 = 0, breakSkill5 = 0, breakSkill6 = 0;

    // Growth, stories and voice
    int expCurve = 0;
    int kizunaCurve = 0, kizunaMax = 0;
    std::string expeditionEventStart, expeditionEventEnd;
    std::string cv;
    int dialog = 0;
    int libraryInfo = 0;

    // The standing picture
    std::string tachieBundle, tachieAsset;
    int tachieSpineUse_limit = 0;
    std::string tachieSpineBundle, tachieSpineAsset;
    double tachieHeight = 0;
    float tachieRotate = 0;
    double tachieX = 0;
    double tachieScale = 0;
    std::string tachieSpineDefaultAnimateIdle, tachieSpineDefaultAnimateWink;
    std::vector<std::string> tachieSpineDefaultAnimateOverride;
    std::string tachieSpineDefaultSkin;
    std::string tachieExtraPrefab;
    bool tachieSpineIsFull = false;
    std::string bgBundle, bgAsset;
    std::string tachieFullBodyURL;
    std::string cgPrefab1Bundle, cgPrefab1Asset;
    std::string cgPrefab2Bundle, cgPrefab2Asset;
    std::string cgPrefab3Bundle, cgPrefab3Asset;

    // The figures in battles and on maps
    std::string btSpineBundle, btSpineAsset, btSpineSkin;
    std::string btSpineIdle, btSpineWalk, btSpineRun, btSpineAttack, btSpineWound, btSpineStun;
    double btSpineX = 0, btSpineY = 0;
    float btSpineScale = 0;
    std::string btIconBundle, btIconAsset;
    std::string mapSpineBundle, mapSpineAsset, mapSpineSkin;
    std::string bundle3D, asset3D;
    std::string bt3DBundle, bt3DAsset;
    float bt3DOffsetHeight = 0;

    int duplicateItemID = 0, limitBreakItemID = 0, limitBreakItemID2 = 0;
    std::string previewEvent_eventName;
    int previewEvent_startIndex = -1, previewEvent_endIndex = -1;
    int libraryAbilityLevel = -1, libraryAbilitySkill = -1, libraryAbilityLimit = -1;

    // The standing picture of editions that are not for adults; what is missing is taken from the other one.
    std::string tachieFullBodyNormalURL;
    std::string tachieSpineNormalBundle, tachieSpineNormalAsset;
    double tachieNormalX = 0, tachieNormalHeight = 0, tachieNormalScale = 0;
    float tachieNormalRotate = 0;
    std::string tachieSpineNormalDefaultAnimateIdle, tachieSpineNormalDefaultAnimateWink;
    std::string tachieSpineNormalDefaultSkin;
    std::string tachieNormalExtraPrefab;

    const std::vector<int>& GetTag() const { return tags.withOwnID(id); }
    void SetTag(std::optional<std::vector<int>> value) { tags.set(std::move(value)); }

    // The main character bears the name of the profile, or of the player.
    std::string GetName(const UserInfo* profile = nullptr) const override;
    std::string GetTitle() const;
    std::string GetJob() const;
    int GetWeightLV() const { return weightLV < 2 ? 1 : weightLV; }
    // Whether the unit covers more than one cell; x and y are -1 if not.
    bool checkMultiGrid(int& x, int& y) const;
    bool HasLibraryAbility() const {
        return libraryAbilityLevel >= 0 && libraryAbilitySkill >= 0 && libraryAbilityLimit >= 0;
    }
    int GetKizunaCurve() const;
    int GetKizunaMax() const;
    std::string GetIdleName() const;

    // Skills at a limit break (CardInformationSkills.cpp)
    static int GetSkill1LimitBonusID(int id, int limit);
    int GetSkill1(int limit) const;
    int GetUltimateSkill(int limit) const;
    int GetPassiveSkill(int limit) const;
    int GetAwakenSkill(int skillId, int limit) const;  // -1: none
    std::vector<CardSkillLimited> GetAllSkill(int limit) const;

    // The materials of the next step; none when there is no further one.
    std::optional<std::vector<Stuff>> GetLimitBreakRequire(int limit) const;
    std::optional<std::vector<Stuff>> GetRareUpRequire(int rare) const;
    std::vector<Stuff> GetAwakenRequire(const std::string& awakenType) const;

    // Pictures in the variant of this edition (CardInformationPictures.cpp)
    std::string GetTachieSpineBundle() const;
    std::string GetTachieSpineAsset() const;
    double GetTachieNormalX() const;
    double GetTachieNormalHeight() const;
    double GetTachieNormalScale() const;
    float GetTachieNormalRotate() const;
    std::string GetTachieNormalExtraPrefab() const;
    std::string GetTachieSpineNormalDefaultAnimateIdle() const;
    std::string GetTachieSpineDefaultAnimateWink() const;
    std::string GetTachieSpineNormalDefaultSkin() const;
    std::string GetTachieFullBodyURL() const;
    // A figure name with one variant per gender, "f#m", in that of the target or of the player.
    static std::string GetMainCardAsset(const std::string& assetName, const UserInfo* target = nullptr);
    engine::Object* Get3DModel() const;
    // Opens the card's CG screen for "awaken" or "awaken_sp"; none if there is no such screen.
    engine::Object* GetCardCG(const std::string& qualify) const;

    // Lists
    bool CanDisplay(const std::vector<std::string>& filterList, const Card* card, bool isIntersection) const;
    std::string GetSortUID(const std::string& sortType, int index, const Card* card,
                           double& abilityValue) const;

    // Stats (CardInformationStats.cpp)
    double GetHP(int lv, int rare, int limit, bool isUnit) const;
    double GetMP(int lv, int rare, int limit, bool isUnit) const;
    double GetATK(int lv, int rare, int limit, bool isUnit) const;
    double GetDEF(int lv, int rare, int limit, bool isUnit) const;
    double GetAGI(int lv, int rare, int limit, bool isUnit) const;
    double GetMAG(int lv, int rare, int limit, bool isUnit) const;
    double GetMDEF(int lv, int rare, int limit, bool isUnit) const;
    double GetSkillPowerRate(int lv, int rare, int limit, bool isUnit) const;
    AbilityStatus::ForDouble GetStatus_base(const GetStatusInput& input) const;
    AbilityStatus::ForDouble GetStatus_equips(const GetStatusInput& input) const;
    AbilityStatus::ForDouble GetStatus_other(const GetStatusInput& input) const;
    AbilityStatus::ForDouble GetStatus_all(const GetStatusInput& input) const;

  private:
    double grownStatistic(int base, int rareUpTotalBonus, int lv, int rare, int limit, bool isUnit) const;
    bool isNormalVariant(const std::string& normal) const;

    TagList tags;

    FIELDS(CardInformation, SerialDataInfo, title, originIDBind, gridRangeX, gridRangeY, isMain, isUsedSkin,
           weightLV, job, elem, role, atlasName_v2, iconName_v2, actionTimes, baseCost, resistance_earth,
           resistance_water, resistance_fire, resistance_wind, resistance_light, resistance_dark,
           (tag, GetTag, SetTag), equipmentType, bufResist, hp, mp, atk, def, agi, mag, mdef, counterRate,
           countRange, comboRange, mov, aiOrder, aiOrderByCondition, skill1, skill2, refineType_limitBreak,
           refineType_rareUp, ultimate, spUltimate, awakenUltimate, awakenSkills, skills, attackRange,
           initPos, radius, startSkillSequence, loopSkillSequence, classSkill, pskill, sup_skill, sup_pskill,
           counterSkill, comboSkill, awakenRefineType, awakenLevel, awaken_pskill, awakenSPRefineType,
           awakenSPLevel, awakenSP_pskill, breakSkill1, breakSkill2, breakSkill3, breakSkill4, breakSkill5,
           breakSkill6, expCurve, kizunaCurve, kizunaMax, expeditionEventStart, expeditionEventEnd, cv,
           dialog, libraryInfo, tachieBundle, tachieAsset, tachieSpineUse_limit, tachieSpineBundle,
           tachieSpineAsset, tachieHeight, tachieRotate, tachieX, tachieScale, tachieSpineDefaultAnimateIdle,
           tachieSpineDefaultAnimateWink, tachieSpineDefaultAnimateOverride, tachieSpineDefaultSkin,
           tachieExtraPrefab, tachieSpineIsFull, bgBundle, bgAsset, tachieFullBodyURL, cgPrefab1Bundle,
           cgPrefab1Asset, cgPrefab2Bundle, cgPrefab2Asset, cgPrefab3Bundle, cgPrefab3Asset, btSpineBundle,
           btSpineAsset, btSpineSkin, btSpineIdle, btSpineWalk, btSpineRun, btSpineAttack, btSpineWound,
           btSpineStun, btSpineX, btSpineY, btSpineScale, btIconBundle, btIconAsset, mapSpineBundle,
           mapSpineAsset, mapSpineSkin, bundle3D, asset3D, bt3DBundle, bt3DAsset, bt3DOffsetHeight,
           duplicateItemID, limitBreakItemID, limitBreakItemID2, previewEvent_eventName,
           previewEvent_startIndex, previewEvent_endIndex, libraryAbilityLevel, libraryAbilitySkill,
           libraryAbilityLimit, tachieFullBodyNormalURL, tachieSpineNormalBundle, tachieSpineNormalAsset,
           tachieNormalX, tachieNormalHeight, tachieNormalScale, tachieNormalRotate,
           tachieSpineNormalDefaultAnimateIdle, tachieSpineNormalDefaultAnimateWink,
           tachieSpineNormalDefaultSkin, tachieNormalExtraPrefab)
};

struct CardInformation::GetStatusInput {
    std::shared_ptr<Card> card;
    std::optional<std::vector<std::shared_ptr<Asset>>> equips;
    Rows<EquipmentInformation> equips_info;  // rows of the equipment, if the caller has them
    bool isShowIsntEquip;
    std::optional<std::vector<Item>> items;  // whose titles and abilities count
    bool useMyOwnTitle = false;              // the player's items instead
    std::shared_ptr<const UserInfo> profile;
    AbilityStatus::ForDouble abilityAll;  // where callers keep the result

    GetStatusInput();
    GetStatusInput(std::shared_ptr<Card> card, bool useMyOwnTitle, std::shared_ptr<const UserInfo> profile);
};

class CardData : public MasterTable<CardData, CardInformation> {
  public:
    static constexpr auto fileName = "Card.json";
    static constexpr auto missingRow = "Cannot find id: {0}";

    enum class Type { Unit = 0, MemoryCard = 1, Servant = 2 };

    // Names the rows to leave out.
    using Filter = std::function<bool(const CardInformation&)>;

    // Adds rows and replaces those of the same id; rows of earlier loads stay.
    static void SetDataInfo(const std::optional<std::string>& json);

    static int GetCardBaseID(int CardID);
    static int GetInitPosByAssetID(const std::string& assetID);
    static bool IsPlayerCard(int id);  // a unit that players can own
    static Rows<CardInformation> GetPlayerCardDatas(const Filter& NeedFilter = nullptr);
    // The first caller's filter holds for the run.
    static Rows<CardInformation> GetPlayerMemoryCardData(const Filter& NeedFilter = nullptr);
    static Rows<CardInformation> GetMonsterCardDatas(bool needCharInfo, const Filter& NeedFilter = nullptr);
    static Row<CardInformation> GetDataInfoMain(bool isMemoryCard = false);

    static int GetMaxLevelPossible(const CardInformation& cardInfo);
    static int GetMaxLevel(const Card& card, bool accountMaxCheckSystemMax);
    static int GetLimitFromLevel(int level);

    // The smallest and largest values that filters offer; -1 when there is none.
    static void GetLimitRange(int& min, int& max);
    static void GetRareRange(int& min, int& max);
    static void GetJobRange(int& min, int& max);
    static void GetElemRange(int& min, int& max);
    static void GetCardTypeRange(int& min, int& max);

    // Names of animations and skins; without a row, or where it names none, the edition's own.
    static std::string GetIdleName_tachie(const CardInformation* info);
    static std::string GetWinkName_tachie(const CardInformation* info);
    static std::string GetSkinName_tachie(const CardInformation* info);
    static std::string GetIdleName_battle(const CardInformation* info);
    static std::string GetWalkName_battle(const CardInformation* info);
    static std::string GetRunName_battle(const CardInformation* info);
    static std::string GetAttackName_battle(const CardInformation* info);
    static std::string GetWoundName_battle(const CardInformation* info);
    static std::string GetStunName_battle(const CardInformation* info);
    static std::string GetSpineAssetName_battle(const CardInformation* info,
                                                const UserInfo* avatar = nullptr);

    static std::string GetKizunaNameByCardType(const CardInformation& info);
    static std::string GetKizunaNameByCardType(int cardType);
    static std::vector<int> GetFavoriteList();
    static bool CheckCardSkin(int cardID);
    static Rows<CardInformation> GetSortedQuestForSpeedAccess(const Rows<CardInformation>& allCards,
                                                              int displayLimit);

    // The sort keys of a list of cards, by unique id, while the list is being sorted.
    static void SnapShotTableByUID(const std::string& sortType,
                                   const engine::Dictionary<std::string, int>& showListIndex,
                                   const engine::Dictionary<std::string, std::shared_ptr<Card>>& showlist);
    static void ClearSnapShot();

    engine::Dictionary<std::string, std::string> snapShotTable;

  private:
    Rows<CardInformation> memoryCardTable;
};
