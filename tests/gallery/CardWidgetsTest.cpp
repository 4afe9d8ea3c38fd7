// The widgets of game/ui/cards in their templates, with the gallery's player.
#include <gmock/gmock.h>

#include "engine/assets/TreeText.h"
#include "engine/widgets/Panel.h"
#include "game/assets/DownloadImgManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/features/TaskGroupData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/ui/cards/StillCharacterPicture.h"
#include "game/ui/cards/UIChangeQuality.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/cards/UIQualitySelection.h"
#include "game/ui/cards/UIRewardRes.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/cards/UITabObject_light.h"
#include "game/userdata/AssetCapacity.h"
#include "game/userdata/ClientData.h"
#include "tests/gallery/PlayerPage.h"
#include "tests/stage/GameStage.h"

using namespace testing;
using engine::Object;

namespace {

// Stand-ins for what the folders above give to the widgets.

struct NotedBadge : engine::Component, HintBadge {
    // Given and drawn keys are kept apart, so a test that reads drawn sees a new key only after
    // RefreshUI has run.
    void SetKey(const std::string& given) override { key = given; }
    void RefreshUI() override { drawn = key; }

    std::string key, drawn;
};

struct NotedPicture : engine::Component, CharacterPicture {
    // Notes the id of the row it was asked to draw; 0 stands for an empty picture, as Clear leaves
    // it.
    void Setup_small(Row<CardInformation> cardInfo, Profile) override { drawn = cardInfo->id; }
    void Clear(bool) override { drawn = 0; }
    void OpenTweener() override {}
    bool HasPlaceForPortrait() const override { return false; }
    // Ends at once and leaves its handler uncalled, so nothing may wait here for the "shown" call.
    engine::Routine<> Setup_big(Row<CardInformation>, Profile, bool, engine::Handler<>, int) override {
        co_return;
    }
    void ShowBattleFigure(bool isShown) override { showsFigure = isShown; }

    int drawn = 0;
    bool showsFigure = false;
};

// Plays the row of a ranking. GetRepresents looks for the card widget on its own object, so the
// team has to be added to the same object as the UITemplateCard under test.
struct RivalTeam : engine::Component, RankingRow {
    std::vector<std::shared_ptr<Card>> GetCardsList() const override { return cards; }
    std::vector<std::shared_ptr<Asset>> GetAssetsList() const override { return {}; }
    std::vector<UITemplateCard*> GetRepresents() const override { return {object()->get<UITemplateCard>()}; }

    std::vector<std::shared_ptr<Card>> cards;
};

struct CardWidgetsTest : Test {
    CardWidgetsTest() {
        stage.loadWorld();
        stage.openScene("gallery");
        PlayerPage::LoadPlayer();
    }
    // The body runs while stage is still alive. An error noted anywhere in a test fails it here,
    // even if its own expectations held.
    ~CardWidgetsTest() override { EXPECT_THAT(stage.errors, IsEmpty()); }

