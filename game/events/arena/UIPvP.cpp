/*
 * Adds a one-time story to the arena and holds the help page back until it is over. created()
 * reads the story's flag, and the first arena info that leaves the screen active starts tut().
 * needDelayOpenHelper links the two with the condition that SetupHelperAndInfo hangs on the help
 * button.
 */
#include "game/events/arena/UIPvP.h"

#include "game/battle/core/DamageFormula.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/tutorial/TutorialPageTrigger.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr auto ARENA_STORY_FLAG = "FirstArenaEventEnd";
constexpr float SECONDS_BEFORE_ARENA_STORY = 1;

}  // namespace

void UIPvP::created() {
    if (!instance) instance = this;
    needDelayOpenHelper = !ClientData::instance().HasFlag(ARENA_STORY_FLAG);
}

void UIPvP::Close() {
    ArenaScreen::Close();
    LobbyMode* lobby = LobbyMode::instance();
    if (lobby && !ClientData::instance().HasFlag("TutorialGuildSkill_1"))
        lobby->MustTriggerAfterEveryGetUserData();
}

ArenaScreen::Rules UIPvP::GetRules() const {
    return {BattleFormula::pvp_damageRate(), BattleFormula::pvp_healRate(), "20_pvp_refreshEnemyCD"};
}

void UIPvP::GetPVPInfoCB() {
    ArenaScreen::GetPVPInfoCB();
    if (!isActive()) return;
    PlayBGM();
    // The arena info can come more than once in a visit; the kept handle stops a second start.
    if (needDelayOpenHelper && !greeting) greeting = start(tut());
}

engine::Routine<> UIPvP::tut() {
    co_await engine::seconds(SECONDS_BEFORE_ARENA_STORY);
    const engine::Handler<> over(this, [this] { needDelayOpenHelper = false; });
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby || ClientData::instance().HasFlag(ARENA_STORY_FLAG)) co_return over();
    // The flag is set before the story starts, so a story that is broken off isn't started again.
    // Both ways out of here make use of the handler, or the help would stay held back.
    ClientData::instance().SetFlag(ARENA_STORY_FLAG);
    lobby->stories.TriggerEvent("arena_1", "", over);
}

void UIPvP::SetupHelperAndInfo() {
    auto* helpButton = helperAndInfo ? helperAndInfo->object()->getBelow<TutorialPageTrigger>(true) : nullptr;
    // The lambda reads needDelayOpenHelper at each call, so clearing the field is enough to
    // release the help.
    if (helpButton && needDelayOpenHelper)
        helpButton->isTargetObjectOpening = [this] { return needDelayOpenHelper || !isInFront(); };
    ArenaScreen::SetupHelperAndInfo();
}
