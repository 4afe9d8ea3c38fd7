#pragma once

#include <string>

#include "engine/base/Fields.h"

// The identity that is kept on the device between runs. It is all that a guest needs to log in.
class LocalDataCacheObject {
  public:
    std::string seqID;     // the player's user id
    std::string deviceID;  // of the device, or of the platform account
    std::string publicID;

    FIELDS(LocalDataCacheObject, void, seqID, deviceID, publicID)
};
