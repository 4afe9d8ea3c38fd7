#pragma once

#include <memory>

#include "game/ui/lists/BaseScrollViewObject.h"

class Card;
class CardInformation;
class UICard;

// A card with the two stories that it tells on errands. Those that the player has seen can be watched again.
class UIExpeditionEventCard : public BaseScrollViewObject {
  public:
    using ClickCallback = engine::Handler<const std::string&>;  // with the story's name

    // `card` is none for one that the player doesn't own.
    void Setup(std::shared_ptr<Card> card, const CardInformation& cardInfo, ClickCallback cb,
               ClickCallback unlockCB = {});
    void WatchStory_start() const;
    void WatchStory_end() const;

  private:
    engine::Ref<UICard> targetCard;
    engine::Ref<engine::Object> invalidHint_start, validHint_start, invalidHint_end, validHint_end;

    bool canWatch_start = false, canWatch_end = false;
    std::string eventName_start, eventName_end;
    ClickCallback cb, unlockCB;

    FIELDS(UIExpeditionEventCard, BaseScrollViewObject, targetCard, invalidHint_start, validHint_start,
           invalidHint_end, validHint_end)
    ACTIONS(WatchStory_start, WatchStory_end)
};
