/*
 * Drives the use of consumable items and the reward windows that follow, from the tap on Use to
 * the amounts the client holds afterwards. Some tests go through the real windows. Others replace
 * lobby hooks for the choice of cards and the reveals, keep the callbacks they are handed, and
 * decide themselves when these run. The fixture counts successful uses in successes, which is
 * compared with the amounts held.
 */
#include "game/lobby/LobbyHooks.h"
#include "game/masterdata/things/ItemData.h"
#include "game/net/apidata/BattleResult.h"
#include "game/ui/cards/UIRewardRes.h"
#include "tests/road/gacha/Drawing.h"
#include "tests/road/lobby/HubTest.h"

class ItemUses : public HubTest {
  public:
    // The first consumable of that kind.
    int use(int kind) {
        const int id = ItemData::GetInfosByCondition([kind](const ItemInformation& item) {
                           return item.usage == ItemUsageType::Consumables && item.param1 == kind;
                       })
                           .at(0)
                           ->id;
        lobby().ClickItem(id, [this] { ++successes; });
        game->tap("Buttons/Use");
        game->settle();
        return id;
    }
    static int held(int id) { return ClientData::instance().GetItemAmount(id); }

    int successes = 0;
};

TEST_F(ItemUses, TimeForTheIdleGameBringsItsFinds) {
    startInHub(veteran());
    // The declarators run left to right, so before is read with the window open and nothing spent
    // yet. The item goes with the tap on Foot/OK.
    const int id = use(ItemParam_Consumable::IDLE_GAME), before = held(id);
    game->tap("Foot/OK");
    game->settle();
    EXPECT_EQ(std::tuple(held(id), successes), std::tuple(before - 1, 1));
    EXPECT_TRUE(game->shows(caption("2_lobby_resultTitle_idleGame")));
}

TEST_F(ItemUses, OilIsDrunkAndBoxesAreOpenedSeveralAtOnce) {
    constexpr int flask = 10021, oil = 10004, chest = 10061;
    startInHub({.things = {{flask, 3}, {chest, 2}}});
    const auto useTwo = [&](int id) {
        lobby().ClickItem(id, [this] { ++successes; });
        game->tap("Buttons/Use");
        game->settle();
        // Raises the amount from one to two, so both go in a single use.
        game->tap("Plus");
        game->snapshot("use-" + std::to_string(id));
        game->tap("Foot/OK");
        game->settle();
    };
    const int before = held(oil);
    useTwo(flask);
    // Three flasks less two leave 1. Both count as one success, and the oil grows by 200, 100 for
    // each flask.
    EXPECT_EQ(std::tuple(held(flask), successes, held(oil)), std::tuple(1, 1, before + 200));
    game->snapshot("use-oil");
    game->tap(Drawing::resultButton);

    const size_t pieces = ClientData::instance().myAssets.size();
    useTwo(chest);
    game->tap("Controls/Skip");
    game->awaitButton(Drawing::resultButton);
    game->snapshot("use-chests");
    EXPECT_EQ(ClientData::instance().myAssets.size(), pieces + 2);
}

TEST_F(ItemUses, ARefusedChoiceOfBooksIsNotSpentWithTheNext) {
    startInHub(veteran());
    engine::Handler<const std::vector<Stuff>&> feed;
    int offers = 0;
    lobbyHooks.cards.SelectCards = [](LobbyHooks::Cards::Choice choice) {
        choice.okCB({choice.displayList.at(0)});
    };
    // Keeps the callback instead of opening a window, so the test can feed books twice and count
    // how often the choice is offered.
    lobbyHooks.cards.OpenItemConsume_CardExp = [&](const std::string&, const auto& okCB) {
        feed = okCB;
        ++offers;
    };
    const int id = use(ItemParam_Consumable::ADD_CARD_EXP), before = held(id);
    server.play({.at = "UseItem", .kind = Kind::Refusal, .text = "No", .number = -1});
    feed({Stuff(id, 2)});
    game->answer();
    // The refused 2 must not be added to this 1: the amount held falls by one, not by three. The
    // entry with amount zero must do no harm.
    feed({Stuff(id, 1), Stuff(id + 1, 0)});
    game->settle();
    EXPECT_EQ(std::tuple(held(id), successes, offers), std::tuple(before - 1, 1, 2));
}

TEST_F(ItemUses, RewardsAreRevealedInTurnAndThenListed) {
    startInHub();
    std::vector<int> revealed;
    engine::Handler<> next;
    lobbyHooks.gacha.GetGachaPrefab = [](const Stuff&) { return engine::createObject("Reveal"); };
    // Parks the continuation in next, so a reveal stands until the test moves on.
    lobbyHooks.gacha.SetupReveal = [&](engine::Object&, const Stuff& reward, engine::Handler<> then) {
        revealed.push_back(reward.id);
        next = then;
        return true;
    };
    int closings = 0;
    lobby().rewards.RevealAndShowRewards("2_lobby_resultTitle_idleGame", {{10000, 1}, {10003, 1}, {10007, 1}},
                                         [&] { ++closings; });
    next();
    // This call and next() together bring just one more reveal, 10003 at index 1. The third reward
    // is never revealed before the window is confirmed.
    lobby().rewards.TriggerGachaAnimate(1);
    EXPECT_THAT(revealed, testing::ElementsAre(10000, 10003));
    engine::findFirst<UIRewardRes>()->OK();
    lobby().CloseAllUI();
    // OK and CloseAllUI both close the rewards, but the callback may run once.
    EXPECT_EQ(closings, 1);

    // An empty list opens nothing and gives false, while an entry with amount zero still counts as
    // a reward.
    EXPECT_FALSE(lobby().rewards.ShowRewards("2_lobby_resultTitle_idleGame", {}));
    EXPECT_TRUE(lobby().rewards.ShowRewards("2_lobby_resultTitle_idleGame", {{10000, 0}}));
    lobby().rewards.ShowRewards("2_lobby_resultTitle_idleGame", {{32001, 20}, {32002, 20}});
    game->wait(1);
    game->snapshot("rewards-with-long-names");
    lobby().CloseAllUI();
    const auto result = std::make_shared<BattleResult>();
    EXPECT_FALSE(lobby().rewards.OpenRewardSettleUI("2_lobby_resultTitle_idleGame", result, "", {}));
    result->loots = {{10000, 5}};
    EXPECT_TRUE(lobby().rewards.OpenRewardSettleUI("2_lobby_resultTitle_idleGame", result, "", {}));
    EXPECT_TRUE(lobby().GetUIByConfig("x_btSettle_onlyReward"));
    game->wait(3);
    game->snapshot("rewards-alone");
}
