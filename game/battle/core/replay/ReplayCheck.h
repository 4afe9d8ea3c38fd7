#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/core/BattleLog.h"

namespace RBattleSystem {

// What came of fighting a recorded battle again.
struct ReplayVerdict {
    enum class Kind {
        Replayed,
        Untold,   // the record has neither casts nor a log, so there is no course to compare
        Story,    // the quest has no battle, so there is nothing to doubt
        Skipped,  // the battle could not be built; the log tells why
    };
    Kind kind = Kind::Skipped;
    int differingCasts = 0;  // places at which the two lists of ultimate skills differ
    bool isSameLog = false;

    bool IsVerified() const {
        return kind == Kind::Story || kind == Kind::Untold || (differingCasts == 0 && isSameLog);
    }
};

// Builds the battle of a record from the loaded tables, fights it again with the recorded ultimate skills and
// compares the two. It uses BattleDataCache, the buffs and the random numbers: one record at a time. `host`
// runs the simulation.
engine::Routine<ReplayVerdict> CheckReplay(std::shared_ptr<BattleLog> record,
                                           engine::Ref<engine::Component> host);

}  // namespace RBattleSystem
