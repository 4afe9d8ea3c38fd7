/*
 * Shows the calendar of one login bonus. Opening looks the campaign up in the player's data and
 * either closes the panel or fills the day cells, the period and the message from it. Closing
 * resets the cells, hides the panel, schedules its destruction and then calls the stored handler.
 * Opening again within that delay reuses the same panel.
 */
#include "game/lobby/panels/UILoginBonusPanel.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/panels/UILoginBonusObject.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr double LOGIN_PANEL_AFTERLIFE = 5;

// The result points into the campaign's own list, so it must not be kept beyond it.
const LoginBonusObject* BonusOfDay(const LoginBonus& campaign, int day) {
    const auto found = std::ranges::find(campaign.content, day, &LoginBonusObject::day);
    return found == campaign.content.end() ? nullptr : &*found;
}

std::string GiftNameOfDay(const LoginBonus& campaign, int day) {
    const LoginBonusObject* reward = BonusOfDay(campaign, day);
    if (!reward) return "";
    if (const auto row = SerialDataInfo::GetDataInfoByID(reward->id)) return row->GetName();
    engine::logWarning("Cannot find data info (id:" + std::to_string(reward->id) + ")");
    return "";
}

std::string GiftMessage(const LoginBonus& campaign) {
    const LoginBonusObject* today = BonusOfDay(campaign, campaign.today);
    std::string text = today ? LanguageLoader::ProcessString(today->giftMsg) : "";
    // Covers both a today without a reward and a reward without a message. The tags below are
    // replaced in this text too.
    if (text.empty()) text = Caption::Get("2_lobby_system_loginBonus_nullMsg");
    text = engine::replaceAll(text, "<todayGift>", GiftNameOfDay(campaign, campaign.today));
    // With today at 3 the tags take the gifts of days 3, 4 and 2. A day outside the campaign, such
    // as 0, has no reward and its tag becomes empty.
    text = engine::replaceAll(text, "<tommorowGift>", GiftNameOfDay(campaign, campaign.today + 1));
    text = engine::replaceAll(text, "<yesterdayGift>", GiftNameOfDay(campaign, campaign.today - 1));
    // Turns a typed backslash and n into a real line break, last, so that gift names are covered
    // as well.
    return engine::replaceAll(text, "\\n", "\n");
}

// Empty for a campaign that goes on for a year or more.
std::string PeriodText(const TimePeriod& period, const std::string& beginFormat,
                       const std::string& endFormat) {
    if (period.GetRestTime() >= 365 * engine::TimeSpan::DAY) return "";
    const std::string begin = period.GetTC_DateBegin(beginFormat), end = period.GetTC_DateEnd(endFormat, 0);
    // Without a beginning the end stands alone; without an end the text is empty.
    return end.empty() || begin.empty() ? end : begin + "～" + end;
}

}  // namespace

bool UILoginBonusPanel::Open(const std::string& campaignID, engine::Handler<bool> cb) {
    const LoginBonus* campaign = FindDueBonus(campaignID);
    if (!campaign) {
        // cb is not stored yet, so this does not call it; the caller learns of the failure from
        // the result.
        Close();
        return false;
    }
    // A panel closed a moment ago still has its destruction pending and would otherwise vanish
    // while open.
    object()->cancelDestroy();
    SystemSFX::GetInstance().Play("ui_click");
    closeCB = std::move(cb);
    object()->setActive(true);

    ShowDays(*campaign);
    OptionalWidgets::Write(timeLabel, PeriodText(campaign->time, timeFormat_begin, timeFormat_end));
    const std::string message = GiftMessage(*campaign);
    OptionalWidgets::Show(MsgWidget, !message.empty());
    OptionalWidgets::Write(msg, message);
    return true;
}

const LoginBonus* UILoginBonusPanel::FindDueBonus(const std::string& campaignID) const {
    const auto& campaigns = ClientData::instance().loginBonus;
    // Points to the entry, which is itself a pointer: hence the two null tests below, for an
    // unknown ID and for an empty entry.
    const auto* campaign = campaigns.get(campaignID);
    if (campaigns.empty()) {
        engine::logInfo("No login bonus");
    } else if (bonusList.empty()) {
        engine::logWarning("Please attach LoginBonusObject into bonusList in Hierarchy.");
    } else if (!campaign || !*campaign) {
        engine::logWarning("Cannot find login bonus campagin: " + campaignID);
    } else {
        const LobbyMode* lobby = LobbyMode::instance();
        // A bonus with isGot set is shown regardless of the lobby. Another one is held back while
        // the lobby's trigger is set, without a log line.
        if ((*campaign)->isGot || !lobby || !lobby->popUps.triggerLoginBonusByGetUserData)
            return campaign->get();
    }
    return nullptr;
}

void UILoginBonusPanel::ShowDays(const LoginBonus& campaign) {
    // The search below reads the day of each cell, so null references have to go first.
    std::erase(bonusList, nullptr);
    for (const LoginBonusObject& reward : campaign.content) {
        const auto cell =
            std::ranges::find(bonusList, reward.day, [](const auto& cell) { return cell->day; });
        if (cell != bonusList.end())
            (*cell)->Setup(campaign.isGot, reward, campaign.today);
        else
            engine::logWarning("Cannot find day " + std::to_string(reward.day) + " in UI");
    }
    // Hides the cells that no reward has filled since the last Close.
    for (const UILoginBonusObject* cell : bonusList) OptionalWidgets::Show(cell, cell->IsSetup());
}

void UILoginBonusPanel::Close() {
    for (UILoginBonusObject* cell : bonusList)
        if (cell) cell->Close();
    object()->setActive(false);
    object()->destroyAfter(LOGIN_PANEL_AFTERLIFE);  // before the callback, which may open it again
    // Empties the member before the call, so a handler that opens the panel again can store a new
    // one without losing it.
    std::exchange(closeCB, nullptr)(true);
}
