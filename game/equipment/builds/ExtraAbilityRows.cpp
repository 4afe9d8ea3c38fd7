/*
 * Turns a set of stats into table rows of caption and signed value. Show drops the zeros, sets the
 * sort and starts the list coroutine, whose callback uses Text for the label and RowID for the
 * row's UID.
 */
#include "game/equipment/builds/ExtraAbilityRows.h"

#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"

namespace ExtraAbilityRows {

std::string Text(const std::string& ability, double value) {
    // Such stats keep up to three decimals, so 12.5 gives "+12.5"; the rest become whole numbers.
    // A negative number brings its own minus sign.
    if (AbilityStatus::IsTargetAbilityDouble(ability))
        return engine::compose(Caption::Get("2_lobby_build_extra_" + ability),
                               engine::compose("{0}{1:0.###}", value >= 0 ? "+" : "", value));
    const int whole = BattleFormula::ToInt(value);
    return engine::compose("{0}{1}{2}", Caption::GetAbility(ability), whole < 0 ? "" : "+", whole);
}

// The display position leads and the value follows: the third ability in the list with value 12
// gives "02_0012". An ability that is not listed gets -1 as its position.
std::string RowID(const std::string& ability, double value) {
    const auto& order = ProjectConfig::ABILITY_INDEX_FOR_DISPLAY;
    const auto place = std::ranges::find(order, ability);
    return engine::compose("{0:00}_{1:0000}",
                           place == order.end() ? -1 : static_cast<int>(place - order.begin()), value);
}

int Show(BaseUITable* table, AbilityStatus::ForDouble stats) {
    using Line = std::pair<std::string, double>;
    std::vector<Line> lines;
    for (const auto& [ability, value] : AbilityStatus::ParseToDictionary(AbilityStatus::ParseForView(stats)))
        if (value != 0) lines.emplace_back(ability, value);
    // Without a table the answer is 0, even if there are stats to show.
    if (!table) return 0;

    table->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->start(
        table->ShowListWithInfo(lines, [](int, const Line& line, BaseUITableObject* row, bool& res) {
            auto* label = row->object()->get<engine::Label>();
            if (!(res = label != nullptr)) return;
            label->setText(Text(line.first, line.second));
            row->SetupUID(RowID(line.first, line.second));
        }));
    return static_cast<int>(lines.size());
}

}  // namespace ExtraAbilityRows
