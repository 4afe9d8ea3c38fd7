#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

// A row outlives the load that brought it: screens keep rows while the tables are loaded again.
template <class Information>
using Row = std::shared_ptr<const Information>;
template <class Information>
using Rows = std::vector<Row<Information>>;

// Whether a list holds a value.
template <class Value, class List>
bool isAmong(const Value& value, const List& list) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

// Master data are read-only tables that the game's designers maintain. Each is one class with one instance
// for the whole run, filled by MasterDataManager from a JSON file. BuffData is a good example. A new table
// needs:
//
// 1. TipData.h with the row, a class of its own so that other headers can declare it: its fields with their
//    defaults and one FIELDS line. Rows of things with an id, a name and an icon derive from SerialDataInfo.
//
//        class TipInformation {
//          public:
//            int id = 0;
//            FIELDS(TipInformation, void, id)
//        };
//
//        class TipData : public MasterTable<TipData, TipInformation> {
//          public:
//            static constexpr auto fileName = "Tips.json";
//            static constexpr auto missingRow = "Missing Tip: {0}";  // left out: a missing id is no fault
//            static Rows<TipInformation> GetInformation(const std::vector<int>& categories);
//        };
//
//    It includes no other table. Rules that need other tables stand in TipData.cpp, which may include any.
// 2. A line in MasterDataManager.cpp, at its place in the order of loading.
//
// All look-ups are static. `loaded` is the place for an index or for derived fields.
template <class Data, class RowInformation>
class MasterTable {
  public:
    using Information = RowInformation;

    static Data& GetInstance() {
        static Data instance;
        return instance;
    }

    // Nothing (a file that can't be deciphered) and the empty text leave the table empty. A text that is no
    // list of rows leaves it as it was.
    static void SetDataInfo(const std::optional<std::string>& json) {
        if (std::optional<Rows<Information>> rows = readRows(json)) setRows(std::move(*rows));
    }

    // The rows in the order of the file.
    static const Rows<Information>& GetTable() { return GetInstance().rows; }

    // False until the first load; the few look-ups that tell "not loaded" from "no rows" ask for it.
    static bool IsSet() { return GetInstance().rowsSet; }

    // The first row with that id, or none after the table's warning.
    static Row<Information> GetDataInfo(int id) {
        return *Data::missingRow ? orWarning(findRow(id), Data::missingRow, id) : findRow(id);
    }

  protected:
    static constexpr auto missingRow = "";
    static constexpr auto reportUnreadable = engine::logError;

    virtual ~MasterTable() = default;
    virtual void loaded() {}

    template <class... Arguments>
    static Row<Information> orWarning(Row<Information> row, std::string_view format,
                                      const Arguments&... arguments) {
        if (!row) engine::logWarning(engine::compose(format, arguments...));
        return row;
    }

    static Row<Information> findRow(int id) {
        const auto& places = GetInstance().placeOfID;
        auto place = places.find(id);
        return place == places.end() ? nullptr : GetInstance().rows[place->second];
    }

    template <class Condition>
    static Row<Information> firstRow(Condition matches) {
        for (const Row<Information>& row : GetTable())
            if (matches(*row)) return row;
        return nullptr;
    }

    template <class Condition>
    static Rows<Information> selectRows(Condition matches) {
        Rows<Information> selected;
        for (const Row<Information>& row : GetTable())
            if (matches(*row)) selected.push_back(row);
        return selected;
    }

    // In the order of the table, whatever the order of the ids.
    static Rows<Information> rowsWithID(const std::vector<int>& ids) {
        return selectRows([&](const Information& row) { return isAmong(row.id, ids); });
    }

    // The smallest and largest value among the rows that count; -1 when none does.
    template <class Condition>
    static void findRange(Condition counts, int Information::* value, int& min, int& max) {
        min = max = -1;
        bool isFirst = true;
        for (const Row<Information>& row : GetTable()) {
            if (!counts(*row)) continue;
            const int found = (*row).*value;
            min = isFirst ? found : std::min(min, found);
            max = isFirst ? found : std::max(max, found);
            isFirst = false;
        }
    }

    // The rows of a text; none, after a line in the log, when it can't be read. `prepare` is the one chance
    // to change a row.
    static std::optional<Rows<Information>> readRows(const std::optional<std::string>& json,
                                                     void (*prepare)(Information&) = nullptr) {
        if (!json || json->empty()) return Rows<Information>();
        // Rows are large: each is made at its final place, never copied by a growing list.
        std::vector<std::shared_ptr<Information>> read;
        engine::JsonResult result = engine::readJson(*json, read);
        if (result.failed()) {
            Data::reportUnreadable(std::string(Data::fileName) + ": " + result.message);
            return std::nullopt;
        }
        Rows<Information> rows;
        rows.reserve(read.size());
        for (std::shared_ptr<Information>& row : read) {
            if (!row) continue;
            if (prepare) prepare(*row);
            rows.push_back(std::move(row));
        }
        return rows;
    }

    static void setRows(Rows<Information> rows) {
        MasterTable& table = GetInstance();
        table.rows = std::move(rows);
        table.rowsSet = true;
        table.indexRows();
        table.loaded();
    }

  private:
    void indexRows() {
        placeOfID.clear();
        if constexpr (requires(const Information& row) { row.id; })
            for (size_t i = 0; i < rows.size(); i++) placeOfID.try_emplace(rows[i]->id, i);
    }

    Rows<Information> rows;
    bool rowsSet = false;
    std::unordered_map<int, size_t> placeOfID;
};
