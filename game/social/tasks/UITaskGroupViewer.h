/*
 * Declares a task list for a host to embed. Init comes first, as it brings the tasks and
 * callbacks; from then on progress events redraw from the stored list. The ids for receive-all are
 * a by-product of drawing, so they are as old as the last listing.
 */
#pragma once

#include <vector>

#include "game/foundation/EventNote.h"
#include "game/masterdata/features/TaskData.h"
#include "game/social/ListFill.h"
#include "game/ui/cards/SortOptions.h"

class UITemplateCard;

// A list of tasks inside another screen, which follows the player's progress while it shows. It receives all
// of them itself; a single one is its host's business.
class UITaskGroupViewer : public engine::Component {
  public:
    using IDs = std::vector<int>;

    // Takes over the tasks and draws at once. Buying back and the quest list are optional, but
    // without receiveCB the rows report that they are to be hidden.
    void Init(Rows<TaskInformation> tasks, engine::Handler<int> receiveCB,
              engine::Handler<int, int> retrieveCB = {},
              engine::Handler<const IDs&, const IDs&> askQuestCB = {});
    void Show() { listing.Start(ShowList()); }

    void ReceiveAllTask();
    void ClickReward() { rewardsClickCallback(); }

    void enabled() override;
    void disabled() override;

  private:
    engine::Routine<> ShowList();
    void _ReceiveAllTask();
    // The event's data isn't read: the whole list is drawn again.
    void UpdateTaskCallback(const EventNote::IEventData*) { Show(); }

    bool receiveAllNeedDoubleCheck = false;
    bool showReceived = false;
    engine::Ref<BaseScrollView> groupView;
    engine::Ref<UITemplateCard> groupConditionItem;
    engine::Ref<engine::Label> groupFinalTaskProgress;
    SortOrder order = SortOrder::ASCENDING;
    engine::Event<> rewardsClickCallback;

    Rows<TaskInformation> groupList;
    engine::Handler<int> receiveCB;
    engine::Handler<int, int> retrieveCB;
    engine::Handler<const IDs&, const IDs&> askQuestCB;
    // Rebuilt by each listing from the shown rows that can be received.
    IDs prevCompleteList;
    ListFill listing;

    FIELDS(UITaskGroupViewer, engine::Component, receiveAllNeedDoubleCheck, showReceived, groupView,
           groupConditionItem, groupFinalTaskProgress, order, rewardsClickCallback)
    ACTIONS(ReceiveAllTask, ClickReward)
};
