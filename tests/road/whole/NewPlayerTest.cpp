// A new player's road: from the first start through all forced tutorials, by touches alone.
#include <fmt/ranges.h>
#include <set>

#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/WayFromDefeat.h"
#include "game/lobby/rules/DueTutorial.h"
#include "game/lobby/rules/Progress.h"
#include "game/lobby/tutorial/OutsideTutorial.h"
#include "game/ui/screens/ClickGate.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopManager.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/ui/screens/UIViewFlow.h"
#include "tests/road/lobby/TutorialPlaying.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/StageTest.h"

namespace {

// One who does what the tutorials say, and otherwise whatever leads on.
class NewPlayer : public StageTest {
  public:
    void switchOn() {
        restart(screen, language);
        game->startAtTitle();
        game->walkToLobby();
    }

    void playUntil(const std::string& goal, const std::function<bool()>& isReached) {
        constexpr int patience = 1500;  // moves between two tutorials
        for (idleMoves = 0; !isReached(); makeMove())
            if (++idleMoves > patience) {
                game->snapshot("road-stuck");
                throw std::runtime_error(fmt::format("no way to {} after {}, awaiting \"{}\": {}", goal, met,
                                                     TutorialPlaying::awaited(), game->texts()));
            }
    }

    // Until nothing has asked for the player for a while: one pop-up or tutorial brings the next.
    void playToTheHub() {
        constexpr int calmMoves = 15;
        int calm = 0;
        playUntil("the hub", [&] {
            const bool isFree = LobbyMode::IsInLobby() && Progress::IsTutorialOver() &&
                                DueTutorial().empty() && !TutorialSystem::InTutorial() &&
                                !UIPopManager::GetInstance()->IsPopping() &&
                                (game->canPress("Navigation/Quest") || game->canPress("Head/Back"));
            calm = isFree ? calm + 1 : 0;
            return calm > calmMoves;
        });
    }

    void playQuest(std::initializer_list<const char*> way) {
        while (game->canPress("Head/Back")) game->tap("Head/Back");
        playToTheHub();  // the day's pop-ups have waited for it
        for (const char* button : way) game->tap(button);
        game->tap("Go/Battle");
        playUntil("the battle", [] { return Visit::scene() == "4_battle"; });
        playToTheHub();
    }
    void playLastMainQuest() { playQuest({"MainQuest", "Buttons/Automatic", "Window/Foot/OK"}); }
    void playAnOldQuest() { playQuest({"Navigation/Quest", "Sheet/Enter", "Rows/90000_013"}); }

    glm::ivec2 screen = upright;
    std::string language;
    bool isCurious = false;                // also touches what the tutorials don't ask for
    std::optional<BATTLE_RESULT> outcome;  // none: battles are fought
    // After each touch for a tutorial, with the id of the widget; "" for speech.
    std::function<void(const std::string& tutorial, const std::string& id)> touched = [](auto&, auto&) {};
    std::vector<std::string> met;
    int defeats = 0;

  private:
    void makeMove() {
        noteTutorial();
        expectNoGap();
        if (!TutorialPlaying::pressWhatLeadsOn(*game))
            TutorialSystem::InTutorial() ? followTutorial() : actFreely();
        game->step(3);
    }

    void noteTutorial() {
        if (!TutorialSystem::InTutorial() || TutorialSystem::ins == running) return;
        running = TutorialSystem::ins;
        met.push_back(TutorialPlaying::name());
        idleMoves = 0;
    }

    void followTutorial() {
        const std::string id = TutorialPlaying::awaited();
        engine::Object* widget = id.empty() ? game->find("Speech/Tap") : TutorialAnchor::FindWidget(id);
        if (!widget || !game->canPress(*widget)) return;
        if (pictured.insert(met.back() + id).second) {  // a look at it first
            game->wait(1.5);
            game->snapshot(fmt::format("road-{:02}-{}-{}", pictured.size(), met.back(), id));
            return touchAllElse(*widget);
        }
        if (game->canPress("Ways/Characters") && advised.insert(met.back()).second) return takeAdvice();
        game->press(*widget);
        touched(met.back(), id);
    }

    // What the running tutorial must refuse: all but its own, its awaited widget and what it lets through.
    std::vector<engine::Object*> othersInReach() {
        if (!isCurious || !TutorialSystem::InTutorial() || Visit::scene() == "4_battle") return {};
        const engine::Object* awaited = TutorialAnchor::FindWidget(TutorialPlaying::awaited());
        std::vector<engine::Object*> others = game->touchables();
        std::erase_if(others, [&](engine::Object* other) {
            const auto* dialog = other->getAbove<UIPopUp_>();
            const auto* opener = other->get<OpenLobbyUIButton>();
            return other == awaited || other == TutorialAnchor::FindWidget("tutorialSkip") ||
                   other->getAbove<TutorialSystem>() || other->getAbove<OutsideTutorial>() ||
                   (opener && WayFromDefeat::ShownFor(*opener)) ||
                   (dialog && !(awaited && awaited->isBelow(dialog->object())));
        });
        return others;
    }

    // While the tutorial speaks, and while one step gives way to the next.
    void expectNoGap() {
        if (!TutorialPlaying::awaited().empty()) return;
        for (engine::Object* other : othersInReach())
            if (auto* button = other->get<UIButton>(); button && PassesClickGate(*button, button->buttonID))
                ADD_FAILURE() << met.back() << " leaves " << other->path() << " in reach";
    }

