#pragma once

#include "engine/widgets/Label.h"

// How many of a kind the player holds, and for how many there is room.
class HoldingNumber : public engine::Component {
  public:
    // The names end keys of the configuration and of captions.
    enum class Type {
        none = 0,
        equipment = 1,
        isntEquipment = 2,
        gift = 10,
        friend_now = 20,
        friend_apply = 21,
        friend_invitation = 22
    };

    int size = -1, max = -1;

    void Setup(Type type, int size);
    void RefreshUI();

  private:
    engine::Ref<engine::Label> title, sizeLabel, maxLabel;
    Type holdingType = Type::none;

    FIELDS(HoldingNumber, engine::Component, title, sizeLabel, maxLabel)
};
ENUM_NAMES(HoldingNumber::Type, none, equipment, isntEquipment, gift, friend_now, friend_apply,
           friend_invitation)
