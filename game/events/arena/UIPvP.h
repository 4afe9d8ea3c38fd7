#pragma once

#include "game/events/arena/ArenaScreen.h"

// The arena of one team against one. A story greets the player at the first visit, before the help page.
class UIPvP : public ArenaScreen {
  public:
    static bool IsOpening() { return instance && instance->isActive(); }

    void created() override;
    void Close() override;

  private:
    Rules GetRules() const override;
    void GetPVPInfoCB() override;
    void SetupHelperAndInfo() override;
    engine::Routine<> tut();

    inline static engine::Ref<UIPvP> instance;

    bool needDelayOpenHelper = false;  // until the story is over
    engine::RoutineHandle greeting;

    FIELDS(UIPvP, ArenaScreen)
};
