#pragma once

#include "game/equipment/EquipmentInterfaces.h"
#include "game/equipment/items/ItemPanel.h"

class UIQualitySelection;

// Turns items into draws: each kind that can be merged names a gacha, which takes so many of it for one draw.
class MergePanel : public ItemPanel {
  public:
    static int MostAtOnce(int held, int perDraw);  // items, not draws

    void Initialize() override;
    void InitializeItemList() override;
    void RefreshOtherUI() override;
    void ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset> _asset) override;

    void DoMerge();

  private:
    static Rows<ItemInformation> mergeItemList();
    static std::vector<int> gachaIDs();
    std::shared_ptr<GachaInfo> selectItemGacha() const;  // none also for one that takes nothing

    void ForgetWhatIsUsedUp();
    void UpdateSelectionQualityCB(int quality);
    void Merge(std::shared_ptr<GachaInfo> gacha, int draws);
    void ShowResult(const GachaInfo& gacha, const std::vector<Stuff>& rewards);
    void RefreshUI_AfterServer();

    engine::Ref<UIButton> mergeButton;
    engine::Ref<UIQualitySelection> mergeStuffSelection;
    engine::Ref<engine::Label> mergeHint;
    engine::Ref<GachaRates> gachaRateList;
    int selectItemQuality = -1;

    FIELDS(MergePanel, ItemPanel, mergeButton, mergeStuffSelection, mergeHint, gachaRateList)
    ACTIONS(DoMerge)
};
