/*
 * Takes the dialogs that ask a player to pay for improving a card or a piece of equipment through
 * their whole course. A test usually calls Setup on a hidden dialog, shows it, reads its texts and
 * presses its buttons. The outcome comes back through the callback given to Setup, which counts
 * confirmations or keeps what was used. Whether a cost can be paid depends on the player's stock,
 * so that has to be set before Setup.
 */
#include "engine/base/Json.h"
#include "game/cards/CardHooks.h"
#include "game/cards/dialogs/ItemConsumerForCard.h"
#include "game/cards/dialogs/ItemConsumerForCardAwaken.h"
#include "game/cards/dialogs/ItemConsumerForCardExp.h"
#include "game/cards/dialogs/ItemConsumerForEquip.h"
#include "game/cards/dialogs/ItemConsumerForOneConsume.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUp_.h"
#include "tests/game/cards/CardsTest.h"

namespace {

class CostDialogs : public CardsTest {
  protected:
    static constexpr int GLIMMERS = 31002, NOTES = 10030, SWORD = 40001;

    // The stock decides the two cost lists below: 2000 gold is more than 1500, while 10 glimmers
    // are exactly enough in both.
    CostDialogs() { hold({{GOLD, 1500}, {GLIMMERS, 10}}); }
    ~CostDialogs() override { cardHooks = {}; }

    // Needed before a dialog that asks again, since the question goes to the pop-up reached
    // through UIPopUp_::ins.
    void withPopUp() {
        auto* popUp = hidden<UIPopUp_>("ui/common/UIPopUp_");
        UIPopUp_::InitUIPopUp(nullptr, popUp);
    }
    // Only hp differs, so the display of an unchanged value is tested along with that of a rise.
    static ItemConsumer::Texts hpRises() { return {R"({"hp":1000,"agi":9})", R"({"hp":1100,"agi":9})"}; }

