/*
 * Builds the JSON text of a template from the registered fields and actions of a class.
 * plainTemplate has a Layout fill the class; an object made for a field becomes a row of a Column,
 * and the field gets the path of that object as its value. Parts have fields of their own, so
 * filling recurses with a new Column, whose rows end up as children of the part's row. The
 * outermost column is scaled and placed last, when its height is known.
 */
#include "engine/assets/PlainTemplate.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/assets/ReadableJson.h"
#include "engine/base/Log.h"
#include "engine/base/Value.h"
#include "engine/scene/Object.h"

namespace engine {

namespace {

using List = JsonValue::List;
using Members = JsonValue::Members;

constexpr int WIDTH = 640, HEIGHT = 1136;  // of the design
constexpr int ROW = 80;

JsonValue text(std::string_view value) {
    return JsonValue(std::string(value));
}
JsonValue number(double value) {
    return JsonValue(JsonValue::Number{plainText(value)});
}

bool isA(const ClassInfo& info, std::string_view className) {
    return info.name == className || (info.base && isA(*info.base, className));
}

// The engine's components dress themselves: of a game's class only what it adds to them is laid out.
const ClassInfo* nearestOfEngine(const ClassInfo* info) {
    // GCC and Clang begin the type name of a class in namespace engine with "N6engine", 6 being
    // the length of "engine". The walk goes from the class to its bases and gives nullptr if none
    // matches.
    for (; info; info = info->base) {
        const RegisteredClass* known = findClass(info->name);
        if (known && std::string_view(known->type.name()).starts_with("N6engine")) break;
    }
    return info;
}

Members caption(std::string_view words, double x = 0) {
    return {{"name", text("Caption")},
            {"at", List{number(x), number(0)}},
            {"Label", Members{{"text", text(words)}, {"depth", number(1)}}}};
}

// Objects that stand one below the other.
struct Column {
    std::string path;  // of the object that holds them
    std::vector<std::pair<Members, int>> rows = {};

    std::string pathOf(std::string_view name) const {
        return path.empty() ? std::string(name) : path + "/" + std::string(name);
    }
    int height() const {
        int sum = 0;
        for (const auto& [object, height] : rows) sum += height;
        return sum;
    }
    void addTo(List& children, double top, double scale) const {
        // A row moves the next one down by its own scaled height. From top 528 at scale 1, rows 80
        // and 240 high stand at 528 and 448, and a third one at 208.
        for (const auto& [object, height] : rows) {
            Members placed = object;
            placed["at"] = List{number(0), number(top)};
            if (scale != 1) placed["scale"] = List(3, number(scale));
            children.emplace_back(std::move(placed));
            top -= height * scale;
        }
    }
};

class Layout {
  public:
    explicit Layout(Members overrides) : overrides(std::move(overrides)) {}

    // What the component's fields are set to. The objects they refer to go into the column.
    Members fill(const RegisteredClass& entry, Column& column) {
        above.push_back(&entry);
        const ClassInfo& info = entry.describe();
        const ClassInfo* engine = nearestOfEngine(&info);
        Members fields = fillFields(info.fields, engine, column);
        // An action gets no button if it has a first parameter or if the engine's class has it
        // already.
        for (const Action& action : info.actions)
            if (!action.parameter(0) && !(engine && engine->action(action.name)))
                addButton(info, action, column);
        above.pop_back();
        return fields;
    }

  private:
    const JsonValue* overrideOf(const std::string& path) const {
        auto found = overrides.find(path);
        return found == overrides.end() ? nullptr : &found->second;
    }

    Members fillFields(const std::vector<Field>& fields, const ClassInfo* engine, Column& column) {
        Members values;
        for (const Field& field : fields) {
            // An override counts even for a field that the engine's class has; without one, such a
            // field is passed over. So is a field without a type to set.
            const JsonValue* own = overrideOf(column.pathOf(field.name));
            const Type* type = field.accessor ? field.accessor->put : field.type;
            if (!type || (!own && engine && engine->field(field.name))) continue;
            if (auto value = layOut(*type, field.name, own, column)) values[std::string(field.name)] = *value;
        }
        return values;
    }

    // None leaves the field as the class has it.
    std::optional<JsonValue> layOut(const Type& type, std::string_view name, const JsonValue* own,
                                    Column& column) {
        if (own && own->isNone()) return {};
        if (type.kind == Kind::reference) return addObject(type, name, own, column);
        // A list gets one element under its own name: a list of references "rows" becomes
        // ["rows"], with one object "rows". An override for such a list names the class of that
        // element, while for other lists it is the whole value and is used further down as it
        // stands.
        if (type.kind == Kind::list && (!own || type.element().kind == Kind::reference)) {
            auto element = layOut(type.element(), name, own, column);
            return element ? std::optional<JsonValue>(List{*element}) : std::nullopt;
        }
        if (own) return *own;
        if (type.kind != Kind::object) return {};

        // A record gets an object to hold its parts, so that a path like "rewards/title" leads
        // somewhere. Without values there are no rows below either, since a row is added just
        // where a value is returned, so leaving early loses nothing.
        Column below{column.pathOf(name)};
        Members members = fillFields(type.describe().fields, nullptr, below);
        if (members.empty()) return {};
        addRow(name, {}, below, column);
        return members;
    }

