#pragma once

#include "game/expedition/garden/FarmingSlot.h"
#include "game/masterdata/things/ItemData.h"
#include "game/net/ServerAPI.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ProcessUpdateUserData.h"

class UIButton;

// The garden: the player plants seeds in its plots, hurries them and harvests.
class FarmingPanel : public UIViewFlow {
  public:
    void ClickFarmingSlotCallback(FarmingSlot* slot);  // harvests a ripe one at once
    void ClickSeedConfirm();
    void ClickSpeedUpConfirm();
    void ReceiveAll();
    void OpenCrafting();

    void Planting(int slotID, int seedID);
    void SpeedUp(int slotID, int itemID);
    void Receive(const std::vector<int>& slotIDList);

    void enabled() override;
    void disabled() override;
    void frame() override { RefreshButtons(); }

  private:
    // The item that is chosen in one of the two lists, and the plots that it is for.
    struct Choice {
        ItemUsageType usage;
        FarmingSlotStatus plots;
        int itemID = -1;
    };

    void ShowSeedList() { ShowList(seedScrollView, seed); }
    void ShowSpeedUpList() { ShowList(speedUpScrollView, speedUp); }
    void ShowList(BaseScrollView* list, Choice& choice);
    bool CanUse(const Choice& choice) const;
    void RefreshButtons();
    void RefreshReceiveAllButton();
    void UpdateItemCB(const EventNote::IEventData*);
    void UIFarmingSlotStatusUpdateCB(const EventNote::IEventData* data);
    ServerAPI::callback_sro Await(engine::Handler<const ServerAPI::UserDataReply&> next = {});

    std::vector<engine::Ref<FarmingSlot>> farmingSlotList;
    engine::Ref<BaseScrollView> seedScrollView, speedUpScrollView;
    engine::Ref<UIButton> seedConfirmButton, speedUpConfirmButton, receiveAllButton;

    engine::Ref<FarmingSlot> selectingSlot;
    Choice seed{ItemUsageType::FarmingSeed, FarmingSlotStatus::Idle};
    Choice speedUp{ItemUsageType::FarmingSpeedUp, FarmingSlotStatus::Growing};
    int currentCanReceiveAmount = 0;  // follows the slots' events, and like their status outlasts a close
    bool isWaitingServer = false;

    FIELDS(FarmingPanel, UIViewFlow, farmingSlotList, seedScrollView, seedConfirmButton, speedUpScrollView,
           speedUpConfirmButton, receiveAllButton)
    ACTIONS(ClickFarmingSlotCallback, ClickSeedConfirm, ClickSpeedUpConfirm, ReceiveAll, OpenCrafting)
};
