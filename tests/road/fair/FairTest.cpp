/*
 * Plays the four games of the fair and checks that the screen shows what the server paid. A test
 * arrives with a known number of tokens, enters a stall, stakes where the game has stakes and
 * presses its button. owned() reads the server's side and number() reads the screen, so comparing
 * them ties the two together. The server's chance is seeded on arrival, which makes the outcomes
 * repeatable. The later tests upset this course with failed requests, a busy gate and games closed
 * halfway.
 */
#include "game/events/fair/CasinoDiceManager.h"
#include "game/events/fair/CasinoSlotManager.h"
#include "game/events/fair/CasinoWheelManager.h"
#include "game/events/fair/race/CasinoRaceManager.h"
#include "game/net/Command.h"
#include "tests/stage/StageTest.h"

using testing::HasSubstr;

class Fair : public StageTest {
  public:
    static constexpr int TOKEN = 10014;
    // The names of the two requests a game makes: its table when it opens and its result when it
    // is played. Faults and counts are tied to them.
    inline static const std::string TABLE = "GetCasinoData", PLAY = "GetCasinoResult";

    void arrive(int tokens = 500, glm::ivec2 screen = upright, const std::string& language = "") {
        startInHub({.things = {{TOKEN, tokens}}}, screen, language);
        game->tap("a_99999997");
        game->settle();
        server.order({.seed = 3});  // with it the reels pay early, and little
    }
    void enter(const std::string& stall) {
        game->tap("Stalls/" + stall);
        game->settle();
        game->wait(0.2);
    }
    bool isAt(const std::string& stall) { return game->find("ui/fair_" + stall) != nullptr; }
    void leave() {
        game->pressBack();
        game->settle();
    }

    // Stakes where there are stakes, and presses the game's button.
    void stake(const std::string& stall) {
        // One touch stakes ten tokens. Roulette and Slot have nothing to stake and pass through
        // unchanged.
        if (stall == "Dice") game->tap("Areas/7");
        if (stall == "Race") game->tap("000001/Table");
    }
    void play(const std::string& stall) {
        game->tap(stall == "Dice" ? "Throw" : stall == "Race" ? "Start" : "Spin");
    }

    // Asks the server's player, not the client. An item that is missing from the list counts as 0.
    int owned(int id = TOKEN) const {
        for (const Item& item : serversPlayer().item)
            if (item.id == id) return item.amount;
        return 0;
    }
    // Keeps the digits alone, so "x 110" gives 110. A decimal point would be lost as well, so
    // "2.5" would read as 25, and a label without digits makes stoi throw.
    int number(const std::string& label) const {
        std::string text = game->text(label);
        std::erase_if(text, [](char letter) { return letter < '0' || letter > '9'; });
        return std::stoi(text);
    }
    // The named object has to carry a T, since the result is dereferenced at once.
    template <class T>
    T& part(const std::string& name) const {
        return *game->get(name).get<T>();
    }
    std::string sprite(const std::string& name) const { return part<engine::Sprite>(name).spriteName(); }
    void awaitShown(const std::string& name) {
        game->await(name, [&] { return game->find(name) != nullptr; });
    }

    inline static const std::vector<std::string> stalls{"Roulette", "Slot", "Dice", "Race"};
};

TEST_F(Fair, ItsStallsAndItsBoothLeadThereAndBack) {
    arrive();
    game->snapshot("fair");
    enter("Dice");
    stake("Dice");
    play("Dice");
    game->settle();
    game->tap("ui/fair_Dice/Head/Back");
    game->settle();
    EXPECT_NE(owned(), 500);
    // The fair's own counter has to be up to date after the return from a stall, not just the
    // stall's.
    EXPECT_EQ(number("Tokens"), owned());

    game->tap("Booth");
    game->settle();
    game->snapshot("fair_booth");
    EXPECT_TRUE(game->shows("Festival Booth"));
    leave();
    EXPECT_TRUE(game->canPress("Booth"));
    // The booth lies above the fair, so it takes one step back to reach the fair and another to
    // reach the hub.
    leave();
    EXPECT_TRUE(game->canPress("Navigation/Quest"));
    game->snapshot("fair_entrance");
}

