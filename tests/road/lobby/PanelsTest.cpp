/*
 * Walks through the lobby's panels as a player would and reads the results from the scene by
 * object paths. Each test starts the hub with a chosen player, then changes client data, saved
 * settings or the clock where the case needs it. Some panels are reached by tapping hub buttons;
 * the quick-use widget and the help trigger are built by the test itself. Snapshots record the
 * looks on the way, next to the checks on behaviour.
 */
#include <gmock/gmock.h>

#include "engine/assets/Template.h"
#include "engine/widgets/Container.h"
#include "game/foundation/ClientConfig.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/banners/UIBannerPanel.h"
#include "game/lobby/panels/UILoginBonusPanel.h"
#include "game/lobby/points/QuickUseItemController.h"
#include "game/lobby/tutorial/TutorialPageTrigger.h"
#include "game/ui/cards/UITemplateCard.h"
#include "tests/stage/StageTest.h"

namespace {

struct PanelsTest : StageTest {
    std::vector<std::string> namesOfWays() const {
        std::vector<std::string> names;
        // Keeps the order of the children, since a test checks which row follows a heading.
        for (const engine::Object* row : game->get("Ways").get<engine::Container>()->childList())
            names.push_back(row->name);
        return names;
    }
};

}  // namespace

TEST_F(PanelsTest, TheCarouselPagesToItsEndAndBack) {
    startInHub();
    auto* carousel = engine::findFirst<UIBannerPanel>();
    // Waiting for the first automatic move ties the timed waits below to the carousel's own
    // rhythm.
    game->await("the first move", [&] { return carousel->GetActiveIndex() == 1; });
    game->wait(3);
    EXPECT_TRUE(game->find("festival.svg"));
    game->snapshot("banner-downloaded");
    const int last = static_cast<int>(BannerData::GetActiveList(BannerType::LOBBY_BANNER).size()) - 1;
    for (int move = 2; move <= 2 * last; ++move) {
        game->wait(6);
        // The carousel turns round at its end instead of jumping to the start. With four banners
        // last is 3, and moves 2 to 6 expect the indices 2, 3, 2, 1, 0.
        EXPECT_EQ(carousel->GetActiveIndex(), std::min(move, 2 * last - move));
        if (move == 2) game->snapshot("banner-template");
    }
    // The loop leaves the carousel on index 0, so a drag to the left has to bring a later page.
    game->drag("View/Rows/000", {-250, 0});
    game->wait(2);
    EXPECT_GT(carousel->GetActiveIndex(), 0);
}

TEST_F(PanelsTest, AnItemListsItsWaysUnderHeadingsAndABoxOffersItsRates) {
    startInHub();
    LobbyMode::instance()->ClickItem(10030);
    game->settle();
    game->snapshot("speed-access");
    const std::vector<std::string> ways = namesOfWays();
    const auto heading = std::ranges::find(ways, "004_000000_0_QUEST");
    // Must stop the test when the heading is missing, because the next line reads through the
    // iterator. There heading[1] is the row right below the heading.
    ASSERT_NE(heading, ways.end());
    EXPECT_EQ(heading[1], "004_000000_000");
    EXPECT_TRUE(game->find("Buttons/Use"));
    EXPECT_FALSE(game->find("Buttons/Rates"));
    game->tap("Buttons/Close");

    LobbyMode::instance()->ClickItem(10061);
    game->settle();
    game->snapshot("speed-access-box");
    // The box has no such quest row, but unlike the item before it offers its rates beside Use.
    EXPECT_THAT(namesOfWays(), testing::Not(testing::Contains("004_000000_000")));
    EXPECT_TRUE(game->canPress("Buttons/Use") && game->canPress("Buttons/Rates"));
}

