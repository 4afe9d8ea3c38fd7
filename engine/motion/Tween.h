#pragma once

#include "engine/base/Handler.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Moving.h"
#include "engine/scene/Object.h"

namespace engine {

enum class TweenStyle { Once, Loop, PingPong };
ENUM_NAMES(TweenStyle, Once, Loop, PingPong)

// Moves something of its object from a start to an end value. It runs while it is enabled and its object is
// shown, and goes on where it was after a pause. A run that ends switches the tween off.
class Tween : public Moving {
  public:
    float duration = 1;
    float delay = 0;  // before a run; nothing is written meanwhile
    TweenStyle style = TweenStyle::Once;
    Curve curve = Curve::line();
    bool ignoreTimeScale = true;  // dialogs open while the game stands still
    Ref<Object> eventReceiver;    // gets the messages of classes that send some
    Event<> onFinished;           // at the end of each run, when the tween is off already and may start anew

    void playForward() { play(true); }    // from where it is
    void playBackward() { play(false); }  // towards the start value
    void resetToStart();                  // writes the start value now
    void restart();                       // resets it and plays it forward
    void sample(float place,
                bool finished);  // writes the value at a place from 0 to 1 and goes on from there

    // Finds the object's tween of this class or adds one, and starts it: once, forward, without a delay and
    // with nothing to call. The class then sets its values and calls endIfInstant().
    template <std::derived_from<Tween> T>
    static T* begin(Object* object, float duration) {
        T* tween = object->getOrAdd<T>();
        tween->beginRun(duration);
        return tween;
    }
    // Without a duration the end value is there at once and nobody is called.
    void endIfInstant();

    void enabled() override;
    void started() override { move(); }  // what appears behind the motion stage is not drawn without it
    void move() override;

  protected:
    // The factor is 0 at the start and 1 at the end; between them the curve may lead it beyond both.
    virtual void update(float factor, bool finished) = 0;

  private:
    void play(bool forward);
    void beginRun(float newDuration);
    void rewind();
    double takePassedTime();
    void advance(double seconds);
    void finish();

    double place = 0;  // from 0 to 1
    bool isForward = true;
    bool awaitsDelay = true;
    double waited = 0;
    double lastGameTime = 0;
    double lastUnscaledTime = 0;
    int lastFrame = -1;

    FIELDS(Tween, Component, duration, delay, style, curve, ignoreTimeScale, eventReceiver, onFinished)
};

// A tween of a value that can also be read.
template <class T>
class TweenBetween : public Tween {
  public:
    T from{};
    T to{};

    virtual T value() const = 0;
    virtual void setValue(const T& value) = 0;

  protected:
    void update(float factor, bool) override { setValue(from * (1 - factor) + to * factor); }

    // From the present value.
    template <class Class>
    static Class* beginTo(Object* object, float duration, const T& to) {
        Class* tween = Tween::begin<Class>(object, duration);
        tween->from = tween->value();
        tween->to = to;
        tween->endIfInstant();
        return tween;
    }
};

}  // namespace engine
