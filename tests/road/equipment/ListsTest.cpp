/*
 * Plays through the backpack's lists and the selectors near them: locking and selling many,
 * enlarging, merging, using an item, presets, titles and builds. The tests act by touches and then
 * read ClientData, and several end by comparing it with the server's player. Where a failure is
 * wanted, it is set up at the server just before the touch that sends the command. Two selectors
 * report through callbacks that write into locals of the test, so those locals must outlive the
 * open selector.
 */
#include "game/equipment/builds/UIBuildInfoList.h"
#include "game/equipment/items/ItemSelector_title.h"
#include "game/equipment/presets/UIPresetPanel.h"
#include "game/lobby/hints/Locker.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/AssetCapacity.h"
#include "game/userdata/VIP.h"
#include "tests/road/equipment/BackpackTest.h"

using EquipmentLists = BackpackTest;

TEST_F(EquipmentLists, ASaleOfManySparesTheLocked) {
    startWith({{bow, 3}, {shield, 1}});
    openTab("Equipment");
    game->tap("LockMany");
    game->settle();
    // The backpack's own list shows the same bows, so the search is narrowed to tiles whose path
    // names the selector.
    const std::string kept = tiles(bow, "Selector").at(1)->thisAsset->assetID;
    game->press(*tiles(bow, "Selector")[1]->object());
    game->snapshot("lock-many");
    game->tap("equipment_Selector/OK");
    game->settle();
    EXPECT_TRUE(piece(kept)->isLocked);
    game->pressBack();

    game->tap("Sell");
    // All leaves out the locked bow: two of three are sold, and one bow and the shield make the
    // two assets expected below.
    game->tap("All");
    game->snapshot("sell-many");
    game->tap("equipment_Selector/OK");
    game->answer("Yes");
    game->settle();
    game->snapshot("sell-proceeds");
    game->tap("Window/Foot/OK");
    game->pressBack();
    EXPECT_EQ(ClientData::instance().myAssets.size(), 2u);  // and the shield, which can't be sold
    EXPECT_EQ(tiles(bow).size(), 1u);

    game->tap("LockMany");  // after another list, it still begins with the locked ones
    game->settle();
    EXPECT_TRUE(tiles(bow, "Selector").at(0)->selectorUI->isActive());
    // The locked bow comes already chosen, so this press takes the choice back and OK is given
    // with nothing chosen.
    game->press(*tiles(bow, "Selector")[0]->object());
    game->tap("equipment_Selector/OK");
    game->settle();
    EXPECT_FALSE(piece(kept)->isLocked) << "the only one of a list can be freed too";
    game->tap("equipment_Selector/Head/Back");
    expectAsOnTheServer();
}

TEST_F(EquipmentLists, TheBackpackIsEnlargedForGems) {
    startWith({});
    openTab("Equipment");
    // Both are taken before the purchase, since the test checks the change and not fixed totals.
    const int room = AssetCapacity::maxsize_equip(), gems = held(10000);
    game->tap("Enlarge");
    game->settle();
    game->snapshot("enlarge");
    confirm(false);
    EXPECT_GT(AssetCapacity::maxsize_equip(), room);
    EXPECT_EQ(game->text("Holding/Most"), std::to_string(AssetCapacity::maxsize_equip()));
    EXPECT_EQ(held(10000), gems - 50);
    openTab("Runes");
    // Runes have a limit of their own, apart from that of the equipment.
    EXPECT_EQ(game->text("Holding/Most"), std::to_string(AssetCapacity::maxsize_isntEquip()));
}