    // Goes through the lobby hook, so a test that puts its own function into uiHooks.lobby.OpenUI
    // has to call open before that.
    template <class T>
    T& open(const std::string& name) {
        return *uiHooks.lobby.OpenUI("ui/common", name, false, false)->get<T>();
    }
    // Builds a template from text, shows a copy of it and destroys the original, so the widget
    // returned belongs to the copy.
    template <class T>
    T& show(std::string_view text) {
        Object* original = engine::makeTemplate(text, "test");
        Object* copy = stage.show(original);
        original->destroy();
        return *copy->get<T>();
    }
    void press(const std::string& name) {
        stage.press(name);
        stage.wait(0.4);
    }
    // Looks for a label with exactly this text and presses its parent, the row. The return ends
    // the search at the first match; without a match the test is marked as failed but runs on.
    void pressText(const std::string& list, const std::string& text) {
        for (auto* label : stage.get(list).getAllBelow<engine::Label>())
            if (label->text() == text) {
                stage.press(*label->object()->parent());
                return stage.wait(0.2);
            }
        ADD_FAILURE() << "no row " << text;
    }
    // Reads the keys in the order of GetSortObjects, from the scroll view if the tabs have one and
    // otherwise from the table.
    static std::vector<std::string> keysOf(UITab& tabs) {
        std::vector<std::string> keys;
        for (Object* row :
             tabs.scrollView ? tabs.scrollView->GetSortObjects() : tabs.uiTable->GetSortObjects())
            keys.push_back(row->get<UITabObject>()->key);
        return keys;
    }
    std::vector<UITemplateCard*> listedCards() {
        std::vector<UITemplateCard*> cards;
        for (Object* row : stage.get("CardsPage/List").get<BaseScrollView>()->GetSortObjects())
            cards.push_back(row->get<UITemplateCard>());
        return cards;
    }
    // Writes one sign per active star and skips the hidden ones. reach_new is asked first, so it
    // wins over reach: "***+." means three reached, one newly reached and one empty star out of
    // five.
    static std::string starsOf(const UITemplateCard& card) {
        std::string stars;
        for (StarAnimation* star : card.stuffStars)
            if (star->object()->isActive())
                stars += star->reach_new->object()->isActive() ? '+'
                         : star->reach->object()->isActive()   ? '*'
                                                               : '.';
        return stars;
    }
    static const std::string& answer() { return Gallery::ins->lastCallback; }

