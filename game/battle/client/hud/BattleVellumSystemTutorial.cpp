/*
 * Finds out whether a tutorial is due in this battle and plays it as a chain of routines: wait for
 * the battle data, check, wait for the start banner, pause, open the screen, and resume once it
 * has closed. What is due depends on the area and quest in BattleDataCache and on a flag of the
 * player's. Without a battleController the chain ends at the check.
 */
#include "game/battle/client/hud/BattleVellumSystem.h"

#include "engine/draw/Camera.h"
#include "engine/motion/ClipPlayer.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/BattleClientHooks.h"
#include "game/battle/client/hud/BattleSpeedUp.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/ProjectConfig.h"
#include "game/userdata/ClientData.h"

namespace RBattleSystem::Client {

namespace {

constexpr int TUTORIAL_AREA = 90000;
constexpr auto FIRST_TUTORIAL = "Tutorial_1_battle";
constexpr std::pair<int, const char*> TUTORIAL_BY_QUEST[] = {
    {1, FIRST_TUTORIAL}, {3, "Tutorial_2_battle"}, {12, "Tutorial_7_battle"}};

}  // namespace

// The table goes first: area 90000 with quest 3 gives Tutorial_2_battle. Quest 2, or any other
// area, falls through to the guild skill check, and an empty name means nothing is due.
std::string BattleVellumSystem::DueTutorial() const {
    for (const auto& [questID, screen] : TUTORIAL_BY_QUEST)
        if (BattleDataCache::areaID == TUTORIAL_AREA && BattleDataCache::questID == questID) return screen;
    return NeedTeachGuildSkill() ? "Tutorial_guildSkill_battle" : "";
}

bool BattleVellumSystem::NeedTeachGuildSkill() const {
    // HasTutorial may be asked before the data has arrived; the answer is then no for the guild
    // skill.
    if (!initBattleData || !initBattleData->heroineUnit) return false;
    return initBattleData->heroineUnit->GetSkillCount() > 0 &&
           !ClientData::instance().HasFlag(ProjectConfig::TUTORIAL_BATTLE_GUILD_SKILL);
}

engine::Routine<> BattleVellumSystem::WaitInitializeForTutorial() {
    co_await engine::until([this] { return initBattleData != nullptr; });
    CheckTutorial();
}

void BattleVellumSystem::CheckTutorial() {
    // TriggerTutorial uses battleController without a check, so this is where its absence is
    // caught.
    if (battleController && HasTutorial()) start(TriggerTutorial());
}

// The battle stands from the end of the banner until the tutorial has closed.
engine::Routine<> BattleVellumSystem::TriggerTutorial() {
    const std::string name = DueTutorial();
    if (name == FIRST_TUTORIAL) {
        // The first tutorial starts with automatic mode off, in the stored setting too, and with
        // speed index 0.
        ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, false);
        isAutoUlt.SetValue(false);
        if (battleSpeedUp) battleSpeedUp->SetSpeedIdx(0);
    }
    co_await WaitForStartBanner();

    battleController->SetBattlePause(true);
    const engine::Ref<engine::Object> screen = OpenTutorialUI(name);
    // A screen that failed to open or was destroyed counts as closed, so the pause can't outlast
    // it.
    co_await engine::until([screen] { return !screen || !battleClientHooks.lobby.IsTutorial(*screen); });
    battleController->SetBattlePause(false);
}

engine::Routine<> BattleVellumSystem::WaitForStartBanner() {
    const IBattleHost::StartAnimation banner = battleController->GetBattleStartAnimation();
    // A clip whose object isn't active yet isn't playing either. Checking both keeps that from
    // passing for a finished banner.
    if (const engine::Ref<engine::ClipPlayer> clip = banner.animation) {
        co_await engine::until(
            [clip] { return !clip || (clip->object()->isActiveInScene() && !clip->isPlaying()); });
    } else if (banner.time > 0) {
        co_await engine::seconds(banner.time);
    }
}

engine::Object* BattleVellumSystem::OpenTutorialUI(const std::string& tutorialName) const {
    return FileManager::OpenUI("tutorialforce", tutorialName,
                               vellumCamera ? vellumCamera->object() : object(), true);
}

}  // namespace RBattleSystem::Client
