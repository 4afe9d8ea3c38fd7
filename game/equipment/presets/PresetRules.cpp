/*
 * Works out which presets stand on which page, which VIP level a page needs, and which pieces of a
 * preset a card can wear. Pages and slots are known by text keys, so most answers start with the
 * number that NumberAfter reads from a key. Limits and sizes come from the configuration, owned
 * pieces from ClientData.
 */
#include "game/equipment/presets/PresetRules.h"

#include <ranges>

#include "engine/base/Number.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/VIPCurveData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/userdata/ClientData.h"

namespace PresetRules {
namespace {

// "tab_3" with '_' gives 3. If the mark is missing, find returns npos, which plus 1 wraps to 0, so
// the whole key is parsed. Text that is no number gives -1.
int NumberAfter(char mark, const std::string& key) {
    return engine::parseInt(key.substr(key.find(mark) + 1)).value_or(-1);
}

bool IsVIPPage(const std::string& page) {
    return page.starts_with("tabvip");
}

}  // namespace

int equipMaxSize() {
    return ConfigIntData::GetConfig("equipmentType_max_size");
}

std::vector<std::string> Pages() {
    std::vector<std::string> pages;
    for (int i = 0; i < ConfigIntData::GetConfig("preset_tab_max_size"); ++i)
        pages.push_back("tab_" + std::to_string(i));
    for (int i = 0; i < ConfigIntData::GetConfig("preset_tab_vip_max_size"); ++i)
        pages.push_back("tabvip_" + std::to_string(i));
    return pages;
}

std::vector<int> PresetsOf(const std::string& page) {
    const int size = ConfigIntData::GetConfig("preset_preTab_max_size");
    // With 5 presets a page and VIP ids from 100, "tab_1" holds 5 to 9 and "tabvip_2" holds 110 to
    // 114. A key without a number counts as page 0.
    const int first = (IsVIPPage(page) ? ConfigIntData::GetConfig("preset_vipStartID") : 0) +
                      std::max(NumberAfter('_', page), 0) * size;
    std::vector<int> ids;
    for (int i = 0; i < size; ++i) ids.push_back(first + i);
    return ids;
}

int VIPLevelOf(const std::string& page) {
    if (!IsVIPPage(page)) return 0;
    int level = 0;
    const auto grants = VIPCurveData::GetDataInfos(VIPCurveData::TYPE::PresetPage);
    // Walks down from the last grant as long as the grant covers the page, so the lowest such
    // level remains. This needs param1 to grow with the rows: with 1, 1, 3 for levels 1 to 3, page
    // 2 gives level 3 and page 0 gives level 1.
    for (const auto& grant : grants | std::views::reverse) {
        if (grant->param1 <= NumberAfter('_', page)) break;
        level = grant->ordinal;
    }
    return level;
}

engine::Dictionary<std::string, int> Fitting(const Preset& preset, const Card& card) {
    // The card must have a master data row, as the result is used unchecked.
    const std::vector<int>& slotTypes = CardData::GetDataInfo(card.id)->equipmentType;
    engine::Dictionary<std::string, int> slots;
    for (const auto& [key, assetID] : preset.reference) {
        const auto* owned = ClientData::instance().myAssets.get(assetID);
        const Row<EquipmentInformation> info = owned ? EquipmentData::GetDataInfo((*owned)->id) : nullptr;
        const int slot = NumberAfter('@', key);
        // The bounds are tested before slotTypes is indexed; they also stop the -1 of an
        // unreadable key.
        if (info && slot >= 0 && slot < std::ssize(slotTypes) && slotTypes[slot] == info->type)
            slots[assetID] = slot;
    }
    return slots;
}

std::vector<int> FilledSlots(const Card& card) {
    std::vector<int> slots;
    for (const auto& [key, assetID] : card.reference)
        if (key.starts_with(AttributeKey::Card::weaponSlot) && !assetID.empty())
            slots.push_back(NumberAfter('@', key));
    return slots;
}

}  // namespace PresetRules
