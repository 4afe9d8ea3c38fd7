/*
 * Edits a team's member and memory card lists through references, so changes reach the caller's
 * vectors at once and both must outlive the object. Placing and replacing first pad the lists to a
 * common length, so one slot index is valid in both. Sorting relies on the constructor's padding
 * to the slots in play. The static helpers only read.
 */
#include "game/teams/rules/Formation.h"

#include <algorithm>
#include <limits>
#include <span>

#include "game/teams/rules/OwnedCards.h"

namespace {

// -1 for "" and for a card that stands nowhere.
int SlotOf(const Formation::AssetIDs& list, const std::string& assetID) {
    const auto found = std::ranges::find(list, assetID);
    return assetID.empty() || found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

// The highest number puts empty slots behind all cards when sorting.
int InitialPosition(const std::string& assetID) {
    return assetID.empty() ? std::numeric_limits<int>::max() : CardData::GetInitPosByAssetID(assetID);
}

}  // namespace

Formation::Formation(AssetIDs& members, AssetIDs& memoryCards, int size, bool isMultiBattle,
                     int supporterSlot)
    : members(members),
      memoryCards(memoryCards),
      size(size),
      isMultiBattle(isMultiBattle),
      supporterSlot(supporterSlot) {
    Pad(size);
}

void Formation::Pad(int length) {
    // Only ever grows the lists: 4 members, 2 memory cards and a length of 3 make 4 of each.
    const size_t common = std::max({members.size(), memoryCards.size(), static_cast<size_t>(length)});
    members.resize(common);
    memoryCards.resize(common);
}

void Formation::PlaceMember(int slot, const std::string& assetID) {
    Pad(slot + 1);
    // A member already in the team swaps slots, so it never stands twice by this call; on its own
    // slot the swap changes nothing.
    if (const int from = SlotOf(members, assetID); from >= 0) {
        std::swap(members[slot], members[from]);
        std::swap(memoryCards[slot], memoryCards[from]);
        return;
    }
    members[slot] = assetID;
    // A newcomer takes over the memory card of the slot; only emptying the slot clears it.
    if (assetID.empty()) memoryCards[slot].clear();
}

void Formation::PlaceMemoryCard(int slot, const std::string& assetID) {
    Pad(slot + 1);
    if (const int from = SlotOf(memoryCards, assetID); from >= 0)
        std::swap(memoryCards[slot], memoryCards[from]);
    else
        memoryCards[slot] = assetID;
}

// Swapping keeps a card that stood beyond the slots in play from standing twice.
void Formation::Replace(AssetIDs& list, const AssetIDs& chosen) {
    const int count = std::max(size, static_cast<int>(chosen.size()));
    Pad(count);
    for (int slot = 0; slot < count; ++slot) {
        const std::string& assetID = At(chosen, slot);
        // Earlier slots are settled, so only later ones are swapped. Choosing C, A for A, B, C, D
        // gives C, B, A, D, then C, A, B, D, and the last two are emptied.
        if (const int from = SlotOf(list, assetID); from > slot) std::swap(list[slot], list[from]);
        list[slot] = assetID;
    }
}

void Formation::SortMembers() {
    // A size of 12 in a multi battle is sorted as slots 0-3, 4-7 and 8-11; otherwise the whole
    // team is one group.
    const int step = isMultiBattle ? GROUP_SIZE : size;
    for (int first = 0; first < size; first += step)
        std::ranges::stable_sort(std::span(members).subspan(first, std::min(step, size - first)), {},
                                 InitialPosition);

    // All gaps are last by now; the supporter gets one of them.
    const int last = std::min(step, size) - 1;
    // Moves the gap forward within the first group: with the supporter in slot 1, A, B, C and a
    // gap become A, gap, B, C. Without a gap at the end nothing moves.
    if (supporterSlot >= 0 && supporterSlot < last && members[last].empty())
        std::rotate(members.begin() + supporterSlot, members.begin() + last, members.begin() + last + 1);
}

const std::string& Formation::At(const AssetIDs& list, int slot) {
    // Static, so the returned reference stays valid after the call.
    static const std::string empty;
    return slot >= 0 && slot < std::ssize(list) ? list[slot] : empty;
}

Formation::Totals Formation::Sum(const AssetIDs& list, int count, int supporterSlot) {
    Totals totals;
    for (int slot = 0; slot < count; ++slot) {
        const std::shared_ptr<Card> card = OwnedCards::Find(At(list, slot));
        if (!card || slot == supporterSlot) continue;
        totals.power += AbilityStatus::GetBP_Double(OwnedCards::FullStatus(card));
        totals.cost += card->GetCost();
    }
    return totals;
}
