/*
 * Prepares the numbers and looks up the grid in created(), which started() relies on to build the
 * cells; without a grid nothing is shown.
 */
#include "game/ui/lists/LoopUI.h"

#include <numeric>

#include "game/ui/lists/ListItem.h"

void LoopUI::created() {
    TestList.resize(500);
    std::iota(TestList.begin(), TestList.end(), 1);
    if (engine::Object* found = object()->child("mul_row/bg/Scroll View/LoopTitleGrid"))
        grid = found->get<UIRecycleGrid>();
}

void LoopUI::started() {
    if (grid) grid->CreateScrollView(ToRecycleEntries(TestList), CellClass::of<ListItem>(), nullptr, false);
}
