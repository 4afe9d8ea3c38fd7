/*
 * Declares a list row for one guild position, which hands that position to its callback when
 * selected.
 */
#pragma once

#include "engine/base/Handler.h"
#include "game/masterdata/records/KnightPosition.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Label;
}

class UIButton;

// A position that members can be given.
class UIKnightPosition : public BaseScrollViewObject {
  public:
    using ClickCB = engine::Handler<KnightPosition>;

    void Setup(KnightPosition position, bool clickPermission, ClickCB cb);
    // Needs an earlier Setup, which stores both values; until then the position is Undefined and
    // no callback is set.
    void SelectThis() { cb(position); }

  private:
    engine::Ref<engine::Label> positionLabel;
    engine::Ref<UIButton> btn;
    engine::Ref<engine::Object> activeGO;  // the lock
    KnightPosition position = KnightPosition::Undefined;
    ClickCB cb;

    FIELDS(UIKnightPosition, BaseScrollViewObject, positionLabel, btn, activeGO)
    ACTIONS(SelectThis)
};
