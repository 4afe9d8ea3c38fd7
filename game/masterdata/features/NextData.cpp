/*
 * Decides which features are open to the player and which one opens next. SetDataInfo sorts the
 * rows by their order, and GetFirstLockedData relies on this, as it takes the first locked row it
 * meets. The checks by id, by key and by position all end in NextInformation::IsUnLock, which
 * hands the row's limits to an UnlockCondition and gets the hint from it.
 * OverwriteSettingForLocker instead passes the limits on to a lock that someone else holds.
 */
#include "game/masterdata/features/NextData.h"

#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/language/LanguageLoader.h"

namespace {

// Clears the hint itself because a missing row never gets to IsUnLock, and the caller's old hint
// would otherwise survive.
bool isRowUnlocked(const Row<NextInformation>& row, std::string& hint) {
    hint.clear();
    return row && row->IsUnLock(hint);
}

}  // namespace

bool NextInformation::IsUnLock(std::string& unlockHint) const {
    const UnlockCondition condition = {.LimitArea = LimitArea,
                                       .LimitStage = LimitStage,
                                       .LevelStage = -1,
                                       .PlayerLevel = PlayerLevel,
                                       .CardID = CardID,
                                       .CardLevel = CardLevel,
                                       .QualifyDayCount = QualifyDayCount,
                                       .TotalQualifyDays = TotalQualifyDays,
                                       .QualifyID = QualifyID};
    unlockHint.clear();
    return condition.IsUnLock(unlockHint);
}

std::string NextInformation::GetName() const {
    return LanguageLoader::GetCaption(name);
}

std::string NextInformation::GetInfo() const {
    return LanguageLoader::GetCaption(info);
}

// Splits at the last slash: "UI/Icons/Gem" gives the atlas "ui/icons" and the sprite "Gem". Only
// the atlas is put in lower case. A name without a slash, or with an empty part before it, uses
// the default atlas.
bool NextInformation::GetSprite(engine::Sprite* sprite) const {
    const size_t slash = iconName.rfind('/');
    const std::string atlas =
        slash == std::string::npos ? "" : engine::toLowerAscii(iconName.substr(0, slash));
    const std::string spriteName = slash == std::string::npos ? iconName : iconName.substr(slash + 1);
    return SerialDataInfo::GetSprite(sprite, atlas.empty() ? ProjectConfig::DEFAULT_ATLAS_KEY : atlas,
                                     spriteName, false);
}

void NextData::SetDataInfo(const std::optional<std::string>& json) {
    std::optional<Rows<Information>> rows = readRows(json);
    // Without readable rows the present table stays as it is.
    if (!rows) return;
    // Stable, so rows of equal order keep their sequence from the file.
    std::ranges::stable_sort(*rows, {}, &Information::order);
    setRows(std::move(*rows));
}

Row<NextInformation> NextData::GetDataInfo(const std::string& systemKey) {
    return firstRow([&](const Information& row) { return row.systemKey == systemKey; });
}

bool NextData::IsUnlock(std::string& unlockKey, int id) {
    return isRowUnlocked(GetDataInfo(id), unlockKey);
}

bool NextData::IsUnlock(std::string& unlockKey, const std::string& systemKey) {
    return isRowUnlocked(GetDataInfo(systemKey), unlockKey);
}

// Each row tested clears the hint before its own check, so at the end it belongs to the row
// returned.
Row<NextInformation> NextData::GetFirstLockedData(std::string& unlockHint, bool skipInvisible) {
    Row<Information> locked = firstRow([&](const Information& row) {
        return !(skipInvisible && row.isInvisible) && !row.IsUnLock(unlockHint);
    });
    if (!locked) unlockHint.clear();
    return locked;
}

// Looks for the exact level, not a threshold: a feature of level 10 is found for 10 but not for
// 11.
std::optional<std::string> NextData::GetUnlockSystemNameByPlayerLevel(int playerLevel) {
    const Row<Information> feature =
        firstRow([&](const Information& row) { return row.PlayerLevel == playerLevel; });
    return feature ? std::optional(feature->GetName()) : std::nullopt;
}

void NextData::OverwriteSettingForLocker(int id, UnlockCondition& locker) {
    const Row<Information> row = GetDataInfo(id);
    if (!row) return;
    // The area counts only with a stage of either kind. Area 3 with both stages at -1 leaves the
    // lock's place alone; area 3 with LimitStage 5 replaces all three values, setting LevelStage
    // to -1, so that places of two sources don't mix.
    if (row->LimitArea != 0 && (row->LimitStage != -1 || row->LevelStage != -1)) {
        locker.LimitArea = row->LimitArea;
        locker.LimitStage = row->LimitStage;
        locker.LevelStage = row->LevelStage;
    }
    if (row->PlayerLevel != 0) locker.PlayerLevel = row->PlayerLevel;
    // Card and level are a pair; if either is 0, the lock keeps both of its own.
    if (row->CardID != 0 && row->CardLevel != 0) {
        locker.CardID = row->CardID;
        locker.CardLevel = row->CardLevel;
    }
    // The day count alone decides whether the three qualification values are taken over.
    if (row->QualifyDayCount != 0) {
        locker.QualifyDayCount = row->QualifyDayCount;
        locker.QualifyID = row->QualifyID;
        locker.TotalQualifyDays = row->TotalQualifyDays;
    }
}
