#pragma once

#include <functional>
#include <string>

#include "engine/base/Json.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/masterdata/archive/TableArchive.h"

// A row of the sample world as it is packed. Read as plain JSON, so that one rule about a member's name holds
// in every table.
struct SampleRow {
    std::string table;  // "Card", "Map/Main"
    const engine::JsonValue& json;

    std::string text(const std::string& name) const {
        const engine::JsonValue* member = json.member(name);
        return member ? member->text() : "";
    }
    int number(const std::string& name) const { return std::atoi(text(name).c_str()); }
    std::string where() const {
        return table + " " + text("id") + text("questID") + ": " + json.text().substr(0, 200);
    }
};

inline void forEachRow(const std::string& table, const std::function<void(const SampleRow&)>& visit) {
    engine::JsonValue rows;
    engine::readJson(ReadTable(SampleWorldFolder() / "tables" / (table + ".json")), rows);
    if (rows.list())
        for (const engine::JsonValue& row : *rows.list()) visit({table, row});
}

inline void forEachRow(const std::function<void(const SampleRow&)>& visit) {
    for (const std::string folder : {"", "Map/"})
        for (const auto& file : std::filesystem::directory_iterator(SampleWorldFolder() / "tables" / folder))
            if (file.path().extension() == ".json") forEachRow(folder + file.path().stem().string(), visit);
}