TEST_F(Fair, TheWheelPointsAtWhatWasPaid) {
    arrive();
    enter("Roulette");
    game->snapshot("fair_wheel");
    // The first spin is free and the two after it cost 30 each.
    for (const int price : {0, 30, 30}) {
        EXPECT_EQ(game->find("Free") != nullptr, price == 0);
        // Taken before the spin. An item that was not owned is missing here, and reading it below
        // gives 0.
        std::map<int, int> before;
        for (const Item& item : serversPlayer().item) before[item.id] = item.amount;
        play("Roulette");
        game->wait(1);
        // One second into the spin the counter still shows the old amount, with neither the price
        // nor the prize in it.
        EXPECT_EQ(number("Coins/Amount"), before[TOKEN]) << "the prize is told too early";
        game->awaitButton("Spin");

        // The slot under the pointer is the one whose icon stands highest once the wheel has
        // stopped.
        const engine::Object* top =
            std::ranges::max(game->get("Wheel").children(), {},
                             [](engine::Object* slot) { return slot->child("Icon")->position().y; });
        const UITemplateCard& slot = *top->get<UITemplateCard>();
        EXPECT_EQ(part<UITemplateCard>("Prize").id, slot.id);
        EXPECT_EQ(part<UITemplateCard>("Prize").amount, slot.amount);
        // When the prize is tokens, the price comes out of the same item: 100 tokens won for 30
        // would be a gain of 70. Another item grows by its full amount.
        EXPECT_EQ(owned(slot.id) - before[slot.id], slot.amount - (slot.id == TOKEN ? price : 0));
        EXPECT_EQ(number("Coins/Amount"), owned());
    }
    game->snapshot("fair_wheel_prize");
}

TEST_F(Fair, APrizeOfASpinThatThePlayerLeftIsToldAtTheNextOpening) {
    arrive();
    enter("Roulette");
    play("Roulette");
    game->wait(1);
    leave();
    enter("Roulette");
    // The spin was paid although nobody watched it end, so the prize has to be there as soon as
    // the stall opens again.
    EXPECT_TRUE(game->find("Prize") && part<UITemplateCard>("Prize").amount > 0);
    game->snapshot("fair_wheel_left");
}

TEST_F(Fair, TheReelsShowWhatWasPaidAndSpinByThemselvesUntilNothingIsLeft) {
    arrive(10);
    enter("Slot");
    game->snapshot("fair_slot");
    // The reference is kept for the whole test, so the stall must stay open until the last look at
    // it.
    const CasinoSlotManager& machine = *engine::findFirst<CasinoSlotManager>();
    // By the board beside the machine, where a symbol that is no reel's stands for any.
    const auto payOnBoard = [&] {
        // The first line that fits decides, so the order of the board matters: a line with a free
        // symbol further down does not add to one above it.
        for (int line = 0; line < 9; ++line) {
            const std::string at = "Pays/" + std::to_string(line);
            const auto fits = [&](const char* symbol, const std::string& reel) {
                // A symbol drawn half transparent fits whatever the reel shows. Otherwise the
                // pictures must be the same, compared with place 3 of the reel.
                return part<engine::Sprite>(at + symbol).alpha() < 1 ||
                       sprite(at + symbol) == sprite(reel + "/3");
            };
            if (fits("/A", "Left") && fits("/B", "Middle") && fits("/C", "Right")) return number(at + "/Pay");
        }
        return 0;
    };
    int tokens = 10, spins = 0, wins = 0;
    game->tap("Auto");
    // The machine ends the automatic mode itself. The bound of 30 spins keeps a long run of wins
    // from holding the test forever.
    while (machine.isAuto && spins < 30) {
        // CanSpin turns false when a spin begins and true when it is over. Waiting for both
        // changes keeps the loop from counting one spin twice.
        game->await("a spin", [&] { return !machine.CanSpin; });
        game->wait(3.6);
        // The first three spins are free; from the fourth on each costs 10. A fourth spin that
        // wins nothing takes 10 from the sum.
        tokens += payOnBoard() - (++spins > 3 ? 10 : 0);
        ASSERT_EQ(owned(), tokens);
        ASSERT_EQ(game->find("Win") ? number("Win/Amount") : 0, payOnBoard());
        if (payOnBoard() > 0 && ++wins == 1) game->snapshot("fair_slot_win");
        game->await("its end", [&] { return machine.CanSpin; });
    }
    EXPECT_GT(wins, 0);
    // Fewer than 10 tokens no longer pay for a spin, which is what stopped the machine.
    EXPECT_LT(tokens, 10);
    EXPECT_EQ(server.count(PLAY), spins);
    EXPECT_FALSE(game->canPress("Auto"));
}

