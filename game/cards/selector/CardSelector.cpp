/*
 * Runs one pick of cards at a time. Both forms of Setup store the selection and the callbacks and
 * end in Begin, which fits the widgets to them and starts the list if the screen is already
 * active; otherwise enabled() starts it. The list is built over several frames, and each tile
 * reports its taps to ClickCardCB. With a limit of one a tap goes straight on to SelectOne; with a
 * higher one it toggles the id and marks the tiles again, until Ok hands over the whole list.
 */
#include "game/cards/selector/CardSelector.h"

#include <unordered_map>

#include "engine/base/Text.h"
#include "game/cards/ScreenOfKey.h"
#include "game/cards/tiles/UICard.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/Localizer.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

namespace {

void WriteCaption(engine::Label* label, const std::string& key) {
    if (!label) return;
    if (auto* localizer = label->object()->get<Localizer>()) localizer->setEnabled(false);
    label->setText(Caption::Get(key));
}

// The result follows the order of `assetIDs` and leaves out ids that the player doesn't own. The
// keys are views into the cards' own ids; the pointers stored beside them keep that text alive.
CardGrid::Cards OwnedCardsAmong(const std::vector<std::string>& assetIDs) {
    std::unordered_map<std::string_view, std::shared_ptr<Card>> owned;
    for (const auto& card : ClientData::instance().myCards) owned.emplace(card->assetID, card);
    CardGrid::Cards cards;
    for (const std::string& assetID : assetIDs)
        if (const auto found = owned.find(assetID); found != owned.end()) cards.push_back(found->second);
    return cards;
}

}  // namespace

CardSelector* CardSelector::GetCardSelectorUI() {
    return ScreenOfKey<CardSelector>("2_lobby_cardSelector");
}

// -- Setting up --

void CardSelector::Setup(AssetIDs displayList, bool canRemoveOrigin, const std::string& uiHint,
                         OneChosen okCB, engine::Handler<> noCB, CardData::Type cardType) {
    // The defaults of CardSelection give a limit of one, so the next tap ends the pick.
    selection = {};
    closeOneCB = std::move(okCB);
    closeManyCB = nullptr;
    OptionalWidgets::Show(selectAllBtn, false);
    OptionalWidgets::Show(removeOneBtn, canRemoveOrigin);
    Begin(std::move(displayList), cardType, uiHint, std::move(noCB));
}

void CardSelector::Setup(Type type, AssetIDs displayList, AssetIDs defaultSelect, int limit, bool canEmpty,
                         const std::string& uiHintKey, ManyChosen okCB, engine::Handler<> noCB) {
    selection = {std::move(defaultSelect), limit, type == Type::TEAM};
    canSelectEmpty = canEmpty;
    // SelectOne prefers closeOneCB, so one left from an earlier pick would get the answer meant
    // for closeManyCB.
    closeOneCB = nullptr;
    closeManyCB = std::move(okCB);
    // SelectAll copies the whole display list into the selection without looking at the limit, so
    // it is offered only where the two sizes agree: 5 cards with a limit of 5 show the button, 5
    // cards with a limit of 3 don't. The size is read here because the list is moved away below.
    OptionalWidgets::Show(selectAllBtn, limit > 1 && limit == std::ssize(displayList));
    OptionalWidgets::Show(removeOneBtn, false);
    Begin(std::move(displayList), CardData::Type::Unit, uiHintKey, std::move(noCB));
}

void CardSelector::Begin(AssetIDs displayList, CardData::Type cardType, const std::string& hintKey,
                         engine::Handler<> noCB) {
    if (!closeOneCB && !closeManyCB) engine::logWarning("Must give callback!! (or why you use this?)");
    specifyDisplayList = std::move(displayList);
    targetCardType = cardType;
    cancelCB = std::move(noCB);
    // This sets both ids back to -1, so a caller who wants the bonus must set them after Setup.
    // That is early enough even on an open screen, since ShowList waits for two frames before it
    // fills the tiles.
    SetUpBonusHintByAreaQuestID();

    CardTypeSwitchShow(cardType);
    OptionalWidgets::Show(deSelectAllBtn, selection.limit > 1);
    OptionalWidgets::Show(okBtn, selection.limit > 1);
    UpdateOkBtnState();
    ShowTexts(hintKey);
    // A screen that is already active doesn't become enabled again, so its new list has to start
    // here.
    if (isActive()) StartList();
}

void CardSelector::ShowTexts(const std::string& hintKey) {
    WriteCaption(titleLabel, hintKey + "_title");
    WriteCaption(hintLabel, hintKey + "_hint");
    WriteCaption(emptyLabel, hintKey + "_empty");
    // The caption key decides here, not the card type: a key that contains "memoryCard", in
    // exactly this spelling, gets the other text.
    const bool isForMemoryCard = hintKey.find("memoryCard") != hintKey.npos;
    WriteCaption(selectorHintLabel,
                 isForMemoryCard ? "2_lobby_choose_memoryCard_anyone" : "2_lobby_choose_anyone");
}

