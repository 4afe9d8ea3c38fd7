#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/core/Buff.h"

namespace engine {
class Container;
class Label;
class Sprite;
}  // namespace engine
class BuffInformation;

// A row in the list of a combatant's buffs.
class UIBuffInfo : public engine::Component {
  public:
    using List = std::vector<engine::Ref<UIBuffInfo>>;

    void Setup(const BuffInformation& info, const Buff& buff);

    // One row for each buff that players may see. `rows` grows by copies of `prefab`; the rest is hidden.
    static void ShowAll(const std::vector<Buff>& buffs, List& rows, UIBuffInfo& prefab,
                        engine::Container& grid);

  private:
    engine::Ref<engine::Sprite> BuffIcon;
    engine::Ref<engine::Label> BuffName, BuffInfo, Trun, Stack;

    FIELDS(UIBuffInfo, engine::Component, BuffIcon, BuffName, BuffInfo, Trun, Stack)
};
