/*
 * Stores the combatants' own buffs in one list and answers queries by adding the global and field
 * buffs, which are kept apart and turned into entries only when asked for. An addition first asks
 * the buffs already carried whether they resist it, then takes out the earlier entry and appends
 * the new one. All callers share one instance, so its contents last from battle to battle until
 * Reset.
 */
#include "game/battle/core/BuffManager.h"

#include <algorithm>
#include <utility>

#include "game/battle/core/LaneMath.h"
#include "game/masterdata/skills/BuffData.h"

namespace {

constexpr int endless = 999;  // shown as the turns left of global and field buffs

// Such an entry exists only in the answer to a query. It never enters the stored list, so no
// update counts its turns down.
Buff lastingBuff(int buffID, std::string_view ownerID, std::string giverID) {
    Buff buff;
    buff.BuffID = buffID;
    buff.LeftTurn = endless;
    buff.Stack = 1;
    buff.GiverID = std::move(giverID);
    buff.OwnerID = ownerID;
    return buff;
}

}  // namespace

// The edge belongs to the field: with a radius of 20, a distance of 20 is covered and 21 is not.
bool BuffManager::FieldBuff::Covers(int position, int ofFaction) const {
    return (faction == -1 || faction == ofFaction) && LaneMath::Distance(pos, position) <= radius;
}

BuffManager& BuffManager::GetInstance() {
    static BuffManager instance;
    return instance;
}

// The global buffs go too, so SetGlobalBuff has to be called after this, not before.
void BuffManager::Reset() {
    buffs.clear();
    fieldBuffs.clear();
    globalBuffs.clear();
}

std::vector<Buff> BuffManager::GetBuff(std::string_view ownerID) const {
    std::vector<Buff> found;
    std::ranges::copy_if(buffs, std::back_inserter(found),
                         [&](const Buff& buff) { return buff.OwnerID == ownerID; });
    for (int buffID : globalBuffs) found.push_back(lastingBuff(buffID, ownerID, ""));
    return found;
}

std::vector<Buff> BuffManager::GetBuff(std::string_view ownerID, int faction, int pos) const {
    std::vector<Buff> found = GetBuff(ownerID);
    for (const FieldBuff& field : fieldBuffs)
        if (field.Covers(pos, faction)) found.push_back(lastingBuff(field.buffID, ownerID, field.giverID));
    return found;
}

// Place and faction stand in the opposite order to GetBuff. Both are int, so the compiler does not
// notice a swap.
std::vector<BuffManager::FieldBuff> BuffManager::GetFieldBuff(int pos, int faction) const {
    std::vector<FieldBuff> found;
    std::ranges::copy_if(fieldBuffs, std::back_inserter(found),
                         [&](const FieldBuff& field) { return field.Covers(pos, faction); });
    return found;
}

void BuffManager::AddFieldBuff(std::string giverID, uint32_t fieldID, int buffID, int pos, int radius,
                               int faction) {
    fieldBuffs.push_back({buffID, pos, radius, std::move(giverID), fieldID, faction});
}

void BuffManager::RemoveFieldBuffByGiver(std::string_view giverID) {
    std::erase_if(fieldBuffs, [&](const FieldBuff& field) { return field.giverID == giverID; });
}

void BuffManager::RemoveFieldBuffByField(uint32_t fieldID) {
    std::erase_if(fieldBuffs, [&](const FieldBuff& field) { return field.fieldID == fieldID; });
}

BuffManager::Added BuffManager::AddBuff(const std::string& ownerID, int buffID, const std::string& giverID,
                                        int maxStack, int turn) {
    const Row<BuffInformation> row = BuffData::GetDataInfo(buffID);
    // The origin lets a variant take the place of the basic buff, and lets a resistance to the
    // basic buff keep off the variant as well.
    const int originID = row ? row->originID : -1;
    if (isResisted(ownerID, [&](int resisted) { return resisted == buffID || resisted == originID; }))
        return {};

    // The end goes into EndTime and LeftTurn stays 0, so UpdateTime is the update that fits buffs
    // added here.
    Buff buff{buffID, 0, turn, 1, giverID, ownerID};
    const auto earlier = find(ownerID, buffID, originID);
    const bool stacked = earlier != buffs.end();
    if (stacked) {
        // With a maximum of 5, a stack of 4 becomes 5 and a stack of 5 stays 5. The buff still
        // gets the new end and giver.
        buff.Stack = std::min(LaneMath::Sum(earlier->Stack, 1), maxStack);
        // Erased before the new one is appended, since push_back may move the list and make the
        // iterator invalid. It also puts the refreshed buff last.
        buffs.erase(earlier);
    }
    buffs.push_back(std::move(buff));
    return {true, stacked};
}

