/*
 * Decides each frame whether a locked feature may open. The conditions are refreshed first, then a
 * copy of them is tested; a failed test puts its reason on the label, and a passed one records the
 * flag or asks for the animation and hides the overlay. hintStr carries the reason from the test
 * to the message box.
 */
#include "game/lobby/hints/Locker.h"

#include "game/lobby/ScreenName.h"
#include "game/lobby/hints/UnlockAnimationController.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/MainInfo.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

bool Locker::IsUnLock(std::string& hintStr, const NextInformation& row) {
    return UnlockCondition{row.LimitArea, row.LimitStage, row.LevelStage,      row.PlayerLevel,
                           row.CardID,    row.CardLevel,  row.QualifyDayCount, row.TotalQualifyDays,
                           row.QualifyID, row.VIPLevel}
        .IsUnLock(hintStr);
}

void Locker::RefreshConditions() {
    // A row number of 0 or more takes over completely: the configuration values below are then not
    // applied.
    if (overwriteByNextID >= 0) return NextData::OverwriteSettingForLocker(overwriteByNextID, *this);
    for (const auto& [key, fields] : overWriteLimitContents)
        for (const engine::Property& field : fields)
            if (!key.empty()) field.write(ConfigIntData::GetConfig(key));
}

void Locker::frame() {
    RefreshConditions();
    if (LimitArea == 0) LimitArea = MainInfo::areaID();
    // A copy, so that clearing VIPLevel for this test leaves the component's own field as it was.
    UnlockCondition condition = *this;
    condition.VIPLevel = 0;  // an overlay never opens by it
    if (condition.IsUnLock(hintStr)) return Unlock();
    OptionalWidgets::Write(hint, hintStr);
}

void Locker::Unlock() {
    const ClientData& data = ClientData::instance();
    // Without an animation the flag is set at once. Otherwise the animation sets it when it shows,
    // so a flag already present means there is nothing left to play.
    if (!showUnlockAnimation || unlockSetFlag.empty())
        data.SetFlag(unlockSetFlag);
    else if (!data.HasFlag(unlockSetFlag))
        UnlockAnimationController::ShowInTurn({unlockSetFlag, unlockHintKey,
                                               ScreenName::Resolve(unlockAnimationBundle),
                                               ScreenName::Resolve(unlockAnimationAsset)});
    hintStr.clear();
    OptionalWidgets::Write(hint, "");
    object()->setActive(false);
}

void Locker::ShowIfLock() {
    if (hintStr.empty()) hintStr = Caption::Get("ui_locker_hint_cannotFindBattleDataInfo");
    if (!showIfLockMsgBoxNeedCallback) return UIPopUpNoReply::Quick(hintStr);
    UIPopUp_::Open(Caption::Get("ui_locker_hint_title"), hintStr, UIPopUp_::Action());
}
