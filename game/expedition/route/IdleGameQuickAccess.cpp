/*
 * Keeps a small view of the route up to date and passes its buttons on to the screens that do the
 * work. frame looks the route up anew each time and stores its ID, and the button methods act on
 * that stored ID alone. Collecting goes through the lobby's IdleGame, so its lock and its choice
 * between settling and switching apply here too.
 */
#include "game/expedition/route/IdleGameQuickAccess.h"

#include "game/expedition/collection/ExpeditionCollectionPanel.h"
#include "game/expedition/route/IdleGame.h"
#include "game/expedition/route/QuickIdleGamePanel.h"
#include "game/expedition/route/RouteClockWidgets.h"
#include "game/lobby/commands/OpenLobbyUIButton.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/quests/ExpeditionData.h"

void IdleGameQuickAccess::frame() {
    // If no route is found, the last ID stays, and the record looked up with it decides whether
    // there is still something to show.
    if (const Expedition* route = Route::Find(main_Group)) currentExpeditionID = route->id;
    const Expedition* record = Route::RecordOf(currentExpeditionID);
    const auto info = record ? ExpeditionData::GetDataInfo(record->id) : nullptr;
    if (!info) return Close();

    const bool isOpen = info->CanOpenExpedition();
    OptionalWidgets::Enable(startBtn, isOpen);
    OptionalWidgets::Write(statusLabel, Caption::Get(isOpen ? "2_lobby_idleGame_isCurrent"
                                                            : "2_lobby_idleGame_cannotExpedition"));
    ShowRouteClock(*record, cumulativeTime, idleGameReachHint);
}

void IdleGameQuickAccess::StartExpedition() {
    if (currentExpeditionID > 0) IdleGame::SelectInLobby(currentExpeditionID);
}

void IdleGameQuickAccess::GoQuickIdleGame() {
    if (currentExpeditionID > 0) QuickIdleGamePanel::Open({}, main_Group, currentExpeditionID);
}

void IdleGameQuickAccess::OpenCollection(int questAreaID, engine::Handler<int> closed) {
    // A quest area without an expedition area becomes -1, which leads to the current expedition's
    // collection.
    const auto area = ExpeditionAreaData::GetDataInfoByQuestArea(questAreaID);
    GoCollectionOfArea(area ? area->id : -1, std::move(closed));
}

void IdleGameQuickAccess::GoCollectionOfArea(int areaID, engine::Handler<int> closed) {
    // Before a route has been found nothing opens, and closed is not called either.
    if (currentExpeditionID < 1) return;
    Rows<ExpeditionInformation> ofArea;
    if (areaID != -1) ofArea = ExpeditionData::GetDataInfosByAreaGroup(areaID, main_Group);
    // An area opens at its first expedition in this group: rows 301 and 302 open 301. Without an
    // area, or with none of its expeditions in the group, it is the current one.
    ExpeditionCollectionPanel::Open(
        collectionLobbyUIBtn, ofArea.empty() ? currentExpeditionID : ofArea.front()->id, std::move(closed));
}
