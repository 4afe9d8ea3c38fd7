/*
 * Gives the lobby, the shell and the UI layer their ways into the card screens by assigning
 * functions to their global hook objects. Those folders can then open selectors, skin panels and
 * the exp dialog without depending on this one. A hook that is called before StartCards has run
 * doesn't reach these screens.
 */
#include "game/cards/StartCards.h"

#include "game/cards/dialogs/ItemConsumerForCardExp.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/cards/selector/CardSelector.h"
#include "game/cards/selector/CharacterSelector.h"
#include "game/cards/skins/SkinPanel.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/lobby/LobbyHooks.h"
#include "game/shell/ShellHooks.h"
#include "game/ui/UIHooks.h"

namespace {

void SelectCardsForLobby(LobbyHooks::Cards::Choice choice) {
    // Without a selector the request is dropped, and okCB is not called by this function.
    CardSelector* selector = CardSelector::GetCardSelectorUI();
    if (!selector) return;
    selector->Setup(CardSelector::Type::OTHER, std::move(choice.displayList), std::move(choice.defaultSelect),
                    choice.limit, false, choice.uiHintKey, std::move(choice.okCB));
    selector->Open();
}

}  // namespace

void StartCards() {
    ProfileState::isOtherPlayerData = false;
    shellHooks.PreloadBtChar_team = MyUnitSprite::PreloadBtChar_team;
    shellHooks.DestroyPreloadBtChar = MyUnitSprite::DestroyPreloadBtChar;

    uiHooks.details.OpenSkinPanel = [] {
        const SkinPanel* panel = SkinPanel::GetSkinPanelUI(true);
        // True only if there is a panel and it has not been initialised.
        return panel && !panel->hasInitial;
    };
    uiHooks.details.SetupSkinPanel = [](int cardID, int skinItemID, engine::Handler<> refreshCB) {
        if (SkinPanel* panel = SkinPanel::GetSkinPanelUI())
            panel->Setup(cardID, skinItemID, {}, std::move(refreshCB));
    };

    lobbyHooks.cards.SelectCards = SelectCardsForLobby;
    lobbyHooks.cards.OpenItemConsume_CardExp = [](const std::string& assetID, const auto& okCB) {
        ItemConsumerForCardExp::OpenItemConsume_CardExp(assetID, okCB);
    };
    lobbyHooks.cards.OpenCharacterSelectorUI = CharacterSelectorButton::OpenCharacterSelectorUI;
}
