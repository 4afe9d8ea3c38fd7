#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

// A running engine with a component that hosts battles.
struct BattleStage {
    engine::Runtime runtime;
    engine::Component& host = *engine::createObject("Battle")->add<engine::Component>();
};
