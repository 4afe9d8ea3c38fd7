/*
 * Points the tab's hint at displayType_key, lower-cased and cut before any '@', then refreshes
 * both.
 */
#include "game/ui/cards/UITabObject.h"

#include "engine/base/Text.h"

void UITabObject::RefreshUI() {
    if (hint) {
        hint->SetKey(engine::toLowerAscii(displayType + "_" + key.substr(0, key.find('@'))));
        hint->RefreshUI();
    }
    UISortNFilterObject::RefreshUI();
}
