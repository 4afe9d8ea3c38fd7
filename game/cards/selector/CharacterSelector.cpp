/*
 * Shows a tile for each base character and, on a tap, opens the page that has been set and raises
 * OnSelectedEvent. Refresh adds missing tiles, fills the portraits and then updates lockers and
 * badges; these two read the id from the portrait, so the portraits must come first. The three
 * lists share one index. CharacterSelectorButton opens the screen, overwrites its settings and
 * calls Refresh again, because the screen may have filled itself with the earlier ones when it was
 * enabled.
 */
#include "game/cards/selector/CharacterSelector.h"

#include "engine/base/Text.h"
#include "engine/widgets/Container.h"
#include "game/cards/ScreenOfKey.h"
#include "game/cards/selector/ISpecifyCharacter.h"
#include "game/cards/tiles/UICard.h"
#include "game/lobby/hints/HintUI.h"
#include "game/lobby/hints/Locker.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/features/NextData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

std::string ConfiguredHintFormat() {
    return ConfigStringData::GetConfig("z_notify_get_base_character_key");
}

// The row that tells when a character's page opens.
int RowOfPage(int id) {
    // The configured pattern and the character's id together make the key of the row; -1 means
    // that there is no such row.
    const auto row = NextData::GetDataInfo(
        engine::compose(ConfigStringData::GetConfig("z_next_get_base_character_key"), id));
    return row ? row->id : -1;
}

}  // namespace

void CharacterSelector::enabled() {
    UIViewFlow::enabled();
    Refresh();
}

void CharacterSelector::Refresh() {
    const std::vector<int> ids = CharBaseData::BaseCharIDList();
    AddTiles(ids.size());
    // Runs over the tiles, not the ids, so that tiles beyond the last id get no card and are
    // hidden.
    for (size_t i = 0; i < characterUIList.size(); ++i) {
        std::shared_ptr<Card> card;
        // A card that the player owns comes first. For a character without one, a placeholder is
        // made that carries the id and zeros, such as "fakeCard_12" for id 12; with
        // onlyDisplayUnlockChar there is none, and the tile is hidden.
        if (i < ids.size()) card = LookUp::first(ClientData::instance().myCards, &Card::id, ids[i]);
        if (i < ids.size() && !card && !onlyDisplayUnlockChar)
            card = std::make_shared<Card>("fakeCard_" + std::to_string(ids[i]), ids[i], 0, 0, 0);
        if (card && characterUIList[i])
            characterUIList[i]->Setup(static_cast<int>(i), card,
                                      {this, &CharacterSelector::ClickCardCallback});
        OptionalWidgets::Show(characterUIList[i], card != nullptr);
    }
    RefreshLocker(activeLocker);
    RefreshHint(hintFormat);
}

// Only adds tiles, never removes them. Number 1 is the template itself and the later ones are
// copies, so with 2 tiles and a count of 4 it adds "3" and "4".
void CharacterSelector::AddTiles(size_t count) {
    if (!tile) return;
    if (auto* grid = tile->getAbove<engine::Container>()) grid->layOutLater();
    while (characterUIList.size() < count) {
        const size_t number = characterUIList.size() + 1;
        engine::Object* next = number == 1 ? tile.get() : copyObject(tile, tile->parent());
        next->name = std::to_string(number);
        next->setActive(true);
        // All three lists grow together, even if the tile lacks one of the parts, to keep their
        // indices equal. Their users therefore check each entry for null.
        characterUIList.push_back(next->getBelow<UICard>(true));
        characterLockerList.push_back(next->getBelow<Locker>(true));
        characterHintList.push_back(next->getBelow<HintUISetByKey>(true));
    }
}

// Null for an index past the end and for a tile that Refresh has hidden, so that neither gets a
// lock or a badge.
UICard* CharacterSelector::ShownCard(size_t index) const {
    UICard* card = index < characterUIList.size() ? characterUIList[index].get() : nullptr;
    return card && card->object()->isActive() ? card : nullptr;
}