TEST_F(Fair, TheDiceShowTheSumThatWasPaid) {
    arrive();
    enter("Dice");
    play("Dice");
    EXPECT_EQ(server.count(PLAY), 0) << "without a stake";
    // Ten tokens a touch up to a limit of 100, so the eleventh touch changes nothing.
    for (int touch = 0; touch < 11; ++touch) game->tap("Areas/7");
    EXPECT_EQ(game->text("Stake/Total"), "x 100");
    game->snapshot("fair_dice");
    game->tap("Clear");
    // One touch on each sum from 2 to 12 makes eleven stakes of 10, or 110, and some area is sure
    // to win. The touch after the throw must not be added.
    for (int sum = 2; sum <= 12; ++sum) game->tap("Areas/" + std::to_string(sum));
    play("Dice");
    game->tap("Areas/7");
    EXPECT_EQ(game->text("Stake/Total"), "x 110");

    awaitShown("Prize");
    game->wait(0.6);
    game->snapshot("fair_dice_prize");
    // The pictures of the dice are named by their numbers: 3 and 4 lead to "Areas/7".
    const std::string area =
        "Areas/" + std::to_string(std::stoi(sprite("Tray/First")) + std::stoi(sprite("Tray/Second")));
    EXPECT_TRUE(game->find(area + "/Won"));
    EXPECT_EQ(number("Prize/Amount"), number(area + "/Rate") * 10);
    EXPECT_EQ(owned(), 500 - 110 + number("Prize/Amount"));
    game->awaitButton("Throw");
    EXPECT_EQ(game->text("Stake/Total"), "x 0");
    EXPECT_EQ(number("Coins/Amount"), owned());
}

