#pragma once

#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "game/foundation/EventNote.h"
#include "game/lobby/points/PointRules.h"

// Shows how many of a kind of points the player has, and offers more on a tap. Action points also count down
// to the next one, and are fetched anew when that has come.
class UIRecoverPointButton : public engine::Component {
  public:
    DefPointType type = DefPointType::none;
    bool isOnOffer = true;  // the points of an event that is over can't be bought

    Row<DefPointInformation> GetInfo() const { return defPointInfo; }
    bool checkInitializedFinished() const { return isInitializeFinished; }
    void InitializeData();  // also after `type` was changed
    void UpdateUI();
    void ShowName(const std::string& name);  // in place of that of the points
    void RecoverPoint();

    void enabled() override;
    void disabled() override;
    void frame() override;

  private:
    bool IsAP() const { return type == DefPointType::ap; }
    void ShowAP();
    void ShowStoredPoints();
    void UpdateAPTime();
    void Tick();
    void UpdateUserAP();
    void RecoverCallback() { UpdateUI(); }
    void OnUserData(const EventNote::IEventData*) { UpdateUI(); }

    engine::Ref<engine::Label> pointName, myPoint, pointMax, recoverTime;
    engine::Ref<engine::Container> ApTable;
    std::string prefixKey;  // the caption around the countdown, if any

    bool isInitializeFinished = false;
    Row<DefPointInformation> defPointInfo;
    int recoverAPInterval = 0;
    int MaxAP = 0;
    double NowAP = 0;
    std::optional<PointRules::Countdown> countdown;
    double nextRecoverTimeDiff = 0;  // the last countdown's seconds to the next point
    double secondsTimer = 0;
    double apTimer = 0;            // since the server was last asked
    double nextRecoverAPTime = 0;  // when it is asked next, on that timer

    FIELDS(UIRecoverPointButton, Component, type, pointName, myPoint, pointMax, ApTable, recoverTime,
           prefixKey)
    ACTIONS(RecoverPoint, UpdateUI)
};
