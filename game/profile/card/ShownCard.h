#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/Card.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/Request.h"

class UIViewFlow;

// The card that a profile shows, as the profile's parts see it: what it is, and the ways to change it. After
// a lost answer the profile closes.
class ShownCard {
  public:
    using Reply = ServerAPI::UserDataReply;

    enum class EnhanceType {
        None = 0,
        Skill = 1,
        Equip = 2,
        Limit = 3,
        Awaken = 4,
        Rare = 5,
        AwakenSkill = 6
    };

    UIViewFlow& screen;  // the profile
    std::string AssetID;
    std::shared_ptr<Card> card;  // as of the last refresh; every merge replaces the player's cards
    Row<CardInformation> cardInfo;
    bool isSendingUseItem = false;  // from the choice of a gift, or of a story's price, to its answer

    explicit ShownCard(UIViewFlow& screen) : screen(screen) {}
    virtual ~ShownCard() = default;

    virtual void RefreshUI() = 0;  // reads the card at once; a show that is under way begins again
    bool CanGrow() const;          // a card of the player's own is shown

    Request Asking(FailureDialog failure);
    void UseItems(std::vector<Stuff> items, ServerAPI::callback_sro cb);  // on this card
    // Takes a step of its growth. `next` runs when the card has been read again.
    void DoCardAction(EnhanceType type, const std::string& action, Params json, engine::Handler<> next);
    ServerAPI::callback_sro EnhanceCardCB(EnhanceType type, engine::Handler<> next);

    static void OpenResultScreen(const std::string& bundle, const std::string& asset);
};
