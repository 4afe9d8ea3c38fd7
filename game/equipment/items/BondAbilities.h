#pragma once

#include "engine/scene/Routine.h"

class BaseScrollView;
class Card;

// Lists what a card's bond adds to its stats. The rows are UIEquipAbility.
engine::Routine<> ShowBondAbilities(BaseScrollView& list, const Card& card);
