/*
 * Drives the guild screens as a lone player, founder, deputy and removed member, and then as two
 * players who meet through the server. Steps go through taps on named buttons; results are read
 * from the screen, from the client's data or from the server. Whether the player is in a guild
 * decides what the guild button opens: the entrance, where a guild can be founded, or the hall.
 * For the two players, one device's run is closed before the other's starts, and their shared
 * state lives on the server.
 */
#include "game/ui/cards/UITab.h"
#include "tests/road/social/Socialising.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class Guilds : public Socialising {
  public:
    // The values are tab positions handed to tapTab, so their order must match the screen:
    // INVITATIONS is 1 and its badge is sought under Row/00001.
    enum EntranceTab { RECOMMENDED, INVITATIONS, APPLIED };
    // Positions in the hall's own row of tabs; they overlap with those of the entrance, so a value
    // is right only on its own screen.
    enum GuildTab { OVERVIEW, MEMBERS, REQUESTS, MANAGE };

    // Needs the entrance to be open, and answers the message that follows, so that the caller can
    // go on in the hall.
    void found(const std::string& name) {
        tap("Found");
        tap("Name/Value");
        write(name);
        tap("Foot/OK");
        answer();
    }
    // Picks a row while a multiple choice is running; a button such as Foot/Agree has to start
    // that choice first.
    void tick(const std::string& list, const std::string& name) { tap(row(list, name) + "/Tick"); }
};

TEST_F(Guilds, ALonePlayerDeclinesAppliesSearchesJoinsDonatesAndLeaves) {
    startInHub();
    tap("Navigation/Guild");
    game->snapshot("entrance");
    tapTab(INVITATIONS);
    game->snapshot("entrance-invitations");
    // The mark hangs on the one open invitation, so declining it must clear both the list and the
    // mark.
    EXPECT_TRUE(game->find("Row/00001/Badge/Dot"));
    tap(row("List", "Cloud Walk") + "/Buttons/Reject");
    EXPECT_FALSE(game->find("Row/00001/Badge/Dot"));
    EXPECT_THAT(column("List"), IsEmpty());
    tap("Refresh");
    // Having declined the invitation does not bar the player from applying to the same guild.
    tap(row("List", "Cloud Walk") + "/Buttons/Apply");
    write("Hi");
    tapTab(APPLIED);
    // On this tab the reject button takes back the player's own application.
    tap(row("List", "Cloud Walk") + "/Buttons/Reject");
    EXPECT_THAT(column("List"), IsEmpty());

    // Closing turns to the first tab, mark and all.
    back();
    tap("Navigation/Guild");
    EXPECT_TRUE(game->find("Row/00000/Chosen") && !game->find("Row/00002/Chosen"));

    tap("Search");
    // Confirmed without a condition, the search is answered by a message; switching on the way of
    // joining then gives it one.
    tap("Foot/OK");
    EXPECT_EQ(answer(), caption("2_lobby_knight_empty_searchKnightCondition"));
    tap("JoinWay/Use");
    game->snapshot("entrance-search");
    tap("Foot/OK");
    ASSERT_THAT(column("List"), ElementsAre("Harbour Glow"));
    // This guild takes the player in at once, so the steps below already happen in its hall.
    tap("Buttons/Apply");
    write("Hi");
    answer();

    EXPECT_FALSE(game->find("Buttons/Edit"));
    // The price climbs with each donation: free, then 10, then 20. The space after the number
    // keeps "for 10 " from also matching 100.
    for (const char* price : {"free", "for 10 ", "for 20 "}) {
        tap("Buttons/Donate");
        EXPECT_THAT(answer("Yes"), HasSubstr(price));
        tap("Foot/OK");
    }
    EXPECT_EQ(shown("Left/Count"), "2");
    tap("Buttons/OpenChat");
    tap("Write");
    write("Hello all");
    back();
    EXPECT_EQ(column("Chat/List", "Text").back(), "Hello all");
    game->snapshot("guild");
    tap("Buttons/Skills");
    // An ordinary member may look at the guild's skills but gets no button to change them.
    EXPECT_FALSE(game->find("Learn") || game->find("Upgrade") || game->find("ForgetAll"));
    back();

    tapTab(MEMBERS);
    EXPECT_EQ(column("Members/List").front(), "Maribel");
    tap(row("Members/List", "Tobias") + "/Buttons/Apply");
    write("Friends?");
    // A request that has been sent takes its button away, so it cannot be sent twice.
    EXPECT_FALSE(game->find(row("Members/List", "Tobias") + "/Buttons/Apply"));
    game->snapshot("guild-members");
    tapTab(MANAGE);
    // The log runs from the newest entry down, so front() is the latest action.
    EXPECT_EQ(column("Log", "Text").front(), "You contributed 10.");
    tap("Foot/Leave");
    answer("Yes");
    // The founding button belongs to the entrance, so being able to press it proves that the
    // player is out of the guild.
    EXPECT_TRUE(game->canPress("Found"));
}

