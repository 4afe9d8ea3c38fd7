/*
 * Gives each kind of list its sort keys, its filters and its starting order. A display type is
 * first looked up in a table of groups, whose function then builds the options from the ranges in
 * the master data. The same table yields the settings key, so lists of one group share what is
 * kept under it. The builders put small lists of keys together with Joined, and the order of the
 * pieces is the order of the result.
 */
#include "game/ui/cards/SortOptions.h"

#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/things/EquipTypeData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/ui/cards/DisplayTypeData.h"

using namespace DisplayTypeData;
using namespace ProjectConfig;
using enum SortOrder;

namespace {

using Keys = std::vector<std::string>;

// Nothing is sorted or made unique, and an empty piece leaves no gap.
Keys Joined(std::initializer_list<Keys> pieces) {
    Keys all;
    for (const Keys& piece : pieces) all.insert(all.end(), piece.begin(), piece.end());
    return all;
}

// Gives an empty list instead of an empty string, so that Joined adds no blank key.
Keys OnlyIf(bool isOffered, const char* key) {
    return isOffered ? Keys{key} : Keys{};
}

// MP goes right after HP and MOV goes last, each only if it is wanted.
Keys Stats(bool withMP, bool withMOV = false) {
    return Joined(
        {{"HP"}, OnlyIf(withMP, "MP"), {"ATK", "MAG", "DEF", "MDEF", "AGI"}, OnlyIf(withMOV, "MOV")});
}

// Both bounds are included: "RARE_", 1 and 3 give RARE_1, RARE_2 and RARE_3. A high bound below
// the low one gives no filters.
Keys Filters(const std::string& prefix, int low, int high) {
    Keys filters;
    for (int value = low; value <= high; ++value) filters.push_back(prefix + std::to_string(value));
    return filters;
}

// The range comes from the master data, and a negative low bound is raised to 0. If `getRange`
// leaves both numbers alone, the one filter for 0 remains.
Keys Filters(const std::string& prefix, void (*getRange)(int&, int&)) {
    int low = 0, high = 0;
    getRange(low, high);
    return Filters(prefix, std::max(low, 0), high);
}

// In a library -1 is the limit of a card that the player doesn't own.
Keys LibraryLimits() {
    int low = 0, high = 0;
    CardData::GetLimitRange(low, high);
    // Only the high bound of the table is used. With 5 there, this gives seven filters, from
    // LIMIT_-1 to LIMIT_5. The other overload can't serve here, as it would turn -1 into 0.
    return Filters("LIMIT_", -1, high);
}

SortOptions OfCards(const std::string& type) {
    const Keys limits = Filters("LIMIT_", CardData::GetLimitRange);
    // `firstRarities` stays at 1 to 3 whatever the card table holds; the memory card lists use it
    // instead of `rarities`.
    const Keys rarities = Filters("RARE_", CardData::GetRareRange), firstRarities = Filters("RARE_", 1, 3);
    const Keys elements = Filters("ELEM_", CardData::GetElemRange),
               jobs = Filters("JOB_", CardData::GetJobRange);
    const Keys favourite{"FAVORITE_1"};
    // Shared by the memory card lists. Those of owned cards put GAIN in front, the library does
    // not.
    const Keys memoryKeys =
        Joined({{"PUBLIC", "MEMORY_ID", "RARE", "LIMIT", "MEMORYLEVEL"}, Stats(SORT_INIT_CHECK_NEED_MP)});

    if (type == MOPUP_CARD)
        return {{"GAIN", "PUBLIC", "CHAR_ID", "RARE", "LIMIT", "LEVEL", "KIZUNA"},
                Joined({limits, rarities, favourite}),
                DESCENDING};
    if (type == CARD_LIBRARY)
        return {Joined({{"PUBLIC", "CHAR_ID", "RARE"},
                        Stats(SORT_INIT_CHECK_NEED_MP_CARDLIBRARY, SORT_INIT_CHECK_NEED_MOV)}),
                Joined({LibraryLimits(), rarities, jobs, favourite}), ASCENDING};
    if (type == MEMORY_CARD || type == MEMORY_CARD_SELECTOR)
        return {Joined({{"GAIN"}, memoryKeys}), Joined({limits, firstRarities, elements, favourite}),
                ASCENDING};
    if (type == MEMORY_CARD_LIBRARY)
        return {memoryKeys, Joined({LibraryLimits(), firstRarities, favourite}), ASCENDING};
    // What is left is CARD and CARD_SELECTOR. A new card type added to the table without a branch
    // above gets these options too.
    return {Joined({{"GAIN", "PUBLIC", "CHAR_ID", "BP", "RARE", "LIMIT", "LEVEL", "KIZUNA"},
                    Stats(SORT_INIT_CHECK_NEED_MP, SORT_INIT_CHECK_NEED_MOV)}),
            Joined({limits, rarities, elements, jobs, favourite}), DESCENDING};
}

SortOptions OfItems(const std::string& type) {
    // Titles can be sorted but have no filters.
    if (type == ITEM_TITLE) return {{"PUBLIC", "RARE"}, {}, ASCENDING};
    if (type == ITEM_FRAGMENT)
        return {{"GAIN", "PUBLIC", "CHAR_ID", "RARE", "AMOUNT"},
                Joined({Filters("RARE_", 1, 3), Filters("JOB_", CardData::GetJobRange),
                        Filters("CARDTYPE_", CardData::GetCardTypeRange)}),
                ASCENDING};
    const Keys rarities = Filters("RARE_", ItemData::GetRareRange);
    if (type == ITEM_LIBRARY) return {{"PUBLIC", "RARE", "USAGE"}, rarities, DESCENDING};
    // ITEM and ITEM_KIZUNA end here.
    return {{"GAIN", "PUBLIC", "RARE", "USAGE", "AMOUNT", "TIME"}, rarities, DESCENDING};
}

SortOptions OfEquipment(const std::string& type) {
    Keys types;
    // The search minds case and looks at the whole name: "Equip_isntEquipment_sells" and
    // "EquipSelect_isnt" match, "Equip_isEquipment" and "EquipSelect" don't. The answer picks
    // which equipment types become filters.
    for (const auto& row : EquipTypeData::GetDataInfos(type.find("isnt") != std::string::npos))
        types.push_back("EQUIPTYPE_" + std::to_string(row->id));
    return {
        Joined({{"GAIN", "ENHANCE", "EQUIPTYPE", "PUBLIC", "BP", "RARE", "ENHANCEBONUS", "LIMIT",
                 "EQUIPBUILD_0", "EQUIPBUILD_1"},
                Stats(SORT_INIT_CHECK_NEED_MP),
                {"CRIRATE", "CRIRATEREDUCE", "CRIDAMAGERATE", "CRIDAMAGERATEREDUCE", "DAMAGEREDUCERATE",
                 "DAMAGEREDUCERATEREDUCE", "SKILLPOWERRATE", "SKILLPOWERRATEREDUCE", "PENETRATIONREDUCE"}}),
        Joined({{"EQUIPBUILD_0", "EQUIPBUILD_1", "EQUIPSTATE_0", "EQUIPSTATE_1"},
                types,
                Filters("RARE_", EquipmentData::GetRareRange)}),
        ASCENDING};
}

// None of these lists has filters; SOCIAL takes the last return.
SortOptions OfPlayers(const std::string& type) {
    if (type == KNIGHT_MEMBER)
        return {{"POSITION", "LOGIN_TIME", "CONTRIBUTE", "JOIN_TIME", "ACCOUNT_LEVEL"}, {}, DESCENDING};
    if (type == KNIGHT_SOCIAL) return {{"KNIGHT_DEFAULT", "LOGIN_TIME", "ACCOUNT_LEVEL"}, {}, ASCENDING};
    return {{"SOCIAL_DEFAULT", "LOGIN_TIME", "ACCOUNT_LEVEL"}, {}, DESCENDING};
}

// Display types that share their settings, under the name of the first.
struct SettingsGroup {
    // Must not be empty, since SettingsKey takes the front.
    Keys displayTypes;
    SortOptions (*options)(const std::string& displayType);
};

const SettingsGroup* GroupOf(const std::string& displayType) {
    // Built on the first call and kept until the program ends, so the returned pointers stay
    // valid. It holds names and functions only; the options themselves are built anew on each
    // request. Putting another name first in a group changes the group's settings key.
    static const SettingsGroup groups[] = {
        {{CARD, CARD_SELECTOR}, OfCards},
        {{MOPUP_CARD}, OfCards},
        {{CARD_LIBRARY}, OfCards},
        {{MEMORY_CARD}, OfCards},
        {{MEMORY_CARD_SELECTOR}, OfCards},
        {{MEMORY_CARD_LIBRARY}, OfCards},
        {{ITEM, ITEM_KIZUNA}, OfItems},
        {{ITEM_FRAGMENT}, OfItems},
        {{ITEM_TITLE}, OfItems},
        {{ITEM_LIBRARY}, OfItems},
        {{EQUIP_ISEQUIPMENT, EQUIP_ISEQUIPMENT_SELL, EQUIP_ISEQUIPMENT_LOCK, EQUIP_ISEQUIPMENT_LIMIT_BREAK,
          EQUIP_ISEQUIPMENT_RARE_UP, EQUIP_SELECTOR},
         OfEquipment},
        {{EQUIP_ISNT_EQUIP, EQUIP_ISNT_EQUIP_SELL, EQUIP_ISNT_EQUIP_LOCK, EQUIP_ISNT_EQUIP_LIMIT_BREAK,
          EQUIP_ISNT_EQUIP_RARE_UP, EQUIP_SELECTOR_ISNT},
         OfEquipment},
        {{KNIGHT_MEMBER}, OfPlayers},
        {{KNIGHT_SOCIAL}, OfPlayers},
        {{SOCIAL}, OfPlayers}};
    // The first group that has the name wins, so a name belongs in one group only.
    for (const SettingsGroup& group : groups)
        if (isAmong(displayType, group.displayTypes)) return &group;
    return nullptr;
}

}  // namespace

SortOptions SortOptions::Of(const std::string& displayType) {
    const SettingsGroup* group = GroupOf(displayType);
    // The function gets the name that was asked for, not the group's first. An unknown type gets
    // default options.
    return group ? group->options(displayType) : SortOptions();
}

// EQUIP_SELECTOR gives "sortkey_Equip_isEquipment", the key of its whole group. MEMORY_CARD and
// MEMORY_CARD_SELECTOR have equal options but separate groups, and so separate keys. An unknown
// type gets a key from its own name.
std::string SortOptions::SettingsKey(const std::string& displayType) {
    const SettingsGroup* group = GroupOf(displayType);
    return "sortkey_" + (group ? group->displayTypes.front() : displayType);
}
