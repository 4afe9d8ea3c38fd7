#pragma once

#include "engine/scene/Component.h"
#include "game/masterdata/features/TipData.h"

namespace engine {
class Label;
class Skeleton;
}  // namespace engine

// Something to read while the game downloads: one tip at a time, beside a figure dressed to match.
class TipsManager : public engine::Component {
  public:
    void started() override;

    void RandonTip();
    void SetTip(int i);
    void Next() { Turn(1); }
    void Prev() { Turn(-1); }

  private:
    int Count() const { return static_cast<int>(Tips.size()); }
    void Turn(int by);
    void Dress(const std::string& skin);

    engine::Ref<engine::Skeleton> spine;
    engine::Ref<engine::Label> Caption, Text;
    Rows<TipInformation> Tips;
    int current = 0;

    FIELDS(TipsManager, Component, spine, Caption, Text)
    ACTIONS(RandonTip, SetTip, Next, Prev)
};
