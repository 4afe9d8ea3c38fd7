#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/masterdata/things/EquipTypeData.h"

// The badge of a kind of equipment: weapon, armour …
class UIEquipType : public engine::Component {
  public:
    int id = 0;

    void Setup(Row<EquipTypeInformation> info, bool active);
    void Setup(int id, bool active);  // neither hides it
    void RefreshUI();

    void enabled() override { RefreshUI(); }

  private:
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::Label> typeName;
    Row<EquipTypeInformation> info;

    FIELDS(UIEquipType, engine::Component, icon, typeName, id)
};
