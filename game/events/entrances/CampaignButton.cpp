/*
 * Fills one campaign's button from the client's data and answers a tap on it. Setup only stores
 * the key and the slot; RefreshUI then looks the campaign up again, and the `info` it leaves
 * behind is what ShowBanner and OnClk work from. A campaign that is missing or over hides the
 * whole button.
 */
#include "game/events/entrances/CampaignButton.h"

#include "game/assets/DownloadImgManager.h"
#include "game/events/entrances/EntranceRules.h"
#include "game/foundation/WebAddress.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/banners/BannerPicture.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/shell/web/WebViewPage.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

// Draws nothing by itself: the caller must follow it with RefreshUI or activate the object, which
// refreshes through enabled().
void CampaignButton::Setup(std::string _type, LobbyType _lobbyType) {
    type = std::move(_type);
    lobbyType = _lobbyType;
}

void CampaignButton::RefreshUI() {
    using namespace OptionalWidgets;
    if (type.empty()) return;  // a new row, about to be set up
    info = LookUp::under(ClientData::instance().campaignInfo, type);
    if (!info || !EntranceRules::IsOnShow(*info)) return DisableButton();

    Write(restTime, EntranceRules::EndText(*info));
    if (icon && !info->atlasName.empty() && !info->iconName.empty())
        SerialDataInfo::GetSprite(icon, info->atlasName, info->iconName, false);
    Write(iconName, info->GetName());
    ShowBanner();
    // A negative value means no bar at all, while 0 still shows one.
    Show(progress, info->lobby_progress >= 0);
    if (progress && info->lobby_progress >= 0) progress->setValue(info->lobby_progress);
    Show(displayMsg, !info->lobby_message.empty());
    Write(displayMsg, info->lobby_message);
}

// A campaign has a large banner and a small one, and changes its place when another begins or ends.
void CampaignButton::ShowBanner() {
    BannerInfo banner = info->lobbyBanner();
    std::string& asset = banner.bannerAsset;
    // "fair" becomes "fair_v1" in the large slot and "fair_v2" in the others. A name that already
    // contains "_v", or a fixed button, keeps the name as given.
    if (!asset.empty() && asset.find("_v") == asset.npos && lobbyType != LobbyType::None)
        asset += lobbyType == LobbyType::Main ? "_v1" : "_v2";

    const std::string wanted = banner.bannerBundle + "/" + asset + " " + banner.bannerURL;
    // A picture that is still empty with no download under way is asked for again, even though the
    // banner is the same.
    const bool hasFailed = texture && !texture->texture() && !banner.bannerURL.empty() &&
                           !DownloadImgManager::GetInstance()->IsDownloading(texture);
    if (std::exchange(shownBanner, wanted) == wanted && !hasFailed) return;
    prefab = BannerPicture::SetBanner(banner, object(), prefab, texture);
}

void CampaignButton::OnClk() {
    if (!info) return;
    if (std::string address; MiscUtilities::IsWebviewURL(info->webURL, address)) {
        const LobbyMode* lobby = LobbyMode::instance();
        if (lobby && lobby->webView) lobby->webView->OpenWebview(info->GetName(), address);
        return;
    }
    CommandData command(CommandType::CAMPAIGN_UI);
    command.strParam1 = info->uiPrefabBundle;
    command.strParam2 = info->uiPrefabAsset;
    command.strParam3 = type;
    CommandManager::Execute(command);
}
