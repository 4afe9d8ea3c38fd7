#pragma once

#include <string>

// A recorded battle that came out differently when it was run again.
class ReplayCheckFailed {
  public:
    std::string Uid;
    std::string Type;
    int AreaID = 0;
    int QuestID = 0;
    std::string UpdateAt;
    int RandomSeed = 0;
    std::string Problem;
};