    const std::vector<Stuff> tooDear{{GOLD, 2000}, {GLIMMERS, 10}}, affordable{{GLIMMERS, 10}};
    std::shared_ptr<Card> card = own(SAFFI, "a");
    int confirmed = 0;
    ItemConsumer::Action confirm = [this] { ++confirmed; };
};

TEST_F(CostDialogs, OnlyThePlainOneOffersOKForWhatCannotBePaid) {
    for (const auto& [address, isUsable] : {std::pair{"ui/costs/Plain", true}, {"ui/costs/Enhance", false}}) {
        auto* dialog = hidden<ItemConsumer>(address);
        // Gold stands first and glimmers second, which gives the rows their names: place, then
        // item id, as in 0000_10003.
        dialog->Setup("a", tooDear, confirm, {}, "Test Cut", {},
                      {"Deals 100.", "Level 1", "Deals 120.", "Level 2"}, "", "", "A hint");
        show(dialog);
        stage.snapshot(dialog->className());
        EXPECT_EQ(stage.text("0000_10003/Left"), "Too few");
        // 10 of 10 leaves 0, which still counts as enough; only the gold is short.
        EXPECT_EQ(stage.text("0001_31002/Left"), "0");
        EXPECT_EQ(dialog->okBtn->isUsable(), isUsable);
        stage.press("Cancel");
    }
    EXPECT_EQ(confirmed, 0);
}

TEST_F(CostDialogs, OKMaySetTheSameDialogUpAgain) {
    auto* dialog = hidden<ItemConsumer>("ui/costs/Enhance");
    // This callback runs inside the dialog's own OK. If the dialog cleared its callback or hid
    // itself afterwards, the second Setup would be lost.
    const auto again = [&] {
        dialog->Setup("a", affordable, confirm, {}, "Second");
        dialog->object()->setActive(true);
    };
    dialog->Setup("a", affordable, again, {}, "First");
    show(dialog);
    stage.press("OK");
    stage.wait(0.4);
    // After the wait a closing that was still under way would have hidden the second question.
    EXPECT_TRUE(stage.shows("Second") && stage.find("Card"));
    stage.press("OK");
    EXPECT_EQ(confirmed, 1);
}

TEST_F(CostDialogs, TheOneWithFixedCostsIgnoresACardThatIsNotOwned) {
    // The component sits on a bare object without widgets, so neither Setup nor Ok may depend on
    // them.
    auto* dialog = engine::createObject("Dialog")->add<ItemConsumerForOneConsume>();
    dialog->Setup("Title", "", "", "a", affordable, confirm);
    // The unknown card must leave the first Setup in force. Ok then runs the first callback,
    // whereas this one would fail the test.
    dialog->Setup("Title", "", "", "sold", tooDear, [] { ADD_FAILURE(); });
    dialog->Ok();
    EXPECT_EQ(confirmed, 1);
}

TEST_F(CostDialogs, ALimitBreakShowsItsGainsAndAsksASecondTime) {
    withPopUp();
    auto* dialog = hidden<ItemConsumerForCard>("ui/costs/LimitBreak");
    dialog->Setup("a", affordable, confirm, {}, "Limit break", hpRises(), {"0", "1"}, "Sure?", "Really?");
    show(dialog);
    stage.snapshot("limit-break");
    // The rise is added in colour behind the old value: 1000, then +100. An unchanged value keeps
    // the colour marks with nothing between them.
    EXPECT_EQ(dialog->changeAbility->GetValue("hp"), "1000[FFD95F]+100[-]");
    EXPECT_EQ(dialog->changeAbility->GetValue("agi"), "9[FFD95F][-]");
    // Ok only opens the question here. The count stays at 0 until the pop-up is answered, and then
    // the dialog closes too.
    dialog->Ok();
    EXPECT_EQ(confirmed, 0);
    UIPopUp_::ins->OK();
    EXPECT_EQ(confirmed, 1);
    EXPECT_FALSE(dialog->isActive());
}

TEST_F(CostDialogs, TheNextStarBlinks) {
    auto* dialog = hidden<ItemConsumer>("ui/costs/RareUp");
    // The same dialog is used for both rounds, so star 4, which blinks in the first, must have
    // stopped when star 5 blinks in the second. An empty cap text also has to remove the cap's
    // row.
    for (const auto& [rare, cap] : {std::pair{3, "10"}, {4, ""}}) {
        card->rare = rare;
        dialog->Setup("a", affordable, confirm, {}, "Rare up", hpRises(), {"10", cap});
        show(dialog);
        stage.snapshot("rare-up-" + std::to_string(rare));
        for (int star = 1; star <= 5; ++star) {
            const engine::Object* overlay = stage.get("Foot/Stars").child(std::to_string(star) + "/New");
            EXPECT_EQ(overlay->isActive() && overlay->get<engine::Tween>(), star == rare + 1) << star;
        }
        EXPECT_EQ(stage.find("Cap") != nullptr, *cap != 0);
    }
}

TEST_F(CostDialogs, AwakeningShowsOnlyItsOwnPictureAndItsLevelBlocksNothing) {
    auto* dialog = hidden<ItemConsumerForCardAwaken>("ui/costs/Awaken");
    // The dialog fetches its pictures through this hook. They are handed out hidden, so a picture
    // counts below only if the dialog has turned it on.
    masterDataHooks.OpenUI = [&](const std::string& bundle, const std::string& asset) {
        return hidden<engine::Component>(bundle + "/" + asset)->object();
    };
    own(BRAM, "b");
    // Saffi has a picture for each kind of awakening and Bram has none. The second round would
    // show two if the first round's picture stayed on.
    for (const auto& [assetID, kind, pictures, level] :
         {std::tuple{"a", "awaken", 1u, "40"}, {"a", "awaken_sp", 1u, "60"}, {"b", "awaken", 0u, "40"}}) {
        dialog->Setup(assetID, affordable, confirm, {}, "Awaken", {}, {}, "Sure?");
        // Set after Setup and before showing, because Setup has no parameter for the kind.
        dialog->cardQualify = kind;
        show(dialog);
        stage.snapshot(std::string(kind) + assetID);
        EXPECT_EQ(std::ranges::count_if(stage.get("Picture/Root").childList(), &engine::Object::isActive),
                  pictures);
        // The cards are at level 1, so the condition is unmet every time, yet OK still confirms in
        // all three rounds.
        EXPECT_TRUE(stage.shows(std::string("Needs level ") + level + ": not yet"));
        stage.press("OK");
    }
    EXPECT_EQ(confirmed, 3);
}

TEST_F(CostDialogs, APiecesLimitBreakWaitsForAnUnlockedDuplicate) {
    for (const char* assetID : {"own", "locked", "spare"}) {
        // Three pieces of the same kind: the one to improve, a locked one, and one that may be
        // used up.
        auto piece = player().myAssets[assetID] = std::make_shared<Asset>();
        piece->assetID = assetID, piece->id = SWORD, piece->rare = 1,
        piece->isLocked = piece->assetID == "locked";
    }
    cardHooks.SelectEquipment = [](const CardHooks::Assets& offered, const std::string&, const auto& chosen) {
        // Neither the piece itself nor the locked one is offered, which leaves "spare".
        EXPECT_EQ(offered.size(), 1u);
        chosen(offered);
    };
    auto* dialog = hidden<ItemConsumerForEquip>("ui/costs/EquipLimitBreak");
    std::string used;
    // The second opening must start with an empty slot again; a choice kept from the first would
    // make OK usable too early.
    for (int opening = 0; opening < 2; ++opening) {
        // The sword in the costs is paid with the chosen duplicate, which is why the callback
        // receives a piece.
        dialog->Setup("own", {{SWORD, 1}, {GOLD, 500}}, [&](const auto& piece) { used += piece->assetID; },
                      {}, "Sword", {}, {"Attack +10", "Limit 0", "Attack +12", "Limit 1"});
        show(dialog);
        EXPECT_FALSE(dialog->okBtn->isUsable());
        stage.press("Slot");
        stage.snapshot("equipment-limit-break");
        stage.press("OK");
    }
    EXPECT_EQ(used, "sparespare");
}

// Adds a dialog that feeds experience items to the card and keeps what was fed, including foods
// with an amount of 0.
class ExperienceDialog : public CostDialogs {
  protected:
    void offer(int stock) {
        // Gold is plentiful at 1 per point, so the notes and the level cap are what limit a
        // choice. Item 10031 is offered too but not owned.
        hold({{GOLD, 100000}, {NOTES, stock}});
        dialog->Setup("Level up", "", "a", {{NOTES, 0}, {10031, 0}}, {GOLD, 1},
                      [this](const auto& items) { fed = items; }, {});
        show(dialog);
    }

