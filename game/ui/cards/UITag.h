#pragma once

#include <vector>

#include "engine/widgets/Label.h"
#include "game/masterdata/cards/TagData.h"

// A list of tags as one caption.
class UITag : public engine::Component {
  public:
    engine::Ref<engine::Label> tagLabel;
    engine::Ref<engine::Object> tagRoot;  // hidden while there are none
    std::vector<int> overwriteIDs;        // shown whatever the screen says

    void Setup(const Rows<TagInformation>& tagInfos, bool isOverwrite = false);

    void enabled() override;

  private:
    FIELDS(UITag, engine::Component, tagLabel, tagRoot, overwriteIDs)
};
