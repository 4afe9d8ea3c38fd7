/*
 * Finds the node that follows, by the plain link or through a choice.
 */
#include "game/story/script/EventNode.h"

#include "engine/base/Log.h"

EventNode* EventNode::Next(int index) const {
    if (index < 0) return next;
    if (index < std::ssize(option)) return option[index].next;
    engine::logError("unknown index:" + std::to_string(index));
    return nullptr;
}
