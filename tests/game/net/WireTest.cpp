/*
 * Pins the text exchanged with the server and the proxy to fixed samples, then checks the order in
 * which Params writes its keys.
 */
#include "game/net/Wire.h"

#include <gtest/gtest.h>

#include "game/net/Params.h"
#include "game/net/ProxyHandler.h"

TEST(Wire, RequestsWithoutASessionUseTheFixedCipher) {
    // The exact text can be compared because the same input gives the same output here. With a
    // session, only the readable start is checked.
    EXPECT_EQ(Wire::WriteRequest(R"({"UID":"none"})", "", ""), R"({"param":"6HdIAnq+byx1YTPwc1n3+Q=="})");
    EXPECT_TRUE(Wire::WriteRequest("{}", "s1", "k3;Zq").starts_with(R"({"sessionID":"s1","param":")"));
}

TEST(Wire, RepliesAreScrambledWithTheSessionOrOnlyEncoded) {
    const std::pair<std::string, std::string> cases[] = {
        {"k3;Zq", "tyK3XTo46qOIRyJWvJI2sdxS2Wy25DuWo6rSeqlIkyK+"},
        {"", "eyJvdXRwdXQiOiJleUpsY25KdmNrTnZaR1VpT2pCOSJ9"}};
    for (const auto& [key, result] : cases) {
        // Written and read with the same command and key. An empty key takes the second form, and
        // both must return the original text.
        EXPECT_EQ(Wire::ReadEnvelope(Wire::WriteReply("UseItem", R"({"errorCode":0})", key))->result, result);
        EXPECT_EQ(Wire::ReadResult("UseItem", result, key)->output, R"({"errorCode":0})");
    }
}

TEST(Wire, TheProxysAddressIsAuthenticated) {
    std::string path = "AphI_mPrpL6WrWg3bljCaa6gJAMJXW6jiy3pczaytLHZ_Jy5aA";
    EXPECT_EQ(Wire::EncipherDomain("http://127.0.0.1:8090"), path);
    EXPECT_EQ(ProxyHandler::Decrypt_AES_GCM(path), "http://127.0.0.1:8090");
    // One changed character makes the authentication fail, so the result is empty rather than a
    // garbled address.
    path[0] = 'B';
    EXPECT_EQ(ProxyHandler::Decrypt_AES_GCM(path), std::nullopt);
}

TEST(Params, KeysKeepTheirPlaces) {
    Params param{{"id", 1}, {"isRetryEnd", false}, {"inner", Params{{"text", "a\"b"}}}};
    // Add leaves an existing key alone, so id stays 1. Set replaces the value where it stands,
    // which keeps isRetryEnd second.
    param.Add({"id", 2});
    param.Set({"isRetryEnd", true});
    EXPECT_EQ(param.Json(), R"({"id":1,"isRetryEnd":true,"inner":{"text":"a\"b"}})");
}
