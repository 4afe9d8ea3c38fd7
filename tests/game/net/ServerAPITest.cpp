/*
 * Sends commands to the scripted server and checks their parameters, the rules for sending them at
 * the same time, and what follows a failure. The catalogue tests send one command after the other
 * and compare each post with a short text, waiting for the outcome before the next. The command
 * tests overlap requests to probe the gate that admits one gated command at a time, the locks by
 * name and the queue of flags. The fetch tests count failures, pauses and dialogs. Battle data
 * lives in static fields and is cleared at the end of its test.
 */
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/GZip.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/Castle.h"
#include "game/masterdata/records/Team.h"
#include "game/net/apidata/AssetLocker.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/net/apidata/Notify.h"
#include "game/net/apidata/Preset.h"
#include "game/net/apidata/UserInfoPrivate.h"
#include "tests/game/net/NetTest.h"

namespace {

using namespace ServerAPI;
using Commands = NetTest;
using Server = ScriptedServer;
using engine::writeJson;

// What stands before the common parameters.
std::string OwnParams(const Server::Post& post) {
    // Some commands have the user's ID among the common parameters and some do not. A mark that is
    // not found gives the greatest possible number, so the minimum picks the one that is there, or
    // the earlier of the two.
    const size_t end =
        std::min(post.param.rfind(R"("UID":"u1","platform")"), post.param.rfind(R"("platform")"));
    // Cuts off the opening brace and the comma before the mark. In {"type":"t","platform" the mark
    // is at 12, and the ten characters from 1 on are "type":"t". A mark at 1 means the command has
    // no parameters of its own.
    return end > 1 ? post.param.substr(1, end - 2) : "";
}

// Sends one command after the other and compares what the server gets.
class Catalogue : public NetTest {
  public:
    // Fixed values for what commands take from the hooks. Where an expected text has k1, held or
    // token:t without the call passing it, it comes from here.
    Catalogue() {
        netHooks.account.knightUID = [] { return "k1"; };
        netHooks.account.bulletinBoard = [] { return "held"; };
        netHooks.platform.GetPlatformAPIParam = [] {
            return NetHooks::Platform::Block{"block", {{"token", "t"}}};
        };
    }

    // Must directly follow the command: the gate is checked before any frame runs, while the
    // answer cannot have been handled yet. Waiting for the outcome then ensures that the post has
    // arrived and that the gate is free for the next command.
    void expect(const std::string& command, const std::string& params, bool isGated = false) {
        EXPECT_EQ(IsDoingAPI(), isGated) << command;
        awaitOutcome();
        const auto post = server.posts().back();
        std::string own = OwnParams(post);
        // Without quotes the expected texts stay readable, at the price that the number 1 and the
        // text "1" look the same.
        std::erase(own, '"');
        EXPECT_EQ(post.command + " " + own, command + " " + params);
    }
    void gated(const std::string& command, const std::string& params) { expect(command, params, true); }

