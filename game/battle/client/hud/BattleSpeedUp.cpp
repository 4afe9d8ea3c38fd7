/*
 * Steps the battle through its speeds by setting the engine's time scale, and saves the chosen
 * step in ClientConfig.
 */
#include "game/battle/client/hud/BattleSpeedUp.h"

#include "engine/scene/Clock.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace RBattleSystem::Client {

int BattleSpeedUp::vipQualifyID() {
    return ConfigIntData::GetConfig("btf_speedUpx3_qualifyID");
}

int BattleSpeedUp::maxSpeedIdx() {
    const std::vector<Qualify>& held = ClientData::instance().myQualifies;
    const auto myVipQualify = std::ranges::find(held, vipQualifyID(), &Qualify::id);
    // A qualification ID of 0 or less closes the last step to everyone. Otherwise holding it
    // allows index 2, and the rest stop at 1.
    return vipQualifyID() > 0 && myVipQualify != held.end() && myVipQualify->HasQualify() ? 2 : 1;
}

void BattleSpeedUp::started() {
    // A lobby battle leaves both the time scale and the saved step alone.
    if (!BattleDataCache::isLobbyMode)
        SetSpeedIdx(ClientConfig::Get<int>(ClientConfigKey::ForNumber::battle_speed));
}

void BattleSpeedUp::SetSpeedIdx(int toIdx) {
    // A saved step of 2 falls to 1 once the qualification is gone, and the lower step is then
    // saved. Resume reads `idx`, so it must follow; it also ends a pause.
    idx = std::clamp(toIdx, 0, maxSpeedIdx());
    Resume();
    OptionalWidgets::Write(speedLabel, std::to_string(idx + 1));
    OptionalWidgets::Show(speedUpHint, idx > 0);
    ClientConfig::Set(ClientConfigKey::ForNumber::battle_speed, idx);
}

void BattleSpeedUp::Pause() {
    engine::time().setTimeScale(0);
}

void BattleSpeedUp::Resume() {
    engine::time().setTimeScale(timeScales[idx]);
}

void BattleSpeedUp::TogglePause() {
    // The time scale itself tells whether the battle is paused, as no flag is kept.
    engine::time().timeScale() >= 0.01f ? Pause() : Resume();
}

}  // namespace RBattleSystem::Client
