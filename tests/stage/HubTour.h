/*
 * Holds the paths through the hub's screens and the class that walks them. A path is split at " >
 * " and kept in the tour; goBefore() follows its buttons up to the last, which is left for press()
 * or enter(), so that a test can look at the screen in between. The other steps work with that
 * stored path, so goBefore() has to come first. The way back is one step by leaveByOwnButton() or
 * the whole way by goHome(), after which the next path can start.
 */
#pragma once

#include <string>
#include <vector>

#include "tests/stage/Visit.h"

// The screens that the player who has it all can open from the hub, each with the buttons that lead there;
// one written "hold Tile" is pressed long. From the last screen the back key and a button of its own lead one
// back.
inline constexpr const char* tourStops[] = {
    "Navigation/Character",
    "Navigation/Character > Cells/Cell(Clone)",
    "Navigation/Character > Cells/Cell(Clone) > Growth/LevelUp",
    "Navigation/Character > Cells/Cell(Clone) > Growth/LimitBreak",
    "Navigation/Character > Cells/Cell(Clone) > Growth/Awaken",
    "Navigation/Character > Cells/Cell(Clone) > ShowSkills > RaiseSkills",
    "Navigation/Character > Cells/Cell(Clone) > ShowEquipment > Gear/Rows/000",
    "Navigation/Character > Cells/Cell(Clone) > ShowBond > ShowGifts > Present",
    "Navigation/Character > ShowMemories > Cells/Cell(Clone)",
    "Navigation/Character > cardscreens_Character/People",
    "Navigation/Character > cardscreens_Character/People > People/2",
    "Navigation/Character > ShowCompanions > Tabs/00003 > Cells/Cell(Clone) > Right/Looks",
    "Navigation/Character > ShowCompanions > Cells/Cell(Clone) > ShowEquipment > SavePreset",
    "Navigation/Character > ShowCompanions > Cells/Cell(Clone) > ShowEquipment > ApplyPreset",
    "Navigation/Character > cardscreens_Character/Library",
    "Navigation/Character > cardscreens_Character/Library > Sections/Cards > Cards/Units > Cells/Cell(Clone)",
    "Navigation/Character > cardscreens_Character/Library > Sections/Cards > Cards/Memories > Cells/Cell(Clone)",
    "Navigation/Character > cardscreens_Character/Library > Sections/Monsters > Cells/Cell(Clone)",
    "Navigation/Character > cardscreens_Character/Training",
    "Navigation/Team",
    "Navigation/Team > Sheet/Members/4/Change",
    "Navigation/Team > Sheet/MemoryCards/1/Change",
    "Navigation/Team > Buttons/ChooseAll",
    "Navigation/Team > Buttons/Automatic",
    "Navigation/Quest",
    "Navigation/Quest > Sheet/MopUp",
    "Navigation/Quest > Categories/Row/00000 > Sheet/Enter",
    "Navigation/Quest > Categories/Row/00000 > Sheet/Enter > QuestList/Rows/90000_013",
    "Navigation/Quest > Categories/Row/00000 > Sheet/Enter > QuestList/Rows/90000_013 > Buttons/Support",
    "Navigation/Shop",
    "Navigation/Shop > shop_ShopPanel/Tabs/Tabs/00000 > shop_Cashier/Tabs/Tabs/00000 > 0_001_000021",
    "Navigation/Shop > shop_ShopPanel/Tabs/Tabs/00000 > shop_Cashier/Tabs/Tabs/00000 > 0_002_000022/Buy",
    "Navigation/Shop > shop_ShopPanel/Tabs/Tabs/00000 > Wallet/GemHistory",
    "Navigation/Shop > shop_ShopPanel/Tabs/Tabs/00001 > Rows/000004 > 0_000001_000002",
    "Navigation/Shop > shop_ShopPanel/Tabs/Tabs/00001 > Rows/000003 > Restock",
    "Navigation/Shop > shop_ShopPanel/Tabs/Tabs/00001 > Rows/000004 > Purses/00000003_00010003_0000",
    "Navigation/Gacha",
    "Navigation/Gacha > Links/Rates",
    "Navigation/Gacha > Links/History",
    "Navigation/Gacha > Links/Featured",
    "Navigation/Gacha > Links/Page",
    "Navigation/Gacha > Pulls/Ten",
    "Navigation/Gacha > Purse/Cashier",
    "Navigation/Tasks",
    "Navigation/Guild",
    "Navigation/Guild > Buttons/Donate",
    "Navigation/Guild > Buttons/Skills",
    "Navigation/Guild > Buttons/OpenChat",
    "Navigation/Guild > Buttons/RankRewards",
    "Features/Arena",
    "Features/Expedition",
    "Features/Expedition > Party/Whole",
    "Features/Tree",
    "Features/Tree > Line2/6",
    "Features/Tree > Line2/6 > Detail/Window/Foot/OK",
    "Features/Farming",
    "Features/Crafting",
    "Features/GuildSkill",
    "Features/GuildSkill > Help",
    "Features/GuildSkill > 0001_64001 > Learn",
    "Features/Memories",
    "Features/Memories > Cells/90000_005",
    "Features/Backpack",
    "Features/Backpack > Tabs/Items > Sort/Filter",
    "Features/Backpack > Tabs/Items > Sort/Sort",
    "Features/Backpack > Tabs/Equipment > Details",
    "Features/Backpack > Tabs/Equipment > Details > Actions/Refine",
    "Features/Backpack > Tabs/Equipment > Details > Actions/LimitBreak",
    "Features/Backpack > Tabs/Equipment > Details > Actions/RareUp",
    "Features/Backpack > Tabs/Equipment > Enlarge",
    "Features/Backpack > Tabs/Equipment > LockMany",
    "Features/Backpack > Tabs/Equipment > ui/equipment_Pieces/Sell",
    "Features/Backpack > Tabs/Runes > Details",
    "Features/Backpack > Tabs/Runes > Details > Sections/2/Explain",
    "Features/Backpack > Tabs/Runes > Details > Actions/NewBuild",
    "Features/Backpack > Tabs/Runes > Details > Actions/Customise",
    "Features/Backpack > Tabs/Merge > Cells/Cell(Clone) > Most > DoMerge",
    "Features/Friends",
    "Rail/News",
    "Rail/Gifts",
    "Rail/Gifts > ShowLog",
    "Rail/Campaigns",
    "Rail/Benefits",
    "Rail/Benefits > Rows/point_cost_battle_1",
    "Rail/VIP",
    "Rail/Chat",
    "Rail/Settings",
    "Rail/Settings > Language/Change",
    "Rail/Settings > Menu/StoryName",
    "Rail/Settings > Menu/Themes",
    "Rail/Settings > Menu/Reminders",
    "Rail/Settings > Menu/Announcements",
    "Rail/Settings > Menu/Coupon",
    "Rail/Settings > Menu/GetTransferID",
    "Rail/Settings > Menu/Support",
    "Profile",
    "Profile > Facts/EditTitle",
    "ActionPoints",
    "GemInfo",
    "Choose",
    "Features/GuildSkill > Head/Help",
    "IdleGame/Route",
    "IdleGame/Road",
    "Over/QuickExplore",
    "Over/Collection",
};

