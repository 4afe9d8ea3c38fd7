// Choosing among pieces. A merge replaces them all, so they are compared by their asset ids.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "game/masterdata/records/Asset.h"
#include "game/net/apidata/AssetLocker.h"

namespace AssetChoice {

using Assets = std::vector<std::shared_ptr<Asset>>;
using Test = std::function<bool(const Asset&)>;

bool Holds(const Assets& list, const std::string& assetID);
bool HaveSameIDs(const Assets& first, const Assets& second);  // in any order
Assets Those(const Assets& list, const Test& test);
Assets Without(const Assets& list, const Assets& others);

bool IsSaleable(const Asset& piece);  // by its kind, locked or not
bool IsLocked(const Asset& piece);

// What OK sends in lock mode: the chosen among those shown are locked, the other locked ones among them
// freed.
std::vector<AssetLocker> LockChanges(const Assets& shown, const Assets& chosen);

}  // namespace AssetChoice