    GameStage stage;
};

// One widget takes a card, a thing given by id, equipment, an owned card and an unknown id in
// turn. Rows of a list are reused like this, so whatever one Setup shows, the next must take back.
TEST_F(CardWidgetsTest, ARowKeepsNothingOfTheThingBefore) {
    auto& card = open<UITemplateCard>("CardPortrait");
    card.Setup(0, std::make_shared<Card>("9", 21002, 4, 1, 0));
    EXPECT_EQ(starsOf(card), "***+.");
    card.Setup(0, Stuff(21004, 1));
    EXPECT_EQ(starsOf(card), "*....");
    EXPECT_FALSE(card.thisCard);

    card.Setup(0, Stuff(40001, 1));
    EXPECT_TRUE(card.cardIcon->object()->isActive());
    // A text is taken as the id of a card the player owns. The icon and the made-up asset left by
    // the equipment before must both be gone.
    card.Setup(0, std::string("1002"));
    EXPECT_EQ(starsOf(card), "***++");
    EXPECT_FALSE(card.cardIcon->object()->isActive());
    EXPECT_FALSE(card.fake_asset);

    // An id without data makes Setup return false. Joining stars and name checks in one go that
    // both are empty.
    EXPECT_FALSE(card.Setup(0, Stuff(7, 1)));
    EXPECT_EQ(starsOf(card) + card.stuffName->text(), "");
}

// The fade starts at 0, so right after Setup the glimmering picture is invisible. Stopping the
// tween alone would leave it so; alpha must also go back to 1. The loop tries this with a card and
// with equipment, which are drawn in different ways.
TEST_F(CardWidgetsTest, ATileThatIsUsedAgainNoLongerBlinks) {
    auto& card = open<UITemplateCard>("CardTile");
    auto& picture = *card.object()->get<StillCharacterPicture>();
    auto* fade = picture.icon->object()->add<engine::TweenAlpha>();
    fade->from = 0;
    picture.fadeIn = fade;
    Stuff glimmers(31005, 20);
    glimmers.originID = 21005;
    for (const int next : {21002, 40001}) {
        card.Setup(0, glimmers);
        EXPECT_EQ(picture.icon->alpha(), 0);
        card.Setup(0, Stuff(next, 1));
        EXPECT_FALSE(fade->isEnabled());
        EXPECT_EQ(picture.icon->alpha(), 1);
    }
}

TEST_F(CardWidgetsTest, ALongPressLeadsToTheDetailsOfEachKind) {
    std::string opened;
    auto& card = open<UITemplateCard>("CardTile");
    // One object stands for whichever panel is opened. The hook notes the asset name and the
    // detail hooks add to it, so a case shows both which panel came up and what it was filled
    // with.
    uiHooks.lobby.OpenUI = [&](const auto&, const std::string& asset, bool, bool) {
        opened = asset;
        return card.object();
    };
    // These two append to the noted asset name, while the skin and command hooks below overwrite
    // it, since their cases are told by the last call alone.
    uiHooks.details.ShowCard = [&](Object&, int id, const auto&) { opened += " " + std::to_string(id); };
    uiHooks.details.ShowEquipment = [&](Object&, auto piece) { opened += " " + std::to_string(piece->rare); };
    uiHooks.details.OpenSkinPanel = [] { return true; };
    uiHooks.details.SetupSkinPanel = [&](int, int item, const auto&) {
        opened = "skin " + std::to_string(item);
    };
    // Type and id are added up to check both with one number: "10120" for item 10020 means a
    // command of type 100.
    uiHooks.lobby.ExecuteCommand = [&](int type, int id, int, const auto&) {
        opened = std::to_string(type + id);
    };

    Stuff glimmers(31005, 20);
    glimmers.originID = 21005;
    // The second case has id 31005 but must open 21005, its originID. The 5 after "CardSheet" is
    // the rare of the piece, not its id. EndsWith leaves room for a folder before the asset name.
    const std::pair<Stuff, const char*> cases[] = {{Stuff(22001, 1), "memoryCardLibraryProfile 22001"},
                                                   {glimmers, "_cardLibraryProfile 21005"},
                                                   {Stuff(40202, 1, 5, 0, 0, 0), "CardSheet 5"},
                                                   {Stuff(10095, 1), "skin 10095"},
                                                   {Stuff(10020, 1), "10120"}};
    for (const auto& [stuff, expected] : cases) {
        card.Setup(0, stuff);
        card.LongPressThis();
        EXPECT_THAT(opened, EndsWith(expected));
    }
}

TEST_F(CardWidgetsTest, ASkinChosenInTheProfileShowsOnTheWidget) {
    auto& card = open<UITemplateCard>("CardTile");
    auto* picture = card.object()->add<NotedPicture>();
    card.cardFace = picture;
    card.Setup(0, std::string("1002"));
    int drawnAtCallback = 0;
    // Copies what the picture shows at the moment of the call, so the test also proves that the
    // widget redraws before it calls back and not after.
    card.updateSkinCB = [&] { drawnAtCallback = picture->drawn; };
    engine::Handler<> skinChanged;
    uiHooks.lobby.OpenUI = [&](const auto&...) { return card.object(); };
    // Keeps the callback that the widget hands to the profile, so the test can play the profile's
    // part and report a new skin later.
    uiHooks.details.ShowCard = [&](Object&, int, const auto& updateCB) { skinChanged = updateCB; };
    card.LongPressThis();
    EXPECT_EQ(picture->drawn, 21002);

    auto& cards = ClientData::instance().myCards;
    // A reference into the player's list, so the assignment below swaps the entry itself. The
    // widget still holds the old card, and the skin is set on the new one only; drawing 21902
    // therefore needs a fresh look into the list.
    auto& worn = *std::ranges::find(cards, card.thisCard);
    worn = std::make_shared<Card>(*worn);  // a reply may replace the card
    worn->attribute[AttributeKey::Card::skin] = 10095;
    skinChanged();
    EXPECT_EQ(drawnAtCallback, 21902);

    // The callback of the earlier long press is still held, but the widget now shows a plain 21002
    // that nobody owns. It must draw that and not the skin of the card before.
    card.Setup(0, Stuff(21002, 1));
    skinChanged();
    EXPECT_EQ(drawnAtCallback, 21002);
}

TEST_F(CardWidgetsTest, ARivalsCardOpensWithItsTeamWhoseFiguresReturnAfterwards) {
    auto& card = open<UITemplateCard>("CardTile");
    auto* picture = card.object()->add<NotedPicture>();
    auto* team = card.object()->add<RivalTeam>();
    // Four entries with one null and one without an id. The null is dropped, which leaves three
    // cards for the profile; the one without an id cannot be asked for, so only "71" and "72" are
    // passed on as ids.
    team->cards = {std::make_shared<Card>("71", 21001, 3, 0, 0), nullptr,
                   std::make_shared<Card>("", 21003, 2, 0, 0), std::make_shared<Card>("72", 21002, 3, 0, 0)};
    card.cardFace = picture;
    card.rankPlayerObject = team;
    // The card pressed is the last of the team, so the profile must open at "72" and not simply at
    // the first id.
    card.Setup(0, team->cards.back());
    Object* profile = engine::createObject("Profile");
    uiHooks.details.OpenRankedCard = [&](const std::string& assetID, const auto& assetIDs) {
        EXPECT_EQ(assetID, "72");
        EXPECT_THAT(assetIDs, ElementsAre("71", "72"));
        EXPECT_EQ(ClientData::instance().targetTempPlayerCards.size(), 3u);
        return profile;
    };

    card.LongPressThis_ShowRankDetail();
    card.object()->setActive(false);  // the ranking makes way for the profile
    stage.step(3);
    EXPECT_FALSE(picture->showsFigure);
    // A profile that is switched off counts as closed. The widget's own object is still inactive
    // at this point, so the wait for the closing must not depend on it being active.
    profile->setActive(false);
    stage.step();
    EXPECT_TRUE(picture->showsFigure);
}

TEST_F(CardWidgetsTest, TheDialogSortsAndFiltersAListAndOnlyTheFiltersAreForgotten) {
    press("Cards");
    ASSERT_EQ(listedCards().size(), 32u);
    press("SortBar/Sort");
    pressText("SortKeys", "Attack");
    // Cancel must drop the key that was just picked: the stored sort key for the card panel is
    // still empty.
    press("Cancel");
    EXPECT_EQ(ClientConfig::Get<std::string>("sortkey_CardPanel"), "");

    press("SortBar/Sort");
    pressText("SortKeys", "Rarity");
    pressText("Filters", "Fire");
    press("OK");
    const auto cards = listedCards();
    // Fewer than 32 rows prove that the filter took something away, and more than two give the
    // loop below neighbours to compare.
    EXPECT_THAT(cards.size(), AllOf(Gt(2u), Lt(32u)));
    for (size_t i = 1; i < cards.size(); ++i) {
        EXPECT_EQ(cards[i]->info_card->elem, 1);
        EXPECT_GE(cards[i - 1]->thisCard->rare, cards[i]->thisCard->rare);
    }

    // Order is turned, then the tab is left and entered again. Companions come back by RARE and
    // with the arrow up, but with 32 rows: sorting is remembered per kind of list, the Fire filter
    // is not.
    press("SortBar/Order");
    pressText("CardsPage/Tabs", "Items");
    EXPECT_EQ(answer(), "items by GAIN");
    pressText("CardsPage/Tabs", "Companions");
    EXPECT_EQ(answer(), "companions by RARE");
    EXPECT_EQ(listedCards().size(), 32u);
    EXPECT_TRUE(stage.find("SortBar/Order/Up"));
}

TEST_F(CardWidgetsTest, TabsCallBackOnChangesAndTakeKeysGivenWhileTheyAreBuilt) {
    auto& tabs = open<UITab>("TabBar");
    tabs.object()->setActive(true);
    int calls = 0;
    // The second Initialize comes before a single step has run, so the first build is still under
    // way. Its three keys must give way to the later two.
    tabs.Initialize("own", {"a", "b", "c"}, true, {});
    tabs.Initialize("own", {"x", "y"}, false, [&] { ++calls; });
    stage.step(4);
    EXPECT_TRUE(tabs.IsInitializeFinished());
    // With false as third argument the scroll view shows the keys last first: "x", "y" become "y",
    // "x".
    EXPECT_THAT(keysOf(tabs), ElementsAre("y", "x"));

    // "y" is already the active tab, so choosing it is no change and does not call back.
    // ChangeOrder does call back, once, yet leaves the row of tabs as it was.
    tabs.SelectTabCB("y");
    EXPECT_EQ(calls, 0);
    tabs.ChangeOrder();
    stage.step(3);
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(keysOf(tabs), ElementsAre("y", "x"));
}

TEST_F(CardWidgetsTest, ATabAloneIsHiddenAndTheListBelowGetsItsRoom) {
    auto& tabs = open<UITab>("TabBar");
    tabs.object()->setActive(true);
    auto* list = engine::createObject("List")->add<engine::ScrollView>();
    list->panel()->clipSize = {600, 400};
    tabs.below = {list};
    tabs.room = 60;
    // With one key there is nothing to choose, so the tabs hide and the list grows by room, 400 +
    // 60 = 460. The second pass brings the tabs back, and the height must return to exactly 400.
    for (const std::vector<std::string>& keys : {UITab::Keys{"x"}, UITab::Keys{"x", "y"}}) {
        tabs.Initialize("own", keys, true, {});
        stage.step(4);
        const bool hasChoice = keys.size() > 1;
        EXPECT_EQ(tabs.scrollView->Grid->object()->isActive(), hasChoice);
        EXPECT_EQ(list->panel()->clipSize.y, hasChoice ? 400 : 460);
    }
}

TEST_F(CardWidgetsTest, TheCardListHasATabForEachCharacterOwned) {
    auto& cards = ClientData::instance().myCards;
    cards.clear();
    // Four cards, one id twice, that belong to two characters. No keys are given to Initialize, so
    // the tabs come from these cards: "all" first, then one per character.
    for (const int id : {21002, 20103, 21001, 21002})
        cards.push_back(std::make_shared<Card>("", id, 3, 0, 0));
    auto& tabs = open<UITab>("TabBar");
    tabs.object()->setActive(true);
    tabs.Initialize("CardPanel", {});
    stage.step(3);
    EXPECT_THAT(keysOf(tabs), ElementsAre("all", "20101", "20102"));
    EXPECT_EQ(tabs.activeTab, "all");
}

TEST_F(CardWidgetsTest, TabsInATableKeepTheirOrderAndLeaveOutOneThatIsSwitchedOff) {
    auto& tabs = show<UITab>(R"({"UITab": {"uiTable": ""}, "Grid": {},
        "BaseUITable": {"Grid": "", "ObjectPrefab": "Tab"}, "children": [
         {"name": "Tab", "active": false, "BaseUITableObject": {}, "UITabObject": {"displayType": "gallery"}}]})");
    int calls = 0;
    // In a table the keys stay as given, although the same false turns them round in a scroll
    // view. "monsters" is switched off and gets no row.
    tabs.Initialize("own", {"z", "monsters", "a"}, false, [&] { ++calls; });
    stage.step(3);
    ASSERT_TRUE(tabs.IsInitializeFinished());
    ASSERT_THAT(keysOf(tabs), ElementsAre("z", "a"));

