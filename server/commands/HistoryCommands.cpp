// The histories of draws and gems.
#include "server/rules/History.h"

#include <ranges>

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "server/game/Commands.h"
#include "server/rules/Draws.h"

namespace server {

namespace {

// Falls back to the general name when the draw has none in the language the request gives.
std::string nameInSendersLanguage(Call& call, const Gacha& gacha) {
    const std::string* name = gacha.name.get(call.text("system_language"));
    return name ? *name : gacha.GetName();
}

void sendPulls(Call& call, const std::vector<int>& gachaIDs) {
    std::vector<Log_Gacha> newestFirst;
    // Pulls are stored with the oldest first, hence the reversal. Names are added only while
    // sending, so they follow the language of the present request.
    for (const History::Pull& pull : std::views::reverse(historyOfSender(call).pulls)) {
        if (!isAmong(pull.gachaID, gachaIDs)) continue;
        newestFirst.emplace_back(pull).name = nameInSendersLanguage(call, findGacha(pull.gachaID));
    }
    call.send("list", newestFirst);
}

// Clients take `cdTimeSec` for the part of the cool-down that has passed.
void sendGemChanges(Call& call, const std::vector<int>& itemIDs) {
    History& history = historyOfSender(call);
    const double passed = (call.now - history.gemsAskedAt).totalSeconds();
    // With 20 seconds passed of 60, the refusal carries 20; after 0.4 seconds it carries 1, never
    // 0. A negative span, after the clock was set back, lets the request through. A refused
    // request leaves `gemsAskedAt` alone, so asking too early does not prolong the wait.
    if (passed >= 0 && passed < ConfigIntData::GetConfig("gem_log_refresh_cdsec", 60))
        throw Refusal{"server_askLater", ErrorCode::Warning, std::max(1, static_cast<int>(passed))};
    history.gemsAskedAt = call.now;

    // A copy, so that the filter does not remove anything from the stored history.
    std::vector<Log_Stuff> changes = history.gems;
    std::erase_if(changes, [&](const Log_Stuff& change) { return !isAmong(change.id, itemIDs); });
    call.send("list", changes);
}

void queryLog(Call& call) {
    const std::string action = call.text("action");
    // Needed because the choice below takes everything that is not "gacha" for "stuff".
    requireValid(action == "gacha" || action == "stuff");
    const auto ids = call.get<std::vector<int>>("ids");
    action == "gacha" ? sendPulls(call, ids) : sendGemChanges(call, ids);
}

const Commands historyCommands{{"QueryLog", queryLog}};

}  // namespace

}  // namespace server
