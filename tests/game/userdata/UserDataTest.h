/*
 * Builds small master data tables and a reset client state, feeds server answers into the update
 * of user data, and clears everything again. Rows pass from short-form JSON into static tables,
 * and each fill leaves a function in filledTables that the destructor runs. A test first adjusts
 * the tables with rows or configure, then calls merge or process and reads the outcome through
 * data.
 */
#pragma once

#include "game/battle/core/BattleCoreHooks.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/archive/ShortForms.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ProcessUpdateUserData.h"
#include "game/userdata/StartUserData.h"
#include "tests/game/net/NetTest.h"

// An empty client state over a handful of rows: the cards 1 (the main one) and 2, the gems 10 to 12, the
// action points 13, the guild points 14 and a title 15, the equipment 20, and levels that end at 100 and 300.
class UserDataTest : public NetTest {
  public:
    UserDataTest() {
        StartUserData();
        foundationHooks.serverTime = ServerUtil::serverTime;
        ClientData::Reset();
        data.myLocalDataCache = std::make_shared<LocalDataCacheObject>(identity);
        configure("");
        rows<ConfigDoubleData>("[]");
        rows<ExpCurveData>(R"([{"curve":0,"$each":{"level":{"from":1},"totalExperience":[100,300]}}])");
        rows<CardData>(R"([{"id":1,"isMain":true,"rare":1,"hp":100,"atk":20},{"id":2,"rare":1,"hp":100}])");
        rows<ItemData>(R"([{"id":10},{"id":11},{"id":12},{"id":13,"usage":998},{"id":14,"usage":997},
                           {"id":15,"usage":101,"atk":2}])");
        rows<EquipmentData>(R"([{"id":20,"atk":10}])");
    }
    ~UserDataTest() override {
        // The tables are static and outlive the fixture, so rows left in them would show up in the
        // next test.
        for (auto empty : filledTables) empty();
        SerialDataInfo::ClearStaticData();
        ClientData::Reset();
        CashierData::GetInstance() = {};
        masterDataHooks = {};
        foundationHooks = {};
        battleCoreHooks = {};
    }

    template <class Table>
    void rows(const std::string& json) {
        Table::SetDataInfo(engine::writeJson(ExpandShortForms(read<engine::JsonValue>(json))));
        // Table is a template argument and nothing is captured, so the lambda fits a plain
        // function pointer. A table filled twice is listed twice and emptied twice.
        filledTables.push_back([] { Table::SetDataInfo(""); });
    }
    // Takes bare JSON members without braces or a leading comma: "a":5 is put behind the 12 as
    // ,"a":5. The three gems stay configured in each call.
    void configure(const std::string& members) {
        rows<ConfigIntData>(
            R"([{"$keys":{"itemIDForFreeGem":10,"itemIDForAndroidGem":11,"itemIDForiOSGem":12)" +
            (members.empty() ? "" : "," + members) + "}}]");
        SerialDataInfo::ClearStaticData();
    }

    template <class T>
    static T read(const std::string& json) {
        T value;
        EXPECT_EQ(engine::readJson(json, value).message, "");
        return value;
    }

    // The error code, or nothing if nobody was called back.
    std::optional<int> process(const ServerResponseObject& response, bool triggerLobbyThings = false) {
        // The callback writes to this local by reference, so it must come before
        // ProcessUpdateUserData returns.
        std::optional<int> code;
        ServerAPI::ProcessUpdateUserData(
            response, triggerLobbyThings,
            [&](bool isFailed, int errorCode, const std::string&, const ServerAPI::UserDataReply& reply) {
                EXPECT_EQ(isFailed, !reply);
                code = errorCode;
            });
        return code;
    }
    static ServerResponseObject answer(std::string json) {
        ServerResponseObject response;
        response.Result = std::move(json);
        response.IsFailed = false;
        return response;
    }
    // An empty optional does not equal 0, so a missing callback fails too. ASSERT_EQ ends merge
    // only, not the test that called it.
    void merge(const std::string& json) { ASSERT_EQ(process(answer(json)), 0); }

    ClientData& data = ClientData::instance();

  private:
    std::vector<void (*)()> filledTables;
};
