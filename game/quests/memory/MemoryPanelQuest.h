#pragma once

#include "engine/widgets/Picture.h"
#include "game/quests/selector/QuestSelectorQuest.h"

// A quest among the memories, with its picture.
class MemoryPanelQuest : public QuestSelectorQuest {
  public:
    bool Initialize(BattleMapData::Quest mapInfo, Callback cb) override;

  private:
    std::vector<engine::Ref<engine::Object>> previewList, noPreviewList;  // as it has a picture or not
    engine::Ref<engine::Picture> preview;
    engine::Ref<engine::Label> previewName;
    engine::Ref<engine::Object> hasBattleHint;

    FIELDS(MemoryPanelQuest, QuestSelectorQuest, previewList, preview, previewName, noPreviewList,
           hasBattleHint)
};
