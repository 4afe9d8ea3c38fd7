#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/equipment/EquipmentInterfaces.h"

class Item;
class UIItem;

// The title that a player wears. On the own profile a tap changes it.
class UIPlayerTitle : public engine::Component, public TitleBadge {
  public:
    void SetUID(const std::string& uid);  // "" for the player's own; shows the badge
    void RefreshUI() override;

    void ChangeTitle();
    void ChangeTitle_CB(const Item* title);  // none takes it off

    void enabled() override { RefreshUI(); }

  private:
    int TitleID() const;

    engine::Ref<UIItem> ui;
    engine::Ref<engine::Object> empty;
    std::string UID;

    FIELDS(UIPlayerTitle, engine::Component, ui, empty)
    ACTIONS(ChangeTitle, RefreshUI)
};
