#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/features/UnlockCondition.h"
#include "game/masterdata/language/LanguageDictionary.h"

namespace engine {
class Sprite;
}

// A feature that opens as the player progresses, with the notice that announces it.
class NextInformation {
  public:
    int id = 0;
    int order = 0;
    std::string systemKey;
    bool isInvisible = false;  // in the notice of the next feature
    LanguageDictionary name, info;
    std::string iconName;  // "bundle/atlas/sprite"
    std::string helperKey;

    // As in UnlockCondition; LevelStage only serves lock components, VIPLevel nobody.
    int LimitArea = 0, LimitStage = -1, LevelStage = -1;
    int PlayerLevel = 0;
    int CardID = 0, CardLevel = 0;
    int QualifyID = 0, TotalQualifyDays = 0, QualifyDayCount = 0;
    int VIPLevel = 0;

    bool IsUnLock(std::string& unlockHint) const;
    std::string GetName() const;
    std::string GetInfo() const;
    bool GetSprite(engine::Sprite* sprite) const;

    FIELDS(NextInformation, void, id, order, systemKey, isInvisible, name, info, iconName, helperKey,
           LimitArea, LimitStage, LevelStage, PlayerLevel, CardID, CardLevel, QualifyID, TotalQualifyDays,
           QualifyDayCount, VIPLevel)
};

// The features in the order in which they open.
class NextData : public MasterTable<NextData, NextInformation> {
  public:
    static constexpr auto fileName = "Next.json";
    static constexpr auto missingRow = "Missing NextData Information. {0}";

    static void SetDataInfo(const std::optional<std::string>& json);

    static const Rows<NextInformation>& GetDataInfos() { return GetTable(); }
    using MasterTable::GetDataInfo;
    static Row<NextInformation> GetDataInfo(const std::string& systemKey);

    // `unlockKey` becomes the hint of the lock. A feature without a row is locked.
    static bool IsUnlock(std::string& unlockKey, int id);
    static bool IsUnlock(std::string& unlockKey, const std::string& systemKey);
    static Row<NextInformation> GetFirstLockedData(std::string& unlockHint, bool skipInvisible);
    static std::optional<std::string> GetUnlockSystemNameByPlayerLevel(int playerLevel);

    // Copies the conditions that the row has; the lock keeps its others.
    static void OverwriteSettingForLocker(int id, UnlockCondition& locker);
};
