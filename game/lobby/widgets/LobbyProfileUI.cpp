/*
 * Writes the player's profile into whichever labels and bar the strip has, on enabling and
 * whenever the static flag is found set in a frame.
 */
#include "game/lobby/widgets/LobbyProfileUI.h"

#include "engine/base/Text.h"
#include "engine/widgets/ProgressBar.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

void LobbyProfileUI::frame() {
    if (needForceUpdateUI) UpdateUI();
}

void LobbyProfileUI::UpdateUI() {
    const auto& profile = ClientData::instance().myProfile;
    // Leaves before the flag is lowered, so a requested update is tried again each frame until
    // there is a profile.
    if (!profile) return;
    needForceUpdateUI = false;
    const int now = profile->GetNowLevelExperience(), next = profile->GetNextLevelExperience();
    // With no next level to reach the bar is full, which also avoids a division by zero; 50 of 200
    // gives 0.25.
    const float rate = next > 0 ? static_cast<float>(now) / static_cast<float>(next) : 1;
    OptionalWidgets::Write(MyName, profile->name);
    OptionalWidgets::Write(MyLvel, std::to_string(profile->GetLevel()));
    OptionalWidgets::Write(MyExpRate, engine::compose("{0:0.00%}", rate));
    OptionalWidgets::Write(MyExpLabel, engine::compose("{0}/{1}", now, next));
    if (MyExpProgress) MyExpProgress->setValue(rate);
}
