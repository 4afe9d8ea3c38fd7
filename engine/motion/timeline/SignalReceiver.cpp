/*
 * Answers a signal with the calls of the first reaction that holds the same asset, as long as the
 * component's own switch is on; a signal without a reaction passes unnoticed.
 */
#include "engine/motion/timeline/SignalReceiver.h"

namespace engine {

Event<>* SignalReceiver::reactionTo(const AssetPtr<Signal>& signal) {
    for (Reaction& reaction : reactions)
        if (reaction.signal == signal) return &reaction.calls;
    return nullptr;
}

void SignalReceiver::onNotice(const AssetPtr<Signal>& signal) {
    if (!isEnabled()) return;
    if (const Event<>* calls = reactionTo(signal)) (*calls)();
}

}  // namespace engine