TEST_F(EquipmentLists, ItemsAreShownAndMergedInWholeDraws) {
    startWith({{splinter, 95}, {10060, 2}, {31001, 12}});
    openTab("Items");
    game->press(*tiles(10060).at(0)->object());
    game->snapshot("backpack-items");
    openTab("Fragments");
    game->snapshot("backpack-fragments");
    // Splinters can be merged, yet they are not listed among the fragments.
    EXPECT_THAT(tiles(splinter), testing::IsEmpty());

    openTab("Merge");
    game->press(*tiles(splinter).at(0)->object());
    game->tap("Quantity/Plus");
    // The quantity moves in tens, the price of one merge: a single Plus makes 20, and Most makes
    // 90 of the 95 held.
    EXPECT_EQ(game->text("Quantity/Count"), "20");
    game->tap("Quantity/Most");
    game->snapshot("backpack-merge");
    game->tap("DoMerge");
    EXPECT_EQ(game->answer("Yes"), "Merge 90 × Dawn Splinter? Merges: 9");
    // The reveal is awaited by its ring so that a picture can be taken midway, before its OK
    // button comes.
    game->await("the reveal", [&] { return game->find("Ring") != nullptr; });
    game->wait(0.5);
    game->snapshot("backpack-merging");
    game->awaitButton("Window/Foot/OK");
    game->snapshot("backpack-merged");
    EXPECT_EQ(held(splinter), 5);
    game->tap("Window/Foot/OK");
    game->settle();
    // The five left over don't make up a merge, so the quantity falls to zero and the button is
    // blocked.
    EXPECT_EQ(game->text("Quantity/Count"), "0");
    EXPECT_FALSE(game->canPress("DoMerge"));
    // Nine merges gave one crystal each, on top of the 100 from startWith.
    EXPECT_EQ(held(crystal), 109);
    expectAsOnTheServer();
}

TEST_F(EquipmentLists, AnItemIsUsedFromItsLargePicture) {
    constexpr int hourglass = 10045;
    // Goes past startWith, which has no way to set the quests passed.
    startInHub({.passedQuest = 14, .things = {{hourglass, 1}}});
    openTab("Items");
    game->press(*tiles(hourglass).at(0)->object());
    game->tap("Top/Chosen");
    game->tap("Buttons/Use");
    game->settle();
    game->snapshot("item-use");
    confirm(false);
    EXPECT_EQ(held(hourglass), 0);
    EXPECT_THAT(tiles(hourglass), testing::IsEmpty());
}

TEST_F(EquipmentLists, AFailedSaleIsToldAndLeavesTheBackpackUsable) {
    startWith({{bow, 2}});
    for (const Kind kind : {Kind::Refusal, Kind::Reply, Kind::Close}) {
        // The detour by another tab makes the equipment list open afresh in each round.
        openTab("Runes");
        openTab("Equipment");
        // Repeated nine times, so that sending the sale again fails as well; clear() at the end of
        // the round removes what is left for the next kind.
        server.play({.at = "DoAction", .kind = kind, .text = "{", .number = -1, .times = 9});
        game->tap("Sell");
        game->tap("All");
        game->tap("equipment_Selector/OK");
        game->answer("Yes");
        EXPECT_NE(game->answer(), "");
        game->settle();
        // The sale's list is still open and offers both bows, so the player could try again.
        EXPECT_EQ(tiles(bow, "Selector").size(), 2u);
        expectAsOnTheServer();
        game->pressBack();
        server.clear();
    }
}

TEST_F(EquipmentLists, PagesOfPresetsOpenByVIPLevel) {
    startWith({});
    UIPresetPanel& panel = *UIPresetPanel::GetInstance();
    // Writes the total straight into the client's profile and sets the panel up again, because the
    // locks follow the level at that moment. They are counted before back is pressed, while the
    // pages are still there.
    const auto lockedAt = [&](int level) {
        ClientData::instance().myProfile->attribute[AttributeKey::Account::totalCashier] =
            ExpCurveData::GetTotalExpByLevel(level - 1, VIP::vipCurve());
        panel.Setup_savePreset({});
        game->settle();
        const size_t locked = panel.object()->getAllBelow<Locker>().size();
        game->pressBack();
        game->settle();
        return locked;
    };
    EXPECT_EQ(lockedAt(0), 4u);
    // Level 3 opens one of the four locked pages, and level 9 all of them.
    EXPECT_EQ(lockedAt(3), 3u);
    EXPECT_EQ(lockedAt(9), 0u);
}

