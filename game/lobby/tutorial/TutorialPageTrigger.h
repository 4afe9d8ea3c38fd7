#pragma once

#include <functional>
#include <string>

#include "engine/scene/Object.h"

class TutorialPage;

// Opens the help pages of a key: by itself the first time that the player comes here, and from a help button.
class TutorialPageTrigger : public engine::Component {
  public:
    std::string Flag;              // the key of the help rows, and the flag of a player who has seen them
    std::string triggerAfterFlag;  // they open by themselves only for a player who has this one
    bool hasTex = false;           // the pages have pictures
    std::function<bool()> isTargetObjectOpening;  // while it is true they wait

    void Trigger();

    void started() override;
    void enabled() override;
    void frame() override;

  private:
    void OpenOnce();

    engine::Ref<TutorialPage> Page;
    bool isStart = false;
    bool isPageAlreadyOpened = false;

    FIELDS(TutorialPageTrigger, Component, Flag, triggerAfterFlag, hasTex, Page)
    ACTIONS(Trigger)
};
