#pragma once

#include <string>

#include "engine/base/Fields.h"

// An entry of a request to lock or unlock.
class AssetLocker {
  public:
    std::string assetID;
    bool isLocked = false;

    FIELDS(AssetLocker, void, assetID, isLocked)
};