TEST_F(EquipmentLists, APresetGoesFromOneCardToAnother) {
    startWith({{bow, 1}, {shield, 1}});
    const ClientData& data = ClientData::instance();
    const auto firstOf = [&](int id) {
        // The predicate marks what to leave out: it is true for every other id, so the first asset
        // remaining is of the id asked for.
        return data.GetAssetForSpecifyFilter([&](const Asset& a) { return a.id != id; }).at(0)->assetID;
    };
    const std::string card = data.myCards.at(1)->assetID, weapon = firstOf(bow), armour = firstOf(shield);

    UIPresetPanel::GetInstance()->Setup_savePreset({{"weaponslot@0", weapon}, {"weaponslot@1", armour}});
    game->tap("0/Select");
    game->tap("0/Rename");
    game->wait(0.5);
    game->tap("Field");
    game->type("Archer");
    game->tap("Window/Foot/Yes");
    game->settle();
    game->snapshot("presets");
    game->tap("0/Stats");
    game->wait(0.5);
    game->snapshot("preset-stats");
    game->pressBack();

    server.play({.at = "SetPreset", .kind = Kind::Refusal, .text = "No.", .number = -1});
    game->tap("0/Clear");
    game->settle();
    // The clearing was refused, so both pieces and the name must still be there.
    EXPECT_EQ(data.GetPreset(0)->reference.size(), 2u);
    EXPECT_EQ(data.GetPreset(0)->name, "Archer");
    game->pressBack();

    int refreshes = 0;
    const auto putOn = [&] {
        UIPresetPanel::GetInstance()->Setup_selectPresetToCard(card, [&] { ++refreshes; });
        game->tap("0/Select");
        game->answer("Yes");
        game->settle();
    };
    putOn();
    EXPECT_EQ(piece(weapon)->bindingAssetID, card);

    // Putting a preset on takes two commands, one to take off and one to bind. Here the first is
    // late but done and the second is refused, so the weapon ends up on no card, and the client
    // must show just that.
    server.order({.faults = {{.at = "DoAction", .kind = Kind::Delay},
                             {.at = "DoAction", .kind = Kind::Refusal, .text = "No.", .number = -1}}});
    putOn();
    // The delay outlasts putOn, so the end is awaited by the callback, which runs for a refusal
    // too.
    game->await("the refusal", [&] { return refreshes == 2; });
    EXPECT_EQ(piece(weapon)->bindingAssetID, "");
    expectAsOnTheServer();
}

TEST_F(EquipmentLists, OnlyATitleThatIsOwnedIsSubmitted) {
    startWith({{10097, 1}});
    int worn = 0;
    // A null title gives -1, which can't be mistaken for the initial 0.
    ItemSelector_title::Open()->InitializeSelector([&](const Item* title) { worn = title ? title->id : -1; },
                                                   {});
    game->settle();
    const auto choose = [&](int id) {
        for (UIItem* row : engine::findAll<UIItem>())
            if (row->itemID == id && row->object()->get<UIButton>()) game->press(*row->object());
    };
    choose(10090);
    game->snapshot("titles");
    EXPECT_TRUE(game->find("items_Titles/NotOwned"));
    choose(10097);
    game->tap("Submit");
    EXPECT_EQ(worn, 10097);

    UIBuildInfoList::OpenList({4, 1, 1});
    game->settle();
    game->snapshot("builds");
    // The build with id 1 was passed twice and is shown as one entry with its count.
    EXPECT_TRUE(game->shows("Keen ×2"));

    ItemSelector::Open()->InitializeSelector("ItemPanel", [&](const Item* item) { worn = item->id; }, {}, {});
    game->settle();
    game->snapshot("item-selector");
    game->press(*tiles(ore).at(0)->object());
    // This selector answers at the first press, with no Submit as for titles.
    EXPECT_EQ(worn, ore);
}
