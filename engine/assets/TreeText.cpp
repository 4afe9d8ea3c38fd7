#include "engine/assets/TreeText.h"

#include <functional>
#include <vector>

#include "engine/assets/FieldText.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"

namespace engine {

namespace {

// First makes all objects and components, then fills their fields: by then every path leads somewhere.
class TreeReader {
  public:
    explicit TreeReader(const std::string& file) : file(file) {}

    Object* make(const JsonValue& text, const std::function<Object*(std::string name)>& create) {
        const JsonValue* name = text.member("name");
        Object* object = create(name ? name->text() : "");
        if (!text.members()) {
            report(*object, "", "an object expected, not " + writeJson(text));
            return object;
        }
        for (const auto& [key, value] : *text.members()) readKey(*object, key, value);
        return object;
    }

    void addTop(Object* object) { tops.push_back(object); }

    void fill() {
        for (const Part& part : parts) {
            if (!part.text->members()) {
                report(*part.component->object(), part.component->className(), "fields expected");
                continue;
            }
            for (const auto& [key, value] : *part.text->members()) fillField(*part.component, key, value);
        }
    }

  private:
    struct Part {
        Component* component;
        const JsonValue* text;
    };

    void report(const Object& object, const std::string& key, const std::string& message) const {
        logError(file + ": " + object.path() + ": " + (key.empty() ? "" : key + ": ") + message);
    }

    void readKey(Object& object, const std::string& key, const JsonValue& value) {
        auto read = [&]<class T>(T into) {
            FieldText({}, [&](const std::string& message) {
                report(object, key, message);
            }).read(value, typeOf<T>, &into);
            return into;
        };
        if (key == "name")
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
        for (const JsonValue& child : *children.list())
            make(child, [&](std::string name) { return createObject(std::move(name), &object); });
    }

    void addComponents(Object& object, const std::string& className, const JsonValue& text) {
        const RegisteredClass* known = findClass(className);
        auto* kind = known && known->kind ? static_cast<const ComponentClass*>(known->kind()) : nullptr;
        if (!kind || !kind->make) return report(object, className, "there is no such component class");
        if (!text.list()) return parts.push_back({object.add(*kind), &text});
        for (const JsonValue& one : *text.list()) parts.push_back({object.add(*kind), &one});
    }

    void fillField(Component& component, const std::string& key, const JsonValue& value) const {
        const std::string place = component.className() + "." + key;
        const Object& object = *component.object();
        const Field* field = component.classInfo().field(key);
        if (!field) return report(object, place, "there is no such field");
        Object* root = component.object()->root();
        FieldText([&](std::string_view path) { return objectsAt(*root, path); },
                  [&](const std::string& message) { report(object, place, message); })
            .read(value, *field, dynamic_cast<void*>(&component));
    }

    std::vector<Object*> objectsAt(Object& root, std::string_view path) const {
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
        for (Object* object : objects) {
            if (object->name != path.substr(0, slash)) continue;
            if (slash == std::string_view::npos)
                found.push_back(object);
            else
                collect(object->childList(), path.substr(slash + 1), found);
        }
    }

    const std::string& file;
    std::vector<Object*> tops;
    std::vector<Part> parts;
};

bool parse(std::string_view text, const std::string& file, JsonValue& into) {
    JsonResult result = readJson(text, into);
    if (result.failed()) logError(file + ": " + result.message);
    return result.hasValue();
}

}  // namespace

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
    for (const JsonValue& top : *value.list())
        reader.addTop(reader.make(top, [](std::string name) { return createObject(std::move(name)); }));
    reader.fill();
}

}  // namespace engine
