/*
 * Plays the formation screen before a quest, in the lobby's tab and on its own for a caller's
 * list. The tests tap or call the real screen, then compare the tiles, the client's team and the
 * team saved on the server, which have to agree. After a failed save, the client's team and the
 * tiles must be back in their earlier state. Tests that need an unusual team change ClientData
 * first and only then have the screen set up, since it takes the team up at that moment.
 */
#include "game/battle/core/BattleDataCache.h"
#include "game/equipment/UIOpenPanel.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/OpenLobbyUIButton.h"
#include "game/teams/TeamHooks.h"
#include "game/teams/UITeamForIndependent.h"
#include "game/ui/screens/UILoading.h"
#include "tests/road/teams/FormationTest.h"

namespace {

class Teams : public FormationTest {
  public:
    void startAtQuest(int areaID = 90100, int questID = 1) {
        startInHub(veteran());
        prepare(areaID, questID);
    }
};

TEST_F(Teams, MembersAndMemoryCardsAreChangedAndSaved) {
    startAtQuest();
    ASSERT_EQ(shownMembers(), (CardIDs{bram, saffi, nerine, 0}));
    tap("Sheet/Members/4/Change");
    game->snapshot("team_selector");
    pick(koa);
    // Koa was put into the empty fourth slot but stands third: members are ordered from the front
    // of the battle to its back, and Nerine belongs behind Koa.
    EXPECT_EQ(shownMembers(), (CardIDs{bram, saffi, koa, nerine}));

    tap("MemoryCards/2/Change");
    pick(picnic);
    game->snapshot("team_changed");
    EXPECT_EQ(cardsOf(savedTeam().memoryCard), (CardIDs{0, picnic, 0, 0}));

    tap("Sheet/Members/2/Change");
    tap("Buttons/TakeOut");
    // Slot 2 held Saffi, with picnic in the same place of the other list. The members behind Saffi
    // move up, and the memory card leaves with Saffi instead of passing to Koa.
    EXPECT_EQ(cardsOf(savedTeam().member), (CardIDs{bram, koa, nerine, 0}));
    EXPECT_EQ(cardsOf(savedTeam().memoryCard), (CardIDs{0, 0, 0, 0}));
}

TEST_F(Teams, TheAutomaticTeamIsSavedOnceWithItsMemoryCards) {
    startAtQuest();
    tap("Buttons/Automatic");
    tap("Element/Water");
    game->snapshot("team_automatic");
    tap("Window/Foot/OK");

    // Members and memory cards have to travel in one request; with two, a failure in between could
    // save one list without the other.
    EXPECT_EQ(server.count("UpdateTeam"), 1);
    EXPECT_EQ(shownMembers(), cardsOf(savedTeam().member));
    EXPECT_EQ(std::ranges::count(shownMembers(), 0), 0);
    EXPECT_TRUE(isAmong(nerine, shownMembers()));
    EXPECT_EQ(std::ranges::count(savedTeam().memoryCard, ""), 2);
}

TEST_F(Teams, AFailedSaveIsTakenBack) {
    startAtQuest();
    // A copy, because the stored team itself is what the failed saves below change and restore.
    const Team before = *formation().StoredTeam();
    const auto isAsBefore = [&] {
        const auto team = ClientData::instance().GetTeam("normal", 0);
        return team->member == before.member && team->memoryCard == before.memoryCard;
    };

    // The same card twice is turned down with a message of its own and leaves the team as it was,
    // without any fault from the server.
    formation().SelectCardCB({assetOf(koa), assetOf(koa)});
    EXPECT_EQ(game->answer(), caption("2_lobby_choose_team_cantChooseSameCard"));
    EXPECT_TRUE(isAsBefore());

    // Each fault meets a newly prepared screen, and clear() removes what is left of it, as one
    // that is set to happen nine times could otherwise reach into the next round.
    for (const Fault& fault : faultsAt("UpdateTeam")) {
        prepare(90100, 1);
        server.play(fault);
        tap("Buttons/Automatic");
        tap("Window/Foot/OK");
        EXPECT_TRUE(isAsBefore());
        EXPECT_EQ(shownMembers(), cardsOf(before.member));
        // A count above 0 would mean that the failed save had left the loading screen up.
        EXPECT_EQ(UILoading::Counter(), 0);
        EXPECT_TRUE(game->answer().starts_with(
            caption(fault.number < 0 ? "2_lobby_choose_team_failed" : "2_lobby_choose_team")));
        server.clear();
    }
}

TEST_F(Teams, AFailedTrimPutsBackBothListsOfItsOwnTeam) {
    startInHub(veteran());
    Team& stored = *ClientData::instance().GetTeam("normal", 0);
    // The fifth memory card lies beyond the quest's four places, so merely opening the screen
    // trims the team and tries to save it. The fault must therefore be in place before prepare(),
    // and `before` is copied after these edits, so that both lists have to come back with what was
    // added.
    stored.member.push_back(assetOf(koa));
    stored.memoryCard = {"", "", "", "", assetOf(picnic)};
    const Team before = stored;
    server.play({.at = "UpdateTeam", .kind = Kind::Refusal, .text = "No.", .number = -1, .times = 9});
    prepare(90100, 1);
    EXPECT_TRUE(game->answer().starts_with(caption("2_lobby_choose_team_failed")));
    EXPECT_EQ(formation().StoredTeam()->member, before.member);
    EXPECT_EQ(formation().StoredTeam()->memoryCard, before.memoryCard);
}

TEST_F(Teams, TheArrowsTellThePreparationOfTheOtherTeam) {
    startInHub(veteran());
    prepare(90100, 1);
    // Koa makes the first team four strong, which costs more than the 3 that the second quest
    // allows. Its total then turns red and going to battle is refused.
    tap("Sheet/Members/4/Change");
    pick(koa);
    tap("Head/Back");

    prepare(90800, 3);  // it allows a cost of 3
    EXPECT_EQ(game->get("Totals/Cost").get<engine::Label>()->colour(), glm::vec4(1, 0, 0, 1));
    game->snapshot("team_over_the_cap");
    tap("Go/Battle");
    EXPECT_EQ(game->answer(), caption("2_lobby_questInfo_costTooMuch"));

    // The arrow changes to the second team. The preparation behind the screen has to follow, both
    // in the chosen team's number, 1, and in the members it shows; otherwise the battle would be
    // judged by the first team.
    tap("Sheet/Number/Next");
    tap("Sheet/Members/1/Change");
    pick(tavi);
    EXPECT_EQ(ClientData::instance().GetTeamStatus("normal"), 1);
    EXPECT_EQ(game->get("Battlefield/Team/Members/1").get<UIMember>()->assetID, assetOf(tavi));
    tap("Go/Battle");
    // One and not two: the press that was refused for its cost did not enter the quest.
    EXPECT_EQ(entered, 1);
}

TEST_F(Teams, TheTabShowsFourOfTwelveAndCutsNothing) {
    startInHub(veteran());
    std::vector<std::string>& twelve = ClientData::instance().GetTeam("player3v3", 0)->member;
    twelve.resize(12);
    // Index 8 is outside the four places that the tab shows, so Koa there reveals whether an edit
    // of those four touches the rest.
    twelve[8] = assetOf(koa);

    tap("Navigation/Team");
    game->snapshot("team_tab");
    while (game->find("Sheet/Type/Next")) tap("Sheet/Type/Next");
    ASSERT_EQ(formation().teamType, "player3v3");
    EXPECT_EQ(server.count("UpdateTeam"), 0);

    tap("Buttons/ChooseAll");
    pick(tavi);
    tap("Buttons/OK");
    // Tavi is sorted in before Nerine among the first four. Koa stays at index 8, though Koa would
    // stand before Tavi if all twelve were sorted together.
    EXPECT_EQ(cardsOf(savedTeam("player3v3").member),
              (CardIDs{bram, saffi, tavi, nerine, 0, 0, 0, 0, koa, 0, 0, 0}));

    tap("Head/Back");
    EXPECT_EQ(UITeamForNormal::GetActiveUITeam(), nullptr);
    EXPECT_TRUE(game->canPress("Navigation/Team"));
}

TEST_F(Teams, TwelvePlacesAreShownInGroupsAndHooksJudgeTheWholeTeam) {
    startAtQuest();
    // Works on a copy, so that the entry BattleMapData hands out stays as it is.
    auto relay = std::make_shared<BattleMapInformation>(*BattleMapData::GetDataInfo(90100, 1));
    relay->pointObject[0].battle = 0;
    formation().SetupForQuest(relay, {}, "player3v3");
    std::vector<int> askedFor;
    // A text given back by the hook refuses the card; an empty one accepts it.
    formation().selectCardSetMemberCallback = [&](int slot, const std::string& assetID, const auto&) {
        askedFor.push_back(slot);
        return assetID == assetOf(tavi) ? "Not Tavi." : "";
    };
    rest();

    tap("Groups/2");
    for (const int cardID : {tavi, koa}) {
        tap("Twelve/3/Change");
        pick(cardID);
    }
    game->snapshot("team_twelve");
    // The hook gets the slot within the whole team, counted from 0: the second group starts at 4,
    // so its third tile is 4 + 2 = 6.
    EXPECT_EQ(askedFor, (std::vector{6, 6, 6}));
    // Tavi was refused. Koa was accepted and moved to the front of the group, not of the whole
    // team, whose first group is not shown here.
    EXPECT_EQ(shownMembers(), (CardIDs{koa, 0, 0, 0}));
    EXPECT_EQ(savedTeam("player3v3").member.size(), 12u);
}

TEST_F(Teams, InWavesASupporterStandsInTheFirstGroupOnly) {
    startAtQuest();
    auto waves = std::make_shared<BattleMapInformation>(*BattleMapData::GetDataInfo(90100, 1));
    const MapPoint place = *std::ranges::find(waves->pointObject, MapPoint::playersSlot, &MapPoint::id);
    // Twelve copies of the players' own place make a quest for twelve members.
    waves->pointObject.assign(12, place);
    ClientData::instance().GetTeam("normal", 0)->member = {assetOf(bram), assetOf(saffi), assetOf(koa),
                                                           assetOf(juniper), assetOf(tavi)};
    formation().SetupForQuest(waves, {});
    rest();

    tap("Buttons/Support");
    tap("Buttons/Apply");
    // The supporter takes the fourth place of the first group, so Juniper gives way and the slot
    // is saved empty. Tavi, in the fifth place, belongs to the second group and stays.
    EXPECT_EQ(cardsOf(savedTeam().member), (CardIDs{bram, saffi, koa, 0, tavi, 0, 0, 0, 0, 0, 0, 0}));
    game->snapshot("team_waves_supporter");
    EXPECT_TRUE(game->find("Sheet/Supporter"));
    tap("Groups/2");
    EXPECT_FALSE(game->find("Sheet/Supporter"));
    tap("Twelve/3/Change");
    pick(nerine);
    tap("Groups/1");
    EXPECT_TRUE(game->find("Sheet/Supporter"));
    EXPECT_EQ(shownMembers(), (CardIDs{bram, saffi, koa, 0}));

    // Templates may do without his tile.
    game->get("Sheet/Supporter").destroy();
    // The supporter is remembered apart from the tile, so destroying the tile changes nothing.
    // Putting a card into the fourth place is what sends the supporter away.
    EXPECT_NE(UITeamForNormal::ShownSupporter(), "");
    tap("Twelve/4/Change");
    pick(nerine);
    EXPECT_EQ(UITeamForNormal::ShownSupporter(), "");
}

TEST_F(Teams, AMissingTeamKeepsNoScreenOpen) {
    startInHub(veteran());
    std::erase_if(ClientData::instance().myTeams,
                  [](const auto& team) { return team->GetTeamType() == "normal"; });
    // Every opener is tried with both ways of closing, six rounds in all. A screen without its
    // team must still open, close and leave the lobby's buttons usable.
    const std::pair<const char*, std::function<void()>> openers[] = {
        {"a quest", [this] { prepare(90100, 1); }},
        {"mop-up", [] { QuestSelector::ForceIntoMopUp(false, -1); }},
        {"the tab", [this] { game->tap("Navigation/Team"); }}};
    for (const auto& [opener, open] : openers) {
        SCOPED_TRACE(opener);
        for (const bool closesAll : {false, true}) {
            open();
            rest();
            ASSERT_TRUE(UITeamForNormal::GetActiveUITeam());
            closesAll ? LobbyMode::instance()->CloseAllUI() : tap("Head/Back");
            rest();
            EXPECT_EQ(UITeamForNormal::GetActiveUITeam(), nullptr);
            EXPECT_TRUE(game->canPress("Navigation/Team"));
        }
    }
}

TEST_F(Teams, ATabMayLeadToAnotherScreen) {
    startInHub(veteran());
    tap("Navigation/Team");
    engine::Object& tab = game->get("Tabs/Formation");
    // The tab now names another screen; what opens is called Arrow, without the leading #.
    tab.get<OpenLobbyUIButton>()->uiName = "#Arrow";
    engine::findFirst<UIOpenPanel>()->ClickToggleCB(tab.get<engine::Toggle>());
    rest();
    EXPECT_TRUE(LobbyMode::instance()->GetUI("ui/teams", "Arrow")->isActive());
}

TEST_F(Teams, ALongPressAsksForTheProfileAndPicksNothing) {
    startAtQuest();
    TeamHooks::Profile asked;
    const auto openProfile = std::exchange(teamHooks.OpenProfile, [&](const TeamHooks::Profile& wanted) {
        asked = wanted;
        return nullptr;
    });
    game->hold("Sheet/Members/2/Change", 1);
    // Put back before anything is checked, since teamHooks outlives this test while the lambda
    // refers to its local variable.
    teamHooks.OpenProfile = openProfile;

    EXPECT_EQ(asked.assetID, assetOf(saffi));
    // Three entries, not four: the empty slot is left out of the list handed to the profile.
    EXPECT_EQ(cardsOf(asked.assetList), (CardIDs{bram, saffi, nerine}));
    EXPECT_EQ(engine::findFirst<CardSelector>(), nullptr);
}

TEST_F(Teams, AnIndependentScreenEditsItsCallersListAndSavesNothing) {
    startInHub(veteran());
    auto* screen = engine::createObject("Errand")->add<UITeamForIndependent>();
    const auto members = std::make_shared<UITeam::AssetIDs>();
    screen->Setup(members, nullptr, 2,
                  [](const auto&, const auto&) { return UITeam::AssetIDs{assetOf(koa)}; }, {});

    // The screen works on the list that the caller shares with it. Koa, the one card that the
    // caller's function offers, replaces Nerine there, and no request goes to the server.
    EXPECT_TRUE(screen->SelectCardCB({assetOf(nerine), assetOf(tavi)}));
    screen->ClickMember(OwnedCards::Find(assetOf(nerine)), 1, *members);
    rest();
    pick(koa);
    EXPECT_EQ(cardsOf(*members), (CardIDs{koa, tavi}));
    EXPECT_EQ(server.count("UpdateTeam"), 0);
}

}  // namespace