TEST_F(Fair, TheRunnerWhoWasPaidForIsFirstAtTheFinishAndOnThePodium) {
    arrive();
    enter("Race");
    EXPECT_FALSE(game->canPress("Start"));
    const std::string lanes[] = {"A", "B", "C", "D"};
    std::vector<double> pays;
    // The runners get 1, 5, 9 and 13 touches. A stake ends at 10 units, so the last one counts as
    // 10 and the total is (1 + 5 + 9 + 10) * 10 = 250.
    for (int runner = 0; runner < 4; ++runner) {
        const std::string table = engine::compose("{0:000000}/Table", runner);
        for (int touch = 0; touch < 1 + runner * 4; ++touch) game->tap(table);
        // The sign in front of the pay takes more than one byte, so its own size tells how much to
        // cut. The rest is a decimal number, which number() could not read.
        pays.push_back(std::stod(game->text(table + "/Pay").substr(std::string("×").size())));
    }
    const int units[] = {1, 5, 9, 10};  // the last at its limit
    EXPECT_EQ(number("Total"), 250);
    game->snapshot("fair_race");
    play("Race");
    awaitShown("Show/Track");
    game->wait(1);
    game->snapshot("fair_race_start");
    game->wait(7);
    game->snapshot("fair_race_run");

    const auto hasFinished = [&](const std::string& lane) {
        return game->get(lane + "/Runner").localPosition().x >= 850;
    };
    game->await("the first runner", [&] { return std::ranges::any_of(lanes, hasFinished); });
    game->wait(0.1);  // another may have run as well
    // Two runners may cross within the same moment, so all that are over the line are noted and
    // the winner only has to be among them.
    std::vector<bool> wasFirst;
    for (const std::string& lane : lanes) wasFirst.push_back(hasFinished(lane));
    EXPECT_FALSE(game->find("Trap3"));
    game->snapshot("fair_race_finish");

    awaitShown("Podium");
    game->wait(0.6);
    game->snapshot("fair_race_podium");
    // The winner stands at x = -600 on the podium, and the distance from the start of the array is
    // the index of the lane. If no lane stood there, the index would be 4 and at() below would
    // throw.
    const auto winner = std::ranges::find_if(lanes,
                                             [&](const std::string& lane) {
                                                 return game->get("Podium/" + lane).localPosition().x == -600;
                                             }) -
                        lanes;
    EXPECT_TRUE(wasFirst.at(winner));
    // The pay for ten tokens is a whole number, and the 0.01 keeps a product that lands just below
    // it from being cut down. A pay of 2.3 on 5 units gives 23 * 5 = 115.
    EXPECT_EQ(number("Prize/Amount"), static_cast<int>(pays[winner] * 10 + 0.01) * units[winner]);
    EXPECT_EQ(owned(), 500 - 250 + number("Prize/Amount"));

    game->tap("Return");
    game->settle();
    // The table is asked for on entering and again on the return from the podium.
    EXPECT_EQ(server.count(TABLE), 2);
    EXPECT_EQ(number("Total"), 0);
    EXPECT_EQ(number("Coins/Amount"), owned());
    stake("Race");
    play("Race");
    game->tap("Skip");
    EXPECT_TRUE(game->find("Podium"));
    // A step back from the podium leads to the stakes, not to the fair, so leaving the race after
    // a run takes two steps.
    leave();
    EXPECT_TRUE(isAt("Race"));
}

TEST_F(Fair, EveryGameIsWholeOnAWideScreenAndInTheOtherLanguage) {
    arrive(500, wide, "tw");
    game->snapshot("fair_wide");
    for (const std::string& stall : stalls) {
        enter(stall);
        stake(stall);
        game->snapshot("fair_wide_" + stall);
        // The snapshot two seconds later is meant to catch the game in motion, so nothing here
        // waits for its end.
        play(stall);
        game->wait(2);
        game->snapshot("fair_wide_playing_" + stall);
        if (stall == "Race") {
            game->tap("Skip");
            game->wait(0.6);
            game->snapshot("fair_wide_podium");
            leave();
        }
        leave();
        EXPECT_FALSE(isAt(stall));
    }
}

