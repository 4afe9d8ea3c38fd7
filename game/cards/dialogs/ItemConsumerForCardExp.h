#pragma once

#include "game/cards/dialogs/ExpFeeding.h"
#include "game/cards/dialogs/ItemConsumer.h"

class UIButtonParam;
class UIChangeExperience;
class UIChangeQuality;
class UIChangeStuff;

// Feeds experience items to a card: a stepper for each, the gold that it costs, and the level and stats that
// it leads to. OK leaves it open; the caller sets it up again when the server has answered.
class ItemConsumerForCardExp : public CardItemConsumer {
  public:
    using OkCallback = engine::Handler<const std::vector<Stuff>&>;  // every item, also those left at 0

    // Shows the dialog for an owned card, or refreshes it, and notes the card for "UseItem".
    static ItemConsumerForCardExp* OpenItemConsume_CardExp(std::string assetID, OkCallback y_CB,
                                                           Action n_CB = {}, bool isUnitCard = true);

    // `fixedConsume` is the gold for one point. Show or refresh the dialog afterwards.
    void Setup(const std::string& title, const std::string& msg, const std::string& AssetID,
               std::vector<Stuff> consumer, const Stuff& fixedConsume, OkCallback okCB, Action noCB);
    void SetupAbility(const std::string& title, const std::string& origability_json,
                      const std::string& AssetID, std::vector<Stuff> consumer, const Stuff& fixedConsume,
                      OkCallback okCB, Action noCB);
    void Refresh() { InitializeUI(); }
    void Ok() override;

    int GetAvailableItemMax(int skipIdx) const { return feeding.MaxOf(skipIdx); }
    void ChangeConsumerCB(int id, int quality);
    void ChangeTargetQuqality(int quality);  // of the first item, whatever its bounds
    bool CanForcePreviewSpecifyLevel() const { return !upgradeLevelButtons.empty(); }
    // The level that the button leads to, or -1.
    int CalculateQualityByUpgradeLevelButton(UIButtonParam* upLvBtn, bool needUpdateConsumer);
    void ClickBySpecifyLevel(int level_max);

  private:
    void InitializeUI() override;
    void MakeRows();
    void Choose(const std::vector<int>& amounts);  // of each item; 0 for those that it lacks
    void ShowChoice();
    void ShowStatsAfter(int64_t addedExp);
    void ReturnToDefaultButton();
    std::string DescribeResources() const;
    void PlayGatherEffect();

    engine::Ref<UIChangeExperience> expPreview;
    std::vector<engine::Ref<UIButtonParam>> upgradeLevelButtons;
    int defaultUpgradeLvButtonIndex = 0;
    bool showNumNotEnough = true;  // else the preview stops at what can be paid

    std::vector<Stuff> consumer;  // with the chosen amounts
    Stuff fixedConsume;
    OkCallback okCB_select;
    ExpFeeding feeding;
    std::vector<engine::Ref<UIChangeQuality>> steppers;  // in the order of `consumer`
    engine::Ref<UIChangeStuff> targetFixedStuff;

    FIELDS(ItemConsumerForCardExp, CardItemConsumer, expPreview, upgradeLevelButtons,
           defaultUpgradeLvButtonIndex, showNumNotEnough)
    ACTIONS(ClickBySpecifyLevel)
};
