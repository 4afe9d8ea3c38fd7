// The lists of the ranking screens can also be opened by themselves.
#include "game/events/ranking/UIRankList.h"
#include "game/events/ranking/UIRewardLists.h"
#include "tests/road/events/EventsTest.h"

class StandaloneLists : public EventsTest {
  public:
    // Expects the list to be open already, and closes it, so that the next one starts from the
    // hub.
    void expectList(const std::string& name, const std::string& text) {
        game->settle();
        game->wait(1);
        game->snapshot(name);
        EXPECT_TRUE(game->shows(text)) << name;
        game->tap("Head/Back");
        game->settle();
    }
};

TEST_F(StandaloneLists, OfRanksAndTheirRewardsOpenAndClose) {
    startInHub(regular());
    openArena("Duel");
    // Leaves the arena first: the lists must work with no ranking screen beneath them, while the
    // data loaded by the visit stays with the client.
    back();
    back();
    UIRewardRankList::Open("playercpu");
    expectList("list-of-bands", "Ranks 2 to 3");
    UIRankList::Open(ClientData::instance().campaignInfo.at("playercpu"));
    expectList("list-of-ranks", "Maribel");
    expectHub();
}
