#pragma once

#include <string>

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/screens/UIPopUpNoReply.h"

namespace ClipboardManager {

// The text stays out of the log: players copy their transfer ids.
inline void CopyToClipboard(const std::string& input) {
    engine::logInfo("copy:");
    engine::device().setClipboard(input);
}

inline void CopyAndNotice(const std::string& input) {
    UIPopUpNoReply::Quick(Caption::Get("uipop_copy") + " " + input);
    CopyToClipboard(input);
}

}  // namespace ClipboardManager