    ItemConsumerForCardExp* dialog = hidden<ItemConsumerForCardExp>("ui/costs/Experience");
    std::vector<Stuff> fed;
};

TEST_F(ExperienceDialog, ALevelButtonAsksAndCancellingReturnsToTheDefault) {
    withPopUp();
    offer(5);
    // Five notes can't give five levels, so the button offers the four they do reach. The one for
    // ten has nothing payable and is off.
    EXPECT_EQ(stage.text("Five"), "Level +4");
    EXPECT_FALSE(stage.get("Ten").get<UIButton>()->isUsable());
    stage.press("Five");
    // Level 1 + 4, shown while the question is still open. No goes back to the dialog's default
    // choice, which reaches level 2.
    EXPECT_EQ(stage.text("After/Now"), "5");
    EXPECT_TRUE(stage.shows("Travel Notes ×4"));
    UIPopUp_::ins->No();
    EXPECT_EQ(stage.text("After/Now"), "2");

    stage.press("Five");
    UIPopUp_::ins->OK();
    EXPECT_THAT(fed,
                testing::ElementsAre(testing::Field(&Stuff::amount, 4), testing::Field(&Stuff::amount, 0)));
    // Feeding leaves the dialog open, so that more can be fed.
    EXPECT_TRUE(dialog->isActive());

    // Emptied so that the next check can tell whether Ok with nothing chosen calls back.
    fed.clear();
    offer(0);
    dialog->Ok();
    EXPECT_THAT(fed, testing::IsEmpty()) << "nothing is chosen";
}

TEST_F(ExperienceDialog, ThePreviewStopsAtTheCap) {
    card->rare = 1;
    // The card stands 120 points before the end of level 12, its cap, and can take 119. One note
    // falls short of that and the second passes it, so Most stops at 2.
    card->experience = ExpCurveData::GetTotalExpByLevel(12, 10) - 120;
    offer(9);
    stage.press("0000_10030/Stepper/Most");
    EXPECT_EQ(stage.text("0000_10030/Stepper/Count"), "2");
    EXPECT_EQ(stage.text("After/Now"), "12");
    // The last point of a level 550 long. What the second note carries beyond it is neither shown
    // here nor charged in the gold below.
    EXPECT_EQ(stage.text("After/Bar/Gained") + "/" + stage.text("After/Bar/Span"), "549/550");
    EXPECT_EQ(stage.text("0002_10003/Needed"), "119") << "what the server takes";
}

}  // namespace
