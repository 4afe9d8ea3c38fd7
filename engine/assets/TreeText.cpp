/*
 * Builds objects from the JSON of templates and scenes. makeTemplate and makeScene parse the text
 * and give it to a TreeReader, which works in two passes: make creates objects and components and
 * notes a Part for the fields of each component, then fill reads the parts through FieldText. The
 * parts merely point at the JSON, so it has to outlive them: the two functions hold their own
 * value, and the reader holds the used templates.
 */
#include "engine/assets/TreeText.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/assets/FieldText.h"
#include "engine/assets/Resources.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"

namespace engine {

namespace {

// The files that are being read, the outermost first: a template must not use itself.
std::vector<std::string> openFiles;

bool parse(std::string_view text, const std::string& file, JsonValue& into) {
    JsonResult result = readJson(text, into);
    if (result.failed()) logError(file + ": " + result.message);
    return result.hasValue();
}

// A template as others use it: read once for all of them, and without objects of its own.
struct UsedTemplate : AssetBase {
    std::string file;
    JsonValue text;
};

const AssetKind<UsedTemplate> usedTemplates({"template"}, [](const AssetFile& file) {
    auto used = std::make_shared<UsedTemplate>();
    used->file = file.address;
    return parse(file.bytes, file.address, used->text) ? used : nullptr;
});

// First makes all objects and components, then fills their fields: by then every path leads somewhere.
class TreeReader {
  public:
    // The file counts as open while the reader lives. A copy would take it off openFiles a second
    // time, so copying is ruled out. The string itself must outlive the reader, as the origin
    // points at it.
    explicit TreeReader(const std::string& file) : origin{&file} { openFiles.push_back(file); }
    TreeReader(const TreeReader&) = delete;
    ~TreeReader() { openFiles.pop_back(); }

    // `create` decides where the object comes from: it may be new, or a child that a used template
    // has brought.
    Object* make(const JsonValue& text, const std::function<Object*(std::string name)>& create) {
        const JsonValue* name = text.member("name");
        Object* object = create(name ? name->text() : "");
        readObject(*object, text);
        return object;
    }

    void addTop(Object* object) { tops.push_back(object); }

    void fill() {
        // The order matters: a used template's parts were noted before those of the object that
        // uses it, whose values are thus set later and win. Each part needs its own origin back,
        // or messages would name the wrong file and paths start at the wrong object.
        for (const Part& part : parts) {
            origin = part.origin;
            if (!part.text->members()) {
                report(*part.component->object(), part.component->className(), "fields expected");
                continue;
            }
            for (const auto& [key, value] : *part.text->members()) fillField(*part.component, key, value);
        }
    }

  private:
    // Where a text comes from, and the object at which its paths start; none for the root of the tree.
    struct Origin {
        const std::string* file;
        Object* root = nullptr;
    };
    struct Part {
        Component* component;
        const JsonValue* text;
        Origin origin;
    };

    void report(const Object& object, const std::string& key, const std::string& message) const {
        logError(*origin.file + ": " + object.path() + ": " + (key.empty() ? "" : key + ": ") + message);
    }

    void readObject(Object& object, const JsonValue& text) {
        if (!text.members()) return report(object, "", "an object expected, not " + writeJson(text));
        // The template goes first, so that the object's own keys can change what it has set and
        // find the components it has brought.
        if (const JsonValue* address = text.member("use")) use(object, address->text());
        for (const auto& [key, value] : *text.members()) readKey(object, key, value);
    }

    void use(Object& object, const std::string& address) {
        // An address in "use" has no ending, while openFiles holds it with one. If a uses b and b
        // uses a, then a is still open when b is read, and the circle ends here.
        if (std::ranges::count(openFiles, address + ".template") > 0)
            return report(object, "use", address + " uses itself");
        const auto found = findAsset<UsedTemplate>(address);
        if (!found) return report(object, "use", "there is no template " + address);
        const UsedTemplate& frame = *used.emplace_back(found);

        // Inside the template, paths start at the object that uses it. The former origin has to
        // return before the object's own keys are read.
        const Origin own = std::exchange(origin, {&frame.file, &object});
        openFiles.push_back(frame.file);
        readObject(object, frame.text);
        openFiles.pop_back();
        origin = own;
        // The template's name serves an object that has none of its own.
        if (const JsonValue* name = frame.text.member("name"); name && object.name.empty())
            object.name = name->text();
    }

    void readKey(Object& object, const std::string& key, const JsonValue& value) {
        // These keys hold plain values, so no path leads anywhere here. The argument gives both
        // the type to read and the value to start from: read(true) reads a bool.
        auto read = [&]<class T>(T into) {
            FieldText([](std::string_view) { return std::vector<Object*>(); },
                      [&](const std::string& message) { report(object, key, message); })
                .read(value, typeOf<T>, &into);
            return into;
        };
        // Both are done by now: make has taken the name and readObject the template.
        if (key == "name" || key == "use")
            return;
        else if (key == "active")
            object.setActive(read(true));
        else if (key == "at")
            object.setLocalPosition(read(glm::vec3(0)));
        else if (key == "turn")
            object.setLocalAngles(read(glm::vec3(0)));
        else if (key == "scale")
            object.setLocalScale(read(glm::vec3(1)));
        else if (key == "layer")
            object.layer = read(0);
        else if (key == "tag")
            object.tag = read(std::string());
        else if (key == "children")
            readChildren(object, value);
        else
            addComponents(object, key, value);
    }

