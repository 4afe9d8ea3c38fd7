#pragma once

#include "game/cards/lists/CardGrid.h"
#include "game/equipment/detail/UIEquipmentInfo.h"
#include "game/equipment/list/AssetChoice.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"

class HoldingNumber;

// A list of pieces: to look through, or to choose one or several from. For locking and selling many it opens
// the shared selector, which is another of its kind. Its display type names its captions.
class UIAssetPanel : public UIViewFlow, public HasQuotes {
  public:
    using Assets = AssetChoice::Assets;
    using Chosen = engine::Handler<const Assets&>;

    // Both outlive their caller: set them after Setup and before Open.
    std::function<bool(const Assets&)> OkStateCheck;  // none: OK can't be pressed
    AssetChoice::Test SelectAllFilter;                // true leaves a piece out

    static UIAssetPanel* OpenEquipSelector();  // still hidden

    // -- The list (UIAssetPanel.cpp) --

    void Setup(Assets list, const std::string& displayType, bool active);
    void Setup(Assets list, const std::string& displayType, int selectMax, Assets alreadySelect,
               Chosen selectCB, bool active);
    void Open();
    void Close() override;
    void RefreshUI();
    void RefreshAssetCB(std::shared_ptr<Asset> equip, int slot);
    void RefreshAssetsCB();
    void RefreshQuotes() override { RefreshAssetsCB(); }
    virtual void OpenAssetDetail(UITemplateCard* ui, std::shared_ptr<Asset> asset);

    void enabled() override;

    // -- Choosing (UIAssetPanelChoosing.cpp) --

    void ClickAssetCB(UITemplateCard* ui, std::shared_ptr<Asset> asset);
    void SelectAll();
    void DeSelectAll();
    void RemoveThis();
    void Ok();
    void Extra_SellMode();
    void Extra_LockMode();

  protected:
    UIEquipmentInfo::Callbacks DetailCallbacks();
    void MarkRows();

    engine::Ref<HoldingNumber> holdingNumber;
    engine::Ref<engine::Object> nonSelectedSubHint;
    engine::Ref<UITemplateCard> subInfo;  // the detail of the piece that was tapped last
    std::string selectingCardID;

  private:
    void SortNFilterCB();
    engine::Routine<> ShowList();
    Assets Filtered() const;
    void Sort(Assets& pieces) const;
    void SetupRow(int index, const std::shared_ptr<Asset>& asset, UIEquipmentInfo& row);
    void PressAssetCB(UITemplateCard* ui, std::shared_ptr<Asset> asset);
    bool IsMarked(const std::string& assetID) const;
    void TapFirstRow();

    void SelectionChanged();
    void UpdateAllButtonState();
    void Sell(UIAssetPanel& selector, const Assets& pieces);
    void Lock(UIAssetPanel& selector, const Assets& chosen);
    ServerAPI::callback_sro UpdateAssetsCB(UIAssetPanel& selector, bool ShowRewardResult);
    void StartAnew();

    engine::Ref<engine::Label> titleLabel, hintLabel;
    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<UISortNFilterHint> sfoHint;
    engine::Ref<UIButton> removeAllButton, selectAllButton, removeOneButton, okButton, sellButton, lockButton;

    Assets assetList;
    Assets forSelectAllList;  // what the filter let pass
    Assets selectContents;
    int selectMaxCount = 0;
    Chosen selectCB;  // none: it only shows
    bool isFirstTime = true;
    bool isLockMode = false;  // a fresh choice is not empty, but the locked pieces
    CardGrid::Build listing;

    FIELDS(UIAssetPanel, UIViewFlow, titleLabel, hintLabel, scrollView, sfoHint, removeAllButton,
           selectAllButton, removeOneButton, okButton, sellButton, lockButton, holdingNumber,
           nonSelectedSubHint, subInfo)
    ACTIONS(SelectAll, DeSelectAll, RemoveThis, Ok, Extra_SellMode, Extra_LockMode)
};
