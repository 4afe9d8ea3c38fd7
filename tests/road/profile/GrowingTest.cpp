// Every way in which a card grows, against the server.
#include "game/equipment/detail/UIEquipmentInfo.h"
#include "game/masterdata/archive/TableArchive.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/profile/rules/CardPreview.h"
#include "game/profile/rules/StatSheet.h"
#include "tests/road/profile/ProfileTest.h"

namespace {

using testing::HasSubstr;

// Each test here works the profile by touch and then compares three places: the server's copy of
// the card, the client's copy and the texts on screen. The helpers hold the repeated part of that
// comparison, so a new way of growing should end in expectShown() as well.
class Growing : public ProfileTest {
  protected:
    // The extra things are appended to those of veteran(), so whatever the veteran owns stays in
    // the list. The two levels are parameters because the player's level and the level of the
    // cards are set apart from each other.
    static server::HeadStart rich(int level, int cardLevel) {
        server::HeadStart player = veteran();
        player.level = level;
        player.cardLevel = cardLevel;
        player.things.insert(player.things.end(), {{10029, 900000}, {10003, 9000000}, {31002, 100}});
        return player;
    }

    // The entry of the card's id in CardData is dereferenced, so the id must be in the loaded
    // tables.
    static StatSheet statsOf(const std::shared_ptr<Card>& card) {
        return {card, *CardData::GetDataInfo(card->id), true};
    }
    // Compares level, limit and rarity of the server's card with those of the expected card, which
    // may be a preview that nobody owns. The power is worked out from the client's own card
    // instead, looked up afresh after the wait, so it reflects what that card wears now.
    void expectShown(const Card& expected) {
        game->wait(1.5);
        const Card stored = serversCard(expected.id);
        EXPECT_EQ(std::tuple(stored.GetLevel(), stored.limit, stored.rare),
                  std::tuple(expected.GetLevel(), expected.limit, expected.rare));
        const StatSheet stats = statsOf(own(expected.id));
        EXPECT_EQ(game->text("Identity/Level"), std::to_string(stored.GetLevel()));
        EXPECT_EQ(game->text("Identity/Power"), std::to_string(stats.BattlePower()));
    }
    void agree() {
        game->answer("Yes");
        rest();
    }
    // Feeds ten at a time until the dialog no longer offers that button, which is how the loop
    // learns that the cap is reached. If the dialog did not open, the loop would run zero times,
    // and the comparison with GetMaxLevel after it would be what notices.
    void feedToCap() {
        tap("Growth/LevelUp");
        while (game->find("Foot/Ten")) {
            game->tap("Foot/Ten");
            // Has to be read before agreeing, since it is the promise for the choice that agreeing
            // spends.
            const std::string promised = game->text("Foot/After/Now");
            agree();
            EXPECT_EQ(std::to_string(serversCard(SAFFI).GetLevel()), promised);
        }
        EXPECT_EQ(own(SAFFI)->GetLevel(), CardData::GetMaxLevel(*own(SAFFI), false));
        expectShown(*own(SAFFI));
    }
    // Takes the step of the cost dialog, whose preview is `after`, and leaves the one that follows.
    void grow(const std::string& button, const std::shared_ptr<Card>& after) {
        // The caller builds the preview from the card before this tap, so `after` describes
        // exactly one step from the present state. The promised value is kept as a number before
        // confirming, because own(SAFFI) changes with the step.
        tap(button);
        const int promised = statsOf(after).base.hp;
        EXPECT_TRUE(game->shows("+" + std::to_string(promised - statsOf(own(SAFFI)).base.hp)));
        confirm();
        // std::size of a literal counts its terminator, so "ui/profile" with its 10 characters
        // gives 11, and the slash behind the folder is cut off too. The name of the emblem's
        // parent must therefore begin with that folder.
        game->snapshot("after-" + game->get("Emblem").parent()->name.substr(std::size("ui/profile")));
        tap("Window/Foot/Cancel");
        EXPECT_EQ(statsOf(own(SAFFI)).base.hp, promised);
        expectShown(*after);
    }
    // Opens the selector of the slot and presses the piece that getBelow finds in its list. Which
    // piece that is stays open, so a test that needs its id reads it from the card afterwards.
    void wear(const std::string& row) {
        tap(row);
        game->press(*game->get("equipment_Selector/List").getBelow<UIEquipmentInfo>()->object());
        rest();
    }
};

TEST_F(Growing, OneCardGoesTheWholeWay) {
    // The steps build on each other: levels, reset, limit break, bond, rarity, awakening, skills
    // and equipment all happen to the same card. Moving one step changes what the later ones find.
    startInHub(rich(50, 40));
    open(LUMI);
    // LUMI is at her highest rarity already, so the button answers with a message and the test
    // goes on with the other card.
    tap("Growth/RareUp");
    EXPECT_EQ(game->answer(), caption("2_lobby_character_rareUp_max"));
    open(SAFFI);
    feedToCap();
    // At the cap the same button that opened the feeding dialog gives just a message.
    tap("Growth/LevelUp");
    EXPECT_TRUE(game->shows(caption("2_lobby_character_level_lvMax")));

    game->tap("Growth/Reset");
    game->answer("Yes");
    rest();
    game->snapshot("refund");
    tap("Window/Foot/OK");
    EXPECT_EQ(serversCard(SAFFI).experience, 0);
    expectShown(*own(SAFFI));

    // The preview is evaluated before grow() is entered, so it is made from the card as the reset
    // left it.
    grow("Growth/LimitBreak", CardPreview::AfterLimitBreak(*own(SAFFI)));
    // Raising the rarity is refused at this point. The gifts below raise the bond, and the same
    // button is used with success after them.
    game->tap("Growth/RareUp");
    EXPECT_EQ(game->answer(), caption("2_lobby_character_rareUp_condition_detail"));
    tap("ShowBond");
    tap("ShowGifts");
    give(PIE, true);
    game->snapshot("after-gifts");
    game->wait(4);
    EXPECT_EQ(game->text("Progress/Level"), std::to_string(serversCard(SAFFI).GetKizunaLevel()));
    // Taken after the gifts and before the reward is received, so the difference of 100 belongs to
    // the reward alone.
    const int gems = amount(GEMS);
    tap("Receive");
    EXPECT_EQ(amount(GEMS), gems + 100);
    while (!game->canPress("ShowStats")) game->pressBack(), rest();
    tap("ShowStats");
    grow("Growth/RareUp", CardPreview::AfterRareUp(*own(SAFFI)));
    // The reset has put the experience back to 0, and limit and rarity have risen since, so this
    // run climbs again, to the cap that the card has now.
    feedToCap();

    for (const char* button : {"Growth/Awaken", "Growth/AwakenSP"}) {
        tap(button);
        tap("Window/Foot/OK");
        // The pointer moves 7 characters on, six for "Growth" and one for the terminator that
        // std::size counts, which here skips the slash: "Growth/Awaken" gives "after-Awaken".
        game->snapshot(std::string("after-") + (button + std::size("Growth")));
    }
    EXPECT_TRUE(serversCard(SAFFI).HasExtraQualify("awaken_sp"));
    EXPECT_EQ(game->text("Growth/Awakened"), caption("2_lobby_character_awakenSP_done"));

    tap("ShowSkills");
    tap("RaiseSkills");
    // The attribute counts the raises and starts at 0, while the shown level starts at 1. In the
    // first round the row promises level 2 and the attribute becomes 1; in the last it promises 20
    // and the attribute becomes 19. After that the button to raise is gone.
    for (int level = 1; level <= 19; ++level) {
        EXPECT_THAT(game->text("Window/List/View/Rows/1/NextLevel"),
                    testing::EndsWith(std::to_string(level + 1)));
        game->tap("Rows/1/Raise");
        game->settle();
        EXPECT_EQ(serversCard(SAFFI).GetAttribute("skill@60203"), level);
    }
    EXPECT_FALSE(game->find("Rows/1/Raise"));
    game->pressBack();
    game->drag("Skills/Page/View", {0, 260});
    rest();
    tap("Rows/0002/Awaken");
    game->snapshot("skill-awakening");
    tap("Window/Foot/OK");
    EXPECT_EQ(serversCard(SAFFI).GetAttribute("awakenSkill@60203"), 1);

    tap("ShowEquipment");
    wear("Gear/Rows/001");
    const std::string piece = serversCard(SAFFI).reference["weaponslot@1"];
    // Stops the test if nothing was put on, since the steps below refine this very piece and look
    // it up by its id.
    ASSERT_NE(piece, "");
    tap("001/Actions/Refine");
    tap("Window/Foot/OK");
    // Closes the refining dialog, which stays open after a successful refine.
    tap("Window/Foot/Cancel");
    EXPECT_EQ(ClientData::instance().GetAsset(piece)->GetAttribute("enhance"), 1);
    expectShown(*own(SAFFI));
    game->snapshot("grown");
    tap("Tools/TakeOff");
    EXPECT_EQ(serversCard(SAFFI).reference["weaponslot@1"], "");
    expectShown(*own(SAFFI));
}

// SAFFI's equipment is saved as a preset and applied to BRAM. The rune's id is the proof: it must
// turn up in BRAM's slot on the server and in the row on screen.
TEST_F(Growing, WhatOneCardWearsGoesToAnotherByAPreset) {
    startInHub(veteran());
    open(SAFFI);
    tap("ShowEquipment");
    for (const char* row : {"Gear/Rows/000", "Gear/Rows/002", "Runes/Rows/003"}) wear(row);
    game->snapshot("worn");
    game->hold("Gear/Rows/000", 1);
    rest();
    EXPECT_TRUE(LobbyMode::instance()->GetUI("ui/equipment", "Detail")->isActive());
    game->pressBack();
    tap("Equipment/Builds");
    EXPECT_TRUE(game->find("equipment_Builds/Window"));
    game->pressBack();
    const std::string rune = own(SAFFI)->reference["weaponslot@3"];

    tap("SavePreset");
    tap("0/Select");
    // Steps back just when the arrow cannot be pressed, so the test holds whether or not the list
    // of presets closes by itself after saving.
    if (!game->canPress("Head/Next")) game->pressBack();
    // open() hands the profile two cards, BRAM and SAFFI, so the next one after SAFFI is BRAM.
    tap("Head/Next");
    tap("ApplyPreset");
    game->tap("0/Select");
    game->answer("Yes");
    rest();
    EXPECT_EQ(serversCard(BRAM).reference["weaponslot@3"], rune);
    EXPECT_EQ(game->get("Runes/Rows/003").get<UIEquipmentInfo>()->thisAsset->assetID, rune);
}

TEST_F(Growing, TheLastLimitBreakEndsWithAMessage) {
    startInHub(rich(30, 20));
    open(SAFFI);
    tap("Growth/LimitBreak");
    // The button is tapped once, because the dialog for the next limit break follows each
    // confirmed one. After the sixth there is no next step, and the message comes in its place.
    for (int limit = 0; limit < 6; ++limit) confirm();
    EXPECT_EQ(game->answer(), caption("2_lobby_character_limitBreak_max"));
    EXPECT_TRUE(game->find("Receive"));
}

TEST_F(Growing, FeedingAsksFirstWhereTheConfigurationWantsIt) {
    startInHub(veteran());
    const std::string table = ReadTable(SampleWorldFolder() / "tables/ConfigInt.json");
    const std::string key = R"("key":"charaProfile_AskForUpgrate_chara","content":)";
    // Without this check a changed sample table would let the replacement do nothing, and the test
    // would fail later for a reason that is hard to see.
    ASSERT_THAT(table, HasSubstr(key + "0"));
    ConfigIntData::SetDataInfo(engine::replaceAll(table, key + "0", key + "1"));
    open(SAFFI);
    tap("Growth/LevelUp");
    tap("Window/Foot/OK");
    EXPECT_EQ(game->answer("Yes"), caption("2_lobby_character_upgradeCard_askInfo"));
    rest();
    EXPECT_EQ(serversCard(SAFFI).GetLevel(), 21);
}

// The card starts at level 20. Five levels are refused and ten are then accepted, so it must reach
// 30; had the refused choice stayed in the selection, the second request would carry both and lead
// to 35.
TEST_F(Growing, ARefusedChoiceIsNotSpentWithTheNext) {
    startInHub(rich(50, 20));
    open(SAFFI);
    tap("Growth/LevelUp");
    server.play({.at = "UseItem", .kind = Kind::Refusal, .text = "Not today", .number = -1});
    game->tap("Foot/Five");
    agree();
    EXPECT_EQ(game->answer(), "Not today");
    game->tap("Foot/Ten");
    agree();
    EXPECT_EQ(serversCard(SAFFI).GetLevel(), 30);
}

TEST_F(Growing, NoSecondGiftGoesOutBeforeTheAnswer) {
    startInHub(veteran());
    openGifts(SAFFI);
    // With no answer to the first gift its request stays open, and pressing the button again in
    // that time must not bring up another question.
    server.play({.at = "UseItem", .kind = Kind::Silence});
    game->tap("Stepper/Plus");
    game->tap("Gifts/Give");
    game->answer("Yes");
    game->tap("Gifts/Give");
    game->wait(0.5);
    EXPECT_FALSE(game->find("MsgBox/Window"));
}

TEST_F(Growing, GiftsOfWhichThePlayerOwesSomeAreNone) {
    startInHub(veteran());
    // Replaces the whole list of items, so these two are what the player has. The owed gift at -1
    // must count as none, leaving the stepper to work on the gift of which there are three.
    ClientData::instance().myItems = {{PIE, -1}, {10041, 3}};
    openGifts(SAFFI);
    game->tap("Stepper/Plus");
    EXPECT_TRUE(game->canPress("Gifts/Give"));
}

TEST_F(Growing, AGiftThatTheGateDropsBlocksNothing) {
    startInHub(veteran());
    openGifts(SAFFI);
    const int pies = amount(PIE);
    // The unanswered skin change keeps a request open, so the gift sent after it is dropped. The
    // amount must stay the same then, and a second attempt, once the way is free, must take
    // exactly one.
    server.play({.at = "DoAction", .kind = Kind::Silence});
    ServerAPI::DoAction("card", "changeSkin", own(SAFFI)->assetID, {}, Params{{"id", 0}}, {});
    game->tap("Stepper/Plus");
    game->tap("Gifts/Give");
    game->answer("Yes");
    server.clear();
    rest();
    EXPECT_EQ(amount(PIE), pies);
    give(PIE, false);
    EXPECT_EQ(amount(PIE), pies - 1);
}

TEST_F(Growing, EveryFailureIsToldAndLeavesNothingBehind) {
    startInHub(veteran());
    // Each action is paired with the command it sends. Five actions against three failures make
    // fifteen rounds, each starting from a newly opened profile.
    const std::pair<const char*, std::function<void()>> actions[] = {
        {"UseItem", [&] { tap("Growth/LevelUp"), tap("Window/Foot/OK"); }},
        {"UseItem", [&] { tap("ShowBond"), tap("ShowGifts"), give(PIE, false); }},
        {"LimitBreakCard", [&] { tap("Growth/LimitBreak"), confirm(); }},
        {"DoAction", [&] { tap("Growth/Reset"), game->answer("Yes"); }},
        {"DoAction", [&] { tap("ShowEquipment"), wear("Gear/Rows/000"); }}};
    // The last value tells whether the failure closes the profile: a refusal leaves it open, while
    // a lost connection and an unreadable reply close it. The high number of times lets repeated
    // attempts fail as well.
    const std::tuple<Fault, std::string, bool> failures[] = {
        {{.at = "", .kind = Kind::Refusal, .text = "Not today", .number = -1}, "Not today", false},
        {{.at = "", .kind = Kind::Close, .times = 99}, caption("error_connect"), true},
        {{.at = "", .kind = Kind::Reply, .text = "{"}, caption("error_resultEmpty"), true}};
    for (const auto& [command, act] : actions)
        for (auto [fault, text, closes] : failures) {
            SCOPED_TRACE(command + (": " + text));
            open(SAFFI);
            // The loop binds a copy of the entry, so filling in the command leaves the table as it
            // was for the next action.
            fault.at = command;
            server.play(fault);
            act();
            EXPECT_THAT(game->answer(), HasSubstr(std::string(engine::trim(text))));
            server.clear();
            rest();
            // A loading screen that was counted up and not down again would stay above zero here.
            EXPECT_EQ(UILoading::Counter(), 0);
            EXPECT_EQ(profile() == nullptr, closes);
            EXPECT_TRUE(!closes || game->canPress("Navigation/Character")) << "the cost dialog closes too";
            // Brings a round that left the profile open back to the same start as one that closed
            // it.
            LobbyMode::instance()->CloseAllUI();
        }
}

}  // namespace
