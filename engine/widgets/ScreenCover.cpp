/*
 * Claims to hide only while its backdrop is active and fully opaque.
 */
#include "engine/widgets/ScreenCover.h"

namespace engine {

bool ScreenCover::hidesAllBehind() const {
    return backdrop && backdrop->object()->isActiveInScene() && backdrop->visibleAlpha() >= 1;
}

}  // namespace engine
