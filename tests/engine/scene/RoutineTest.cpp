#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

struct Host : Component {};

class RoutineTest : public SceneTest {
  protected:
    Object* object = createObject("Host");
    Host* host = object->add<Host>();
};

Routine<> frames(std::vector<int>& seen) {
    for (const Wait& wait : {nextFrame(), endOfFrame(), nextFrame(), endOfFrame(), endOfFrame()}) {
        co_await wait;
        seen.push_back(time().frameNumber);
    }
}

TEST_F(RoutineTest, goesOnInTheFrameOfItsWait) {
    steps(9);
    std::vector<int> seen;
    runOnMainThread([&] { host->start(frames(seen)); });
    steps(5);
    EXPECT_THAT(seen, ElementsAre(11, 11, 12, 12, 13));
}

Routine<> million(int& sum) {
    auto one = []() -> Routine<int> { co_return 1; };
    for (int i = 0; i < 1'000'000; ++i) sum += co_await one();
}

TEST_F(RoutineTest, aMillionAwaitedRoutinesThatNeverWaitNeedNoStack) {
    int sum = 0;
    host->start(million(sum));
    EXPECT_EQ(sum, 1'000'000);
}

}  // namespace
}  // namespace engine
