// Purchases over real HTTP, by the client's own commands and merges.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/userdata/ClientData.h"
#include "game/userdata/ProcessUpdateUserData.h"
#include "tests/stage/Road.h"
#include "tests/stage/ServerProcess.h"

namespace {

// Every test starts with its player already in the lobby, and ClientData is global, so the
// destructor empties it before the next test.
class Purchases : public testing::Test {
  public:
    static constexpr int gold = 10003, skyIron = 10051;

    Purchases() { road.walkToLobby(); }
    ~Purchases() override { ClientData::Reset(); }

    // Nothing if the command has failed.
    ServerAPI::UserDataReply merged(const std::function<void(ServerAPI::callback_sro)>& send) {
        // The callbacks share ownership of this slot, so an answer that comes after the wait has
        // given up still has somewhere to write. The optional tells "no answer yet" from an answer
        // that is a null reply.
        const auto reply = std::make_shared<std::optional<ServerAPI::UserDataReply>>();
        send([reply](const ServerResponseObject& response) {
            ServerAPI::ProcessUpdateUserData(
                response, false,
                [reply](bool, int, const std::string&, const ServerAPI::UserDataReply& read) {
                    *reply = read;
                });
        });
        EXPECT_TRUE(stage.waitUntil([&] { return reply->has_value(); }));
        return reply->value_or(nullptr);
    }
    static int amount(int id) { return ClientData::instance().GetAmount(id); }

    // The order matters: the server is up before the stage is built, road keeps to that stage, and
    // destruction runs the other way round.
    ServerProcess server;
    GameStage stage;
    Road road{stage};
};

TEST_F(Purchases, GoodsWhoseAnswerIsLostAreBoughtAndPaidOnce) {
    // Taken before the purchase: three pieces at 200 gold each, so gold falls by 600 and sky iron
    // rises by 3. A second booking would show as 1200 and 6.
    const auto expected = std::pair(amount(gold) - 3 * 200, amount(skyIron) + 3);
    server.play({.at = "BuyGoods", .kind = ServerProcess::Fault::Kind::Empty, .afterWork = true});
    const auto reply = merged([](auto answered) { ServerAPI::BuyGoods(1, 12, 3, answered); });

    const auto tokens = server.tokens("BuyGoods");
    // One token for the attempt whose answer was lost and one for the resend. They must be equal,
    // since a new token would make the resend a purchase of its own.
    ASSERT_EQ(tokens.size(), 2);
    EXPECT_EQ(tokens[0], tokens[1]);
    ASSERT_TRUE(reply && reply->rewardList);
    EXPECT_EQ(reply->rewardList->at(0).amount, 3);
    EXPECT_EQ(std::pair(amount(gold), amount(skyIron)), expected);
    // The first comparison covers what the client merged from the reply, this one what the server
    // holds.
    road.fetchUserData();
    EXPECT_EQ(std::pair(amount(gold), amount(skyIron)), expected);
}

TEST_F(Purchases, TheClientReadsAllThatIsOnOffer) {
    ASSERT_TRUE(merged(ServerAPI::GetCommerceData));
    ASSERT_TRUE(merged([](auto answered) { ServerAPI::GetGachaList(answered, {}); }));
    EXPECT_FALSE(ClientData::instance().GetGachaInfoByGachaID(1).empty());
    EXPECT_EQ(CashierData::GetInstance().GetFreeProduct().size(), 1);
    for (const auto& product : CashierData::GetInstance().productList())
        EXPECT_GE(product->GetPrice(), 0) << product->id;
    EXPECT_THAT(stage.errors, testing::IsEmpty());
}

}  // namespace
