#pragma once

#include "engine/base/EnumNames.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

enum class HoldingType {
    none = 0,
    equipment = 1,
    isntEquipment = 2,
    gift = 10,
    friend_now = 20,
    friend_apply = 21,
    friend_invitation = 22
};
ENUM_NAMES(HoldingType, none, equipment, isntEquipment, gift, friend_now, friend_apply, friend_invitation)

// How many things of a kind the player holds, and how many there is room for.
class HoldingNumber : public engine::Component {
  public:
    using Type = HoldingType;

    void Setup(Type type, int size);
    void RefreshUI();

  private:
    engine::Ref<engine::Label> title, sizeLabel, maxLabel;
    Type holdingType = Type::none;
    int size = -1;
    int max = -1;

    FIELDS(HoldingNumber, Component, title, sizeLabel, maxLabel, holdingType)
};
