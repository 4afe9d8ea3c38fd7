#pragma once

#include <vector>

#include "engine/base/Handler.h"

namespace engine {
class Label;
}

class UITask;
class UITemplateCard;

// What all lists of tasks do alike about their rewards.

// Runs `receive` after a question if `asksFirst`, else at once unless there is nothing to receive.
void OfferToReceiveAll(bool asksFirst, const std::vector<int>& receivable, engine::Handler<> receive);

// The head of a row of rewards that all count one item.
struct CountedItem {
    int itemID = -1;
    int bestCount = 0;

    void Add(const UITask& row, int countedItemID);  // the first that names an item decides it
    void Show(UITemplateCard* stock, engine::Label* count) const;
};
