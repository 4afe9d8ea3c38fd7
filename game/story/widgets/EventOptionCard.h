#pragma once

#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Label;
}

// One choice in the list of a "switch".
class EventOptionCard : public BaseScrollViewObject {
  public:
    engine::Event<int> onPick;  // with its index; the template binds the player's NextTo

    void Setup(int index, const std::string& msg, bool isLocked);
    void Pick() { onPick(index); }

  private:
    engine::Ref<engine::Label> msgLabel;
    int index = 0;
    std::string message;
    engine::Ref<engine::Object> lockObj;

    FIELDS(EventOptionCard, BaseScrollViewObject, msgLabel, lockObj, onPick)
    ACTIONS(Pick)
};
