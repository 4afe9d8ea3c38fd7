/*
 * Tells whether a profile can learn another node of the tree, and sums up the stats of those it
 * has learned. The sum is kept in the profile's cache, from where later calls return it by
 * reference.
 */
#include "game/userdata/Yggdrasill.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/features/YggdrasillData.h"
#include "game/userdata/AbilityType.h"
#include "game/userdata/ClientData.h"

namespace {

// A node gives one stat only, even if its row has more.
void addFirstStat(AbilityStatus::ForInt& sum, const YggdrasillInformation& node) {
    // The values are indexed by AbilityType, so their order must match its numbers.
    const double values[] = {double(node.hp),   double(node.atk), double(node.def),   double(node.mag),
                             double(node.mdef), node.criRate,     node.criDamageRate, node.skillPowerRate};
    for (AbilityType type : ABILITY_TYPES)
        if (double value = values[static_cast<int>(type)]; value != 0)
            return AddAbilityValue(sum, type, value);
}

}  // namespace

bool Yggdrasill::HasYggdrasillCanLearn(const UserInfo& profile) {
    int item = ConfigIntData::GetConfig("2_lobby_yggdrasill_consumeItemID");
    return std::ranges::any_of(YggdrasillData::GetTable(), [&](const Row<YggdrasillInformation>& node) {
        if (profile.IsLearnedAtYggdrasill(node->id)) return false;
        // A negative requireID means that the node has no prerequisite.
        if (node->requireID >= 0 && !profile.IsLearnedAtYggdrasill(node->requireID)) return false;
        return node->consumeNeed <= 0 || ClientData::instance().IsConsumeEnough(item, node->consumeNeed);
    });
}

const AbilityStatus::ForInt& Yggdrasill::GetYggdrasillAbility(const UserInfo& profile, bool calculate) {
    std::optional<AbilityStatus::ForInt>& sum = profile.cached.yggdrasill;
    // A node learned since the last sum counts only once a caller passes `calculate`.
    if (sum && !calculate) return *sum;
    // Starts from zero again, or a recalculation would add to the old sum.
    sum.emplace();
    for (int id : profile.yggdrasillLearnedIDs)
        if (Row<YggdrasillInformation> node = YggdrasillData::GetDataInfo(id)) addFirstStat(*sum, *node);
    return *sum;
}
