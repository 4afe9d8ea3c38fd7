/*
 * Rewrites a JSON tree so that each object in a list becomes the rows it stands for.
 * ExpandShortForms walks down objects and lists and hands the objects of a list to addRows, which
 * takes one marker off the row and passes the rest to the matching form. Groups and series build
 * fuller rows and send them back to addRows, so forms can be nested. A row without a marker ends
 * in plainRow, which expands its values and fills in its words. Rows are appended to one list, in
 * the order of the source.
 */
#include "game/masterdata/archive/ShortForms.h"

#include <algorithm>
#include <optional>
#include <stdexcept>

#include "engine/base/Text.h"

using engine::JsonValue;

namespace {

using List = JsonValue::List;
using Members = JsonValue::Members;

void addRows(Members row, List& rows);

JsonValue textValue(std::string text) {
    return JsonValue::Content(std::move(text));
}

template <class Shape>
const Shape& as(const JsonValue& value) {
    if (const Shape* shape = std::get_if<Shape>(&value.content)) return *shape;
    throw std::runtime_error("doesn't fit its short form: " + value.text());
}

// The value is copied before the erase, as found points into the row. Taking the marker off is
// what ends the recursion: a row sent back to addRows no longer carries the form just handled.
std::optional<JsonValue> take(Members& row, const std::string& name) {
    const JsonValue* found = row.get(name);
    if (!found) return std::nullopt;
    JsonValue value = *found;
    row.erase(name);
    return value;
}

struct Spelling {
    std::string key;
    std::string firstChoice;
};

// "a_{b,c}" is "a_b" and "a_c".
std::vector<Spelling> spellOut(const std::string& pattern) {
    // Without a brace, open is npos and the second search finds nothing either, so the pattern
    // comes back as its own single spelling.
    const size_t open = pattern.find('{'), close = pattern.find('}', open);
    if (close == std::string::npos) return {{pattern, ""}};
    // The text after the first braces is spelt out by recursion: "p_{a,b}_{x,y}" gives p_a_x,
    // p_a_y, p_b_x and p_b_y. Only the choice of the first braces is kept, here a, a, b, b.
    std::vector<Spelling> spellings;
    for (const std::string& choice : engine::split(pattern.substr(open + 1, close - open - 1), ","))
        for (const Spelling& rest : spellOut(pattern.substr(close + 1)))
            spellings.push_back({pattern.substr(0, open) + choice + rest.key, choice});
    return spellings;
}

void addKey(const std::string& key, const JsonValue& content, List& rows) {
    rows.emplace_back(Members{{"key", textValue(key)}, {"content", content}});
}

void addKeys(const Members& keys, List& rows) {
    for (const auto& [pattern, content] : keys)
        for (const auto& [key, choice] : spellOut(pattern)) {
            // $1 is replaced only where the content itself is a text; a number, list or object is
            // repeated unchanged for each key.
            const auto* text = std::get_if<std::string>(&content.content);
            addKey(key, text ? textValue(engine::replaceAll(*text, "$1", choice)) : content, rows);
        }
}

// The kind of "profile:card" comes last in its keys: "profile_uiBundle_card".
void addScreen(const std::string& screen, const JsonValue& bundle, const JsonValue& asset, List& rows) {
    // A screen without a colon is all name and has no kind: "shop" gives shop_uiBundle and
    // shop_uiAsset.
    const std::string name = screen.substr(0, screen.find(':'));
    const std::string kind = engine::replaceAll(screen.substr(name.size()), ":", "_");
    addKey(name + "_uiBundle" + kind, bundle, rows);
    addKey(name + "_uiAsset" + kind, asset, rows);
}

void addScreens(const JsonValue& screens, const JsonValue& bundle, List& rows) {
    if (const Members* assets = screens.members()) {
        for (const auto& [screen, asset] : *assets) addScreen(screen, bundle, asset, rows);
        return;
    }
    // In a list the asset is named after the screen, "profile:card" becoming profile_card. Braces
    // are spelt out here only; the object form above takes its keys as they stand.
    for (const JsonValue& pattern : as<List>(screens))
        for (const Spelling& screen : spellOut(as<std::string>(pattern)))
            addScreen(screen.key, bundle, textValue(engine::replaceAll(screen.key, ":", "_")), rows);
}

void addGroup(const Members& shared, const List& group, List& rows) {
    for (const JsonValue& own : group) {
        Members row = shared;
        // The entry's own value replaces the shared one: with "rare" 1 shared, {"id": 2, "rare":
        // 3} becomes a row of rare 3.
        for (const auto& [name, value] : as<Members>(own)) row[name] = value;
        addRows(std::move(row), rows);
    }
}

// A column of "$each": its values, or numbers that count up.
class Column {
  public:
    // The column points into the JSON value it was made from and must not outlive it.
    explicit Column(const JsonValue& column) : values(column.list()) {
        if (!values && !engine::readJson(column.text(), counter).hasValue())
            throw std::runtime_error("no column: " + column.text());
    }

