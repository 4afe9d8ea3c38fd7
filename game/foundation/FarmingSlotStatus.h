/*
 * Lists the states of a farming slot with fixed numbers and names.
 */
#pragma once

#include "engine/base/Fields.h"

enum class FarmingSlotStatus { Idle = 0, Growing = 1, CanReceive = 2 };
ENUM_NAMES(FarmingSlotStatus, Idle, Growing, CanReceive)
