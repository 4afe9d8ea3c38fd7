#pragma once

#include <string>
#include <string_view>

#include "engine/base/Type.h"
#include "engine/scene/Routine.h"

// Loads the tables from the archive on the device.
namespace MasterDataManager {

// Loads all tables, spread over six frames. The title runs it to its end once the archive is up to date.
engine::Routine<> Setup();
void SetupAtOnce();  // for programs without frames

// Puts the quests of "Map/" + fileName + ".json" into BattleMapData, whose look-ups do so by themselves.
void SetupMap(const std::string& fileName);

// The class of the rows in a table's file, "Card.json"; nullptr if no table is read from it.
const engine::Type* GetTypeOfRows(std::string_view fileName);

// Whether the tables have been loaded once. Stays so while they are loaded again.
bool IsSetup();
void ForgetSetup();  // for tests of what the program shows before its first load

}  // namespace MasterDataManager
