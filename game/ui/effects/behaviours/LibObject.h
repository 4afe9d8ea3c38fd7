#pragma once

#include "engine/base/Handler.h"
#include "engine/widgets/Label.h"
#include "game/masterdata/features/TipData.h"

// The title of one tip in the library's list; it stands beside the list's row.
class LibObject : public engine::Component {
  public:
    using Callback = engine::Handler<Row<TipInformation>>;

    engine::Ref<engine::Label> label;

    void Setup(Row<TipInformation> info, Callback clkCB);
    void ClickObject();

  private:
    Row<TipInformation> info;
    Callback clickCB;

    FIELDS(LibObject, Component, label)
    ACTIONS(ClickObject)
};
