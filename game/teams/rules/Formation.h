#pragma once

#include <string>
#include <vector>

// Edits the two lists of a team in place: members and memory cards by slot, "" for an empty one.
class Formation {
  public:
    using AssetIDs = std::vector<std::string>;

    static constexpr int GROUP_SIZE = 4;
    static constexpr int MULTI_SIZE = 12;  // of a team in waves, or of one for several battles

    struct Totals {
        int power = 0;
        int cost = 0;
    };

    // `size` slots are in play; longer lists keep the rest. With `isMultiBattle` each group fights alone.
    // A supporter stands in `supporterSlot` (-1: none).
    Formation(AssetIDs& members, AssetIDs& memoryCards, int size, bool isMultiBattle = false,
              int supporterSlot = -1);

    // A card that stands elsewhere changes places with the slot's, members along with their memory cards.
    // "" empties the slot; a member takes the memory card along.
    void PlaceMember(int slot, const std::string& assetID);
    void PlaceMemoryCard(int slot, const std::string& assetID);

    // From the first slot on; those behind the chosen ones are emptied.
    void ReplaceMembers(const AssetIDs& chosen) { Replace(members, chosen); }
    void ReplaceMemoryCards(const AssetIDs& chosen) { Replace(memoryCards, chosen); }

    // By initial position, empty slots last, but for the supporter's. Memory cards stay with their slots.
    void SortMembers();

    static const std::string& At(const AssetIDs& list, int slot);  // "" outside the list

    // Of the player's cards in the first `count` slots, less the one that a supporter takes (-1: none).
    static Totals Sum(const AssetIDs& list, int count, int supporterSlot);

  private:
    void Pad(int length);
    void Replace(AssetIDs& list, const AssetIDs& chosen);

    AssetIDs& members;
    AssetIDs& memoryCards;
    int size;
    bool isMultiBattle;
    int supporterSlot;
};
