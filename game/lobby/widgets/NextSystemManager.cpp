/*
 * Asks in every frame for the first locked feature and keeps its row and hint, from which the
 * labels and both popups are fed. The hint is rewritten each time, since it can change while the
 * feature stays the same; name, info and icon are written only when the row differs from the last
 * one.
 */
#include "game/lobby/widgets/NextSystemManager.h"

#include "engine/base/Text.h"
#include "engine/widgets/Sprite.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/tutorial/TutorialPage.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpNoReply.h"

void NextSystemManager::frame() {
    std::string hint;
    const Row<NextInformation> next = NextData::GetFirstLockedData(hint, true);
    nextHint = nextHintIsSingleLine ? engine::replaceAll(hint, "\n", " ") : hint;
    // Stores the new row and compares the old one with it in one step. It must come before
    // ShowHint, which reads currentNextInfo without a null check.
    const bool isNew = std::exchange(currentNextInfo, next) != next;
    if (!next) return object()->setActive(false);
    ShowHint();
    if (!isNew) return;
    OptionalWidgets::Write(name_next, next->GetName());
    OptionalWidgets::Write(info_next, next->GetInfo());
    if (icon_next) next->GetSprite(icon_next);
}

void NextSystemManager::ShowHint() {
    if (!unlockHint_next) return;
    const std::string format = Caption::Get("2_Next_unlock_hint_format");
    // Without a format among the captions the bare hint is shown, not an empty label.
    unlockHint_next->setText(format.empty() ? nextHint
                                            : engine::compose(format, currentNextInfo->GetName(), nextHint));
}

void NextSystemManager::TriggerUnlockHintPopup() {
    if (!nextHint.empty()) UIPopUpNoReply::Quick(nextHint);
}

void NextSystemManager::TriggerHelperPopup() {
    if (!currentNextInfo || currentNextInfo->helperKey.empty() || !LobbyMode::instance()) return;
    // The page is opened from the lobby on the first use and kept for later ones; a page set in
    // the scene is used instead.
    if (!helperPage) helperPage = LobbyMode::instance()->OpenUIByConfig<TutorialPage>("2_lobby_tutorial");
    if (helperPage) helperPage->Open(currentNextInfo->helperKey);
}
