/*
 * Feeds server replies to the client and checks what remains in the state, which code the caller
 * gets, and which events, hooks, dialogs and posts follow. process returns the result code, or
 * nothing when the caller is not to be answered, while merge serves the tests that look at the
 * state alone. Hooks and listeners have to be set before the reply is processed, because they are
 * called during it. Posts to the scripted server take frames to arrive, so tests run frames or
 * wait before they count them.
 */
#include "game/foundation/EventNote.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/userdata/UserDataTest.h"

using EventNote::EventName;
using Merge = UserDataTest;

// The flag in the replies is a probe: it is valid by itself, so finding it afterwards would mean
// that a failed reply had been applied in part. The third case has an object where team needs a
// list.
TEST_F(Merge, AFailureChangesNothing) {
    const std::pair<const char*, std::optional<int>> cases[] = {
        {"", -11},
        {"null", -12},
        {R"({"flags":["a"],"team":{"id":1}})", -13},
        {R"({"flags":["a"],"errorCode":-20})", -20},
        {R"({"flags":["a"],"errorCode":-1,"reLogin":true,"result":"Again"})", std::nullopt},
        {R"({"flags":["a"],"reEnterLobby":true})", std::nullopt}};
    for (const auto& [text, code] : cases) EXPECT_EQ(process(answer(text)), code) << text;
    EXPECT_EQ(process(ServerResponseObject()), -10);
    ServerResponseObject late = answer(R"({"flags":["a"]})");
    late.IsAbandoned = true;
    EXPECT_EQ(process(late), std::nullopt);
    EXPECT_THAT(data.flags, IsEmpty());

    ASSERT_THAT(dialogs, SizeIs(2));
    EXPECT_EQ(dialogs[0].text, "Again");
    dialogs[0].close();
    EXPECT_THAT(scenes, ElementsAre("title"));
}

TEST_F(Merge, StepsKeepTheirOrderWhateverTheOrderOfTheKeys) {
    std::vector<std::string> steps;
    EventNote::RegisterEvent(EventName::UpdateItem, [&](const EventNote::IEventData*) {
        steps.push_back(
            engine::compose("{0} {1} {2}", data.myProfile->name, data.myItems.size(), data.myCards.size()));
    });
    EventNote::RegisterEvent(EventName::ProcessUpdateUserDataFinish,
                             [&](const EventNote::IEventData*) { steps.push_back("finish"); });
    netHooks.lobby.UpdateHint = [&](const std::vector<HintType>& hints) {
        for (HintType hint : hints) steps.push_back(engine::enumName(hint));
    };
    netHooks.lobby.IsInLobby = [] { return true; };
    netHooks.lobby.MustTriggerAfterEveryGetUserData = [&] { steps.push_back("duties"); };

    // The keys are in reverse on purpose. When UpdateItem fires, the name and the item are already
    // in place but no card is, and the hints, duties and finish follow. The second argument lets
    // the duties run.
    process(answer(R"({"hints":{},"card":[{"id":99}],"item":[{"id":10}],"userdata":{"name":"Bo"}})"), true);
    EXPECT_THAT(steps, ElementsAre("Bo 1 0", "GuildSkill", "TeamTraining", "Yggdrasill",
                                   "ExpeditionCollection", "Character", "Expedition", "duties", "finish"));
    // The card data changed after tick 0 but not after the present moment.
    EXPECT_TRUE(data.NeedUpdate("Card", 0));
    EXPECT_FALSE(data.NeedUpdate("Card", engine::time().now().ticks));

    steps.clear();
    merge("{}");
    // Even an empty reply refreshes the Expedition hint and reports its end.
    EXPECT_THAT(steps, ElementsAre("Expedition", "finish"));
}

