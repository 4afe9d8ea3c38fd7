/*
 * Takes single pieces through their detail: refining, breaking limits, raising rarity, builds,
 * customisations, locking, selling and taking off. Each test opens the detail from a list, keeps
 * the piece's asset id and looks the piece up again after each change. Most actions open a dialog
 * that confirm() accepts, and some dialogs stay up for a further round until they are cancelled.
 * Refusals are set up at the server before the touch, and counts of DoAction show how many
 * commands were really sent.
 */
#include "game/equipment/detail/Piece.h"

#include "game/cards/tiles/ProfileState.h"
#include "game/equipment/detail/UIAssetLockAndSell.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpOptions.h"
#include "tests/road/equipment/BackpackTest.h"

using PieceTest = BackpackTest;

TEST_F(PieceTest, AWeaponIsRefinedTemperedBrokenAndRaised) {
    startWith({{bow, 2}});
    openTab("Equipment");
    game->snapshot("backpack-equipment");
    const std::string id = openDetail(bow);
    game->snapshot("piece");

    game->tap("Actions/Refine");
    game->settle();
    game->snapshot("piece-refine");
    confirm(false);
    EXPECT_EQ(piece(id)->GetAttribute("enhance"), 1);
    EXPECT_EQ(held(ore), 299);
    game->tap("Window/Foot/Cancel");  // the next level is offered at once

    game->tap("Actions/Bonus");
    confirm(false);
    game->tap("Window/Foot/Cancel");
    EXPECT_TRUE(game->shows("Courier Bow+1"));

    game->tap("Actions/LimitBreak");
    game->tap("Foot/Slot");
    game->settle();
    game->snapshot("piece-duplicate");
    // Of two bows only the other one is offered, since a piece can't be used up for itself.
    // Asserted because the next line takes the first tile.
    ASSERT_EQ(tiles(bow, "Selector").size(), 1u);
    game->press(*tiles(bow, "Selector")[0]->object());
    game->snapshot("piece-limitBreak");
    confirm(false);
    EXPECT_EQ(piece(id)->limit, 1);
    // The duplicate was used up by the limit break.
    EXPECT_EQ(tiles(bow).size(), 1u);

    game->tap("Actions/RareUp");
    game->settle();
    game->snapshot("piece-rareUp");
    confirm(false);
    EXPECT_EQ(piece(id)->rare, 3);
    expectAsOnTheServer();
}

TEST_F(PieceTest, ARuneGetsANewBuildAndCustomisations) {
    startWith({{sunRune, 1}}, wide, "tw");
    openTab("Runes");
    const std::string id = openDetail(sunRune);
    // Built anew from the current asset at each call, as every reply may change it.
    const auto customised = [&] {
        return Piece{*piece(id), *EquipmentData::GetDataInfo(sunRune)}.Customisations().size();
    };

    game->tap("Actions/NewBuild");
    game->settle();
    game->snapshot("rune-build");
    confirm(true);
    game->tap("Window/Foot/Cancel");
    game->tap("Actions/Customise");
    confirm(true);
    game->snapshot("rune-customise");
    // The dialog stayed open after the first customisation, so this adds a second one and makes
    // the two counted below.
    confirm(true);
    game->tap("Window/Foot/Cancel");
    EXPECT_EQ(customised(), 2u);
    game->snapshot("rune");

    game->tap("Explain");
    game->settle();
    game->snapshot("rune-buffs");
    game->pressBack();

    game->tap("Actions/Redo");
    game->wait(0.5);
    game->snapshot("rune-redo");
    // The last option in the pop-up is the customisation to be redone.
    game->press(*engine::findAll<UIPopUpOptions_selection>().back()->object());
    confirm(false);
    game->tap("Actions/Clear");
    confirm(false);
    EXPECT_EQ(customised(), 0u);
    // One for the new build, two for the customisations, one to redo and one to clear.
    EXPECT_EQ(server.count("DoAction"), 5);
    expectAsOnTheServer();
}

