/*
 * Checks how a team is put together: placing, swapping and sorting cards, which cards are offered
 * for a slot, what a team costs, and how an automatic team is picked. Formation works directly on
 * the two lists it is given, so the tests look at their own lists afterwards. Candidates and
 * automatic teams are drawn from the cards the fixture owns. Slots count from 0.
 */
#include <gtest/gtest.h>

#include "game/teams/rules/AutoChoice.h"
#include "game/teams/rules/Formation.h"
#include "game/teams/rules/TeamCandidates.h"
#include "tests/game/teams/SamplePlayer.h"

namespace {

// Lists are written a letter for each slot, "-" for an empty one.
Formation::AssetIDs slots(std::string_view letters) {
    Formation::AssetIDs list;
    for (const char letter : letters) list.push_back(letter == '-' ? "" : std::string(1, letter));
    return list;
}

std::string letters(const Formation::AssetIDs& list) {
    std::string text;
    for (const std::string& assetID : list) text += assetID.empty() ? "-" : assetID;
    return text;
}

class TeamRules : public testing::Test, public SamplePlayer {
  public:
    // Units A to F stand in this order in a battle; a and b are memory cards.
    TeamRules() {
        // The costs of 6, 5, 3, 1 and 11 for A to E decide the cases with a cap below. The table
        // has to be set before own() looks the cards up.
        CardData::SetDataInfo(R"([
            {"id": 29001, "expCurve": 10, "initPos": 1, "baseCost": 6, "hp": 90000, "atk": 10, "mag": 10, "elem": 0},
            {"id": 29002, "expCurve": 10, "initPos": 2, "baseCost": 5, "hp": 70000, "atk": 10, "mag": 12, "elem": 0},
            {"id": 29003, "expCurve": 10, "initPos": 3, "baseCost": 3, "hp": 50000, "atk": 12, "mag": 10, "elem": 0},
            {"id": 29004, "expCurve": 10, "initPos": 4, "baseCost": 1, "hp": 30000, "atk": 12, "mag": 10, "elem": 2},
            {"id": 29005, "expCurve": 10, "initPos": 5, "baseCost": 11, "hp": 10000, "atk": 10, "mag": 10, "elem": 2},
            {"id": 29006, "expCurve": 10, "cardType": 1, "baseCost": 2}, {"id": 29007, "expCurve": 10, "cardType": 1}])");
        int cardID = 29001;
        // A to E get the IDs 29001 to 29005, a and b the next two. F is owned by nobody and
        // appears only as an entry in a list.
        for (const std::string& assetID : slots("ABCDEab")) own(assetID, cardID++);
    }

    // held is the card now in the slot, "" for an empty slot; a cap of -1 means no limit on cost.
    static std::string offered(const std::string& held, const char* team, int cap = -1,
                               CardData::Type type = CardData::Type::Unit) {
        return letters(TeamCandidates::ForSlot(OwnedCards::Find(held).get(), slots(team), type, cap));
    }
};

TEST_F(TeamRules, APickSwapsAndSorts) {
    const struct {
        const char *members, *memoryCards;
        int slot;
        const char *pick, *expected;
    } cases[] = {
        {"AC--", "ab--", 2, "B", "ABC-/ab--"},      // memory cards stay with their slots
        {"ADCB", "adcb", 1, "B", "ABCD/abcd"},      // unless their members change places
        {"ABC-", "abc-", 1, "", "AC--/a-c-"},       // a removal takes its memory card along
        {"B", "", 3, "A", "AB--/----"},             // short lists
        {"BCDEA", "bcdea", 0, "A", "ACDEB/acdeb"},  // what lies beyond the slots in play is not sorted
    };
    for (const auto& c : cases) {
        Formation::AssetIDs members = slots(c.members), memoryCards = slots(c.memoryCards);
        Formation formation(members, memoryCards, 4);
        // In the first case B lands in slot 2, giving "ACB-", and sorting makes it "ABC-". In the
        // second, B already stands in slot 3 and changes places with D, and their memory cards
        // move with them. In the fourth, both short lists first grow to 4 slots.
        formation.PlaceMember(c.slot, c.pick);
        formation.SortMembers();
        EXPECT_EQ(letters(members) + "/" + letters(memoryCards), c.expected);
    }
}