TEST_F(Guilds, AFounderEditsAdmitsAppointsAndTeaches) {
    startInHub({.things = {{10003, 50000}}}, upright, "tw");
    tap("Navigation/Guild");
    tap("Found");
    // Each tap on the policy moves it one step: two taps reach Free here, and the single tap in
    // the editor later goes on to Fun. The message comes last because write() fills the field
    // opened just before.
    for (const char* button : {"Policy/Value", "Policy/Value", "EmblemColour/Last", "Message/Value"})
        tap(button);
    write("Hi");
    tap("Name/Value");
    write("Moths");
    game->snapshot("entrance-founding");
    tap("Foot/OK");
    answer();
    using Recruit = KnightInfo::Recruit;
    // The first field stays empty because the founding message goes to the board, as checked
    // below.
    EXPECT_EQ(data().myKnightInfo->recruitment,
              (Recruit{"", true, Recruit::Mode::Manully, Recruit::Policy::Free}));
    EXPECT_EQ(data().myKnightInfo->flag.iconColor, 8);
    EXPECT_EQ(shown("Board/Text"), "Hi");

    for (const char* button : {"Buttons/Edit", "Editing/Policy", "Emblem/Next", "Editing/Board"}) tap(button);
    write("Ours");
    game->snapshot("guild-editing");
    // Visiting the chat in the middle of editing must not lose the unsaved changes, which are
    // confirmed only after coming back.
    tap("Buttons/OpenChat");
    back();
    tap("Buttons/EditOk");
    EXPECT_EQ(data().myKnightInfo->recruitment.policy, Recruit::Policy::Fun);
    EXPECT_EQ(data().myKnightInfo->flag.iconID, 2);
    EXPECT_EQ(data().myKnightInfo->bulletinBoard, "Ours");

    tap("Buttons/Skills");
    tap("Learn");
    tap("Foot/OK");
    // The skill just learned stands at level 1 of 5; the other two show the highest level alone.
    EXPECT_THAT(column("guild_GuildSkills/List", "Second"), ElementsAre("1/5", "5", "5"));
    game->snapshot("guild-skills");
    tap("ForgetAll");
    tap("Foot/OK");
    EXPECT_THAT(data().myKnightInfo->knightSkills, IsEmpty());
    back();

    tapTab(MEMBERS);
    // The letter "n" occurs in both Wynn and Juniper, so one search finds the two players to
    // invite.
    searchPlayer("Foot/Invite", BY_NAME, "n");
    for (const char* name : {"Wynn", "Juniper"}) {
        tap(row("Members/List", name) + "/Buttons/Apply");
        answer();
    }
    tapTab(REQUESTS);
    tap("Foot/Agree");
    tick("Applicants", "阿嵐");
    game->snapshot("guild-requests");
    // Changing the order ends the running choice, so the next loop has to start it again with
    // Foot/Agree before it can select.
    tap("ApplicantsSort/Order");
    EXPECT_FALSE(game->find("Foot/MultiOk"));
    for (const char* button : {"Foot/Agree", "Foot/SelectAll", "Foot/MultiOk"}) tap(button);

    // The bound of one for a new president ends with that choice.
    tapTab(MANAGE);
    tap("Foot/Appoint");
    game->snapshot("guild-positions");
    tap("Rows/001");
    game->snapshot("guild-management");
    tap("Foot/MultiNo");
    tapTab(REQUESTS);
    // Two invitations are open. If the bound of one still held, selecting everything would
    // withdraw one and leave the other in the column.
    for (const char* button : {"Foot/Withdraw", "Foot/SelectAll", "Foot/MultiOk"}) tap(button);
    EXPECT_THAT(column("Invited"), IsEmpty());
}

