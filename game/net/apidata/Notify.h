#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Fields.h"

// A notice of the server, which the lobby shows.
class Notify {
  public:
    std::string type;  // "event", "msg", "quickmsg", "prefab", "upgrade"
    std::string title;
    std::string msg;
    std::string param1;
    int intParam1 = 0;
    int64_t stamp = 0;  // each stamp is shown once
    bool read = false;

    FIELDS(Notify, void, type, title, msg, param1, intParam1, stamp, read)
};
