#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/BoundAction.h"
#include "engine/base/FunctionRef.h"
#include "engine/base/Json.h"

namespace engine {

class Component;
class Object;

// The object's first component of a class or of one derived from it; nullptr without one.
Component* findComponent(const Object& object, std::string_view className);

// Fills fields from the text of a template. Besides plain JSON there are colours ("#FFD95F"), vectors and
// other records as lists, enumerations by name, assets by address, and what names objects by their path:
// references, calls of events and property references.
class FieldText {
  public:
    // `objectsAt` finds the objects that a path may mean, `report` gets what is wrong with the text. Both
    // have to live as long as this.
    FieldText(FunctionRef<std::vector<Object*>(std::string_view path)> objectsAt,
              FunctionRef<void(const std::string& message)> report)
        : objectsAt(objectsAt),
          report(report) {}

    void read(const JsonValue& text, const Field& field, void* object) const;
    void read(const JsonValue& text, const Type& type, void* into) const;

  private:
    void readPlain(const JsonValue& text, const Type& type, void* into) const;
    void readEnumeration(const JsonValue& text, const Type& type, void* into) const;
    void readList(const JsonValue& text, const Type& type, void* into) const;
    void readMap(const JsonValue& text, const Type& type, void* into) const;
    void readRecord(const JsonValue& text, const Type& type, void* into) const;
    void readReference(const JsonValue& text, const Type& type, void* into) const;
    void readEvent(const JsonValue& text, void* into) const;
    void readProperty(const JsonValue& text, void* into) const;
    void readAsset(const JsonValue& text, const Type& type, void* into) const;

    // What a path and "Class.member" name together; without an object there is no component either.
    struct Member {
        Component* component = nullptr;
        std::string name;
    };
    Member findMember(const JsonValue::List& parts) const;
    Object* findObject(std::string_view path) const;
    // Puts a constant where the first free parameter can take it.
    void addConstant(const JsonValue& text, std::vector<const Type*>& free, BoundAction& call) const;
    bool convertConstant(const JsonValue& text, const Type& type, BoundAction::Constant& into) const;

    FunctionRef<std::vector<Object*>(std::string_view path)> objectsAt;
    FunctionRef<void(const std::string& message)> report;
};

}  // namespace engine
