// Every page of the profiles, reached by touches.
#include "game/cards/tiles/ProfileState.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/profile/library/CharaProfileLibrary.h"
#include "game/ui/UIHooks.h"
#include "tests/road/profile/ProfileTest.h"
#include "tests/road/story/StoryPlaying.h"

namespace {

// Runs each page test once per language. The pictures carry the language in their names, so the
// two runs do not overwrite each other.
class ProfilePages : public ProfileTest, public testing::WithParamInterface<const char*> {
  protected:
    void SetUp() override {
        const std::string language = GetParam();
        // Orientation goes with the language: English runs upright and the other one wide. A
        // layout fault may thus show in just one of the two runs.
        startInHub(veteran(), language == "en" ? upright : wide, language);
    }

    void picture(const std::string& name) { game->snapshot(name + "-" + GetParam()); }
    // Stays on the page it opened, whereas peek() goes back afterwards. Use peek() for what lies
    // over the profile and visit() for pages that the next step replaces.
    void visit(const std::string& button, const std::string& name) {
        tap(button);
        picture(name);
    }
    void peek(const std::string& button, const std::string& name) {
        visit(button, name);
        game->pressBack();
        rest();
    }
};

TEST_P(ProfilePages, OfACardOfTheList) {
    tap("Navigation/Character");
    // Starts from a card further along in the list, so that the way to SAFFI also exercises the
    // arrow to the previous card.
    tapTile(21007);
    while (profile()->card->id != SAFFI) tap("Head/Prev");
    // The first touch on a value opens its explanation and the second touch closes it.
    visit("Stats/ATK", "stats");
    EXPECT_TRUE(game->shows(caption("ability_info_ATK")));
    tap("Stats/ATK");
    EXPECT_FALSE(game->find("Tip/Box"));
    tap("Head/Favourite");
    EXPECT_THAT(CardData::GetFavoriteList(), testing::ElementsAre(SAFFI));
    game->drag("Stats/Page/View", {0, 400});
    tap("Zoom");
    visit("SmallFigure", "person");
    visit("Left/Rewards", "drawer");
    // The drawer has its own button to close, so it is not opened with peek().
    tap("Drawer/Close");
    peek("Left/FullBody", "full-body");
    peek("Right/Gossip", "gossip");
    peek("Right/Looks", "looks");
    peek("Right/Comments", "comments");
    peek("Own/Cards", "cards-of-character");

    visit("ShowSkills", "skills");
    peek("View/0002", "skill-detail");
    peek("RaiseSkills", "skill-refining");
    visit("ShowEquipment", "slots");
    visit("ShowBond", "episodes");
    visit("ShowGifts", "gifts");
    // One step back is enough although several pages were visited: they replace each other within
    // the profile and do not pile up.
    game->pressBack();
    EXPECT_FALSE(profile());

    tap("ShowMemories");
    tapTile(PICNIC);
    picture("memory");
    // Of these two neighbouring memories the first shows its picture without a face and the one
    // after it with a face, so both forms are seen.
    visit("Head/Next", "memory-with-picture");
    EXPECT_FALSE(game->find("Picture/Face"));
    tap("Head/Next");
    EXPECT_TRUE(game->find("Picture/Face"));
}

TEST_P(ProfilePages, OfTheLibrary) {
    tap("Navigation/Character");
    tap("Library");
    tapTile(21007);
    picture("library");
    // The level is compared with that of the card the library profile holds, not with an owned
    // card.
    EXPECT_EQ(game->text("Identity/Level"), std::to_string(profile()->card->GetLevel()));
    while (profile()->card->id != BRAM) tap("Head/Next");
    visit("ShowBond", "library-episodes");
    // The library shows the bond at level 10, whatever the player has reached with an owned card.
    EXPECT_EQ(game->text("Progress/Level"), "10");
    game->pressBack();

    tap("Cards/Memories");
    tapTile(PICNIC);
    picture("library-memory");
    game->pressBack();
    tap("Monsters");
    tapTile(23005);
    picture("monster");
    // A monster's profile has no gossip, unlike the one of a card.
    EXPECT_FALSE(game->find("Right/Gossip"));
    peek("ShowTasks", "monster-tasks");
    while (profile()->card->id != 23009) tap("Head/Next");
    visit("Left/FullBody", "downloaded-picture");
}

TEST_P(ProfilePages, OfACharacter) {
    tap("Navigation/Character");
    tap("People");
    // Set on the client's card before the page is opened, so that the part of the story which asks
    // for limit 1 counts as reached. The check below looks for the sentence that would otherwise
    // stand in its place.
    own(BRAM)->limit = 1;
    visit("People/2", "character");
    EXPECT_THAT(
        game->text("Person/Story"),
        testing::Not(testing::HasSubstr(engine::compose(caption("x_HTMLlike_story_notReach_limit"), 1))));
    EXPECT_TRUE(game->find("NicknameHint"));
    visit("ShowTales", "character-stories");
    tapTile(BRAM);
    picture("character-gossip");
    game->pressBack();

    tap("ShowBond");
    tap("ShowGifts");
    give(PIE, false);
    EXPECT_FALSE(game->find("NicknameHint"));
    tap("Front/Nickname");
    // Leaving the window without confirming must not store a nickname.
    game->pressBack();
    EXPECT_TRUE(ClientData::instance().myProfilePrivate->nickName.empty());
    visit("Front/Nickname", "nickname");
    game->tap("Field");
    game->type("ty");
    tap("Window/Foot/Yes");
    // Compares just the ending, because the typed letters may follow a text that the field already
    // holds.
    EXPECT_THAT(serversPlayer().userdataprivate.nickName["20101"], testing::EndsWith("ty"));
}

INSTANTIATE_TEST_SUITE_P(InBothLanguages, ProfilePages, testing::Values("en", "tw"));

// Even for a player of level 3 a long press opens the library's profile, which shows the card at
// level 80. It is opened for this tile alone, so there is no arrow to a next card.
TEST_F(ProfileTest, ALongPressOnATileShowsTheCardFullyGrown) {
    startInHub({.level = 3}, wide);
    tap("Navigation/Character");
    game->hold(tileOf(BRAM), 1);
    rest();
    ASSERT_TRUE(dynamic_cast<CharaProfileLibrary*>(profile()));
    EXPECT_EQ(game->text("Identity/Level"), "80");
    EXPECT_FALSE(game->find("Head/Next"));
    game->snapshot("library-wide");

    // The list names a card and a memory. The memory is left out of the neighbours, which leaves
    // nothing to turn to.
    cardHooks.OpenLibraryProfile(false, BRAM, {BRAM, PICNIC}, false);
    rest();
    EXPECT_FALSE(game->find("Head/Next")) << "a memory has a screen of its own";
}

TEST_F(ProfileTest, AnotherPlayersCardOffersNothing) {
    startInHub(veteran());
    const auto piece = std::make_shared<Asset>();
    piece->assetID = "rune";
    piece->id = 40301;
    const auto theirs = std::make_shared<Card>("theirs", SAFFI, 4, 2, 500);
    // The slot holds just the id of the piece. The profile has to find it among the assets of the
    // other player set below, and the check on the row compares pointers, so an equal copy would
    // not do.
    theirs->reference["weaponslot@3"] = "rune";
    const auto lamplighter = std::make_shared<Card>("main", LUMI, 3, 0, 0);
    ClientData::instance().targetTempPlayerCards = {theirs, lamplighter};
    ClientData::instance().targetTempAsset = {piece};
    ASSERT_TRUE(uiHooks.details.OpenRankedCard("theirs", {"theirs", "main"}));
    tap("ShowEquipment");
    game->snapshot("other-player");
    EXPECT_EQ(game->get("Runes/Rows/003").get<UITemplateCard>()->thisAsset, piece);
    for (const char* part :
         {"Front/Own", "ShowEquipment/RuneEquip", "ShowSkills/Dot", "Dots/RareUp", "Actions/Refine"})
        EXPECT_FALSE(game->find(part)) << part;
    // Replaces the character's text by one with conditional passages. The name is filled in and
    // both passages disappear with their contents, which leaves "Lamplighter: ." and nothing of
    // the tags.
    CharBaseData::SetDataInfo(
        R"([{"id": 20100, "info": {"en": "<name>: <face0_1>a</face0_1><day1>b</day1>."}}])");
    tap("Head/Next");
    EXPECT_EQ(game->text("Head/Caption"), "Lamplighter") << "the viewer's name";
    EXPECT_EQ(game->text("Birthday/Value"), "?/?");
    EXPECT_EQ(game->text("Person/Story"), "Lamplighter: .");
    game->pressBack();
    // The flag is static, so one that stayed set would make the next profile of an own card look
    // like another player's.
    EXPECT_FALSE(ProfileState::isOtherPlayerData);
}

// Closes the profile after 0, 1 and up to 11 frames, so that the closing falls on different
// moments of the opening. The counter of loading screens must be back at zero each time.
TEST_F(ProfileTest, ClosedInAnyFrameOfItsShowItHoldsNothing) {
    startInHub();
    for (int frames = 0; frames < 12; ++frames) {
        cardHooks.OpenProfile(false, own(BRAM)->assetID, {}, {});
        game->step(frames);
        LobbyMode::instance()->CloseAllUI();
        EXPECT_EQ(UILoading::Counter(), 0) << frames;
    }
    // An asset id that the player does not own opens nothing and leaves the hub in place.
    cardHooks.OpenProfile(false, "sold", {}, {});
    EXPECT_FALSE(profile());
    EXPECT_TRUE(game->find("Navigation"));
    // After all the broken openings a normal one must still work.
    CommandManager::Execute(CommandData(CommandType::CARD_PROFILE, SAFFI));
    rest();
    EXPECT_EQ(game->text("Head/Caption"), "Saffi");
    game->snapshot("reopened");
}

}  // namespace