    void readChildren(Object& object, const JsonValue& children) {
        if (!children.list()) return report(object, "children", "a list expected");
        // Taken before the loop, so that children are matched by name with those already there and
        // not with ones this list adds. Two new children called "Row" become two objects.
        const std::vector<Object*> used = object.children();
        for (const JsonValue& child : *children.list())
            make(child, [&](std::string name) {
                const auto same = std::ranges::find(used, name, &Object::name);
                return same != used.end() && !name.empty() ? *same : createObject(std::move(name), &object);
            });
    }

    void addComponents(Object& object, const std::string& className, const JsonValue& text) {
        const RegisteredClass* known = findClass(className);
        auto* kind = known && known->kind ? static_cast<const ComponentClass*>(known->kind()) : nullptr;
        if (!kind || !kind->make) return report(object, className, "there is no such component class");
        // A single text may go to a component that a used template has brought; a list adds a new
        // component for each of its elements.
        if (!text.list()) return parts.push_back({componentFor(object, *kind), &text, origin});
        for (const JsonValue& one : *text.list()) parts.push_back({object.add(*kind), &one, origin});
    }

    // The one that a used template has brought, or a new one.
    Component* componentFor(Object& object, const ComponentClass& kind) {
        if (!object.get<Component>()) return object.add(kind);
        // Looks for a component of this object that was noted from another file and whose class is
        // the wanted one or a base of it.
        const auto brought = std::ranges::find_if(parts, [&](const Part& part) {
            return part.origin.file != origin.file && part.component->object() == &object &&
                   kind.info.isA(part.component->classInfo());
        });
        if (brought == parts.end()) return object.add(kind);
        Component* base = brought->component;
        if (base->className() == kind.name) return base;
        // A derived class takes the place of its base. The template's parts move over to the new
        // component, so its fields are filled there; this has to happen before the old one is
        // destroyed, or fill would write to it.
        Component* derived = object.add(kind);
        for (Part& part : parts)
            if (part.component == base) part.component = derived;
        base->destroy();
        return derived;
    }

    void fillField(Component& component, const std::string& key, const JsonValue& value) const {
        const auto complain = [&](const std::string& message) {
            report(*component.object(), component.className() + "." + key, message);
        };
        const Field* field = component.classInfo().field(key);
        if (!field) return complain("there is no such field");
        Object* root = origin.root ? origin.root : component.object()->root();
        // The cast to void* gives the start of the complete object, which can differ from the
        // address of its Component base.
        FieldText([&](std::string_view path) { return objectsAt(*root, path); }, complain)
            .read(value, *field, dynamic_cast<void*>(&component));
    }

    std::vector<Object*> objectsAt(Object& root, std::string_view path) const {
        // "" is the root itself, "Back" is looked for among its children and "/Menu" among the
        // tops of the scene. A template adds no tops, so there a path with a leading "/" finds
        // nothing.
        std::vector<Object*> found;
        if (path.empty())
            found.push_back(&root);
        else if (path.front() == '/')
            collect(tops, path.substr(1), found);
        else
            collect(root.childList(), path, found);
        return found;
    }

    static void collect(const std::vector<Object*>& objects, std::string_view path,
                        std::vector<Object*>& found) {
        size_t slash = path.find('/');
        // Siblings of the same name are all followed: with two objects "List" that have a "Row"
        // each, "List/Row" gives both. Without a slash, substr takes the whole path.
        for (Object* object : objects) {
            if (object->name != path.substr(0, slash)) continue;
            if (slash == std::string_view::npos)
                found.push_back(object);
            else
                collect(object->childList(), path.substr(slash + 1), found);
        }
    }

    Origin origin;  // of what is being read
    std::vector<AssetPtr<UsedTemplate>> used;
    std::vector<Object*> tops;
    std::vector<Part> parts;
};

}  // namespace

// Gives nullptr if the text is no JSON. Mistakes within the tree are logged, and the root is
// returned all the same.
Object* makeTemplate(std::string_view text, const std::string& file) {
    JsonValue value;
    if (!parse(text, file, value)) return nullptr;
    TreeReader reader(file);
    Object* root = reader.make(value, createTemplate);
    reader.fill();
    return root;
}

void makeScene(std::string_view text, const std::string& file) {
    JsonValue value;
    if (!parse(text, file, value)) return;
    if (!value.list()) return logError(file + ": a list of objects expected");
    TreeReader reader(file);
    // All tops have to be made before fill, as a path such as "/Menu" may lead to a later one.
    for (const JsonValue& top : *value.list())
        reader.addTop(reader.make(top, [](std::string name) { return createObject(std::move(name)); }));
    reader.fill();
}

}  // namespace engine
