#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/masterdata/skills/BuffData.h"

class BaseUITable;

// The buffs of a build, each with its icon and text: inside a screen, or as a window of its own.
class UIBuffInfoList : public engine::Component {
  public:
    static void OpenList(Rows<BuffInformation> infos);

    void Setup_byIDs(const std::vector<int>& buffs);
    void Setup_byInfos(Rows<BuffInformation> infos);
    void Close();

  private:
    engine::Ref<BaseUITable> uitable;

    FIELDS(UIBuffInfoList, engine::Component, uitable)
    ACTIONS(Close)
};