    auto& first = *tabs.uiTable->GetSortObjects().front()->get<UITabObject>();
    // No click has come yet, so the first tab is not marked; OnClk marks it and calls back once.
    EXPECT_FALSE(first.isThis);
    first.OnClk();
    stage.step(3);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(first.isThis);
    EXPECT_THAT(keysOf(tabs), ElementsAre("z", "a"));

    // No row has the key "search", so the refresh must take the mark off the old tab without
    // giving it to another.
    tabs.activeTab = "search";
    tabs.RefreshTabSelection();
    EXPECT_FALSE(first.isThis);
}

TEST_F(CardWidgetsTest, ATabsBadgeAndBannerFollowItsKey) {
    TaskGroupData::SetDataInfo(R"([{"id": 1}, {"id": 2, "bannerURL": "http://kept/fair.png"}])");
    const auto banner = show<engine::Picture>(R"({"Picture": {"texture": "bg/harbour"}})").texture();
    // Placed in the store under its address beforehand, so the tab finds the picture there and
    // needs no download.
    DownloadImgManager::GetInstance()->GetBannerList()["http://kept/fair.png"] = banner;
    auto& tab = show<UITabObject>(R"({"UITabObject": {"displayType": "taskGroup", "typeTexture": "Banner"},
        "children": [{"name": "Banner", "Picture": {}}]})");
    auto* badge = tab.object()->add<NotedBadge>();
    tab.hint = badge;

    // The part before "@" is the id and makes the badge key, "1@Plain" giving "taskgroup_1". One
    // tab goes through the three keys in turn, so the banner of group 2 must vanish again for
    // "noLimit".
    for (const auto& [key, badgeKey, hasBanner] : {std::tuple{"1@Plain", "taskgroup_1", false},
                                                   {"2@Fair", "taskgroup_2", true},
                                                   {"noLimit", "taskgroup_nolimit", false}}) {
        tab.key = key;
        tab.RefreshUI();
        stage.step(2);
        EXPECT_EQ(badge->drawn, badgeKey);
        ASSERT_TRUE(tab.typeTexture);
        EXPECT_EQ(tab.typeTexture->object()->isActive() && tab.typeTexture->texture(), hasBanner) << key;
    }
}

