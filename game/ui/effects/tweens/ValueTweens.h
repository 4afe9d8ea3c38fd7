// Tweens that move nothing by themselves: they hold a number, a colour or a vector and tell of each change.
#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>

#include "engine/motion/Tween.h"
#include "engine/scene/Messages.h"

// Keeps the animated value in the tween itself instead of in a property of its object. The base
// class reaches it through value and setValue, and setValue passes it on to the handler first and
// to the event receiver after that.
template <class T>
class ValueTween : public engine::TweenBetween<T> {
  public:
    // Called on each setValue, even if the value is the same as before.
    engine::Handler<T> OnValueChanged;
    std::string OnValueChangedFunName;  // a message to the event receiver, with the tween as its argument

    const T& CurrentValue() const { return mCurrentValue; }

    T value() const override { return mCurrentValue; }
    void setValue(const T& value) override {
        // Stored before anybody is told, so that a listener that asks CurrentValue gets the new
        // value.
        mCurrentValue = value;
        if (OnValueChanged) OnValueChanged(value);
        // The base depends on T, so its members are found only through `this->`. The message needs
        // both a receiver and a name.
        if (this->eventReceiver && !OnValueChangedFunName.empty())
            engine::send(this->eventReceiver, OnValueChangedFunName, engine::Ref<engine::Tween>(this));
    }

  private:
    // Zero until the first setValue.
    T mCurrentValue{};
};

class TweenFloatValue : public ValueTween<float> {
  public:
    // With three arguments the last is the end value; in the form with four, the third is the
    // start.
    static TweenFloatValue* Begin(engine::Object* object, float duration, float newValue) {
        return beginTo<TweenFloatValue>(object, duration, newValue);
    }
    static TweenFloatValue* Begin(engine::Object* object, float duration, float beginValue, float newValue);

  private:
    // The list names Tween as the base, so the template's public fields have to be repeated here.
    // mCurrentValue is private to the template and stays out.
    FIELDS(TweenFloatValue, Tween, from, to, OnValueChangedFunName)
};

// Holds the same type of value as TweenVector4, but the two classes are unrelated: a pointer to
// one cannot hold the other.
class TweenColorValue : public ValueTween<glm::vec4> {
  public:
    static TweenColorValue* Begin(engine::Object* object, float duration, const glm::vec4& newValue) {
        return beginTo<TweenColorValue>(object, duration, newValue);
    }

  private:
    FIELDS(TweenColorValue, Tween, from, to, OnValueChangedFunName)
};

class TweenVector2 : public ValueTween<glm::vec2> {
  public:
    static TweenVector2* Begin(engine::Object* object, float duration, const glm::vec2& newValue) {
        return beginTo<TweenVector2>(object, duration, newValue);
    }

  private:
    FIELDS(TweenVector2, Tween, from, to, OnValueChangedFunName)
};

class TweenVector3 : public ValueTween<glm::vec3> {
  public:
    static TweenVector3* Begin(engine::Object* object, float duration, const glm::vec3& newValue) {
        return beginTo<TweenVector3>(object, duration, newValue);
    }

  private:
    FIELDS(TweenVector3, Tween, from, to, OnValueChangedFunName)
};

class TweenVector4 : public ValueTween<glm::vec4> {
  public:
    static TweenVector4* Begin(engine::Object* object, float duration, const glm::vec4& newValue) {
        return beginTo<TweenVector4>(object, duration, newValue);
    }

  private:
    FIELDS(TweenVector4, Tween, from, to, OnValueChangedFunName)
};

// Has no value at all: a timer, for its `onFinished`.
class TweenNull : public engine::Tween {
  public:
    static TweenNull* Begin(engine::Object* object, float duration);

  private:
    // There is nothing to apply at any factor; only the end of the time counts.
    void update(float, bool) override {}

    FIELDS(TweenNull, Tween)
};
