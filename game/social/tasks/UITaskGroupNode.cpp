/*
 * Fills one side of a node by handing its tasks to the slots through the caller's setup, after
 * resetting the parts around them.
 */
#include "game/social/tasks/UITaskGroupNode.h"

#include "engine/widgets/Container.h"
#include "game/social/tasks/TaskTrack.h"
#include "game/social/tasks/UITask.h"
#include "game/ui/cards/OptionalWidgets.h"

using OptionalWidgets::Show;

void UITaskGroupNode::ResetUI() {
    Show(infoRoot, false);
    for (engine::Object* part : rewardObjs) Show(part, false);
    for (engine::Object* part : otherObjs) Show(part, false);
}

void UITaskGroupNode::Setup(Rows<TaskInformation> tasks, const TaskSetup& setup, bool showInfo) {
    ResetUI();
    if (tasks.empty()) return;
    // Tasks beyond the last place aren't drawn, so the due ones move ahead, with the order
    // otherwise kept. With 2 places and tasks A, B, C of which only C is due, C and A are drawn.
    if (tasks.size() > uITasks.size()) std::ranges::stable_partition(tasks, TaskTrack::IsDue);
    Show(infoRoot, showInfo);
    for (engine::Object* part : otherObjs) Show(part, true);
    for (size_t i = 0; i < uITasks.size(); ++i) {
        if (i < tasks.size()) setup(tasks[i], *uITasks[i]);
        Show(uITasks[i], i < tasks.size());
    }
    if (rewardGrid) rewardGrid->layOut();
}
