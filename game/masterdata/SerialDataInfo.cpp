/*
 * Tells from an id alone what kind of thing it names, and fetches the row from that kind's table.
 * The ranges of ids come from ConfigIntData, are built on the first question after it is loaded,
 * and are then shared by the look-ups until ClearStaticData drops them. The rest turns a row's
 * fields into texts for the screen, a key for sorting and the extra material of an upgrade.
 */
#include "game/masterdata/SerialDataInfo.h"

#include <stdexcept>

#include "engine/base/Text.h"
#include "game/masterdata/Bits.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/masterdata/things/QualificationData.h"

namespace {

// Half open: `start` belongs to the range, `end` is the first id after it.
struct SerialRange {
    SerialDataInfo::Type type;
    int start;
    int end;
};

// Empty until the configuration is loaded, so that ranges asked for earlier don't stay wrong.
std::vector<SerialRange> dataTypeTable;

// Builds the table once. Before the configuration is set it returns the empty list without filling
// it, so a later call can still build it.
const std::vector<SerialRange>& serialRanges() {
    if (!dataTypeTable.empty() || !ConfigIntData::IsSet()) return dataTypeTable;
    using Type = SerialDataInfo::Type;
    const std::pair<const char*, Type> kinds[] = {{"Card", Type::CARD},
                                                  {"Item", Type::ITEM},
                                                  {"Qualify", Type::QUALIFY},
                                                  {"Equip", Type::EQUIPMENT},
                                                  {"Buff", Type::BUFF}};
    int base = ConfigIntData::GetConfig("serialRange", -1);
    for (const auto& [name, type] : kinds) {
        // The start is a multiple of the common base: with serialRange 1000, serialIndexItem 2 and
        // serialRangeItem 500, items run from 2000 to 2499 and `end` is 2500.
        int start = wrappingProduct(base, ConfigIntData::GetConfig(std::string("serialIndex") + name, -1));
        int size = ConfigIntData::GetConfig(std::string("serialRange") + name, -1);
        // Added as unsigned numbers because overflow of a signed sum is undefined; this one wraps.
        dataTypeTable.push_back({type, start, int(unsigned(start) + unsigned(size))});
    }
    return dataTypeTable;
}

}  // namespace

// The argument is ignored: "<name>" is replaced by the event name of the current player, and stays
// in the text while there is no profile.
std::string SerialDataInfo::GetName(const UserInfo* /*profile*/) const {
    std::string text = LanguageLoader::GetCaption(name);
    return player().profile() ? engine::replaceAll(text, "<name>", player().GetEventName()) : text;
}

std::string SerialDataInfo::GetInfo() const {
    return LanguageLoader::GetCaption(info);
}

// GAIN puts the place in the list before the id. Other types put the row's `order` first and
// append the place, padded to four digits, so 7 becomes "_0007". `abilityValue` is set to -1, as
// no stat is compared here.
std::string SerialDataInfo::GetSortUID(const std::string& sortType, int index, double& abilityValue) const {
    abilityValue = -1;
    std::string format = Caption::Get("2_lobby_sort_format_8_8");
    if (sortType == "GAIN") return engine::compose(format, index, id);
    return engine::compose(format, order, id) + engine::compose("_{0:0000}", index);
}

// A positive overwritten id wins, whatever the count. Otherwise the row's own field decides: 3
// reads id_extraRequire3, and a 0 there gives -1.
int SerialDataInfo::GetExtraRequireByCount(int extraItemCount,
                                           const engine::Dictionary<int, int>* overwriteExtraIDs) const {
    if (overwriteExtraIDs) {
        const int* overwritten = overwriteExtraIDs->get(extraItemCount);
        if (overwritten && *overwritten > 0) return *overwritten;
    }
    const int ids[] = {id_extraRequire1, id_extraRequire2, id_extraRequire3,
                       id_extraRequire4, id_extraRequire5, id_extraRequire6};
    // Must precede the access below, since counts start at 1 and the array at 0.
    if (extraItemCount < 1 || extraItemCount > 6) return -1;
    int required = ids[extraItemCount - 1];
    return required > 0 ? required : -1;
}

SerialDataInfo::Type SerialDataInfo::GetDataType() const {
    return GetDataTypeByID(id);
}

// The first range that holds the id wins, in the order of `kinds`. Until the configuration is
// loaded every id is UNKNOWN.
SerialDataInfo::Type SerialDataInfo::GetDataTypeByID(int ID) {
    for (const SerialRange& range : serialRanges())
        if (range.start <= ID && ID < range.end) return range.type;
    return Type::UNKNOWN;
}

// Throws for kinds without a range, such as SKILL or SHOP, and for every kind before the
// configuration is loaded.
std::pair<int, int> SerialDataInfo::GetDataTypeRange(Type type) {
    for (const SerialRange& range : serialRanges())
        if (range.type == type) return {range.start, range.end};
    throw std::invalid_argument("no range of ids for this kind");
}

void SerialDataInfo::ClearStaticData() {
    dataTypeTable.clear();
}

// A BUFF id has a range but no table here, so it yields nullptr just as an unknown id does.
Row<SerialDataInfo> SerialDataInfo::GetDataInfoByID(int ID) {
    switch (GetDataTypeByID(ID)) {
        case Type::CARD:
            return CardData::GetDataInfo(ID);
        case Type::ITEM:
            return ItemData::GetDataInfo(ID);
        case Type::EQUIPMENT:
            return EquipmentData::GetDataInfo(ID);
        case Type::QUALIFY:
            return QualificationData::GetDataInfo(ID);
        default:
            return nullptr;
    }
}
