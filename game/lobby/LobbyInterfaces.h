// What the lobby keeps of the features above it.
#pragma once

#include "engine/base/Fields.h"
#include "engine/scene/Component.h"

// The hub's idle game, which also is the authority on how far the main story has come. (game/expedition)
class LobbyIdleGame : public engine::Component {
  public:
    // The main story's next quest, if it is a forced one: it either goes on by itself, or waits for the
    // next-stage button, since its entry was refused or the clock has opened it.
    enum class ForcedQuest { None, GoesOn, Waits };

    bool needSetupWhenAutoCheck = true;
    bool isCheckingProgress = false;  // also for as long as a forced quest that it has entered runs

    virtual void Setup() = 0;
    // Finds the latest quest of the main story, and enters it at once if it is a forced one.
    virtual void AutoCheckProgress() = 0;
    void CheckProgressWithoutSetup() {  // while its panel stands as it is
        needSetupWhenAutoCheck = false;
        AutoCheckProgress();
    }
    virtual ForcedQuest GetForcedQuest() const = 0;
    virtual void GoNextStage() = 0;

    int GetMain_PlayerAreaID() const { return main_playerAreaID; }
    int GetMain_PlayerQuestID() const { return main_playerLatestQuestID; }
    bool GetCannotExploreNext() const { return cannotExploreNext; }

  protected:
    int main_playerAreaID = 0;
    int main_playerLatestQuestID = -1;
    bool cannotExploreNext = false;

  private:
    FIELDS(LobbyIdleGame, engine::Component)
    ACTIONS(GoNextStage)
};

// The strip of running campaigns in the hub. (game/events)
class CampaignEntrances {
  public:
    virtual ~CampaignEntrances() = default;

    virtual void RefreshUI() = 0;

  private:
    INTERFACE(CampaignEntrances)
};

// What buys products. Each lobby makes and keeps one for the screens that sell. (game/shop)
class PurchaseService {
  public:
    virtual ~PurchaseService() = default;
};
