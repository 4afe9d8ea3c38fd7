#pragma once

#include "engine/base/Device.h"
#include "tests/engine/base/TemporaryFolder.h"

// An empty data folder for one test.
struct DataFolder : TemporaryFolder {
    DataFolder() : before(engine::device().dataFolder) { engine::device().dataFolder = path; }
    ~DataFolder() { engine::device().dataFolder = before; }

  private:
    std::filesystem::path before;
};
