#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Fields.h"

namespace APIData {

// What every reply of the server has. Reading one sets the server clock.
class Response {
  public:
    int errorCode = 0;   // below 0: refused
    std::string result;  // for the player, once it has gone through LanguageLoader::ProcessString
    bool reLogin = false;
    int cdTimeSec = 0;  // the cool-down that a refused request ran into

    void SetTimeTicks(int64_t milliseconds);

    FIELDS(Response, void, errorCode, result, reLogin, cdTimeSec, (timeTicks, none, SetTimeTicks))
};

}  // namespace APIData