    // Writes a value the way the expected texts are written, so default objects need not be
    // spelled out and follow changes to their fields.
    template <class T>
    static std::string plain(const T& value) {
        std::string text = writeJson(value);
        std::erase(text, '"');
        return text;
    }
};

TEST_F(Catalogue, Account) {
    const std::string userCache = "userCache:{seqID:u1,deviceID:device-secret,publicID:p1}";
    const std::string profile =
        "userdata:" + plain(UserInfo()) + ",userdataprivate:" + plain(UserInfoPrivate());
    DownloadClientInfo(note);
    expect("GetClientInfo", "");
    Login("c", note);
    expect("Login", userCache + ",loginCode:c,block:{token:t}");
    CreateAvatar({{"hair", 1}}, "n", "e", note);
    expect("CreateAvatar", "UID:u1,name:n,eventName:e,avatar:{hair:1}");
    // The name of the failed call is moved to the front and the remaining data goes to the end,
    // behind the player's identity.
    SDKFailedWarning("a", {{"failedAPI", "b"}, {"code", 3}}, note);
    expect("SDKFailedWarning",
           "failedAPI:a," + userCache +
               ",thirdPartyData_user_id:,thirdPartyData_isBound:false,thirdPartyData_token:,code:3");
    ChangeProfile({}, {}, note);
    expect("ChangeProfile", profile);
    ChangeProfileFirst({}, {}, note);
    expect("ChangeProfileFirst", profile);
    GetTransferID(note);
    expect("GetTransferID", "");
    SetTransferPassword("i", "p", note);
    expect("SetTransferPassword", "transferID:i,password:p");
    CheckTransferStatus("i", note, "p");
    expect("CheckTransferStatus", "originSeqID:u1,transferID:i,password:p");
    // An empty password is sent as null, not as an empty text.
    CheckTransferStatus("i", note, "");
    expect("CheckTransferStatus", "originSeqID:u1,transferID:i,password:null");
    // With an empty device ID the command sends that of the device itself.
    UseTransferID("i", note, "", "p");
    expect("UseTransferID", "originSeqID:u1,transferID:i,deviceID:" + engine::device().uniqueId() +
                                ",password:p,block:{token:t}");
    BindDeviceID("a", "b", note);
    expect("BindDeviceID", "deviceID_old:a,deviceID_new:b,block:{token:t}");
    UseCoupon("c", note);
    gated("UseCoupon", "code:c");
    CashierPreCheck("v", note);
    expect("CashierPreCheck", "verify:v");
    CashierForNotRealMoney("v", note);
    gated("CashierForNotRealMoney", "verify:v");
    CashierForNivrosa("v", "j", note);
    gated("CashierForNivrosa", "verify:v,jwt:j");
    CashierForTavrin("v", note);
    gated("CashierForTavrin", "verify:v,block:{token:t}");
    // Enum values travel as numbers, here 0 and -1.
    GetWebviewContent(WebViewParam::type::oshirase, WebViewParam::state::none, note);
    expect("GetWebviewContent", "type:0,state:-1");
    GetAnnouncement(note);
    expect("GetAnnouncement", "");
    QueryLog("gacha", {1}, {}, note);
    gated("QueryLog", "action:gacha,ids:[1],json:null");
}

TEST_F(Catalogue, UserData) {
    RecoverPoint("ap", {}, note);
    gated("RecoverPoint", "key:ap,paramList:null");
    SetNotifyFinish({}, note);
    expect("SetNotifyFinish", "notify:" + plain(Notify()));
    LockAssets("Card", {{"a", true}}, note);
    gated("LockAssets", "collection:Card,list:[{assetID:a,isLocked:true}]");
    LimitBreakCard("a", 1, note);
    gated("LimitBreakCard", "assetID:a,cardType:1");
    RareUpCard("a", note);
    gated("RareUpCard", "assetID:a");
    // The empty asset ID is sent as an empty text, whereas the absent target becomes null.
    DoAction("equip", "sell", "", {}, Params{{"assetIDs", Texts{"a"}}}, note);
    gated("DoAction", "assetType:equip,action:sell,assetID:,targetAssetID:null,json:{assetIDs:[a]}");
    // The shortest call: the stuffs left out become an empty list and the asset ID becomes null.
    UseItem("use", note);
    gated("UseItem", "type:use,stuffs:[],assetID:null");
    GetGiftList(note);
    expect("GetGiftList", "");
    ReceiveGifts({"g"}, note);
    gated("ReceiveGifts", "uuid:[g]");
    UpdateTeam({}, note);
    expect("UpdateTeam", "team:" + plain(Team()));
    GetTaskList(note);
    expect("GetTaskList", "");
    ReceiveTaskGift({1, 2}, note);
    gated("ReceiveTaskGift", "id:[1,2]");
    RetrieveTaskGift({{"a", {1}}}, note);
    gated("RetrieveTaskGift", "retrieveList:{a:[1]}");
    UpdateTotalCardBp(9, note);
    expect("UpdateTotalCardBp", "totalCardBp:9");
}

TEST_F(Catalogue, Campaigns) {
    GetAreaListAndProgress(note);
    expect("GetAreaListAndProgress", "");
    GetPVPInfo("t", note);
    expect("GetPVPInfo", "type:t");
    RefreshPVPInfo("t", note);
    expect("RefreshPVPInfo", "type:t");
    GetCampaignInfo("t", note);
    expect("GetCampaignInfo", "type:t");
    // The castle is named only in a simulation: the 3 is dropped here but sent in the third call
    // below. The second call uses the overload that takes no castle.
    EnterPVP("t", "u", 3, false, note);
    expect("EnterPVP", "type:t,targetUID:u,isSimulate:false");
    EnterPVP("t", "u", true, note);
    expect("EnterPVP", "type:t,targetUID:u,isSimulate:true");
    EnterPVP("t", "u", 3, true, note);
    expect("EnterPVP", "type:t,targetUID:u,isSimulate:true,castleID:3");
    EnterPVE("t", 1, 2, false, note);
    expect("EnterPVE", "type:t,id:1,questID:2,isSimulate:false");
}

TEST_F(Catalogue, Economy) {
    GetCastle(note);
    expect("GetCastle", "");
    EditCastle({}, note);
    expect("EditCastle", "castle:" + plain(Castle()));
    GetExpedition(note);
    expect("GetExpedition", "");
    StartExpedition(1, {"a"}, note);
    expect("StartExpedition", "id:1,assetIDs:[a]");
    // Shares the command for settling an expedition, with -1 in place of an expedition's ID.
    SettleExpeditionFormMainQuest(note);
    expect("SettleExpedition", "id:-1,isContinue:true");
    UpgradeExpeditionCollection({{"1", {{"hp", 2}}}}, note);
    expect("UpgradeExpeditionCollection", "areaAbilityUpgradeObject:{1:{hp:2}}");
    UpgradeTeamTraining({{"hp", 2}}, note);
    expect("UpgradeTeamTraining", "abilityUpgradeObject:{hp:2}");
    UpgradeYggdrasill({1}, note);
    expect("UpgradeYggdrasill", "yggdrasillIDs:[1]");
    ResetYggdrasill(note);
    expect("ResetYggdrasill", "");
    GetGachaList(note);
    expect("GetGachaList", "");
    // The IDs are sent when some are given; the call above leaves the parameter out entirely.
    GetGachaList(note, {5});
    expect("GetGachaList", "gachaIDs:[5]");
    Gacha({{"id", 5}, {"amount", 10}}, note);
    gated("Gacha", "id:5,amount:10");
    FarmingReceive({1}, note);
    expect("FarmingReceive", "slotIDList:[1]");
    FarmingSpeedUp(1, 2, note);
    expect("FarmingSpeedUp", "slotID:1,speedUpItemID:2");
    FarmingPlanting(1, 2, note);
    expect("FarmingPlanting", "slotID:1,seedID:2");
    FarmingCrafting({}, note);
    expect("FarmingCrafting", "stuffs:[]");
    ServerAPI::FarmingCraftingLog(note);
    expect("FarmingCraftingLog", "");
    GetCommerceData(note);
    expect("GetCommerceData", "");
    GetShopList(note);
    expect("GetShopList", "");
    BuyGoods(1, 2, 3, note);
    gated("BuyGoods", "shopID:1,id:2,quantity:3");
    GetCasinoData("Slot", note);
    gated("GetCasinoData", "type:Slot");
    const NumbersByKey bets{{"7", 2}};
    // The name of the game decides under which key the bets travel: "Dice" sends them as dice and
    // "Race" as cardList. The comparison heeds case, so "dice" matches neither and the bets are
    // left out.
    GetCasinoResult("Dice", bets, note);
    gated("GetCasinoResult", "type:Dice,dice:{7:2}");
    GetCasinoResult("Race", bets, note);
    gated("GetCasinoResult", "type:Race,cardList:{7:2}");
    GetCasinoResult("dice", bets, note);
    gated("GetCasinoResult", "type:dice");
    SetPreset({}, note);
    gated("SetPreset", "id:0,reference:{}");
    GetExtraData({"gift_log"}, note);
    expect("GetExtraData", "types:[gift_log]");
}

TEST_F(Catalogue, Social) {
    using Recruit = KnightInfo::Recruit;
    const std::string recruitment = "recruitment:{message:,isOpening:true,mode:0,policy:0}";
    const std::string flag = "flag:{iconID:0,iconColor:0,backgroundID:0,backgroundColor:0}";
    // Knows a single key, so the 41 expected of UpdateChat proves that the key is joined from the
    // chat's type and its target.
    netHooks.account.talkID = [](const std::string& key) { return key == "personal_u9" ? 41 : 0; };
    // A single type is wrapped in a list here, while DeleteFriend sends it as it is.
    GetFriendList("mylist", note);
    expect("GetFriendList", "type:[mylist]");
    DeleteFriend("u", "mylist", note);
    expect("DeleteFriend", "targetUID:u,type:mylist");
    SearchFriend("#1", note);
    expect("SearchFriend", "searchContent:#1");
    AddFriend("u", "m", "t", note);
    expect("AddFriend", "targetUID:u,applyMsg:m,type:t");
    SendFriendsGift({"u"}, note);
    expect("SendFriendsGift", "targetUIDs:[u]");
    GetRecommandOfKnightList(note);
    expect("GetRecommandOfKnightList", "");
    GetInvitationOfKnightList(note);
    expect("GetInvitationOfKnightList", "");
    GetApplyOfKnightList(note);
    expect("GetApplyOfKnightList", "knightUID:k1");
    // The mode None is left out of the search and the empty ID becomes null, but the policy is
    // sent although its number is 0.
    SearchKnight({}, "n", Recruit::Mode::None, Recruit::Policy::Free, note);
    expect("SearchKnight", "knightUID:null,name:n,policy:0");
    ReplyInvitationOfKnight("k", true, note);
    expect("ReplyInvitationOfKnight", "knightUID:k,agree:true");
    SendKnightApply("k", "m", note);
    expect("SendKnightApply", "knightUID:k,applyMsg:m");
    CancelKnightApply("k", note);
    expect("CancelKnightApply", "knightUID:k");
    // Recruitment and flag are not given but are sent all the same, filled with their defaults.
    CreateKnight("n", {}, {}, "b", note);
    expect("CreateKnight", "name:n," + recruitment + "," + flag + ",bulletinBoard:b");
    GetMyKnightInfo(note);
    expect("GetMyKnightInfo", "knightUID:k1");
    SendKnightInvitation("u", note);
    expect("SendKnightInvitation", "inviterUID:u1,inviteeUID:u,knightUID:k1");
    CancelKnightInvitation({"u"}, note);
    expect("CancelKnightInvitation", "knightUID:k1,inviteeUIDs:[u]");
    GetKnightApplyAndInvitationOfPlayers(note);
    expect("GetKnightApplyAndInvitationOfPlayers", "knightUID:k1");
    ReplyApplyOfKnight({"u"}, true, note);
    expect("ReplyApplyOfKnight", "senderUIDs:[u],agree:true,knightUID:k1");
    KickOutFromKnight({"u"}, note);
    expect("KickOutFromKnight", "kickedUIDs:[u],knightUID:k1");
    LeaveKnight(note);
    expect("LeaveKnight", "knightUID:k1");
    DonateKnight(note);
    expect("DonateKnight", "");
    ChangePositionOfKnight({"u"}, KnightPosition::VicePresident, note);
    expect("ChangePositionOfKnight", "changedUIDs:[u],knightUID:k1,knightPosition:2");
    // Just what is given and new is sent: "held" equals the board's present text and is left out,
    // as is the absent flag. The next call does the reverse, with no recruitment but a flag and a
    // new text.
    ChangeRecruitmentOfKnight(Recruit(), {}, "held", note);
    expect("ChangeRecruitmentOfKnight", "knightUID:k1," + recruitment);
    ChangeRecruitmentOfKnight({}, KnightInfo::Flag(), "new", note);
    expect("ChangeRecruitmentOfKnight", "knightUID:k1," + flag + ",bulletinBoard:new");
    GetActionLogOfKnight(note);
    expect("GetActionLogOfKnight", "knightUID:k1");
    ChangeKnightSkill(1, -1, note);
    gated("ChangeKnightSkill", "changeType:1,skillID:-1");
    ChangeGuildSkill(0, 4, note);
    gated("ChangeGuildSkill", "changeType:0,skillID:4");
    GetRankingList("t", 1, true, note);
    expect("GetRankingList", "type:t,id:1,isPlayer:true");
    UpdateChat(ChatType::personal, "all", "u9", "hi", note);
    expect("UpdateChat", "talkID:41,chatType:personal,target:u9,msg:hi,tag:all");
}

TEST_F(Catalogue, BattlesAreToldFromTheCacheWithoutTheirCourse) {
    using Cache = BattleDataCache;
    const auto quest = std::make_shared<BattleMapInformation>();
    // The quest and the cache get the same numbers, so the mop-up, which reads the list, and the
    // battle commands, which read the cache, name the same battle.
    quest->areaID = Cache::areaID = 7;
    quest->questID = Cache::questID = 2;
    Cache::mopupInfoList = {{quest, 3}};
    MopUpBattle(note);
    gated("MopUpBattle", "mopupInfo:[{areaID:7,questID:2,counter:3}],type:normal,teamID:0");
    EnterBattle(note);
    gated("EnterBattle", "areaID:7,questID:2,type:normal,teamID:0,supporterUID:");

    // Compressed from an untouched log. The commands filled in below must not reach the server, so
    // this is what it is expected to get.
    const std::string emptyRecord = GZip::CompressString(writeJson(BattleReplayLog()));
    Cache::battleReplayLog->rbattleCommands = Cache::battleReplayLog->rbattleUltLogs = {{1, 2, 3}};
    // Like the recorded commands, this text must be sent as an empty one.
    Cache::battleLog = "long";
    Cache::result = BATTLE_RESULT::WIN;
    Cache::starType = {1};
    Cache::battleTime = 12.5;
    ExitBattle(note);
    gated("ExitBattle", "areaID:7,questID:2,type:normal,result:2,starCondition:[1],battleReplayLog:" +
                            emptyRecord + ",battleLog:,battleTime:12.5,restPoint:[]");
    // The battle that has just ended is still remembered as the last one.
    EXPECT_TRUE(Cache::IsLastBattle(7, 2));

    // This error counts as a duplicate login, after which ExitBattle does not call back. The wait
    // therefore watches the gate, and the outcomes stay at three: mop-up, entry and the first
    // exit.
    server.answer("ExitBattle", {Server::error("800")});
    runtime.clock().setTimeScale(3);
    ExitBattle(note);
    runUntil([] { return !IsDoingAPI(); });
    EXPECT_THAT(outcomes, SizeIs(3));
    // Even without a callback the failed exit has to reset the speed of time and forget the
    // battle.
    EXPECT_EQ(runtime.clock().timeScale(), 1);
    EXPECT_EQ(Cache::areaID, -1);
    // The cache is static and would otherwise carry this battle into later tests.
    Cache::ClearLastCache();
}

TEST_F(Commands, TheGateDropsASecondCommandAndIsFreeInTheCallback) {
    // The purchase is sent from inside the callback and must be accepted, so the gate has to open
    // before the callback runs. The outcome awaited below is that of the purchase, as this
    // callback records none.
    EXPECT_TRUE(UseItem("use", [&](const ServerResponseObject&) { EXPECT_TRUE(BuyGoods(1, 2, 3, note)); }));
    EXPECT_FALSE(Gacha({}, note));
    awaitOutcome();
    EXPECT_THAT(server.commands(), ElementsAre("UseItem", "BuyGoods"));
}

TEST_F(Commands, ALateCommandDoesNotFreeTheGateOfANewerOne) {
    // Keeps the purchase unanswered, so the first outcome to arrive is that of the older command.
    server.hold("BuyGoods");
    UseItem("use", note);
    // Opens the gate while the first command is still under way, which is how two gated commands
    // come to overlap.
    UnlockAPI();
    EXPECT_TRUE(BuyGoods(1, 2, 3, note));
    awaitOutcome();
    // The gate now belongs to the purchase, and the end of the older command must leave it closed.
    EXPECT_TRUE(IsDoingAPI());
}

TEST_F(Commands, LocksHoldBackOnlyTheirOwnCommand) {
    EXPECT_TRUE(CreateAvatar({}, "Ann", "Ann", note));
    EXPECT_FALSE(CreateAvatar({}, "Bob", "Bob", note));
    EXPECT_TRUE(GetTaskList(note));
    EXPECT_FALSE(GetTaskList(note));
    // With false as the last argument the fetch respects a lock of its own name. The third fetch
    // leaves the argument out and is sent although the lock is held.
    EXPECT_TRUE(GetUserData({}, false, false, nullptr, false));
    EXPECT_FALSE(GetUserData({}, false, false, nullptr, false));
    EXPECT_TRUE(GetUserData({}, false, false, nullptr));
    // The fetches have no callback that could be counted, so their lock is watched instead.
    runUntil([&] { return outcomes.size() == 2 && !IsAPILocked("GetUserData"); });
    EXPECT_FALSE(IsAPILocked("CreateAvatar") || IsAPILocked("GetTaskList"));
}

TEST_F(Commands, AfterADuplicateLoginOnlyAFewCallBackAndTheOthersLetGoOfTheirCallback) {
    // Serves as a counter: the callback below holds a second reference, and a count back at 1
    // proves that the callback was destroyed without having run.
    const auto overlay = std::make_shared<int>();
    for (const char* command : {"UseItem", "Login", "SetFlag"})
        server.answer(command, {Server::error("800")});
    UseItem("use", [overlay](const ServerResponseObject&) { ADD_FAILURE(); });
    runUntil([] { return !IsDoingAPI(); });
    EXPECT_EQ(overlay.use_count(), 1);

    // Login and SetFlag are among the commands that do call back after a duplicate login, and
    // their callers can tell it from the outcome.
    Login("", note);
    EXPECT_TRUE(awaitOutcome().IsDuplicateLogin);
    SetFlag("A", note);
    EXPECT_TRUE(awaitOutcome().IsDuplicateLogin);
}

TEST_F(Commands, FlagsLeaveOneByOneInTheirOrder) {
    int guidances = 0;
    netHooks.platform.LogNewGuidance = [&] { ++guidances; };
    // The flag set from the callback has to queue behind B and C, which were already waiting.
    SetFlag("A", [&](const ServerResponseObject&) { SetFlag("TutorialEnd", note); });
    SetFlag("B", note);
    // B is waiting already, so this one is dropped together with its callback. The empty flag
    // below is not sent either.
    SetFlag("B", [](const ServerResponseObject&) { ADD_FAILURE(); });
    SetFlag("", note);
    SetFlag("C", note);
    // The three outcomes are those of B, C and TutorialEnd; the callback of A records none.
    runUntil([&] { return outcomes.size() == 3; });

    Texts flags;
    for (const auto& post : server.posts()) flags.push_back(post.value("flag"));
    EXPECT_THAT(flags, ElementsAre("A", "B", "C", "TutorialEnd"));
    // The hook is called once over the four flags that were sent.
    EXPECT_EQ(guidances, 1);
}

TEST_F(Commands, AFetchBringsThePendingCollectionsAndOnceADayTheDailyOnes) {
    // A global list of collections that the next fetch has to bring along, after those it names
    // itself and before the daily ones. "PlayLog" and "campaign" come right behind "Item".
    UserDataAdditionUpdateList = {"PlayLog", "campaign"};
    GetUserData({"Item"}, false, false, nullptr);
    awaitPosts(1);
    EXPECT_EQ(OwnParams(server.posts()[0]),
              R"("isClientCrossDay":false,"collectionList":["Item","PlayLog","campaign","UserData","Card",)"
              R"("Asset","Qualify","Support","LoginBonus","Flag","Benefit","Cashier","Preset"])");

    // With the last update set to the present server time the daily collections are not due. The
    // pending two went with the first fetch, so this one names no collection at all.
    ClientConfig::SetWatched("lastUpdate_announcement", foundationHooks.serverTime());
    GetUserData({}, false, false, nullptr, true, true);
    awaitPosts(2);
    EXPECT_EQ(OwnParams(server.posts()[1]), R"("isClientCrossDay":true,"collectionList":[])");
}

// Replaces the merge with a hook that passes on whether the fetch failed, so the retries can be
// watched without real user data. Success is counted in fetched, giving up shows in the dialogs,
// and each attempt is a post.
class Fetches : public NetTest {
  public:
    Fetches() {
        netHooks.merge.UserData = [](const ServerResponseObject& response, bool, const auto& ended) {
            ended(response.IsFailed, response.IsFailed ? CONNECT : NO_ERROR, "");
        };
        netHooks.lobby.IsInLobby = [this] { return isInLobby; };
    }

