#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/ui/lists/BaseScrollViewObject.h"
#include "game/ui/screens/UIButton.h"

// An area of quests, as a row of a list or as a block of information.
class QuestSelectorArea : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<int, bool>;  // the area, and that the call comes from the list

    int areaID = -1;
    bool isSelected = false;
    Row<BattleAreaInformation> areaInfo;

    bool Initialize(int areaID, Callback cb);  // false without a row
    void ShowPlays();                          // those left today
    void SelectThis(bool isSelect);
    void TriggerThis() { OnClickAreaCB(areaID, true); }
    void CheckPlayLogLimitInfo();

  private:
    void ShowLock();
    void ShowPictures();

    engine::Ref<engine::Label> areaNameLabel, areaInfoLabel;
    engine::Ref<engine::Sprite> selectedSprite, locker, iconSprite;
    engine::Ref<engine::Picture> bgTexture, logoTexture;
    engine::Ref<UIButton> button;
    engine::Ref<engine::Label> lockHint, playLogLimit;
    engine::Ref<engine::Object> playLogInfoBtn;
    Callback OnClickAreaCB;

    FIELDS(QuestSelectorArea, BaseScrollViewObject, areaNameLabel, areaInfoLabel, selectedSprite, locker,
           iconSprite, bgTexture, logoTexture, button, lockHint, playLogLimit, playLogInfoBtn)
    ACTIONS(TriggerThis, CheckPlayLogLimitInfo)
};
