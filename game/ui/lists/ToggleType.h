#pragma once

#include "engine/scene/Object.h"

// Tags a tab page, or the toggle that shows it, with a number.
class ToggleType : public engine::Component {
  public:
    int index = 0;

    template <class T>
    static T* GetUI(const ToggleType* type) {
        return type ? type->object()->get<T>() : nullptr;
    }

  private:
    FIELDS(ToggleType, engine::Component, index)
};
