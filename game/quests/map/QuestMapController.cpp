/*
 * Adapts the general node map to quests: the data takes its state from the player's progress, the
 * node displays it, and the controller links it to the quest that precedes it. Setup() uses the
 * state as it stands, so UpdateState() has to run before it. Later changes of state reach the lit
 * look and the icon through frame(), but not what Setup() has written.
 */
#include "game/quests/map/QuestMapController.h"

#include "game/cards/figures/MyUnitSprite.h"
#include "game/lobby/hints/Locker.h"
#include "game/quests/rules/QuestChoice.h"
#include "game/quests/selector/QuestSelectorQuest.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace NodeMap {

namespace {

bool HasAnyStory(const BattleMapInformation& quest) {
    return !quest.story.empty() || !quest.endStory.empty();
}

}  // namespace

void QuestMapIconNodeData::UpdateState() {
    // Data without a row counts as locked.
    state = info ? QuestNodeLook::StateOf(*info) : MapNodes::State::Locked;
}

void QuestMapIconNode::Setup(NodeData data, ClickCallback cb) {
    using namespace OptionalWidgets;
    BaseNodeMapNode::Setup(std::move(data), std::move(cb));
    if (!Data() || !Data()->info) return;
    const auto& [quest, isEvent, state] = std::tie(*Data()->info, Data()->isEvent, Data()->state);

    // A passed quest stays open to the player only for its story; a passed battle without one does
    // not.
    const bool canReplay = state == MapNodes::State::Passed && (quest.isPureStory || HasAnyStory(quest));
    // The order counts from the panel above the node, so the node must already hang below it.
    const int order = MapNodes::OrderOn(object()->getAbove<engine::Panel>(true), Data()->spineSortOrder);
    ShowQuest(quest, isEvent, state == MapNodes::State::Open || canReplay, order);
    Write(subName, quest.GetSubName());
    Show(BattleObject, !isEvent);
    Show(r18Hint, quest.isAdult == EVENT_TYPE::ADULT && ProjectConfig::isAdult);
    if (questUI) questUI->Initialize(Data()->info, {});
    object()->name = "Node" + std::to_string(quest.questID);
}

void QuestMapIconNode::frame() {
    const QuestMapIconNodeData* data = Data();
    if (!data || !data->info) return;
    const bool isPassed = data->state == MapNodes::State::Passed;
    // A passed quest without a story before or after it has nothing left to show, so its icon is
    // hidden and it isn't lit.
    const bool isSpent = isPassed && !HasAnyStory(*data->info);
    OptionalWidgets::Show(Icon, !isSpent);
    ShowLit(data->state != MapNodes::State::Locked && !isSpent);
}

BaseNodeMapNode* QuestMapController::FindPreviousNode(const BaseNodeMapNode& target) const {
    const auto* data = dynamic_cast<const QuestMapIconNodeData*>(target.nodeData.get());
    const int questID = data && data->info ? QuestChoice::Predecessor(*data->info) : -1;
    // -1 is also the ID of data without a row, so searching for it could link the node to an empty
    // one.
    return questID == -1 ? nullptr : FindNode(questID);
}

}  // namespace NodeMap
