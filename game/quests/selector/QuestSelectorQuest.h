#pragma once

#include <vector>

#include "engine/widgets/Container.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/cards/ConditionUIStar.h"
#include "game/ui/cards/UITag.h"
#include "game/ui/lists/BaseScrollViewObject.h"
#include "game/ui/screens/UIButton.h"

// A quest, as a row of a list or inside a node of a map.
class QuestSelectorQuest : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<int, int>;  // area and quest

    engine::Ref<engine::Object> isSelected;  // a frame, for screens that mark a quest
    int areaID = -1, questID = -1;

    virtual bool Initialize(BattleMapData::Quest mapInfo, Callback cb);
    void TriggerThis() { OnClickQuestCB(areaID, questID); }
    void CheckPlayLogLimitInfo();
    const BattleMapData::Quest& GetMapInfo() const { return _mapInfo; }

  private:
    struct LabelLook {
        glm::vec4 colour;
        glm::vec2 effectDistance;
        engine::TextEffect effect;
    };

    void ShowTexts();
    void StyleName();
    void ShowLock();
    void ShowMarks();
    void ShowFirstReward();

    engine::Ref<engine::Label> questNameLabel, questInfoLabel, subName;
    engine::Ref<engine::Sprite> locker, BG2;
    engine::Ref<engine::Object> isStory, isBattle, hasBoss;
    engine::Ref<engine::Sprite> Checked;
    engine::Ref<UIButton> button;
    engine::Ref<engine::Label> lockHint, questLevel;
    engine::Ref<engine::Sprite> Icon;  // of the first reward
    engine::Ref<engine::Label> IconAmount;
    std::vector<engine::Ref<ConditionUIStar>> star;
    engine::Ref<engine::Label> playLogLimit;
    engine::Ref<engine::Object> playLogInfoBtn;
    std::vector<engine::Ref<engine::Container>> uiTable;
    engine::Ref<UITag> uiTag;

    // The rows of a tower take turns among three backgrounds, which the format names.
    engine::Ref<engine::Sprite> questTowerBG;
    int questTowerRandomSize = 0;
    std::string questTowerBGName;

    bool isOverwritePureStoryAppearance = true;
    glm::vec4 pureStoryAppear_color{1, 1, 1, 1};
    glm::vec2 pureStoryAppear_effectDistance{2, 2};
    engine::TextEffect pureStoryAppear_effectStyle = engine::TextEffect::Outline8;
    std::optional<LabelLook> usualNameLook;  // for when the row is used again for a battle

    Callback OnClickQuestCB;
    BattleMapData::Quest _mapInfo;

    FIELDS(QuestSelectorQuest, BaseScrollViewObject, questNameLabel, questInfoLabel, subName, locker, BG2,
           isStory, isBattle, hasBoss, Checked, button, lockHint, questLevel, Icon, IconAmount, star,
           playLogLimit, playLogInfoBtn, uiTable, uiTag, questTowerBG, questTowerRandomSize, questTowerBGName,
           isSelected, isOverwritePureStoryAppearance, pureStoryAppear_color, pureStoryAppear_effectDistance,
           pureStoryAppear_effectStyle)
    ACTIONS(TriggerThis, CheckPlayLogLimitInfo)
};
