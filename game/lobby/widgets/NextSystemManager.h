#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/masterdata/MasterTable.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

class NextInformation;
class TutorialPage;

// Names the next feature that is still locked and how to open it. It hides itself once all are open.
class NextSystemManager : public engine::Component {
  public:
    void frame() override;
    void TriggerUnlockHintPopup();
    void TriggerHelperPopup();

  private:
    void ShowHint();

    bool nextHintIsSingleLine = true;
    engine::Ref<engine::Sprite> icon_next;
    engine::Ref<engine::Label> name_next, info_next, unlockHint_next;
    engine::Ref<TutorialPage> helperPage;  // none: the lobby's

    Row<NextInformation> currentNextInfo;
    std::string nextHint;

    FIELDS(NextSystemManager, engine::Component, nextHintIsSingleLine, icon_next, name_next, info_next,
           unlockHint_next, helperPage)
    ACTIONS(TriggerUnlockHintPopup, TriggerHelperPopup)
};