TEST_F(Merge, EachCollectionHasItsRuleForWhatIsAbsentEmptyOrNull) {
    merge(R"({"item":[{"id":10}],"flags":["a"],"castle":[{"id":1}],"Notify":{},"rewardList":[{"id":10}],
        "goodsList":{"1":[{"id":1}],"2":[{"id":2}]},"preset":{"id_0":{"name":"Mine"}},"hints":{"gift":3},
        "ranking":{"pvp":[{"id":3}]},"campaignInfo":{"x":{"areaID":5}},"social_giftsender":["u2"],
        "myExpedition":[{"id":1},{"id":2}],"team":[{"type":"normal"}]})");
    // The same gesture means different things: an empty list clears the items but not castle, and
    // null empties a goods list, resets a preset and removes a campaign but leaves flags, hints
    // and rankings alone. Absent keys keep rewardList but clear Notify.
    merge(R"({"item":[],"flags":null,"castle":[],"goodsList":{"1":null},"preset":{"id_0":null},
        "hints":{"gift":null},"ranking":{"pvp":null},"campaignInfo":{"x":null},"social_giftsender":["u3"],
        "social_gift_isAdder":true,"myExpedition":[{"id":2,"isStarted":true}],"wbInfo":null})");

    EXPECT_THAT(data.myItems, IsEmpty());
    EXPECT_TRUE(data.HasFlag("a"));
    EXPECT_THAT(data.myCastle, SizeIs(1));
    EXPECT_FALSE(data.myNotify);
    EXPECT_THAT(data.rewardList, SizeIs(1));
    EXPECT_THAT(data.goodsList.at("1"), IsEmpty());
    EXPECT_THAT(data.goodsList.at("2"), SizeIs(1));
    EXPECT_NE(data.GetPreset(0)->name, "Mine");
    EXPECT_EQ(data.myHints.at("gift"), 3);
    EXPECT_TRUE(ClientData::GetRanking("pvp", 3));
    EXPECT_FALSE(data.GetCampaignInfoByArea(5));
    // social_gift_isAdder makes the list grow; expeditions are updated by id, so the one not
    // mentioned stays.
    EXPECT_THAT(data.social_giftsender, ElementsAre("u2", "u3"));
    ASSERT_THAT(data.myExpedition, SizeIs(2));
    EXPECT_TRUE(data.myExpedition[1].isStarted);
    // The reply has no memoryCard, and the team is given four slots nonetheless.
    EXPECT_THAT(data.GetTeam("normal", 0)->memoryCard, SizeIs(4));
}

TEST_F(Merge, SkipsWhatCannotBeStoredAndGoesOn) {
    merge(R"({"card":[null],"asset":{"e":null},"flags":["after"],
        "socialList":{"MyList":[null,{},{"profile":{"UID":"u2"},"cards":[null],"assets":[null]},{"profile":{"UID":"u3"}}]},
        "chatProfile":{"u3":null,"u4":{"cards":[null]}},
        "knightFreeList":{"found":[{},{"knightUID":"k1"}]}})");
    EXPECT_THAT(data.myCards, IsEmpty());
    EXPECT_TRUE(data.myAssets.empty());
    // Null and an entry without a profile have no UID to be stored under, and u3 is given as null
    // in chatProfile, so u2 alone is listed. Null cards and assets are dropped from a player who
    // is otherwise kept.
    EXPECT_THAT(data.GetPlayerInfoByType("MyList"), SizeIs(1));
    EXPECT_THAT(data.GetPlayerStatus("u2"), ElementsAre(SocialListType::mylist));
    EXPECT_THAT(data.playerProfile.at("u2")->cards, IsEmpty());
    EXPECT_THAT(data.playerProfile.at("u2")->assets, IsEmpty());
    EXPECT_THAT(data.playerProfile.at("u4")->cards, IsEmpty());
    EXPECT_THAT(data.GetKnightInfoByType("found"), SizeIs(1));
    EXPECT_TRUE(data.HasFlag("after"));
}

// 100 and 150 are both level 2, so nothing is reported. At 300 the level left behind, 2, is handed
// over, and the repeated 300 hands over the same 2 again.
TEST_F(Merge, ALevelUpIsRememberedUntilTheNextOne) {
    std::vector<int> levels;
    netHooks.lobby.SetTmpLastLevel = [&](int level) { levels.push_back(level); };
    for (int experience : {100, 150, 300, 300})
        merge(R"({"userdata":{"experience":)" + std::to_string(experience) + "}}");
    EXPECT_THAT(levels, ElementsAre(2, 2));
}

