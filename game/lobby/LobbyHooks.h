#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/masterdata/records/Stuff.h"

class GachaInfo;

// What the lobby asks of the features above it. Each of them fills in its functions when it starts; until
// then the answers are harmless. A `screen` has been opened by the lobby and is still hidden.
struct LobbyHooks {
    using Action = engine::Handler<>;
    using Screen = engine::Object&;
    using AssetIDs = std::vector<std::string>;

    // game/cards
    struct Cards {
        // Shows the card selector for a choice of the kind OTHER that may not be empty.
        struct Choice {
            AssetIDs displayList;
            AssetIDs defaultSelect;
            int limit = 1;
            std::string uiHintKey;
            std::function<bool(const AssetIDs&)> okCB;
        };
        std::function<void(Choice)> SelectCards = [](const Choice&) {};
        // Shows the experience dialog of a unit card, or refreshes it.
        std::function<void(const std::string& assetID, engine::Handler<const std::vector<Stuff>&> okCB)>
            OpenItemConsume_CardExp = [](const std::string&, const auto&) {};
        std::function<void()> OpenCharacterSelectorUI = [] {};
    } cards;

    // game/story
    struct Story {
        std::function<bool()> eventRunning = [] { return false; };
        std::function<bool(Screen)> IsPlayer = [](Screen) { return false; };
        // The player has been activated. It destroys its object when the story ends.
        std::function<bool(Screen player, const std::string& name, const std::string& outline,
                           bool showSkipPoPUP, int startIndex, int endIndex)>
            Load = [](Screen, const std::string&, const std::string&, bool, int, int) { return false; };
    } story;

    // game/equipment
    struct Equipment {
        // Shows a piece that nobody owns. `opened` runs first, unless the screen is of another class.
        std::function<void(Screen, int id, Action opened, Action closeCB)> ShowDetail =
            [](Screen, int, const Action&, const Action&) {};
    } equipment;

    // game/gacha
    struct Gacha {
        std::function<engine::Object*(const Stuff& reward)> GetGachaPrefab = [](const Stuff&) {
            return nullptr;
        };
        // Its end, skip and skip-all all lead to `next`. False if the object is no reveal.
        std::function<bool(Screen reveal, const Stuff& reward, Action next)> SetupReveal =
            [](Screen, const Stuff&, const Action&) { return false; };
        // Shows what a box may hold, on the screen "2_lobby_gachaRate_item".
        std::function<void(Screen, std::shared_ptr<GachaInfo> box)> ShowBoxRates = [](Screen, const auto&) {};
    } gacha;

    // game/shop
    struct Shop {
        std::function<std::shared_ptr<PurchaseService>()> MakeIAPManager = [] { return nullptr; };
        // Lets the cashier button of a banner's template, if it has one, sell this product.
        std::function<void(engine::Object& banner, int cashierID)> LinkCashierButton = [](engine::Object&,
                                                                                          int) {};
    } shop;

    // game/social
    struct Social {
        std::function<engine::Object*()> OpenWorldChat = [] { return nullptr; };
        std::function<void(const std::string& UID)> ShowPlayerProfile = [](const std::string&) {};
    } social;

    // game/teams
    struct Teams {
        std::function<engine::Object*(bool active, const std::string& teamUIType)> OpenTeamUI =
            [](bool, const std::string&) { return nullptr; };
    } teams;

    // game/quests
    struct Quests {
        // Opens the preparation of a quest.
        std::function<void(int areaID, int questID, Action prepareDone)> ForceIntoQuest =
            [](int, int, const Action&) {};
        // Of the quest selector
        std::function<void(Screen, int areaID, int questID)> PresetSelect = [](Screen, int, int) {};
        std::function<void(Screen, int category)> PresetCategory = [](Screen, int) {};
        // Of the main story's map
        std::function<void(Screen, int areaID, int questID)> PresetMap = [](Screen, int, int) {};
        std::function<void(Screen, int areaID, int questID)> RefreshMap = [](Screen, int, int) {};
        // Whether the player has a quest to mop up that drops the item.
        std::function<bool(int itemID)> CanMopUpFor = [](int) { return false; };
    } quests;

    // game/profile
    struct Profile {
        struct Preview {
            int id = 0;
            std::vector<int> idList;
            bool letCardisMaxLV = false;
            bool canPreviewEvent = false;
        };
        // Shows a card of the library. `opened` runs first, unless the screen is of another class.
        std::function<void(Screen, const Preview&, Action opened, Action closeCB)> ShowLibraryCard =
            [](Screen, const Preview&, const Action&, const Action&) {};
        // Opens the profile of an owned card at its list of stories; false if there is no such screen.
        std::function<bool(const std::string& assetID, const AssetIDs& cardList, Action closeCB)> WatchStory =
            [](const std::string&, const AssetIDs&, const Action&) { return false; };
    } profile;

    // game/debug
    std::function<void()> SetTutorialDebugFlag = [] {};
};

inline LobbyHooks lobbyHooks;
