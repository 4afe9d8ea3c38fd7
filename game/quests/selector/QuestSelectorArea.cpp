/*
 * Fills one area's widgets with its texts, lock, pictures and remaining plays, and marks it when
 * selected. Initialize must succeed before ShowLock and ShowPictures run, as they read areaInfo
 * unchecked. ShowPlays and the limit dialog accept a missing row.
 */
#include "game/quests/selector/QuestSelectorArea.h"

#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/quests/selector/DailyLimit.h"
#include "game/ui/cards/OptionalWidgets.h"

bool QuestSelectorArea::Initialize(int id, Callback cb) {
    areaID = id;
    OnClickAreaCB = std::move(cb);
    areaInfo = BattleAreaData::GetDataInfo(id);
    // No widget has been filled yet; CreateAreaRow destroys the row on this result.
    if (!areaInfo) return false;

    SetupUID(std::to_string(areaInfo->order));
    OptionalWidgets::Write(areaNameLabel, areaInfo->GetName());
    OptionalWidgets::Show(areaNameLabel, true);
    OptionalWidgets::Write(areaInfoLabel, areaInfo->GetInfo());
    ShowLock();
    ShowPictures();
    ShowPlays();
    return true;
}

// Separate from Initialize so that ShowPlaysOfAreas can renew the counts without building the rows
// again.
void QuestSelectorArea::ShowPlays() {
    DailyLimit::ShowOfArea(areaInfo.get(), playLogLimit, playLogInfoBtn);
}

void QuestSelectorArea::ShowLock() {
    std::string reason;
    bool isLock = false;
    areaInfo->GetLockStatus(reason, isLock);
    OptionalWidgets::Show(locker, isLock);
    OptionalWidgets::Write(lockHint, reason);
    // Without a button, the lock and its reason are still shown.
    if (!button) return;
    button->buttonID = std::to_string(areaID);
    button->setUsable(!isLock);
}

void QuestSelectorArea::ShowPictures() {
    if (iconSprite) areaInfo->GetSprite(iconSprite);
    if (bgTexture)
        MiscUtilities::PlacePicture(*bgTexture, FileManager::LoadBG(areaInfo->bgTexture), areaInfo->bgOffset);
    if (!logoTexture) return;
    // The language keyword in the name is replaced by the current tag, so one data row can name a
    // logo for several languages.
    const std::string logo = engine::replaceAll(areaInfo->logoTexture, ProjectConfig::KeyWord::LANGUAGE,
                                                LangMaintainData::GetLangTag());
    // An empty name skips the load and passes nullptr to PlacePicture.
    MiscUtilities::PlacePicture(*logoTexture, logo.empty() ? nullptr : FileManager::LoadTexture(logo),
                                areaInfo->logoOffset);
}

void QuestSelectorArea::SelectThis(bool isSelect) {
    isSelected = isSelect;
    OptionalWidgets::Show(selectedSprite, isSelected);
}

void QuestSelectorArea::CheckPlayLogLimitInfo() {
    DailyLimit::Explain(areaInfo.get());
}
