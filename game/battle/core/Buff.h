#pragma once

#include <string>

// A buff on one combatant.
class Buff {
  public:
    int BuffID = 0;
    int LeftTurn = 0;  // for the turn battle
    int EndTime = 0;   // tick, for the lane battle
    int Stack = 0;     // for the shield buff the shield's points
    std::string GiverID;
    std::string OwnerID;
};
