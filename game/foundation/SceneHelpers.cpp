/*
 * Switches, places and lays out scene objects through the engine's setters. Placing a picture
 * combines two of the other steps: its object is reset, then the offset is added, so the offset
 * counts from the neutral transform. Apart from SwitchState, the functions that take object
 * pointers use them unchecked, so callers must pass real objects.
 */
#include "game/foundation/SceneHelpers.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>

#include "engine/motion/ClipPlayer.h"
#include "engine/widgets/Container.h"

namespace MiscUtilities {

void SwitchState(engine::Object* ui, bool active) {
    if (ui) ui->setActive(active);
}

void UpdateWidget(const std::vector<engine::Ref<engine::Container>>& list) {
    for (const engine::Ref<engine::Container>& container : list) {
        if (!container) continue;
        // Goes by the object rather than the listed container, so other containers on the same
        // object are laid out too.
        for (engine::Container* layout : container->object()->getAll<engine::Container>()) layout->layOut();
    }
}

void PositionToFirstFrame(engine::ClipPlayer& target, std::string_view clip) {
    target.showPose(clip, 0);
}

void CopyTransformationExceptScale(engine::Object* target, const engine::Object* source) {
    target->setPosition(source->position());
    target->setRotation(source->rotation());
}

void CopyLocalTransformation(engine::Object* target, const engine::Object* source) {
    target->setLocalPosition(source->localPosition());
    target->setLocalRotation(source->localRotation());
    target->setLocalScale(source->localScale());
}

void ResetLocalTransformation(engine::Object* subject) {
    subject->setLocalPosition(glm::vec3(0));
    subject->setLocalRotation(glm::quat(1, 0, 0, 0));
    subject->setLocalScale(glm::vec3(1));
}

void SetLocalTransformOffset(engine::Object* subject, const TransformOffset& offset) {
    subject->setLocalPosition(subject->localPosition() + offset.localPosition);
    // Scale is added, not multiplied: from 1, an offset of 0.5 gives 1.5 and 0 keeps the size.
    subject->setLocalScale(subject->localScale() + offset.localScale);

    // Setting the angles overwrites the rotation and serves to turn them into a quaternion, so the
    // old rotation must be saved first.
    const glm::quat before = subject->localRotation();
    subject->setLocalAngles(offset.localRotate);
    subject->setLocalRotation(before * subject->localRotation());
}

void PlacePicture(engine::Picture& picture, engine::AssetPtr<engine::Texture> texture,
                  const std::optional<TransformOffset>& offset) {
    picture.setTexture(std::move(texture));
    // Without this, a second call would add its offset on top of the first.
    ResetLocalTransformation(picture.object());
    if (offset) SetLocalTransformOffset(picture.object(), *offset);
}

}  // namespace MiscUtilities
