#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"

// The chosen values of each filter key.
using FilterMatchList = engine::Dictionary<std::string, std::vector<int>>;

// An entry's own value under a filter key, given the chosen ones.
using FilterValue = std::function<int(const std::string& key, const std::vector<int>& chosen)>;

// Whether an entry passes the filters of a list: all chosen values must be its own, or any of them.
bool CheckMatch(const FilterMatchList& matchList, const FilterValue& GetCheckValue, bool isIntersection);

// The same for filters as screens keep them, texts like "RARE_3". Without any valid one every entry passes.
bool passesFilters(const std::vector<std::string>& filterList, const FilterValue& GetCheckValue,
                   bool isIntersection);
