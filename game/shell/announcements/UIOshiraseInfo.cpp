/*
 * Fetches the announcements each time the screen is enabled and shows them as banners beside the
 * text of the chosen one. enabled() sends one of two requests, and both answer to
 * GetContentCallback; from there the reply goes through ProcessResponse to TakeContent, which
 * stores the rows and starts RefreshUI. SetupRow fills a row and clicks the one at index 0, which
 * calls back into ShowContent and ClickBannerCallback. InfoObj stays hidden as the template that
 * ShowContent copies.
 */
#include "game/shell/announcements/UIOshiraseInfo.h"

#include <algorithm>

#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Table.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/SceneHelpers.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/AccountReplies.h"
#include "game/shell/announcements/UIOshiraseBanner.h"
#include "game/shell/announcements/UIOshiraseCaption.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIPopManager.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr glm::vec3 CONTENT_PLACE{0, 420, 0};

// Needs a profile, a local cache and a seqID that is not empty; if one is lacking, enabled() uses
// GetAnnouncement instead.
bool IsLoggedIn() {
    const ClientData& data = ClientData::instance();
    return data.myProfile && data.myLocalDataCache && !data.myLocalDataCache->seqID.empty();
}

}  // namespace

void UIOshiraseInfo::enabled() {
    UIViewAnimate::enabled();
    // The mark and the text of the last opening go, since the list is built anew.
    lastClick = nullptr;
    if (currentInfoObj) currentInfoObj->destroy();
    SetLoading(true);
    const ServerAPI::callback_sro callback{this, &UIOshiraseInfo::GetContentCallback};
    if (IsLoggedIn())
        ServerAPI::GetWebviewContent(WebViewParam::type::oshirase, WebViewParam::state::correct_time,
                                     callback);
    else
        ServerAPI::GetAnnouncement(callback);
}

void UIOshiraseInfo::Close() {
    object()->setActive(false);
    UIPopManager::GetInstance()->TriggerPOPUI("announcement");
}

void UIOshiraseInfo::SetLoading(bool active) {
    MiscUtilities::SwitchState(loadingUI, active);
}

// -- The list --

void UIOshiraseInfo::GetContentCallback(const ServerResponseObject& response) {
    ServerAPI::ProcessResponse(response, {this, &UIOshiraseInfo::TakeContent});
}

void UIOshiraseInfo::TakeContent(bool isSuccess, const std::string& json) {
    // The reply may arrive after Close() has switched the object off.
    if (!isActive()) return;  // closed meanwhile
    if (!isSuccess) return Close();
    APIData::WebviewContentResult reply;
    engine::readJson(json, reply);
    // Empty content becomes an empty JSON list, so the data is always given a list to read.
    OshiraseData::SetDataInfo(reply.webcontent.empty() ? "[]" : reply.webcontent);
    SetLoading(false);
    start(RefreshUI());
}

engine::Routine<> UIOshiraseInfo::RefreshUI() {
    BannerObj->object()->setActive(false);
    if (InfoObj) InfoObj->object()->setActive(false);
    Infos = OshiraseData::GetDataInfos();
    // The highest order comes first, and equal ones keep their sequence: 1, 3, 3 becomes 3, 3, 1
    // with the two 3s as they stood.
    std::ranges::stable_sort(Infos, std::greater(), [](const auto& info) { return info->order; });
    return BannerView->ShowList(
        Infos,
        [this](int index, const auto& info, auto* row, bool& res) { res = SetupRow(index, info, row); }, {},
        ScrollTarget::Start);
}

bool UIOshiraseInfo::SetupRow(int index, const Row<OshiraseInformation>& info, BaseScrollViewObject* row) {
    const int language = ClientConfig::Get<int>(ClientConfigKey::ForNumber::system_language);
    // An entry without a language list is for everybody. False tells the list that this row was
    // not filled.
    if (info->allowedLangIds && !isAmong(language, *info->allowedLangIds)) return false;
    UIOshiraseBanner* banner = row->object()->get<UIOshiraseBanner>();
    banner->Setup(info, this);
    row->SetupUID(std::to_string(info->order));
    // Goes the same way as a real click, so text and mark are set together.
    if (index == 0) banner->OnClickBanner();
    return true;
}

// -- The chosen one --

void UIOshiraseInfo::ClickBannerCallback(UIOshiraseBanner* newClick) {
    // The new row has already marked itself. A second click on the same row compares equal and
    // keeps the mark; otherwise the old row loses it.
    if (lastClick) lastClick->SwitchClickState(lastClick.get() == newClick);
    lastClick = newClick;
}

void UIOshiraseInfo::ShowContent(const OshiraseInformation& info) {
    if (!InfoObj) return;
    if (currentInfoObj) currentInfoObj->destroy();
    currentInfoObj = engine::copyObject(InfoObj->object(), InfoView->object());
    MiscUtilities::ResetLocalTransformation(currentInfoObj);
    currentInfoObj->setLocalPosition(CONTENT_PLACE);
    // RefreshUI has hidden the template, so the copy has to be switched on.
    currentInfoObj->setActive(true);
    currentInfoObj->get<UIOshiraseCaption>()->Show(info);
    start(DelayedFrameLambda0Arg(currentInfoObj));
}

// Lays the content out once its parts have their sizes.
engine::Routine<> UIOshiraseInfo::DelayedFrameLambda0Arg(engine::Ref<engine::Object> content) {
    co_await engine::nextFrame();
    co_await engine::endOfFrame();
    co_await engine::nextFrame();
    // Another click or a new opening may have destroyed this copy during the waits.
    if (!content) co_return;
    if (engine::Table* table = content->getBelow<engine::Table>()) table->layOut();
    // The scroll position is reset only a frame after the layout.
    co_await engine::nextFrame();
    InfoView->object()->get<engine::ScrollView>()->resetPosition();
}
