/*
 * Fills a looping list of characters and, after a click on one, a second list with the cards bound
 * to it. enabled() loads the characters and sets the item callback before BackL1 shows the first
 * view, since that callback reads them. A click switches the view and then builds the second list,
 * whose cards are kept for the profile.
 */
#include "game/cards/library/UICardLibraryRoot.h"

#include "engine/base/Text.h"
#include "engine/widgets/WrapContent.h"
#include "game/cards/CardHooks.h"
#include "game/cards/library/UICardLibrary.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"

namespace {

bool SetupBrowsedTile(engine::Object& object, int place, const CardInformation& row,
                      UITemplateCard::Callback onClick) {
    auto* tile = object.get<UICardLibrary>();
    if (!tile)
        engine::logWarning(engine::compose("Didn't attach UILibraryCard script. (card id: {0})", row.id));
    const auto card = std::make_shared<Card>(engine::compose("FK_{0:0000}", row.id), row.id, row.rare, 0, 0);
    // The last text begins with the padded place, as in 007_0042 for place 7 and card 42, which
    // suits the sort by name set in L2_ShowList.
    return tile && tile->Setup(place, card, std::move(onClick), nullptr,
                               engine::compose("{0:000}_{1:0000}", place, row.id));
}

}  // namespace

void UICardLibraryRoot::enabled() {
    UIViewFlow::enabled();
    l1_units =
        CardData::GetPlayerCardDatas([](const CardInformation& row) { return row.originIDBind != row.id; });
    if (l1_wrap) l1_wrap->onInitializeItem = {this, &UICardLibraryRoot::L1_WrapContentInitialize};
    BackL1();
}

void UICardLibraryRoot::SwitchView(LayerType layer) {
    OptionalWidgets::Show(l1_view, layer == LayerType::l1);
    OptionalWidgets::Show(l2_view, layer == LayerType::l2);
    OptionalWidgets::Show(l2_selectUnit, false);
}

void UICardLibraryRoot::L1_WrapContentInitialize(engine::Object* go, int, int realIndex) {
    const int count = static_cast<int>(l1_units.size());
    // Keeps the modulo below from dividing by zero.
    if (count == 0) return;
    // The wrap list's index may run below zero, where C++ gives a negative remainder. With 5
    // characters, -1 becomes -1 + 5 = 4, the last one, and 7 becomes 2.
    SetupBrowsedTile(*go, realIndex, *l1_units[(realIndex % count + count) % count],
                     {this, &UICardLibraryRoot::L1_ClickCardCB});
}

void UICardLibraryRoot::L1_ClickCardCB(UITemplateCard* row, std::shared_ptr<Asset>) {
    SwitchView(LayerType::l2);
    L2_ShowList(row->id);
    if (l2_selectUnit) l2_selectUnit->Setup(0, row->thisCard);
}

void UICardLibraryRoot::L2_ShowList(int originID) {
    // A character other than the last one opened starts at the top; the same one again keeps its
    // scroll position. The initial -1 makes the first one count as new.
    const bool isNew = std::exchange(l2_lastUnitID, originID) != originID;
    l2_cards = CardData::GetPlayerCardDatas(
        [&](const CardInformation& row) { return row.originIDBind != originID; });
    if (!l2_scrollView) return;
    const auto setup = [this](int place, const Row<CardInformation>& card, BaseScrollViewObject* row,
                              bool& res) {
        res = SetupBrowsedTile(*row->object(), place, *card, {this, &UICardLibraryRoot::L2_ClickCardCB});
    };
    l2_scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    start(l2_scrollView->ShowList(l2_cards, setup, {}, isNew ? ScrollTarget::Start : ScrollTarget::Stay));
}

void UICardLibraryRoot::L2_ClickCardCB(UITemplateCard* row, std::shared_ptr<Asset>) {
    // The profile gets the ids of the listed cards in the order of l2_cards, beside the clicked
    // one.
    std::vector<int> ids;
    for (const Row<CardInformation>& card : l2_cards) ids.push_back(card->id);
    cardHooks.OpenLibraryProfile(false, row->id, ids, false);
}
