/*
 * Shared steps for task rewards: asking before everything is received, and finding the item and
 * count for the head of a row. Add is called per row, then Show writes the result.
 */
#include "game/social/tasks/TaskRewards.h"

#include "game/masterdata/language/Caption.h"
#include "game/social/tasks/UITask.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

void OfferToReceiveAll(bool asksFirst, const std::vector<int>& receivable, engine::Handler<> receive) {
    if (asksFirst)
        UIPopUp_::Open(Caption::Get("2_lobby_task_askReceive_title"),
                       Caption::Get("2_lobby_task_askReceive_msg"), std::move(receive), UIPopUp_::Action());
    else if (!receivable.empty())
        receive();
}

// An ID of -1 leaves the item open for a later row. Counts of 4 and 7 give 7, and a row without
// progress changes nothing.
void CountedItem::Add(const UITask& row, int countedItemID) {
    if (itemID == -1) itemID = countedItemID;
    if (const TaskProgress* progress = row.GetTaskProgress())
        bestCount = std::max(bestCount, progress->count);
}

void CountedItem::Show(UITemplateCard* stock, engine::Label* count) const {
    if (stock && itemID > 0) {
        const Item item = ClientData::instance().GetItem(itemID);
        stock->Setup(0, &item);
    }
    OptionalWidgets::Show(stock, itemID > 0);
    OptionalWidgets::Write(count, std::to_string(bestCount));
}