TEST_F(PanelsTest, AWayLeadsToItsQuestAndALockedOneSaysWhy) {
    startInHub({.passedQuest = 13});
    LobbyMode::instance()->ClickItem(31007);  // drops in the last quest
    game->tap("Ways/004_000000_000");
    game->settle();
    // Following an open way closes the item's window along with its list.
    EXPECT_FALSE(game->find("Ways"));
    EXPECT_TRUE(game->shows("Afraid of the Dark"));

    LobbyMode::instance()->ReturnToLobby();
    // Emptying the progress on the client is enough to lock the same way. Its row then shows a
    // reason, and a tap must answer with that same text and leave the window open.
    ClientData::instance().myQuestProgress = {};
    LobbyMode::instance()->ClickItem(31007);
    game->settle();
    game->snapshot("speed-access-locked");
    const std::string reason = game->text("Ways/004_000000_000/Lock");
    game->tap("Ways/004_000000_000");
    EXPECT_EQ(game->answer(), reason);
    EXPECT_TRUE(game->find("Ways"));
}

TEST_F(PanelsTest, QuickUseOffersWhatIsOwnedAndTheLastUsedFirst) {
    startInHub({.things = {{10031, 1}}});
    // The controller is built from a template so that the test sets the candidates and their
    // order. The config key is given here as text and must match the enumerator that is set
    // further down.
    const engine::Template widget(R"({"Panel": {"useSortingOrder": true, "sortingOrder": 200},
      "QuickUseItemController": {"root": "Quick", "lastUsedItemCard": "Quick/Last", "openListButton": "Quick/More",
                                 "itemIDList": [10032, 10003, 10030, 10031], "lastUsedItemClientConfigKey": "last_used_exp_item"},
      "children": [{"name": "Quick", "children": [{"name": "Last", "use": "ui/common/CardTile"}, {"name": "More"}]}]})",
                                  "test");
    auto* quickUse = game->show(widget.root())->get<QuickUseItemController>();
    const auto* card = quickUse->object()->getBelow<UITemplateCard>();
    // With nothing used yet the order of the list decides: 10032 and 10003 are passed over, and
    // 10030 comes before 10031, although 10031 is the item handed out at the start.
    EXPECT_EQ(card->id, 10030);
    EXPECT_TRUE(game->find("Quick/More"));

    // The remembered item now beats the order of the list, where 10031 stands last. Refresh is
    // called because the setting is changed behind the controller's back.
    ClientConfig::Set(ClientConfigKey::ForNumber::last_used_exp_item, 10031);
    quickUse->Refresh();
    game->press(*card->object());
    game->awaitButton("Buttons/Use");
    EXPECT_TRUE(game->shows(ItemData::GetDataInfo(10031)->GetName()));

    ClientData::instance().myItems.clear();
    // The event alone must make the widget hide; Refresh is not called this time.
    EventNote::TriggerEvent(EventNote::EventName::UpdateItem);
    EXPECT_FALSE(game->find("Quick"));
}

TEST_F(PanelsTest, CampaignsShowTheirContentEachTimeTheyAreChosen) {
    startInHub();
    // The first visit ends on the second campaign. The second visit therefore shows that the panel
    // starts with the festival again and fills in its content anew.
    for (int visit = 0; visit < 2; ++visit) {
        game->tap("Campaigns");
        game->settle();
        EXPECT_EQ(game->text("Content/Title"), "Firefly Festival");
        EXPECT_EQ(game->text("Content/Go"), "Join in");
        game->snapshot("campaign-festival");
        game->tap("Rows/1");
        game->settle();
        EXPECT_TRUE(game->find("Week/Day7"));
        EXPECT_FALSE(game->find("Content/Go"));
        game->snapshot("campaign-welcome");
        game->tap("Head/Back");
    }
}

TEST_F(PanelsTest, APassBringsABenefitWithItsSourceUntilItEnds) {
    startInHub({.things = {{50001, 10000}, {50003, 600}}});
    game->tap("Benefits");
    game->settle();
    game->snapshot("benefits");
    game->tap("point_cost_battle_1");
    game->awaitButton("Buttons/Go");
    EXPECT_EQ(game->text("Window/Info"), "Quests take 20% less Lamp Oil.");
    EXPECT_THAT(game->text("Window/Source"),
                testing::HasSubstr(SerialDataInfo::GetDataInfoByID(50001)->GetName()));
    game->snapshot("benefit-info");

    game->pressBack();
    game->settle();
    EXPECT_TRUE(game->find("item_gain_battle_2"));
    // Passes the 600 given for 50003 by one minute but stays far below the 10000 of 50001. One
    // benefit ends and the other remains.
    game->skip(engine::TimeSpan::fromMinutes(601));
    game->settle();
    EXPECT_FALSE(game->find("item_gain_battle_2"));
    EXPECT_TRUE(game->find("point_cost_battle_1"));
}

