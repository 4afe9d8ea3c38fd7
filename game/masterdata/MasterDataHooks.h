#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Dictionary.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/records/Expedition.h"
#include "game/masterdata/records/Item.h"
#include "game/masterdata/records/Qualify.h"
#include "game/masterdata/records/QuestProgress.h"
#include "game/masterdata/records/TaskProgress.h"

namespace engine {
class Atlas;
class Object;
class Texture;
}  // namespace engine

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
    // The name in stories, and the one by which a character calls the player
    std::function<std::string()> GetEventName = [] { return std::string(); };
    std::function<std::string(const std::string& key)> GetNickName = [](const std::string&) {
        return std::string();
    };
    // On the avatar screen, before there is a profile
    std::function<std::optional<std::string>()> nameBeingTyped = [] { return std::nullopt; };
    std::function<int()> GetLevel = [] { return 1; };
    std::function<int()> GetLevelMax = [] { return 20; };
    std::function<int()> GetVIPLevel = [] { return 0; };

    // What team training, ability tree and expedition collection add to a profile's cards, in this order
    std::function<std::vector<AbilityStatus::ForInt>(const UserInfo&)> GetAccountAbilities =
        [](const UserInfo&) { return std::vector<AbilityStatus::ForInt>(); };

    // Owned things
    using Cards = std::vector<std::shared_ptr<Card>>;
    using Assets = engine::Dictionary<std::string, std::shared_ptr<Asset>>;  // by unique id
    std::function<const Cards&()> myCards = none<Cards>;
    std::function<const Assets&()> myAssets = none<Assets>;
    std::function<const std::vector<Item>&()> myItems = none<std::vector<Item>>;
    std::function<const std::vector<Qualify>&()> myQualifies = none<std::vector<Qualify>>;
    std::function<const std::vector<Expedition>&()> myExpedition = none<std::vector<Expedition>>;
    // How many of any thing, currencies included
    std::function<int(int id)> GetAmount = [](int) { return 0; };
    std::function<bool(int id, int amount)> IsItemEnough = [](int, int amount) { return amount <= 0; };

    // Progress
    std::function<const QuestProgress&()> myQuestProgress = none<QuestProgress>;
    std::function<const TaskProgress*(int id)> GetTaskProgress = [](int) { return nullptr; };
    std::function<int(const std::string& key)> GetPlayLogCount = [](const std::string&) { return 0; };
    std::function<bool(const std::string& key)> HasLoginBonus = [](const std::string&) { return false; };

    // A value with the player's benefits applied, or nothing when there is none of that kind. -1 matches any
    // parameter.
    std::function<std::optional<int>(int value, const std::string& condition, const std::string& paramType,
                                     int param1, int param2)>
        CalculateBenefit = [](int, const std::string&, const std::string&, int, int) { return std::nullopt; };

    // The story tags that the player wants to be warned about; nothing if never chosen
    std::function<std::optional<std::vector<int>>()> warningStoryTagList = [] { return std::nullopt; };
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

    // game/battle/core: the quest rows by which the server overwrites those of an area; "" if it doesn't
    std::function<std::string(int areaID)> overwriteOfArea = [](int) { return std::string(); };

    // game/net: the domain that downloaded content comes from
    std::function<std::string()> GetCDNDomain = [] { return std::string(); };

    // game/assets
    std::function<engine::AssetPtr<engine::Atlas>(const std::string& name)> LoadIcon =
        [](const std::string&) { return nullptr; };
    std::function<engine::AssetPtr<engine::Texture>(const std::string& bundle, const std::string& file)>
        LoadTexture = [](const std::string&, const std::string&) { return nullptr; };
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

inline const QuestProgress& progressOrPlayers(const QuestProgress* progress) {
    return progress ? *progress : player().myQuestProgress();
}
