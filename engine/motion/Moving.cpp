#include "engine/motion/Moving.h"

#include <vector>

#include "engine/base/Guard.h"
#include "engine/scene/Runtime.h"

namespace engine {

// What moves in the current runtime, in the order in which it began to.
class MovingList {
  public:
    void add(Moving& moving) {
        if (!std::exchange(moving.isListed, true)) members.emplace_back(&moving);
    }

    void move() {
        const size_t count = members.size();  // what joins now moves from the next frame on
        for (size_t i = 0; i < count; ++i) {
            Moving* moving = members[i];
            if (moving && moving->isActive())
                guarded([=] { return moving->description(); }, [=] { moving->move(); });
        }
        std::erase_if(members, [](Moving* moving) {
            if (!moving) return true;
            moving->isListed = moving->isActive();
            return !moving->isListed;
        });
    }

  private:
    std::vector<Ref<Moving>> members;
};

static const StageWork motion(Stage::Motion, [] { Runtime::current().part<MovingList>().move(); });

void Moving::enabled() {
    Runtime::current().part<MovingList>().add(*this);
}

}  // namespace engine
