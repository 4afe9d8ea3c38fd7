/*
 * Checks the answers that the client state gives to game code: amounts, teams, benefits,
 * purchases, growth of the account and what can be learned or enhanced next. A test typically
 * fills the state through merge, sets configuration with configure and master tables with rows,
 * then compares the answers with numbers worked out from those inputs. State, Profile and Records
 * are aliases of one fixture, so they group the tests by name without changing their setup. Within
 * a test the calls build on each other: a later merge or configure acts on what the earlier ones
 * left, so their order matters.
 */
#include <fmt/format.h>

#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/config/CurveAbilityData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/config/VIPCurveData.h"
#include "game/masterdata/features/YggdrasillData.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/masterdata/things/EquipTypeData.h"
#include "game/masterdata/things/RefineData.h"
#include "game/userdata/AssetCapacity.h"
#include "game/userdata/CardsOnShow.h"
#include "game/userdata/ExpeditionCollection.h"
#include "game/userdata/GuildSkills.h"
#include "game/userdata/TeamTraining.h"
#include "game/userdata/VIP.h"
#include "game/userdata/Yggdrasill.h"
#include "tests/game/userdata/UserDataTest.h"

using State = UserDataTest;
using Profile = UserDataTest;
using Records = UserDataTest;

// Item 10 is counted together with item 11, the gem of this platform: 5 + 30 = 35. Until
// gemSeperatePlatform is set, a question about item 12 is answered with the amount of item 11;
// afterwards both platforms count, which makes 5 + 30 + 20 = 55.
TEST_F(State, GemsOfTheOtherPlatformCountOnlyWhereConfigured) {
    merge(R"({"item":[{"id":10,"amount":5},{"id":11,"amount":30},{"id":12,"amount":20}]})");
    EXPECT_EQ(data.GetAmount(10), 35);
    EXPECT_EQ(data.GetAmount(12), 30);
    configure(R"("gemSeperatePlatform":1)");
    EXPECT_EQ(data.GetAmount(10), 55);
    EXPECT_TRUE(data.IsItemEnough(10, 55));
    // Item 11 now stands for 30 + 20 = 50, which covers two uses at 20. A price of zero sets no
    // limit and is answered with -1, so callers must not take that for a count. A negative stock
    // gives 0 uses.
    EXPECT_EQ(data.CountCanUseMaxTimes(11, 20), 2);
    EXPECT_EQ(data.CountCanUseMaxTimes(11, 0), -1);
    merge(R"({"item":[{"id":15,"amount":-1}]})");
    EXPECT_EQ(data.CountCanUseMaxTimes(15, 1), 0);
    EXPECT_FALSE(data.IsConsumeEnough(11, 51));
}

TEST_F(State, ValuesOfTheProfilePoseAsItems) {
    EXPECT_EQ(data.GetItemAmount(13), 0);
    // The stored 12.9 becomes 14.9 with the two recovered points, and as an item amount it loses
    // its fraction.
    merge(
        R"({"userdata":{"point":{"ap":12.9},"point_lastupdate":{"ap":"2024-03-05T11:54:00Z"},"attribute":{"cardLevelSummary":7}},"card":[{"id":2,"rare":3}]})");
    EXPECT_EQ(data.GetItemAmount(13), 14);  // two have come back
    EXPECT_EQ(data.GetItemAmount(14), 27);
    // These amounts are worked out from the profile on demand, so nothing may appear in the stored
    // item list.
    EXPECT_THAT(data.myItems, IsEmpty());
}

// Rewards are equal when both id and originID agree. The first and third add up to 5 + 3 = 8 in
// the place of the first, while the second has no originID and stays a separate entry.
TEST_F(State, EqualRewardsAddUpInACopy) {
    const auto rewards = read<std::vector<Stuff>>(
        R"([{"id":1,"amount":5,"originID":4},{"id":1,"amount":2},{"id":1,"amount":3,"originID":4}])");
    const std::vector<Stuff> merged = ClientData::MergeSameContent(rewards);
    ASSERT_THAT(merged, SizeIs(2));
    EXPECT_EQ(merged[0].amount, 8);
    EXPECT_EQ(merged[0].originID, 4);
}

