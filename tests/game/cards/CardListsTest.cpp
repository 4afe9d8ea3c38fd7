// The card selector and the lists of owned cards and of the library.
#include "engine/assets/Template.h"
#include "engine/widgets/UIRoot.h"
#include "game/cards/CardHooks.h"
#include "game/cards/library/UICardLibraryPanel.h"
#include "game/cards/library/UICardLibraryRoot.h"
#include "game/cards/lists/UICardPanel.h"
#include "game/cards/selector/CardSelector.h"
#include "game/cards/tiles/UICard.h"
#include "game/foundation/ClientConfig.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/screens/UILoading.h"
#include "tests/game/cards/CardsTest.h"

namespace {

using testing::ElementsAre;

// Each test starts with the same five owned cards, and the lists are read by asset id. Only "x",
// "y" and "z" turn up in the plain card lists below; "origin" and "memory" are there to show that
// they stay out.
class CardLists : public CardsTest {
  protected:
    // No experience is given, so x, y and z tie in a sort by level. Their card ids run 21002,
    // 21001, 21006, so a list that reads x, y, z has kept the order of owning and has not been
    // sorted by id.
    CardLists() {
        own(SAFFI, "x"), own(20102, "origin"), own(BRAM, "y"), own(22001, "memory"), own(KOA, "z");
    }
    // The loading counter must be back at 0 when a test ends, or a screen has left a load open.
    // The hooks are global and hold lambdas that refer to locals of the finished test, so they are
    // emptied before the next one runs.
    ~CardLists() override {
        EXPECT_EQ(UILoading::Counter(), 0);
        cardHooks = {};
    }

