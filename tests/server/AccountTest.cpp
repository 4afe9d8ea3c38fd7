/*
 * Checks how the server makes, opens, changes and keeps accounts. Most tests send commands as Ada,
 * whose account is uid, and then look at the reply or at the saved player. Where a test needs a
 * special state, arrange changes the stored player first, and passHours moves the time on.
 * Sessions are tested through a Gateway with requests of their own, and the cut-off commit
 * directly on the files of the store.
 */
#include "engine/base/Files.h"
#include "game/net/Wire.h"
#include "game/net/apidata/LocalDataCacheObject.h"
#include "server/rules/Levels.h"
#include "server/web/Gateway.h"
#include "tests/server/ServerTest.h"

namespace server {
namespace {

using AccountTest = ServerTest;

TEST_F(AccountTest, ANewPlayerCanPlayAtOnce) {
    const Player player = saved();
    EXPECT_EQ(levelOf(player), 1);
    EXPECT_EQ(actionPoints(player), mostActionPoints(player));
    EXPECT_TRUE(player.myExpedition.at(0).isStarted);
    // Each place for a member has one for a memory card. Only team 0 begins with somebody, the
    // first of the lobby's display list; the others have an empty first place, not a missing one.
    for (const Team& team : player.team) {
        EXPECT_EQ(team.member.size(), team.memoryCard.size());
        EXPECT_EQ(team.member.at(0), team.id == 0 ? player.userdata.lobbyDisplayList.at(0) : "");
    }
    EXPECT_THAT(send("GetAreaListAndProgress").get<std::vector<int>>("openArea"), testing::Contains(90000));
}

TEST_F(AccountTest, OnlyItsOwnDeviceOpensAnAccount) {
    const auto login = [&](const std::string& seqID, const std::string& device) {
        return sendAs("", "Login",
                      fmt::format("{{'userCache':{{'seqID':'{}','deviceID':'{}'}}}}", seqID, device));
    };
    EXPECT_EQ(login(uid, "Ada").get<UserInfo>("avatarData").name, "Ada");
    EXPECT_EQ(login("", "Ada").get<LocalDataCacheObject>("userDataCache").seqID,
              uid);  // the first reply was lost
    // A known account with the wrong device is refused, not answered with a new account.
    EXPECT_EQ(login(uid, "a stranger's").errorCode(), -3);
    // An ID that looks like a path mustn't be followed as one. It counts as unknown, and the
    // caller gets another account.
    EXPECT_NE(login("../accounts", "new").get<LocalDataCacheObject>("userDataCache").seqID, uid);
    // The list of accounts must not hold the device's ID in plain text.
    EXPECT_THAT(*engine::readText(folder.path / "accounts.json"), testing::Not(testing::HasSubstr("Ada")));
}

TEST_F(AccountTest, WhoeverSignsInOnThePhoneOfABoundAccountStartsAnew) {
    // Device and seqID stay the same in every call, so only the user and isBound can make the
    // difference. The doubled braces are fmt's way to write a single one.
    const auto login = [&](const std::string& user, bool isBound) {
        return sendAs("", "Login",
                      fmt::format("{{'userCache':{{'seqID':'{}','deviceID':'Ada'}},"
                                  "'tavrinParam':{{'user_id':'{}','isBound':{}}}}}",
                                  uid, user, isBound))
            .get<LocalDataCacheObject>("userDataCache")
            .seqID;
    };
    EXPECT_EQ(login("guest", false), uid);
    // This binds the account that the guest has played on. From here on eve can't get it, though
    // her request names its uid, and each of the two comes back to her own.
    EXPECT_EQ(login("ada", true), uid);
    const std::string other = login("eve", true);
    EXPECT_NE(other, uid);
    EXPECT_EQ(login("ada", true), uid);
    EXPECT_EQ(login("eve", true), other);
}

TEST_F(AccountTest, AnAccountDatesFromTheDayOfItsAvatar) {
    // The login comes a day before the avatar. If the account dated from the login, the difference
    // below would be near 0 and not at least 86400 seconds.
    sendAs("", "Login", "{'userCache':{'deviceID':'Cy'}}");
    passHours(24);
    const auto createdAt = [&](const std::string& whose) { return saved(whose).userdata.createdAt; };
    EXPECT_GE((createdAt(newPlayer("Cy")) - createdAt(uid)).totalSeconds(), 24 * 3600);
}

TEST_F(AccountTest, ScenesThatTheStoryHasGainedCountAsSeenBehindThePlayer) {
    arrange([](Call& call) {
        // Writes only the quests themselves. The scenes 20 and 30 are left for the login to add.
        for (const char* quest : {"1", "2", "3", "4", "5"})
            call.player().myQuestProgress["90000"][quest] = {0};
    });
    sendAs("", "Login", fmt::format("{{'userCache':{{'seqID':'{}','deviceID':'Ada'}}}}", uid));
    const QuestProgress progress = saved().myQuestProgress;
    EXPECT_TRUE(IsPassedBattle(progress, 90000, 20) && IsPassedBattle(progress, 90000, 30));
    EXPECT_FALSE(IsPassedBattle(progress, 90000, 40));  // follows quest 5
}

TEST_F(AccountTest, ThereIsRoomForEveryPlayerWithAHeadStart) {
    // Has to be set before the players are made, since each gets the head start at the beginning.
    deployment.headStart = HeadStart{.hasCompany = true};
    std::set<std::string> guilds;
    // The set keeps each guild once, so more than one entry shows that the 30 players weren't all
    // put into the same one.
    for (int i = 0; i < 30; ++i) guilds.insert(saved(newPlayer(std::to_string(i))).userdata.knightUID);
    EXPECT_GT(guilds.size(), 1u);
}

TEST_F(AccountTest, AWorkingCopyChangesOnlyWhatThePlayerChooses) {
    // Values unlike a new player's, so that a field that was kept can be told from one that was
    // reset.
    arrange([](Call& call) {
        call.player().userdata.experience = 50;
        call.player().userdata.profileTagList = {7};
    });
    const auto change = [&](const std::string& more) {
        // Experience is sent along but isn't the player's to choose, so 50 must stay. The tag list
        // isn't sent at all, and that must not empty it.
        return send("ChangeProfile",
                    "{'userdata':{'birthMonth':1,'birthDay':2,'hairID':2,'faceID':3,"
                    "'experience':9999," +
                        more + "},'userdataprivate':null}");
    };
    const auto profile = change("'name':'Bea '").get<UserInfo>("userdata");
    // The space at the end of the name is cut off.
    EXPECT_EQ(profile.name, "Bea");
    EXPECT_EQ(profile.experience, 50);
    EXPECT_EQ(profile.profileTagList, std::vector{7});

    // Besides the plain space these are the ideographic, zero-width, no-break and em spaces and
    // the Hangul filler. All look empty, yet cutting off ASCII spaces alone would let the last
    // three names through.
    for (const char* blank : {"", " ", "\u3000", "\u200B\u00A0\u2003", "\u3164"})
        EXPECT_EQ(change(fmt::format("'name':'{}'", blank)).errorCode(), -110) << blank;
    // One wrong field rejects the whole change: the name Cleo is fine by itself, but Bea stays.
    EXPECT_EQ(change("'name':'Cleo','lobbyDisplayList':['not mine']").result(), "#server_notOwned");
    EXPECT_EQ(saved().userdata.name, "Bea");
}

TEST_F(AccountTest, AnotherBirthdayCostsGemsOnceTheFirstProfileIsDone) {
    const auto gemsAfter = [&](const std::string& command, int birthDay) {
        const Reply reply = send(command, fmt::format("{{'userdata':{{'name':'Ada','birthMonth':1,"
                                                      "'birthDay':{},'hairID':1,'faceID':1}},"
                                                      "'userdataprivate':{{'eventName':'Ada'}}}}",
                                                      birthDay));
        // Items come with the reply only if the command changed them, here for the one birthday
        // that costs gems.
        EXPECT_EQ(reply.has("item"), birthDay == 3);
        return amount(gems);
    };
    // The first profile sets the 2nd for free, and sending the same day again costs nothing. The
    // move to the 3rd takes 100 of the 1500 gems.
    EXPECT_EQ(gemsAfter("ChangeProfileFirst", 2), 1500);
    EXPECT_EQ(gemsAfter("ChangeProfile", 2), 1500);
    EXPECT_EQ(gemsAfter("ChangeProfile", 3), 1400);
}

TEST_F(AccountTest, ANoticeIsRepeatedUntilItIsConfirmed) {
    // The notice gets a known stamp, by which it can be confirmed below.
    arrange([](Call& call) { call.player().notices.at(0).stamp = 5; });  // every new player is welcomed
    EXPECT_TRUE(send("GetUserData").has("Notify"));
    // The notice comes with the reply to whatever command is sent, not only with the player's
    // data.
    EXPECT_TRUE(send("SetFlag", "{'flag':'A'}").has("Notify"));
    EXPECT_FALSE(send("SetNotifyFinish", "{'notify':{'stamp':5}}").has("Notify"));
}

TEST_F(AccountTest, ALoginOrATransferOustsOlderSessions) {
    Gateway gateway(deployment);
    // Goes through the gateway with a session of the caller's choice, so that an older and a newer
    // one can be used side by side.
    const auto post = [&](const std::string& command, const std::string& params,
                          const Wire::RESTResponse::Result& session) {
        const std::string body = Wire::WriteRequest(params, session.sessionID, session.sessionKey);
        return *Wire::ReadEnvelope(gateway.answer(gateway.read(command, body)));
    };
    const auto newSession = [&] {
        return *Wire::ReadResult("CreateSession", post("CreateSession", "{'UID':'" + uid + "'}", {}).result,
                                 "");
    };
    // Both belong to the same account. A second session alone doesn't end the first, as the next
    // check shows; the Login does.
    const auto older = newSession(), newer = newSession();
    EXPECT_EQ(post("GetUserData", "{}", older).error, std::nullopt);
    post("Login", "{'userCache':{'deviceID':'Ada'}}", newer);
    EXPECT_EQ(post("GetUserData", "{}", older).error, "800");
    EXPECT_EQ(post("GetUserData", "{}", newer).error, std::nullopt);
    // An ousted session gets 800, one that never existed 401. Nor does a UID in the parameters
    // replace a session.
    EXPECT_EQ(post("GetUserData", "{}", {"", "unknown", "key"}).error, "401");
    EXPECT_EQ(post("GetUserData", "{'UID':'" + uid + "'}", {}).error, "401");

    // The same text serves both commands: the first sets the password for the ID, the second uses
    // the two from a new device and without a session.
    const std::string transfer = fmt::format("{{'transferID':'{}','password':'lantern7','deviceID':'new'}}",
                                             send("GetTransferID").get<std::string>("transferID"));
    send("SetTransferPassword", transfer);
    post("UseTransferID", transfer, {});
    EXPECT_EQ(post("GetUserData", "{}", newer).error, "800");
}

// Ada's chests cost 200 of her 1500 gems.
TEST_F(AccountTest, ACommandIsWorkedOnceHoweverLateItIsSentAgain) {
    const auto buy = [&](int token) {
        return send("BuyGoods", fmt::format("{{'shopID':1,'id':22,'quantity':1,'token':{}}}", token));
    };
    const Reply first = buy(1);
    // Nineteen other commands and a second purchase come between the first one and its repetition,
    // and then nine hours.
    for (int token = 2; token <= 20; ++token)
        send("SetFlag", fmt::format("{{'flag':'seen{0}','token':{0}}}", token));
    buy(21);
    passHours(9);
    const Reply again = buy(1);
    // Two purchases were paid, with tokens 1 and 21: 1500 - 2 * 200 = 1100. The repeated token 1
    // cost nothing.
    EXPECT_EQ(amount(gems), 1100);
    // The rewards are those of the first reply, but the items are the present ones, or the client
    // would fall back to an old amount.
    EXPECT_EQ(again.members.at("rewardList"), first.members.at("rewardList"));
    EXPECT_EQ(again.members.at("item"), toJson(saved().item));  // not what she had then

    sendAs("", "Login", "{'userCache':{'deviceID':'Ada'}}");  // whose client counts anew
    // After the login token 1 is a new command, so this purchase is paid too: 1100 - 200 = 900.
    buy(1);
    EXPECT_EQ(amount(gems), 900);
}

TEST_F(AccountTest, ACommitThatWasCutOffIsFinished) {
    // The journal names two files to write, and only a.json is there, as if the writing had
    // stopped between them. Opening the store must write b, bear that a is done already, and then
    // remove the journal.
    engine::writeFile(folder.path / "journal.json", R"({"a":"1","b":"2"})");
    engine::writeFile(folder.path / "a.json", "1");
    EXPECT_EQ(Store(folder.path).open<int>("b"), 2);
    EXPECT_FALSE(exists(folder.path / "journal.json"));
}

}  // namespace
}  // namespace server
