// The lobby's short form of an entry in the pop-up queue.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/ui/screens/UIPopManager.h"

namespace PopUpTurn {

enum Rank { Super, WaitsWhileLocked };

// Ends the turn of this key and shows the next pop-up; nothing happens while another key has the turn.
inline void Pass(const std::string& key) {
    UIPopManager::GetInstance()->TriggerPOPUI(key);
}

// When the turn has come, and only while `owner` lives, `show` either refuses or calls `done` later.
inline void Queue(engine::Ref<engine::Component> owner, const std::string& key,
                  std::function<bool(engine::Handler<> done)> show, Rank rank = Super) {
    UIPopManager::GetInstance()->EnqueueData({
        .paramDatas = {{"key", key}, {"isSuper", rank == Super}},
        .setupFunc = [=](PopUIData::Params&, engine::Object*) { return owner && show([key] { Pass(key); }); },
    });
}

}  // namespace PopUpTurn