// A template without a grid for memory cards shows them in the one for units.
void CardSelector::CardTypeSwitchShow(CardData::Type cardType) {
    const bool usesOther = cardType != CardData::Type::Unit && grid_MemoryCard;
    OptionalWidgets::Show(grid_Unit, !usesOther);
    OptionalWidgets::Show(grid_MemoryCard, usesOther);
    if (scrollView) scrollView->RecycleGrid = usesOther ? grid_MemoryCard : grid_Unit;
}

void CardSelector::SetUpBonusHintByAreaQuestID(int area, int quest) {
    areaID = area;
    questID = quest;
}

// -- The list --

void CardSelector::enabled() {
    UIViewFlow::enabled();
    StartList();
}

void CardSelector::StartList() {
    const bool isForUnits = targetCardType == CardData::Type::Unit;
    if (sfoHint)
        sfoHint->Initialize(
            isForUnits ? DisplayTypeData::CARD_SELECTOR : DisplayTypeData::MEMORY_CARD_SELECTOR,
            {this, &CardSelector::SortNFilterCB});
    if (scrollView) scrollView->Clear();  // of the pick before
    SortNFilterCB();
}

// Filtering, sorting and making the tiles take a frame each.
engine::Routine<> CardSelector::ShowList() {
    CardGrid::Cards cards = CardGrid::Filtered(OwnedCardsAmong(specifyDisplayList), sfoHint);
    co_await engine::nextFrame();
    CardGrid::SortCards(cards, sfoHint);
    co_await engine::nextFrame();
    co_await CardGrid::Fill<UICard>(scrollView, std::move(cards),
                                    std::bind_front(&CardSelector::SetupTile, this));
    if (uitable) uitable->layOut();
}

void CardSelector::SetupTile(int index, const std::shared_ptr<Card>& card, UICard* tile) {
    tile->SetAreaQuestIDForBonus(areaID, questID);
    tile->Setup(index, card, {this, &CardSelector::ClickCardCB});
    tile->updateSkinCB = updateCB;
    Mark(*tile);
}

// The place counts from 0 and is passed on only if several cards can be chosen. With a limit of 3
// and the list "a", "b", the tile of "b" gets true and 1; with a limit of 1 a chosen tile gets
// true and -1. A tile without a card counts as not chosen.
void CardSelector::Mark(UICard& tile) const {
    const int place = tile.thisCard ? selection.PlaceOf(tile.thisCard->assetID) : -1;
    tile.SetSelector(place >= 0, selection.limit > 1 ? place : -1);
}

// -- Choosing --

void CardSelector::ClickCardCB(UITemplateCard*, std::shared_ptr<Asset> asset) {
    if (!asset) return;
    if (selection.limit == 1) return SelectOne(asset->assetID);
    // Toggle refuses only a new id that meets a full selection, so the message below can speak of
    // the limit.
    if (selection.Toggle(asset->assetID)) return RefreshSelectUI();
    UIPopUpNoReply::Quick(engine::compose(Caption::Get("2_lobby_choose_team_max_msg"), selection.limit));
}

// Replaces the whole list without checking the limit; in a team the free places go too.
void CardSelector::Select(AssetIDs assetIDs) {
    selection.selectList = std::move(assetIDs);
    RefreshSelectUI();
}

void CardSelector::DeSelectCard(const std::string& cID) {
    // Walks a copy, because Toggle changes the list itself. In a team the others leave free
    // places, so "a", "b", "c" with "b" kept becomes "", "b", ""; without fixed places only "b"
    // remains.
    for (const std::string& assetID : AssetIDs(selection.selectList))
        if (!assetID.empty() && assetID != cID) selection.Toggle(assetID);
    RefreshSelectUI();
}

void CardSelector::RefreshSelectUI() {
    for (UICard* tile : CardGrid::CellsOf<UICard>(scrollView)) Mark(*tile);
    UpdateOkBtnState();
}

void CardSelector::UpdateOkBtnState() {
    // The component is looked up once, if the template hasn't linked it.
    if (!button_ok && okBtn) button_ok = okBtn->get<UIButton>();
    if (button_ok) button_ok->SetStateCustom(canSelectEmpty || selection.Count() > 0);
}

// A callback may set the selector up again, so it runs as a copy and with copies.

void CardSelector::SelectOne(std::string assetID) {
    object()->setActive(false);
    // If the pick was set up for many cards but with a limit of one, the same tap answers with a
    // list of one id.
    if (closeOneCB) return OneChosen{closeOneCB}(assetID);
    ManyChosen{closeManyCB}({assetID});
}

void CardSelector::Ok() {
    object()->setActive(false);
    // In a team the list may hold empty ids for free places, so the index of an id is its place.
    ManyChosen{closeManyCB}(AssetIDs(selection.selectList));
}

void CardSelector::Cancel() {
    object()->setActive(false);
    engine::Handler<>{cancelCB}();
}