// The slots name a before b, but the result follows the order in which the reply listed the
// assets. Both have id 20, so equips_info holds one entry for the pair.
TEST_F(State, EquipmentIsListedInTheOrderOfTheAssets) {
    merge(R"({"asset":{"b":{"assetID":"b","id":20},"a":{"assetID":"a","id":20}}})");
    Card::EquipList worn =
        read<Card>(R"({"reference":{"weaponslot@0":"a","weaponslot@1":"b"}})").GetEquipList(true);
    EXPECT_THAT(Asset::GetAssets(worn.equips), ElementsAre("b", "a"));
    EXPECT_THAT(worn.equips_info, SizeIs(1));
}

TEST_F(State, AssetsAreToldApartByRangeTypeAndWearer) {
    using Type = SerialDataInfo::Type;
    // The equipment range starts at 2 * 10 = 20 and is 10 wide, so ids 20 to 29 belong to it and
    // 30 does not.
    configure(R"("serialRange":10,"serialIndexEquip":2,"serialRangeEquip":10)");
    rows<EquipTypeData>(R"([{"id":1},{"id":2,"isntEquipment":true}])");
    rows<EquipmentData>(R"([{"id":20,"type":1},{"id":21,"type":2}])");
    merge(R"({"card":[{"assetID":"unit","id":1},{"assetID":"memory","id":2,"cardType":1}],
        "asset":{"sword":{"assetID":"sword","id":20,"bindingAssetID":"unit"},"rune":{"assetID":"rune","id":21},
                 "rowless":{"assetID":"rowless","id":29},"other":{"assetID":"other","id":30}}})");
    const auto ids = Asset::GetAssets;

    EXPECT_THAT(ids(data.GetAssets(Type::CARD)), ElementsAre("unit", "memory"));
    // Passing a second argument, even a null one, selects the overload that returns asset ids, and
    // it leaves out the card with cardType 1.
    EXPECT_THAT(data.GetAssets(Type::CARD, nullptr), ElementsAre("unit"));
    // Membership in the range is enough here, so "rowless" is listed without a row in
    // EquipmentData. The lists by type and the sizes below need the row and leave it out.
    EXPECT_THAT(data.GetAssets(Type::EQUIPMENT, nullptr), ElementsAre("sword", "rune", "rowless"));
    EXPECT_THAT(ids(data.GetEquipListByType("Equip")), ElementsAre("sword"));
    EXPECT_THAT(ids(data.GetEquipListByType("Equip_isntEquipment")), ElementsAre("rune"));
    // The sword is bound to "unit", so no free equipment of type 1 is left; the rune of type 2 is
    // unbound.
    EXPECT_EQ(std::pair(data.HasOtherEquip(1), data.HasOtherEquip(2)), std::pair(false, true));
    EXPECT_EQ(std::pair(data.GetAssetSize().equip, data.GetAssetSize().isntEquip), std::pair(1, 1));

    // The selection holds pointers from before the merge. The merge puts a new object in place of
    // the rune, and the refreshed list must hold that very object, since the matcher compares
    // pointers. The lookup by assetID covers cards as well as assets.
    const ClientData::Shared<Asset> selection{data.GetAsset("rune"), data.GetAsset("sword")};
    merge(R"({"asset":{"rune":{"assetID":"rune","id":21,"rare":4},"gone":null}})");
    EXPECT_THAT(data.UpdateEquipListBaseOnTarget(selection), ElementsAre(data.myAssets.at("rune")));
    EXPECT_EQ(data.GetAsset("memory"), data.myCards.at(1));
    EXPECT_FALSE(data.GetAsset("gone"));
}

