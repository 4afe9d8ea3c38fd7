/*
 * Remembers the widget's colour once at creation, before anything is painted black, so that each
 * enabling can restore it when shadow mode is off.
 */
#include "game/shell/settings/UIShadowMode.h"

#include "engine/scene/Object.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"

void UIShadowMode::created() {
    if (!target) target = object()->get<engine::Widget>();
    if (target) originColor = target->colour();
}

void UIShadowMode::enabled() {
    const bool isShadow = ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode);
    if (target) target->setColour(isShadow ? glm::vec4(0, 0, 0, 1) : originColor);
}