TEST_F(CardWidgetsTest, ABareTabLeavesItsMarkToItsScreen) {
    auto& tab = show<UITabObject_light>(R"({"UITabObject_light": {"key": "daily", "isSelectThis": "Mark"},
        "children": [{"name": "Mark"}]})");
    EXPECT_FALSE(tab.isSelectThis->isActive());
    // The tab does not mark itself: the screen decides in this callback and sets isThis, and
    // RefreshUI then only shows the result.
    tab.cb = [&](const std::string& key) { tab.isThis = key == "daily"; };
    tab.OnClk();
    tab.RefreshUI();
    EXPECT_TRUE(tab.isSelectThis->isActive());
}

TEST_F(CardWidgetsTest, AFourthTagIsRefused) {
    press("Cards");
    // The page gives five keys; "monsters" is left out here too, so four tabs remain.
    EXPECT_EQ(keysOf(*stage.get("CardsPage/Tabs").get<UITab>()).size(), 4u);
    press("Choose tags");
    // The page opens the dialog with two tags chosen and a limit of three, so "Early bird" is the
    // third and "Story lover" the fourth that is refused.
    for (const char* tag : {"Early bird", "Story lover", "Collector"}) pressText("Window/Tags", tag);
    EXPECT_TRUE(stage.shows("limit is reached"));
    press("OK");
    EXPECT_EQ(stage.text("Tags/Names"), "Early bird, Night owl");

    press("Choose tags");
    // Clear empties the choice inside the dialog only; Cancel must bring back the tags it was
    // opened with.
    press("Clear");
    press("Cancel");
    EXPECT_EQ(stage.text("Tags/Names"), "Early bird, Night owl");
}