// Type and id together identify a team. So "c" replaces "b" but leaves the normal team with id 0
// alone, and "d" and "f" are appended as new teams.
TEST_F(State, ATeamTakesThePlaceOfItsNamesakeAndIsSent) {
    merge(R"({"team":[{"type":"normal","id":0,"member":["a"]},{"type":"worldboss","id":0,"member":["b"]}]})");
    for (const char* team :
         {R"({"type":"worldboss","id":0,"member":["c"]})", R"({"type":"normal","id":1,"member":["d"]})"}) {
        data.UpdateTeammate(read<std::shared_ptr<Team>>(team), note);
        awaitOutcome();
    }
    // A null team must not be stored: the loop below dereferences every entry.
    data.UpdateTeammate(nullptr, note);
    data.UpdateTeammate(read<std::shared_ptr<Team>>(R"({"type":"normal","id":2,"member":["f"]})"), note);
    awaitOutcome();
    // Reverting with members puts them back into the existing team, so "a" becomes "e". Reverting
    // with empty lists removes the team, which takes "f" out and leaves "ecd".
    data.RevertTeammate("normal", 0, {"e"}, {""});
    data.RevertTeammate("normal", 2, {}, {});

    std::string members;
    for (const auto& team : data.myTeams) members += team->member.at(0);
    EXPECT_EQ(members, "ecd");
    // The expected text stops after the member list because the team is sent with further fields
    // behind it.
    EXPECT_THAT(server.posts().at(0).param,
                HasSubstr(R"({"team":{"type":"worldboss","id":0,"member":["c"])"));
}

// A configured 0 means the default of 20 lines, not an empty log. Adding a line puts it at the
// front and cuts the list from the other end, so 25 + 1 lines shrink to 20 or 3 and the new one
// survives.
TEST_F(State, TheCraftingLogKeepsItsNewestLines) {
    for (const auto& [configured, kept] : {std::pair{0, 20}, {3, 3}}) {
        configure(R"("2_lobby_farmingCrafting_log_amount":)" + std::to_string(configured));
        data.UpdateFarmingCraftingLogs(std::vector<FarmingCraftingLog>(25));
        data.AddFarmingCraftingLog({{}, {}, FarmingCraftingResultType::Almost});
        ASSERT_THAT(data.farmingCraftingLogs, testing::Optional(SizeIs(kept)));
        EXPECT_EQ(data.farmingCraftingLogs->front().resultType, FarmingCraftingResultType::Almost);
    }
}

TEST_F(State, TheDeviceKeepsTheIdentityAndTheChosenTeam) {
    // The arguments are seqID, publicID and deviceID, whereas the saved text has deviceID before
    // publicID.
    data.UpdateLocalDataCache("u7", "p7", "d7");
    data.UpdateTeam("normal", 3);
    // The reset clears the state in memory, so the 3 read afterwards comes from what the device
    // has stored. A type without a stored choice gives 0.
    ClientData::Reset();
    EXPECT_EQ(data.GetTeamStatus("normal"), 3);
    EXPECT_EQ(data.GetTeamStatus("worldboss"), 0);
    // With three teams the valid indices are 0 to 2, so the stored 3 falls back to 0.
    configure(R"("team_normal_max_size":3)");
    EXPECT_EQ(data.GetTeamStatus("normal"), 0) << "the fourth has gone";
    EXPECT_EQ(LocalFileHandler::instance().Load("userDataCache", true),
              R"({"seqID":"u7","deviceID":"d7","publicID":"p7"})");
}

// Once paramArray1 has entries it alone decides: 9 fails although param1 is 9, and 7 is found in
// the list. Asking for -1 matches whatever the benefit names, and the -1 in param2 accepts the
// asked 3.
TEST_F(State, BenefitsMatchByTheirListBeforeTheirSingleParameter) {
    merge(
        R"({"benefit":[{"condition":"times","paramType":"battle","paramArray1":[5,7],"param1":9,"param2":-1}]})");
    for (auto [asked, count] : {std::pair{9, 0}, {7, 1}, {-1, 1}})
        EXPECT_THAT(data.GetBenefit("times", "battle", asked, 3), SizeIs(count)) << asked;
}

TEST_F(State, BenefitsEndWithTheirPassesAndTheirHours) {
    // Pass 2 is held twice, once expired and once without an end, so it still counts as held. Pass
    // 1 has only an expired entry.
    merge(R"({"qualify":[{"id":1,"endTime":"2020/1/1"},{"id":2,"endTime":"2020/1/1"},{"id":2}]})");
    const std::pair<const char*, int> cases[] = {
        {R"("qualifications":[1])", 0},
        {R"("qualifications":[1,2])", 1},
        {R"("qualifications":[3])", 1},  // the server has granted it for another reason
        {R"("dateBegin":"2019/1/1","dateEnd":"2020/1/1")", 0}};
    for (const auto& [terms, count] : cases) {
        // The benefit list is replaced by the merge, so the counts do not pile up from case to
        // case, while the passes merged above remain.
        merge(engine::compose(R"({"benefit":[{"condition":"times",{0}}]})", terms));
        EXPECT_THAT(data.GetBenefit("times", ""), SizeIs(count)) << terms;
    }
}

