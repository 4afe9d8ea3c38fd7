#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/masterdata/records/Asset.h"
#include "game/masterdata/records/Stuff.h"
#include "game/masterdata/things/EquipmentData.h"

class Card;

// A piece of equipment with its master row: what can be done with it, and at what price.
struct Piece {
    // A step of growth is possible below its cap, whatever the player can pay.
    struct Step {
        bool isPossible = false;
        std::vector<Stuff> cost = {};
    };

    const Asset& asset;
    const EquipmentInformation& info;

    int enhance() const;  // its level, from 0
    int enhanceBonus() const;
    int enhanceMax() const { return info.GetEnhanceMax(asset.limit, asset.rare); }
    int BattlePower() const;

    std::shared_ptr<Card> Wearer() const;  // none if nobody wears it
    int SlotOn(const Card& card) const;    // -1 if it isn't there

    Step Refine() const;
    Step RefineBonus() const;
    Step LimitBreak() const;
    Step RareUp() const;
    Step Customize() const;  // of the first free number
    // Possible and paid for. A cost that names the piece's own kind asks for a duplicate that is not locked.
    bool CanPay(const Step& step) const;

    std::vector<EquipCustomize> Customisations() const;  // those present, by their number from 1
    int NextCustomisation() const;                       // the first gap; 0 if there is none
};