TEST_F(Merge, AChangedTotalOfBattlePowerIsReportedOnce) {
    ClientData::Reset();
    // At level 1 and without rarity: hp 105, atk 21 + 10 + 2, and the least of 1 in def, mag and mdef.
    merge(R"({"userdata":{},"item":[{"id":15,"amount":1}],"asset":{"e1":{"assetID":"e1","id":20}},
        "card":[{"id":1,"reference":{"weaponslot@0":"e1","weaponslot@1":"gone"}},{"id":99}]})");
    EXPECT_EQ(data.localTotalCardBp, 308);
    awaitPosts(1);
    // The server's older total of 7 must not replace the local 308, nor cause a second post; the
    // 30 frames give such a post time to show up.
    merge(R"({"userdata":{"totalCardBp":7}})");  // sent before the server knew
    EXPECT_EQ(data.myProfile->totalCardBp, 308);
    runFrames(30);
    EXPECT_THAT(server.commands(), ElementsAre("UpdateTotalCardBp"));
    EXPECT_EQ(server.posts()[0].value("totalCardBp"), "308");
}

TEST_F(Merge, AFlagIsHeldOnceTheServerSaysSo) {
    server.answer("SetFlag", {ScriptedServer::reply(R"({"flags":["seen"]})")});
    data.SetFlag("seen");
    runUntil([&] { return data.HasFlag("seen"); });
    // The flag is now held, so this call sends nothing. The frames that follow would let a second
    // post arrive.
    data.SetFlag("seen");
    runFrames(10);
    EXPECT_THAT(server.posts(), SizeIs(1));
}

// Old rates of a listed gachaID are removed once, before the new ones are added. So three rows for
// 5 survive side by side and then give way to two, while 6 and 7, absent from the last reply,
// stay. The boxes' gachaList goes into item_gachaList.
TEST_F(Merge, BoxesReplaceOnlyTheRatesThatTheReplyLists) {
    merge(R"({"gachaRateList":[{"gachaID":5},{"gachaID":7}]})");
    netHooks.merge.GachaBoxes(
        R"({"gachaRateList":[{"gachaID":5},{"gachaID":6},{"gachaID":5},{"gachaID":5}]})");
    netHooks.merge.GachaBoxes(R"({"gachaList":[{"id":5}],"gachaRateList":[{"gachaID":5},{"gachaID":5}]})");
    EXPECT_THAT(data.GetGachaInfoByGachaID(5), SizeIs(2));
    EXPECT_THAT(data.GetGachaInfoByGachaID(6), SizeIs(1));
    EXPECT_THAT(data.GetGachaInfoByGachaID(7), SizeIs(1));
    EXPECT_TRUE(data.item_gachaList.contains(5));
    EXPECT_THAT(data.gachaList, IsEmpty());
}

TEST_F(Merge, TheCallerIsAnsweredWhateverIsThrown) {
    netHooks.lobby.IsInLobby = [] { return true; };
    netHooks.lobby.MustTriggerAfterEveryGetUserData = [] { throw std::runtime_error("a duty"); };
    // The duties run after the merge has succeeded, so their exception leaves the result at 0. A
    // hint is updated within the merge, and there an exception makes the reply count as
    // unreadable.
    EXPECT_EQ(process(answer("{}"), true), 0);
    netHooks.lobby.UpdateHint = [](const auto&) { throw std::runtime_error("a hint"); };
    EXPECT_EQ(process(answer(R"({"card":[{"id":2}]})")), ServerAPI::RESULT_UNREADABLE);
}

TEST_F(Merge, NoUserIDReachesTheLog) {
    const LogRecorder recorded;
    data.UpdateLocalDataCache("u4711081", "public", "device");
    engine::logInfo("https://pages/?uid=u4711081");
    // The reply breaks off inside the card list, so it cannot be parsed and its text may end up in
    // an error line. One ID is known from the cache, the other appears in this reply alone, and
    // both must be masked.
    process(answer(R"({"userDataCache":{"seqID":"u2718281"},"card":["u2718281_1", "u4711081_2")"));
    EXPECT_THAT(recorded.lines, testing::Contains("https://pages/?uid=***"));
    EXPECT_THAT(recorded.lines, testing::Each(testing::Not(testing::ContainsRegex("u4711081|u2718281"))));
}
