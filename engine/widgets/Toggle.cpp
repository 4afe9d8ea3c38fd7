/*
 * Keeps a switch's state, its mark and its group in step. Clicks and setters go through change(),
 * which drops a value that is already set. Before started() it merely stores the value; afterwards
 * apply() stores it, switches off the others of the group and reports it. The group rule and
 * active() both search the current runtime's list of enabled toggles.
 */
#include "engine/widgets/Toggle.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Theme.h"

namespace engine {

namespace {

struct VisibleToggles {
    std::vector<Ref<Toggle>> all;
};

std::vector<Ref<Toggle>>& visible() {
    return Runtime::current().part<VisibleToggles>().all;
}

}  // namespace

Toggle* Toggle::active(int group) {
    for (const Ref<Toggle>& toggle : visible())
        if (toggle->group == group && toggle->isOn && toggle->hasStarted) return toggle;
    return nullptr;
}

void Toggle::created() {
    const bool isBare = !object()->get<Widget>();
    const Widget& own = dress(*object(), "toggle", Theme::current().toggleSize);
    object()->getOrAdd<BoxCollider>();
    if (isBare && !mark) {
        Widget& tick = dress(*createObject("Mark", object()), "toggleOn", own.size());
        tick.setDepth(own.depth() + 1);
        mark = &tick;
    }
    showMark();
}

void Toggle::enabled() {
    visible().push_back(this);
}

void Toggle::disabled() {
    std::erase(visible(), Ref<Toggle>(this));
}

void Toggle::started() {
    hasStarted = true;
    apply(isOn, true);
}

void Toggle::onClick() {
    // In a group, a click on the toggle that is on does nothing, so clicking cannot leave the
    // group without one.
    if (group == 0 || !isOn) setValue(!isOn);
}

void Toggle::change(bool value, bool tell) {
    if (value == isOn) return;
    if (hasStarted) {
        apply(value, tell);
    } else {
        isOn = value;
        showMark();
    }
}

void Toggle::apply(bool value, bool tell) {
    isOn = value;
    showMark();
    // Loops over a copy, because onChange handlers of the others may enable or disable toggles and
    // so alter the list.
    if (value && group != 0 && isActive())
        for (const Ref<Toggle>& other : std::vector(visible()))
            if (other && other != this && other->group == group && other->hasStarted)
                other->change(false, tell);
    if (tell) onChange(value, this);
}

void Toggle::showMark() {
    if (mark) mark->setAlpha(isOn ? 1 : 0);
}

}  // namespace engine