    std::optional<size_t> length() const {
        if (values) return values->size();
        // A counter without an end, or one that stands still, fits any length and leaves the
        // number of rows to the other columns.
        if (!counter.to || counter.step == 0) return std::nullopt;
        // Both ends count: from 1 to 10 by 3 gives 9 / 3 + 1 = 4 values, 1, 4, 7 and 10. A step of
        // -2 from 5 to 1 gives 5, 3 and 1.
        return std::max(0, (*counter.to - counter.from) / counter.step + 1);
    }

    JsonValue at(size_t line) const {
        if (values) return values->at(line);
        return JsonValue::Content(JsonValue::Number{std::to_string(counter.from + counter.step * int(line))});
    }

  private:
    struct Counter {
        int from = 0;
        std::optional<int> to;
        int step = 1;
        FIELDS(Counter, void, from, to, step)
    };

    const List* values;
    Counter counter;
};

// Columns that have a length must agree on it, and at least one must have it, or the series would
// have no end.
size_t commonLength(const Members& columns) {
    std::optional<size_t> common;
    for (const auto& [name, column] : columns) {
        const std::optional<size_t> length = Column(column).length();
        if (common && length && common != length) throw std::runtime_error("wrong length of column " + name);
        if (length) common = length;
    }
    if (!common) throw std::runtime_error("no column tells how many rows there are");
    return *common;
}

void addSeries(const Members& shared, const Members& columns, List& rows) {
    for (size_t line = 0, length = commonLength(columns); line < length; ++line) {
        Members row = shared;
        // With "level" counting from 1 and "total" [10, 30], the rows are level 1 with total 10
        // and level 2 with total 30.
        for (const auto& [name, column] : columns) row[name] = Column(column).at(line);
        addRows(std::move(row), rows);
    }
}

void fillIn(const Members& words, JsonValue& value) {
    if (auto* members = std::get_if<Members>(&value.content))
        for (auto& [name, member] : *members) fillIn(words, member);
    if (auto* list = std::get_if<List>(&value.content))
        for (JsonValue& entry : *list) fillIn(words, entry);
    auto* text = std::get_if<std::string>(&value.content);
    if (!text) return;
    for (const auto& [name, word] : words)
        *text = engine::replaceAll(*text, "$(" + name.substr(1) + ")", word.text());
    // What still looks like a word after all replacements has no definition in this row, so a
    // misspelt word stops the build of the table instead of reaching it.
    if (text->find("$(") != std::string::npos) throw std::runtime_error("unknown word in " + *text);
}

JsonValue plainRow(const Members& row) {
    Members words, plain;
    for (const auto& [name, value] : row) {
        if (!name.starts_with('$'))
            plain[name] = ExpandShortForms(value);
        else if (value.list() || value.members())
            throw std::runtime_error("unknown short form " + name);
        else
            words[name] = value;
    }
    JsonValue result(std::move(plain));
    // The values are already expanded here, so rows of an inner list have been filled in with
    // their own words. A word of this row reaches its texts, nested objects and lists of texts,
    // but using it inside such an inner row throws there.
    fillIn(words, result);
    return result;
}

void addRows(Members row, List& rows) {
    // The order of the tests decides how forms combine: "$each" comes first and leaves "$rows" in
    // the shared part, so two lines with two entries each give four rows, and an entry's value
    // wins over the column's.
    if (const auto columns = take(row, "$each"))
        addSeries(row, as<Members>(*columns), rows);
    else if (const auto group = take(row, "$rows"))
        addGroup(row, as<List>(*group), rows);
    else if (const auto keys = take(row, "$keys"))
        addKeys(as<Members>(*keys), rows);
    else if (const auto screens = take(row, "$screens"))
        addScreens(*screens, textValue(as<std::string>(row["bundle"])), rows);
    else
        rows.push_back(plainRow(row));
}

}  // namespace

JsonValue ExpandShortForms(const JsonValue& table) {
    if (table.members()) {
        Members members;
        for (const auto& [name, value] : *table.members())
            if (name != "$note") members[name] = ExpandShortForms(value);
        return members;
    }
    if (!table.list()) return table;
    List rows;
    for (const JsonValue& entry : *table.list()) {
        if (entry.members())
            addRows(*entry.members(), rows);
        else
            rows.push_back(entry);
    }
    return rows;
}
