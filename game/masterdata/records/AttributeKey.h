#pragma once

// The keys under which the server stores an asset's attributes and references.
namespace AttributeKey {

namespace Equip {
inline constexpr auto enhance = "enhance";
inline constexpr auto enhanceBonus = "enhanceBonus";
inline constexpr auto buildID = "buildID";
inline constexpr auto buildID_suffix = "buildID_suffix";
inline constexpr auto customize_curveIndex = "customize_curveIndex_{0}";  // with the number of the slot
inline constexpr auto customize_grade = "customize_grade_{0}";
}  // namespace Equip

namespace Card {
inline constexpr auto expeditionEventStart = "expeditionEventStart";
inline constexpr auto expeditionEventEnd = "expeditionEventEnd";
inline constexpr auto kizuna = "kizuna";  // bond experience
inline constexpr auto gossip = "gossip";
inline constexpr auto weaponSlot = "weaponslot@";  // begins the references to what the card wears
inline constexpr auto memoryStory = "memoryStory";
inline constexpr auto skin = "skin";  // the item of the skin that the card wears
}  // namespace Card

namespace Account {
inline constexpr auto cardLvSum = "cardLevelSummary";
inline constexpr auto cardSize = "cardsize";
inline constexpr auto titleSize = "titlesize";
inline constexpr auto friend_ = "friend";
inline constexpr auto pvpHighestRank = "pvpHighestRank";
inline constexpr auto totalCashier = "totalCashier";
inline constexpr auto expandAssetTimes = "expandAssetTimes";
}  // namespace Account

}  // namespace AttributeKey
