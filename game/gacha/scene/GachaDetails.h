#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "game/gacha/scene/GachaExtraUI.h"

namespace engine {
class Container;
class Label;
}  // namespace engine

class GachaInfo;
class UIItem;
class UITemplateCard;

// What the scene tells about the selected gacha: its texts and times, the hints beside the pull buttons, what
// the player has to pay it with and what its campaign gives. Links that lead nowhere are hidden.
class GachaDetails {
  public:
    void Reset();
    void HideItems();
    void Show(const GachaInfo& gacha);  // without the purse
    void ShowOwnedCurrency(const GachaInfo& gacha);
    bool IsPurseOutdated(const GachaInfo& gacha) const;
    void RefreshCampaignV1Item();

  private:
    template <class T>
    using Ref = engine::Ref<T>;

    void ShowLinks(const GachaInfo& gacha);
    void ShowTimes(const GachaInfo& gacha);
    void ShowHints(const GachaInfo& gacha);
    void SetupCampaignV1Item(const GachaInfo& gacha);
    void SetupDisplayItem(int itemID);

    std::vector<Ref<engine::Label>> consumeHintList;
    std::vector<std::string> ownedLines;  // their texts
    int displayItem_useIndex = -1;
    int campaignV1_itemID = -1;

    Ref<engine::Object> watchGachaDetail, watchCardInfo, watchGachaURL, btn_shop, toCashierButton;
    Ref<engine::Label> time, restTime, restTimeHint, info, label_DuplicateGethint;
    GachaExtraUI::HintObjects hint_fixed_single, hint_dynamic_single, hint_fixed_combo, hint_dynamic_combo;
    Ref<engine::Container> ownHintTable;
    Ref<engine::Label> consumeContent;  // copied for each line of what the player owns
    Ref<engine::Object> consumeContentBG;
    Ref<UITemplateCard> displayItem_campaignV1;
    std::vector<Ref<UIItem>> displayItem;
    std::vector<Ref<engine::Object>> displayGem;

    FIELDS(GachaDetails, void, watchGachaDetail, watchCardInfo, watchGachaURL, btn_shop, toCashierButton,
           time, restTime, restTimeHint, info, label_DuplicateGethint, hint_fixed_single, hint_dynamic_single,
           hint_fixed_combo, hint_dynamic_combo, ownHintTable, consumeContent, consumeContentBG,
           displayItem_campaignV1, displayItem, displayGem)
};
