/*
 * Holds what skill rows share: their standing, selection mark and click.
 */
#include "game/guild/skills/LearnableSkillRow.h"

#include "engine/base/Text.h"
#include "game/ui/cards/OptionalWidgets.h"

void LearnableSkillRow::ShowStanding(int id, int index, int points, bool isLearned) {
    skillID = id;
    OptionalWidgets::Write(learnPoint, std::to_string(points));
    OptionalWidgets::Show(learnNotYetHint, !isLearned);
    // Index 3 and skill 12 give "0003_12".
    SetupUID(engine::compose("{0:0000}_{1}", index, id));
}

void LearnableSkillRow::UpdateSelectState(bool active) {
    OptionalWidgets::Show(selectingHint, active);
}

void LearnableSkillRow::ClickThis() {
    // The callback may clear the marks of all rows, so this row is marked afterwards.
    clickCB(this);
    UpdateSelectState(true);
}
