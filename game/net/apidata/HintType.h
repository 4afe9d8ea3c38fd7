#pragma once

#include "engine/base/EnumNames.h"

// The kinds of badges that the lobby counts.
enum class HintType {
    Cashier,
    Shop,
    GuildSkill,
    TeamTraining,
    Yggdrasill,
    ExpeditionCollection,
    Expedition,
    Farming,
    Crafting,
    Character
};
ENUM_NAMES(HintType, Cashier, Shop, GuildSkill, TeamTraining, Yggdrasill, ExpeditionCollection, Expedition,
           Farming, Crafting, Character)
