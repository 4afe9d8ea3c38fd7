// The favourites, and the buttons that lead to other screens.
#include "game/profile/card/CharaProfile.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "game/cards/library/UICardLibraryPanel.h"
#include "game/cards/skins/SkinPanel.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/lobby/LobbyMode.h"
#include "game/net/apidata/ChatType.h"
#include "game/profile/character/CharaGossip.h"
#include "game/social/chat/UIChatPanel.h"
#include "game/ui/lists/SwitchGOButton.h"

void CharaProfile::UpdateFavoriteUI() {
    // Favourites are kept by the card's id, not its assetID, so all copies of a card share the
    // mark.
    if (favoriteBtn) favoriteBtn->SetStatus(std::ranges::count(CardData::GetFavoriteList(), card->id) > 0);
}

void CharaProfile::TriggerFavorite() {
    if (!card) return;
    std::vector<int> favorites = CardData::GetFavoriteList();
    // Erasing tells how many entries went. With the list 3, 7 the card 7 is removed and leaves 3,
    // while card 9 is not found and is appended.
    if (std::erase(favorites, card->id) == 0) favorites.push_back(card->id);
    ClientConfig::Set<std::string>(ClientConfigKey::ForString::favoriteCardList,
                                   engine::writeJson(favorites));
    // The button asks for the favourites again, so it is updated after the new list has been
    // stored.
    UpdateFavoriteUI();
}

// -- Other screens --

void CharaProfile::Comment() {
    if (card) UIChatPanel::OpenChat(ChatType::card, std::to_string(card->id));
}

void CharaProfile::PreviewEvent() {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby || !cardInfo || cardInfo->previewEvent_eventName.empty()) return;
    lobby->stories.TriggerEvent(cardInfo->previewEvent_eventName, "", {}, true,
                                cardInfo->previewEvent_startIndex, cardInfo->previewEvent_endIndex,
                                cardInfo->GetTag());
}

void CharaProfile::OpenSkinPanel() {
    // A callback set earlier by someone else is kept; plain refreshing is the default.
    if (!updateCB) updateCB = {this, &CharaProfile::RefreshUI};
    if (SkinPanel* panel = card ? SkinPanel::GetSkinPanelUI() : nullptr) panel->Setup(card->id, 0, updateCB);
}

void CharaProfile::OpenLibrary_Specific() {
    // Without card data the cache becomes null, so a later CloseLibrary_Specific leaves an earlier
    // panel alone.
    libraryPanelCache = cardInfo ? UICardLibraryPanel::GetLibrarySpecificUI() : nullptr;
    if (libraryPanelCache) libraryPanelCache->SpecifyCharacterID(cardInfo->originIDBind);
}

void CharaProfile::CloseLibrary_Specific() {
    if (!libraryPanelCache) return;
    // The filter for this one character is taken off before closing, so that it is not left on the
    // panel.
    libraryPanelCache->ClearFilterCardList();
    libraryPanelCache->Close();
}

// A card of the library tells what the player's own has heard.
void CharaProfile::OpenGossipPanel() {
    LobbyMode* lobby = LobbyMode::instance();
    auto* panel = lobby && card ? lobby->OpenUIByConfig<CharaGossip>("2_lobby_gossipPanel") : nullptr;
    if (!panel) return;
    // An empty assetID marks a card that is not owned. The owned card of the same kind takes its
    // place, or the shown card itself if there is none.
    const std::shared_ptr<Card> owned = card->assetID.empty() ? OwnedCardOfKind(card->id) : nullptr;
    panel->Setup(true, owned ? owned : card);
}
