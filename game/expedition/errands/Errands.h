#pragma once

#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/records/Expedition.h"

class Card;

// The rules of the errands: the expeditions on which the player sends a team for a while.
namespace Errands {

using List = Rows<ExpeditionInformation>;
using AssetIDs = std::vector<std::string>;

inline constexpr int NONE = -1;

// -- One errand --

// What a team makes of an errand. Without a record neither a team nor the player's benefits count.
struct Terms {
    int currentReduceTime = 0;  // seconds less for each period
    int period = 0;
    int expdIntervalMaxSec = 0;  // after which nothing more gathers
    int giftExtraSize = 0, lootExtraSize = 0;
    bool canReceive = false;  // as the server says, whatever the clock shows
    bool isFull = false;

    static Terms Of(const ExpeditionInformation& info, const Expedition* status);
};

bool IsListed(const ExpeditionInformation& info, const Expedition* status);
bool HasFoundMore(const Expedition& status);           // by the clock, than the record says
const char* RecallQuestion(const Expedition& status);  // a caption

// -- The list --

List All();
List Running(List errands);
// A character's origin card and all its playable ones.
std::vector<int> CardsOfCharacter(int baseCardID);
List ForCards(List errands, const std::vector<int>& filterCardList);  // all, for no cards
int Choose(const List& errands, int previousID);
bool IsCapReached();

// -- The team --

AssetIDs FixedTeam(const ExpeditionInformation& info);
// Without those on other errands, origin cards, and those whom the errand doesn't admit.
AssetIDs Admitted(AssetIDs candidates, const ExpeditionInformation& info);
bool IsAnyAway(const AssetIDs& team, int exceptErrandID);
// The admitted units: first those of the errand's level, and among equals the more experienced.
std::vector<std::shared_ptr<Card>> Ranked(const ExpeditionInformation& info);
// From the ranking, each with the tag that its slot asks for. A `costMax` of -1 is no cap.
AssetIDs BestTeam(const ExpeditionInformation& info, int memberMax, int costMax);

}  // namespace Errands
