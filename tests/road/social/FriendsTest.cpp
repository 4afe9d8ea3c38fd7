/*
 * Plays the friends' lists, the picker of a supporter and the chat against the stage's server.
 * Names and texts are read from the rows as they are shown, while refusals and changed client data
 * bring about the states a player seldom meets. The chat's tests depend on the order of requests
 * and polls, so they clear the server's count first and then wait for a certain number of
 * UpdateChat calls.
 */
#include "game/lobby/LobbyMode.h"
#include "game/net/ServerUtil.h"
#include "game/social/chat/UIChatPanel.h"
#include "game/social/friends/UIFriendSelector.h"
#include "tests/road/social/Socialising.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class Friends : public Socialising {
  public:
    // In the order of the tabs, since tapTab() takes the value as a place: RECEIVED is 2 and leads
    // to Tabs/Row/00002.
    enum Tab { FRIENDS, SENT, RECEIVED, RECOMMENDED };
};

TEST_F(Friends, ALonePlayerAgreesAsksWaitsAndDeletes) {
    startInHub();
    tap("Features/Friends");
    EXPECT_TRUE(game->shows(caption("2_lobby_social_empty_mylist")));
    tapTab(RECEIVED);
    game->snapshot("friends-received");
    tap(row("List", "Fenn") + "/Buttons/Apply");

    searchPlayer("Search", BY_NAME, "juni");
    tap(row("List", "Juniper") + "/Buttons/Apply");
    // The request goes out with a message, so the input dialog has to be confirmed before Juniper
    // counts as asked.
    write("Hello?");
    EXPECT_EQ(column("List"), Texts{"Juniper"});
    EXPECT_EQ(shown(row("List", "Juniper") + "/Seen"), "9 d ago");
    // On a request of one's own this button takes it back, and the list is empty again.
    tap(row("List", "Juniper") + "/Buttons/Reject");
    EXPECT_THAT(column("List"), IsEmpty());

    tapTab(FRIENDS);
    tap("Gifts");
    // The first tap sends the gift to Fenn, the only friend; the second finds nobody left to send
    // to.
    tap("Gifts");
    EXPECT_EQ(answer(), caption("2_lobby_social_send_noFriend"));
    tapTab(RECOMMENDED);
    EXPECT_TRUE(game->shows(caption("2_lobby_social_resultTitle_receivedSNSGifts")));
    back();
    game->snapshot("friends-recommended");

    // The rewards of that reply are still in the client state.
    data().rewardList = {{10003, 5}};
    tapTab(FRIENDS);
    EXPECT_TRUE(game->find(row("List", "Fenn") + "/GiftReceived"));
    game->snapshot("friends");
    tap(row("List", "Fenn") + "/Buttons/Reject");
    answer("Yes");
    EXPECT_THAT(column("List"), IsEmpty());
}

TEST_F(Friends, ATileDrawsAPlayerWithoutACardOrAnIntroduction) {
    startInHub(veteran());
    tap("Features/Friends");
    auto& tile = *rows("List").at(0)->get<UISocialCard>();
    // Only a name is set. The tile must fall back to a caption for the introduction and leave the
    // next row as it was.
    auto bare = std::make_shared<PlayerData>();
    bare->profile = std::make_shared<UserInfo>();
    bare->profile->name = "Bare";
    tile.Setup(bare, UISocialCard::Callbacks{});
    EXPECT_EQ(column("List").at(0), "Bare");
    EXPECT_EQ(column("List", "Introduction").at(0), caption("2_lobby_social_noIntroduction"));
    EXPECT_EQ(column("List", "Introduction").at(1), "Slow and steady lights the lamp.");
    // Without callbacks there is nothing the button could do, so it is hidden.
    EXPECT_FALSE(tile.object()->child("Buttons/Reject")->isActive());
}

TEST_F(Friends, ThePickerListsGuildMatesOnceAndThoseWhoRestLast) {
    startInHub(veteran(), upright, "tw");
    tap("Features/Friends");
    // Tobias is no friend from here on, so the picker can list him only as a mate of the guild.
    tap(row("List", "Tobias") + "/Buttons/Reject");
    answer("Yes");
    back();

    // Empty until the picker calls back, which tells "nothing chosen" from the empty id that
    // Remove hands over.
    std::optional<std::string> chosen;
    const auto open = [&] {
        auto* picker = LobbyMode::instance()->OpenUIByConfig<UIFriendSelector>("2_lobby_friendSelector");
        picker->SetCallback([&](const std::string& uid) { chosen = uid; });
        picker->Open();
        game->settle();
    };
    open();
    EXPECT_THAT(column("List"), ElementsAre("Tobias", "Wynn", "Pell", "小螢", "Maribel"));
    // One row alone has the guild's caption: mates who are friends as well are listed once, as
    // friends.
    EXPECT_EQ(std::ranges::count(column("List", "Introduction"), caption("2_lobby_knight_title")), 1);

    const auto maribel = data().GetPlayerInfoByType("mylist").at(0);
    // Used 3590 seconds ago, Maribel still rests. The 11 seconds waited below make it 3601, just
    // past the hour, and her button can be pressed.
    maribel->lastupdate["represents_battle_normal"] = ServerUtil::serverTime().addSeconds(-3590);
    tap("SortBar/Order");
    // The order of the others is turned round, but whoever rests stays at the end.
    EXPECT_THAT(column("List"), ElementsAre("小螢", "Pell", "Wynn", "Tobias", "Maribel"));
    game->snapshot("supporter");
    const std::string button = row("List", "Maribel") + "/Buttons/Apply";
    EXPECT_FALSE(game->canPress(button));
    game->wait(11);
    tap(button);
    EXPECT_EQ(chosen, maribel->profile->UID);

    // Without the guild's reply the picker must still open and let the supporter be removed.
    refuse("GetMyKnightInfo");
    open();
    tap("Remove");
    EXPECT_EQ(chosen, "");
}

