#pragma once

#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "engine/widgets/TouchHandler.h"
#include "engine/widgets/Widget.h"

namespace engine {

// A switch. Of those with the same `group` that can be seen, only one is on; group 0 is none.
class Toggle : public Component, public TouchHandler {
  public:
    int group = 0;
    Event<bool, Toggle*> onChange;  // also once when it starts, so that the first tab opens
    Ref<Widget> mark;               // visible while it is on

    bool value() const { return isOn; }
    // Code may also switch off the last one of a group. Before the toggle has started this only decides how
    // it starts.
    void setValue(bool value) { change(value, true); }
    void setSilently(bool value) { change(value, false); }

    void onClick() override;

    void created() override;
    void enabled() override;
    void disabled() override;
    void started() override;

    // The one that is on among the visible ones of a group; nullptr for none.
    static Toggle* active(int group);

  private:
    void change(bool value, bool tell);
    void apply(bool value, bool tell);
    void showMark();

    bool isOn = false;
    bool hasStarted = false;

    FIELDS(Toggle, Component, group, (startsActive, value, setSilently), (value, value, setValue), onChange,
           mark)
};

}  // namespace engine
