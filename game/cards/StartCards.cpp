#include "game/cards/StartCards.h"

#include "game/cards/figures/MyUnitSprite.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/shell/ShellHooks.h"

void StartCards() {
    ProfileState::isOtherPlayerData = false;
    shellHooks.PreloadBtChar_team = MyUnitSprite::PreloadBtChar_team;
    shellHooks.DestroyPreloadBtChar = MyUnitSprite::DestroyPreloadBtChar;
}
