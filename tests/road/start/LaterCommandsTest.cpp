// The commands of the lobby's features, from the client's own methods to the stand-in server and back into
// the client state.
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <source_location>

#include "engine/base/Files.h"
#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/AssetLocker.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/net/apidata/Log_Gacha.h"
#include "game/net/apidata/Log_Stuff.h"
#include "game/net/apidata/UseItemCache.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ProcessUpdateUserData.h"
#include "server/accounts/Player.h"
#include "tests/stage/Agreement.h"
#include "tests/stage/Road.h"
#include "tests/stage/ServerProcess.h"

namespace {

using namespace ServerAPI;
using std::nullopt;
using testing::Contains;
using testing::IsEmpty;
using testing::SizeIs;
using Recruit = KnightInfo::Recruit;

// Item ids, used both to hand out the items and to name what a draw consumes.
constexpr int gems = 10000, gold = 10003;

// A new player in the lobby, whose file on the server a test may fill up.
class LaterCommands : public testing::Test {
  public:
    using Place = std::source_location;

    LaterCommands() {
        road.walkToLobby();
        // `give` ends in a check that no warning has been raised, so those from the walk to the
        // lobby have to be dropped first.
        stage.warnings.clear();
        give({{gems, 50'000}, {gold, 900'000}});
    }
    // These hold state for the whole process, which would otherwise leak into the next test.
    ~LaterCommands() override {
        UseItemCache::Clear();
        BattleDataCache::ClearSetting();
        ClientData::Reset();
    }

    // Awaits the reply to what was sent with `cb`, which must be accepted and carry these keys.
    template <class Reply = APIData::Response>
    Reply answered(const std::string& keys, Place place = Place::current()) {
        // `Place::current()` as a default argument is evaluated at the call, so a failure names
        // the line in the test and not this one.
        const testing::ScopedTrace trace(place.file_name(), place.line(), keys);
        // Throws instead of recording a failure, because without a reply there is nothing for the
        // following steps to work on.
        if (!stage.waitUntil([&] { return outcome.has_value(); })) throw Road::Failure("no answer");
        // Emptying `outcome` makes the next call wait for a new reply instead of taking this one
        // again. `last` keeps the reply for `merged`.
        last = *std::exchange(outcome, nullopt);
        // The reply is also read as plain members, because the typed `Reply` alone would not show
        // whether a key was sent.
        engine::Dictionary<std::string, engine::JsonValue> members;
        engine::readJson(last.Result, members);
        const auto reply = ReadReply<Reply>(last);
        // A reply counts as refused if it can't be read, has a negative error code or a text in
        // `result`. The test then goes on with an empty reply, so later failures may only be
        // consequences of this one.
        if (!reply || reply->errorCode < 0 || !reply->result.empty()) {
            ADD_FAILURE() << last.Result;
            return {};
        }
        // The keys are separated by blanks: "giftList item" demands both. An empty string demands
        // none, and further members in the reply are accepted.
        for (const std::string& key : engine::split(keys, " "))
            EXPECT_TRUE(key.empty() || members.contains(key)) << key;
        return *reply;
    }

    // The same for a reply that screens merge: afterwards both sides must agree on all that the player has.
    template <class Reply = APIData::Response>
    Reply merged(const std::string& keys, Place place = Place::current()) {
        // `place` is handed on explicitly; left to its default it would name this line.
        const Reply reply = answered<Reply>(keys, place);
        // The trace set in `answered` ended with that call, so the merge and the comparison need
        // their own.
        const testing::ScopedTrace trace(place.file_name(), place.line(), keys);
        ProcessUpdateUserData(last, true, nullptr);
        expectAgreement();
        return reply;
    }

