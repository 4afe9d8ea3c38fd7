// The gift box, and the login bonuses that fill it day by day.
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/things/GetGifts.h"
#include "game/net/apidata/GiftReceived.h"
#include "game/net/apidata/LoginBonus.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Gifts.h"
#include "server/rules/Growth.h"
#include "server/rules/Wearing.h"

namespace server {

namespace {

// The newest first.
std::vector<GiftReceived>& giftLog(Call& call) {
    // The log belongs to the caller and comes back by reference, so what logReceived changes here
    // is what getExtraData later sends.
    return call.own<std::vector<GiftReceived>>("giftLog");
}

// One entry goes in at the front and at most one leaves at the back, so the log stays within its
// limit as long as entries are added only here. With a limit of 3, the fourth gift pushes out the
// first.
void logReceived(Call& call, const Gift& gift) {
    std::vector<GiftReceived>& log = giftLog(call);
    log.insert(log.begin(), {gift, dateText(call.now)});
    if (std::ssize(log) > ConfigIntData::GetLimit("gift_max_size")) log.pop_back();
}

void getGiftList(Call& call) {
    dropExpiredGifts(call);
    call.sendOwn({"giftList"});
}

// Those that have expired since the box was opened are passed over.
void receiveGifts(Call& call) {
    dropExpiredGifts(call);
    std::vector<Gift>& box = call.player().giftList;
    std::vector<Stuff> things;
    // Each uuid is looked up anew in the box. One that is named twice finds nothing the second
    // time, because its gift has been erased by then, so a gift pays out once.
    for (const std::string& uuid : call.get<std::vector<std::string>>("uuid")) {
        const auto gift = std::ranges::find(box, uuid, &Gift::uuid);
        if (gift == box.end()) continue;
        std::ranges::copy(gift->GetGiftList(), std::back_inserter(things));
        // Logging must come before the erasing, which invalidates the iterator that `gift` is.
        logReceived(call, *gift);
        box.erase(gift);
    }
    // Asked before unknown things are dropped, so a gift that holds nothing but things without a
    // data row still counts as received and leaves the box.
    require(!things.empty(), "server_giftGone");
    std::erase_if(things, [](const Stuff& thing) { return !SerialDataInfo::GetDataInfoByID(thing.id); });
    // Room is asked for everything at once, not gift by gift.
    requireRoomFor(call.player(), things);
    sendResult(call, things);
    call.sendOwn({"item", "card", "asset"});
}

void getExtraData(Call& call) {
    // The list must be exactly this one entry; an empty list or a further type is refused.
    requireValid(call.get<std::vector<std::string>>("types") == std::vector<std::string>{"gift_log"});
    call.send("giftLog", giftLog(call));
}

struct Calendar : LoginBonus {
    bool repeats = false;
    std::string caption;  // of its mails

    FIELDS(Calendar, LoginBonus, repeats, caption)
};

// `days` is the number of the day last rewarded, and 0 means that nothing has been taken yet.
// `last` has a meaning only when `days` is not 0.
struct Attendance {
    int days = 0;
    engine::DateTime last;

    FIELDS(Attendance, void, days, last)
};

// Patrons get more with the calendar that never ends.
std::vector<Stuff> giftsOf(const Calendar& calendar, const LoginBonusObject& day) {
    std::vector<Stuff> things{{day.id, day.amount, day.rare, day.limit, day.buildID, day.buildID_suffix}};
    // The ordinal must equal the level, so the extras of lower levels are not added on top.
    for (const Row<VIPCurveInformation>& extra :
         VIPCurveData::GetDataInfos(VIPCurveData::TYPE::LoginBonusExtraContent))
        if (calendar.repeats && extra->ordinal == player().GetVIPLevel())
            std::ranges::copy(GetGifts(*extra, Gift::SLOTS, "", "_gift{0}"), std::back_inserter(things));
    return things;
}

// With today's gift sent. None from the day after a calendar's last.
std::optional<LoginBonus> attend(Call& call, const Calendar& calendar) {
    // Each calendar counts for itself under its campaignID. The reference matters: the assignment
    // below writes the new day into the stored record.
    Attendance& attendance =
        call.own<engine::Dictionary<std::string, Attendance>>("loginBonus")[calendar.campaignID];
    const int length = static_cast<int>(calendar.content.size());
    if (attendance.days == 0 || !isSamePeriod(attendance.last, call.now, EndTimeType::NextDay)) {
        // With 7 days in the calendar and 7 taken, one that repeats goes on at index 7 % 7 = 0,
        // the first day, and any other ends. On the day of the last gift itself this is not
        // reached again, so the finished calendar still shows until the next day.
        if (attendance.days >= length && !calendar.repeats) return std::nullopt;
        const LoginBonusObject& day = calendar.content[attendance.days % length];
        sendGift(call, call.player(), calendar.caption, giftsOf(calendar, day));
        // The count is taken from the entry's own number, which brings it back to the start when a
        // calendar repeats. The entries must therefore be numbered 1, 2, 3 in order, or the next
        // index would miss the next day.
        attendance = {day.day, call.now};
    }
    // Copying into the base type leaves `repeats` and `caption` behind, so they do not reach the
    // client.
    LoginBonus bonus = calendar;
    bonus.today = attendance.days;
    bonus.isGot = true;
    return bonus;
}

// Asking for this collection is what counts as attending: the day's gift is sent on the way.
// Further calls on the same day only show the state again.
void sendLoginBonuses(Call& call) {
    // Read at the first call and kept as long as the server runs, so later edits to the file need
    // a restart.
    static const auto calendars = readWorldFile<std::vector<Calendar>>("LoginBonuses.json");
    engine::Dictionary<std::string, LoginBonus> running;
    for (const Calendar& calendar : calendars)
        if (calendar.time.IsInTime(call.now))
            if (const auto bonus = attend(call, calendar)) running[calendar.campaignID] = *bonus;
    call.send("loginbonus", running);
    call.send("popupBanner", std::vector<JsonObject>());  // the world's banners are all in the table
}

const ComputedCollection loginBonuses("LoginBonus", sendLoginBonuses);
const Commands giftCommands{
    {"GetGiftList", getGiftList}, {"ReceiveGifts", receiveGifts}, {"GetExtraData", getExtraData}};

}  // namespace

}  // namespace server
