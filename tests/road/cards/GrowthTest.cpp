// Feeding cards, dressing them and training the team, against the server.
#include "game/battle/client/BattleController.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/cards/skins/SkinPanel.h"
#include "game/cards/tiles/UICard.h"
#include "game/cards/training/TeamTrainingPanel.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/LookUp.h"
#include "tests/road/gacha/Drawing.h"
#include "tests/stage/StageTest.h"

namespace {

using testing::HasSubstr;

// Steers the panels by touches, then compares three things: what a panel promised, what ClientData
// holds afterwards, and how many commands reached the server. Failed exchanges come from one
// table, so that looks and training are put through the same six.
class CardGrowth : public StageTest {
  protected:
    static constexpr int SAFFI = 21002, FESTIVAL_ARMOUR = 10095, WHISTLES = 10010, GOLD = 10003,
                         STARDUST = 10029;

    // Looked up at each call instead of being kept, so a check made after a reply reads the card
    // the player's data holds by then.
    static std::shared_ptr<Card> saffi() {
        return LookUp::first(ClientData::instance().myCards, &Card::id, SAFFI);
    }
    static int amount(int id) { return ClientData::instance().GetAmount(id); }
    // Gives the first tile with the id. It throws where there is none, so callers may use the
    // reference without a check and a missing tile fails the test with its id.
    template <class Tile>
    static Tile& tileOf(int id) {
        for (Tile* tile : engine::findAll<Tile>())
            if (tile->id == id) return *tile;
        throw std::runtime_error("no tile shows " + std::to_string(id));
    }
    static UICard& tileOfSaffi() { return tileOf<UICard>(SAFFI); }