// Differs from the form above in adding several stacks at once and in heeding only the exact ID:
// the origin counts neither for resistance nor for the earlier buff.
bool BuffManager::AddBuff(const std::string& ownerID, int buffID, const std::string& giverID, int maxStack,
                          int turn, int addStack) {
    if (addStack <= 0 || isResisted(ownerID, [&](int resisted) { return resisted == buffID; })) return false;

    Buff buff{buffID, 0, turn, addStack, giverID, ownerID};
    const auto earlier = find(ownerID, buffID, buffID);
    if (earlier != buffs.end()) {
        buff.Stack = std::min(LaneMath::Sum(earlier->Stack, addStack), maxStack);
        buffs.erase(earlier);
    }
    buffs.push_back(std::move(buff));
    return true;
}

bool BuffManager::RemoveBuff(std::string_view ownerID, int buffID) {
    const auto buff = find(ownerID, buffID, buffID);
    if (buff == buffs.end()) return false;
    buffs.erase(buff);
    return true;
}

void BuffManager::RemoveBuff(std::string_view ownerID) {
    std::erase_if(buffs, [&](const Buff& buff) { return buff.OwnerID == ownerID; });
}

bool BuffManager::RemoveBuffStack(std::string_view ownerID, int buffID, int stack) {
    const auto buff = find(ownerID, buffID, buffID);
    if (buff == buffs.end()) return false;
    // Taking 2 from 5 leaves 3; taking 5 leaves 0 and the buff goes. The result is true in both
    // cases, as it only says that the buff was there.
    buff->Stack = LaneMath::Difference(buff->Stack, stack);
    if (buff->Stack < 1) {
        buffs.erase(buff);
    } else if (const Row<BuffInformation> row = BuffData::GetDataInfo(buffID)) {
        buff->Stack = std::min(buff->Stack, row->maxStack);
    }
    return true;
}

int BuffManager::GetBuffCount(std::string_view ownerID, int buff_id) const {
    int count = 0;
    ForEachBuff(ownerID, [&](int buffID, int stack) {
        // The search ends at the first match, and own buffs come before global ones, so an own
        // stack of 3 wins over a global 1. Field buffs are not counted.
        if (buffID == buff_id) count = stack;
        return buffID != buff_id;
    });
    return count;
}

void BuffManager::UpdateTime(std::string_view ownerID, int time) {
    // A buff ending at tick 100 is already gone when the time is 100.
    std::erase_if(buffs, [&](const Buff& buff) { return buff.OwnerID == ownerID && buff.EndTime <= time; });
}

void BuffManager::UpdateTurn() {
    for (Buff& buff : buffs) buff.LeftTurn--;
    std::erase_if(buffs, [](const Buff& buff) { return buff.LeftTurn < 1; });
}

void BuffManager::UpdateTurn(std::string_view ownerID) {
    for (Buff& buff : buffs)
        if (buff.OwnerID == ownerID) buff.LeftTurn--;
    std::erase_if(buffs, [&](const Buff& buff) { return buff.OwnerID == ownerID && buff.LeftTurn < 1; });
}

void BuffManager::UpdateTurn(std::string_view ownerID, int buffID, int turn) {
    for (Buff& buff : buffs)
        if (buff.OwnerID == ownerID && buff.BuffID == buffID)
            buff.LeftTurn = LaneMath::Sum(buff.LeftTurn, turn);
    // Looks at all of the owner's buffs, not only the one whose turns were changed.
    std::erase_if(buffs, [&](const Buff& buff) { return buff.OwnerID == ownerID && buff.LeftTurn < 1; });
}

std::vector<Buff>::iterator BuffManager::find(std::string_view ownerID, int buffID, int originID) {
    return std::ranges::find_if(buffs, [&](const Buff& buff) {
        return buff.OwnerID == ownerID && (buff.BuffID == buffID || buff.BuffID == originID);
    });
}

template <class Matches>
bool BuffManager::isResisted(std::string_view ownerID, Matches matches) const {
    // ForEachBuff returns false once a carried buff resists, hence the negation. Global buffs can
    // resist as well, field buffs cannot, and a buff without a row resists nothing.
    return !ForEachBuff(ownerID, [&](int carriedID, int) {
        const Row<BuffInformation> carried = BuffData::GetDataInfo(carriedID);
        return !carried || std::ranges::none_of(carried->resistBuf, matches);
    });
}
