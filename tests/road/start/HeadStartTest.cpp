/*
 * Checks that a veteran started in the hub has level, story progress, guild and cards, and that
 * client and server count the same cards.
 */
#include "tests/stage/StageTest.h"

TEST_F(StageTest, TheVeteranStartsWithCompanyAndThingsToSpend) {
    startInHub(veteran());
    const ClientData& data = ClientData::instance();
    EXPECT_EQ(data.myProfile->GetLevel(), 30);
    EXPECT_TRUE(data.IsPassedBattle(90000, 14));
    EXPECT_TRUE(data.HasFlag("TutorialEnd"));
    EXPECT_FALSE(data.myProfile->knightUID.empty());
    EXPECT_GE(data.myCards.size(), 9u);
    EXPECT_EQ(data.myCards.size(), serversPlayer().card.size());
}
