/*
 * Builds the tree once at creation, copying a node widget for each place of the layout, and on
 * each enabling closes both panels and reads the learned ids and the item amount afresh. Opening a
 * node computes the chain to be learned with it; the detail shows that node, the confirmation
 * lists the chain with its total cost, and the last click sends the chain's ids to the server. The
 * callbacks of both server calls refresh the states. Layout places, states and tree widgets share
 * one index and must keep the same order.
 */
#include "game/expedition/tree/YggdrasillPanel.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/expedition/ExpeditionWidgets.h"
#include "game/expedition/tree/UISpriteStitching.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/Localizer.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/effects/decoration/VellumSpiritGatherEffect.h"
#include "game/ui/lists/ListFrame.h"
#include "game/ui/lists/Rows.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/Yggdrasill.h"

namespace {

// Returns a copy, empty while there is no profile, so callers need no check of their own.
std::vector<int> LearnedNodeIDs() {
    const auto& profile = ClientData::instance().myProfile;
    return profile ? profile->yggdrasillLearnedIDs : std::vector<int>();
}

YggdrasillNodeObject* CopyNode(const YggdrasillNodeObject& original, engine::Object* parent) {
    return ListRows::Create(original.object(), parent)->get<YggdrasillNodeObject>();
}

}  // namespace

// -- The tree --

void YggdrasillPanel::created() {
    UIViewFlow::created();
    // Every amount lookup of this panel uses this id, which is -1 until here.
    consumeItemID = ConfigIntData::GetConfig("2_lobby_yggdrasill_consumeItemID");
    if (consumeItemUI) consumeItemUI->PreSetup(consumeItemID);
    TotalNodeAmount = static_cast<int>(YggdrasillData::GetTable().size());
    if (nodePrefab) PlaceNodes();
    // The height comes from the layout that PlaceNodes fills, so this must follow it. The fraction
    // of originYPerNode is cut off.
    if (nodeBackground) nodeBackground->Generate(layout.height + static_cast<int>(originYPerNode));
}

void YggdrasillPanel::PlaceNodes() {
    layout = TreeRules::Layout::Of(YggdrasillData::GetTable(), static_cast<int>(lineRootList.size()),
                                   originYPerNode, offsetYPerNode);
    // A node's line indexes lineRootList without a check, so each line that the layout places
    // needs a root there.
    for (const auto& [data, y] : layout.places) {
        YggdrasillNodeObject* node =
            nodeObjectList.emplace_back(CopyNode(*nodePrefab, lineRootList[data->line]));
        node->SetData(data);
        node->object()->name = std::to_string(data->id);
        node->object()->setLocalPosition({0, y, 0});
        node->object()->setActive(true);
    }
}

void YggdrasillPanel::enabled() {
    UIViewFlow::enabled();
    CloseUpgradeConfirm();
    CloseNodeDetail();
    Refresh();
    // Started after Refresh, because the opening position is computed from the states set there.
    if (nodeScrollView) start(ScrollToLearnable());
}

// The list knows its size only once its widgets are shown.
engine::Routine<> YggdrasillPanel::ScrollToLearnable() {
    co_await engine::endOfFrame();
    nodeScrollView->setProgress({0, TreeRules::OpeningScroll(layout, states)});
}

void YggdrasillPanel::Refresh() {
    // Without a profile the summary keeps its last source, while the nodes below are still
    // refreshed as if none were learned.
    if (const auto& profile = ClientData::instance().myProfile; profile && resultDataSource)
        resultDataSource->SetSource(engine::writeJson(Yggdrasill::GetYggdrasillAbility(*profile, true)));
    RefreshNodeState();
    // RefreshNodeState has updated LearnedNodeAmount by now, so a text showing that count gets the
    // new one.
    if (nodeAmountLocalizer) nodeAmountLocalizer->Refresh();
}

void YggdrasillPanel::RefreshNodeState() {
    const std::vector<int> learned = LearnedNodeIDs();
    states = TreeRules::StatesOf(layout, learned, GetPlayerConsumeItemAmount());
    // Entry i of states belongs to widget i because PlaceNodes made the widgets in the order of
    // layout.places.
    for (size_t i = 0; i < states.size(); ++i) nodeObjectList[i]->SetNodeSatate(states[i]);
    LearnedNodeAmount = static_cast<int>(learned.size());
    OptionalWidgets::Enable(resetButton, !learned.empty());
}

int YggdrasillPanel::GetPlayerConsumeItemAmount() const {
    return ClientData::instance().GetItemAmount(consumeItemID);
}

// -- Learning --

