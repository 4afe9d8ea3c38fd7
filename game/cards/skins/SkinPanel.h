#pragma once

#include <vector>

#include "game/cards/lists/CardGrid.h"
#include "game/cards/skins/UISkinInfo.h"

class MyUnitSprite;

// The looks of one card: the player tries them on and buys those that are missing. Closing puts on the one
// that shows; being hidden in any other way changes nothing. A UIViewFlow beside it keeps its place in the
// stack, so that what a purchase opens lies above it.
class SkinPanel : public engine::Component {
  public:
    using Action = engine::Handler<>;

    bool hasInitial = false;  // set up since it was last shown

    static SkinPanel* GetSkinPanelUI(bool active = false);

    // Shows the panel at the look of that item or, with 0, at the one that the card wears. `updateCB` runs
    // when a look has been put on, `unlockCB` when one was bought.
    void Setup(int cardID, int previewSkinItemID = 0, Action updateCB = {}, Action unlockCB = {});
    void Close();
    void ChangeSkin();
    void UnlockSkinCB();

    void enabled() override;
    void disabled() override { hasInitial = false; }

  private:
    void SettingSelectedSkin(size_t place);
    void UpdateSkinInfo();
    void UpdateTargetUISkinInfo();
    void SetupRow(int place, UISkinInfo* row);
    void Send(const std::string& assetID, int skinItemID);

    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<MyUnitSprite> myUnitSprite;
    engine::Ref<engine::Object> cashierCard;  // has a ProductOffer
    engine::Ref<engine::Label> currentSkinName, currentSkinInfo;
    engine::Ref<engine::Object> NotOwnHint;  // the card itself is not owned

    int originalCardID = 0;
    std::vector<SkinObjData> skinList;
    size_t previewed = 0;
    Action updateCB, unlockCB;
    CardGrid::Build build;

    FIELDS(SkinPanel, engine::Component, scrollView, myUnitSprite, cashierCard, currentSkinName,
           currentSkinInfo, NotOwnHint)
    ACTIONS(Close)
};
