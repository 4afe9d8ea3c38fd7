#pragma once

#include <string>
#include <vector>

#include "engine/base/Property.h"
#include "engine/scene/Component.h"
#include "game/masterdata/features/UnlockCondition.h"

namespace engine {
class Label;
}

class NextInformation;

// The overlay of a locked button. It tells why the feature is locked, and hides itself once it no longer is.
class Locker : public engine::Component, public UnlockCondition {
  public:
    // Writes a whole number of the configuration into fields, as a rule conditions of the lock.
    struct LockerContent {
        std::string key;
        std::vector<engine::Property> propertyReferences;
        FIELDS(LockerContent, void, key, propertyReferences)
    };

    int overwriteByNextID = -1;  // the row of NextData that gives the conditions
    std::vector<LockerContent> overWriteLimitContents;
    std::string unlockSetFlag, unlockHintKey;
    bool showUnlockAnimation = false;  // once: until the player has the flag
    std::string hintStr;

    using UnlockCondition::IsUnLock;
    static bool IsUnLock(std::string& hintStr, const NextInformation& row);

    void enabled() override { RefreshConditions(); }
    void frame() override;
    void ShowIfLock();

  private:
    void RefreshConditions();
    void Unlock();

    engine::Ref<engine::Label> hint;
    bool showIfLockMsgBoxNeedCallback = false;
    std::string unlockAnimationBundle = "#lobbyui1", unlockAnimationAsset = "#UnlockAnimationObject";

    FIELDS(Locker, engine::Component, hint, showIfLockMsgBoxNeedCallback, LimitArea, LimitStage, LevelStage,
           PlayerLevel, CardID, CardLevel, VIPLevel, QualifyID, TotalQualifyDays, QualifyDayCount,
           unlockSetFlag, unlockHintKey, showUnlockAnimation, unlockAnimationBundle, unlockAnimationAsset,
           overwriteByNextID, overWriteLimitContents)
    ACTIONS(ShowIfLock)
};
