#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Toggle.h"
#include "game/quests/rules/MopUpLists.h"
#include "game/ui/lists/BaseScrollViewObject.h"

class QuestPrepareUIForMopup;
class UICard;
class UITemplateCard;

// A row of the mop-up page, in the look of its tab. Only the page knows what is ticked.
class QuestSelectorMopup : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<QuestSelectorMopup*>;

    MopUpQuestType typeDisplay = MopUpQuestType::Default;
    bool isSelected = false;

    // `assetList` is what the profile of the row's character pages through.
    bool Initialize(const QuestSelectorMopupData& entry, Callback selectCB,
                    std::vector<std::string> assetList);
    const std::optional<QuestSelectorMopupData>& questSelectorMopupData() const { return entry; }

    void UpdateRestTime();
    void UpdateSelected(bool selected);
    void UpdateBonus(bool force);
    void ClickSelect(bool selected);
    virtual void OnLongPress();

    void frame() override { UpdateBonus(false); }

  private:
    void ShowCharacter();
    void ShowLoots();

    engine::Ref<engine::Label> questNameLabel, areaNameLabel, restTimesLabel;
    engine::Ref<engine::Sprite> bonusSprite;
    std::vector<engine::Ref<UITemplateCard>> lootCardList;
    engine::Ref<engine::Toggle> selectToggle;
    engine::Ref<UICard> card;
    engine::Ref<QuestPrepareUIForMopup> questPrepareUIForMopUp;

    std::optional<QuestSelectorMopupData> entry;
    Callback selectCB;
    std::string assetID;  // of the character
    std::vector<std::string> assetList;
    int currentTeamIndex = -1;  // that the bonus mark stands for

    FIELDS(QuestSelectorMopup, BaseScrollViewObject, questNameLabel, areaNameLabel, restTimesLabel,
           bonusSprite, lootCardList, selectToggle, card, questPrepareUIForMopUp)
    ACTIONS(ClickSelect, OnLongPress)
};
