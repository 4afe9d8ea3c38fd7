/*
 * Gives a row its id, which also becomes its object's name, and scrolls the list to centre the row
 * on request.
 */
#include "game/ui/lists/BaseScrollViewObject.h"

#include "engine/scene/Object.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITableObject.h"

void BaseScrollViewObject::SetupUID(const std::string& uid) {
    object()->name = this->uid = uid;
    if (centerObject) centerObject->setEnabled(false);
    auto* twin = checkBaseUITableObject ? object()->get<BaseUITableObject>() : nullptr;
    // Skipped if the twin has the id already, which also ends the exchange should it pass the id
    // back.
    if (twin && twin->uid != uid) twin->SetupUID(uid);
}

void BaseScrollViewObject::CenterOnThis() {
    if (!centerObject || !BaseScrollView || !BaseScrollView->ScrollView->shouldMove()) return;
    engine::CentreOnChild* centring = centerObject;
    centring->setEnabled(true);
    // Set before centreOn(), so a centring that ends at once still switches itself off.
    centring->centred = {centring, [centring](engine::Object*) { centring->setEnabled(false); }};
    centring->centreOn(object());
}
