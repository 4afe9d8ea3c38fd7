/*
 * Logs the sender's draws and gem movements, each in a list of at most a hundred entries.
 * recordGemChanges compares the items from before a command with those of now, so several steps
 * within one command end up as one entry for each kind of gem.
 */
#include "server/rules/History.h"

#include "game/masterdata/things/ItemData.h"

namespace server {

namespace {

constexpr size_t mostEntries = 100;

// Each has its caption "2_system_gemHistory_type_…".
enum class Reason { Reward = 1, Spent, Gacha, Shop, Cashier, Refill };

// The command decides first; the sign of the change matters only for commands without a reason of
// their own.
Reason reasonOf(std::string_view command, int change) {
    if (command == "Gacha") return Reason::Gacha;
    if (command == "BuyGoods") return Reason::Shop;
    if (command.starts_with("Cashier")) return Reason::Cashier;
    if (command == "RecoverPoint") return Reason::Refill;
    return change > 0 ? Reason::Reward : Reason::Spent;
}

template <class Entry>
void append(std::vector<Entry>& entries, const Entry& entry) {
    // Entry 101 pushes out entry 1.
    if (entries.size() >= mostEntries) entries.erase(entries.begin());
    entries.push_back(entry);
}

}  // namespace

History& historyOfSender(Call& call) {
    return call.own<History>("history");
}

void recordPull(Call& call, int gachaID, const std::vector<Stuff>& rewards,
                const std::vector<Stuff>& bonuses) {
    append(historyOfSender(call).pulls, History::Pull{{"", rewards, bonuses, call.now}, gachaID});
}

void recordGemChanges(Call& call, std::string_view command, const std::vector<Item>& itemsBefore) {
    for (const Item& item : call.player().item) {
        if (!ItemData::IsGem(item.id)) continue;
        const auto before = std::ranges::find(itemsBefore, item.id, &Item::id);
        // 50 before and 20 now is a change of -30; a gem that wasn't there before counts from 0.
        const int change = item.amount - (before == itemsBefore.end() ? 0 : before->amount);
        if (change == 0) continue;
        const int reason = static_cast<int>(reasonOf(command, change));
        append(historyOfSender(call).gems, Log_Stuff{reason, item.id, change, item.amount, call.now});
    }
}

}  // namespace server