TEST_F(Records, BenefitsAddTheirRatesInSinglePrecision) {
    const std::tuple<const char*, int, int> cases[] = {{"[]", 10, 10},
                                                       {R"([{"rate":1.1}])", 10, 11},
                                                       {R"([{"rate":1.5},{"rate":1.5}])", 10, 30},
                                                       {R"([{"rate":1.5,"value":2}])", 3, 7},
                                                       {R"([{"rate":1},{}])", 3, 3}};
    for (const auto& [benefits, base, result] : cases)
        EXPECT_EQ(Benefit::CalculateValue(base, read<Benefit::List>(benefits)).result, result) << benefits;
}

TEST_F(Records, BenefitsRaiseALimitButMakeNone) {
    merge(
        R"({"benefit":[{"condition":"free_times","paramType":"shop","param1":-1,"value":1}],"playLogs":[{"key":"k","counter":2}]})");
    // The limit of 2 is raised by 1, and 2 uses are logged, so 1 is left. Without a limit the
    // answer stays -1 even though the same benefit applies; adding 1 to it would turn unlimited
    // into none.
    EXPECT_EQ(read<ShopInfo>(R"({"playLogKey":"k","playLogLimit":2})").RestDailyTimes(), 1);
    EXPECT_EQ(read<ShopInfo>(R"({"playLogKey":"k"})").RestDailyTimes(), -1);
}

// The slots are read in order until one has no id. Slot 2 is missing, so the filled slot 3 is not
// reached, and the list holds the plain id and slot 1.
TEST_F(Records, AGiftEndsAtItsFirstEmptySlot) {
    const auto gifts = read<Gift>(R"({"id":1,"id_1":2,"amount_1":5,"limit_1":-1,"id_3":4})").GetGiftList();
    ASSERT_THAT(gifts, SizeIs(2));
    EXPECT_EQ(gifts[1].amount, 5);
    EXPECT_EQ(gifts[1].limit, -1);
}

TEST_F(Records, WhatKeepsAProductFromBeingBought) {
    // The experience of 100 is exactly level 2. Stage 1 of chapter 1 has an entry and counts as
    // passed, while the empty list of stage 2 does not.
    merge(
        R"({"userdata":{"experience":100},"playLogs":[{"key":"k","counter":2}],"myQuestProgress":{"1":{"1":[0],"2":[]}}})");
    const std::pair<const char*, bool> cases[] = {
        {R"({"limit":3,"billingTimes":3})", false},
        {R"({"limit":0,"playLogKey":"k","playLogLimit":3})", true},
        {R"({"limit":-1,"playLogKey":"k","playLogLimit":2})", false},
        {R"({"limit":-1,"dateBegin":"2030/1/1"})", false},
        {R"({"limit":-1,"dateEnd":"2020/1/1","preBattle":{"1":[1]},"accountLevel_up":2,"accountLevel_down":2})",
         true},
        {R"({"limit":-1,"preBattle":{"1":[1,2]}})", false},
        {R"({"limit":-1,"accountLevel_down":1})", false},
        {R"({"limit":-1,"preCashier":[1,2],"hadBeenPurchasedIDList":[1]})", false}};
    for (const auto& [product, can] : cases)
        EXPECT_EQ(read<CashierData::Product>(product).CanBuy(), can) << product;
}

// Level 2 begins at 100, so a contribution of 150 is 50 into that level.
TEST_F(Records, AGuildsLevelFollowsItsContribution) {
    configure(R"("2_lobby_knight_expCurve":0)");
    const auto guild = read<KnightInfo>(R"({"contribution":150})");
    EXPECT_EQ(std::tuple(guild.level(), guild.nowLevelContribution(), guild.nextLevelContribution()),
              std::tuple(2, 50, 200));
}

