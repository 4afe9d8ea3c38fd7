#include "game/start/StartGame.h"

#include "engine/assets/Scenery.h"
#include "game/assets/StartAssets.h"
#include "game/battle/core/StartBattleCore.h"
#include "game/cards/StartCards.h"
#include "game/equipment/StartEquipment.h"
#include "game/lobby/StartLobby.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/StartMasterData.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/net/StartNet.h"
#include "game/quests/StartQuests.h"
#include "game/shell/StartShell.h"
#include "game/social/StartSocial.h"
#include "game/gacha/StartGacha.h"
#include "game/shop/StartShop.h"
#include "game/story/StartStory.h"
#include "game/teams/StartTeams.h"
#include "game/ui/StartUI.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/StartUserData.h"

void StartGame() {
    engine::useScenes(SampleWorldFolder() / "scenes");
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
    StartStory();
    StartEquipment();
    StartGacha();
    StartShop();
    StartSocial();
    StartTeams();
    StartQuests();
}