    void rest() {
        game->settle();
        game->wait(0.4);
    }
    // Starts from the hub, since the training button lies behind the character button.
    void openTraining() {
        game->tap("Navigation/Character");
        game->tap("Training");
        rest();
    }
    struct Failure {
        Fault fault;
        std::string text;  // that the dialog must have
        // True where no readable reply arrives, false for a refusal; the test of looks expects a
        // second sending for the true ones alone.
        bool isLost;
    };
    // Six cases: refusals with -1 and -2, a closed connection, and replies that are empty, null or
    // cut off. The two refusals must show the server's own text, the others a caption of the
    // client.
    static std::vector<Failure> failuresOf(const std::string& command) {
        const auto code = [&](int number) {
            return Fault{.at = command, .kind = Kind::Refusal, .text = "Not today", .number = number};
        };
        const auto lost = [](const char* key) { return std::string(engine::trim(caption(key))); };
        const auto broken = [&](const char* reply) -> Failure {
            return {{.at = command, .kind = Kind::Reply, .text = reply}, lost("error_resultEmpty"), true};
        };
        return {{code(-1), "Not today", false},
                {{.at = command, .kind = Kind::Close}, lost("error_connect"), true},
                broken(""),
                broken("null"),
                broken("{"),
                {code(-2), "Not today", false}};
    }
};

TEST_F(CardGrowth, AFedCardIsAsItsPreviewSaid) {
    startInHub({.level = 20});
    game->tap("Features/Backpack");
    game->tap("Tabs/Items");
    rest();
    game->press(*tileOf<UITemplateCard>(STARDUST).object());
    game->tap("Top/Chosen");
    game->tap("Use");
    rest();
    game->snapshot("feed-whom");
    game->press(*tileOfSaffi().object());
    rest();
    EXPECT_EQ(game->text("After/Now"), "2");

    game->tap("0001_10030/Stepper/Most");
    rest();
    game->snapshot("feed");
    // Both are read before OK, while they are still a forecast; the card and the gold are held
    // against them after the reply.
    const std::string level = game->text("After/Now"), goldLeft = game->text("0004_10003/Left");
    EXPECT_EQ(level, "6");
    game->tap("Foot/OK");
    // A few frames only, to picture the effect while it runs; rest() then waits for its end.
    game->step(8);
    game->snapshot("feed-sparks");
    rest();
    EXPECT_EQ(std::to_string(saffi()->GetLevel()), level);
    EXPECT_EQ(std::to_string(amount(GOLD)), goldLeft);
    // The stepper's Most put in all of item 10030, so none is left.
    EXPECT_EQ(std::pair(amount(STARDUST), amount(10030)), std::pair(2950, 0));

    game->tap("Five");
    // The question lists what will be spent, and a material of which nothing is needed must not
    // appear in it.
    EXPECT_THAT(game->answer("Yes"), testing::Not(HasSubstr("×0")));
    rest();
    // Five levels on top of the 6 reached above. The dialog stays open and must count from 11
    // next.
    EXPECT_EQ(saffi()->GetLevel(), 11);
    EXPECT_EQ(game->text("Before/Now"), "11");
}

TEST_F(CardGrowth, ABoughtLookIsWornOnTheTileAndInTheLobby) {
    startInHub();
    SkinPanel::GetSkinPanelUI()->Setup(SAFFI, FESTIVAL_ARMOUR);
    game->tap("Offer/Buy");
    game->answer("Yes");  // a guest links an account first, and comes back by the title
    game->answer();
    game->awaitScene("0_Title");
    game->walkToLobby();
    rest();

    const auto lobbyFigure = [] { return CharacterCardCG::GetActive()->cardID; };
    LobbyMode::instance()->display.RefreshLobbyCard(2);
    rest();
    // Asserted first, because the later change of figure proves nothing unless this card stands in
    // the lobby.
    ASSERT_EQ(lobbyFigure(), SAFFI);

    // Read after the walk through the title, so that only the purchase lies between the two
    // amounts.
    const int gems = amount(10000);
    uiHooks.details.SetupSkinPanel(SAFFI, FESTIVAL_ARMOUR, {});
    rest();
    game->snapshot("look-for-sale");
    game->tap("Offer/Buy");
    game->answer("Yes");
    rest();
    game->snapshot("look-bought");
    Drawing::skipTo(*game, "End/Close");
    game->tap("End/Close");
    rest();
    EXPECT_EQ(amount(10000), gems - 900);
    EXPECT_FALSE(game->find("Offer"));

    game->tap("Head/Back");
    rest();
    // Leaving the panel is what puts the look on, and the lobby then reports the look's own figure
    // id instead of the card's 21002.
    EXPECT_EQ(lobbyFigure(), 21902);
    game->snapshot("look-in-the-lobby");
    game->tap("Navigation/Character");
    rest();
    // The cast is to a reference, so a face of another type throws and fails the test.
    EXPECT_EQ(dynamic_cast<MyUnitSprite&>(*tileOfSaffi().cardFace).sprite->spriteName(), "saffi_festival");
}

TEST_F(CardGrowth, OnlyAnOwnedLookIsPutOn) {
    startInHub({.things = {{FESTIVAL_ARMOUR, 1}}});
    // Opens the panel, picks the look by its name, leaves, and gives the skin the card then wears.
    // A name that no row bears presses nothing, so the skin would stay as it was.
    const auto closeWith = [&](const char* look) {
        SkinPanel::GetSkinPanelUI()->Setup(SAFFI);
        rest();
        for (UISkinInfo* row : engine::findAll<UISkinInfo>())
            if (row->thisSkinObjData.Name() == look) game->press(*row->object());
        rest();
        game->pressBack();
        game->settle();
        return saffi()->GetAttribute("skin");
    };
    EXPECT_EQ(closeWith("Festival Armour"), FESTIVAL_ARMOUR);
    // The coat isn't owned: the card keeps the armour, a hint says why, and the count of one below
    // is still the first change.
    EXPECT_EQ(closeWith("Deckhand's Coat"), FESTIVAL_ARMOUR);
    game->wait(0.6);
    EXPECT_TRUE(game->shows(caption("2_lobby_skin_isNotOwn_hint")));
    EXPECT_EQ(server.count("DoAction"), 1);
    // Zero stands for no look at all, which is how the everyday one is stored.
    EXPECT_EQ(closeWith("Everyday look"), 0);
}

TEST_F(CardGrowth, AChangeOfLookIsSentAgainOnlyIfItWasLost) {
    startInHub({.things = {{FESTIVAL_ARMOUR, 1}}});
    for (const auto& [fault, text, isLost] : failuresOf("DoAction")) {
        server.play(fault);
        SkinPanel::GetSkinPanelUI()->Setup(SAFFI, FESTIVAL_ARMOUR);
        rest();
        game->pressBack();
        game->awaitButton("MsgBox/Window/Foot/OK");
        // The loading screen must be gone while the message is up, not only after it is answered.
        EXPECT_EQ(UILoading::Counter(), 0);
        // Cleared before the message is answered, so that the fault is gone and the count below
        // covers only what the answer itself sends.
        server.clear();
        EXPECT_THAT(game->answer(), HasSubstr(text));
        game->settle();
        EXPECT_EQ(server.count("DoAction"), isLost ? 1 : 0) << fault.number;
    }
}

TEST_F(CardGrowth, TrainingOpensTheSecondLayerAndADoubleTapPaysOnce) {
    startInHub({.things = {{WHISTLES, 340}}});
    openTraining();
    using RBattleSystem::Client::BattleController;
    // The reference turns false once the battle is destroyed, which is how the test tells the
    // first battle from its successor.
    const engine::Ref<BattleController> firstBattle = engine::findFirst<BattleController>();
    ASSERT_TRUE(firstBattle);
    EXPECT_EQ(firstBattle->object()->position().x, 0) << "area effects are placed in the world's x";
    game->wait(2);
    EXPECT_NE(game->get("ATK/Level").get<engine::Label>()->colour(), glm::vec4(1)) << "but its template's";
    game->tap("ATK/Open/Step");
    EXPECT_EQ(game->text("ATK/Open/After"), "+1");
    game->snapshot("training-plan");
    // Drops the step taken by hand, so that the plan which is paid for is Auto's alone.
    game->tap("Reset");
    game->tap("Auto");
    const std::string left = game->text("StockLeft");
    game->tap("Confirm");
    // The second confirmation goes straight to the panel, past the button, so it is the panel that
    // must ignore it while the first is under way.
    engine::findFirst<TeamTrainingPanel>()->Confirm();
    rest();
    EXPECT_EQ(server.count("UpgradeTeamTraining"), 1);
    EXPECT_EQ(std::to_string(amount(WHISTLES)), left);
    EXPECT_EQ(game->text("Layer"), "Layer 2");
    EXPECT_EQ(game->text("HP/Open/Before"), "+400");
    EXPECT_TRUE(firstBattle) << "it goes on";

    // Reaching the second layer didn't disturb the battle; only its end makes room for the next
    // one.
    firstBattle->TriggerBattleEndWin();
    game->await("the next battle", [&] { return !firstBattle; });
    game->wait(3);
    game->snapshot("training-second-layer");
    EXPECT_EQ(engine::findFirst<BattleController>()->GetMap()->questID, 1);
    game->pressBack();
    EXPECT_FALSE(engine::findFirst<BattleController>() || BattleDataCache::isLobbyMode);
    // These battles run in the client alone, so the server hears of neither their start nor their
    // end.
    EXPECT_EQ(server.count("EnterBattle") + server.count("ExitBattle"), 0);
}

TEST_F(CardGrowth, TheTrainingsBattleComesOnceThereIsATeam) {
    startInHub();
    // A reference into the client's own data: emptying it takes the team away at once, without a
    // command to the server.
    std::vector<std::string>& members = ClientData::instance().GetTeam("normal", 0)->member;
    const std::vector<std::string> team = std::exchange(members, {});
    // The controller is there even without a team; what is missing then is its battle system.
    const auto isFought = [] {
        return engine::findFirst<RBattleSystem::Client::BattleController>()->GetBattleSystem();
    };
    openTraining();
    EXPECT_FALSE(isFought());

    game->pressBack();
    // The team is given back while the panel is closed, since the battle is set up when the
    // training opens.
    members = team;
    game->tap("Training");
    rest();
    EXPECT_TRUE(isFought());
}

TEST_F(CardGrowth, AFailedTrainingKeepsItsPlanUntilThePanelCloses) {
    startInHub({.things = {{WHISTLES, 80}}});
    openTraining();
    for (const auto& [fault, text, isLost] : failuresOf("UpgradeTeamTraining")) {
        // Only the refusal with -1 leaves the panel open; after every other failure it has to be
        // opened anew.
        if (!game->find("StockLeft")) game->tap("Training");
        rest();
        if (game->find("Auto")) game->tap("Auto");
        server.play(fault);
        game->tap("Confirm");
        game->awaitButton("MsgBox/Window/Foot/OK");
        // Auto plans 79 of the 80 whistles. The plan must still stand while the message is up,
        // whatever the failure.
        EXPECT_EQ(game->text("StockLeft"), "1");
        EXPECT_EQ(UILoading::Counter(), 0);
        server.clear();
        EXPECT_THAT(game->answer(), HasSubstr(text));
        EXPECT_EQ(game->find("StockLeft") != nullptr, fault.number == -1) << fault.number;
    }
    // Six failed attempts have cost nothing.
    EXPECT_EQ(amount(WHISTLES), 80);
}

}  // namespace