TEST_F(Friends, EveryFailureIsTold) {
    startInHub(veteran());
    const auto open = [this] { tap("Features/Friends"); };
    expectFailuresAreTold(*this, "GetFriendList", [] {}, open);
    expectFailuresAreTold(*this, "SendFriendsGift", open, [this] { tap("Gifts"); });
    expectFailuresAreTold(*this, "UpdateChat", open, [this] { tap("Buttons/Chat"); });
}

TEST_F(Friends, FailedSearchesAndChangesAreTold) {
    startInHub(veteran());
    const auto open = [this] { tap("Features/Friends"); };
    expectFailuresAreTold(*this, "SearchFriend", open, [this] { searchPlayer("Search", BY_NAME, "n"); });
    expectFailuresAreTold(*this, "DeleteFriend", open, [this] {
        tap("Buttons/Reject");
        game->answer("Yes");
    });
}

class Chat : public Socialising {
  public:
    Texts lines() { return column("List", "Text"); }
};

TEST_F(Chat, TheLongestLineStaysInItsBubbleAndAProfileOpensAbove) {
    startInHub();
    tap("Rail/Chat");
    tap("Write");
    // A hundred wide letters without a space leave no natural place to break the line.
    write(std::string(100, 'W'));
    EXPECT_EQ(lines().size(), 5u);
    const engine::Object& own = *rows("List").back();
    // The bubble must have grown with the wrapped text, or the text would stick out of it.
    EXPECT_GT(own.child("Bubble")->get<engine::Widget>()->size().y,
              own.child("Text")->get<engine::Label>()->size().y);
    game->snapshot("chat");

    game->hold(*rows("List").at(1)->child("Bubble"), 1);
    game->settle();
    EXPECT_EQ(shown("Facts/Name"), "Maribel");
    EXPECT_TRUE(game->canPress("Facts/Copy"));
    EXPECT_FALSE(game->find("Facts/EditName"));
    game->snapshot("profile-other");
    UIChatPanel::OpenChat(ChatType::global, "");  // from a screen above the chat
    game->settle();
    EXPECT_TRUE(game->canPress("Write"));
    back();
    EXPECT_TRUE(game->canPress("Facts/Copy"));
    back();
    EXPECT_TRUE(game->canPress("Rail/Chat") && UIViewFlow::openingIndex() == -1);
}

TEST_F(Chat, NoLineOfAnotherConversationShowsAfterFailures) {
    startInHub(veteran());
    UIChatPanel::OpenChat(ChatType::knight, data().myProfile->knightUID);
    game->settle();
    ASSERT_EQ(lines().size(), 2u);
    // Counting starts anew, so the wait ends with a poll and not with the request that opened the
    // conversation.
    server.clear();
    game->await("a poll", [&] { return server.count("UpdateChat") == 1; });
    back();

    server.clear();
    // Two refusals: one for the opening, one for the first poll. Until the third request the chat
    // has nothing to show, and the guild's two lines must not fill the gap.
    refuse("UpdateChat", 2);
    tap("Rail/Chat");
    answer();
    game->await("the first poll", [&] { return server.count("UpdateChat") == 2; });
    game->wait(0.5);
    EXPECT_THAT(lines(), IsEmpty());
    EXPECT_EQ(shown("Head/Caption"), "");
    EXPECT_TRUE(game->canPress("Write"));
    game->wait(1);
    // The next poll is answered, and the four lines come without the chat being opened again.
    EXPECT_EQ(lines().size(), 4u);
}

TEST_F(Chat, ALateReplyReachesTheWorldsLogButNotTheNextConversation) {
    startInHub(veteran());
    UIChatPanel::OpenChat(ChatType::global, "");
    // Opened without settling in between, so the reply for the world's chat is still on its way
    // when the card's conversation is in front.
    UIChatPanel::OpenChat(ChatType::card, "21001");
    game->settle();
    EXPECT_THAT(lines(), IsEmpty());
    UIChatPanel::OpenChat(ChatType::global, "");
    game->settle();
    EXPECT_THAT(lines(), Contains("Only if there is pie."));
}
