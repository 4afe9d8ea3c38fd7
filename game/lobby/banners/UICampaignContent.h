/*
 * Ties a row of campaign data to the widgets that show it. The campaign list uses the class twice,
 * for each banner in the list and for the large view of the selected one, so a layout may leave
 * out parts that its role doesn't need.
 */
#pragma once

#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "game/masterdata/features/CampaignListData.h"

class UIButton;

// A campaign of the campaign list: its banner among the others, or all that there is to see of it.
class UICampaignContent : public engine::Component {
  public:
    using Callback = engine::Handler<UICampaignContent*>;

    // Can be called again for another campaign. `clicked` receives this component; the large view
    // is given nullptr.
    void Setup(Row<CampaignListInformation> info, Callback clicked);
    Row<CampaignListInformation> GetDataInfo() const { return dataInfo; }
    void SwitchBannerState(bool active);
    void ClickBannerCallback();
    void ClickGoBtnCallback();

  private:
    void Clear();
    void SetUI();
    void HandleSettingUI(engine::Object* contentUI);

    engine::Ref<engine::Picture> bannerTex, contentTex;
    // Parent of the campaign's own prefab; its children are destroyed at each Setup.
    engine::Ref<engine::Object> contentObjectRoot;
    engine::Ref<engine::Label> titleLabel;
    engine::Ref<UIButton> goButton;
    engine::Ref<engine::Label> goLabel;
    // The marks of selection, switched together by SwitchBannerState.
    std::vector<engine::Ref<engine::Object>> selectHintObjList;

    // Empty until the first Setup, and SetUI reads it without asking, so Setup has to store it
    // first.
    Row<CampaignListInformation> dataInfo;
    Callback clickBannerCB;

    FIELDS(UICampaignContent, Component, bannerTex, contentTex, contentObjectRoot, titleLabel, goButton,
           goLabel, selectHintObjList)
    ACTIONS(ClickBannerCallback, ClickGoBtnCallback)
};