TEST_F(Records, TheBondBonusIsRoundedInSinglePrecision) {
    configure(R"("kizuna_curve":0)");
    rows<ExpCurveData>(R"([{"curve":0,"level":101,"totalExperience":1}])");
    rows<ConfigDoubleData>(R"([{"key":"ability_add_from_kizuna_hp","content":0.29}])");
    // The bonus is 100 * 0.29. In double precision that is 28.999999999999996, which would lose a
    // point when cut to an integer; in single precision it rounds to exactly 29.
    EXPECT_EQ(Card("c", 1, 0, 0, 0).GetAllAttributeExtraAbility().hp, 29);
}

TEST_F(Profile, ActionPointsRecoverUpToTheMaximumOfTheHighestListedLevel) {
    // max_value is not the maximum itself but the type of the curve that holds it. That curve ends
    // at level 2, so a higher level uses its 60.
    rows<DefPointData>(R"([{"id":1,"key":"ap","recover_value":180,"max_value":4}])");
    rows<CurveData>(R"([{"type":4,"ordinal":2,"param":60}])");
    merge(
        R"({"userdata":{"experience":300,"point":{"ap":12.4},"point_lastupdate":{"ap":"2024-03-05T11:54:00Z"}}})");
    // Six minutes at 180 seconds a point bring two points: 12.4 + 2 = 14.4. The next point still
    // lacks 0.6, which is 108 seconds.
    EXPECT_NEAR(UserInfo::GetNowAPPoint(), 14.4, 1e-6);
    EXPECT_EQ(data.myProfile->GetActionPoint(), 14);
    EXPECT_NEAR(data.myProfile->GetLastActionPoint(), 108, 1e-6);
    // A day would bring 480 points, but recovery stops at 60. A stored amount above the maximum,
    // such as the 75 below, is neither cut nor raised.
    EXPECT_EQ(data.myProfile->GetActionPointAt(ServerUtil::serverTime().addSeconds(86400)), 60);
    data.myProfile->point["ap"] = 75;
    EXPECT_EQ(UserInfo::GetNowAPPoint(), 75);
}

// The parts have fixed widths, so comparing the texts gives the same order as comparing the
// values: unpadded, "90" would sort after "100". The index and then the UID settle ties, and
// without a known sort mode they are all that is left.
TEST_F(Profile, SortTextsOrderTimesAndAmountsByTheirValue) {
    const auto member = read<UserInfo>(
        R"({"UID":"u1","knightContribution":90,"lastupdate":{"knight_join":"2024-03-05 13:07:09"}})");
    EXPECT_EQ(member.GetSortUID("KnightMember", "JOIN_TIME", 2), "JOIN_240305130709_0002_u1");
    EXPECT_EQ(member.GetSortUID("KnightMember", "CONTRIBUTE", 2), "0000000090_0002_u1");
    EXPECT_EQ(member.GetSortUID("", "", 7), "0007_u1");
}

TEST_F(Profile, AWorkingCopySharesTheCardsOnShowAndSendsNoTags) {
    merge(
        R"({"userdata":{"profileTagList":[1]},"card":[{"assetID":"main","id":1},{"assetID":"c2","id":2}]})");
    std::shared_ptr<UserInfo> copy = UserInfo::WorkingCopy(data.myProfile);
    // An assetID that no card carries is accepted, but reading the card back gives "main". It is
    // read through the original profile although the call went to the copy.
    EXPECT_TRUE(CardsOnShow::SetRepresentCard(*copy, SupportTime::represents_profile, "not mine"));
    EXPECT_EQ(CardsOnShow::GetRepresentCard(*data.myProfile, SupportTime::represents_profile)->assetID,
              "main");
    EXPECT_THAT(CardsOnShow::GetLobbyDisplayCards(*copy), SizeIs(1));
    EXPECT_THAT(data.myProfile->lobbyDisplayList, ElementsAre("main"));
    EXPECT_THAT(engine::writeJson(*copy), HasSubstr(R"("profileTagList":null)"));
}

// The lowest stat is def with 22, which lies in layer 2 at ten levels a layer; the -1 is left out
// of the comparison. The result is capped at one less than the configured number of layers, and
// nothing stops it at zero, so -1 layers give -2.
TEST_F(Profile, TheLowestTrainedStatDecidesTheLayer) {
    const auto profile =
        read<UserInfo>(R"({"teamTrainingAbilityLevel":{"hp":25,"atk":31,"def":22,"mag":40,"mdef":23,
        "criRate":24,"criDamageRate":-1,"skillPowerRate":29}})");
    for (auto [layers, layer] : {std::pair{5, 2}, {2, 1}, {-1, -2}}) {
        configure(R"("2_lobby_teamTraining_maxLayer":)" + std::to_string(layers));
        EXPECT_EQ(TeamTraining::GetTeamTrainingLayer(profile), layer);
    }
}

