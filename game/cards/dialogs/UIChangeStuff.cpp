/*
 * Works out what a number of units costs and what the player would have left, and keeps both for
 * the dialog to read.
 */
#include "game/cards/dialogs/UIChangeStuff.h"

#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIStuff.h"
#include "game/userdata/ClientData.h"

void UIChangeStuff::Setup(const Stuff& costOfOne, int changeAmount) {
    targetStuff = costOfOne;
    if (target) target->Setup(Stuff(costOfOne.id, costOfOne.amount * changeAmount));
    UpdatePredice(changeAmount);
    object()->setActive(true);
}

void UIChangeStuff::UpdatePredice(int64_t amount) {
    // At 20 each and 5000 owned, 150 units take 3000 and leave 2000; 300 units leave -1000, which
    // is shown as a text.
    requireResult = amount * targetStuff.amount;
    prediceResult = ClientData::instance().GetAmount(targetStuff.id) - requireResult;
    OptionalWidgets::Write(require, std::to_string(requireResult));
    OptionalWidgets::Write(predice, prediceResult < 0
                                        ? Caption::Get("2_lobby_item_itemConsume_predicNotEnough")
                                        : std::to_string(prediceResult));
}
