/*
 * Lists the receiver's signals by name at creation and switches the receiver off. An incoming
 * signal is then looked up by name, and the receiver's own signal of that name leads to the calls.
 */
#include "game/ui/effects/behaviours/SignalReceiverProxy.h"

#include "engine/scene/Object.h"

using namespace engine;

void SignalReceiverProxy::created() {
    sr = object()->get<SignalReceiver>();
    if (!sr) return;
    // Copied before the receiver is switched off, or the proxy would take over the wrong state.
    setEnabled(sr->isEnabled());
    sr->setEnabled(false);
    // Of several signals with one name, the first that has calls is kept.
    for (const auto& [signal, calls] : sr->reactions)
        if (signal && !calls.empty() && !nameSignalAssetDic.contains(signal->name))
            nameSignalAssetDic[signal->name] = signal;
}

void SignalReceiverProxy::onNotice(const AssetPtr<Signal>& signal) {
    if (!isEnabled() || !sr || !signal) return;
    const AssetPtr<Signal>* known = nameSignalAssetDic.get(signal->name);
    if (const Event<>* calls = known ? sr->reactionTo(*known) : nullptr) (*calls)();
}
