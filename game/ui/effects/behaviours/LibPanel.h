#pragma once

#include "engine/widgets/Label.h"
#include "game/masterdata/features/TipData.h"
#include "game/ui/lists/BaseScrollView.h"

// The library of tips: their titles in a list, the newest first, and the chosen one in full.
class LibPanel : public engine::Component {
  public:
    engine::Ref<engine::Label> Caption, Info;
    engine::Ref<BaseScrollView> scrollView;

    void Close();
    void SetupFunction(int index, const Row<TipInformation>& tip, BaseScrollViewObject* row, bool& shown);
    void OnTipClick(Row<TipInformation> info);

    void created() override;
    void enabled() override;

  private:
    Rows<TipInformation> tips;

    FIELDS(LibPanel, Component, Caption, Info, scrollView)
    ACTIONS(Close)
};
