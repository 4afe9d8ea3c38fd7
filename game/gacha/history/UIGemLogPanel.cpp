/*
 * Keeps the last gem log in the client's configuration and asks the server for a new one only when
 * the refresh button allows it. created() loads the stored log, enabled() chooses between a query
 * and that log, and TakeAnswer replaces and stores it on success. These paths end in ShowList,
 * which also takes the loading sign away, so a refused query still shows the last known log.
 */
#include "game/gacha/history/UIGemLogPanel.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/foundation/ClientConfig.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/effects/time/RefreshButton.h"
#include "game/ui/lists/BaseScrollView.h"

namespace {
const std::string STORED_GEM_LOG = "gem_log_list";
}

void UIGemLogItem::Setup(const Log_Stuff& data, int index) {
    OptionalWidgets::Write(titleLabel, Caption::Get("2_system_gemHistory_type_" + std::to_string(data.type)));
    OptionalWidgets::Write(timeLabel,
                           engine::compose(Caption::Get("2_lobby_task_receiveTime"), data.createdAt));
    if (!stuffCard) return;
    // Only a gain gets the plus; the prefix is set before the card is filled.
    stuffCard->amountPrefix = data.amount > 0 ? "+" : "";
    stuffCard->Setup(index, Stuff(data.id, data.amount));
}

void UIGemLogPanel::created() {
    // Ids that are there already are kept; the configured gem items only fill an empty list.
    if (ids.empty())
        for (const char* key : {"itemIDForFreeGem", "itemIDForiOSGem", "itemIDForAndroidGem"})
            ids.push_back(ConfigIntData::GetConfig(key));
    if (refreshLogBtn)
        refreshLogBtn->Setup({}, {}, {this, &UIGemLogPanel::RefreshLog_clickCallback}, true,
                             "gem_log_refresh_cd");
    // A failed read may leave part of a list behind, so it is emptied.
    if (engine::readJson(ClientConfig::Get<std::string>(STORED_GEM_LOG), logList).failed()) logList.clear();
}

void UIGemLogPanel::enabled() {
    UIViewFlow::enabled();
    if (!scrollView) return Close();
    // While the button is cooling down the stored log is shown. Without a button, every opening
    // asks the server.
    if (!refreshLogBtn || refreshLogBtn->CanRefresh()) return RefreshLog_clickCallback();
    ShowList();
}

void UIGemLogPanel::SetLoading(bool active) {
    OptionalWidgets::Show(loading, active);
}

void UIGemLogPanel::RefreshLog_clickCallback() {
    SetLoading(true);
    const auto answered = [this](const ServerResponseObject& response) {
        ServerAPI::ProcessResponse(
            response, [&](bool isGranted, const std::string&) { TakeAnswer(response, isGranted); });
    };
    // When QueryLog reports false, the list is shown at once, which also ends the loading sign set
    // above.
    if (!ServerAPI::QueryLog("stuff", ids, std::nullopt, {this, answered})) ShowList();
}

void UIGemLogPanel::TakeAnswer(const ServerResponseObject& response, bool isGranted) {
    APIData::LogResult<Log_Stuff> reply;
    // Read even when the request was refused, since a refusal can carry cdTimeSec.
    const bool isRead = engine::readJson(response.Result, reply).hasValue();
    const int64_t now = engine::time().now().ticks;
    if (isGranted && isRead) {
        logList = reply.list.value_or(std::vector<Log_Stuff>());
        ClientConfig::Set(STORED_GEM_LOG, engine::writeJson(logList));
        if (refreshLogBtn) refreshLogBtn->UpdateRefreshTime(now);
    } else if (refreshLogBtn && reply.cdTimeSec > 0) {
        // A refusal with a cooldown shows no failure; it only sets the button's time, for
        // cdTimeSec 30 to 30 seconds before now. The old log stays.
        refreshLogBtn->UpdateRefreshTime(now - reply.cdTimeSec * engine::TimeSpan::SECOND);
    } else {
        // An unreadable reply is passed as null, as its fields would say nothing.
        ServerAPI::ProcessResponseFailed(response, isRead ? &reply : nullptr, "gemLog",
                                         {this, &UIGemLogPanel::Close});
    }
    ShowList();
}

void UIGemLogPanel::ShowList() {
    SetLoading(false);
    // Stops an earlier listing before a new one starts, so that two routines do not fill the same
    // scroll view. It comes before the check for activity, so an answer after closing stops it as
    // well.
    listing.stop();
    if (!isActive()) return;
    // Changes of one moment get keys one tick apart.
    const auto fill = [last = int64_t(-1), repeats = 0](int index, const Log_Stuff& change,
                                                        BaseScrollViewObject* row, bool& res) mutable {
        auto* item = row->object()->get<UIGemLogItem>();
        res = item != nullptr;
        if (!res)
            return engine::logWarning(
                engine::compose("Didn't attach UIGemLogItem script. (index: {0})", index));
        // Ticks 500, 500, 500, 900 give repeats 0, 1, 2, 0 and so the keys 500, 501, 502, 900.
        // This counts only neighbours in the list, so changes of one moment must follow each
        // other.
        repeats = std::exchange(last, change.createdAt.ticks) == change.createdAt.ticks ? repeats + 1 : 0;
        item->Setup(change, index);
        row->SetupUID(engine::compose("{0:000000000000}", change.createdAt.ticks + repeats));
    };
    // The keys grow with time, so descending order puts the newest change at the start.
    scrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    listing = start(scrollView->ShowList(logList, fill, {}, ScrollTarget::Start));
}
