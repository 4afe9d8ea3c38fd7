/*
 * Turns a role into a sprite name and puts that on the icon. Setup and Show store the role and end
 * in Refresh, which may switch off the whole object.
 */
#include "game/cards/tiles/RoleIconDisplayer.h"

#include "engine/scene/Object.h"

void RoleIconDisplayer::Setup(int newRole) {
    role = newRole;
    Refresh();
}

// The role is stored before activation, which can itself run Refresh through enabled().
void RoleIconDisplayer::Show(int newRole) {
    role = newRole;
    object()->setActive(true);
    Refresh();
}

std::string RoleIconDisplayer::GetSpriteName(int ofRole, bool big) const {
    static constexpr const char* builtIn[] = {"icon_job_atk", "icon_job_def", "icon_job_heal"};
    if (const std::string* own =
            (big ? overwriteRoleBigSpriteNameDic : overwriteRoleSpriteNameDic).get(ofRole))
        return *own;
    // Without an override, role 1 gives "icon_job_def", or "icon_job_def_b" when big.
    if (ofRole < 0 || ofRole >= std::ssize(builtIn)) return "";
    return std::string(builtIn[ofRole]) + (big ? "_b" : "");
}

void RoleIconDisplayer::Refresh() {
    const std::string name = iconSprite ? GetSpriteName(role, isBig) : "";
    if (iconSprite) {
        iconSprite->setSpriteName(name);
        iconSprite->setEnabled(!name.empty());
        if (makePixelPerfect && !name.empty()) iconSprite->sizeToPicture();
    }
    if (disactiveWhenInvalid && name.empty()) object()->setActive(false);
}
