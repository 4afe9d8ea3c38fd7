#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"

class UIPopUp_;

// Where the road from the title ends: it greets the player whose data has arrived.
class LobbyDoor : public engine::Component {
  public:
    void created() override;

  private:
    engine::Ref<UIPopUp_> MsgBox;
    engine::Ref<engine::Label> nameLabel, levelLabel, idLabel;
    engine::Ref<engine::ProgressBar> experienceBar;

    FIELDS(LobbyDoor, engine::Component, MsgBox, nameLabel, levelLabel, idLabel, experienceBar)
};