    // However long the player hesitates, nothing but the awaited widget answers.
    void touchAllElse(engine::Object& awaited) {
        game->wait(4);
        const std::string id = TutorialPlaying::awaited(), screens = UIViewFlow::ShowInfoList();
        for (engine::Object* other : othersInReach()) {
            if (!game->canPress(*other)) continue;  // a banner has moved on
            const std::string path = other->path();
            game->press(*other);
            EXPECT_EQ(TutorialPlaying::awaited(), id) << path;
            EXPECT_EQ(UIViewFlow::ShowInfoList(), screens) << path;
            EXPECT_TRUE(game->canPress(awaited)) << path;
        }
    }

    void takeAdvice() {
        game->tap("Ways/Characters");
        growCompanions();
    }

    void actFreely() {
        if (Visit::scene() == "4_battle") return fight();
        for (const char* button : {"Done", "Continue", "End/Close"})
            if (game->canPress(button)) return game->press(button);
        if (UIPopManager::GetInstance()->IsPopping()) game->pressBack();
    }

    // A battle's tutorial opens after its banner. Once told of ultimates, the player leaves them to "Auto".
    void fight() {
        awaitBattle(*game);
        if (game->waitUntil(TutorialSystem::InTutorial, 3)) return;
        if (!met.empty() && met.back() != "Tutorial_1_battle" && game->shows("AUTO OFF")) game->tap("Auto");
        fightToResult(*game, outcome);
        readResult(*game);
        const bool isLost = BattleDataCache::result == BATTLE_RESULT::LOSE;
        game->tap(isLost ? "Advice/Level" : "End/Close");
        game->awaitScene("2_Lobby");
        if (!isLost) return;
        // Only a tutorial leads back from the characters.
        if (++defeats > 10 || Progress::IsTutorialOver()) throw std::runtime_error("the road is too hard");
        growCompanions();
    }

    // In the characters' screen, to which a defeat or a tutorial has led ahead of the tutorial that is due.
    void growCompanions() {
        for (const char* companion : {"21001", "21002", "21003"}) {
            while (!canPressAnchor(companion)) goBack();
            pressAnchor(companion);
            pressAnchor("UpgradeCard");
            for (const char* most : {"0000_10029/Stepper/Most", "0001_10030/Stepper/Most"}) {
                if (!game->canPress(most)) continue;
                game->tap(most);
                game->tap("Foot/OK");
                game->settle();
            }
        }
        while (!TutorialSystem::InTutorial()) goBack();
    }

    void goBack() {
        game->pressBack();
        game->wait(1);
    }

    bool canPressAnchor(const std::string& id) {
        engine::Object* widget = TutorialAnchor::FindWidget(id);
        return widget && game->canPress(*widget);
    }

    void pressAnchor(const std::string& id) {
        game->await(id, [&] { return canPressAnchor(id); });
        game->press(*TutorialAnchor::FindWidget(id));
        game->settle();
    }

    engine::Ref<TutorialSystem> running;
    std::set<std::string> pictured, advised;
    int idleMoves = 0;
};

// Those that lead to a quest come again until it is won.
std::vector<std::string> firstMeetings(const std::vector<std::string>& tutorials) {
    std::vector<std::string> first;
    for (const std::string& tutorial : tutorials)
        if (std::ranges::count(first, tutorial) == 0) first.push_back(tutorial);
    return first;
}

}  // namespace

TEST_F(NewPlayer, MeetsEachTutorialInItsTurnAndWinsEveryBattle) {
    using testing::ElementsAre;
    isCurious = true;
    switchOn();
    playToTheHub();
    EXPECT_THAT(
        firstMeetings(std::exchange(met, {})),
        ElementsAre("Tutorial_1_battle", "Tutorial_2_battle", "Tutorial_3", "Tutorial_4", "Tutorial_5_gacha",
                    "Tutorial_5_goStage", "Tutorial_6", "Tutorial_7_battle", "Tutorial_8_1", "Tutorial_8_2",
                    "Tutorial_8_3", "Tutorial_cardLevelUp", "Tutorial_idleGameCollection", "Tutorial_9"));
    EXPECT_THAT(serversPlayer().flags, testing::Contains("TutorialEnd"));
    EXPECT_EQ(server.count("EnterBattle"), 20 + defeats);
    game->snapshot("road-hub");

    playLastMainQuest();
    ASSERT_TRUE(Progress::HasPassedMainQuest(14));
    EXPECT_THAT(std::exchange(met, {}),
                ElementsAre("Tutorial_rune", "Tutorial_mission", "Tutorial_crafting"));
    playAnOldQuest();
    EXPECT_THAT(met, ElementsAre("Tutorial_guildSkill_battle"));
}

// The game is switched off as soon as a touch has reached the server, once for each place in a tutorial.
TEST_F(NewPlayer, IsNotStrandedByQuittingInsideATutorial) {
    std::set<std::string> places;
    screen = wide;
    language = "tw";
    outcome = BATTLE_RESULT::WIN;
    touched = [&](const std::string& tutorial, const std::string& id) {
        const bool leadsToQuest = id == "MainQuest" || id == "StartQuest";  // alike in all
        if (places.insert(leadsToQuest ? id : tutorial + id).second) switchOn();
    };
    switchOn();
    playToTheHub();
    playLastMainQuest();
    playAnOldQuest();
    EXPECT_THAT(std::set(met.begin(), met.end()), testing::SizeIs(18));
}