TEST_F(TeamRules, WavesAreSortedTogetherAndBattlesApart) {
    const struct {
        bool isMultiBattle;
        int supporterSlot;
        const char* expected;
    } cases[] = {{false, -1, "ABCDE-------"},
                 {false, 3, "ABC-DE------"},
                 {true, -1, "CD--BE--A---"},
                 {true, 3, "CD--BE--A---"}};
    for (const auto& c : cases) {
        // With several battles the list is cut into groups of four, "-D-C", "EB--" and "A", and
        // each is sorted and closed up on its own. The supporter's slot 3 is left empty: C moves
        // out of it and D and E pass over it.
        Formation::AssetIDs members = slots("-D-CEB--A"), memoryCards;
        Formation(members, memoryCards, 12, c.isMultiBattle, c.supporterSlot).SortMembers();
        EXPECT_EQ(letters(members), c.expected);
    }
}

TEST_F(TeamRules, ReplacingLeavesNoCardInTwoPlaces) {
    Formation::AssetIDs members = slots("ABCDEF"), memoryCards = slots("a-b");
    Formation formation(members, memoryCards, 4);
    // E comes from beyond the 4 slots and changes places with A, while C and D leave the team. The
    // memory cards stay where they are, so placing b in slot 0 then moves a to slot 2, where b
    // was.
    formation.ReplaceMembers(slots("EB"));
    formation.PlaceMemoryCard(0, "b");
    EXPECT_EQ(letters(members) + "/" + letters(memoryCards), "EB--AF/b-a---");
}

TEST_F(TeamRules, CandidatesAreTeammatesAndNewCharacters) {
    own("2", 29001);  // a second A
    // The second A may replace the first one, but it is not offered for another slot while A is in
    // the team. For the empty slot B is offered and A, who stands first, is not.
    EXPECT_EQ(offered("A", "AB--"), "BCDE2");
    EXPECT_EQ(offered("B", "AB--"), "ACDE");
    EXPECT_EQ(offered("", "AB--"), "BCDE");
    EXPECT_EQ(offered("a", "a---", -1, CardData::Type::MemoryCard), "b");
    EXPECT_EQ(letters(TeamCandidates::ForWholeTeam()), "ABCDE2");
}

TEST_F(TeamRules, UnderACapNewcomersMustFit) {
    own("2", 29001);
    // A and D cost 7, so a newcomer may cost 3 and only C fits; D is in the team already and adds
    // nothing. In the third case C gives back its 3, which leaves 5 for B but not 6 for A.
    EXPECT_EQ(offered("", "AD--", 10), "CD");
    EXPECT_EQ(offered("A", "AD--", 2), "D2");  // another copy at any cost
    EXPECT_EQ(offered("C", "DC--", 6), "BD");
    EXPECT_EQ(letters(TeamCandidates::ForWholeTeam(3)), "CD");
}

TEST_F(TeamRules, TotalsLeaveOutTheSupportersSlot) {
    // 6 + 5 + 1 = 12, as E lies beyond the 4 slots; without D in slot 3 it is 11.
    EXPECT_EQ(Formation::Sum(slots("AB-DE"), 4, -1).cost, 12);
    EXPECT_EQ(Formation::Sum(slots("AB-DE"), 4, 3).cost, 11);
    EXPECT_LT(Formation::Sum(slots("AB-D"), 4, 3).power, Formation::Sum(slots("AB-D"), 4, -1).power);
}

TEST_F(TeamRules, TheAutomaticTeamTakesTheBestThatFit) {
    using enum AutoChoice::Priority;
    const struct {
        AutoChoice::Priority priority;
        int cap, elem;
        const char* expected;
    } cases[] = {{Balance, -1, -1, "ABCD"}, {Attack, -1, -1, "CDAB"}, {Magic, -1, -1, "BACD"},
                 {Balance, 10, -1, "ACD"},  {Balance, -1, 2, "DEAB"}, {Balance, 10, 2, "DAC"}};
    // Ranking comes first, then the preferred element moves to the front, and Take() goes down
    // that list, passing over what no longer fits. With a cap of 10 and element 2, D costs 1, E
    // with 11 is passed over, A makes 7, B would make 12, and C fills it up to 10.
    for (const auto& c : cases) {
        const auto rule = [&](const auto& x, const auto& y) { return AutoChoice::Compare(x, y, c.priority); };
        const auto ranked = AutoChoice::Rank(OwnedCards::OfType(CardData::Type::Unit), rule);
        EXPECT_EQ(letters(AutoChoice::Take(AutoChoice::Prefer(ranked, c.cap, c.elem), 4, c.cap)), c.expected);
    }
}

}  // namespace
