#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

class Clock;

// Calls that are due after some game time. They run even if their target is hidden, but not once it is
// destroyed.
class DelayedCalls {
  public:
    explicit DelayedCalls(const Clock& clock) : clock(clock) {}

    void add(Referable& target, std::string name, double seconds, std::function<void()> call);
    void cancel(const Referable& target, std::string_view name);  // all of that name
    bool isPending(const Referable& target, std::string_view name) const;
    void run();  // those that are due, the earliest first

  private:
    struct Call {
        Ref<Referable> target;
        std::string name;
        double since;
        double seconds;
        std::function<void()> run;
    };

    const Clock& clock;
    std::vector<Call> calls;
};

}  // namespace engine