    // Changes the player behind the client's back: reads the file on the server, applies `change`,
    // writes it back and lets the client fetch the result. It ends with both sides in agreement,
    // so a test can start from there.
    void arrange(const std::function<void(server::Player&)>& change) {
        server::Player player = saved(data.myProfile->UID);
        change(player);
        engine::writeFile(server.playerFile(player.uid()), engine::writeJson(player));
        road.fetch({"BattleProgress", "Gift", "Task"});  // with all that a day changes
        expectAgreement();
    }
    // Sets amounts, it doesn't add to them: whoever owns 50 of an item and is given 9 has 9
    // afterwards. If an id is listed twice, the last entry holds.
    void give(const std::vector<Item>& items) {
        arrange([&](server::Player& player) {
            for (const Item& item : items) {
                // Removes the old stack first, so that no id appears twice in the player's items.
                std::erase_if(player.item, [&](const Item& owned) { return owned.id == item.id; });
                player.item.push_back(item);
            }
        });
    }
    // Marks four quests of area 90000 as passed, which the mop-up, the arenas and the campaigns in
    // the tests below build on. Earlier progress in these quests is overwritten.
    void passStory() {
        arrange([](server::Player& player) {
            for (const char* quest : {"1", "5", "8", "14"})
                player.myQuestProgress["90000"][quest] = {0, 1, 2, 3, 4, 5};
        });
    }
    // To every guild; residents do nothing by themselves.
    // Beside the resident who applies to every new guild.
    void letApply(const std::string& resident) {
        // The empty uid serves only to find the folder of the player files; the guilds' file lies
        // beside that folder.
        const std::filesystem::path players = server.playerFile("").parent_path();
        const std::filesystem::path file = players.parent_path() / "guilds.json";
        std::string applicant;
        // The guild file knows applicants by uid, and a player's file is named after the uid, so
        // each file is opened to find the one with this name. The resident must exist.
        for (const auto& entry : std::filesystem::directory_iterator(players))
            if (const std::string uid = entry.path().stem(); saved(uid).userdata.name == resident)
                applicant = uid;
        // Works on the text, without a type for guilds. The pattern ends in a quote and so matches
        // only lists that already have an applicant: {"7":"Hi"} becomes {"8":"Me","7":"Hi"} when 8
        // is the uid. The guild must therefore have been created before.
        engine::writeFile(file, engine::replaceAll(engine::readText(file).value(), R"("applicants":{")",
                                                   R"("applicants":{")" + applicant + R"(":"Me",")"));
    }
    // Sets the server's clock ahead of the server time known to the client; 3 hours add 10800
    // seconds. The time is written for zone 0 because the text ends in +00:00.
    void passHours(int hours) {
        server.order({.now = engine::formatDate(ServerUtil::serverTime().addSeconds(hours * 3600).inZone(0),
                                                "yyyy/M/d HH:mm:ss+00:00")});
    }

    // `UseItem` gets only the type and the callback. What is used, and on which card, it takes
    // from the cache, so that has to be filled first.
    void use(int id, int amount, const std::string& target = "") {
        UseItemCache::stuffs = {{id, amount}};
        UseItemCache::assetID = target;
        UseItem(UseItemType::USE, cb);
    }
    // Puts the parameters common to all draws together with those of the one draw, such as what it
    // consumes.
    void draw(int id, int amount, const Params& more) {
        Params param{{"id", id}, {"amount", amount}, {"isReplace", false}, {"isRetryEnd", false}};
        param.AddAll(more);
        Gacha(param, cb);
    }
    // Fights the battle that a reply has opened: area and quest come from that reply, and the
    // result may only be reported once the server has accepted the entry.
    void win(const APIData::OverwriteMapResult& map, const std::string& type) {
        BattleDataCache::Start({.areaID = map.areaID, .questID = map.questID, .type = type});
        EnterBattle(cb);
        answered<APIData::EnterBattleResult>("randomSeed rewards");
        road.reportBattle(BATTLE_RESULT::WIN);
        // The report doesn't go through `merged`, so the comparison is made here.
        expectAgreement();
    }
    // Returns the uid of the first player found by that name. `at(0)` throws if there is none,
    // which ends the test.
    std::string find(const std::string& name) {
        SearchFriend(name, cb);
        merged("socialList");
        return data.socialList.at("searchlist").at(0);
    }

    // The order matters: `road` is built on `stage`, and both are taken down before the server
    // they talk to.
    ServerProcess server;
    GameStage stage;
    Road road{stage};
    ClientData& data = ClientData::instance();
    // There is room for one reply only. A second command sent before `answered` or `merged` has
    // taken the first reply could overwrite it, so the tests send one at a time.
    const callback_sro cb = [this](const ServerResponseObject& response) { outcome = response; };