    // Replaces what is still scripted for the fetch. After these failures the server's default
    // reply succeeds.
    void failNext(size_t count) { server.answer("GetUserData", std::vector(count, Server::status(500))); }
    void fetch(bool needRetryWhenFailed = true) {
        GetUserData({}, needRetryWhenFailed, false, [this] { ++fetched; });
    }
    // Before a pause can end
    void awaitFailures(int count) {
        const auto isFailure = [](const std::string& line) { return line.starts_with("isFailed?"); };
        // Frames of length 0 keep the clock still, so no pause can end and no retry can add a
        // failure. The log is not cleared in between: the count covers the whole test.
        runUntil([&] { return std::ranges::count_if(log.lines, isFailure) == count; }, 0);
    }

    bool isInLobby = true;
    size_t fetched = 0;
};

TEST_F(Fetches, AreRetriedFourTimesInARunEverLaterAndThenLeadToTheTitle) {
    // In the first round two failures are followed by a success, in the second two more lead to
    // the dialog. The success in between does not reset the count, so the fourth failure is the
    // last: three posts and two make five.
    for (size_t round : {1, 2}) {
        failNext(2);
        fetch();
        runUntil([&] { return fetched + dialogs.size() == round; });
    }
    EXPECT_THAT(server.posts(), SizeIs(5));
    // The pauses after the first three failures add up to at least 10.5 seconds.
    EXPECT_GE(engine::time().realTime(), 0.5 + 2 + 8);
    EXPECT_THAT(dialogs.at(0).text, HasSubstr(Caption::Get("2_lobby_getUserData_tooManyTimes")));
    EXPECT_FALSE(IsAPILocked("GetUserData"));

    // Without retries a single failure leads to the dialog, with the general text for a lost
    // connection. Closing it goes to the title, and the caller is not told.
    failNext(1);
    fetch(false);
    runUntil([&] { return dialogs.size() == 2; });
    EXPECT_EQ(dialogs[1].text, Caption::Get("error_connect"));
    dialogs[1].close();
    EXPECT_THAT(scenes, ElementsAre("title"));
    EXPECT_EQ(fetched, 1);
}

TEST_F(Fetches, OfOneGapPauseTogetherAndCountOnce) {
    failNext(2);
    fetch();
    fetch();
    awaitFailures(2);
    // The lock is not kept during a pause, so other fetches can go out meanwhile.
    EXPECT_FALSE(IsAPILocked("GetUserData"));
    runUntil([&] { return fetched == 2; });

    // Two more failures make four in all, which would open the dialog if each counted. The first
    // two fell into one gap and count as one, so the total is three and the fetch still succeeds.
    failNext(2);
    fetch();
    runUntil([&] { return fetched == 3; });
    EXPECT_THAT(dialogs, IsEmpty());
}

TEST_F(Fetches, OfTheLobbyAreRetriedOnlyThereAndForTheSamePlayer) {
    failNext(1);
    fetch();
    awaitFailures(1);
    isInLobby = false;
    // Forty frames of 0.05 are 2 seconds, well beyond the first pause of half a second, yet no
    // retry may leave while the player is outside the lobby.
    runFrames(40);
    EXPECT_THAT(server.posts(), SizeIs(1));
    isInLobby = true;
    runUntil([&] { return fetched == 1; });

    failNext(1);
    fetch();
    // The second failure of the test, as the first one is still in the log.
    awaitFailures(2);
    AbandonCalls();
    // Five seconds outlast the pause after a second failure, so a retry that had survived the
    // abandoning would show as a fourth post.
    runFrames(100);
    EXPECT_THAT(server.posts(), SizeIs(3));
}

TEST_F(Commands, GachaBoxesAreMergedOnlyFromAReplyThatIsAccepted) {
    Texts told;
    netHooks.merge.GachaBoxes = [&](const std::string&) { told.push_back("merged"); };
    // A refusal and a reply that is no object both give "no", the demand for a new login opens a
    // dialog instead of calling back, and the fourth round gets the default reply.
    server.answer("GetGachaBoxList", {Server::reply(R"({"errorCode":-1})"), Server::reply("[1]"),
                                      Server::reply(R"({"reLogin":true,"result":"Bye"})")});
    for (size_t round = 1; round <= 4; ++round) {
        GetGachaBoxList([&](const ServerResponseObject&, bool ok) { told.push_back(ok ? "ok" : "no"); }, {5});
        // Each round adds at least one entry to one of the two lists, so their sum tells when it
        // has ended.
        runUntil([&] { return told.size() + dialogs.size() >= round; });
    }
    // The boxes are merged before the callback runs, so the caller already finds the new data.
    EXPECT_THAT(told, ElementsAre("no", "no", "merged", "ok"));
    EXPECT_EQ(dialogs.at(0).text, "Bye");
}

TEST_F(Commands, AFailureDialogNamesTheOperationAndOnlySomeCallBack) {
    const std::string failed = Caption::Get("2_lobby_task_getList_failed");
    const std::string operation = Caption::Get("2_lobby_task_getList");
    // The flag says whether closing the dialog calls back. A lost or empty reply is told as the
    // operation's name with a general error, the others as the operation's own failure text. Code
    // -101 adds the server's words on a new line.
    const std::tuple<ServerResponseObject, std::string, bool> cases[] = {
        {ServerResponseObject::Failure("401"), operation + Caption::Get("error_connect"), true},
        {ServerResponseObject::Reply(""), operation + Caption::Get("error_resultEmpty"), true},
        {ServerResponseObject::Reply("null"), failed, false},
        {ServerResponseObject::Reply(R"({"errorCode":-101,"result":"Too poor"})"), failed + "\nToo poor",
         false},
        {ServerResponseObject::Reply(R"({"errorCode":-2})"), failed, true}};
    for (const auto& [response, text, callsBack] : cases) {
        bool closed = false;
        // The parsed reply is a temporary that ends with this statement, so the dialog's callback,
        // which runs later, must not depend on it.
        ProcessResponseFailed(response, ReadReply<APIData::Response>(response).get(), "task_getList",
                              [&] { closed = true; });
        dialogs.back().close();
        EXPECT_EQ(dialogs.back().text, text);
        EXPECT_EQ(closed, callsBack) << text;
    }
}

TEST_F(Commands, RepliesTellAnAbsentListFromAnEmptyOne) {
    const auto response =
        ServerResponseObject::Reply(R"({"list":[],"rewards":null,"casinoData":[{"pay":6}]})");
    // An empty list is present and null counts as absent, so callers have to test for the list
    // before they read it.
    const auto expeditions = ReadReply<APIData::GetExpeditionResult>(response);
    EXPECT_TRUE(expeditions->list && !expeditions->rewards);
    // The same reply read as another type: each type takes the members it knows, here the one
    // entry that pays 6.
    EXPECT_EQ(ReadReply<APIData::GetCasinoData_dice>(response)->casinoData->at(0).pay, 6);
}

}  // namespace
