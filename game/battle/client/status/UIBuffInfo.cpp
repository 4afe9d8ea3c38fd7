#include "game/battle/client/status/UIBuffInfo.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Sprite.h"
#include "game/battle/client/status/BuffIcon.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/ui/effects/SetText.h"
#include "game/ui/lists/Rows.h"

void UIBuffInfo::Setup(const BuffInformation& info, const Buff& buff) {
    constexpr int longestShown = 50;
    ShowBuffIcon(BuffIcon, &info);
    SetText(BuffInfo, info.GetInfo());
    SetText(BuffName, info.GetName());
    SetText(Trun, buff.LeftTurn > longestShown ? "∞" : std::to_string(buff.LeftTurn));
    SetText(Stack, buff.Stack);
}

void UIBuffInfo::ShowAll(const std::vector<Buff>& buffs, List& rows, UIBuffInfo& prefab,
                         engine::Container& grid) {
    size_t used = 0;
    for (const Buff& buff : buffs) {
        const Row<BuffInformation> info = BuffData::GetDataInfo(buff.BuffID);
        if (!info || info->invisible) continue;
        if (used == rows.size())
            rows.emplace_back(ListRows::Create(prefab.object(), grid.object())->get<UIBuffInfo>());
        rows[used++]->Setup(*info, buff);
    }
    for (size_t i = 0; i < rows.size(); i++) rows[i]->object()->setActive(i < used);
    grid.layOut();
}