TEST_F(PanelsTest, VIPPagesRunFromNoneToTheTitle) {
    startInHub();
    game->tap("VIP");
    game->awaitButton("Pages/Next");
    EXPECT_FALSE(game->canPress("Pages/Previous"));
    EXPECT_FALSE(game->find("Title/Value"));
    game->snapshot("vip-0");
    // Ten presses lead from page 0 to page 10, the last one, where Next is blocked and the title
    // appears.
    for (int page = 0; page < 10; ++page) {
        game->press("Pages/Next");
        game->step(3);
    }
    EXPECT_FALSE(game->canPress("Pages/Next"));
    EXPECT_EQ(game->text("Title/Value"), SerialDataInfo::GetDataInfoByID(10099)->GetName());
    game->snapshot("vip-10");
}

TEST_F(PanelsTest, HelpOpensByItselfOnlyOnceAndAlwaysOnRequest) {
    startInHub();
    // A bare object under the lobby's root serves as the screen; the trigger opens its help
    // without a call from the test.
    engine::Object* screen = engine::createObject("Screen", LobbyMode::instance()->GetRootTransform());
    auto* help = screen->add<TutorialPageTrigger>();
    help->Flag = "battle";
    help->hasTex = true;
    game->awaitButton("Foot/Next");
    EXPECT_FALSE(game->find("Foot/Previous"));
    game->snapshot("help");
    game->press("Foot/Next");
    EXPECT_TRUE(game->shows("Elements"));
    // Previous is absent on the first page and Next on the one after it, so this help has two
    // pages.
    EXPECT_FALSE(game->find("Foot/Next"));
    game->tap("Foot/Cancel");

    // Showing the screen again is a fresh chance for the help to open by itself. The wait gives it
    // time to do so, as the check is for something that must not appear. Trigger, in contrast,
    // opens it although it has been seen.
    screen->setActive(false);
    screen->setActive(true);
    game->wait(0.5);
    EXPECT_FALSE(game->find("Foot/Cancel"));
    help->Trigger();
    game->awaitButton("Foot/Cancel");
}

TEST_F(PanelsTest, ALoginPanelStampsItsDaysAndReportsEachClosingOnce) {
    startInHub();
    LoginBonus& bonus = *ClientData::instance().loginBonus.at("daily");
    // With today at 3, day 2 is stamped and day 4 is not, whatever isGot says. Day 3 alone depends
    // on it: false gives the Received stamp, true gives the Today mark instead.
    bonus.today = 3;
    UILoginBonusPanel* panel = LobbyMode::instance()->popUps.CreateLoginPanel("daily");
    int closings = 0;
    for (const bool isGot : {false, true}) {
        bonus.isGot = isGot;
        ASSERT_TRUE(panel->Open("daily", [&](bool) { ++closings; }));
        EXPECT_TRUE(game->find("Day2/Received"));
        EXPECT_EQ(game->find("Day3/Received") != nullptr, !isGot);
        EXPECT_EQ(game->find("Day3/Today") != nullptr, isGot);
        EXPECT_FALSE(game->find("Day4/Received"));
        panel->Close();
    }
    EXPECT_FALSE(panel->Open("unknown"));
    // The same panel was opened and closed twice, so a callback left over from the first opening
    // would make this 3.
    EXPECT_EQ(closings, 2);
}

TEST_F(PanelsTest, EachLooksSoundInAWideWindowAndClosesWithTheBackKey) {
    startInHub(veteran(), wide, "tw");
    for (const std::string button :
         {"News", "Campaigns", "Benefits", "VIP", "Settings", "ActionPoints", "Choose"}) {
        game->tap(button);
        game->settle();
        game->snapshot("wide-" + button);
        // The loop expects nothing itself; the Gifts button awaited at the end shows that the hub
        // is back.
        game->pressBack();
    }
    game->awaitButton("Gifts");
}
