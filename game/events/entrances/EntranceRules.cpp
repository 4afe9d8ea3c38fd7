/*
 * Decides which campaigns, passes and packs get an entrance, and in what order. The functions keep
 * no state: each call reads the client's data, the master tables or the products handed in.
 * Campaigns are judged by the server's clock, so the same call can answer differently as time
 * passes. The callers turn the results into rows and buttons.
 */
#include "game/events/entrances/EntranceRules.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/things/QualificationData.h"
#include "game/net/ServerUtil.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace EntranceRules {

namespace {

// One task of another type than NoLimit is enough. A NoLimit task counts only while it has
// progress whose reward hasn't been received; without a progress entry it doesn't count.
bool HasOpenTask(int qualifyID) {
    return std::ranges::any_of(TaskData::GetTaskDataInfosByQualify(qualifyID), [](const auto& task) {
        if (task->taskType != TaskType::NoLimit) return true;
        const TaskProgress* progress = ClientData::instance().GetTaskProgress(task->id);
        return progress && !progress->received;
    });
}

bool HasEntrance(const QualificationInformation& pass) {
    const ClientData& data = ClientData::instance();
    if (!pass.HasCommand()) return false;
    // The player must hold the pass, unless the project's setting shows them all.
    if (!ProjectConfig::LOBBY_QUALIFY_ALWAYS_SHOW && !LookUp::first(data.myQualifies, &Qualify::id, pass.id))
        return false;
    if (LeadsToTasks(pass.command_strParam2)) return HasOpenTask(pass.id);
    const bool isLoginBonus =
        engine::toLowerAscii(pass.command_strParam2).find("loginbonus") != std::string::npos;
    // A login bonus needs its data under the key in `command_strParam3`; a command that is neither
    // tasks nor a login bonus passes as it is.
    return !isLoginBonus || data.loginBonus.get(pass.command_strParam3);
}

}  // namespace

std::vector<std::string> CampaignKeys() {
    struct Candidate {
        // Pairs compare the flag first, so {true, 1} comes before {false, 50} in the descending
        // sort, and {true, 5} before {true, 1}. Equal weights keep the order of `campaignInfo`.
        std::pair<bool, int> weight;
        std::string key;
    };
    const engine::DateTime now = ServerUtil::serverTime();
    std::vector<Candidate> candidates;
    for (const auto& [key, campaign] : ClientData::instance().campaignInfo) {
        // An order below 1 keeps a campaign out of the list, though a fixed button may still show
        // it.
        if (!campaign || campaign->entranceOrder < 1) continue;
        const TimePeriod time = campaign->time();
        if (time.IsArrivedTime(now) && !campaign->viewTime().IsExpiredTime(now))
            candidates.push_back({{time.IsInTime(now), campaign->entranceOrder}, key});
    }
    std::ranges::stable_sort(candidates, std::greater(), &Candidate::weight);

    std::vector<std::string> keys;
    for (Candidate& candidate : candidates) keys.push_back(std::move(candidate.key));
    return keys;
}

// One unexpired period is enough, and the start isn't checked, so a button with a fixed key can
// show a campaign that has yet to begin.
bool IsOnShow(const CampaignInfo& campaign) {
    const engine::DateTime now = ServerUtil::serverTime();
    return !campaign.time().IsExpiredTime(now) || !campaign.viewTime().IsExpiredTime(now);
}

std::string EndText(const CampaignInfo& campaign) {
    return campaign.IsInTime() ? campaign.time().GetTC_DateEnd("", 0) : "";
}

std::vector<CommandData> PassCommands() {
    std::vector<CommandData> commands;
    for (const auto& pass : QualificationData::GetTable()) {
        if (!HasEntrance(*pass)) continue;
        CommandData& command = commands.emplace_back(CommandType::CAMPAIGN_UI, pass->id);
        command.strParam1 = pass->command_strParam1;
        command.strParam2 = pass->command_strParam2;
        command.strParam3 = pass->command_strParam3;
        command.atlasName = pass->atlasName;
        command.iconName = pass->iconName;
        command.displayContent = pass->GetTitle();
    }
    return commands;
}

// The case of the name doesn't matter: "UI_TaskPanel" and "ui_taskpanel" both match.
bool LeadsToTasks(const std::string& assetName) {
    return engine::toLowerAscii(assetName).find("task") != std::string::npos;
}

std::shared_ptr<CashierData::Product> SpecialPack(const CashierData::Products& products) {
    const auto packs = LookUp::all(
        products, [](const auto& product) { return product->IsSpeicalPack() && product->IsVisible(); });
    const auto soonest =
        std::ranges::min_element(packs, {}, [](const auto& pack) { return pack->time().GetRestTime(); });
    // With no visible pack the search ends at end(), which must not be dereferenced.
    return soonest == packs.end() ? nullptr : *soonest;
}

}  // namespace EntranceRules