TEST_F(Guilds, TheRelayAndItsRankRewardsOpenAbove) {
    startInHub(veteran());
    tap("Navigation/Guild");
    tap("Buttons/RankRewards");
    EXPECT_TRUE(game->canPress("Tabs/Leaders"));
    back();
    tap("Buttons/Arena");
    tap("Done");  // the team, at the first visit
    game->awaitButton("Doors/GuildRewards");
    back();
    EXPECT_TRUE(game->canPress("Buttons/Donate"));
}

TEST_F(Guilds, TheRowsOfGuildsSortAsText) {
    startInHub();
    tap("Navigation/Guild");
    auto& found = data().knightFreeList["tab_knight_search"];
    for (int i = 0; i < 12; ++i) {
        // Each entry is a copy of its own; sharing the pointer to k1 would give all twelve rows
        // the same name.
        found.push_back(std::make_shared<KnightInfo>(*data().knightProfile.at("k1")));
        found.back()->knightUID = found.back()->name = std::to_string(i);
        // The guild is also entered under its new uid, so that the profile map and the list agree.
        data().knightProfile[found.back()->knightUID] = found.back();
    }
    UITab& tabs = *game->get("Tabs").get<UITab>();
    tabs.activeTab = "tab_knight_search";
    server.clear();
    // Calling the tab's callback directly builds the list from the entries planted above, which is
    // why no SearchKnight request may be counted.
    tabs.okCB();
    game->settle();
    // Names compare as text in falling order: "2" comes before "11" because '2' is greater than
    // '1', whatever the numbers are worth.
    EXPECT_THAT(column("List"), ElementsAre("9", "8", "7", "6", "5", "4", "3", "2", "11", "10", "1", "0"));
    EXPECT_EQ(server.count("SearchKnight"), 0);
}

TEST_F(Guilds, EveryFailureIsTold) {
    startInHub();
    const auto open = [this] { tap("Navigation/Guild"); };
    // Has to come before the founding, since a player with a guild no longer gets the entrance and
    // its recommendations.
    expectFailuresAreTold(*this, "GetRecommandOfKnightList", [] {}, open);
    open();
    found("Moths");
    back();
    expectFailuresAreTold(*this, "GetMyKnightInfo", [] {}, open);
    expectFailuresAreTold(*this, "DonateKnight", open, [this] {
        tap("Buttons/Donate");
        game->answer("Yes");
    });
    expectFailuresAreTold(*this, "ReplyApplyOfKnight", open, [this] {
        tapTab(REQUESTS);
        for (const char* button : {"Foot/Agree", "Foot/SelectAll", "Foot/MultiOk"}) tap(button);
    });
}

TEST_F(Guilds, FailuresOfFoundingAndLeavingAreTold) {
    startInHub();
    const auto open = [this] { tap("Navigation/Guild"); };
    expectFailuresAreTold(*this, "CreateKnight", open, [this] {
        for (const char* button : {"Found", "Foot/OK"}) tap(button);
    });
    open();
    // Leaving needs a guild to leave, so one is founded for real between the two checks.
    found("Moths");
    back();
    expectFailuresAreTold(*this, "LeaveKnight", open, [this] {
        tapTab(MANAGE);
        tap("Foot/Leave");
        game->answer("Yes");
    });
}

