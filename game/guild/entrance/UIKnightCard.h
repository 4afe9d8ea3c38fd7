#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "game/masterdata/records/KnightInfo.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Container;
class Label;
}  // namespace engine

class UIButton;
class UIKnightFlagIcon;

// A guild at a glance, in the entrance's lists and on the guild's own page. Its template may leave out any
// widget.
class UIKnightCard : public BaseScrollViewObject {
  public:
    using ClickCallback = engine::Handler<std::string>;  // with the guild's id

    engine::Ref<UIKnightFlagIcon> flagIcon;

    // A button shows only if it has a callback; the keys are its caption's.
    void Setup(const KnightInfo& info, ClickCallback aCB = {}, const std::string& aKey = "",
               ClickCallback rCB = {}, const std::string& rKey = "");
    void ShowRecruitment(const KnightInfo::Recruit& recruitment);

    void ClickApply() { applyCB(knightUID); }
    void ClickReject() { rejectCB(knightUID); }

  private:
    engine::Ref<engine::Label> knightName, knightLv, knightRank, knightLeader, memberCount;
    engine::Ref<engine::Label> policy, joinWay, hireBoard, bulletinBoard;
    engine::Ref<UIButton> applyBtn, rejectBtn;
    engine::Ref<engine::Label> applyLabel, rejectLabel;
    engine::Ref<engine::Container> btnTable;

    std::string knightUID;
    ClickCallback applyCB, rejectCB;

    FIELDS(UIKnightCard, BaseScrollViewObject, knightName, flagIcon, knightLv, knightRank, knightLeader,
           memberCount, policy, joinWay, hireBoard, bulletinBoard, applyBtn, applyLabel, rejectBtn,
           rejectLabel, btnTable)
    ACTIONS(ClickApply, ClickReject)
};

// The labels of a guild's way of joining and of its policy, either of which may be missing.
void ShowJoinWayAndPolicy(const KnightInfo::Recruit& recruitment, engine::Label* joinWay,
                          engine::Label* policy);
