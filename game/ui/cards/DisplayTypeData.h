/*
 * Names the kinds of list by strings, which SortOptions looks up to choose sort keys, filters and
 * a settings key. The text itself counts, not just the constant: the first name of a settings
 * group becomes part of that key, and FixedTabs compares some of the same words as literals.
 */
#pragma once

// The kinds of list. Each has its own sort keys and filters (see SortOptions.h).
namespace DisplayTypeData {

// FixedTabs spells this value out for its character tabs, so the two must change together.
inline constexpr auto CARD = "CardPanel";
inline constexpr auto CARD_SELECTOR = "CardSelector";
inline constexpr auto CARD_LIBRARY = "LibraryPanel";
inline constexpr auto MONSTER_LIBRARY = "MonsterLibraryPanel";
inline constexpr auto EQUIP_LIBRARY = "EquipLibraryPanel";
inline constexpr auto ITEM = "ItemPanel";
inline constexpr auto ITEM_FRAGMENT = "ItemFragment";
inline constexpr auto ITEM_TITLE = "ItemTitle";
inline constexpr auto ITEM_KIZUNA = "ItemKizuna";
inline constexpr auto ITEM_LIBRARY = "ItemLibrary";
// The letters `isnt` in a value decide which equipment types OfEquipment offers as filters. A new
// name for this kind of list must contain them, and one for the other kind must not.
inline constexpr auto EQUIP_ISNT_EQUIP = "Equip_isntEquipment";
inline constexpr auto EQUIP_ISNT_EQUIP_SELL = "Equip_isntEquipment_sells";
inline constexpr auto EQUIP_ISNT_EQUIP_LOCK = "Equip_isntEquipment_locks";
inline constexpr auto EQUIP_ISNT_EQUIP_LIMIT_BREAK = "Equip_isntEquipment_limitbreak";
inline constexpr auto EQUIP_ISNT_EQUIP_RARE_UP = "Equip_isntEquipment_rareup";
inline constexpr auto EQUIP_ISEQUIPMENT = "Equip_isEquipment";
inline constexpr auto EQUIP_ISEQUIPMENT_SELL = "Equip_isEquipment_sells";
inline constexpr auto EQUIP_ISEQUIPMENT_LOCK = "Equip_isEquipment_locks";
inline constexpr auto EQUIP_ISEQUIPMENT_LIMIT_BREAK = "Equip_isEquipment_limitbreak";
inline constexpr auto EQUIP_ISEQUIPMENT_RARE_UP = "Equip_isEquipment_rareup";
inline constexpr auto EQUIP_SELECTOR = "EquipSelect";
inline constexpr auto EQUIP_SELECTOR_ISNT = "EquipSelect_isnt";
inline constexpr auto KNIGHT_MEMBER = "KnightMember";
inline constexpr auto KNIGHT_SOCIAL = "KnightSocial";
// Also spelled out in FixedTabs.
inline constexpr auto SOCIAL = "SocialPanel";
inline constexpr auto MEMORY_CARD = "MemoryCardPanel";
inline constexpr auto MEMORY_CARD_SELECTOR = "MemoryCardSelector";
inline constexpr auto MEMORY_CARD_LIBRARY = "MemoryCardLibraryPanel";
inline constexpr auto MOPUP_CARD = "BattlePrepare_Mopup";

}  // namespace DisplayTypeData
