/*
 * Shows one unit's level, vitals and stats, with a row for each of its buffs. Open activates the
 * panel and calls ShowValues and ListBuffs, which read the unit and BuffManager at that moment;
 * ListBuffs replaces the rows of the previous unit.
 */
#include "game/battle/legacy/screen/InfoPanel.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/widgets/Grid.h"
#include "game/battle/client/status/BattleBuff.h"
#include "game/battle/core/BuffManager.h"
#include "game/battle/legacy/controller/TurnColours.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/ui/cards/OptionalWidgets.h"

using OptionalWidgets::Write;

namespace {

// Compares the stat with its unbuffed base: 120 over a base of 100 is blue, 80 is red and exactly
// 100 is white without an outline.
void showStat(engine::Label* label, int base, double withBuffs) {
    if (!label) return;
    label->setText(engine::compose("{0}", withBuffs));
    label->setColour(withBuffs > base   ? TurnColours::blue
                     : withBuffs < base ? TurnColours::red
                                        : TurnColours::white);
    // Neither blue nor red can be read on the panel without the white outline of its template.
    label->setEffect(withBuffs == base ? engine::TextEffect::None : engine::TextEffect::Outline);
}

}  // namespace

void InfoPanel::Open(const BattleUnitData& data) {
    object()->setActive(true);
    ShowValues(data);
    ListBuffs(data);
}

void InfoPanel::Close() {
    object()->setActive(false);
}

void InfoPanel::ShowValues(const BattleUnitData& data) {
    Write(Lv, "Lv. " + std::to_string(data.level));
    Write(Name, data.Name);
    Write(HP, fmt::format("{} / {}", int{data.hp}, int{data.maxHp}));
    Write(MP, std::to_string(data.mp));
    Write(DEX, "100");
    // Each stat is passed twice, as the stored base and as the value with buffs, because the
    // colour comes from the difference.
    showStat(ATK, data.atk, data.final_atk());
    showStat(DEF, data.def, data.final_def());
    showStat(MAG, data.mag, data.final_mag());
    showStat(MDEF, data.mdef, data.final_mdef());
    showStat(AGI, data.agi, data.final_agi());
}

void InfoPanel::ListBuffs(const BattleUnitData& data) {
    // The member is emptied before the old rows are destroyed, so it keeps no references to them
    // and starts afresh for the new ones.
    for (const engine::Ref<BattleBuff>& row : std::exchange(Buffs, {})) row->object()->destroy();
    // The template serves only as a pattern and stays hidden; for that reason each copy is
    // activated by itself below.
    rowTemplate->object()->setActive(false);
    for (const Buff& buff : BuffManager::GetInstance().GetBuff(data.OwnerID())) {
        const Row<BuffInformation> info = BuffData::GetDataInfo(buff.BuffID);
        // A buff without a row in the data has nothing to show and gets no line.
        if (!info) continue;
        engine::logInfo(
            fmt::format("[buff] {} stack:{} trun:{}", info->GetName(), buff.Stack, buff.LeftTurn));
        engine::Object* row = engine::copyObject(rowTemplate->object(), grid->object());
        row->setActive(true);
        Buffs.emplace_back(row->get<BattleBuff>())->Setup(info, &buff);
    }
    // Laid out once after the loop, when all the new rows are in the grid.
    grid->layOut();
}
