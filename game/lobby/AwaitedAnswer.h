#pragma once

#include <memory>

#include "engine/base/Handler.h"

// A dialog that another one replaces drops its callbacks. Who must hear of it in any case wraps them in this:
// the first that runs is the answer, and if all are dropped, `unanswered` runs a frame later.
class AwaitedAnswer {
  public:
    explicit AwaitedAnswer(engine::Handler<> unanswered = {});

    engine::Handler<> Then(engine::Handler<> answer) const;

  private:
    struct State;
    std::shared_ptr<State> state;
};
