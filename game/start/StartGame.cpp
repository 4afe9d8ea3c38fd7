#include "game/start/StartGame.h"

#include "engine/assets/Scenery.h"
#include "engine/base/Settings.h"
#include "game/assets/StartAssets.h"
#include "game/battle/core/StartBattleCore.h"
#include "game/battle/legacy/StartTurnBattle.h"
#include "game/cards/StartCards.h"
#include "game/debug/StartDebug.h"
#include "game/equipment/StartEquipment.h"
#include "game/events/StartEvents.h"
#include "game/expedition/StartExpeditions.h"
#include "game/gacha/StartGacha.h"
#include "game/lobby/StartLobby.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/StartMasterData.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/net/StartNet.h"
#include "game/profile/StartProfile.h"
#include "game/quests/StartQuests.h"
#include "game/shell/StartShell.h"
#include "game/shop/StartShop.h"
#include "game/social/StartSocial.h"
#include "game/story/StartStory.h"
#include "game/teams/StartTeams.h"
#include "game/ui/StartUI.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/StartUserData.h"

void StartGame() {
    const std::string overlay = engine::settings().text("scenes.overlay");
    engine::useScenes(SampleWorldFolder() / "scenes",
                      overlay.empty() ? "" : engine::programFolder() / overlay);
    StartMasterData();
    StartBattleCore();
    StartNet();
    StartUserData();
    ClientData::Reset();
    StartAssets();
    StartUI();
    StartShell();
    StartLobby();
    StartCards();
    StartProfile();
    StartStory();
    StartEquipment();
    StartGacha();
    StartShop();
    StartSocial();
    StartTeams();
    StartQuests();
    StartExpeditions();
    StartEvents();
    StartTurnBattle();
    StartDebug();
}
