// Accounts outlive tables: what they refer to may have gone.
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"
#include "server/rules/Expeditions.h"
#include "server/rules/Gifts.h"
#include "tests/server/ServerTest.h"

namespace server {

namespace {

using Absence = std::shared_ptr<void>;  // at its end the rows are back

// Takes the row with an id away, or that of a key of the configuration.
template <class Data>
std::function<Absence()> without(const auto& gone) {
    // The using declaration makes setRows public here, so that the lambdas below can call it.
    struct Table : Data {
        using Data::setRows;
    };
    // Nothing is removed yet. The cases are listed while the tables are whole, and a row goes only
    // when its case calls the function. The id is captured by value, because the argument is gone
    // by then.
    return [=] {
        // This is a copy, as setRows replaces the table.
        const auto all = Data::GetTable();
        auto rest = all;
        std::erase_if(rest, [&](const auto& row) {
            if constexpr (std::same_as<Data, ConfigIntData>)
                return row->key == gone;
            else
                return row->id == gone;
        });
        // An id that is not in the table would remove nothing, and the case would pass without
        // testing anything.
        EXPECT_LT(rest.size(), all.size()) << gone;
        Table::setRows(rest);
        // A shared_ptr runs its deleter even for a null pointer, and that puts the rows back when
        // the last owner ends. Two absences in one table must end in the reverse order of their
        // beginning, or the table is left incomplete.
        return Absence(nullptr, [all](void*) { Table::setRows(all); });
    };
}

using GoneRowsTest = ServerTest;

TEST_F(GoneRowsTest, AnAccountThatRefersToThemPlaysOn) {
    constexpr int bram = 21001, skill = 60202, sword = 40001, cloak = 40101, seed = 10070, title = 10090,
                  skin = 10095;
    // The account gets a reference to each kind of row that is taken away later: title, skin,
    // skill level, tags, a planted seed and equipment in the mail.
    arrange([](Call& call) {
        Player& player = call.player();
        grant(call, {{title, 1}, {skin, 1}, {10007, 100}});  // and lantern points
        player.card.at(1)->attribute["skill@60202"] = 3;
        player.userdata.titleID = title;
        player.userdata.profileTagList = {1, 2};
        player.myFarming.push_back({1, dateText(call.now), seed});
        // Both pieces lie in one gift, so that it can be received while only one of them still has
        // its row.
        sendGift(call, player, "both", {{sword, 1}, {cloak, 1}});
    });
    // The commands below are built from this state, and it is what the account is compared with at
    // the end.
    const Player player = saved();
    const std::string card = "'assetID':'" + player.card.at(0)->assetID + "'",
                      piece = "'assetID':'" + player.asset.begin()->first + "'",
                      party = "'assetIDs':['" + player.card.at(0)->assetID + "']";
    // The cases without the sword's row act on this piece, so they mean something only if it is a
    // sword.
    ASSERT_EQ(player.asset.begin()->second->id, sword);
    const std::string wearing = "{'assetType':'equip','action':'bind'," + piece + ",'json':{'slotIDs':[0]}," +
                                "'targetAssetID':'" + player.card.at(0)->assetID + "'}";
    // The 29th of February has to be accepted without a year.
    const std::string profile =
        "{'userdata':{'name':'Ada','birthMonth':2,'birthDay':29,'hairID':1,'faceID':1,'titleID':10090,"
        "'profileTagList':[1,2],'lobbyDisplayList':" +
        engine::writeJson(player.userdata.lobbyDisplayList) + "}}";

    // Serves the cases for which the tables stay whole.
    const std::function<Absence()> none = [] { return nullptr; };
    // An empty result is the default and means that the command works in spite of the gap. An
    // error is expected where the command is about the very thing that has gone. The order counts,
    // since the cases share one account: the battle must be entered before it can be left, and
    // party 101 must be under way before its row is missing.
    const struct {
        std::function<Absence()> gone;
        std::string command, params;
        const char* result = "";
    } cases[] = {
        {none, "EnterBattle", "{'areaID':90000,'questID':1}"},
        {without<CardData>(bram), "ExitBattle", "{'areaID':90000,'questID':1,'result':2}"},
        {without<CardData>(bram), "LimitBreakCard", "{" + card + "}", "#server_unknownThing"},
        {without<CardData>(bram), "UseItem", "{'type':'use','stuffs':[{'id':10030,'amount':1}]," + card + "}",
         "#server_unknownThing"},
        {without<CardData>(bram), "DoAction", wearing, "#server_unknownThing"},
        {without<SkillData>(skill), "GetGiftList", "{}"},
        {without<EquipmentData>(sword), "DoAction", wearing, "#server_unknownThing"},
        {without<EquipmentData>(sword), "DoAction", "{'assetType':'equip','action':'refine'," + piece + "}",
         "#server_unknownThing"},
        {without<EquipmentData>(sword), "ReceiveGifts", "{'uuid':['" + player.giftList.back().uuid + "']}"},
        {without<ItemData>(skin), "DoAction",
         "{'assetType':'card','action':'changeSkin'," + card + ",'json':{'id':10095}}",
         "#server_unknownThing"},
        {without<CardData>(bram), "ChangeGuildSkill", "{'changeType':0,'skillID':64001}"},
        {without<ItemData>(seed), "FarmingReceive", "{'slotIDList':[1]}"},
        {without<ItemData>(title), "ChangeProfile", profile},
        {without<ConfigIntData>("2_lobbyDisplaySize"), "ChangeProfile", profile},
        {without<TagData>(1), "ChangeProfile", profile},
        {without<DefPointData>(static_cast<int>(DefPointType::ap)), "GetUserData",
         "{'collectionList':['UserData']}"},

        {without<ConfigIntData>("2_lobby_expedition_processing_Max"), "StartExpedition",
         "{'id':101," + party + "}"},
        {without<ExpeditionData>(101), "GetExpedition", "{}"},
        {without<ExpeditionAreaData>(1), "StartExpedition", "{'id':103," + party + "}"},
        {without<ExpeditionData>(1), "SettleExpedition", "{'id':103}"},
        {none, "SettleExpedition", "{'id':1,'isContinue':true}"},
    };
    for (const auto& [gone, command, params, result] : cases) {
        // It ends with each turn of the loop, so the next case starts from whole tables.
        const Absence absence = gone();
        EXPECT_EQ(send(command, params).result(), result) << command << " " << params;
    }
    // The gift held two pieces, but the sword had no row when it was received. Only the cloak
    // arrived, and the gift did not fail as a whole.
    EXPECT_EQ(saved().asset.size(), player.asset.size() + 1) << "the cloak of the mail";
    // Tag 1 had no row while the profile was saved, so it was dropped and tag 2 stayed.
    EXPECT_EQ(saved().userdata.profileTagList, std::vector{2});
    // The skill's row was missing for a while, yet the level must not be cleared away as invalid.
    EXPECT_EQ(saved().card.at(1)->GetAttribute("skill@60202"), 3) << "paid for";
}

TEST_F(GoneRowsTest, ANewPlayerDoesWithoutLimitsRouteAndFirstCard) {
    // Each account is made while one row is missing. Nothing is compared afterwards: it is enough
    // that the creation gets through.
    for (const auto& [name, gone] :
         {std::pair("Bea", without<ConfigIntData>("gift_max_size")),
          {"Cy", without<ExpeditionData>(1)},
          {"Eve", without<ConfigIntData>("2_profile_personal_changeDisplay_default")},
          {"Dot", without<CardData>(20100)}}) {
        const Absence absence = gone();
        newPlayer(name);
    }
}

}  // namespace

}  // namespace server