TEST_F(Profile, TheAccountsGrowthAddsToEveryCard) {
    configure(R"("2_lobby_expeditionCollection_curveAbilityType1":8)");
    rows<ConfigDoubleData>(R"([{"key":"teamTraining_abilityFactor_hp","content":2.5}])");
    rows<YggdrasillData>(R"([{"id":1,"hp":10,"atk":5},{"id":2,"requireID":1,"consumeNeed":3}])");
    rows<CurveAbilityData>(
        R"([{"type1":8,"type2":4,"ordinal":1,"hp":100,"atk":1},{"type1":8,"type2":4,"ordinal":2,"hp":200,"atk":2}])");
    // Training gives 3 * 2.5 = 7.5, cut to 7, the learned row gives 10, and collection 4 at level
    // 1 gives 100. The key "4x" is not a number and is skipped. The atk of 2 is the collection's
    // at level 2, so the 5 in the learned row does not enter the sum.
    const auto profile = read<UserInfo>(R"({"teamTrainingAbilityLevel":{"hp":3},"yggdrasillLearnedIDs":[1],
        "expeditionCollectionLevel":{"4":{"hp":1,"atk":2},"4x":{"hp":2}}})");
    AbilityStatus::ForInt sum;
    for (const auto& ability : player().GetAccountAbilities(profile)) AbilityStatus::AddAbility(sum, ability);
    EXPECT_EQ(sum.hp, 7 + 10 + 100);
    EXPECT_EQ(sum.atk, 2);
    EXPECT_FALSE(Yggdrasill::HasYggdrasillCanLearn(profile));
    configure(R"("2_lobby_yggdrasill_consumeItemID":10)");
    // Row 2 requires row 1, which is learned, and costs 3, so owning exactly 3 is enough.
    merge(R"({"item":[{"id":10,"amount":3}]})");
    EXPECT_TRUE(Yggdrasill::HasYggdrasillCanLearn(profile));
}

TEST_F(Profile, PurchasesAndItemsEarnWhatAVIPLevelGrants) {
    using TYPE = VIPCurveData::TYPE;
    configure(R"("vipExpCurve":0,"vipMaxLevel":2,"expandAsset_curve_eachTime_sizeAdd":4)");
    rows<ItemData>(R"([{"id":16,"usage":996}])");
    rows<CurveData>(R"([{"type":4,"ordinal":2,"param":40}])");
    rows<VIPCurveData>(R"([{"type":0,"ordinal":2,"param2":1.5},{"type":1,"ordinal":2,"param1":30},
                           {"type":8,"ordinal":1},{"type":8,"ordinal":2,"param1":5}])");
    merge(R"({"userdata":{"attribute":{"totalCashier":60,"expandAssetTimes":2}}})");
    // A lambda, because the values must be worked out anew after the second merge.
    const auto grants = [&] {
        return std::tuple(VIP::GetVIPParam(*data.myProfile, TYPE::BattleSpeed).param2,
                          AssetCapacity::maxsize_equip(), data.GetVIPProvideGuildPoint());
    };
    // Purchases of 60 stay at level 1, where no BattleSpeed row exists and the factor is 1. Two
    // expansions add 40 to a base of 200.
    EXPECT_EQ(grants(), std::tuple(1.f, 240, 0));
    merge(R"({"item":[{"id":16,"amount":40}]})");
    // The 40 of item 16 count like purchases and complete the 100 for level 2, which adds 30
    // places. The last check shows that vipMaxLevel caps the level however large the value is.
    EXPECT_EQ(grants(), std::tuple(1.5f, 270, 5));
    EXPECT_EQ(VIP::GetVIPLevel(*data.myProfile, 99'999), 2);
}

TEST_F(Profile, AGuildSkillTakesPointsAndItsOwnOrTheCommonMaterials) {
    configure(R"("guild_skill_learnRefine":1)");
    rows<RefineData>(R"([{"type":1,"id_require1":10,"amount_require1":5},
                         {"type":2,"id_require1":2000,"amount_require1":1}])");
    // Skill 1 takes its cost of 4 from the enclosing entry, so 10 - 4 = 6 points remain: a cost of
    // 6 passes and 7 fails. A type without its own row, such as 3, uses the common type 1, where
    // item 11 counts towards item 10. Type 2 has a row, so only its own material helps.
    const std::tuple<const char*, const char*, bool> cases[] = {
        {R"("learnPoint":6,"learnRefineType":-1)", "[]", true},
        {R"("learnPoint":7,"learnRefineType":-1)", "[]", false},
        {R"("learnRefineType":0)", R"([{"id":10,"amount":4}])", false},
        {R"("learnRefineType":3)", R"([{"id":11,"amount":5}])", true},
        {R"("learnRefineType":2)", R"([{"id":10,"amount":5}])", false},
        {R"("learnRefineType":2)", R"([{"id":2000,"amount":1}])", true}};
    const auto profile = read<UserInfo>(R"({"attribute":{"cardLevelSummary":10},"guildSkills":[1]})");
    for (const auto& [skill, items, can] : cases) {
        // fmt needs the braces of the JSON doubled; the lone pair receives the skill.
        rows<SkillData>(fmt::format(
            R"([{{"learnPoint":4,"$rows":[{{"id":1,"learnRefineType":-1}},{{"id":2,{}}}]}}])", skill));
        data.myItems = read<std::vector<Item>>(items);
        EXPECT_EQ(GuildSkills::HasGuildSkillCanLearn(profile), can) << skill << items;
    }
}

