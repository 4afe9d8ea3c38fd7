/*
 * Fills a choice's card, sets its button's state by the lock, and keeps the index that Pick
 * reports.
 */
#include "game/story/widgets/EventOptionCard.h"

#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

void EventOptionCard::Setup(int choice, const std::string& msg, bool isLocked) {
    index = choice;
    message = msg;
    OptionalWidgets::Write(msgLabel, message);
    OptionalWidgets::Show(lockObj, isLocked);
    if (auto* button = object()->get<UIButton>()) button->SetStateCustom(!isLocked);
}
