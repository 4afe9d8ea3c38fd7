// Counters, the benefits in force and the rates of gachas.
#include "game/userdata/ClientData.h"

#include <unordered_map>

#include "game/foundation/FoundationHooks.h"
#include "game/userdata/LookUp.h"

namespace {

// An entry for the gacha in ofBoxes decides even when its list is empty; onOffer is searched only
// when there is no entry at all.
std::vector<GachaRateInfo> ratesOf(int gachaID, const ClientData::RatesByGacha& ofBoxes,
                                   const std::vector<GachaRateInfo>& onOffer) {
    if (const std::vector<GachaRateInfo>* rates = ofBoxes.get(gachaID)) return *rates;
    return LookUp::all(onOffer, [&](const GachaRateInfo& rate) { return rate.gachaID == gachaID; });
}

}  // namespace

// The pointer leads into myTask, so it must not be kept across a change to that list.
const TaskProgress* ClientData::GetTaskProgress(int id) const {
    // Lists ask for hundreds among thousands. A remembered place is checked, since anybody may change
    // `myTask`.
    static std::unordered_map<int, size_t> places;
    // The size is tested before the place is used, as the list may have shrunk. The id is tested
    // because another task may have moved there.
    if (const auto known = places.find(id);
        known != places.end() && known->second < myTask.size() && myTask[known->second].id == id)
        return &myTask[known->second];

    const TaskProgress* found = LookUp::first(myTask, &TaskProgress::id, id);
    // Going backwards writes the earliest place of a repeated id last, so the memory agrees with
    // the search above: for an id at places 2 and 5 it keeps 2. An id that is not found leaves the
    // places as they are and is searched for again next time.
    if (found)
        for (size_t place = myTask.size(); place-- > 0;) places[myTask[place].id] = place;
    return found;
}

// A key that was never logged counts as 0.
int ClientData::GetPlayLogCount(const std::string& key) const {
    const PlayLog* log = LookUp::first(playLogs, &PlayLog::key, key);
    return log ? log->counter : 0;
}

std::vector<int> ClientData::GetExpeditionReward(int id) const {
    const ExpeditionReward* reward = LookUp::first(myExpeditionReward, &ExpeditionReward::id, id);
    return reward ? reward->predictRewardIDs : std::vector<int>();
}

std::shared_ptr<Benefit> ClientData::GetBenefitByID(int id) const {
    return LookUp::first(benefit, &Benefit::id, id);
}

// Only qualifications found in myQualifies are weighed, and one that is met is enough. When none
// of them is found there, the benefit is granted, which also covers a benefit that asks for none.
bool ClientData::IsGranted(const Benefit& held) const {
    const std::vector<Qualify> passes =
        LookUp::all(myQualifies, [&](const Qualify& pass) { return isAmong(pass.id, held.qualifications); });
    return passes.empty() || std::ranges::any_of(passes, &Qualify::HasQualify);
}

bool ClientData::IsInForce(const Benefit& held) const {
    // The period is measured by the server's time, not the device's clock.
    return held.time().IsInTime(foundationHooks.serverTime()) && IsGranted(held);
}

Benefit::List ClientData::GetBenefit(const std::string& condition, const std::string& paramType, int param1,
                                     int param2) const {
    // The plain comparisons come first, so the time and the qualifications are looked at only for
    // benefits that already fit.
    return LookUp::all(benefit, [&](const std::shared_ptr<Benefit>& held) {
        return held->condition == condition && held->paramType == paramType &&
               held->AppliesTo(param1, param2) && IsInForce(*held);
    });
}

// One matching benefit is enough. IsInForce is not asked here, unlike in GetBenefit.
bool ClientData::IsBonusCard(int cardID, int areaID, int questID) const {
    return std::ranges::any_of(benefit,
                               [&](const auto& held) { return held->IsBonusCard(cardID, areaID, questID); });
}

std::vector<GachaRateInfo> ClientData::GetGachaInfoByGachaID(int gachaID) const {
    return ratesOf(gachaID, item_gachaRateList, gachaRateList);
}

std::vector<GachaRateInfo> ClientData::GetGachaInfoEnsureByGachaID(int gachaID) const {
    return ratesOf(gachaID, item_gachaEnsureRateList, gachaEnsureRateList);
}

// The counts are keyed by the id written as text. A count kept for a gacha without an extra ensure
// is passed over and gives 0.
int ClientData::GetExtraEnsureRemain(const GachaInfo& gacha) const {
    const int* count = gachaExtraEnsureCountList.get(std::to_string(gacha.id));
    return count && gacha.HasExtraEnsure() ? *count : 0;
}
