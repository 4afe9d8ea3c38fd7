#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/masterdata/records/Stuff.h"

class ItemInformation;

namespace UseItemType {
inline constexpr auto USE = "use";
inline constexpr auto ASK = "ask";
}  // namespace UseItemType

// What "UseItem" will send. The item screens fill it before the command and clear it afterwards.
struct UseItemCache {
    static inline std::shared_ptr<const ItemInformation> startedItemInfo;  // the item whose dialog is open
    static inline std::vector<Stuff> stuffs;
    static inline std::string assetID;  // of the target; empty: none

    static void Clear() {
        startedItemInfo = nullptr;
        stuffs.clear();
        assetID.clear();
    }
};