// A finger that goes to one stop after the other.
class HubTour {
  public:
    // Only a reference is kept, so the Visit must outlive the tour. No path is set yet.
    explicit HubTour(Visit& game) : game(game) {}

    // Starts from whatever screen is shown and doesn't go home first; the paths begin at the hub,
    // so call goHome() between two stops. For "Navigation/Team > Buttons/Automatic" it follows
    // Navigation/Team and leaves Buttons/Automatic. A path of one button, such as "Profile",
    // presses nothing here.
    void goBefore(const std::string& stop);  // up to the screen with the stop's last button
    // Needs a path from goBefore(). It doesn't await the button beforehand either, unlike enter().
    void press();                            // that button, without waiting for anything
    // Goes through follow(), so the button is awaited first and the new screen can be looked at as
    // soon as this returns.
    void enter();                            // the same, and waits until the screen is at rest
    // Asks about the present screen without pressing or waiting. After one step back from the
    // stop's last screen, true means that the tour stands before that screen again.
    bool isBefore() const;                   // that button can be pressed
    // Tries a fixed list of names in order and presses the first that can be pressed, then lets
    // the screen settle. "Foot/No" comes before "Foot/OK", so No is taken where both can be
    // pressed.
    bool leaveByOwnButton();                 // false if there is none
    // Presses back until the hub's Navigation/Character can be pressed, so it does nothing when
    // the tour is already there. After nine presses in vain it throws std::runtime_error with the
    // last button of the path, which therefore has to be set.
    void goHome();                           // by the back key

  private:
    void press(const std::string& button);
    // One full step of the way. goBefore() takes it for the buttons up to the last, enter() for
    // the last itself.
    void follow(const std::string& button);

    Visit& game;
    // The path of the latest goBefore(), with any "hold " still in front of its names. Empty until
    // the first call, when back() must not be used.
    std::vector<std::string> buttons;
};
