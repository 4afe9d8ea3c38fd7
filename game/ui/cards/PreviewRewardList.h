#pragma once

#include <vector>

#include "engine/scene/Object.h"
#include "game/masterdata/records/Stuff.h"

// Keeps the rewards of a task's row, and shows them all on the reward screen.
class PreviewRewardList : public engine::Component {
  public:
    engine::Ref<engine::Object> previewHint;  // says that there is more than the row shows
    int showHintWhenListSizeBiggerThan = 1;
    std::vector<Stuff> rewardList;

    void SetupList(std::vector<Stuff> list);
    void ShowList();

  private:
    FIELDS(PreviewRewardList, engine::Component, previewHint, showHintWhenListSizeBiggerThan)
    ACTIONS(ShowList)
};
