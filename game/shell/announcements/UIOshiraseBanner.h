/*
 * Declares a list row that reports its clicks to the announcement screen.
 */
#pragma once

#include "engine/widgets/Picture.h"
#include "game/masterdata/features/OshiraseData.h"

class UIOshiraseInfo;

// A row of the list of announcements.
class UIOshiraseBanner : public engine::Component {
  public:
    // Has to run before a click, which uses Info and InfoView.
    void Setup(Row<OshiraseInformation> info, UIOshiraseInfo* screen);
    void OnClickBanner();
    void SwitchClickState(bool active);

  private:
    engine::Ref<engine::Picture> Tex;
    // Setup fills this and InfoView, so FIELDS leaves them out.
    Row<OshiraseInformation> Info;
    engine::Ref<UIOshiraseInfo> InfoView;
    engine::Ref<engine::Object> isClickHint;

    FIELDS(UIOshiraseBanner, engine::Component, Tex, isClickHint)
    ACTIONS(OnClickBanner)
};
