#pragma once

#include <functional>
#include <vector>

#include "game/masterdata/features/TaskData.h"
#include "game/ui/lists/BaseUITableObject.h"

namespace engine {
class Container;
}

class UITask;

// One side of a node of a reward track, with a fixed number of places for tasks.
class UITaskGroupNode : public BaseUITableObject {
  public:
    using TaskSetup = std::function<void(const Row<TaskInformation>& task, UITask& slot)>;

    // Where the places don't suffice, what can be received has one.
    void Setup(Rows<TaskInformation> tasks, const TaskSetup& setup, bool showInfo);
    void ResetUI();

  private:
    std::vector<engine::Ref<UITask>> uITasks;
    engine::Ref<engine::Container> rewardGrid;
    engine::Ref<engine::Object> infoRoot;  // tells the node's condition
    std::vector<engine::Ref<engine::Object>> rewardObjs;
    std::vector<engine::Ref<engine::Object>> otherObjs;  // shown while the side has tasks

    FIELDS(UITaskGroupNode, BaseUITableObject, uITasks, rewardGrid, infoRoot, rewardObjs, otherObjs)
};
