#pragma once

#include <string>

#include "engine/base/Device.h"
#include "engine/base/Log.h"

namespace ClipboardManager {

// The text stays out of the log: players copy their transfer ids.
inline void CopyToClipboard(const std::string& input) {
    engine::logInfo("copy:");
    engine::device().setClipboard(input);
}

}  // namespace ClipboardManager
