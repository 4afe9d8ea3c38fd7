// Whatever players have done before a forced tutorial, and whatever fails in it, there is a way on.
#include <fmt/ranges.h>

#include "engine/base/Files.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/rules/DueTutorial.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopManager.h"
#include "tests/road/lobby/TutorialPlaying.h"
#include "tests/stage/StageTest.h"

namespace {

using server::HeadStart;
using server::Player;
using Kind = server::Fault::Kind;

// The player comes to the hub right before this tutorial.
HeadStart startBefore(const std::string& tutorial) {
    // Each tutorial of the mishaps needs an entry, as at() throws without one. Where two share a
    // quest, the flags tell them apart: both Tutorial_8_1 and Tutorial_8_2 come after quest 12,
    // but the second has the settled expedition behind it.
    static const std::map<std::string, HeadStart> starts{
        {"Tutorial_5_gacha", {.passedQuest = 9}},
        {"Tutorial_8_1", {.passedQuest = 12}},
        {"Tutorial_8_2", {.passedQuest = 12, .flags = {"TutorialSettleExpedition"}}},
        {"Tutorial_cardLevelUp", {.passedQuest = 13}},
        {"Tutorial_idleGameCollection", {.passedQuest = 13, .flags = {"TutorialCardLevelUp"}}},
        {"Tutorial_rune",
         {.flags = {"TutorialCardLevelUp", "TutorialIdleGameCollection", "TutorialEnd",
                    "TutorialSystemWarningndTachie"}}}};
    HeadStart start = starts.at(tutorial);
    start.tutorialsDone = false;
    start.level = 5;  // so that the heroine can grow
    return start;
}

// Removes every entry with this id before it adds one, so the item is never listed twice. An
// amount of 0 leaves an entry that says 0, not a missing one.
void own(Player& player, int id, int amount) {
    std::erase_if(player.item, [&](const Item& item) { return item.id == id; });
    player.item.emplace_back(id, amount);
}

void isAsUsual(Player&) {}
// Brings the cards up to the player's own level, for which startBefore asks 5.
void hasFullLevels(Player& player) {
    for (const auto& card : player.card) card->SetLevel(player.userdata.GetLevel());
}
void has999Gold(Player& player) {
    own(player, 10003, 999);
}
void hasNoGold(Player& player) {
    own(player, 10003, 0);
}
void hasNoBooks(Player& player) {
    for (const int book : {10029, 10030}) own(player, book, 0);
}
// Takes away both the gems and the free draw, which is logged as used.
void hasDrawnAndSpentAllGems(Player& player) {
    own(player, 10000, 0);
    player.playLogs.push_back({.key = "gacha_1_free", .counter = 1});
}
void hasExploredAllDay(Player& player) {
    player.playLogs.push_back({.key = "recover_sp_quickidlegame_1", .counter = 5});
}

// The state is written into the account before it first reaches the hub; the faults are set up
// after that and meet the login that follows.
struct Mishap {
    std::string name;
    std::string tutorial;
    void (*state)(Player&);
    std::vector<server::Fault> faults = {};
    bool comesAgain = false;  // at the next login, since it owes a gift
};
void PrintTo(const Mishap& mishap, std::ostream* out) {
    *out << mishap.tutorial;
}

// The upper rows change only what the player has, the lower ones only what the server answers.
// Each row with a fault also expects its tutorial again.
const Mishap mishaps[] = {
    {"FullLevels", "Tutorial_cardLevelUp", hasFullLevels},
    {"NoGold", "Tutorial_cardLevelUp", hasNoGold},
    {"NoBooks", "Tutorial_cardLevelUp", hasNoBooks},
    {"NoPieces", "Tutorial_idleGameCollection", isAsUsual},
    {"LittleGold", "Tutorial_rune", has999Gold},
    {"NoRide", "Tutorial_5_gacha", hasDrawnAndSpentAllGems},
    {"NoMoreExploring", "Tutorial_8_2", hasExploredAllDay},
    {"ListLost", "Tutorial_5_gacha", isAsUsual, {{.at = "GetGachaList", .times = 2}}, true},
    {"ListRefused", "Tutorial_5_gacha", isAsUsual, {{"GetGachaList", Kind::Refusal, "No.", -1, 2}}, true},
    {"DrawLost", "Tutorial_5_gacha", isAsUsual, {{.at = "Gacha"}}, true},
    {"ChestLost", "Tutorial_8_1", isAsUsual, {{.at = "SettleExpedition"}}, true},
    {"ChestAndTitle", "Tutorial_8_1", isAsUsual, {{"SettleExpedition", Kind::Status, "", 502}}, true},
};

}  // namespace

class UnluckyPlayer : public StageTest, public testing::WithParamInterface<Mishap> {
  public:
    // The test sets up its faults before it calls this, so the restart must leave the server as it
    // is.
    void logIn() {
        restart();
        game->startAtTitle();
        game->walkToLobby();
    }
    void beginAccount(const HeadStart& start, void (*state)(Player&)) {
        // The head start has to be ordered before the login that makes the account.
        server.order({.headStart = start});
        restart();
        game->startAtTitle();
        game->reachStartButton();
        game->logIn();
        // By this scene the server has the account, and the hub hasn't been entered yet. That is
        // the moment to change the file.
        game->awaitScene("1_Download_Avatar");
        Player player = serversPlayer();
        state(player);
        engine::writeFile(server.playerFile(player.uid()), engine::writeJson(player));
    }