TEST_F(CardWidgetsTest, StockAndCostFollowWhatIsOwned) {
    press("Items");
    auto& cost = *stage.get("Too few").get<UIStuff>();
    EXPECT_EQ(cost.StuffNum->colour(), cost.StuffNumNotEnoughColor);
    press("+1");
    EXPECT_EQ(cost.StuffNum->colour(), cost.StuffNumOriginColor);
    // The displays of the same item elsewhere on the page have to follow the new stock as well,
    // not just the cost.
    for (UIItem* stock : engine::findAll<UIItem>())
        if (stock->itemID == cost.id) EXPECT_EQ(stock->ItemAmount->text(), "5");

    cost.Setup(Stuff(10009, 5));
    EXPECT_FALSE(cost.StuffOwnNum->object()->isActive() || cost.StuffOwnNumKey->isActive());
}

TEST_F(CardWidgetsTest, ASecondBatchOfRewardsEndsTheFirstAndClosingCallsBackOnce) {
    auto& screen = open<UIRewardRes>("UIRewardRes");
    int closings = 0;
    // 65 rewards are still being laid out after three steps when the second batch arrives. Exactly
    // two rows may remain, and the last uid "0001" shows that counting began again at zero.
    screen.Setup("", std::vector(65, Stuff(10020, 1)));
    stage.step(3);
    screen.Setup("", std::vector(2, Stuff(10021, 1)), [&] { ++closings; });
    stage.wait(0.4);
    EXPECT_EQ(screen.scrollView->GetGridOrigTransform()->children().size(), 2u);
    EXPECT_EQ(screen.scrollView->GetLastObject()->uid, "0001");
    press("OK");
    EXPECT_EQ(closings, 1);
    EXPECT_THAT(screen.scrollView->GetObjects(), IsEmpty());
}

