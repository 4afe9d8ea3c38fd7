#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "game/masterdata/Item.h"

namespace engine {
class Object;
}

class Asset;
class Card;
class SkillCommonInformation;
class UserInfo;

// What the tables' rules ask about the player. Before login there is no profile and nothing is owned.
// (game/userdata)
struct PlayerView {
    template <class Collection>
    static const Collection& none() {
        static const Collection empty;
        return empty;
    }

    std::function<std::shared_ptr<const UserInfo>()> profile = [] { return nullptr; };
    // The name in stories, or the one being typed on the avatar screen.
    std::function<std::string()> GetEventName = [] { return std::string(); };
    std::function<int()> GetLevel = [] { return 1; };
    std::function<int()> GetLevelMax = [] { return 20; };

    // Owned things
    using Cards = std::vector<std::shared_ptr<Card>>;
    using Assets = engine::Dictionary<std::string, std::shared_ptr<Asset>>;  // by unique id
    std::function<const Cards&()> myCards = []() -> const Cards& { return none<Cards>(); };
    std::function<const Assets&()> myAssets = []() -> const Assets& { return none<Assets>(); };
    std::function<const std::vector<Item>&()> myItems = []() -> const std::vector<Item>& {
        return none<std::vector<Item>>();
    };
    // How many of any thing, currencies included.
    std::function<int(int id)> GetAmount = [](int) { return 0; };
    std::function<bool(int id, int amount)> IsItemEnough = [](int, int amount) { return amount <= 0; };
};

// The numbers of the battle that skill texts show. (game/battle/core)
struct SkillFormulas {
    using Skill = SkillCommonInformation;
    std::function<double()> damageP = [] { return 0; };
    std::function<int(double atk, const Skill&, int enhance, double skillPowerRate)> DamageAD =
        [](double, const Skill&, int, double) { return 0; };
    std::function<int(double mag, const Skill&, int enhance, double skillPowerRate)> DamageAP =
        [](double, const Skill&, int, double) { return 0; };
    std::function<double(int enhance, double mag, double powerAP, double skillPowerRate)> Heal =
        [](int, double, double, double) { return 0; };
    std::function<double(double value, double rate, int enhance)> Shield = [](double, double, int) {
        return 0;
    };
};

// What this folder asks of the folders above it. Each of them fills in its functions when it starts; until
// then the answers are harmless.
struct MasterDataHooks {
    PlayerView player;
    SkillFormulas skillFormulas;

    // game/net: the domain that downloaded content comes from
    std::function<std::string()> GetCDNDomain = [] { return std::string(); };

    // game/assets
    std::function<engine::Object*(const std::string& bundle, const std::string& asset)> Load3D =
        [](const std::string&, const std::string&) { return nullptr; };

    // game/lobby: opens a screen
    std::function<engine::Object*(const std::string& bundle, const std::string& asset)> OpenUI =
        [](const std::string&, const std::string&) { return nullptr; };
};

inline MasterDataHooks masterDataHooks;

inline const PlayerView& player() {
    return masterDataHooks.player;
}
