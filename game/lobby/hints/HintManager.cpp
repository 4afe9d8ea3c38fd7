/*
 * Keeps the one set of hint strategies and passes updates on to them, and changes single counters
 * in ClientData's hints directly.
 */
#include "game/lobby/hints/HintManager.h"

#include "game/lobby/hints/HintStrategies.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/ClientData.h"

HintManager::HintManager() : m_hintStrategies(MakeHintStrategies()) {}

HintManager::~HintManager() = default;

HintManager& HintManager::GetInstance() {
    static HintManager m_Instance;
    return m_Instance;
}

void HintManager::UpdateHint(const std::vector<HintType>& updateList) {
    // The whole list goes to each strategy, which decides for itself whether its type is in it.
    for (const auto& strategy : m_hintStrategies) strategy->UpdateHint(updateList);
}

void HintManager::ModifyHint(const std::string& key, int value) {
    ClientData::instance().myHints[key] = value;
}

void HintManager::RemoveNotifyHint(const std::string& key) {
    const int* count = ClientData::instance().myHints.get(key);
    // A counter that is missing or already spent causes no request.
    if (!count || *count <= 0) return;
    Notify seen;
    seen.type = "hint";
    seen.title = key;
    ServerAPI::SetNotifyFinish(seen, {});
    // Cleared at once, without waiting for the server's answer.
    ModifyHint(key, 0);
}
