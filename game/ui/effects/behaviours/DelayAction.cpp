#include "game/ui/effects/behaviours/DelayAction.h"

#include "engine/scene/Clock.h"

void DelayAction::frame() {
    age += engine::time().frameTime;
    for (size_t i = 0; i < actionList.size(); ++i)  // by index: a call may change the list
        if (age > actionList[i].delayTime) actionList[i].action();
}