  private:
    // Reads the file anew each time, so it shows what the server has saved, not what it last
    // replied.
    server::Player saved(const std::string& uid) const {
        server::Player player;
        engine::readJson(engine::readText(server.playerFile(uid)).value(), player);
        return player;
    }

    // Compares the client's state with the server's file and demands that nothing was logged on
    // the way.
    void expectAgreement() {
        // The client's own total of card power catches up with the profile's only after a while,
        // so this is waited for before comparing.
        EXPECT_TRUE(stage.waitUntil([&] { return data.myProfile->totalCardBp == data.localTotalCardBp; }));
        expectWhatTheServerHas(saved(data.myProfile->UID));
        // Taking the lists out leaves them empty, so each check sees only what has come since the
        // one before.
        EXPECT_THAT(std::exchange(stage.errors, {}), IsEmpty());
        EXPECT_THAT(std::exchange(stage.warnings, {}), IsEmpty());
    }

    std::optional<ServerResponseObject> outcome;
    ServerResponseObject last;
};

TEST_F(LaterCommands, GiftsTasksAndPoints) {
    GetGiftList(cb);
    merged("giftList");
    ReceiveGifts({data.giftList.at(0)->uuid}, cb);
    merged("giftList item rewardList bonusList");
    GetExtraData({"gift_log"}, cb);
    merged("giftLog");
    // One gift was received, so the log has one entry.
    EXPECT_THAT(data.giftLog, SizeIs(1));
    UseCoupon("LANTERN", cb);
    merged("item rewardList bonusList");

    GetTaskList(cb);
    merged("taskList");
    ReceiveTaskGift({101}, cb);
    // The type for battle replies is borrowed here because it has the `rewards` that this reply
    // carries.
    EXPECT_TRUE(merged<APIData::EnterBattleResult>("taskList item rewards").rewards);
    // Two days have to pass before there is something of task 101 to retrieve.
    passHours(48);
    RetrieveTaskGift({{"101", {0}}}, cb);
    merged("taskList item rewards");

    RecoverPoint("ap", nullopt, cb);
    merged("userdata item playLogs");
    // A quest must have been passed before it can be mopped up. Which one it is, `MopUpBattle`
    // takes from the cache filled below.
    passStory();
    BattleDataCache::mopupInfoList = {{BattleMapData::GetDataInfo(90000, 1), 3}};
    MopUpBattle(cb);
    merged<APIData::ExitBattleResult>("finalRewards item userdata playLogs");

    const auto profile = UserInfo::WorkingCopy(data.myProfile);
    profile->introduction = "Hello";
    ChangeProfileFirst(*profile, *data.myProfilePrivate, cb);
    merged("userdata userdataprivate");
    // Changed only after the first command, so that each of the two commands has something of its
    // own to save.
    profile->name = "Runner";
    ChangeProfile(*profile, cb);
    merged("userdata userdataprivate");
    // The second change sends the whole profile again, and the introduction from the first must
    // survive it: "Runner" and "Hello" give "RunnerHello".
    EXPECT_EQ(data.myProfile->name + data.myProfile->introduction, "RunnerHello");
}

TEST_F(LaterCommands, CardsAndTheAccountGrow) {
    // Copied as strings, because the commands below merge replies into `data.myCards`.
    const std::string bram = data.myCards.at(0)->assetID, saffi = data.myCards.at(1)->assetID;
    // The skill ids for the actions below are taken from the master data, so they follow the
    // tables when these change.
    const Row<CardInformation> info = CardData::GetDataInfo(21001);
    give({{10031, 9},
          {31001, 10},
          {10050, 99},
          {10052, 9},
          {10053, 9},
          {10095, 1},
          {10010, 99},
          {10011, 9},
          {10056, 9},
          {10007, 30}});
    use(10031, 1, saffi);
    merged("item card userdata rewardList bonusList responsePrefab_uiBundle responsePrefab_uiAsset");
    // Brings the first card to the level, attribute and quest progress that the limit break and
    // the steps after it build on, without playing for them.
    arrange([](server::Player& player) {
        player.card.at(0)->SetLevel(60);
        player.card.at(0)->attribute["kizuna"] = 1'000'000;
        player.myQuestProgress["21001"]["21001002"] = {0};
    });
    // The same progress the server's file has just been given, set on the client by hand so that
    // both sides hold it.
    data.myQuestProgress["21001"]["21001002"] = {0};
    LimitBreakCard(bram, 0, cb);
    merged("card item responsePrefab_uiAsset");
    // The client's own rule must allow the step before the command is sent.
    EXPECT_TRUE(data.CanRareUpCard(*data.myCards.at(0)));
    RareUpCard(bram, cb);
    merged("card item responsePrefab_uiAsset");
    // Run in this order, so each action finds the card as the ones before left it. The change of
    // skin goes to the second card, the others to the first.
    const std::tuple<const char*, std::string, std::optional<Params>> actions[] = {
        {"awaken", bram, Params{{"qualify", "awaken"}}},
        {"awaken", bram, Params{{"qualify", "awaken_sp"}}},
        {"refine", bram, Params{{"id", info->skills.front()}}},
        {"awakenSkill", bram, Params{{"id", info->ultimate}}},
        {"changeSkin", saffi, Params{{"id", 10095}}},
        {"resetLevel", bram, nullopt}};
    for (const auto& [action, card, json] : actions) {
        DoAction("card", action, card, nullopt, json, cb);
        merged("card item rewardList bonusList");
    }
    LockAssets("Card", {{bram, true}}, cb);
    merged("card");

    UpgradeTeamTraining({{"hp", 2}, {"atk", 1}}, cb);
    merged("userdata item");
    UpgradeExpeditionCollection({{"1", {{"atk", 2}}}}, cb);
    merged("userdata item");
    UpgradeYggdrasill({1, 2}, cb);
    merged("userdata item");
    ResetYggdrasill(cb);
    merged("userdata item");
    for (const int changeType : {0, 1}) {
        ChangeGuildSkill(changeType, 64001, cb);
        merged("userdata item");
    }
}

TEST_F(LaterCommands, EquipmentIsWornImprovedAndSold) {
    // Read before "rune" and "spare" are added, since one of them could otherwise come first in
    // `myAssets`.
    const std::string bram = data.myCards.at(0)->assetID, sword = data.myAssets.begin()->first;
    give({{10051, 99}, {10052, 99}, {10054, 99}, {10061, 1}});
    arrange([](server::Player& player) {
        // Two pieces of the same id and rarity, because the limit break below takes "spare" as the
        // target for "rune".
        for (const char* assetID : {"rune", "spare"}) {
            const auto piece = player.asset[assetID] = std::make_shared<Asset>();
            std::tie(piece->assetID, piece->id, piece->rare) = std::tuple(assetID, 40201, 2);
        }
    });
    use(10061, 1);
    merged("item asset rewardList");

    using Target = std::optional<std::string>;
    const Params firstSlot{{"slotIDs", Numbers{0}}}, firstTime{{"customize_times", 1}};
    // Action, piece, target and parameters. Binding is tried in both forms, with the piece named
    // and the slot in a list, and with the piece as key and the slot as value. The last bind
    // leaves the sword on the card. The limit break comes while "spare" exists, and the sale
    // stands last because it takes "rune" away.
    const std::tuple<const char*, Target, Target, std::optional<Params>> actions[] = {
        {"bind", sword, bram, firstSlot},
        {"unbind", nullopt, bram, firstSlot},
        {"bind", nullopt, bram, Params{{sword, 0}}},
        {"limitbreak", "rune", "spare", nullopt},
        {"refine", "rune", nullopt, nullopt},
        {"rareup", "rune", nullopt, nullopt},
        {"regacha", "rune", nullopt, nullopt},
        {"customize", "rune", nullopt, firstTime},
        {"reCustomize", "rune", nullopt, firstTime},
        {"clearCustomize", "rune", nullopt, nullopt},
        {"sell", "", nullopt, Params{{"assetIDs", Texts{"rune"}}}}};
    for (const auto& [action, piece, target, json] : actions) {
        // All rows share the same line below, so the trace has to say which action failed.
        SCOPED_TRACE(action);
        DoAction("equip", action, piece, target, json, cb);
        merged("card asset item");
    }
    // Bound, taken off and bound again: the sword is worn once, not twice.
    EXPECT_THAT(data.myCards.at(0)->GetEquipList(true).equips, SizeIs(1));

    Preset preset(0);
    // The preset takes over what the card wears now, so the sword must still be bound for the slot
    // checked below.
    preset.reference = data.myCards.at(0)->reference;
    SetPreset(preset, cb);
    merged("preset");
    EXPECT_EQ(data.GetPreset(0)->reference.at("weaponslot@0"), sword);
    LockAssets("Asset", {{sword, true}}, cb);
    merged("asset");
}

TEST_F(LaterCommands, GachasShopsAndTheCashier) {
    give({{10062, 20}});
    GetGachaList(cb);
    merged("gachaList gachaRateList gachaEnsureRateList gachaExtraEnsureCountList");
    // Gacha 1 is drawn at no cost, which uses up its free draw; the check after the merge demands
    // that the client sees this too.
    draw(1, 1, {{"consumeID", gems}, {"consumeAmount", 0}});
    merged("rewardList bonusList cardList gachaList noResponseNotify");
    EXPECT_FALSE(data.gachaList.at(0)->playForFreeOne->CanUse());
    draw(2, 10, {{"consumeID", gems}, {"consumeAmount", 1500}});
    EXPECT_TRUE(merged<APIData::GachaResult>("item card").cardList);
    // The item itself names the gacha it is merged in, so the id isn't written here.
    const int merge = ItemData::GetDataInfo(10062)->param1;
    draw(merge, 2, {{"gachaIDs", Numbers{merge}}});
    merged("item gachaList");
    // This command calls back with a second argument, which `cb` doesn't take, so the lambda
    // passes on only the reply.
    GetGachaBoxList([&](const ServerResponseObject& response, bool) { cb(response); }, {101});
    answered("gachaList gachaRateList");
    EXPECT_FALSE(data.GetGachaInfoByGachaID(101).empty());
    QueryLog("gacha", {2}, nullopt, cb);
    // The ten cards from gacha 2 were drawn in one go and make a single entry.
    EXPECT_THAT(merged<APIData::LogResult<Log_Gacha>>("list").list, testing::Optional(SizeIs(1)));
    QueryLog("stuff", {gems}, nullopt, cb);
    answered<APIData::LogResult<Log_Stuff>>("list");

    GetShopList(cb);
    merged("shopList goodsList");
    BuyGoods(1, 22, 2, cb);
    merged("item goodsList playLogs rewardList bonusList");
    RecoverPoint("sp_randomgoods", Numbers{2}, cb);
    merged("goodsList");
    GetCommerceData(cb);
    merged("shopList goodsList productList cashPriceList");
    // Both ways to pay go through the same two steps: the check beforehand, whose reply needs no
    // particular key, and the payment itself, which brings the goods.
    for (const auto& [verify, pay] :
         {std::pair("12_1000", &CashierForNotRealMoney), std::pair("11_2000", &CashierForTavrin)}) {
        CashierPreCheck(verify, cb);
        answered("");
        pay(verify, cb);
        merged<APIData::ExitBattleResult>("item qualify productList finalRewards");
    }
    // Product 12 was paid for in the first round and can't be bought a second time.
    EXPECT_FALSE(CashierData::GetInstance().GetProduct(12)->CanBuy());

    // The world has the captions by which these describe themselves.
    Benefit pass = *data.benefit.at(0);
    // `pass` is a copy, so emptying its text leaves the client's state alone; `GetInfo` then has
    // to do without it.
    pass.info = {};
    // An underscore would be a sign of a caption key shown in place of its text, as in
    // "error_noRoom".
    for (const std::string& text :
         {pass.GetInfo(), Preset(0).name, CashierData::GetInstance().GetProduct(1)->GetCurreny()})
        EXPECT_THAT(text, testing::Not(Contains('_')));
}

TEST_F(LaterCommands, ExpeditionsTheGardenAndTheCasino) {
    give({{10072, 1}, {10073, 9}, {10074, 9}, {10075, 9}, {10076, 9}, {10014, 999}});
    GetExpedition(cb);
    answered<APIData::GetExpeditionResult>("list rewards");
    StartExpedition(101, {data.myCards.at(0)->assetID}, cb);
    merged<APIData::StartExpeditionResult>("expedition hasGossip item card");
    // Lets the expedition run on until it can be settled.
    passHours(3);
    SettleExpedition(101, false, cb);
    merged<APIData::SettleExpeditionResult>("finalRewards hasGossip myExpedition item card");
    // The notices come one at a time: finishing "msg" brings "event", and finishing that leaves
    // none. The ASSERT guards the dereference that follows.
    for (const char* type : {"msg", "event"}) {
        ASSERT_TRUE(data.myNotify && data.myNotify->type == type);
        SetNotifyFinish(*data.myNotify, cb);
        merged("");
    }
    EXPECT_FALSE(data.myNotify);
    SettleExpeditionFormMainQuest(cb);
    merged("finalRewards item");
    RecoverPoint("sp_quickidlegame", Numbers{1, 1}, cb);
    merged<APIData::SettleExpeditionResult>("finalRewards item playLogs");

    FarmingPlanting(1, 10070, cb);
    merged("myFarming item");
    // The item shortens the growth, so the harvest needs no `passHours`.
    FarmingSpeedUp(1, 10072, cb);
    merged("myFarming item");
    FarmingReceive({1}, cb);
    merged("myFarming item rewardList bonusList");
    FarmingCrafting({{10073, 2}, {10074, 2}, {10075, 4}, {10076, 4}}, cb);
    merged<APIData::FarmingCraftingResult>("resultType item rewardList bonusList");
    // The command and the type of its log entries have the same name. As the test uses the whole
    // namespace, both must be qualified to tell them apart.
    ServerAPI::FarmingCraftingLog(cb);
    merged<APIData::LogResult<::FarmingCraftingLog>>("list");

    GetCasinoData("Race", cb);
    // The stakes in the race are placed on a runner's id, so the runners must be fetched before
    // the games are played.
    const int runner = merged<APIData::GetCasinoData_race>("casinoData").casinoData.value().at(0).id;
    const std::pair<std::string, std::optional<NumbersByKey>> games[] = {
        {"Race", NumbersByKey{{std::to_string(runner), 1}}},
        {"Dice", NumbersByKey{{"7", 2}}},
        {"Roulette", nullopt},
        {"Slot", nullopt}};
    for (const auto& [game, stakes] : games) {
        GetCasinoResult(game, stakes, cb);
        // The result comes under the game's name in lower case: "Race" demands the key "race".
        merged<APIData::GetCasinoResult>(engine::toLowerAscii(game) + " item playLogs");
    }
}

TEST_F(LaterCommands, FriendsAndTheGuildOfTheResidents) {
    const std::string pell = find("Pell");
    AddFriend(pell, "Hello", "searchlist", cb);
    merged("socialList");
    SendFriendsGift({pell}, cb);
    merged("social_giftsender playLogs");
    GetFriendList(Texts{"mylist", "applylist", "confirmlist"}, cb);
    merged("socialList social_giftsender social_giftreceiver rewardList bonusList");
    // The resident has accepted by now: he is in the player's own list, not merely among those
    // asked.
    EXPECT_THAT(data.GetPlayerStatus(pell), Contains(SocialListType::mylist));
    EXPECT_THAT(data.social_giftsender, testing::ElementsAre(pell));
    for (const auto& [channel, partner] : {std::pair(ChatType::personal, pell), {ChatType::global, ""}}) {
        // With "all" the line is sent and the chat comes back whole; its last speaker must be
        // known to the client, or no name could be shown.
        UpdateChat(channel, "all", partner, "Hi", cb);
        merged("chatList chatProfile talkID");
        EXPECT_TRUE(data.GetPlayerInfo(data.chatList.at(data.chatList.size() - 1).UID));
        UpdateChat(channel, "update", partner, "", cb);
        merged("chatList");
        // "update" brings only what is new, and nobody has spoken since.
        EXPECT_THAT(data.chatList, IsEmpty());
    }
    DeleteFriend(pell, "mylist", cb);
    merged("socialList");

    // The three lists share one signature and one reply key, so a loop over the functions will do.
    for (const auto list : {GetRecommandOfKnightList, GetInvitationOfKnightList, GetApplyOfKnightList}) {
        list(cb);
        merged("knightFreeList");
    }
    SearchKnight(nullopt, "glow", Recruit::Mode::None, Recruit::Policy::Fun, cb);
    merged("knightFreeList");
    SendKnightApply(data.GetKnightInfoByType("tab_knight_search").at(0)->knightUID, "Me", cb);
    merged("userdata knightFreeList");
    // The application was accepted at once, and the merge above put the guild's uid into the
    // profile, which the chat needs here.
    UpdateChat(ChatType::knight, "all", data.myProfile->knightUID, "Hi", cb);
    merged("chatList");
    DonateKnight(cb);
    merged("myKnightInfo userdata item rewardList bonusList");
    // Comes last, because the chat and the donation need the membership.
    LeaveKnight(cb);
    merged("userdata");
}

TEST_F(LaterCommands, AGuildOfOnesOwn) {
    const std::string wynn = find("Wynn");
    CreateKnight("Moths", {}, {.iconID = 1, .backgroundID = 1}, "Ours", cb);
    merged("userdata myKnightInfo item");
    ChangeRecruitmentOfKnight(Recruit{.message = "Come"}, nullopt, cb);
    merged("myKnightInfo");
    // The change sent only a recruiting message, and the board text "Ours" from the founding must
    // still be there.
    EXPECT_EQ(data.myKnightInfo->recruitment.message + data.myKnightInfo->bulletinBoard, "ComeOurs");
    ChangeKnightSkill(0, 82001, cb);
    merged("myKnightInfo item");
    SendKnightInvitation(wynn, cb);
    merged("socialList");
    CancelKnightInvitation({wynn}, cb);
    merged("socialList");
    // Only now, since the guild must already be in the server's file. The next command then
    // fetches the application, and the reply after it accepts it.
    letApply("Wynn");
    GetKnightApplyAndInvitationOfPlayers(cb);
    merged("socialList userdata");
    ReplyApplyOfKnight({wynn}, true, cb);
    merged("socialList");
    GetMyKnightInfo(cb);
    merged("myKnightInfo userdata socialList");
    // The founder and Wynn. Promotion and expulsion below need Wynn to be a member.
    EXPECT_THAT(data.GetPlayerInfoByType("tab_knight_members"), SizeIs(2));
    ChangePositionOfKnight({wynn}, KnightPosition::VicePresident, cb);
    merged("socialList userdata");
    KickOutFromKnight({wynn}, cb);
    merged("socialList");
    GetActionLogOfKnight(cb);
    merged("knightActionLog userdata");
}

TEST_F(LaterCommands, CampaignsAndArenas) {
    using APIData::OverwriteMapResult;
    passStory();
    for (const std::string type : {"playercpu", "player3v3"}) {
        GetPVPInfo(type, cb);
        merged("pvpInfo battleList chatProfile ranking");
        RefreshPVPInfo(type, cb);
        merged("pvpInfo battleList chatProfile ranking");
        const std::string rival = data.battleList.at(type).at(0).UID;
        EXPECT_TRUE(data.GetPlayerInfo(rival));
        EnterPVP(type, rival, cb);
        // The reply that opens the arena is only read, not merged; `win` compares both sides once
        // the battle has been reported.
        win(answered<OverwriteMapResult>("areaID questID markMapName mapData"), type);

        const int season = data.pvpInfo.at(type)->id;
        GetRankingList(type, season, true, cb);
        merged("socialList");
        // The victory just reported must have brought points in the season that the arena's info
        // names.
        EXPECT_GT(ClientData::GetRanking(type, season)->point, 0);
    }
    // With `false` the same command ranks guilds instead of players, and so the reply carries
    // other keys.
    GetRankingList("player3v3", data.pvpInfo.at("player3v3")->id, false, cb);
    merged("knightFreeList rankingKnight");

    GetCampaignInfo("normal", cb);
    merged("campaignInfo ranking");
    EnterPVE("normal", data.campaignInfo.at("normal")->id, 1, false, cb);
    win(merged<OverwriteMapResult>("areaID questID markMapName mapData"), "normal");
    GetCampaignInfo("worldboss", cb);
    merged("wbInfo ranking");
    // The world boss has its own info, `wbInfo`, beside that of the normal campaign, and its id is
    // taken from there.
    EnterPVE("worldboss", data.wbInfo.at("worldboss")->id, 0, false, cb);
    win(answered<OverwriteMapResult>("areaID questID markMapName mapData"), "worldboss");
}

}  // namespace
