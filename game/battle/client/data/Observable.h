/*
 * Holds a value and raises three events when it changes, differing in whether they carry nothing,
 * the new value, or both old and new.
 */
#pragma once

#include <utility>

#include "engine/base/Handler.h"

// A value that tells of its changes, inside the setter.
template <class T>
class Observable {
  public:
    engine::Event<> OnValueChanged;
    engine::Event<T> OnValueChangedTo;
    engine::Event<T, T> OnValueChangedFromTo;

    T Value() const { return _value; }

    void SetValue(T value) {
        // Setting an equal value is silent, so handlers run on real changes.
        if (value == _value) return;
        // The new value is stored before the events, so a handler that calls Value() already sees
        // it.
        const T old = std::exchange(_value, value);
        OnValueChanged();
        OnValueChangedTo(value);
        OnValueChangedFromTo(old, value);
    }

    void DropHandlers() {
        OnValueChanged.clear();
        OnValueChangedTo.clear();
        OnValueChangedFromTo.clear();
    }

  private:
    T _value{};
};