// Two devices take turns.
class TwoPlayers : public Guilds {
  public:
    // The folder holds what a device remembers, so turning back to it goes on with the same
    // player, while the server keeps what the other one did.
    void turnTo(const TemporaryFolder& whose, const std::string& name) {
        restart();  // looks through the run that ends
        game.reset();
        game.emplace(StageOptions{.dataFolder = whose.path});
        game->startInHub({.name = name});
    }
    void turnToA() { turnTo(deviceOfA, a); }
    void turnToB() { turnTo(deviceOfB, b); }

    // Players find each other by public ID; the internal UID must not reach the other client.
    // Searching the written JSON finds it as a key or as a value, at whatever depth.
    void expectNeverHeardOf(const std::string& uid) {
        const std::string known =
            engine::writeJson(data().playerProfile) + engine::writeJson(data().chatList) +
            engine::writeJson(data().knightActionLog) + engine::writeJson(data().talkID) +
            engine::writeJson(data().social_giftreceiver);
        EXPECT_THAT(known, testing::Not(HasSubstr(uid)));
    }

    // These texts resemble colour tags, format slots and caption keys. They must come out letter
    // for letter wherever a player's words are shown.
    const std::string a = "[FF0000]", b = "{2}#ui_me", odd = "[00FF00]{0} #ui_me @{";
    TemporaryFolder deviceOfA, deviceOfB;
};

TEST_F(TwoPlayers, BecomeFriendsChatAndExchangeGifts) {
    turnToB();
    // The public ID is what the other player searches for; the UID is kept only to check that it
    // never turned up there.
    const std::string idOfB = data().myProfile->publicID, uidOfB = data().myProfile->UID;
    tap("Profile");
    tap("About/EditIntroduction");
    write(odd);

    turnToA();
    const std::string uidOfA = data().myProfile->UID;
    tap("Features/Friends");
    searchPlayer("Search", BY_ID, idOfB);
    EXPECT_EQ(shown(row("List", b) + "/Introduction"), odd);
    tap("Buttons/Apply");
    write(odd);

    turnToB();
    EXPECT_TRUE(game->find("Features/Friends/Badge/Dot"));
    tap("Features/Friends");
    // Row 2 is the tab of requests, opened next by its number.
    EXPECT_TRUE(game->find("Row/00002/Badge/Dot"));
    tapTab(2);
    EXPECT_EQ(shown(row("List", a) + "/Message"), odd);
    tap(row("List", a) + "/Buttons/Apply");
    tapTab(0);
    tap("Gifts");
    tap("Buttons/Chat");
    EXPECT_EQ(shown("social_Chat/Head/Caption"), "Chat with " + a);
    tap("Write");
    write(odd);
    // Asked after the request, the gift and the chat, when the client's data about the other
    // player has been filled.
    expectNeverHeardOf(uidOfA);

    turnToA();
    tap("Features/Friends");
    EXPECT_TRUE(game->shows(caption("2_lobby_social_resultTitle_receivedSNSGifts")));
    tap("Foot/OK");
    tap("Gifts");
    // Both marks are due: one for the gift A has just sent, one for the gift B sent in the earlier
    // turn.
    EXPECT_TRUE(game->find("GiftSent") && game->find("GiftReceived"));
    tap("Buttons/Chat");
    EXPECT_THAT(column("social_Chat/List", "Text"), ElementsAre(odd));
    EXPECT_THAT(column("social_Chat/List"), ElementsAre(b));
    expectNeverHeardOf(uidOfB);
}

