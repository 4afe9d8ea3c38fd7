#include "game/expedition/errands/UIExpeditionEventCard.h"

#include "game/cards/tiles/UICard.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/ui/cards/OptionalWidgets.h"

void UIExpeditionEventCard::Setup(std::shared_ptr<Card> card, const CardInformation& cardInfo,
                                  ClickCallback watch, ClickCallback unlock) {
    using OptionalWidgets::Show;
    cb = std::move(watch);
    unlockCB = std::move(unlock);
    if (targetCard)
        targetCard->Setup(0, card ? card : std::make_shared<Card>("", cardInfo.id, cardInfo.rare, 0, 0));

    eventName_start = cardInfo.expeditionEventStart;
    canWatch_start = card && card->GetAttribute(AttributeKey::Card::expeditionEventStart) > 0;
    Show(validHint_start, canWatch_start);
    Show(invalidHint_start, !canWatch_start);

    eventName_end = cardInfo.expeditionEventEnd;
    canWatch_end = card && card->GetAttribute(AttributeKey::Card::expeditionEventEnd) > 0;
    Show(validHint_end, canWatch_end);
    Show(invalidHint_end, !canWatch_end);
}

void UIExpeditionEventCard::WatchStory_start() const {
    if (canWatch_start) cb(eventName_start);
}

void UIExpeditionEventCard::WatchStory_end() const {
    if (canWatch_end) cb(eventName_end);
}
