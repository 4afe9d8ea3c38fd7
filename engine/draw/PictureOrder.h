#pragma once

#include <atomic>
#include <functional>

#include "engine/draw/Surface.h"

namespace engine {

// The pixels of one picture, to be made by whichever thread begins first. An order needs nothing of the
// texture that has placed it, which may be gone by then.
class PictureOrder {
  public:
    using Maker = std::function<Surface()>;
    explicit PictureOrder(Maker maker) : maker(std::move(maker)) {}

    void carryOut();     // does nothing if another thread has begun, or it was cancelled
    void cancel();       // a picture that is being made is made to its end
    void await() const;  // that another thread carries it out
    void finish();       // carries it out here unless another thread has begun, which is awaited

    bool isWaiting() const { return state == State::Waiting; }
    bool isDone() const { return state == State::Done; }
    Surface take() { return std::move(result); }  // when it is done; ready for OpenGL

  private:
    enum class State { Waiting, Begun, Done };
    bool begin();
    void end();

    Maker maker;
    Surface result;
    std::atomic<State> state = State::Waiting;
};

}  // namespace engine
