/*
 * Declares a component that remembers a role and draws its icon anew whenever it is enabled.
 */
#pragma once

#include <string>

#include "engine/base/Dictionary.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/cards/RoleIcon.h"

// Shows whether a character attacks, defends or heals.
class RoleIconDisplayer : public engine::Component, public RoleIcon {
  public:
    // Both are keyed by role and win over the built-in names; the second serves the big icon.
    engine::Dictionary<int, std::string> overwriteRoleSpriteNameDic, overwriteRoleBigSpriteNameDic;
    engine::Ref<engine::Sprite> iconSprite;
    bool makePixelPerfect = false;
    bool isBig = false;
    // Turns off the whole object, not just the icon, when the role has no sprite name.
    bool disactiveWhenInvalid = true;

    int GetRole() const { return role; }
    void Setup(int role);
    void Show(int role) override;
    void Refresh();
    std::string GetSpriteName(int role, bool isBig) const;  // "" for an unknown role

    void enabled() override { Refresh(); }

  private:
    // Lies outside the built-in roles, so it has no name unless an override provides one.
    int role = -1;

    FIELDS(RoleIconDisplayer, engine::Component, overwriteRoleSpriteNameDic, overwriteRoleBigSpriteNameDic,
           iconSprite, makePixelPerfect, isBig, disactiveWhenInvalid, role)
};
