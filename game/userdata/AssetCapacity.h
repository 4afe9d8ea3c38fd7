#pragma once

// How many assets the player has room for: the configured base, what the VIP level grants, and the expansions
// that were bought.
namespace AssetCapacity {

constexpr int DEFAULT_BASE = 200;

int maxsize_equip();
int maxsize_isntEquip();  // of the types that are counted apart

}  // namespace AssetCapacity
