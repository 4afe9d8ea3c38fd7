/*
 * Changes the parts of the player's own profile one after another and compares the screen with
 * what the server saved. The fixture already opens the profile, so each test starts on that
 * screen. A second test has changes refused and checks that they are taken back, and that a later
 * change does not carry them along.
 */
#include "game/social/profile/ProfilePersonal.h"
#include "game/ui/cards/UIItem.h"
#include "game/userdata/LookUp.h"
#include "tests/road/social/Socialising.h"

class OwnProfile : public Socialising {
  public:
    // The two things are the title 10090 and the memory card 22001, which must be owned before
    // they can be chosen.
    OwnProfile() {
        startInHub({.things = {{10090, 1}, {22001, 1}}});
        tap("Profile");
    }

    // The tap on the tile is the whole choice; if no tile has the id, nothing is pressed and the
    // check of the caller fails.
    void chooseCard(const std::string& button, int cardID) {
        tap(button);
        for (const auto& tile : game->get("List/View").get<BaseScrollView>()->GetObjects())
            if (tile->object()->get<UICard>()->id == cardID) game->press(*tile->object());
        game->settle();
    }
    // The saved profile refers to cards by asset id, while the tests name them by card id.
    static std::string assetOf(int cardID) {
        return LookUp::first(data().myCards, &Card::id, cardID)->assetID;
    }
    int supporter() { return game->get("Supporter/Tile").get<UICard>()->id; }
};

TEST_F(OwnProfile, EachPartCanBeChanged) {
    tap("Facts/EditName");
    // Looks like colour mark-up, and the introduction below like a placeholder and a caption's
    // key. Both must be shown just as typed.
    write("[FF0000]");
    tap("StoryName/Edit");
    write("Wick");
    tap("About/EditIntroduction");
    write("{0} #ui_me");
    chooseCard("EditCard", 21003);
    chooseCard("Supporter/Edit", 21002);
    chooseCard("Memory/Edit", 22001);
    data().myProfile->profileTagList = {97, 98, 99};  // gone: they take no place
    tap("About/EditTags");
    // Places count from 0, so 3 and 0 pick the tags 4 and 1, saved below as 1 and 4.
    for (const int place : {3, 0})
        game->press(*game->get("Tags/View/Rows").get<engine::Container>()->childList().at(place));
    tap("Foot/OK");
    tap("Facts/EditTitle");
    for (UIItem* title : engine::findAll<UIItem>())
        if (title->itemID == 10090 && title->object()->get<engine::Button>()) game->press(*title->object());
    tap("Submit");
    EXPECT_EQ(game->text("Facts/Title"), "New Flame");
    tap("Avatar/Edit");
    tap("Birthday/Change");
    game->snapshot("profile-birthday");
    back();
    tap("Hair/Next");
    game->snapshot("profile-avatar");
    // Still the old hair: the tap on Next changes only the preview, and the profile follows with
    // Done.
    const int hairBefore = data().myProfile->hairID;
    tap("Foot/Done");

    const server::Player saved = serversPlayer();
    EXPECT_EQ(saved.userdataprivate.eventName, "Wick");
    EXPECT_NE(saved.userdata.hairID, hairBefore);
    EXPECT_EQ(saved.userdata.profileTagList, (std::vector{1, 4}));
    EXPECT_EQ(saved.userdata.reference.at("represents_profile"), assetOf(21003));
    EXPECT_EQ(saved.userdata.reference.at("represents_memoryCard"), assetOf(22001));
    EXPECT_EQ(supporter(), 21002);
    EXPECT_EQ(shown("Facts/Name") + shown("About/Introduction"), "[FF0000]{0} #ui_me");
    game->snapshot("profile-own");
    tap("Facts/Copy");
    EXPECT_TRUE(game->shows(caption("uipop_copy") + " " + saved.userdata.publicID));
}

TEST_F(OwnProfile, ARefusedCardOrTagIsTakenBackAndNotSentAgain) {
    const int before = supporter();
    // One refusal for the card and one for the tags.
    refuse("ChangeProfile", 2);
    chooseCard("Supporter/Edit", 21003);
    answer();
    ProfilePersonal::GetInstance()->SelectProfileTagCB({2}, false);
    answer();
    EXPECT_EQ(supporter(), before);

    tap("StoryName/Edit");
    // This change is accepted, and it must not bring the refused card or tag to the server with
    // it.
    write("Wick");
    EXPECT_EQ(supporter(), before);
    EXPECT_THAT(serversPlayer().userdata.profileTagList.value_or(std::vector<int>()), testing::IsEmpty());

    data().myProfilePrivate = nullptr;  // the server need not send one
    tap("StoryName/Edit");
    EXPECT_FALSE(game->find("Field"));
}
