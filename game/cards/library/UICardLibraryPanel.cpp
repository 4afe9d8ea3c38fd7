/*
 * Lists the master rows of cards or items in the view that is on, with what the player owns of
 * them. A switch of view, a change in the sort bar and the opening of the panel all end in
 * SortNFilterCB, which starts one build that chooses, sorts and fills the tiles. The view, the
 * enemy flag and the character filter decide the rows, so they must be set before a build starts.
 * Two data sources show reward sums from the profile beside the lists.
 */
#include "game/cards/library/UICardLibraryPanel.h"

#include <unordered_map>

#include "engine/base/Json.h"
#include "engine/widgets/Toggle.h"
#include "game/cards/CardHooks.h"
#include "game/cards/ScreenOfKey.h"
#include "game/cards/library/UICardLibrary.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/effects/values/CircleStatus.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

void ShowRewardSum(DataSource* source, const AbilityStatus::ForInt* sum) {
    AbilityStatus::ForInt shown = sum ? *sum : AbilityStatus::ForInt();
    if (source) source->SetSource(engine::writeJson(AbilityStatus::ParseForView(shown)));
}

// The card as the library shows it: new, but with the stars and limit breaks of the player's.
std::shared_ptr<Card> LibraryCardOf(const CardInformation& row) {
    // With several copies owned, the first one found gives the stars and limit breaks.
    const std::shared_ptr<Card> owned = LookUp::first(ClientData::instance().myCards, &Card::id, row.id);
    return owned ? std::make_shared<Card>("", row.id, owned->rare, owned->limit, 0, owned->cardType)
                 : std::make_shared<Card>("", row.id, row.rare, 0, 0);
}

}  // namespace

UICardLibraryPanel* UICardLibraryPanel::GetLibrarySpecificUI() {
    return ScreenOfKey<UICardLibraryPanel>("2_lobby_CardLibrary_Specific");
}

void UICardLibraryPanel::enabled() {
    UIViewFlow::enabled();
    UpdateUI();
}

void UICardLibraryPanel::Close() {
    OptionalWidgets::Show(baseCharNameLabel, false);
    UIViewFlow::Close();
}

// The filter gets the origin card itself, then the other cards bound to it; the loop leaves the
// origin out so that it isn't entered twice. For origin 10 with cards 10, 11 and 12 bound to it,
// the filter holds 10, 11 and 12.
void UICardLibraryPanel::SpecifyCharacterID(int originID) {
    baseCardID = originID;
    filterCardList = {originID};
    for (const Row<CardInformation>& row : CardData::GetPlayerCardDatas())
        if (row->originIDBind == originID && row->id != originID) filterCardList.push_back(row->id);
    const Row<CardInformation> origin = CardData::GetDataInfo(originID);
    OptionalWidgets::Write(baseCharNameLabel, origin ? origin->GetName() : "");
    OptionalWidgets::Show(baseCharNameLabel, true);
    UpdateCardLibraryAbility();
    // Activated last, so that a build started by enabled() already finds the new filter and
    // character.
    object()->setActive(true);
}

void UICardLibraryPanel::UpdateUI() {
    SwitchSortFilter();
    SortNFilterCB();
    const auto& profile = ClientData::instance().myProfile;
    ShowRewardSum(libraryAbilityDataSource, profile ? &profile->libraryAbility : nullptr);
    UpdateCardLibraryAbility();
}

void UICardLibraryPanel::UpdateCardLibraryAbility() {
    const auto& profile = ClientData::instance().myProfile;
    ShowRewardSum(cardLibraryAbilityDataSource, profile ? profile->GetLibraryAbility(baseCardID) : nullptr);
}

// -- Views --

// Two views may share their root.
void UICardLibraryPanel::SwitchLibrary(int libraryTypeInt, engine::Toggle* toggle) {
    if (!toggle || !toggle->value()) return;
    // Hide before show: if the old and the new view share a root, the reverse order would leave it
    // hidden.
    OptionalWidgets::Show(ListRows::At(toggleUIRoot, static_cast<int>(currentWatching)), false);
    currentWatching = static_cast<LibraryType>(libraryTypeInt);
    OptionalWidgets::Show(ListRows::At(toggleUIRoot, libraryTypeInt), true);
    SwitchSortFilter();
    SortNFilterCB();
}

void UICardLibraryPanel::SwitchSortFilter() {
    // Later choices override earlier ones: the item and memory views have their own kind even on
    // an enemy panel, while units and rewards share one.
    const char* kind = isEnemy ? DisplayTypeData::MONSTER_LIBRARY : DisplayTypeData::CARD_LIBRARY;
    if (currentWatching == LibraryType::ITEM) kind = DisplayTypeData::ITEM_LIBRARY;
    if (currentWatching == LibraryType::Memory) kind = DisplayTypeData::MEMORY_CARD_LIBRARY;
    if (sfoHint) sfoHint->Initialize(kind, {this, &UICardLibraryPanel::SortNFilterCB});
}

