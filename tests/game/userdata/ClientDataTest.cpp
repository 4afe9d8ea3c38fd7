#include "game/masterdata/CurveAbilityData.h"
#include "game/masterdata/CurveData.h"
#include "game/masterdata/DefPointData.h"
#include "game/masterdata/YggdrasillData.h"
#include "game/userdata/CardsOnShow.h"
#include "game/userdata/ExpeditionCollection.h"
#include "game/userdata/TeamTraining.h"
#include "game/userdata/Yggdrasill.h"
#include "tests/game/userdata/UserDataTest.h"

using State = UserDataTest;
using Profile = UserDataTest;
using Records = UserDataTest;

TEST_F(State, GemsOfTheOtherPlatformCountOnlyWhereConfigured) {
    merge(R"({"item":[{"id":10,"amount":5},{"id":11,"amount":30},{"id":12,"amount":20}]})");
    EXPECT_EQ(data.GetAmount(10), 35);
    EXPECT_EQ(data.GetAmount(12), 30);
    configure(R"("gemSeperatePlatform":1)");
    EXPECT_EQ(data.GetAmount(10), 55);
    EXPECT_EQ(data.CountCanUseMaxTimes(11, 20), 2);
    EXPECT_EQ(data.CountCanUseMaxTimes(11, 0), -1);
    EXPECT_FALSE(data.IsConsumeEnough(11, 51));
}

TEST_F(State, ValuesOfTheProfilePoseAsItems) {
    EXPECT_EQ(data.GetItemAmount(13), 0);
    merge(
        R"({"userdata":{"point":{"ap":12.9},"attribute":{"cardLevelSummary":7}},"card":[{"id":2,"rare":3}]})");
    EXPECT_EQ(data.GetItemAmount(13), 12);
    EXPECT_EQ(data.GetItemAmount(14), 27);
    EXPECT_THAT(data.myItems, IsEmpty());
}

TEST_F(State, EqualRewardsAddUpInACopy) {
    const auto rewards = read<std::vector<Stuff>>(
        R"([{"id":1,"amount":5,"originID":4},{"id":1,"amount":2},{"id":1,"amount":3,"originID":4}])");
    const std::vector<Stuff> merged = ClientData::MergeSameContent(rewards);
    ASSERT_THAT(merged, SizeIs(2));
    EXPECT_EQ(merged[0].amount, 8);
    EXPECT_EQ(merged[0].originID, 4);
}

TEST_F(State, EquipmentIsListedInTheOrderOfTheAssets) {
    merge(R"({"asset":{"b":{"assetID":"b","id":20},"a":{"assetID":"a","id":20}}})");
    Card::EquipList worn =
        read<Card>(R"({"reference":{"weaponslot@0":"a","weaponslot@1":"b"}})").GetEquipList(true);
    EXPECT_THAT(Asset::GetAssets(worn.equips), ElementsAre("b", "a"));
    EXPECT_THAT(worn.equips_info, SizeIs(1));
}

TEST_F(State, TheDeviceKeepsTheIdentityAndTheChosenTeam) {
    data.UpdateLocalDataCache("u7", "p7", "d7");
    data.UpdateTeam("normal", 3);
    ClientData::Reset();
    EXPECT_EQ(data.GetTeamStatus("normal"), 3);
    EXPECT_EQ(data.GetTeamStatus("worldboss"), 0);
    EXPECT_EQ(LocalFileHandler::instance().Load("userDataCache", true),
              R"({"seqID":"u7","deviceID":"d7","publicID":"p7"})");
}

TEST_F(State, BenefitsMatchByTheirListBeforeTheirSingleParameter) {
    merge(
        R"({"benefit":[{"condition":"times","paramType":"battle","paramArray1":[5,7],"param1":9,"param2":-1}]})");
    for (auto [asked, count] : {std::pair{9, 0}, {7, 1}, {-1, 1}})
        EXPECT_THAT(data.GetBenefit("times", "battle", asked, 3), SizeIs(count)) << asked;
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
    EXPECT_EQ(read<ShopInfo>(R"({"playLogKey":"k","playLogLimit":2})").RestDailyTimes(), 1);
    EXPECT_EQ(read<ShopInfo>(R"({"playLogKey":"k"})").RestDailyTimes(), -1);
}

