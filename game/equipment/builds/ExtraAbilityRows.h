// Stats that come on top of a piece's own, as a table of labels: "Attack+12".
#pragma once

#include <string>

#include "game/masterdata/cards/AbilityStatus.h"

class BaseUITable;

namespace ExtraAbilityRows {

// Rates are percent here.
std::string Text(const std::string& ability, double value);
std::string RowID(const std::string& ability, double value);

// One row for each stat that is not 0; answers how many those are. The table may be missing.
int Show(BaseUITable* table, AbilityStatus::ForDouble stats);

}  // namespace ExtraAbilityRows
