/*
 * Fills the greeting screen with the player's name, level, public ID and progress to the next
 * level when it is created; without a profile the widgets stay as they are.
 */
#include "game/lobby/LobbyDoor.h"

#include <algorithm>

#include "game/masterdata/language/Caption.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

void LobbyDoor::created() {
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
    const auto& profile = ClientData::instance().myProfile;
    if (!profile) return;
    nameLabel->setText(profile->name);
    levelLabel->setText(std::to_string(profile->GetLevel()));
    idLabel->setText(Caption::Get("ui_publicid") + profile->publicID);
    // At least 1, so that a next level needing 0 experience can't cause a division by zero.
    const float levelSpan = static_cast<float>(std::max(profile->GetNextLevelExperience(), 1));
    experienceBar->setValue(profile->GetNowLevelExperience() / levelSpan);
}
