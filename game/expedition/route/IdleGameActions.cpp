/*
 * Carries out what the player asks of the route: collecting its rewards, moving to another
 * expedition, and opening the map or the quick run. A choice on the map comes back through
 * SelectCallback, which settles if it is the current expedition and switches otherwise. Both
 * requests share the lock isReceivingGift, so one cannot start while the other is on its way, and
 * both release it in Finally. Settling only updates the clock and an open map, while switching
 * rereads everything through RefreshQuotes.
 */
#include "game/expedition/route/IdleGame.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/expedition/SettledRewards.h"
#include "game/expedition/route/QuickIdleGamePanel.h"
#include "game/expedition/route/UIIdleGameMapPanel.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"

// -- Settling and switching --

void IdleGame::SelectInLobby(int expeditionID) {
    if (IdleGame* idleGame = OfLobby()) idleGame->SelectCallback(expeditionID);
}

void IdleGame::SelectCallback(int expeditionID) {
    expeditionID == main_expeditionID ? ReceivedGift() : SwitchTo(expeditionID);
}

void IdleGame::ReceivedGift() {
    // The order matters: with the gacha open, the exchange is not reached. Otherwise the lock
    // would be taken with no request to release it.
    if (uiHooks.lobby.isGachaOpen() || std::exchange(isReceivingGift, true)) return;
    const auto settled = [this](const APIData::SettleExpeditionResult& reply) {
        reply.finalRewards ? SettledRewards{reply.finalRewards}.ShowRewardResult()
                           : SettledRewards::SayEmpty();
        // Makes UpdateExpdStatus start the walk afresh, even for a team that had not reached the
        // cap.
        isStartCounting = false;
        UpdateExpdStatus();
        RefreshOpenMap();
    };
    // The request is told to leave out the lobby duties, so a failure has to run them itself.
    ServerAPI::SettleExpedition(
        main_expeditionID, true,
        Request(this,
                {.lost = "2_lobby_expedition_settleResultFailed", .shown = FailureDialog::Shown::AsToast})
            .WithoutOverlay()
            .WithoutLobbyDuties()
            .Finally([this] { isReceivingGift = false; })
            .OnFailure([](int, const std::string&) { SettledRewards::RunLobbyDuties(); })
            .MergeAndRead<APIData::SettleExpeditionResult>(settled));
}

// Starting without a team makes an expedition the route, and settles the one before.
void IdleGame::SwitchTo(int expeditionID) {
    const auto info = ExpeditionData::GetDataInfo(expeditionID);
    if (!info || !info->CanOpenExpedition())
        return engine::logError(engine::compose("Expedition {0} cannot be opened yet.", expeditionID));
    // Taken only after the check above, whose early return would leave the lock set.
    if (std::exchange(isReceivingGift, true)) return;
    const auto switched = [this](const APIData::StartExpeditionResult& reply) {
        // The new expedition goes into the player's data first, because RefreshQuotes below looks
        // the route up again. Missing rewards are passed over without a message here, unlike in
        // ReceivedGift.
        if (reply.expedition) ClientData::instance().UpdateExpeditionList(*reply.expedition, -1);
        if (reply.finalRewards) SettledRewards{reply.finalRewards}.ShowRewardResult();
        RefreshQuotes();
    };
    const std::string failed = "2_lobby_expedition_startFailed";
    ServerAPI::StartExpedition(
        expeditionID, {},
        Request(this, {.lost = failed, .refused = failed, .shown = FailureDialog::Shown::AsToast})
            .WithoutOverlay()
            .Finally([this] { isReceivingGift = false; })
            .MergeAndRead<APIData::StartExpeditionResult>(switched));
}

void IdleGame::RefreshQuotes() {
    // Forces the route to be read again, which AutoCheckProgress does first. That method can
    // return before it reaches its own Setup, hence the call here.
    isInitialize = false;
    AutoCheckProgress();
    Setup();
    RefreshOpenMap();
}

// -- Other screens --

// A command may have opened it.
void IdleGame::RefreshOpenMap() const {
    const engine::Object* screen = LobbyMode::instance()->GetUIByConfig(UIIdleGameMapPanel::SCREEN_KEY);
    // A closed map is left alone, as SelectArea sets it up anew when it opens.
    if (auto* map = screen && screen->isActive() ? screen->get<UIIdleGameMapPanel>() : nullptr)
        map->Refresh(main_expeditionID);
}

UIIdleGameMapPanel* IdleGame::LoadMap() {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby || !LobbyMode::IsInLobby()) return nullptr;
    // The panel is opened through the lobby once and then reused; the callers show it, or hide it
    // if its setup returns false.
    if (!selectPanel) selectPanel = lobby->OpenUIByConfig<UIIdleGameMapPanel>(UIIdleGameMapPanel::SCREEN_KEY);
    return selectPanel;
}

void IdleGame::SelectArea() {
    if (UIIdleGameMapPanel* map = LoadMap())
        map->object()->setActive(map->Setup(main_expeditionID, {this, &IdleGame::SelectCallback}, -1, false));
}

void IdleGame::SelectAreaByQuestArea(int questArea) {
    if (UIIdleGameMapPanel* map = LoadMap()) map->object()->setActive(map->SetupByQuestArea(questArea));
}

void IdleGame::GoQuickIdleGame() {
    QuickIdleGamePanel::Open({}, main_Group, main_expeditionID);
}
