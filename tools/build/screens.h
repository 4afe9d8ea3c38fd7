// Compiled once for the folders from game/ui on. A source still includes what it uses.
#pragma once

#include "tools/build/engine.h"

// The classes of these headers are made known by their own folders.
#pragma push_macro("ENGINE_FOLDER")
#undef ENGINE_FOLDER
#define ENGINE_FOLDER "/tools/"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/userdata/ClientData.h"
#pragma pop_macro("ENGINE_FOLDER")
