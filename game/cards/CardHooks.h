#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"

namespace engine {
class Object;
}

class Asset;
class Team;

// What this folder asks of the features above it. Each of them fills in its functions when it starts; until
// then the answers are harmless.
struct CardHooks {
    using Assets = std::vector<std::shared_ptr<Asset>>;
    using Chosen = engine::Handler<const Assets&>;

    // game/equipment: opens the equipment selector for exactly one of these pieces.
    std::function<void(const Assets& candidates, const std::string& displayType, Chosen)> SelectEquipment =
        [](const Assets&, const std::string&, const Chosen&) {};
    // Sets up the list of pieces on that object for at most one choice, without showing it.
    std::function<void(engine::Object& panel, const Assets& pieces, const std::string& displayType, Chosen)>
        SetupEquipmentList = [](engine::Object&, const Assets&, const std::string&, const Chosen&) {};

    // game/social: presets the task panel on that object to the achievements.
    std::function<void(engine::Object& panel)> PresetAchievements = [](engine::Object&) {};

    // game/teams: the team of the formation screen that is open; none without one.
    std::function<std::shared_ptr<Team>()> GetEditedTeam = [] { return nullptr; };

    // game/quests: opens the mop-up of several quests, with a card as its target.
    std::function<void()> MopUpForCard = [] {};

    // game/profile: opens the profile of an owned card, or the library's of any card. The player can step
    // through the list.
    std::function<void(bool isMemoryCard, const std::string& assetID,
                       const std::vector<std::string>& cardList, engine::Handler<> closeCB)>
        OpenProfile = [](bool, const std::string&, const auto&, const auto&) {};
    std::function<void(bool isMemoryCard, int cardID, const std::vector<int>& idList, bool isEnemy)>
        OpenLibraryProfile = [](bool, int, const auto&, bool) {};
};

inline CardHooks cardHooks;

// A profile that stands beside a list of cards. (game/profile)
class EmbeddedProfile {
  public:
    virtual ~EmbeddedProfile() = default;

    virtual void ShowOwnCard(const std::string& assetID) = 0;  // and opens, if it is closed
    virtual void HideProfile() = 0;

  private:
    INTERFACE(EmbeddedProfile)
};

// The button that sells a product of the cashier. (game/shop)
class ProductOffer {
  public:
    virtual ~ProductOffer() = default;

    // Shows itself; without such a product it stays as it is.
    virtual void Offer(int productID, engine::Handler<> boughtCB) = 0;

  private:
    INTERFACE(ProductOffer)
};
