/*
 * Reads the bonus that a card's kizuna attribute gives, breaks it into pairs of name and value,
 * and has the scroll view build a row for each pair. The routine returned is the list's own, so
 * the rows depend on the caller running it.
 */
#include "game/equipment/items/BondAbilities.h"

#include "engine/base/Text.h"
#include "game/battle/core/DamageFormula.h"
#include "game/equipment/detail/UIEquipAbility.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/Card.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseScrollViewObject.h"

engine::Routine<> ShowBondAbilities(BaseScrollView& list, const Card& card) {
    // The card is read before the routine is returned, so a temporary card will do.
    AbilityStatus::ForDouble bonus = card.GetAttributeExtraAbility(AttributeKey::Card::kizuna);
    const auto values = AbilityStatus::ParseToDictionary(AbilityStatus::ParseForView(bonus));

    using Line = std::pair<std::string, double>;
    const auto setup = [](int index, const Line& line, BaseScrollViewObject* listed, bool& res) {
        const auto& [name, value] = line;
        auto* row = listed->object()->get<UIEquipAbility>();
        // Without a UIEquipAbility neither setup runs and res is false. Names that count as double
        // keep their fraction.
        res = row &&
              (AbilityStatus::IsTargetAbilityDouble(name) ? row->Setup_double(name, value)
                                                          : row->Setup(name, BattleFormula::ToInt(value)));
        // Index 3 gives 03_ and the name, so the sort by name keeps the dictionary's order.
        listed->SetupUID(engine::compose("{0:00}_{1}", index, name));
    };
    list.SetSort(BaseScrollView::SortByNumericNameAscending);
    return list.ShowList(std::vector<Line>(values.begin(), values.end()), setup);
}
