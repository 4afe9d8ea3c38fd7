#pragma once

#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"
#include "game/masterdata/features/TaskData.h"

class ShownCard;
class UITask;
class UITaskPanel;

// The tasks that belong to one card: to break all its limits, and to grow its bond. A monster of the library
// has a list of its own.
class CardTasks : public engine::Referable {
  public:
    explicit CardTasks(ShownCard& shown) : shown(shown) {}

    void Show(bool isEnemy);

    void CheckLimitFullTask(int taskID);
    void CheckCardKiznuaTask(int taskID);

  private:
    using Widgets = std::vector<engine::Ref<UITask>>;
    using Infos = engine::Dictionary<int, std::string>;  // by the task's id

    void ShowTasks(const Widgets& widgets, const Rows<TaskInformation>& tasks, Infos& infos);
    void ClickCardTaskCB(int taskID);

    ShownCard& shown;
    Infos limitFullTaskInfo, cardKizunaTaskInfo;

    engine::Ref<UITaskPanel> taskPanel;
    Widgets limitFullTask, cardKizunaTask;

    FIELDS(CardTasks, void, taskPanel, limitFullTask, cardKizunaTask)
    ACTIONS(CheckLimitFullTask, CheckCardKiznuaTask)
};