TEST_F(Records, AGiftEndsAtItsFirstEmptySlot) {
    const auto gifts = read<Gift>(R"({"id":1,"id_1":2,"amount_1":5,"limit_1":-1,"id_3":4})").GetGiftList();
    ASSERT_THAT(gifts, SizeIs(2));
    EXPECT_EQ(gifts[1].amount, 5);
    EXPECT_EQ(gifts[1].limit, -1);
}

TEST_F(Records, WhatKeepsAProductFromBeingBought) {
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
    EXPECT_EQ(Card("c", 1, 0, 0, 0).GetAllAttributeExtraAbility().hp, 29);
}

TEST_F(Profile, ActionPointsRecoverUpToTheMaximumOfTheHighestListedLevel) {
    rows<DefPointData>(R"([{"id":1,"key":"ap","recover_value":180,"max_value":4}])");
    rows<CurveData>(R"([{"type":4,"ordinal":2,"param":60}])");
    merge(
        R"({"userdata":{"experience":300,"point":{"ap":12.4},"point_lastupdate":{"ap":"2024-03-05T11:54:00Z"}}})");
    EXPECT_NEAR(UserInfo::GetNowAPPoint(), 14.4, 1e-6);
    EXPECT_NEAR(data.myProfile->GetLastActionPoint(), 108, 1e-6);
    EXPECT_EQ(data.myProfile->GetActionPointAt(ServerUtil::serverTime().addDays(1)), 60);
    data.myProfile->point["ap"] = 75;
    EXPECT_EQ(UserInfo::GetNowAPPoint(), 75);
}

TEST_F(Profile, SortTextsUseTheTwelveHourClock) {
    const auto member = read<UserInfo>(R"({"UID":"u1","lastupdate":{"knight_join":"2024-03-05 13:07:09"}})");
    EXPECT_EQ(member.GetSortUID("KnightMember", "JOIN_TIME", 2), "JOIN_240305010709_0002_u1");
    EXPECT_EQ(member.GetSortUID("", "", 7), "0007_u1");
}

TEST_F(Profile, AWorkingCopySharesTheCardsOnShowAndSendsNoTags) {
    merge(
        R"({"userdata":{"profileTagList":[1]},"card":[{"assetID":"main","id":1},{"assetID":"c2","id":2}]})");
    std::shared_ptr<UserInfo> copy = UserInfo::WorkingCopy(data.myProfile);
    EXPECT_TRUE(CardsOnShow::SetRepresentCard(*copy, SupportTime::represents_profile, "not mine"));
    EXPECT_EQ(CardsOnShow::GetRepresentCard(*data.myProfile, SupportTime::represents_profile)->assetID,
              "main");
    EXPECT_THAT(CardsOnShow::GetLobbyDisplayCards(*copy), SizeIs(1));
    EXPECT_THAT(data.myProfile->lobbyDisplayList, ElementsAre("main"));
    EXPECT_THAT(engine::writeJson(*copy), HasSubstr(R"("profileTagList":null)"));
}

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
    const auto profile = read<UserInfo>(R"({"teamTrainingAbilityLevel":{"hp":3},"yggdrasillLearnedIDs":[1],
        "expeditionCollectionLevel":{"4":{"hp":1,"atk":2},"4x":{"hp":2}}})");
    AbilityStatus::ForInt sum;
    for (const auto& ability : player().GetAccountAbilities(profile)) AbilityStatus::AddAbility(sum, ability);
    EXPECT_EQ(sum.hp, 7 + 10 + 100);
    EXPECT_EQ(sum.atk, 2);
    EXPECT_FALSE(Yggdrasill::HasYggdrasillCanLearn(profile));
    configure(R"("2_lobby_yggdrasill_consumeItemID":10)");
    merge(R"({"item":[{"id":10,"amount":3}]})");
    EXPECT_TRUE(Yggdrasill::HasYggdrasillCanLearn(profile));
}
