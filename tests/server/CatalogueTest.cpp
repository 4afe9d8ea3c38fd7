#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <regex>
#include <set>

#include "engine/base/Files.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/net/Wire.h"
#include "server/game/Commands.h"

namespace server {
namespace {

// Read from the client's sources, so that a new command can't be forgotten here.
std::set<std::string> commandsOfClient() {
    const std::regex sending(R"re(\b(?:Send|SendGated|SendLocked|Call|RESTCall)\((?:host,)?\s*"(\w+)")re");
    std::set<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(SampleWorldFolder() / "../game/net")) {
        if (file.path().extension() != ".cpp") continue;
        const std::string source = engine::readText(file.path()).value();
        for (std::sregex_iterator call(source.begin(), source.end(), sending), end; call != end; ++call)
            names.insert(call->str(1));
    }
    return names;
}

TEST(CatalogueTest, TheServerKnowsEveryCommandThatTheClientSends) {
    const std::set<std::string> names = commandsOfClient();
    // One for each way of sending.
    ASSERT_THAT(names,
                testing::IsSupersetOf({"Login", "BuyGoods", "CreateAvatar", "SetFlag", "CreateSession"}));

    std::vector<std::string> unknown;
    for (const std::string& name : names)
        if (!Wire::IsHandshake(name) && !findCommand(name)) unknown.push_back(name);
    // The client has these for other editions; nothing in it calls them.
    EXPECT_THAT(unknown, testing::UnorderedElementsAre("BindDeviceID", "CashierForNivrosa", "EditCastle",
                                                       "GetCastle"));
}

}  // namespace
}  // namespace server
