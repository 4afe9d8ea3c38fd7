#pragma once

#include <string>

// What the player must have done before a feature opens. Only the first condition that is set counts, in this
// order.
struct UnlockCondition {
    int LimitArea = 0;  // a passed quest
    int LimitStage = -1;
    int LevelStage = 0;  // other than -1: the stage that the hint names instead of the quest
    int PlayerLevel = 0;
    int CardID = 0;  // a card at a level
    int CardLevel = 0;
    int QualifyDayCount = 0;  // days of a qualification
    int TotalQualifyDays = 0;
    int QualifyID = 0;
    int VIPLevel = 0;

    // Also gives the text that tells why the feature is locked, unless there is one already.
    bool IsUnLock(std::string& hintStr) const;

  private:
    bool isQuestPassed(std::string& hintStr) const;
    bool isCardGrown(std::string& hintStr) const;
    bool hasQualifiedLongEnough() const;
};