TEST_F(CardWidgetsTest, CostAndRestFollowAHeldButtonUpToTheBound) {
    auto& dialog = open<UIQualitySelection>("UIQualitySelection");
    std::vector<std::string> sounds;
    uiHooks.PlaySound = [&](const std::string& name) { sounds.push_back(name); };
    int taken = 0;
    // 25 pieces at 2,000,000,000 cost 50,000,000,000, more than 32 bits can hold. The expected
    // rest of -49,999,871,600 follows from an owned 128,400: what the player has does not stop the
    // button, only the bound of 25 does.
    dialog.Setup(Stuff(10020, 1), Stuff(10003, 2'000'000'000), 25, "", "",
                 [&](int quantity) { taken = quantity; });
    stage.wait(0.3);
    stage.hold("Plus", 1.5);
    // A held button does not sound at every step; "ui_no" comes last, once the bound is met.
    EXPECT_THAT(sounds, ElementsAre("ui_yes", "ui_yes", "ui_no"));
    EXPECT_EQ(stage.text("Cost"), "50000000000");
    EXPECT_EQ(stage.text("Rest"), "-49999871600");
    press("Minus");
    press("OK");
    EXPECT_EQ(taken, 24);
    EXPECT_EQ(UIViewFlow::openingIndex(), -1);
}

TEST_F(CardWidgetsTest, FreeGoodsHaveNoBoundButEquipmentNeedsRoom) {
    auto& dialog = open<UIQualitySelection>("UIQualitySelection");
    // Without a price and with -1 as bound nothing limits the quantity but the dialog's own 999.
    dialog.Setup(Stuff(10020, 1), std::nullopt, -1, "", "", {});
    EXPECT_EQ(dialog.Max(), 999);
    EXPECT_TRUE(dialog.okBtn->isUsable());
    // Accepts 0 to 2. Three single steps and the jump to the maximum must both stop at 2, so each
    // way up has to ask this function.
    dialog.SetValidateFunc([](int candidate) { return candidate < 3; });
    for (int i = 0; i < 3; ++i) dialog.ClickPlus();
    dialog.MaxPlus();
    EXPECT_EQ(dialog.Value(), 2);

    // The current size serves as the next key. The loop ends only because such a key is not yet in
    // the map; otherwise the size would not grow.
    auto& assets = ClientData::instance().myAssets;
    while (std::ssize(assets) < AssetCapacity::maxsize_equip())
        assets[std::to_string(assets.size())] = std::make_shared<Asset>();
    dialog.Setup(Stuff(40001, 1), std::nullopt, -1, "", "", {});
    EXPECT_EQ(dialog.Max(), 0);
    EXPECT_FALSE(dialog.okBtn->isUsable());
}

TEST_F(CardWidgetsTest, TheStepperRowStepsOnceWaitsAndThenRuns) {
    press("Items");
    // 0.7 seconds fall into the pause between the first step and the run, so only one step is
    // made. The longer hold then runs to the bound of 25 and ends with "ui_no".
    stage.hold("Plus", 0.7);
    EXPECT_EQ(answer(), "1 of 10031");
    stage.hold("Plus", 2);
    EXPECT_EQ(answer(), "25 of 10031");
    EXPECT_EQ(Gallery::ins->lastSound, "ui_no");
}

}  // namespace
