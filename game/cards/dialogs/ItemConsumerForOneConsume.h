#pragma once

#include "game/cards/dialogs/ItemConsumer.h"

// A card, two lines of text and fixed costs.
class ItemConsumerForOneConsume : public CardItemConsumer {
  public:
    // For a card that the player does not own, costs and callbacks stay as they were.
    void Setup(const std::string& title, const std::string& msg, const std::string& msg2,
               const std::string& AssetID, std::vector<Stuff> consumer, Action okCB, Action noCB = {}) {
        ItemConsumer::Setup(AssetID, std::move(consumer), std::move(okCB), std::move(noCB), title, {},
                            {msg, msg2});
    }

  private:
    bool Prepare(const std::string& AssetID, const Texts&, const Texts&) override {
        ResetUI();
        return TakeCard(AssetID) || AssetID.empty();
    }

    FIELDS(ItemConsumerForOneConsume, CardItemConsumer)
};
