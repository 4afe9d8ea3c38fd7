#pragma once

#include <vector>

#include "engine/base/Handler.h"
#include "engine/motion/timeline/Timeline.h"
#include "engine/scene/Component.h"

namespace engine {

// For components that want the signals of the tracks that their object is bound to.
class NoticeTaker {
  public:
    virtual ~NoticeTaker() = default;
    virtual void onNotice(const AssetPtr<Signal>& signal) = 0;

  private:
    INTERFACE(NoticeTaker)
};

// Answers signals with calls, while it is switched on:
//
//     "SignalReceiver": {"reactions": [{"signal": "timeline/hit", "calls": [["", "Sequence.Hit"]]}]}
class SignalReceiver : public Component, public NoticeTaker {
  public:
    struct Reaction {
        AssetPtr<Signal> signal;
        Event<> calls;
        FIELDS(Reaction, void, signal, calls)
    };
    std::vector<Reaction> reactions;

    Event<>* reactionTo(const AssetPtr<Signal>& signal);  // to this very asset; nullptr without one
    void onNotice(const AssetPtr<Signal>& signal) override;

  private:
    FIELDS(SignalReceiver, Component, reactions)
};

}  // namespace engine
