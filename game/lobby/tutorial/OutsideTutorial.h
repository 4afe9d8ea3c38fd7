#pragma once

#include "engine/scene/Component.h"

// No tutorial refuses a click on this object or below it. For screens that the player must get through
// whatever a step waits for, such as the story player.
class OutsideTutorial : public engine::Component {
    FIELDS(OutsideTutorial, Component)
};
