#pragma once

#include <set>
#include <string>

#include "engine/base/Dictionary.h"
#include "engine/motion/ClipRun.h"
#include "engine/motion/Moving.h"

namespace engine {

// Plays the clip of its present state; triggers lead from state to state:
//
//     "StateMachine": {"states": {"Hidden": {"next": {"FadeIn": "Shown"}},
//                                 "Shown": {"clip": "ui/fadeIn", "next": {"FadeOut": "Hidden"}}}}
//
// At each showing it begins anew with the first state.
class StateMachine : public Moving {
  public:
    struct State {
        AssetPtr<Clip> clip;
        Dictionary<std::string, std::string> next;  // by trigger
        FIELDS(State, void, clip, next)
    };
    Dictionary<std::string, State> states;

    // Used up by the first state that it leads away from: the present one, or else a later one.
    void setTrigger(std::string trigger);
    const std::string& state() const { return present; }
    bool isPlaying() const { return run.isPlaying(); }

    void enabled() override;
    void disabled() override;
    void move() override { run.move(); }

  private:
    void enter(const std::string& name);
    void follow();

    std::string present;
    std::set<std::string> triggers;
    ClipRun run;

    FIELDS(StateMachine, Component, states)
};

}  // namespace engine
