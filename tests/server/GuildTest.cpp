/*
 * Plays the guild commands as a client would and checks both the replies and the players' files.
 * Each test starts from a fresh fixture in which Ada already presides over a guild with the id k3,
 * so founding has been paid for before a test body runs. ask() acts for Ada unless a sender is
 * given; tab(), names() and players() then pick lists out of a reply, while positionOf() reads
 * what was saved. The steps within a test build on one another, so their order matters.
 */
#include "server/rules/Guilds.h"
#include "tests/server/Company.h"

namespace server {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Ada has founded "Moths", whose officers choose among the applicants. "k1" and "k2" are the residents'.
struct GuildTest : Company {
    // Mode 1 leaves applications waiting for an officer; mode 0, to which a later test switches,
    // admits at once. A refusal comes back in the reply, so the caller has to look at result().
    Reply found(const std::string& founder, const std::string& name) {
        return ask(
            founder, "CreateKnight",
            "{'name':'" + name +
                "','recruitment':{'mode':1},'flag':{'iconID':1,'backgroundID':1},'bulletinBoard':'ours'}");
    }
    Reply apply(const std::string& who) {
        return ask(who, "SendKnightApply", "{'knightUID':'k3','applyMsg':'me'}");
    }
    // Both applications are answered by one command. A failed ASSERT_EQ leaves only this helper
    // and not the test that called it, so later failures in such a test may stem from here.
    void admitBoth() {
        apply(bea);
        apply(cy);
        ASSERT_EQ(ask("ReplyApplyOfKnight", "{'senderUIDs':[<Bea>,<Cy>],'agree':true}").result(), "");
    }
    // The lists of guilds share one dictionary in the reply and differ by key: "search" reads
    // tab_knight_search.
    static std::vector<KnightInfo> tab(const Reply& reply, const std::string& name) {
        return entry<std::vector<KnightInfo>>(reply, "knightFreeList", "tab_knight_" + name);
    }
    KnightPosition positionOf(const std::string& who) { return saved(who).userdata.knightPosition; }

