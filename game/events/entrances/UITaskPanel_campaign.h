#pragma once

#include "game/social/tasks/UITaskPanel.h"
#include "game/ui/cards/SortOptions.h"

// The tasks of a pass, under its name and picture; without a pass, a fixed set of tasks.
class UITaskPanel_campaign : public UITaskPanel {
  public:
    int qualifyID = -1;

    void enabled() override;

  protected:
    engine::Routine<> ShowList() override;

  private:
    bool HasPass() const { return qualifyID >= 1; }
    void ShowPass();
    void ShowPicture(const std::string& path);

    engine::Ref<engine::Label> title, vipEndTime;
    engine::Ref<engine::Object> prefabRoot;
    std::vector<int> taskIDs;
    SortOrder defaultOrder = SortOrder::ASCENDING;

    engine::Ref<engine::Object> extraPrefab;

    FIELDS(UITaskPanel_campaign, UITaskPanel, title, vipEndTime, prefabRoot, qualifyID, taskIDs, defaultOrder)
};
