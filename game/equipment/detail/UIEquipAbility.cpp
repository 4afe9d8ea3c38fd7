/*
 * Fills one line of stats from a key and a value. Both setups store them and leave the rest to
 * RefreshUI, which enabled() runs again.
 */
#include "game/equipment/detail/UIEquipAbility.h"

#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

bool UIEquipAbility::Setup(const std::string& abilityKey, int value) {
    key = abilityKey;
    theValue = value;
    isInt = true;
    return RefreshUI();
}

bool UIEquipAbility::Setup_double(const std::string& abilityKey, double value) {
    key = abilityKey;
    theValue = value;
    isInt = false;
    return RefreshUI();
}

bool UIEquipAbility::RefreshUI() {
    // On false the labels keep their old text, so the caller has to hide the line.
    if (key.empty() || theValue < 0 || (invisibleWhenZero && theValue == 0)) return false;
    OptionalWidgets::Write(ability, Caption::GetAbility(key));
    // A percentage shows at most two decimals: 7.5 gives "7.5%".
    OptionalWidgets::Write(enhance, isInt ? Caption::GetAbilityEnhance(BattleFormula::ToInt(theValue))
                                          : engine::compose("{0:0.##}%", theValue));
    return true;
}
