#pragma once

#include "game/ui/HintBadge.h"
#include "game/ui/cards/UISortNFilterObject.h"

// A tab of a UITab. Its template gives it a `displayType`.
class UITabObject : public UISortNFilterObject {
  public:
    engine::Ref<HintBadge> hint;
    engine::Ref<engine::Object> locker, hintTime;  // for the screen: its lock, and its mark of new content

    void RefreshUI() override;

  private:
    FIELDS(UITabObject, UISortNFilterObject, hint, locker, hintTime)
};
