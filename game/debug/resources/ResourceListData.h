#pragma once

#include <string>

#include "engine/base/Fields.h"
#include "game/masterdata/MasterTable.h"

// Something that the resource browser can show.
class ResourceListInformation {
  public:
    int id = 0;
    std::string Catalog;  // the tab that lists it
    std::string Bundle;
    std::string Asset;  // for a character's skeleton the id of its card
    std::string Note;

    std::string Path() const { return Bundle + "/" + Asset; }

    FIELDS(ResourceListInformation, void, (ID, id), Catalog, Bundle, Asset, Note)
};

// No part of the downloaded tables: whoever opens the browser fills it.
class ResourceListData : public MasterTable<ResourceListData, ResourceListInformation> {
  public:
    static constexpr auto fileName = "ResourceList.json";
    static constexpr auto missingRow = "Missing ResourceList Information: {0}";

    static Rows<ResourceListInformation> GetCatalog(const std::string& catalog) {
        return selectRows([&](const ResourceListInformation& row) { return row.Catalog == catalog; });
    }
};
