/*
 * Shows one campaign and passes on its taps. Setup stores the data, clears what the campaign
 * before left, and fills title, pictures, content and go button from the new data. A tap on the
 * banner reports this entry to the handler given to Setup, and a tap on the go button follows the
 * campaign's target by the same route as the lobby's banners.
 */
#include "game/lobby/banners/UICampaignContent.h"

#include "game/assets/DownloadImgManager.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/banners/UIBannerPanel.h"
#include "game/lobby/panels/UILoginBonusPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

namespace {

void ShowCampaignPicture(const std::string& address, engine::Picture* picture) {
    if (!picture) return;
    // Emptied at once, so the old picture doesn't stand under the new title while the download
    // runs.
    picture->setTexture(nullptr);  // of the campaign before
    DownloadImgManager::GetInstance()->DownloadImg(address, picture);
}

}  // namespace

void UICampaignContent::Setup(Row<CampaignListInformation> info, Callback clicked) {
    dataInfo = std::move(info);
    clickBannerCB = std::move(clicked);
    // Must come before SetUI, which can turn the go button on but not off, and which adds content
    // without removing the old.
    Clear();
    SetUI();
}

void UICampaignContent::Clear() {
    OptionalWidgets::Show(contentTex, false);
    if (contentObjectRoot)
        for (engine::Object* content : contentObjectRoot->children()) content->destroy();
    OptionalWidgets::Show(goButton, false);
    SwitchBannerState(false);
}

void UICampaignContent::SetUI() {
    OptionalWidgets::Write(titleLabel, dataInfo->GetCaption());
    ShowCampaignPicture(dataInfo->bannerURL, bannerTex);
    ShowCampaignPicture(dataInfo->contentBannerURL, contentTex);
    if (contentObjectRoot)
        HandleSettingUI(LobbyMode::instance()->OpenUI(
            dataInfo->contentPrefabBundle, dataInfo->contentPrefabAsset, true, false, contentObjectRoot));
    // A campaign without a target keeps the go button hidden, as Clear left it.
    if (dataInfo->goURL.empty()) return;
    OptionalWidgets::Show(goButton, true);
    OptionalWidgets::Write(goLabel, dataInfo->GetButtonText());
}

void UICampaignContent::HandleSettingUI(engine::Object* contentUI) {
    // Other campaign types need no more than the opened prefab; the login bonus calendar must also
    // be told which campaign it shows.
    if (!contentUI || dataInfo->type != CampaignListInformation::loginBonusType) return;
    if (auto* calendar = contentUI->get<UILoginBonusPanel>()) calendar->Open(dataInfo->id_key);
}

void UICampaignContent::SwitchBannerState(bool active) {
    for (engine::Object* hint : selectHintObjList) OptionalWidgets::Show(hint, active);
}

void UICampaignContent::ClickBannerCallback() {
    // Marks itself before the handler runs; taking the mark off the entry selected before is the
    // handler's task.
    SwitchBannerState(true);
    clickBannerCB(this);
}

void UICampaignContent::ClickGoBtnCallback() {
    if (dataInfo) UIBannerPanel::ClickBannerCB(dataInfo->goURL);
}