void CharacterSelector::RefreshLocker(bool showsLocks) {
    // Kept for the next Refresh, which passes it in again.
    activeLocker = showsLocks;
    for (size_t i = 0; i < characterLockerList.size(); ++i) {
        const UICard* card = ShownCard(i);
        // The row is set before the locker is shown, so a locker that becomes active already has
        // it.
        if (card && characterLockerList[i]) characterLockerList[i]->overwriteByNextID = RowOfPage(card->id);
        OptionalWidgets::Show(characterLockerList[i], activeLocker && card);
    }
}

void CharacterSelector::RefreshHint(const std::string& format) {
    hintFormat = format;
    for (size_t i = 0; i < characterHintList.size(); ++i) {
        HintUISetByKey* badge = characterHintList[i];
        if (!badge) continue;
        const UICard* card = ShownCard(i);
        // A tile that isn't shown gets an empty key, and an empty key hides the badge.
        badge->SetKey(card ? engine::compose(ConfiguredHintFormat(), card->id) : "");
        badge->object()->setActive(!badge->key.empty());
    }
}

void CharacterSelector::ClickCardCallback(UITemplateCard* uiCard, std::shared_ptr<Asset>) {
    if (!uiCard) return;
    const int id = uiCard->id;
    engine::Ref<engine::Object> page;
    if (!nextPage_bundleName.empty() && !nextPage_assetName.empty()) {
        page = uiHooks.lobby.OpenUI(nextPage_bundleName, nextPage_assetName, false, false);
        // If the page can't be opened, the tap ends here: the selector stays open and no event is
        // raised. If either name is empty, no page is tried and the event is still raised.
        if (!page) return;
    }
    if (closeAfterSelected) Close();  // before the page shows itself: closing would take it off the stack
    if (auto* ofCharacter = page ? page->get<ISpecifyCharacter>() : nullptr)
        ofCharacter->SpecifyCharacterID(id);
    OnSelectedEvent(id);
}

// -- The button --

void CharacterSelectorButton::created() {
    // The default applies only if both names are empty; a single name that has been set keeps both
    // as they are.
    if (!bundleName.empty() || !uiName.empty()) return;
    bundleName = "#lobbyui1";
    uiName = "#CharacterSelector";
}

void CharacterSelectorButton::onClick() {
    if (!triggerByUIButton) Trigger();
}

void CharacterSelectorButton::Trigger() {
    engine::Object* screen = TriggerGetGO(true);
    auto* selector = screen ? screen->get<CharacterSelector>() : nullptr;
    if (!selector) return;
    selector->hintFormat = hintFormat;
    selector->closeAfterSelected = closeAfterSelected;
    selector->activeLocker = activeLocker;
    selector->nextPage_bundleName = nextPage_bundleName;
    selector->nextPage_assetName = nextPage_assetName;
    // The screen may still hold the handler of another button that opened it; without this, that
    // button would hear of the tap too.
    selector->OnSelectedEvent.clear();
    selector->OnSelectedEvent.add({this, [this](int id) { OnSelectedEvent(id); }});
    selector->Refresh();
}

// Being static, it has no button's fields to pass on and takes the page from the configuration. It
// writes the same settings as Trigger and clears the handlers, because the screen may still carry
// what a button gave it.
void CharacterSelectorButton::OpenCharacterSelectorUI() {
    auto* selector = ScreenOfKey<CharacterSelector>("2_lobby_CharacterSelector", true);
    if (!selector) return;
    selector->hintFormat = ConfiguredHintFormat();
    selector->closeAfterSelected = false;
    selector->activeLocker = true;
    selector->nextPage_bundleName = ConfigStringData::GetConfig("2_lobby_baseCharaProfile_uiBundle");
    selector->nextPage_assetName = ConfigStringData::GetConfig("2_lobby_baseCharaProfile_uiAsset");
    selector->OnSelectedEvent.clear();
    selector->Refresh();
}
