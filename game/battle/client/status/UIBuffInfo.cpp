/*
 * Turns a combatant's buffs into rows of a list. ShowAll picks the buffs to show, reuses the rows
 * of earlier calls, and has Setup fill each one.
 */
#include "game/battle/client/status/UIBuffInfo.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Sprite.h"
#include "game/battle/client/status/BuffIcon.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/Rows.h"

using OptionalWidgets::Write;

void UIBuffInfo::Setup(const BuffInformation& info, const Buff& buff) {
    constexpr int longestShown = 50;
    ShowBuffIcon(BuffIcon, &info);
    Write(BuffInfo, info.GetInfo());
    Write(BuffName, info.GetName());
    // 50 turns are written as "50", 51 as "∞".
    Write(Trun, buff.LeftTurn > longestShown ? "∞" : std::to_string(buff.LeftTurn));
    Write(Stack, std::to_string(buff.Stack));
}

void UIBuffInfo::ShowAll(const std::vector<Buff>& buffs, List& rows, UIBuffInfo& prefab,
                         engine::Container& grid) {
    size_t used = 0;
    for (const Buff& buff : buffs) {
        const Row<BuffInformation> info = BuffData::GetDataInfo(buff.BuffID);
        // Skipped buffs do not advance `used`, so the rows have no gaps.
        if (!info || info->invisible) continue;
        // With two rows and three visible buffs, two rows are reused and one is created.
        if (used == rows.size())
            rows.emplace_back(ListRows::Create(prefab.object(), grid.object())->get<UIBuffInfo>());
        rows[used++]->Setup(*info, buff);
    }
    // If one buff is left next time, the other two rows are hidden but kept for later.
    for (size_t i = 0; i < rows.size(); i++) rows[i]->object()->setActive(i < used);
    grid.layOut();
}
