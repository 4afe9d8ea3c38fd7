#pragma once

#include "game/masterdata/StartMasterData.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/masterdata/archive/TableArchive.h"

// The tables and captions of the sample world, loaded from their sources while this lives. Tests of every
// folder from game/masterdata on can use it; give them a DataFolder first.
struct SampleWorld {
    SampleWorld() {
        StartMasterData();
        LoadTablesFrom(SampleWorldFolder() / "tables");
    }
    ~SampleWorld() { LocalDatabase::ClearTable(); }
    SampleWorld(const SampleWorld&) = delete;
    SampleWorld& operator=(const SampleWorld&) = delete;
};
