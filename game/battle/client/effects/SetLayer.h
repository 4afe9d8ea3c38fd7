#pragma once

#include "engine/scene/Object.h"

// Puts an object and all below it into a layer. The field, a timeline and the HUD each have their own, so
// that no camera draws what is another's; the templates that they copy know nothing of that.
inline void SetLayer(engine::Object& root, int layer) {
    root.visitBelow(true, [layer](engine::Object& part) {
        part.layer = layer;
        return false;
    });
}