    // Members are initialised in the order of their declaration, so the gold is read before the
    // next line founds the guild. Swapped, goldBefore would already lack the 15000.
    const int goldBefore = amount(gold);
    // A copy from the reply to the founding, which does not follow later changes. Tests that need
    // the current state ask again.
    const KnightInfo moths = found(uid, "Moths").get<KnightInfo>("myKnightInfo");
};

// Names are compared without regard to case, so "moths" collides with "Moths". Bea, refused twice,
// then looks at the lists as an outsider.
TEST_F(GuildTest, FoundingTakesGoldAndAFreeName) {
    EXPECT_EQ(amount(gold), goldBefore - 15000);
    EXPECT_EQ(moths.presidentName, "Ada");
    EXPECT_EQ(moths.level(), 1);
    EXPECT_EQ(found(uid, "Bats").result(), "#server_alreadyInGuild");
    EXPECT_EQ(found(bea, "moths").result(), "#server_guildNameTaken");
    EXPECT_EQ(found(bea, " ").result(), "#server_nameRefused");

    EXPECT_EQ(tab(ask(bea, "GetRecommandOfKnightList", "{}"), "recommand").size(), 3u);
    // From here on this variable hides the helper of the same name. With an empty name the search
    // has only mode and policy to go by, and of the three guilds just Moths passes.
    const std::vector<KnightInfo> found =
        tab(ask(bea, "SearchKnight", "{'name':'','mode':1,'policy':0}"), "search");
    ASSERT_EQ(found.size(), 1u);
    EXPECT_EQ(found[0].name, "Moths");
    // The guild was founded with the bulletin "ours", which an outsider does not get to see.
    EXPECT_EQ(found[0].bulletinBoard, "");
}

TEST_F(GuildTest, ResidentsInviteANewcomerAndApplyToHerGuild) {
    const std::string dee = newPlayer("Dee");
    EXPECT_EQ(tab(ask(dee, "GetInvitationOfKnightList", "{}"), "invite").at(0).name, "Cloud Walk");
    // Only the first element spells out std::pair; the braces of the second are converted to the
    // type deduced from it.
    for (const auto& [language, greeting] :
         {std::pair("en", "Tell us a little about yourself."), {"tw", "請簡單介紹自己。"}}) {
        const std::string request = fmt::format("{{'system_language':'{}'}}", language);
        EXPECT_EQ(tab(ask(dee, "GetInvitationOfKnightList", request), "invite").at(0).recruitment.message,
                  greeting);
    }
    // Without 'agree':true the answer declines, and the invitation goes. Having joined nothing,
    // Dee can found her own guild next.
    EXPECT_THAT(tab(ask(dee, "ReplyInvitationOfKnight", "{'knightUID':'k2'}"), "invite"), IsEmpty());
    found(dee, "Bats");
    EXPECT_THAT(names(ask(dee, "GetMyKnightInfo", "{}"), "tab_knight_applies"), ElementsAre("阿嵐"));
}

// Both requests go from Bea to Ada. Were the message kept once per sender, the later "friends?"
// would turn up in the guild's list as well.
TEST_F(GuildTest, EachRequestOfOnePlayerShowsItsOwnMessage) {
    apply(bea);
    ask(bea, "AddFriend", "{'targetUID':<Ada>,'applyMsg':'friends?'}");
    EXPECT_EQ(players(ask("GetMyKnightInfo"), "tab_knight_applies").at(0).applyMsg, "me");
    EXPECT_EQ(players(ask("GetFriendList", "{'type':['confirmlist']}"), "confirmlist").at(0).applyMsg,
              "friends?");
}

TEST_F(GuildTest, JoiningOneGuildEndsApplicationsToOthers) {
    EXPECT_EQ(tab(apply(bea), "apply").size(), 1u);
    EXPECT_EQ(players(ask("GetKnightApplyAndInvitationOfPlayers"), "tab_knight_applies").at(0).applyMsg,
              "me");
    // k1 admits at once, as its name is already in this reply. Joining has to withdraw the
    // application to k3, or Ada's answer below could pull Bea into a second guild.
    EXPECT_EQ(ask(bea, "SendKnightApply", "{'knightUID':'k1'}").get<UserInfo>("userdata").knightName,
              "Harbour Glow");
    EXPECT_EQ(ask("ReplyApplyOfKnight", "{'senderUIDs':[<Bea>],'agree':true}").result(),
              "#server_requestGone");

    apply(cy);
    // Cy stays without a guild, so the refusal below is due to the closed recruitment and not to a
    // membership.
    EXPECT_THAT(tab(ask(cy, "CancelKnightApply", "{'knightUID':'k3'}"), "apply"), IsEmpty());
    ask("ChangeRecruitmentOfKnight", "{'recruitment':{'isOpening':false}}");
    EXPECT_EQ(apply(cy).result(), "#server_guildClosed");
}

TEST_F(GuildTest, OnlyAStandingInvitationCanBeAccepted) {
    const auto accept = [&](const std::string& who) {
        return ask(who, "ReplyInvitationOfKnight", "{'knightUID':'k3','agree':true}").result();
    };
    ask("SendKnightInvitation", "{'inviteeUID':<Bea>}");
    ask("SendKnightInvitation", "{'inviteeUID':<Cy>}");
    // The reply lists the invitations that still stand.
    EXPECT_THAT(names(ask("CancelKnightInvitation", "{'inviteeUIDs':[<Cy>]}"), "knight_invitations"),
                ElementsAre("Bea"));
    EXPECT_EQ(tab(ask(bea, "GetInvitationOfKnightList", "{}"), "invite").size(), 1u);
    EXPECT_EQ(accept(cy), "#server_requestGone");
    EXPECT_EQ(accept(bea), "");
    EXPECT_THAT(names(ask("GetMyKnightInfo"), "tab_knight_members"), ElementsAre("Ada", "Bea"));
}

// A guild of this level holds ten. Bea and Cy apply while officers still choose, so they go on
// waiting when mode 0 lets eight newcomers straight in. Ada and the eight make nine, Bea takes the
// tenth place and Cy finds none.
TEST_F(GuildTest, AGuildAdmitsApplicantsUntilItIsFull) {
    apply(bea);
    apply(cy);
    ask("ChangeRecruitmentOfKnight", "{'recruitment':{'mode':0}}");
    for (int i = 1; i < 9; ++i)
        EXPECT_EQ(sendAs(newPlayer(std::to_string(i)), "SendKnightApply", "{'knightUID':'k3'}").result(), "");
    const std::string admitBoth = "{'senderUIDs':[<Bea>,<Cy>],'agree':true}";
    // Running out of room midway does not refuse the whole command: Bea, named first, gets in and
    // Cy stays among the applicants. When Cy alone is named, the full guild becomes the result.
    EXPECT_THAT(names(ask("ReplyApplyOfKnight", admitBoth), "tab_knight_applies"), ElementsAre("Cy"));
    EXPECT_EQ(ask("ReplyApplyOfKnight", "{'senderUIDs':[<Cy>],'agree':true}").result(), "#server_guildFull");
    EXPECT_EQ(sendAs(newPlayer("10"), "SendKnightApply", "{'knightUID':'k3'}").result(), "#server_guildFull");
}

// Cy, who has withdrawn, comes first in each list of ids, so a loop that stopped at the first
// missing player would never reach Bea.
TEST_F(GuildTest, WhoHasGoneMeanwhileStopsNobodyElse) {
    apply(bea);
    apply(cy);
    ask(cy, "CancelKnightApply", "{'knightUID':'k3'}");
    const auto members = [&](const std::string& command, const std::string& params) {
        return names(ask(command, params), "tab_knight_members");
    };
    EXPECT_THAT(members("ReplyApplyOfKnight", "{'senderUIDs':[<Cy>,<Bea>],'agree':true}"),
                ElementsAre("Ada", "Bea"));
    EXPECT_THAT(members("ChangePositionOfKnight", "{'changedUIDs':[<Cy>,<Bea>],'knightPosition':3}"),
                ElementsAre("Ada", "Bea"));
    EXPECT_EQ(positionOf(bea), KnightPosition::Member1);
    EXPECT_THAT(members("KickOutFromKnight", "{'kickedUIDs':[<Cy>,<Bea>]}"), ElementsAre("Ada"));
    // The commands above named Cy too, and none may write a position into the file of a player
    // outside the guild.
    EXPECT_EQ(positionOf(cy), KnightPosition::Undefined);
}

TEST_F(GuildTest, ABulletinHasNoLineBreaksInAnyLanguage) {
    EXPECT_EQ(ask("ChangeRecruitmentOfKnight", R"({'bulletinBoard':'a\nb'})").result(), "#server_badRequest");
    const Reply reply = ask("ChangeRecruitmentOfKnight", R"({'bulletinBoard':'@{"en":"a\\nb"}'})");
    EXPECT_EQ(reply.get<KnightInfo>("myKnightInfo").bulletinBoard, R"(@{"en":"a\nb"})");
}

// Which makes clients close it.
TEST_F(GuildTest, ARefusalSaysThatTheScreenIsOutOfDate) {
    // Each row assumes something that does not hold: Bea is in no guild and has no invitation from
    // k3, and there is no guild k9.
    const std::pair<std::string, std::string> ofBea[] = {
        {"DonateKnight", "{}"},
        {"LeaveKnight", "{}"},
        {"SendKnightInvitation", "{'inviteeUID':<Cy>}"},
        {"UpdateChat", "{'chatType':'knight','target':'k3','msg':'still here?'}"},
        {"ReplyInvitationOfKnight", "{'knightUID':'k3','agree':true}"},
        {"SendKnightApply", "{'knightUID':'k9'}"}};
    for (const auto& [command, params] : ofBea)
        EXPECT_EQ(ask(bea, command, params).errorCode(), -2) << command;
    EXPECT_EQ(ask("ReplyApplyOfKnight", "{'senderUIDs':[<Cy>],'agree':true}").errorCode(), -2);
    EXPECT_EQ(found(bea, "moths").errorCode(), -1) << "that is no fault of the screen";
}

TEST_F(GuildTest, RightsGoByTheSendersPositionWhateverIsClaimed) {
    admitBoth();
    ask("ChangePositionOfKnight", "{'changedUIDs':[<Bea>],'knightPosition':2}");
    // The rows run in order on one guild. The one that succeeds, Bea removing Cy, has to be last
    // because earlier rows need Cy as a member. In the first row the claimed inviterUID is Ada's,
    // yet the position of Cy, who sends it, decides.
    const struct {
        std::string sender, command, params, result;
    } cases[] = {
        {cy, "SendKnightInvitation", "{'inviterUID':'" + uid + "','inviteeUID':<Wynn>}", "#server_noRight"},
        {cy, "ChangeRecruitmentOfKnight", "{'bulletinBoard':''}", "#server_noRight"},
        {cy, "ReplyApplyOfKnight", "{'senderUIDs':[<Wynn>]}", "#server_noRight"},
        {bea, "KickOutFromKnight", "{'kickedUIDs':[<Ada>]}", "#server_noRight"},
        {bea, "ChangePositionOfKnight", "{'changedUIDs':[<Cy>],'knightPosition':2}", "#server_noRight"},
        {bea, "ChangeKnightSkill", "{'skillID':82001}", "#server_noRight"},
        {uid, "KickOutFromKnight", "{'kickedUIDs':[<Pell>],'knightUID':'k1'}", "#server_notInGuild"},
        {uid, "KickOutFromKnight", "{'kickedUIDs':[<Pell>],'knightUID':'k3'}", "#server_notAMember"},
        {uid, "ChangePositionOfKnight", "{'changedUIDs':[<Cy>],'knightPosition':9}", "#server_noRight"},
        {uid, "ChangePositionOfKnight", "{'changedUIDs':[<Bea>,<Cy>],'knightPosition':1}",
         "#server_badRequest"},
        {bea, "KickOutFromKnight", "{'kickedUIDs':[<Cy>]}", ""}};
    for (const auto& [sender, command, params, result] : cases)
        EXPECT_EQ(ask(sender, command, params).result(), result) << command << params;

    const Reply afterwards = ask(cy, "GetMyKnightInfo", "{'knightUID':'k3'}");
    EXPECT_EQ(afterwards.get<UserInfo>("userdata").knightUID, "");
    EXPECT_FALSE(afterwards.has("myKnightInfo"));
}

TEST_F(GuildTest, AGuildHasOnePresidentUntilTheLastMemberLeaves) {
    admitBoth();
    // Position 1 hands the presidency over, and the same command makes Ada vice president. When Cy
    // leaves, it returns to Ada and not to Bea.
    ask("ChangePositionOfKnight", "{'changedUIDs':[<Cy>],'knightPosition':1}");
    EXPECT_EQ(positionOf(uid), KnightPosition::VicePresident);
    ask(cy, "LeaveKnight", "{}");
    EXPECT_EQ(positionOf(uid), KnightPosition::President);

    Names actions;
    for (const auto& line : ask("GetActionLogOfKnight").get<std::vector<KnightActionLog>>("knightActionLog"))
        actions.push_back(line.actionType);
    EXPECT_THAT(actions, ElementsAre("create", "join", "join", "position", "position", "leave"));

    ask("LeaveKnight");
    ask(bea, "LeaveKnight", "{}");
    EXPECT_EQ(apply(cy).result(), "#server_unknownGuild");
}

TEST_F(GuildTest, TheFirstDonationOfADayIsFree) {
    // Five donations fit into a day: the first is free and the next four cost 100 gems together.
    // The refused sixth earns nothing, so the 60 points below are six accepted ones at 10 each.
    const int before = amount(gems);
    EXPECT_EQ(ask("DonateKnight").get<KnightInfo>("myKnightInfo").GetContribution(), 10);
    EXPECT_EQ(amount(gems), before);
    for (int i = 0; i < 4; ++i) ask("DonateKnight");
    EXPECT_EQ(amount(gems), before - 100);
    EXPECT_EQ(ask("DonateKnight").result(), "#server_limitReached");
    passHours(24);
    const auto profile = ask("DonateKnight").get<UserInfo>("userdata");
    EXPECT_EQ(profile.knightContribution, 60);
    // One of the new day's five is used, which leaves 4.
    EXPECT_EQ(profile.GetPoint("sp_knightcontribute"), 4);
}

// Moths is at level 1 and so can pay for one skill, which the first 82001 uses up.
TEST_F(GuildTest, EachLevelOfTheGuildPaysForOneOfASkill) {
    const auto learn = [&](int id) {
        return ask("ChangeKnightSkill", fmt::format("{{'skillID':{}}}", id)).result();
    };
    EXPECT_EQ(learn(80001), "#server_unknownThing");
    EXPECT_EQ(learn(82001), "");
    EXPECT_EQ(learn(82001), "#server_notEnoughPoints");
    const int before = amount(gems);
    // This change type clears the skills for 200 gems, so the id names none of them.
    ask("ChangeKnightSkill", "{'changeType':1,'skillID':-1}");
    EXPECT_EQ(amount(gems), before - 200);
    EXPECT_THAT(
        ask("GetUserData", "{'collectionList':['KnightData']}").get<KnightInfo>("myKnightInfo").knightSkills,
        IsEmpty());
}

}  // namespace
}  // namespace server
