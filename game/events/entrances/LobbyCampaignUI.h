/*
 * Ties the widgets of the hub's template to the routines that fill them. A refresh starts one
 * routine for each of the three lists, and each has its own ListFill, which lateFrame asks whether
 * it is still running. The widgets are optional, so the code checks them before use.
 */
#pragma once

#include "game/events/entrances/CampaignButton.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/lobby/benefits/UIBenefitList.h"
#include "game/lobby/rules/MinuteWatch.h"
#include "game/shell/web/OpenWebviewButton.h"
#include "game/social/ListFill.h"
#include "game/ui/lists/BaseUITable.h"

// The hub's strip of entrances: campaigns, the track of tasks, passes, the special pack and products.
class LobbyCampaignUI : public engine::Component, public CampaignEntrances {
  public:
    // An entrance with a fixed place in the template.
    struct Campaign {
        // An entry with an empty type or no button is left out of `campaignEntrance`.
        std::string type;
        engine::Ref<CampaignButton> ui;

        FIELDS(Campaign, void, type, ui)
    };

    void RefreshUI() override;
    void InitialCampaign();
    static std::vector<std::string> GetActiveCampaignInfoKeysWhichSortByOrder();
    void SetTaskGroupEntranceState();

    void created() override;
    void enabled() override { RefreshUI(); }
    void frame() override;
    void lateFrame() override;

  private:
    engine::Routine<> ShowCampaigns();
    void SetupCampaignRow(int index, const std::string& key, BaseUITableObject& row);
    engine::Routine<> ShowPasses();
    engine::Routine<> ShowOffers();
    void ShowSpecialPack();
    void LayOut();

    // `autoCampaign_main` is the large slot that takes the first listed campaign; without it that
    // row stays in the table.
    engine::Ref<engine::Object> autoCampaign_main, taskGroupEntrance;
    engine::Ref<engine::Object> passEntrance;  // unfolds the passes
    engine::Ref<BaseUITable> autoCampaign_table, qualify_table;
    std::vector<Campaign> campaignUI;
    engine::Ref<UIBenefitList> benefitList;
    engine::Ref<engine::Container> table;
    engine::Ref<OpenWebviewButton> spPack;
    engine::Ref<engine::Label> spPackTime;
    engine::Ref<BaseScrollView> cashier_view;

    // The usable entries of `campaignUI` by type, rebuilt by InitialCampaign.
    std::map<std::string, engine::Ref<CampaignButton>> campaignEntrance;
    ListFill campaignFill, passFill, offerFill;
    MinuteWatch minutes;
    // Stays true once the strip has faded in, so closing and opening it again doesn't repeat the
    // fade.
    bool hasAppeared = false;

    FIELDS(LobbyCampaignUI, engine::Component, autoCampaign_main, autoCampaign_table, campaignUI,
           taskGroupEntrance, passEntrance, benefitList, qualify_table, table, spPack, spPackTime,
           cashier_view)
};
