/*
 * Several players talk to one server here through commands about friends, gifts, borrowed cards,
 * profiles and chat, and the replies are compared with what each of them should see. A test
 * usually builds a relation first, since gifts, loans and private messages depend on it, and then
 * asks the same thing from both sides. Names in angle brackets within the parameters stand for
 * players, and a request without a sender comes from Ada. The accounts and the clock last through
 * a test, so an earlier request decides how a later one is answered.
 */
#include "game/net/apidata/ChatLog.h"
#include "tests/server/Company.h"

namespace server {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct FriendsTest : Company {
    // The order matters: Bea can only confirm a request that is already waiting, otherwise the
    // answer is #server_requestGone. The replies are not checked here, so a failure shows up in
    // the expectations of the calling test.
    void befriendBea() {
        ask("AddFriend", "{'targetUID':<Bea>}");
        ask(bea, "AddFriend", "{'targetUID':<Ada>,'type':'confirmlist'}");
    }
    // Asks for the four lists at once, so that one reply serves for looking into whichever is
    // wanted. It is more than a look: gifts that wait for the sender are opened by it, as the test
    // of the daily gift shows.
    Reply lists(const std::string& sender) {
        return ask(sender, "GetFriendList", "{'type':['mylist','applylist','confirmlist','recommandlist']}");
    }
    // Keeps the order of the reply, on which the ElementsAre checks rely.
    static Names texts(const Reply& reply) {
        Names lines;
        for (const ChatLog& line : reply.get<std::vector<ChatLog>>("chatList")) lines.push_back(line.msg);
        return lines;
    }
};

TEST_F(FriendsTest, AFriendshipNeedsBothAndEndsForBoth) {
    // Asking oneself is answered like asking somebody who does not exist.
    EXPECT_EQ(ask("AddFriend", "{'targetUID':<Ada>}").result(), "#server_unknownPlayer");
    // With the type confirmlist the command accepts a request, and Bea has made none yet.
    EXPECT_EQ(ask("AddFriend", "{'targetUID':<Bea>,'type':'confirmlist'}").result(), "#server_requestGone");
    EXPECT_THAT(names(ask("AddFriend", "{'targetUID':<Bea>,'applyMsg':'hi'}"), "applylist"),
                ElementsAre("Bea"));
    EXPECT_EQ(ask("AddFriend", "{'targetUID':<Bea>}").result(), "#server_alreadyAsked");
    EXPECT_EQ(players(lists(bea), "confirmlist").at(0).applyMsg, "hi");

    // Bea sends a plain request without a type. Since Ada's is already waiting, the two meet and
    // the friendship exists at once, without a confirmation.
    EXPECT_THAT(names(ask(bea, "AddFriend", "{'targetUID':<Ada>}"), "mylist"), ElementsAre("Ada"));
    EXPECT_THAT(names(lists(uid), "applylist"), IsEmpty());
    // The request was used up by the friendship, so withdrawing it must fail and must leave the
    // friendship alone, which the next line checks.
    EXPECT_NE(ask("DeleteFriend", "{'targetUID':<Bea>,'type':'applylist'}").result(), "");
    EXPECT_THAT(names(ask("GetUserData", "{'collectionList':['Support']}"), "mylist"), ElementsAre("Bea"));

    // One side is enough to end it, so the result is read from Bea's side.
    ask("DeleteFriend", "{'targetUID':<Bea>,'type':'mylist'}");
    EXPECT_THAT(names(lists(bea), "mylist"), IsEmpty());
}

TEST_F(FriendsTest, PlayersAreFoundByAPartOfTheNameOrByThePublicID) {
    const auto search = [&](const std::string& text) {
        return names(ask("SearchFriend", "{'searchContent':'" + text + "'}"), "searchlist");
    };
    // Case does not count and the text may stand anywhere in the name: BE begins Bea and lies in
    // the middle of Maribel. The order of the hits is left open.
    EXPECT_THAT(search("BE"), testing::UnorderedElementsAre("Bea", "Maribel"));
    EXPECT_THAT(search("#" + saved(cy).userdata.publicID), ElementsAre("Cy"));
    // An empty text is part of every name, but must not list everybody. A # without an ID finds
    // nobody either, and a player does not find herself.
    for (const char* nobody : {"", "#", "Ada"}) EXPECT_THAT(search(nobody), IsEmpty());
}

TEST_F(FriendsTest, NoReplyTellsTheUserIDOfAnother) {
    befriendBea();
    // The gift and the message put Bea into more of Ada's data, so that the replies below have
    // something to give away.
    ask(bea, "SendFriendsGift", "{'targetUIDs':[<Ada>]}");
    ask(bea, "UpdateChat", "{'chatType':'personal','target':<Ada>,'msg':'hi'}");
    const std::pair<const char*, const char*> requests[] = {
        {"GetFriendList", "{'type':['mylist','recommandlist']}"},
        {"UpdateChat", "{'chatType':'personal','target':<Bea>,'msg':'ho'}"},
        {"SendKnightApply", "{'knightUID':'k1'}"},
        {"GetMyKnightInfo", "{}"},
        {"GetPVPInfo", "{'type':'playercpu'}"},
        {"GetRankingList", "{'type':'playercpu','id':3,'isPlayer':true}"}};
    for (const auto& [command, params] : requests) {
        const Reply reply = ask(command, params);
        // A refused command would hardly mention other players and would pass the search below for
        // nothing, so success comes first.
        EXPECT_EQ(reply.result(), "") << command;
        arrange([&](Call& call) {
            // The whole reply is searched as text, which also finds an ID in a nested member or in
            // a key. Only the asking player's own may occur.
            const std::string text = engine::writeJson(reply.members);
            for (const Player* other : everybody(call))
                EXPECT_TRUE(other->uid() == uid || text.find(other->uid()) == std::string::npos) << command;
        });
    }
}

TEST_F(FriendsTest, EachFriendGetsOneGiftADayAndOpensItOnce) {
    befriendBea();
    // Ada is named twice on purpose: the repetition within one request must not run into the daily
    // limit.
    const auto give = [&] { return ask(bea, "SendFriendsGift", "{'targetUIDs':[<Ada>,<Ada>]}").result(); };
    EXPECT_EQ(ask("SendFriendsGift", "{'targetUIDs':[<Cy>]}").result(), "#server_notAFriend");
    EXPECT_EQ(give(), "");
    EXPECT_EQ(give(), "#server_limitReached");
    passHours(24);
    EXPECT_EQ(give(), "");

    const int before = amount(gold);
    // The first look opens what Bea has sent on both days and names her once. The second finds no
    // reward left, so the 400 gold are added a single time.
    EXPECT_EQ(lists(uid).get<Names>("social_giftreceiver").size(), 1u);
    EXPECT_THAT(lists(uid).get<std::vector<Stuff>>("rewardList"), IsEmpty());
    EXPECT_EQ(amount(gold), before + 400);
}

TEST_F(FriendsTest, GiftsForAllReachThoseWhoAreStillFriends) {
    befriendBea();
    // Those who are no friends are passed over as long as one friend remains among the targets.
    // Bea alone counts, hence one entry. With nobody left, the request fails.
    const Reply reply = ask("SendFriendsGift", "{'targetUIDs':['p0',<Cy>,<Bea>]}");
    EXPECT_EQ(reply.result(), "");
    EXPECT_EQ(reply.get<Names>("social_giftsender").size(), 1u);
    EXPECT_EQ(ask("SendFriendsGift", "{'targetUIDs':[<Cy>]}").errorCode(), -2) << "the list is out of date";
}

TEST_F(FriendsTest, AResidentAgreesAtOnceAndLendsACardThatThenRests) {
    const auto enter = [&] {
        return ask("EnterBattle", "{'areaID':90000,'questID':1,'supporterUID':<Pell>}");
    };
    EXPECT_EQ(enter().result(), "#server_notAFriend");
    // A resident needs no confirmation: the reply to the request already has Pell among the
    // friends.
    const PlayerData pell = players(ask("AddFriend", "{'targetUID':<Pell>}"), "mylist").at(0);
    // The card shown first is the one that her profile names for normal battles, which is the card
    // lent in EnterBattle.
    EXPECT_EQ(pell.cards.at(0)->assetID, pell.profile->reference.at("represents_battle_normal"));
    EXPECT_EQ(pell.cards.at(0)->GetLevel(), 12);
    EXPECT_GT(pell.profile->totalCardBp, 0);

    EXPECT_EQ(enter().result(), "");
    // The list of what has changed must name Support, because the state of the lent card is now a
    // different one.
    EXPECT_THAT(ask("ExitBattle", "{'areaID':90000,'questID':1,'result':2}").get<Names>("updateList"),
                testing::Contains("Support"));
    EXPECT_TRUE(players(lists(uid), "mylist").at(0).IsCDing(SupportTime::represents_battle_normal));
    EXPECT_EQ(enter().result(), "#server_supporterRests");
    // One hour is enough for the rest to be over.
    passHours(1);
    EXPECT_EQ(enter().result(), "");
}

TEST_F(FriendsTest, ANewcomerIsAskedOnceAndWaitsInVainForTheSilentResident) {
    const std::string dee = newPlayer("Dee");
    // Dee has done nothing yet: Fenn's request is there when a new player first looks at the
    // lists.
    const PlayerData fenn = players(lists(dee), "confirmlist").at(0);
    EXPECT_THAT(fenn.applyMsg, testing::HasSubstr("friends"));
    ask(dee, "AddFriend", "{'targetUID':<Fenn>,'type':'confirmlist'}");
    ask(dee, "AddFriend", "{'targetUID':<Juniper>}");

    const Reply later = lists(dee);
    // Looking again must not bring a second request from Fenn, while Juniper's answer is still
    // outstanding.
    EXPECT_THAT(names(later, "confirmlist"), IsEmpty());
    EXPECT_THAT(names(later, "applylist"), ElementsAre("Juniper"));
    // The attribute counts friends and is kept on both sides: it is 1 for Fenn here, and falls to
    // 0 for Dee once she ends the friendship.
    EXPECT_EQ(players(later, "mylist").at(0).profile->GetAttribute("friend"), 1);
    ask(dee, "DeleteFriend", "{'targetUID':<Fenn>,'type':'mylist'}");
    EXPECT_EQ(saved(dee).userdata.GetAttribute("friend"), 0);
}

TEST_F(FriendsTest, AProfileShowsOnlyWhatIsMeantForIt) {
    // The title must be owned for the first case to pass. The others change one thing at a time: a
    // title that is not acceptable, a repeated tag, a fourth tag, an unknown tag, a foreign
    // reference and a line break.
    give({{10090, 1}});
    const std::pair<std::string, const char*> cases[] = {{"'titleID':10090,'profileTagList':[1,2,3]", ""},
                                                         {"'titleID':10003", "#server_badRequest"},
                                                         {"'profileTagList':[1,1]", "#server_badRequest"},
                                                         {"'profileTagList':[1,2,3,4]", "#server_badRequest"},
                                                         {"'profileTagList':[51]", "#server_badRequest"},
                                                         {"'reference':{'mine':''}", "#server_badRequest"},
                                                         {"'introduction':'a\\nb'", "#server_badRequest"}};
    for (const auto& [members, result] : cases)
        EXPECT_EQ(send("ChangeProfile",
                       "{'userdata':{'name':'Ada','birthMonth':1,'birthDay':2,'hairID':1,'faceID':1," +
                           members + "}}")
                      .result(),
                  result)
            << members;
}

TEST_F(FriendsTest, TheChatGivesWhatIsNewOrAll) {
    for (const std::string text : {"one", "\u3000", "two"})  // after four lines of the residents
        ask(bea, "UpdateChat", "{'chatType':'global','msg':'" + text + "'}");
    const Reply news = ask("UpdateChat", "{'chatType':'global','tag':'update','talkID':5}");
    EXPECT_THAT(texts(news), ElementsAre("two"));
    EXPECT_EQ(entry<int>(news, "talkID", "global"), 6);
    // The UID of a line is the key under which chatProfile holds its writer.
    const std::string writer = news.get<std::vector<ChatLog>>("chatList").at(0).UID;
    EXPECT_EQ(entry<PlayerData>(news, "chatProfile", writer).profile->name, "Bea");
    // With the tag all the talkID is ignored: 4 + 2 lines come back although 6 is the newest.
    EXPECT_THAT(texts(ask("UpdateChat", "{'chatType':'global','tag':'all','talkID':6}")),
                testing::AllOf(testing::SizeIs(6), testing::IsSupersetOf({"one", "two"})));
}

TEST_F(FriendsTest, NobodyPushesAllOthersOutOfAChat) {
    ask("UpdateChat", "{'chatType':'global','msg':'hello'}");
    // 61 lines are more than the 50 that are kept. Dropping simply the oldest would lose Ada's,
    // which came first, so the lines of the busiest writer have to give way.
    for (int i = 0; i < 60; ++i) ask(bea, "UpdateChat", "{'chatType':'global','msg':'buy!'}");
    EXPECT_THAT(texts(ask("UpdateChat", "{'chatType':'global','tag':'all'}")),
                testing::AllOf(testing::SizeIs(50), testing::Contains("hello")));
}

TEST_F(FriendsTest, ConversationsAreForThoseWhoBelongToThem) {
    befriendBea();
    ask("UpdateChat", "{'chatType':'personal','target':<Bea>,'msg':'psst'}");
    EXPECT_THAT(texts(ask(bea, "UpdateChat", "{'chatType':'personal','target':<Ada>}")), ElementsAre("psst"));
    // A conversation belongs to a pair: Cy and Bea have their own, which is empty, and the words
    // between Ada and Bea do not appear in it.
    EXPECT_THAT(texts(ask(cy, "UpdateChat", "{'chatType':'personal','target':<Bea>}")), IsEmpty());

    // Besides the one good message these are a stranger, a guild without membership, a target that
    // is no card, a channel closed to players, a text of 101 letters and one with a line break.
    const std::pair<std::string, const char*> cases[] = {
        {"{'chatType':'card','target':'21001','msg':'nice'}", ""},
        {"{'chatType':'personal','target':<Cy>,'msg':'hi'}", "#server_notAFriend"},
        {"{'chatType':'knight','target':'k1'}", "#server_notInGuild"},
        {"{'chatType':'card','target':'../accounts'}", "#server_unknownThing"},
        {"{'chatType':'system','msg':'hi'}", "#server_badRequest"},
        {"{'chatType':'global','msg':'" + std::string(101, 'a') + "'}", "#server_textTooLong"},
        {"{'chatType':'global','msg':'a\\nb'}", "#server_badRequest"}};
    for (const auto& [params, result] : cases)
        EXPECT_EQ(ask("UpdateChat", params).result(), result) << params;
}

}  // namespace
}  // namespace server