TEST_F(TwoPlayers, OneFoundsAGuildAndTheOtherComesAndGoes) {
    const std::string guild = "[0000FF]@{";
    turnToA();
    const std::string uidOfA = data().myProfile->UID;
    tap("Navigation/Guild");
    found(guild);
    for (const char* button : {"Buttons/Edit", "Editing/Board"}) tap(button);
    write(odd);
    tap("Buttons/EditOk");

    turnToB();
    const std::string uidOfB = data().myProfile->UID;
    tap("Navigation/Guild");
    EXPECT_EQ(shown(row("List", guild) + "/Leader/Value"), a);
    // Unlike the guild joined at once in the first test, this one waits for its founder, so B gets
    // in only during A's next turn.
    tap(row("List", guild) + "/Buttons/Apply");
    write(odd);

    turnToA();
    EXPECT_TRUE(game->find("Navigation/Guild/Badge/Dot"));
    tap("Navigation/Guild");
    tapTab(REQUESTS);
    EXPECT_EQ(shown(row("Applicants", b) + "/Message"), odd);
    tap("Foot/Agree");
    tick("Applicants", b);
    tap("Foot/MultiOk");
    tapTab(MANAGE);
    tap("Foot/Appoint");
    tap("Rows/002");
    tick("Management/List", b);
    tap("Foot/MultiOk");
    EXPECT_THAT(column("Management/List", "Position"),
                ElementsAre(caption("2_lobby_knight_position_VicePresident")));
    expectNeverHeardOf(uidOfB);

    turnToB();
    tap("Navigation/Guild");
    EXPECT_EQ(shown("Board/Text"), odd);
    tap("Buttons/Donate");
    answer("Yes");
    tap("Foot/OK");
    tapTab(MANAGE);
    // Looks anywhere in the log, because B's own joining and donating have added newer entries.
    EXPECT_THAT(column("Log", "Text"), testing::Contains(a + " founded the guild."));
    expectNeverHeardOf(uidOfA);

    turnToA();
    tap("Navigation/Guild");
    tapTab(MANAGE);
    for (const char* button : {"Foot/Remove", "Foot/SelectAll", "Foot/MultiOk"}) tap(button);
    // The one who acts reads "You"; the log of another member would name the player, as with the
    // founding above.
    EXPECT_EQ(column("Log", "Text").front(), "You removed " + b + " from the guild.");

    turnToB();
    tap("Navigation/Guild");
    EXPECT_TRUE(game->canPress("Found"));
}

TEST_F(Guilds, AMemberWhoWasRemovedMeanwhileLandsAtTheEntrance) {
    startInHub(veteran());
    // The change is made behind the client's back, so it learns of the removal only when it opens
    // the guild.
    changeOnServer([](server::Player& player) { player.userdata.knightUID.clear(); });
    tap("Navigation/Guild");
    EXPECT_TRUE(game->canPress("Found"));
}

TEST_F(Guilds, AMemberWhoIsRemovedInTheHallIsLedOut) {
    startInHub(veteran());
    tap("Navigation/Guild");
    changeOnServer([](server::Player& player) { player.userdata.knightUID.clear(); });
    // The hall is already open with old data; this is the first request that runs into the
    // removal, and its refusal leads the player out.
    tap("Buttons/OpenChat");
    EXPECT_THAT(answer(), HasSubstr(caption("server_notInGuild")));
    EXPECT_TRUE(game->canPress("Found"));
}

TEST_F(Guilds, ADeputyManagesOnlyThoseBelow) {
    startInHub(veteran());
    changeOnServer(
        [](server::Player& player) { player.userdata.knightPosition = KnightPosition::VicePresident; });
    tap("Navigation/Guild");
    game->snapshot("guild-deputy");
    tapTab(MANAGE);
    EXPECT_THAT(column("Management/List"), testing::UnorderedElementsAre("小螢", "Pell"));
    game->snapshot("guild-deputy-management");
    tap("Foot/Appoint");
    game->snapshot("guild-deputy-positions");
    // Row 2 is the deputy's own rank, which a deputy cannot give away; row 3, one rank lower, can
    // be chosen.
    EXPECT_FALSE(game->get("Rows/002").getBelow<UIButton>()->isUsable());
    tap("Rows/003");
    tick("Management/List", "Pell");
    tap("Foot/MultiOk");
    EXPECT_EQ(column("Log", "Text").front(),
              "You appointed Pell: " + caption("2_lobby_knight_position_Member1") + ".");
}
