/*
 * The ways in which an account grows are tried here: levels, ranks and skills of cards, pieces of
 * equipment, training plans, the tree, guild skills and qualifications. A test gives the
 * materials, sends the command and then reads the saved account, not just the reply. Materials are
 * often given in the exact amount, so that a remainder of 0 proves the whole chain of costs.
 * States that would take long to reach by commands are written straight into the account with
 * arrange.
 */
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/things/RefineData.h"
#include "game/userdata/LookUp.h"
#include "server/rules/Levels.h"
#include "tests/server/OtherTable.h"
#include "tests/server/ServerTest.h"

namespace server {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr int gems = 10000, gold = 10003, notes = 10030, logbook = 10031, pie = 10040, scroll = 10050,
              iron = 10051, crystal = 10052, feather = 10053, prism = 10054;
constexpr int sword = 40001, cloak = 40101, rune = 40201;

class GrowthTest : public ServerTest {
  public:
    // Together with the 20,000 gold of a new account this makes a round million, from which the
    // tests count.
    GrowthTest() { give({{gold, 980'000}}); }

    // Reads the saved account anew with each call, so it shows the effect of the command just
    // sent.
    Card card() const { return ownCard(saved(), bram); }
    Asset piece(const std::string& assetID) const { return *saved().asset.at(assetID); }
    // Several pieces can share one id, so a test needs the assetID to tell them apart.
    std::string newPiece(int id) {
        std::string assetID;
        arrange([&](Call& call) { assetID = grant(call, {{id, 1}}).at(0).assetID; });
        return assetID;
    }
    // A card cannot grow beyond the level of its player, so tests of high card levels begin here.
    void reachHighestLevel() {
        arrange([](Call& call) { gainExperience(call.player(), 100'000'000); });
    }

    // An empty target is for items that are used on the account and not on a card.
    std::string use(int id, int count, const std::string& target) {
        constexpr auto params = "{{'type':'use','stuffs':[{{'id':{},'amount':{}}}],'assetID':'{}'}}";
        return send("UseItem", fmt::format(params, id, count, target)).result();
    }
    // The json goes into the request as it is, so it must be a complete value, with null for none.
    // The target is a second thing beside assetID, such as the wearer or the piece to be used up.
    std::string act(const std::string& type, const std::string& action, const std::string& assetID,
                    const std::string& json = "null", const std::string& target = "") {
        constexpr auto params =
            "{{'assetType':'{}','action':'{}','assetID':'{}','json':{},'targetAssetID':'{}'}}";
        return send("DoAction", fmt::format(params, type, action, assetID, json, target)).result();
    }
    std::string bind(const std::string& assetID, int slot, const std::string& wearer) {
        return act("equip", "bind", assetID, fmt::format("{{'{}':{}}}", assetID, slot), wearer);
    }

    // These are set before the body of the constructor runs, but after the base class is ready, so
    // the account must already have its first two cards by then.
    const std::string bram = saved().card.at(0)->assetID, saffi = saved().card.at(1)->assetID;
};

TEST_F(GrowthTest, BooksCostGoldShowInTheProfileAndComeBackWithAReset) {
    give({{logbook, 40}});
    reachHighestLevel();
    ASSERT_EQ(use(logbook, 40, bram), "");
    // 40 books give 20,000 experience, 500 each, and cost one gold per point: 1,000,000 - 20,000 =
    // 980,000.
    EXPECT_EQ(card().experience, 20'000);
    EXPECT_EQ(amount(gold), 980'000);
    const UserInfo profile = saved().userdata;
    // Four units count, and the other three are still at level 1, hence + 3.
    EXPECT_EQ(profile.GetAttribute("cardLevelSummary"), card().GetLevel() + 3);
    EXPECT_EQ(profile.GetAttribute("cardsize"), 4);
    // 20 hp for every full ten levels, so level 25 would give 2 * 20 = 40.
    EXPECT_EQ(profile.libraryAbility.hp, card().GetLevel() / 10 * 20);
    EXPECT_GT(profile.GetLibraryAbility(20101)->hp, 0);

    ASSERT_EQ(act("card", "resetLevel", bram), "");
    EXPECT_EQ(card().experience, 0);
    // The 20,000 experience come back as 8 larger items, 2,500 for each, and the reset costs 50 of
    // the 1500 gems.
    EXPECT_EQ(amount(10032), 8);
    EXPECT_EQ(amount(gems), 1450);
}

TEST_F(GrowthTest, ItemsAreNotWasted) {
    give({{notes, 95}});
    // More is offered than the card can take. Only 45 of the 50 are used, which is why 50 of the
    // 95 are left at the end, and the refusals below take none.
    EXPECT_EQ(use(notes, 50, bram), "");
    EXPECT_EQ(card().GetLevel(), 1) << "not beyond the player's level";
    // The experience is full up to the limit set by the player's level, so one more note would be
    // lost.
    EXPECT_EQ(use(notes, 1, bram), "#server_fullyGrown");
    EXPECT_EQ(use(notes, -1, saffi), "#server_badRequest");
    // One more than there are.
    EXPECT_EQ(use(notes, 51, saffi), "#server_notEnough");
    EXPECT_EQ(use(notes, 1, ""), "#server_doesNotFit");
    EXPECT_EQ(use(gold, 1, saffi), "#server_doesNotFit");
    // The card exists, but it belongs to another player.
    EXPECT_EQ(use(notes, 1, saved(newPlayer("Bea")).card.at(0)->assetID), "#server_notOwned");
    EXPECT_EQ(amount(notes), 50);
}

TEST_F(GrowthTest, WhatItemsAreForFollowsFromThem) {
    give({{pie, 2}, {10020, 2}, {10045, 1}, {10061, 2}});
    ASSERT_EQ(use(pie, 1, bram), "");
    EXPECT_EQ(card().GetAttribute("kizuna"), 40) << "he is of earth";
    ASSERT_EQ(use(10020, 2, ""), "");
    EXPECT_EQ(saved().userdata.GetActionPoint(), 120);
    ASSERT_EQ(use(10045, 1, ""), "");
    EXPECT_EQ(amount(gold), 1'000'000 + 12 * 40);
    ASSERT_EQ(use(10061, 2, ""), "");
    EXPECT_EQ(saved().asset.size(), 4);
    // The amount decides here: a single gem has no use, while 50 are the price of the first
    // enlargement of the store.
    EXPECT_EQ(use(gems, 1, ""), "#server_doesNotFit");
    ASSERT_EQ(use(gems, 50, ""), "");
    EXPECT_EQ(saved().userdata.GetAttribute("expandAssetTimes"), 1);

    // The second enlargement now costs gold as well. The request still names only the 60 gems, and
    // the server has to take the gold by itself.
    const OtherTable<RefineData> prices(R"([{"type":906,"enhanceValue":2,
        "id_require1":10000,"amount_require1":60,"id_require2":10003,"amount_require2":5}])");
    EXPECT_EQ(use(gems, 60, ""), "") << "as the screen shows it";
    const OtherTable<ItemData> items(
        R"([{"id":10040,"usage":12,"param1":100,"param2":15,"paramS1":"kizuna"}])");
    EXPECT_EQ(use(pie, 1, bram), "");
}

TEST_F(GrowthTest, CardsGrowStepByStepOnceTheyAreReady) {
    // This is exactly what the successful steps below cost together. The last line finds 0 of
    // each, so no refused step may take anything.
    give({{31001, 10}, {crystal, 5}, {feather, 5}, {scroll, 21}});
    const std::string target = "{'assetID':'" + bram + "'}";
    EXPECT_EQ(send("LimitBreakCard", target).result(), "");
    // The first step used up the ten of item 31001.
    EXPECT_EQ(send("LimitBreakCard", target).result(), "#server_notEnough");
    EXPECT_EQ(send("RareUpCard", target).result(), "#server_cardNotReady");
    EXPECT_EQ(act("card", "awaken", bram, "{'qualify':'awaken'}"), "#server_cardNotReady");

    // Level and bond are set directly, so that the quest is the only condition still open.
    arrange([&](Call& call) {
        ownCard(call.player(), bram).SetLevel(60);
        gainBond(call, ownCard(call.player(), bram), 1'000'000);
    });
    EXPECT_EQ(send("RareUpCard", target).result(), "#server_cardNotReady") << "his own quest comes first";
    arrange([](Call& call) { call.player().myQuestProgress["21001"]["21001002"] = {0}; });
    EXPECT_EQ(send("RareUpCard", target).result(), "");
    // The special awakening has to wait for the ordinary one.
    EXPECT_EQ(act("card", "awaken", bram, "{'qualify':'awaken_sp'}"), "#server_cardNotReady");
    EXPECT_EQ(act("card", "awaken", bram, "{'qualify':'awaken'}"), "");
    EXPECT_EQ(act("card", "awaken", bram, "{'qualify':'awaken'}"), "#server_fullyGrown");
    EXPECT_EQ(act("card", "awaken", bram, "{'qualify':'awaken_sp'}"), "");

    // The ids are read from the table, so that the test does not depend on which skills the card
    // has.
    const Row<CardInformation> info = CardData::GetDataInfo(21001);
    const int attack = info->skills.front(), ultimate = info->ultimate;
    const std::string skill = fmt::format("{{'id':{}}}", attack);
    // The other card has not gone through the steps above, so the same request is refused for it.
    EXPECT_EQ(act("card", "refine", saffi, skill), "#server_cardNotReady");
    EXPECT_EQ(act("card", "refine", bram, skill), "");
    EXPECT_EQ(act("card", "awakenSkill", bram, fmt::format("{{'id':{}}}", ultimate)), "");
    EXPECT_EQ(card().limit, 1);
    EXPECT_EQ(card().rare, 3);
    EXPECT_EQ(card().GetAttribute(fmt::format("skill@{}", attack)), 1);
    EXPECT_EQ(card().GetAttribute(fmt::format("awakenSkill@{}", ultimate)), 1);
    for (const int material : {31001, crystal, feather, scroll}) EXPECT_EQ(amount(material), 0) << material;
}

TEST_F(GrowthTest, LevelsOfASkillThatHasNoneCountForTheFirst) {
    const auto key = [](int skill) { return fmt::format("skill@{}", skill); };
    const Row<CardInformation> info = CardData::GetDataInfo(21001);
    // Levels are written where the rules do not allow them: on the second skill and on the
    // ultimate.
    arrange([&](Call& call) {
        auto& levels = ownCard(call.player(), bram).attribute;
        levels[key(info->skills.at(0))] = 4;
        levels[key(info->skills.at(1))] = 9;
        levels[key(info->ultimate)] = 2;
    });
    // The command itself does not matter: the account is put in order when a command is handled.
    send("GetGiftList");
    // The misplaced 9 moves to the first skill, where the higher value wins over the 4 and is not
    // added to it. The misplaced entries disappear.
    EXPECT_EQ(card().GetAttribute(key(info->skills.at(0))), 9);
    for (const int skill : {info->skills.at(1), info->ultimate})
        EXPECT_FALSE(card().IsAttributeExists(key(skill)));
}

TEST_F(GrowthTest, LevelsCountForTheBonusFormAndStayWhereTheyCanBeHad) {
    // Skill 60102 can be refined only in its awakened state and 60103 from the start, and both
    // have a bonus form. Levels under either limit must be kept.
    const OtherTable<SkillData> skills(R"([
        {"id":60101,"refineType":10,"enhanceMax":9},
        {"id":60102,"refineType":10,"enhanceMax_awaken":9,"bonusSkillID":60112},
        {"id":60103,"refineType":10,"enhanceMax":9,"bonusSkillID":60113}])");
    arrange([&](Call& call) {
        Card& card = ownCard(call.player(), bram);
        card.limit = 4;
        card.attribute = {
            {"skill@60102", 3}, {"skill@60103", 2}, {"skill@60113", 5}, {"awakenSkill@60103", 1}};
    });
    send("GetGiftList");
    using testing::Pair;
    // The bonus form takes over the 3 of 60102, as it had no level. The 5 of 60113 is higher than
    // the 2 of its base and stays, and the awakening of 60103 is passed on as well.
    EXPECT_THAT(card().attribute,
                testing::UnorderedElementsAre(Pair("skill@60102", 3), Pair("skill@60112", 3),
                                              Pair("skill@60103", 2), Pair("skill@60113", 5),
                                              Pair("awakenSkill@60103", 1), Pair("awakenSkill@60113", 1)));
}

TEST_F(GrowthTest, ASkinMustBeOwnedAndFit) {
    // Owning comes first. Once the skin is owned, it still has to belong to the card, which is why
    // bram is refused next.
    EXPECT_EQ(act("card", "changeSkin", saffi, "{'id':10095}"), "#server_notOwned");
    give({{10095, 1}});
    EXPECT_EQ(act("card", "changeSkin", bram, "{'id':10095}"), "#server_doesNotFit");
    EXPECT_EQ(act("card", "changeSkin", saffi, "{'id':10095}"), "");
    EXPECT_EQ(ownCard(saved(), saffi).GetAttribute("skin"), 10095);
}

TEST_F(GrowthTest, TheIDsOfPiecesSortInTheOrderOfObtaining) {
    std::string last = newPiece(sword);
    for (int i = 0; i < 100; ++i) {
        const std::string next = newPiece(sword);
        // exchange hands out the previous ID and stores the new one for the next turn. The pieces
        // come in quick succession, so a coarse time alone would not keep them in order.
        ASSERT_LT(std::exchange(last, next), next);
    }
}

TEST_F(GrowthTest, APieceIsWornByOneCardAndASlotHoldsOnePiece) {
    const std::string first = newPiece(sword), second = newPiece(sword);
    // A sword goes into slot 0, not into slot 1.
    EXPECT_EQ(bind(first, 1, bram), "#server_doesNotFit");
    ASSERT_EQ(bind(first, 0, bram), "");
    ASSERT_EQ(bind(second, 0, saffi), "");
    // Two things happen at once: the sword leaves bram, and the one that saffi wore is set free.
    // Card and piece refer to each other, so both sides are checked.
    ASSERT_EQ(bind(first, 0, saffi), "");
    EXPECT_THAT(card().reference, IsEmpty());
    EXPECT_EQ(piece(first).bindingAssetID, saffi);
    EXPECT_EQ(piece(second).bindingAssetID, "");
    // Slot 1 is empty, and that is no error.
    ASSERT_EQ(act("equip", "unbind", "", "{'slotIDs':[0,1]}", saffi), "");
    EXPECT_EQ(piece(first).bindingAssetID, "");
}

TEST_F(GrowthTest, WhatIsSoldLeavesNoTrace) {
    const std::string worn = newPiece(cloak);
    bind(worn, 1, bram);
    // The preset is a second place that refers to the piece, besides the card that wears it.
    ASSERT_EQ(
        send("SetPreset", "{'id':0,'name':'Warm','reference':{'weaponslot@1':'" + worn + "'}}").result(), "");
    EXPECT_EQ(send("SetPreset", "{'id':100}").result(), "#server_locked");
    // The text stops before the value, so that the same request can lock and unlock.
    const std::string lock = "{'collection':'Asset','list':[{'assetID':'" + worn + "','isLocked':";
    send("LockAssets", lock + "true}]}");
    EXPECT_EQ(act("equip", "sell", worn), "#server_isLocked");
    send("LockAssets", lock + "false}]}");
    // The same piece twice would be paid twice. The request is refused as a whole, so the piece is
    // still there for the proper sale.
    EXPECT_EQ(act("equip", "sell", "", fmt::format("{{'assetIDs':['{0}','{0}']}}", worn)),
              "#server_notOwned");

    ASSERT_EQ(act("equip", "sell", worn), "");
    EXPECT_EQ(amount(gold), 1'000'200);
    EXPECT_THAT(card().reference, IsEmpty());
    // The sale clears only the reference. The preset itself stays, with its name.
    EXPECT_THAT(saved().preset.at("id_0").reference, IsEmpty());
    EXPECT_EQ(saved().preset.at("id_0").name, "Warm");

    EXPECT_EQ(act("card", "sell", bram), "#server_cardInUse");
    give({{21004, 1}});
    // Looks into the saved account at each call, so it finds the card before the sale and nothing
    // after it.
    const auto tavi = [&] { return LookUp::first(saved().card, &Card::id, 21004); };
    ASSERT_EQ(act("card", "sell", tavi()->assetID), "");
    EXPECT_FALSE(tavi());
    EXPECT_EQ(amount(31004), 10);
}

TEST_F(GrowthTest, EquipmentImproves) {
    give({{iron, 1}, {crystal, 3}, {prism, 4}});
    const std::string own = newPiece(rune);
    EXPECT_THAT(piece(own).GetAttribute("buildID"), testing::AnyOf(1, 2, 3));
    EXPECT_THAT(piece(own).GetAttribute("buildID_suffix"), testing::AnyOf(101, 102));
    // A piece cannot be used up for its own improvement.
    EXPECT_EQ(act("equip", "limitbreak", own, "null", own), "#server_doesNotFit");
    // Each of these marks a piece as one that somebody has put work into. Without a named target
    // such a piece must not be taken as material, so the answer is that there is not enough.
    const std::function<void(Asset&)> efforts[] = {
        [](Asset& piece) { ++piece.rare; }, [](Asset& piece) { piece.attribute["enhanceBonus"] = 1; },
        [](Asset& piece) { piece.attribute["customize_grade_1"] = 1; }};
    for (const auto& effort : efforts) {
        const std::string precious = newPiece(rune);
        arrange([&](Call& call) { effort(*call.player().asset.at(precious)); });
        EXPECT_EQ(act("equip", "limitbreak", own), "#server_notEnough");
    }
    const std::string spare = newPiece(rune);
    // A piece that is named and has no work in it is used up.
    EXPECT_EQ(act("equip", "limitbreak", own, "null", spare), "");
    EXPECT_FALSE(saved().asset.contains(spare));
    for (const char* action : {"refine", "rareup", "regacha"})
        EXPECT_EQ(act("equip", action, own), "") << action;
    EXPECT_EQ(act("equip", "refineBonus", own), "#server_fullyGrown");
    EXPECT_THAT((std::vector{piece(own).limit, piece(own).rare, piece(own).GetAttribute("enhance")}),
                ElementsAre(1, 3, 1));

    give({{prism, 1}});
    // Customizing goes step by step: the second time cannot come before the first.
    EXPECT_EQ(act("equip", "customize", own, "{'customize_times':2}"), "#server_badRequest");
    EXPECT_EQ(act("equip", "customize", own, "{'customize_times':1}"), "");
    EXPECT_EQ(act("equip", "reCustomize", own, "{'customize_times':1}"), "");
    EXPECT_GT(piece(own).GetAttribute("customize_grade_1"), 0);
    EXPECT_EQ(act("equip", "clearCustomize", own), "");
    EXPECT_FALSE(piece(own).IsAttributeExists("customize_curveIndex_1"));
    // The five prisms given in two parts are used up, and the refused request took none.
    EXPECT_EQ(amount(prism), 0);
}

TEST_F(GrowthTest, AnOriginCardComesWithTheFirstUnitAndIsNoUnit) {
    const auto units = [&] { return saved().userdata.GetAttribute("cardsize"); };
    const int unitsBefore = units();
    EXPECT_TRUE(LookUp::first(saved().card, &Card::id, 20100));
    give({{21004, 1}});
    // The origin card is looked for after another command, which gives the account the chance to
    // add what belongs to the new unit.
    send("GetUserData");
    const auto origin = LookUp::first(saved().card, &Card::id, 20104);
    ASSERT_TRUE(origin);
    EXPECT_EQ(saved().hints.at("newCharacter_20104"), 1);
    // Two cards have come, the unit 21004 and its origin 20104, but only the unit counts.
    EXPECT_EQ(units(), unitsBefore + 1);
    EXPECT_EQ(act("card", "sell", origin->assetID), "#server_notForSale");
    EXPECT_EQ(
        send("UpdateTeam", "{'team':{'type':'normal','id':1,'member':['" + origin->assetID + "']}}").result(),
        "#server_badTeam");
}

TEST_F(GrowthTest, PlansHoldTargetLevels) {
    give({{10010, 500}, {10056, 6}});
    // The numbers are levels to reach and not steps to add, so sending the same plan again must
    // change nothing and cost nothing.
    for (int twice = 0; twice < 2; ++twice) {
        EXPECT_EQ(send("UpgradeTeamTraining", "{'abilityUpgradeObject':{'hp':2,'def':1,'atk':0}}").result(),
                  "");
        EXPECT_EQ(
            send("UpgradeExpeditionCollection", "{'areaAbilityUpgradeObject':{'1':{'atk':2}}}").result(), "");
    }
    EXPECT_EQ(send("UpgradeTeamTraining", "{'abilityUpgradeObject':{'hp':11}}").result(), "#server_locked");
    // Level 2 of hp costs 2 + 3 and level 1 of def costs 2, so 493 remain. A second charge would
    // leave less.
    EXPECT_EQ(amount(10010), 500 - (2 + 3) - 2);
    EXPECT_EQ(amount(10056), 0);
    EXPECT_EQ(saved().userdata.teamTrainingAbilityLevel.hp, 2);
    EXPECT_EQ(saved().userdata.expeditionCollectionLevel.at("1").atk, 2);
}

TEST_F(GrowthTest, TheTreeGrowsFromItsRootAndAResetGivesAllBack) {
    give({{10011, 9}});
    // Node 2 hangs on node 1, which is not open yet.
    EXPECT_EQ(send("UpgradeYggdrasill", "{'yggdrasillIDs':[2]}").result(), "#server_locked");
    // The nodes are named from the tip to the root. The request counts as a whole, so their order
    // in it must not matter.
    EXPECT_EQ(send("UpgradeYggdrasill", "{'yggdrasillIDs':[5,2,1]}").result(), "");
    EXPECT_EQ(amount(10011), 0);
    EXPECT_EQ(send("ResetYggdrasill").result(), "");
    // The reset returns all 9 items of the three nodes and costs 100 of the 1500 gems.
    EXPECT_EQ(amount(10011), 9);
    EXPECT_EQ(amount(gems), 1400);
}

TEST_F(GrowthTest, LanternSkillsBindPointsUntilTheyAreForgotten) {
    auto change = [&](int type, int skill) {
        return send("ChangeGuildSkill", fmt::format("{{'changeType':{},'skillID':{}}}", type, skill))
            .result();
    };
    EXPECT_EQ(change(0, 64001), "#server_notEnoughPoints");
    // 17 points are enough for either skill but not for both at once.
    give({{10007, 17}});
    send("GetTaskList");
    EXPECT_EQ(change(0, 64001), "");
    EXPECT_EQ(change(0, 64002), "#server_notEnoughPoints");
    // Type 1 forgets a skill and sets its points free, so the second one can now be learned with
    // the same 17.
    EXPECT_EQ(change(1, 64001), "");
    EXPECT_EQ(change(0, 64002), "");
    EXPECT_THAT(saved().userdata.guildSkills, ElementsAre(64002));
}

TEST_F(GrowthTest, AQualificationForAHundredYearsHasNoEnd) {
    // The amount is in minutes: 1440 are a day, and 36,500 days are a hundred years. Ten more
    // minutes of the same kind must not turn the endless one into one with a date.
    give({{50001, 36500 * 1440}, {50001, 10}, {50002, 10}});
    EXPECT_TRUE(saved().qualify.at(0).IsNoEndTime());
    EXPECT_FALSE(saved().qualify.at(1).IsNoEndTime());
}

}  // namespace

}  // namespace server
