/*
 * Gives a row's id to its object's name as well and, if the flag asks for it, to the list row
 * beside it.
 */
#include "game/ui/lists/BaseUITableObject.h"

#include "engine/scene/Object.h"
#include "game/ui/lists/BaseScrollViewObject.h"

void BaseUITableObject::SetupUID(const std::string& uid) {
    object()->name = this->uid = uid;
    auto* twin = checBaseScrollViewObject ? object()->get<BaseScrollViewObject>() : nullptr;
    if (twin && twin->uid != uid) twin->SetupUID(uid);
}