TEST_F(PieceTest, OnlyARefusalThatSendsToTheLobbyClosesTheDetail) {
    startWith({{shield, 1}});
    openTab("Equipment");
    const std::string id = openDetail(shield);
    game->tap("tag_120");
    game->snapshot("piece-unique");
    // The order matters: -1 keeps the detail open for the next round, while -2 closes it and so
    // has to come last.
    for (const int code : {-1, -2}) {
        server.play({.at = "DoAction", .kind = Kind::Refusal, .text = "No.", .number = code});
        game->tap("Actions/LimitBreak");
        // Pressed one by one instead of through confirm(), because the refusal's message has to be
        // answered directly after the question.
        game->tap("Window/Foot/OK");
        game->answer("Yes");
        EXPECT_EQ(game->answer(), "No.");
        EXPECT_EQ(game->find("Actions/LimitBreak") != nullptr, code == -1);
    }
    EXPECT_EQ(piece(id)->limit, 0);
    expectAsOnTheServer();
}

TEST_F(PieceTest, APieceThatWasLockedAndFreedIsSoldAndGone) {
    startWith({{daybreak, 1}});
    openTab("Equipment");
    const std::string id = openDetail(daybreak);

    // Sent only to have a request under way when the lock is clicked.
    ServerAPI::UseCoupon("LANTERN", {});
    game->get("Keep").get<UIAssetLockAndSell>()->ClickLocker();  // dropped by the gate
    game->settle();
    // Had the click above got through, this tap would free the piece again and the check for the
    // lock would fail.
    game->tap("Keep/Lock");
    game->settle();
    EXPECT_TRUE(piece(id)->isLocked);
    game->snapshot("piece-locked");
    // Freed before the sale, which a locked piece is kept from.
    game->tap("Keep/Lock");
    game->settle();

    game->tap("Keep/Sell");
    EXPECT_THAT(game->answer("Yes"), testing::HasSubstr("Daybreak"));
    game->settle();
    EXPECT_FALSE(game->find("Keep"));
    EXPECT_THAT(tiles(daybreak), testing::IsEmpty());
}

TEST_F(PieceTest, ALongPressOnADuplicateLeavesThePieceThatIsBroken) {
    startWith({{bow, 2}});
    openTab("Equipment");
    const std::string id = tiles(bow).at(0)->thisAsset->assetID;
    // Held, the tile opens the detail at once, without the summary that a short press shows first.
    game->hold(*tiles(bow)[0]->object(), 1);
    game->tap("Actions/LimitBreak");
    game->tap("Foot/Slot");
    game->settle();
    game->hold(*tiles(bow, "Selector").at(0)->object(), 1);
    game->settle();
    game->snapshot("piece-sheet");
    // The duplicate's sheet is for reading only. Buttons on it would act on a second piece while
    // the first is being broken.
    EXPECT_FALSE(game->find("equipment_Sheet/Actions") || game->find("equipment_Sheet/Keep"));
    game->tap("equipment_Sheet/Page/Head/Back");
    game->press(*tiles(bow, "Selector").at(0)->object());
    confirm(false);
    // The limit rose on the piece that was opened first, so looking at the duplicate didn't take
    // its place.
    EXPECT_EQ(piece(id)->limit, 1);
    EXPECT_EQ(tiles(bow).size(), 1u);
}

TEST_F(PieceTest, OnlyThePlayersOwnPieceIsTakenOff) {
    startWith({{bow, 1}});
    openTab("Equipment");
    const std::string id = tiles(bow).at(0)->thisAsset->assetID;
    // Bound by a direct command, because only the taking off is under test here.
    ServerAPI::DoAction("equip", "bind", std::nullopt, ClientData::instance().myCards.at(1)->assetID,
                        Params{{id, 0}}, Request(nullptr, {}).Merge());
    game->settle();

    // The flag is static and shared by all screens, so it is set just while the detail opens and
    // put back before anything else is shown.
    ProfileState::isOtherPlayerData = true;
    openDetail(bow);
    ProfileState::isOtherPlayerData = false;
    EXPECT_FALSE(game->find("Actions/Refine") || game->find("Keep"));
    game->pressBack();
    game->settle();

    // Changing tabs builds the list anew, so that its tile shows the piece as worn.
    openTab("Runes");
    openTab("Equipment");
    game->press(*tiles(bow).at(0)->object());
    game->snapshot("backpack-worn");
    openDetail(bow);
    game->tap("Actions/TakeOff");
    game->settle();
    EXPECT_EQ(piece(id)->bindingAssetID, "");
    // Once the piece is off, the button must go as well, without the detail being reopened.
    EXPECT_FALSE(game->find("Actions/TakeOff"));
    expectAsOnTheServer();
}
