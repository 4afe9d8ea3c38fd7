/*
 * Shows the player's own cards of one kind, units or memory cards, and tracks which is selected.
 * enabled() prepares the sort bar and the tab, both of which get SortNFilterCB as their callback;
 * ShowList takes the cards of the tab, filters, sorts and fills them. The selection goes to the
 * side profile if the panel has one, and otherwise a click opens the full profile.
 */
#include "game/cards/lists/UICardPanel.h"

#include "engine/base/Number.h"
#include "game/cards/CardHooks.h"
#include "game/cards/tiles/UICard.h"
#include "game/lobby/hints/HintUI.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITab.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

constexpr int REWARDED_LIMIT_BREAK = 6;

int CountClaimableTasks(int cardID) {
    const auto isClaimable = [](const Row<TaskInformation>& task) {
        const TaskProgress* progress = ClientData::instance().GetTaskProgress(task->id);
        // For an amount of 6, a count of 6 that isn't received yet is claimable and 5 is not; a
        // task without progress never is.
        return progress && !progress->received && progress->GetCount() >= task->amount;
    };
    return static_cast<int>(std::ranges::count_if(
        TaskData::GetTaskDataInfoByCard("cardlimitbreak", cardID, REWARDED_LIMIT_BREAK), isClaimable));
}

}  // namespace

bool UICardPanel::ListsMemoryCards() const {
    return displayType == DisplayTypeData::MEMORY_CARD;
}

void UICardPanel::enabled() {
    UIViewFlow::enabled();
    Instance = this;
    const engine::Handler<> rebuild{this, &UICardPanel::SortNFilterCB};
    if (sfoHint) sfoHint->Initialize(displayType.empty() ? DisplayTypeData::CARD : displayType, rebuild);
    const char* title =
        ListsMemoryCards() ? "2_lobby_change_memoryCard_display_title" : "2_lobby_card_title_character";
    OptionalWidgets::Write(titleLabel, sfoHint ? Caption::Get(title) : "");
    HideProfile();
    if (uiTab) {
        uiTab->SetForceInitialize();  // the player may have met a new character
        uiTab->Initialize(DisplayTypeData::CARD, rebuild);
    }
    SortNFilterCB();
}

CardGrid::Cards UICardPanel::CardsOfTab() const {
    // Without a tab, or with one whose name isn't a number, -1 stands for all characters.
    const int origin = uiTab ? engine::parseInt(uiTab->activeTab).value_or(-1) : -1;
    const int cardType =
        static_cast<int>(ListsMemoryCards() ? CardData::Type::MemoryCard : CardData::Type::Unit);
    return LookUp::all(ClientData::instance().myCards, [&](const std::shared_ptr<Card>& card) {
        const Row<CardInformation> row = CardData::GetDataInfo(card->id);
        return row && row->cardType == cardType && (origin == -1 || row->originIDBind == origin);
    });
}

engine::Routine<> UICardPanel::ShowList() {
    CardGrid::Cards cards = CardGrid::Filtered(CardsOfTab(), sfoHint);
    CardGrid::SortCards(cards, sfoHint);
    cardList.clear();
    for (const auto& card : cards) cardList.push_back(card->assetID);
    // Cleared before the tiles are set up, so that none is marked from the last list.
    selectCard = nullptr;

    // cards is copied in, since it is still needed after the wait.
    co_await CardGrid::Fill<UICard>(scrollView, cards, std::bind_front(&UICardPanel::SetupTile, this));
    // Only a panel with a side profile selects the first card; without one ClickCardCB would open
    // the full profile by itself.
    if (cards.empty())
        HideProfile();
    else if (subInfo)
        ClickCardCB(nullptr, cards.front());
}

void UICardPanel::SetupTile(int index, const std::shared_ptr<Card>& card, UICard* tile) {
    tile->Setup(index, card, {this, &UICardPanel::ClickCardCB});
    Mark(*tile);
    if (!tile->hintUI) return;
    tile->hintUI->count = CountClaimableTasks(card->id);
    tile->hintUI->RefreshUI();
}

void UICardPanel::Mark(UICard& tile) const {
    // Compares asset ids, since two owned copies of one card share their card id.
    tile.SetSelector(selectCard && tile.thisCard && tile.thisCard->assetID == selectCard->assetID);
}

void UICardPanel::ClickCardCB(UITemplateCard*, std::shared_ptr<Asset> asset) {
    if (!asset) return;
    // Must be set before the loop, since Mark compares against it. Tiles filled later get their
    // mark in SetupTile.
    selectCard = std::move(asset);
    for (UICard* tile : CardGrid::CellsOf<UICard>(scrollView)) Mark(*tile);
    if (!subInfo) return OpenCardProfile();
    OptionalWidgets::Show(nonSelectedSubHint, false);
    subInfo->ShowOwnCard(selectCard->assetID);
}

void UICardPanel::HideProfile() {
    OptionalWidgets::Show(nonSelectedSubHint, true);
    if (subInfo) subInfo->HideProfile();
}

void UICardPanel::OpenCardProfile() {
    // The profile also gets cardList, the asset ids in the order shown here.
    if (selectCard)
        cardHooks.OpenProfile(ListsMemoryCards(), selectCard->assetID, cardList,
                              {this, &UICardPanel::RefreshWhenSellCardCB});
}

void UICardPanel::EnterMopup() {
    cardHooks.MopUpForCard();
}
