#pragma once

#include "game/lobby/commands/OpenLobbyUIButton.h"

// Advice on the screen of a defeat, or in a tutorial that leads to a battle. A tap leads to the screen of the
// lobby where it can be followed, ahead of any tutorial that is due: new players would otherwise be sent back
// into the battle that they can't win yet.
class WayFromDefeat : public OpenLobbyUIButton {
  public:
    void enabled() override;
    void Trigger() override;  // leaves the battle or the tutorial
    // The running tutorial's way to the screen that this button of the hub opens; none unless it is shown.
    static WayFromDefeat* ShownFor(const OpenLobbyUIButton& button);
    // In the lobby. `Follow` opens what was chosen, and is true until `End`; that tells whether there was a
    // way.
    static bool Follow();
    static bool End();

  private:
    engine::Ref<engine::Object> arrow;

    FIELDS(WayFromDefeat, OpenLobbyUIButton, arrow)
};
