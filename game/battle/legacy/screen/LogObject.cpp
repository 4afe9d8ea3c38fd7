/*
 * Colours one log line, counts its lifetime down by the frame time and destroys its object once
 * the rest falls below zero.
 */
#include "game/battle/legacy/screen/LogObject.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

void LogObject::Setup(const std::string& text, const glm::vec4& colour) {
    Text->setText(text);
    Back->setColour({glm::vec3(colour) / 2.f, 0.67f});
}

void LogObject::Remove() {
    object()->destroy();
}

void LogObject::frame() {
    if ((LifeTime -= engine::time().frameTime) < 0) Remove();
}
