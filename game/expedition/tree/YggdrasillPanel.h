/*
 * Holds the widgets and the state of a screen with three stages: the tree, the detail of one node
 * and the confirmation for its chain. OpenNodeDetail sets the node and the chain that the later
 * stages rely on, so it has to come first. The widget references are listed in FIELDS and the
 * click handlers in ACTIONS, while the layout, the states and the chain are computed at run time
 * and stay out of both.
 */
#pragma once

#include "engine/widgets/Container.h"
#include "engine/widgets/ScrollView.h"
#include "game/expedition/tree/YggdrasillNodeObject.h"
#include "game/ui/screens/UIViewFlow.h"

class DataSource;
class Localizer;
class UIButton;
class UIItem;
class UISpriteStitching;
class VellumSpiritGatherEffect;

// The ability tree, whose learned nodes strengthen all cards. A node is learned with its whole chain.
class YggdrasillPanel : public UIViewFlow {
  public:
    // Needs the widgets made in created(), since it hands each of them its new state.
    void Refresh();
    int GetPlayerConsumeItemAmount() const;

    void OpenNodeDetail(YggdrasillNodeObject* node);
    void CloseNodeDetail();
    void OpenUpgradeConfirm();
    void CloseUpgradeConfirm();
    // Sends the chain that the last OpenNodeDetail computed.
    void ClickUpgradeConfirm();
    void ClickReset();

    void created() override;
    void enabled() override;

  private:
    void PlaceNodes();
    void RefreshNodeState();
    engine::Routine<> ScrollToLearnable();
    void ShowConfirmRows();
    void Reset();

    engine::Ref<UIItem> consumeItemUI;
    engine::Ref<DataSource> resultDataSource;
    engine::Ref<Localizer> nodeAmountLocalizer;
    engine::Ref<UISpriteStitching> nodeBackground;
    engine::Ref<UIButton> resetButton;
    engine::Ref<engine::ScrollView> nodeScrollView;
    // Copied once for each place of the layout. Without it the tree stays empty.
    engine::Ref<YggdrasillNodeObject> nodePrefab;
    // Indexed by the line of a node; each root is the parent of that line's widgets.
    std::vector<engine::Ref<engine::Object>> lineRootList;
    // Both go into the layout; originYPerNode is also added to the height of the background.
    float originYPerNode = 0, offsetYPerNode = 0;

    engine::Ref<engine::Object> detailPanel;
    engine::Ref<YggdrasillNodeObject> nodeDetailObject;
    engine::Ref<engine::Label> nodeConsumeNeedLabel, nodeConsumeOwnLabel;
    engine::Ref<UIButton> upgradeButton;

    engine::Ref<engine::Object> confirmPanel, confirmScrollViewRoot;
    engine::Ref<engine::ScrollView> confirmScrollView;
    engine::Ref<engine::Container> confirmScrollViewGrid;
    engine::Ref<YggdrasillNodeObject> confirmNodePrefab;
    engine::Ref<engine::Label> allConsumeNeedLabel, allConsumeOwnLabel, ExtraUpgradeHint;
    engine::Ref<VellumSpiritGatherEffect> SpiritGatherEffect;

    TreeRules::Layout layout;
    std::vector<TreeRules::State> states;  // like the widgets, one for each of its places
    // The first list is filled once at creation, the second grows on demand and hides its spare
    // rows.
    std::vector<engine::Ref<YggdrasillNodeObject>> nodeObjectList, confirmNodeObjectList;
    // Empty while no detail is open.
    engine::Ref<YggdrasillNodeObject> handlingNode;
    // Outlives the closing of the detail and is replaced when the next node with data is opened.
    TreeRules::Nodes willUpgradeNodeInfoList;
    // The total is set once from the table, the learned amount at each refresh.
    int LearnedNodeAmount = 0, TotalNodeAmount = 0;
    int consumeItemID = -1;

    FIELDS(YggdrasillPanel, UIViewFlow, consumeItemUI, resultDataSource, nodeAmountLocalizer, nodeBackground,
           resetButton, nodeScrollView, nodePrefab, lineRootList, originYPerNode, offsetYPerNode, detailPanel,
           nodeDetailObject, nodeConsumeNeedLabel, nodeConsumeOwnLabel, upgradeButton, confirmPanel,
           confirmScrollView, confirmScrollViewRoot, confirmScrollViewGrid, confirmNodePrefab,
           allConsumeNeedLabel, allConsumeOwnLabel, ExtraUpgradeHint, SpiritGatherEffect, LearnedNodeAmount,
           TotalNodeAmount)
    ACTIONS(OpenNodeDetail, CloseNodeDetail, OpenUpgradeConfirm, CloseUpgradeConfirm, ClickUpgradeConfirm,
            ClickReset)
};
