#pragma once

#include "engine/scene/Routine.h"

// Loads the tables from the archive on the device.
namespace MasterDataManager {

// Loads all tables, spread over six frames. The title runs it to its end once the archive is up to date.
engine::Routine<> Setup();
void SetupAtOnce();  // for programs without frames

// Whether the tables have been loaded once. Stays so while they are loaded again.
bool IsSetup();

}  // namespace MasterDataManager