void YggdrasillPanel::OpenNodeDetail(YggdrasillNodeObject* node) {
    using namespace OptionalWidgets;
    // A node without data still becomes handlingNode, but the panel and the chain then stay as
    // they were.
    handlingNode = node;
    if (!node || !node->Data) return;
    // Computed once here and used by both the confirmation and the request, so that the cost shown
    // and the ids sent belong to the same nodes.
    willUpgradeNodeInfoList = TreeRules::ChainOf(node->Data, LearnedNodeIDs());
    Write(ExtraUpgradeHint,
          Caption::Get(willUpgradeNodeInfoList.size() > 1 ? "2_lobby_yggdrasill_upgradeHint_extra"
                                                          : "2_lobby_yggdrasill_upgradeHint"));
    if (nodeDetailObject) {
        nodeDetailObject->SetData(node->Data);
        // The state is taken over from the tree's node, so the detail does not follow a later
        // Refresh by itself.
        nodeDetailObject->SetNodeSatate(node->NodeState());
    }
    // This is the cost of the one node. With a chain of three, the sum of all three appears only
    // in the confirmation.
    Write(nodeConsumeNeedLabel, std::to_string(node->Data->consumeNeed));
    Write(nodeConsumeOwnLabel, std::to_string(GetPlayerConsumeItemAmount()));
    Show(detailPanel, true);
    // Both a locked and a learned node can be viewed, but only State::Unlearned enables the
    // button.
    Enable(upgradeButton, node->NodeState() == TreeRules::State::Unlearned);
}

void YggdrasillPanel::CloseNodeDetail() {
    OptionalWidgets::Show(detailPanel, false);
    // With handlingNode empty, OpenUpgradeConfirm returns at once. The chain itself is kept until
    // the next node is opened.
    handlingNode = nullptr;
}

void YggdrasillPanel::OpenUpgradeConfirm() {
    using namespace OptionalWidgets;
    // Tests the node's present state, which a Refresh may have changed since the detail was
    // opened.
    if (!handlingNode || handlingNode->NodeState() != TreeRules::State::Unlearned) return;
    if (confirmNodePrefab) ShowConfirmRows();
    Write(allConsumeNeedLabel, std::to_string(TreeRules::CostOf(willUpgradeNodeInfoList)));
    Write(allConsumeOwnLabel, std::to_string(GetPlayerConsumeItemAmount()));
    Show(confirmPanel, true);
    // The rows are laid out first, so that the scroll reset and the refit work with the positions
    // of this chain and not of the one before.
    if (confirmScrollViewGrid) confirmScrollViewGrid->layOut();
    if (!confirmScrollView) return;
    confirmScrollView->resetPosition();
    ListFrame::RefitAround(*confirmScrollView->object());
}

void YggdrasillPanel::ShowConfirmRows() {
    // Rows are kept and reused, so the list only grows to the longest chain shown so far.
    while (confirmNodeObjectList.size() < willUpgradeNodeInfoList.size())
        confirmNodeObjectList.emplace_back(CopyNode(*confirmNodePrefab, confirmScrollViewRoot));
    for (size_t i = 0; i < confirmNodeObjectList.size(); ++i) {
        // After a chain of five, a chain of two fills rows 0 and 1 and hides rows 2 to 4.
        const bool isOfChain = i < willUpgradeNodeInfoList.size();
        if (isOfChain) confirmNodeObjectList[i]->SetData(willUpgradeNodeInfoList[i]);
        OptionalWidgets::Show(confirmNodeObjectList[i], isOfChain);
    }
}

void YggdrasillPanel::CloseUpgradeConfirm() {
    OptionalWidgets::Show(confirmPanel, false);
}

void YggdrasillPanel::ClickUpgradeConfirm() {
    std::vector<int> ids;
    for (const TreeRules::Node& node : willUpgradeNodeInfoList) ids.push_back(node->id);
    // Plays at the click, without waiting for the server's answer.
    if (SpiritGatherEffect) SpiritGatherEffect->Play();
    ServerAPI::UpgradeYggdrasill(
        ids, Request(this, ExpeditionWidgets::GrowthFailure(this)).Merge([this](const auto&) {
            // Both panels stay open until this callback runs. The refresh reads the profile again,
            // so it has to come after the answer.
            Refresh();
            CloseNodeDetail();
            CloseUpgradeConfirm();
        }));
}

// -- Reset --

void YggdrasillPanel::ClickReset() {
    using Action = UIPopUp_::Action;
    const auto item =
        ItemData::GetDataInfo(ConfigIntData::GetConfig("2_lobby_yggdrasill_resetConsumeItemID"));
    // The message needs the item's name, so without the item no pop-up opens.
    if (!item) return;
    const Action reset(this, &YggdrasillPanel::Reset);
    // Holds its own copy of reset, since the pop-up may call it after ClickReset has returned.
    const Action askAgain = [reset] {
        UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_lobby_yggdrasill_confirmReset"), reset,
                       Action());
    };
    const int amount = ConfigIntData::GetConfig("2_lobby_yggdrasill_resetConsumeItemAmount");
    // A price in gems is confirmed twice: this pop-up leads to askAgain, whose pop-up leads to
    // Reset. For any other item this one leads to Reset directly.
    UIPopUp_::Open(Caption::Get("2_lobby_yggdrasill_resetTitle"),
                   engine::compose(Caption::Get("2_lobby_yggdrasill_resetMessage"), item->GetName(), amount),
                   ItemData::IsGem(item->id) ? askAgain : reset, Action());
}

// Changes nothing locally before the answer; the callback then redraws the tree from the profile.
void YggdrasillPanel::Reset() {
    ServerAPI::ResetYggdrasill(
        Request(this, ExpeditionWidgets::GrowthFailure(this)).Merge([this](const auto&) { Refresh(); }));
}
