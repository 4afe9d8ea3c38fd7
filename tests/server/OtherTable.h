#pragma once

#include "game/masterdata/archive/PublishedSite.h"
#include "game/masterdata/archive/TableArchive.h"

// Plays with other rows of a table than the sample world's, until its end.
template <class Data>
struct OtherTable {
    explicit OtherTable(const std::string& rows) { Data::SetDataInfo(rows); }
    ~OtherTable() { Data::SetDataInfo(ReadTable(SampleWorldFolder() / "tables" / Data::fileName)); }
};