TEST_F(Fair, AFailedTableClosesItsGameAndAFailedPlayAllowsTheNext) {
    arrive();
    // A refusal with a text of its own, a reply that is broken off, one without data, and one
    // whose fields have the wrong types. The last three must all end in the same message.
    const std::vector<Fault> faults{
        {.at = TABLE, .kind = Kind::Refusal, .text = "#server_tooSoon", .number = -1},
        {.at = TABLE, .kind = Kind::Reply, .text = "{"},
        {.at = TABLE, .kind = Kind::Reply, .text = R"({"errorCode": 0})"},
        {.at = TABLE, .kind = Kind::Reply, .text = R"({"slot": {"symbol": [1, 2]}, "race": {"cardID": 5}})"}};
    for (const std::string& stall : stalls) {
        for (const Fault& fault : faults) {
            SCOPED_TRACE(stall + " " + fault.text);
            server.play(fault);
            enter(stall);
            EXPECT_THAT(
                game->answer(),
                HasSubstr(caption(fault.kind == Kind::Refusal ? "server_tooSoon" : "error_resultEmpty")));
            game->settle();
            ASSERT_FALSE(isAt(stall));
        }
        enter(stall);
        // Copied, not referenced, because the request it strikes is changed for this round while
        // the list stays as it is for the next stall.
        for (Fault fault : faults) {
            fault.at = PLAY;
            server.play(fault);
            stake(stall);
            play(stall);
            game->answer();
            ASSERT_TRUE(isAt(stall));
        }
        leave();
    }
    // Four stalls with four faults each. The requests did go out, yet no token was taken.
    EXPECT_EQ(server.count(PLAY), 16);
    EXPECT_EQ(owned(), 500);

    // The reply is well formed this time but names a single runner, which is too few for a race.
    server.play({.at = TABLE, .kind = Kind::Reply, .text = R"({"casinoData": [{"id": 21001}]})"});
    enter("Race");
    game->answer();
    EXPECT_FALSE(isAt("Race")) << "with one runner";
}

TEST_F(Fair, AFailureEndsTheAutomaticMode) {
    arrive();
    enter("Slot");
    // Five refusals are ready, so a machine that went on by itself would be refused again and show
    // up in the count.
    server.play({.at = PLAY, .kind = Kind::Refusal, .number = -1, .times = 5});
    game->tap("Auto");
    EXPECT_EQ(game->answer(), caption("2_lobby_shop_getListFailed"));
    game->wait(1);
    EXPECT_EQ(game->text("Auto"), "Auto OFF");
    EXPECT_EQ(server.count(PLAY), 1);
}

TEST_F(Fair, ATakenGateDelaysTheTableAndLeavesAPlayToBeTriedAgain) {
    arrive();
    for (const std::string& stall : stalls) {
        server.clear();
        // The gate is held before the stall is touched, so the request for the table has to wait
        // and then go out once.
        ServerAPI::state().busy.TakeUntilFreed();
        game->tap("Stalls/" + stall);
        game->wait(0.5);
        ServerAPI::UnlockAPI();
        game->wait(0.5);
        EXPECT_EQ(server.count(TABLE), 1) << stall;

        stake(stall);
        ServerAPI::state().busy.TakeUntilFreed();
        // This press falls on the closed gate and sends nothing. The stake must survive it, so
        // that the second press can send the one request counted below.
        play(stall);
        ServerAPI::UnlockAPI();
        play(stall);
        game->settle();
        EXPECT_EQ(server.count(PLAY), 1) << stall;
        if (stall == "Race") leave();
        leave();
    }
}

TEST_F(Fair, AGameClosedDuringItsPlayOpensAtRestAndHasPaid) {
    arrive();
    enter("Roulette");
    play("Roulette");
    game->wait(1);
    leave();
    enter("Roulette");
    EXPECT_TRUE(game->canPress("Spin"));
    leave();

    enter("Slot");
    game->tap("Auto");
    awaitShown("Win");
    leave();
    enter("Slot");
    // The win of the last visit must be gone, and the machine must not go on spinning by itself.
    EXPECT_FALSE(game->find("Win") || game->find("WinLights"));
    EXPECT_EQ(game->text("Auto"), "Auto OFF");
    leave();

    enter("Race");
    stake("Race");
    // Called directly, one after the other, so that the race is closed before the answer to the
    // bet can be handled.
    engine::findFirst<CasinoRaceManager>()->Bet();
    engine::findFirst<CasinoRaceManager>()->Close();
    game->settle();
    game->wait(0.5);
    EXPECT_FALSE(game->find("Show/Track"));
    // The show never ran, but the client's own count must still have taken in the stake and the
    // prize.
    EXPECT_EQ(ClientData::instance().GetItemAmount(TOKEN), owned());
}
