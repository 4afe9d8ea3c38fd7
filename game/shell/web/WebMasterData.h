#pragma once

#include <string>

#include "engine/base/Fields.h"

// A file of the web edition's tables.
struct WebMasterData {
    std::string path, data;
    FIELDS(WebMasterData, void, path, data)
};