void UICardLibraryPanel::SortNFilterCB() {
    build.Start(*this, currentWatching == LibraryType::ITEM ? ShowLibraryItemList() : ShowList());
}

// -- Cards --

Rows<CardInformation> UICardLibraryPanel::SourceRows() const {
    if (currentWatching == LibraryType::Memory) return CardData::GetPlayerMemoryCardData();
    return isEnemy ? CardData::GetMonsterCardDatas(true) : CardData::GetPlayerCardDatas();
}

// The ring counts all that the filter lets pass, also in the view of rewards, which lists only owned cards.
Rows<CardInformation> UICardLibraryPanel::ChooseRows() {
    std::unordered_map<int, const Card*> ownedCards;
    for (const auto& card : ClientData::instance().myCards) ownedCards.emplace(card->id, card.get());

    Rows<CardInformation> rows;
    int listed = 0, owned = 0;
    for (const Row<CardInformation>& row : SourceRows()) {
        // Indexing adds a null entry for a card the player doesn't own, and null then means not
        // owned.
        const Card* card = ownedCards[row->id];
        if (!filterCardList.empty() && std::ranges::count(filterCardList, row->id) == 0) continue;
        if (!CardGrid::Passes(sfoHint, *row, card)) continue;
        // Counted before the view's own test: if 10 rows pass, 4 of them owned and 2 of those with
        // a reward, the reward view lists 2 tiles and the ring still gets 10 and 4.
        ++listed;
        if (card) ++owned;
        if (currentWatching != LibraryType::Ability || (card && row->HasLibraryAbility()))
            rows.push_back(row);
    }
    OptionalWidgets::Show(circleStatus, !isEnemy);
    if (circleStatus) circleStatus->Setup(listed, owned);
    return rows;
}

engine::Routine<> UICardLibraryPanel::ShowList() {
    Rows<CardInformation> rows = ChooseRows();
    CardGrid::Sort(rows, sfoHint,
                   [](const Row<CardInformation>& row, const std::string& sortType, int place) {
                       // The key comes from a card without limit breaks, so the ones the player
                       // has made don't move it in the list.
                       const Card asNew("", row->id, row->rare, 0, 0);
                       double shownValue = 0;
                       return row->GetSortUID(sortType, place, &asNew, shownValue);
                   });
    // Must be taken after the sort and before rows is moved into Fill; ClickCardCB hands these ids
    // to the profile in the order shown.
    cardList.clear();
    for (const Row<CardInformation>& row : rows) cardList.push_back(row->id);

    const auto fill = [this](int index, const Row<CardInformation>& row, UICardLibrary* tile) {
        tile->Setup(index, LibraryCardOf(*row), {this, &UICardLibraryPanel::ClickCardCB});
    };
    co_await CardGrid::Fill<UICardLibrary>(
        currentWatching == LibraryType::Ability ? libraryAbilityStatusScrollView : scrollView,
        std::move(rows), fill);
}

void UICardLibraryPanel::ClickCardCB(UITemplateCard* row, std::shared_ptr<Asset>) {
    if (row) cardHooks.OpenLibraryProfile(currentWatching == LibraryType::Memory, row->id, cardList, isEnemy);
}

// -- Items --

engine::Routine<> UICardLibraryPanel::ShowLibraryItemList() {
    std::vector<Item> items;
    // A row whose item is already listed is skipped, so each id gets one tile. An item with an
    // amount of 0 still gets an entry.
    for (const Row<ItemInformation>& row : ItemData::GetInfoListByUsage(ItemUsageType::ItemLibrary))
        if (!LookUp::first(items, &Item::id, row->id))
            items.emplace_back(row->id, ClientData::instance().GetItemAmount(row->id));
    CardGrid::Sort(items, sfoHint, [](const Item& item, const std::string& sortType, int place) {
        double shownValue = 0;
        return ItemData::GetDataInfo(item.id)->GetSortUID(sortType, place, &item, shownValue);
    });
    OptionalWidgets::Show(circleStatus, false);
    co_await CardGrid::Fill<UITemplateCard>(libraryItemScrollView, std::move(items),
                                            [](int index, const Item& item, UITemplateCard* tile) {
                                                tile->Setup(index, &item);
                                                // The flag is true for an item the player has none
                                                // of: amount 0 passes true, 1 passes false.
                                                tile->UpdateExtraHintUI({item.amount < 1});
                                            });
}
