#pragma once

#include "engine/scene/Component.h"
#include "game/masterdata/MasterTable.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine
class Buff;
class BuffInformation;

// A buff outside of battles: what a skill or a piece of equipment gives. Templates may leave out any widget.
class BattleBuff : public engine::Component {
  public:
    Row<BuffInformation> dataInfo;

    // Either may be missing.
    void Setup(Row<BuffInformation> info, const Buff* buff);
    void Setup_byId(int id);
    void ResetUI();
    void SetDefaultIcon();

  private:
    engine::Ref<engine::Label> Stack, MaxStack, BuffName, BuffInfo, Turn;
    engine::Ref<engine::Sprite> Sprite;

    FIELDS(BattleBuff, engine::Component, Stack, MaxStack, BuffName, BuffInfo, Turn, Sprite)
};