    // To a hub at rest, into a battle or out to the title; returns the tutorials on the way.
    std::vector<std::string> playOn() {
        // Both count rounds of the loop. The hub is at rest only after 20 free rounds in a row: a
        // window that pops up after 19 sets calm back to 0. After 1200 rounds without an end it
        // throws, which fails the test with the texts on the screen.
        constexpr int patience = 1200, calmMoves = 20;
        std::vector<std::string> met;
        for (int moves = 0, calm = 0; calm < calmMoves && !hasLeftHub(); ++moves) {
            if (moves == patience)
                throw std::runtime_error(fmt::format("no way on after {}, awaiting \"{}\": {}", met,
                                                     TutorialPlaying::awaited(), game->texts()));
            // Compares the tutorial itself, not its name, so one that goes on for many rounds is
            // noted once. As running outlives the call, a later playOn doesn't note the same one
            // again.
            if (TutorialSystem::InTutorial() && TutorialSystem::ins != running) {
                running = TutorialSystem::ins;
                met.push_back(TutorialPlaying::name());
            }
            calm = isFree() ? calm + 1 : 0;
            if (calm == 0) move();
            game->step(3);
        }
        return met;
    }

  private:
    static bool hasLeftHub() { return Visit::scene() == "4_battle" || Visit::scene() == "0_Title"; }
    bool isFree() {
        // The hub's button alone isn't enough: as long as a back button can be pressed, another
        // screen is open.
        return LobbyMode::IsInLobby() && UILoading::Counter() == 0 && !TutorialSystem::InTutorial() &&
               !UIPopManager::GetInstance()->IsPopping() && game->canPress("Navigation/Quest") &&
               !game->canPress("Head/Back");
    }

    // At most one touch for each call, from the most to the least specific. The back key comes
    // last, as it could close a window that another button would have led on from.
    void move() {
        if (TutorialPlaying::pressWhatLeadsOn(*game)) return;
        if (TutorialSystem::InTutorial()) return followTutorial();
        for (const char* button : {"Done", "Continue"})
            if (game->canPress(button)) return game->press(button);
        game->pressBack();
    }

    // Twice, if nothing comes of it. Then it's time for something else.
    void followTutorial() {
        const std::string id = TutorialPlaying::awaited();
        // A new step starts with fresh counts.
        if (std::exchange(lastID, id) != id) touches = idleMoves = 0;
        engine::Object* wanted = id.empty() ? game->find("Speech/Tap") : TutorialAnchor::FindWidget(id);
        const bool isReached = wanted && game->canPress(*wanted);
        // Speech may be tapped as often as it shows. A named widget gets two touches; from the
        // third on the call falls through and counts as idle.
        if (isReached && (id.empty() || ++touches <= 2)) return game->press(*wanted);
        // Every 40th idle move tries another way. That also sets touches to 0, so the wanted
        // widget gets two more chances.
        if (++idleMoves % 40 == 0) touchSomethingElse(wanted);
    }

    void touchSomethingElse(const engine::Object* wanted) {
        touches = 0;
        std::vector<engine::Object*> others = game->touchables();
        std::erase(others, wanted);
        // Every third try is the back key, the others walk through the list. With five others,
        // tries 1 and 2 press those at 1 and 2, try 3 goes back, try 4 presses the one at 4 and
        // try 5 the one at 0.
        if (++tries % 3 == 0 || others.empty()) return game->pressBack();
        game->press(*others[tries % others.size()]);
    }

    engine::Ref<TutorialSystem> running;
    std::string lastID;
    // Unlike the other two, tries isn't set back at a new step, so the choice keeps moving on.
    int touches = 0, idleMoves = 0, tries = 0;
};

TEST_P(UnluckyPlayer, IsLedOnOrSetFree) {
    const Mishap& mishap = GetParam();
    beginAccount(startBefore(mishap.tutorial), mishap.state);
    // Only now, so that the faults can't hit the making of the account.
    for (const server::Fault& fault : mishap.faults) server.play(fault);
    logIn();
    EXPECT_THAT(playOn(), testing::Contains(mishap.tutorial));
    // playOn may also have ended in a battle or at the title, where there is no hub to look at.
    if (Visit::scene() == "2_Lobby") {
        EXPECT_EQ(DueTutorial(), "");
        game->tap("Navigation/Team");
        EXPECT_THAT(playOn(), testing::IsEmpty());  // what was given up doesn't come back at once
    }

    // The second login comes without the faults. For a mishap that doesn't come again it is enough
    // that playOn finds an end and doesn't throw.
    server.clear();
    logIn();
    const std::vector<std::string> met = playOn();
    if (mishap.comesAgain) {
        EXPECT_THAT(met, testing::Contains(mishap.tutorial));
    }
}

INSTANTIATE_TEST_SUITE_P(, UnluckyPlayer, testing::ValuesIn(mishaps),
                         [](const auto& row) { return row.param.name; });
