#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/widgets/Picture.h"
#include "game/foundation/TransformOffset.h"

namespace engine {
class ClipPlayer;
class Container;
}  // namespace engine

// Small operations on scene objects.
namespace MiscUtilities {

// The first component below an object, depth first, or the nearest one above it. Unlike the engine's own
// look-ups they leave the object itself out and find hidden ones too.
template <class T>
T* FindChildComponent(const engine::Object* parent) {
    for (engine::Object* child : parent->childList())
        if (T* found = child->getBelow<T>(true)) return found;
    return nullptr;
}
template <class T>
T* FindParentComponent(const engine::Object* self) {
    return self->parent() ? self->parent()->getAbove<T>(true) : nullptr;
}

enum class ElementSearchType { Self = 0, Child = 1, Parent = 2 };
ENUM_NAMES(ElementSearchType, Self, Child, Parent)

// Looks in the listed places, in their order.
template <class T>
T* SearchComponentByType(const engine::Object* self, const std::vector<ElementSearchType>& searchList) {
    if (!self) return nullptr;
    for (const ElementSearchType place : searchList) {
        T* found = nullptr;
        if (place == ElementSearchType::Self) found = self->get<T>();
        if (place == ElementSearchType::Child) found = FindChildComponent<T>(self);
        if (place == ElementSearchType::Parent) found = FindParentComponent<T>(self);
        if (found) return found;
    }
    return nullptr;
}

void SwitchState(engine::Object* ui, bool active);  // nothing without an object

// Lays out the grids and tables on the objects of these containers now.
void UpdateWidget(const std::vector<engine::Ref<engine::Container>>& list);

void PositionToFirstFrame(engine::ClipPlayer& target, std::string_view clip);

void CopyTransformationExceptScale(engine::Object* target, const engine::Object* source);
void CopyLocalTransformation(engine::Object* target, const engine::Object* source);
void ResetLocalTransformation(engine::Object* subject);
void SetLocalTransformOffset(engine::Object* subject, const TransformOffset& offset);

// In the middle of its parent, or as far from there as the offset says.
void PlacePicture(engine::Picture& picture, engine::AssetPtr<engine::Texture> texture,
                  const std::optional<TransformOffset>& offset);

}  // namespace MiscUtilities