TEST_F(Profile, TrainingNeedsAnActiveStatWithRoomInItsLayer) {
    configure(R"("2_lobby_teamTraining_maxLayer":1,"2_lobby_teamTraining_consumeItemID":15)");
    rows<ConfigDoubleData>(R"([{"key":"teamTraining_consumeFactor","content":1.5}])");
    rows<ConfigStringData>(R"([{"key":"2_lobby_teamTraining_active_type","content":"MDEF"}])");
    // A step from 2 to 3 costs 3 * 1.5 = 4.5, so 5 items are enough and 4 are not. mdef is already
    // full at 10, so the outcome depends on def, and at 10 no amount of items helps.
    const std::tuple<int, int, bool> cases[] = {{2, 5, true}, {2, 4, false}, {10, 999, false}};
    for (const auto& [def, owned, can] : cases) {
        UserInfo profile;
        profile.teamTrainingAbilityLevel.mdef = 10;
        profile.teamTrainingAbilityLevel.def = def;
        data.myItems = {{15, owned}};
        EXPECT_EQ(TeamTraining::CanEnhanceTeamTraining(profile), can) << def << " " << owned;
    }
}

TEST_F(Profile, ACollectionGrowsInAnOpenAreaUpToTheEndOfItsCurve) {
    configure(R"("2_lobby_expeditionCollection_curveAbilityType1":8)");
    rows<ExpeditionAreaData>(R"([{"id":1,"preBattle":{"1":[1]}}])");
    rows<ExpeditionData>(R"([{"id":4,"areaID":1,"refineType":10}])");
    rows<CurveAbilityData>(R"([{"type1":8,"type2":4,"ordinal":2}])");
    // The $each block expands into three rows for the levels 0, 1 and 2, costing 1, 5 and 1. Their
    // type 11 is the refineType 10 plus one, and the rows serve atk.
    rows<RefineData>(
        R"([{"type":11,"id_require1":15,"$each":{"enhanceValue":{"from":0},"amount_require1":[1,5,1]}}])");
    const std::tuple<bool, int, int, bool> cases[] = {{false, 0, 9, false},
                                                      {true, 0, 1, true},
                                                      {true, 1, 4, false},
                                                      {true, 1, 5, true},
                                                      {true, 2, 9, false}};
    for (const auto& [isOpen, atk, owned, can] : cases) {
        UserInfo profile;
        profile.expeditionCollectionLevel["4"].atk = atk;
        data.myQuestProgress = read<QuestProgress>(isOpen ? R"({"1":{"1":[0]}})" : "{}");
        data.myItems = {{15, owned}};
        EXPECT_EQ(ExpeditionCollection::CanEnhanceExpeditionCollection(profile), can) << atk << " " << owned;
    }
}
