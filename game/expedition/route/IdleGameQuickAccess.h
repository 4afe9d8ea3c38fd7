/*
 * Declares a component that follows the route of one group frame by frame and offers collecting,
 * the quick run and the collection for it.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/expedition/route/Route.h"
#include "game/quests/QuestHooks.h"

class OpenLobbyUIButton;
class UIButton;

// The route in a few buttons, for other screens. It hides itself if the player has none.
class IdleGameQuickAccess : public engine::Component, public CollectionAccess {
  public:
    void StartExpedition();  // collects
    void GoQuickIdleGame();
    // -1 stands for no particular area.
    void GoCollection() { GoCollectionOfArea(-1, {}); }
    void GoCollectionOfArea(int areaID, engine::Handler<int> closed);
    // Takes the area of a quest, which is first translated into an expedition area, whereas
    // GoCollectionOfArea expects the latter.
    void OpenCollection(int questAreaID, engine::Handler<int> closed) override;
    void Close() { object()->setActive(false); }

    void frame() override;

  private:
    int main_Group = Route::MAIN_GROUP;
    // Written by frame and not among the FIELDS. The buttons take only IDs above 0, so they do
    // nothing while it is -1.
    int currentExpeditionID = -1;
    engine::Ref<UIButton> startBtn;
    engine::Ref<engine::Label> statusLabel, cumulativeTime;
    engine::Ref<engine::Object> idleGameReachHint, quickIdleGameBtn, collectionBtn;
    engine::Ref<OpenLobbyUIButton> collectionLobbyUIBtn;

    FIELDS(IdleGameQuickAccess, Component, main_Group, startBtn, statusLabel, idleGameReachHint,
           cumulativeTime, quickIdleGameBtn, collectionBtn, collectionLobbyUIBtn)
    ACTIONS(StartExpedition, GoQuickIdleGame, GoCollection, Close)
};