    std::optional<JsonValue> addObject(const Type& type, std::string_view name, const JsonValue* own,
                                       Column& column) {
        const std::string path = column.pathOf(name);
        Column below{path};
        // A reference to a plain Object is content with an empty one. With an override the named
        // class is made instead.
        if (!own && type.target == typeKey<Object>) {
            addRow(name, {}, below, column);
            return text(path);
        }
        // Without a class that can be made the field is left out. The same goes for a class that
        // is being filled further up.
        const RegisteredClass* entry = own ? findClass(own->text()) : findClassOf(type.target);
        const bool canBeMade =
            entry && entry->kind && static_cast<const ComponentClass*>(entry->kind())->make;
        if (!canBeMade || std::ranges::count(above, entry) > 0) return {};

        const ClassInfo& info = entry->describe();
        // Filling has to come before addRow, which measures `below` and turns its rows into
        // children.
        Members fields = fill(*entry, below);
        if (isA(info, "Label")) fields["text"] = text(name);
        Members object{{std::string(entry->name), std::move(fields)}};
        if (isA(info, "Button")) object["children"] = List{caption(name)};
        if (isA(info, "Toggle")) object["children"] = List{caption(name, 2 * ROW)};
        addRow(name, std::move(object), below, column);
        return text(path);
    }

    // The click calls the action on the object that holds the column. For the action "start" of
    // the outermost class "Title" that is [["", "Title.start"]], the empty path being the root.
    void addButton(const ClassInfo& info, const Action& action, Column& column) {
        const std::string call = std::string(info.name) + "." + std::string(action.name);
        addRow(action.name,
               {{"Button", Members{{"onClick", List{List{text(column.path), text(call)}}}}},
                {"children", List{caption(action.name)}}},
               {}, column);
    }

    static void addRow(std::string_view name, Members object, const Column& below, Column& column) {
        Members row{{"name", text(name)}};
        for (auto& [key, value] : object) row[key] = std::move(value);
        // Rows from below are appended to children that the object has already, such as a caption.
        // They begin one ROW under the object and keep scale 1, because the scale of the outermost
        // row reaches them through their parent.
        if (!below.rows.empty()) {
            List children = row.contains("children") ? *row["children"].list() : List();
            below.addTo(children, -ROW, 1);
            row["children"] = std::move(children);
        }
        // The height includes everything below: a part with two plain rows takes 80 + 160 = 240.
        column.rows.emplace_back(std::move(row), ROW + below.height());
    }

    Members overrides;
    // The classes being filled, the outermost first. A class that refers to itself, directly or
    // through others, would nest without end if addObject did not look here.
    std::vector<const RegisteredClass*> above;
};

}  // namespace

std::string plainTemplate(std::string_view className, std::string_view overrides) {
    JsonValue changes;
    const JsonResult result = readJson(overrides, changes);
    const RegisteredClass* entry = findClass(className);
    if (!result.hasValue() || !changes.members() || !entry) {
        logError("No plain layout of " + std::string(className) + ": " +
                 (entry ? "the overrides are no JSON object" : "there is no such class"));
        return "{}";
    }
    Column column{""};
    Members fields = Layout(*changes.members()).fill(*entry, column);

    List children{Members{{"name", text("Back")},
                          {"Sprite", Members{{"sprite", text("panel")},
                                             {"width", number(WIDTH)},
                                             {"height", number(HEIGHT)},
                                             {"depth", number(-1)}}}}};
    // Shrinks a column that is too high but enlarges none. 40 plain rows come to 3200, so the
    // scale is 1136 / 3200 = 0.355 and the first row stands at (1136 - 80 * 0.355) / 2 = 553.8.
    // The inner max keeps an empty column from dividing by zero.
    const double scale = std::min(1.0, static_cast<double>(HEIGHT) / std::max(1, column.height()));
    column.addTo(children, (HEIGHT - ROW * scale) / 2, scale);
    Members root{{"name", text(className)}};
    if (!isA(entry->describe(), "Panel"))
        root["Panel"] = Members{{"clipSize", List{number(WIDTH), number(HEIGHT)}}};
    root[std::string(className)] = std::move(fields);
    root["children"] = std::move(children);
    return writeReadableJson(JsonValue(std::move(root)));
}

}  // namespace engine