    // Tiles that have no card yet are passed over. Null means that the card is not listed, which
    // some tests expect.
    static UICard* tile(const std::string& assetID) {
        for (UICard* shown : engine::findAll<UICard>())
            if (shown->thisCard && shown->thisCard->assetID == assetID) return shown;
        return nullptr;
    }
    // The card must be listed at this moment: the result of tile() is used without a check.
    void tap(const std::string& assetID) { stage.press(*tile(assetID)->object()); }
};

TEST_F(CardLists, ATeamIsChosenPlaceByPlace) {
    auto* selector = hidden<CardSelector>("ui/cardscreens/CardSelector");
    CardSelector::AssetIDs team;
    // Two places, the first already taken by x. "sold" is offered but not owned.
    selector->Setup(CardSelector::Type::TEAM, {"x", "y", "z", "origin", "sold"}, {"x"}, 2, false,
                    "2_lobby_item_selectCard_cardExp", [&](const auto& chosen) { team = chosen; });
    show(selector);
    EXPECT_FALSE(tile("origin"));
    // The places go from x,_ to x,y with the first tap. z finds both taken and changes nothing, x
    // then frees the first place without moving y, and the second tap on z fills the gap: z,y.
    for (const char* assetID : {"y", "z", "x", "z"}) tap(assetID);
    stage.snapshot("selector");
    // The labels are joined, so "12" means z in place 1 and y in place 2, although y was tapped
    // first.
    EXPECT_EQ(tile("z")->selectorOrder->text() + tile("y")->selectorOrder->text(), "12");
    EXPECT_FALSE(tile("x")->selectorUI->isActive());
    stage.press("OK");
    EXPECT_THAT(team, ElementsAre("z", "y"));
}

TEST_F(CardLists, OneTapEndsASinglePickWhoseCallbackMayBeginTheNext) {
    auto* selector = hidden<CardSelector>("ui/cardscreens/CardSelector");
    std::string picks;
    // Runs while the selector is still ending the first pick, and sets the same selector up again.
    // Closing after the callback must therefore not undo the new Setup and Open.
    const auto thenMemory = [&](const CardSelector::AssetIDs& chosen) {
        selector->Setup(
            {"memory"}, true, "2_lobby_item_selectCard_cardExp",
            [&](const std::string& id) { picks += "(" + id + ")"; }, {}, CardData::Type::MemoryCard);
        selector->Open();
        // Read after the nested Setup on purpose: the list passed in must still hold the first
        // pick and not what the selector has been reset to.
        picks += chosen.front();
    };
    // With a limit of 1 and type OTHER the tap itself ends the pick, so OK is never pressed here.
    selector->Setup(CardSelector::Type::OTHER, {"x", "y"}, {}, 1, false, "2_lobby_item_selectCard_cardExp",
                    thenMemory);
    show(selector);
    tap("y");
    stage.wait(0.4);
    EXPECT_TRUE(tile("memory") && !tile("y"));
    stage.press("TakeOut");
    // "y" comes from the first callback. "()" comes from the second, which gets an empty id for
    // TakeOut.
    EXPECT_EQ(picks, "y()");
    EXPECT_FALSE(selector->isActive());
}

TEST_F(CardLists, EqualCardsKeepTheirOrderAndFiltersAndTabsNarrowTheList) {
    auto* panel = open<UICardPanel>("ui/cardscreens/CardPanel");
    // Calls the sort callback as the hint's own buttons would, gives the list three frames to
    // rebuild, and returns a copy, so that later calls can't change what is compared.
    const auto listed = [&](SortOrder order, const std::vector<std::string>& filters = {}) {
        panel->sfoHint->SortNFilterCB(order, "LEVEL", filters, false);
        stage.step(3);
        return panel->cardList;
    };
    EXPECT_THAT(listed(SortOrder::ASCENDING), ElementsAre("x", "y", "z"));
    EXPECT_THAT(listed(SortOrder::DESCENDING), ElementsAre("z", "y", "x"));
    // Favourites are stored as card ids in brackets, not as asset ids: 21001 is y's card and 21006
    // is z's.
    for (const auto& [favorite, assetID] : {std::pair{"[21001]", "y"}, {"[21006]", "z"}}) {
        ClientConfig::Set<std::string>("favoriteCardList", favorite);
        EXPECT_THAT(listed(SortOrder::ASCENDING, {"FAVORITE_1"}), ElementsAre(assetID));
    }
    // The tab is keyed by the character and not by the card: x is card 21002 and belongs to 20102.
    panel->uiTab->SelectTabCB("20102");
    EXPECT_THAT(listed(SortOrder::ASCENDING), ElementsAre("x"));

    // The tabs are worked out when the panel opens, so it has to be closed and shown again before
    // the new card's character, 20108, can have one.
    panel->Close();
    own(ROOK, "new");
    show(panel);
    EXPECT_THAT(panel->uiTab->tabList, testing::Contains("20108"));
}

TEST_F(CardLists, ATapOpensTheProfileWhoseClosingRebuildsTheList) {
    auto* panel = open<UICardPanel>("ui/cardscreens/CardPanel");
    // Stands in for the profile screen: it checks what the tap hands over, changes the player's
    // cards and reports the closing at once.
    cardHooks.OpenProfile = [&](bool isMemory, const std::string& assetID, const auto& list,
                                engine::Handler<> closed) {
        EXPECT_EQ(std::tuple(isMemory, assetID, list.size()), std::tuple(false, "y", 3u));
        // Removes z, the last card owned, so only a list rebuilt after closed() comes down from 3
        // to 2.
        player().myCards.pop_back();
        closed();
    };
    stage.wait(0.4);
    tap("y");
    EXPECT_EQ(panel->cardList.size(), 2u);
}

TEST_F(CardLists, TheLibrarysRewardsListOwnedCardsButItsRingCountsAll) {
    auto* library = open<UICardLibraryPanel>("ui/cardscreens/CardCatalogue");
    stage.wait(0.4);
    EXPECT_EQ(library->cardList.size(), 8u);
    stage.press("Rewards");
    stage.wait(1.5);
    // This panel lists card ids, while UICardPanel lists asset ids. The ring keeps counting
    // against all 8 cards although only 3 are listed now.
    EXPECT_THAT(library->cardList, testing::UnorderedElementsAre(SAFFI, BRAM, KOA));
    EXPECT_EQ(stage.text("Ring/Owned") + "/" + stage.text("Ring/Listed"), "3/8");

    stage.press("Finds");
    // The items arrive after the tab has been pressed, so the sum has to follow a change in the
    // player's stock.
    hold({{10092, 3}});
    stage.wait(0.2);
    EXPECT_TRUE(stage.shows("Attack +5"));
    EXPECT_FALSE(stage.find("Items/Sum/None") || stage.find("Lines/hp"));
}

TEST_F(CardLists, TheBrowserGoesRoundItsCharactersAndIntoOne) {
    // A small screen written out here, with the views named by their paths. The second view is a
    // scroll view that makes its cells from "Cards/Cell".
    const engine::Template look(R"({"Panel": {},
        "UICardLibraryRoot": {"l1_view": "Characters", "l2_view": "Cards", "l2_scrollView": "Cards/View"},
        "children": [{"name": "Characters", "children": [{"name": "Cell", "use": "ui/cards/LibraryCard"}]},
                     {"name": "Cards", "use": "ui/common/List", "children": [
                        {"name": "View", "BaseScrollView": {"ObjectPrefab": "Cards/Cell"}},
                        {"name": "Cell", "use": "ui/cards/LibraryCard"}]}]})",
                                "browser");
    // In the sample world no card that fights is its own origin.
    for (const int id : {BRAM, SAFFI}) std::const_pointer_cast<CardInformation>(row(id))->originIDBind = id;
    engine::Object* screen = look.copy(engine::createUIRoot()->object());
    auto* browser = screen->get<UICardLibraryRoot>();
    show(browser);
    // This cell is reused for different places below, as a wrapping list does with its cells.
    auto* cell = stage.get("Characters").getBelow<UITemplateCard>(true);
    const auto shownAt = [&](int place) {
        return browser->L1_WrapContentInitialize(cell->object(), 0, place), cell->id;
    };
    // Two characters go round in the order Bram, Saffi. Place -1 must become index 1, which a
    // plain remainder of -1 would not give, and place 2 comes back to index 0.
    EXPECT_EQ(shownAt(-1), SAFFI);
    EXPECT_EQ(shownAt(2), BRAM);

    int opened = 0;
    cardHooks.OpenLibraryProfile = [&](bool, int id, const auto&, bool) { opened = id; };
    // The cell still holds Bram from the last shownAt, so this press enters his cards. Swapping
    // the two checks above would open Saffi's.
    stage.press(*cell->object());
    stage.wait(0.4);
    EXPECT_FALSE(stage.find("Characters"));
    stage.press(*stage.get("Cards/View").getBelow<UITemplateCard>()->object());
    EXPECT_EQ(opened, BRAM);
}

TEST_F(CardLists, TheLibraryOfOneCharacterAndThatOfTheMonsters) {
    auto* library = hidden<UICardLibraryPanel>("ui/cardscreens/CharacterLibrary");
    // The character is named while the screen is still hidden.
    library->SpecifyCharacterID(20102);
    stage.wait(1.5);
    stage.snapshot("library-of-one");
    EXPECT_THAT(library->cardList, ElementsAre(SAFFI));
    // Contains is needed beside Each, because Each alone would pass on an empty list.
    EXPECT_THAT(open<UICardLibraryPanel>("ui/cardscreens/MonsterCatalogue")->cardList,
                testing::AllOf(testing::Contains(23001), testing::Each(testing::Ge(23001))));
}

}  // namespace
