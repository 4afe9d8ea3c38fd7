/*
 * Fills two tables with the chains of a card's skills, turning each place in a sequence into a
 * skill id and a row that shows it. The short Setup reads the lists from the card's data and
 * passes them to the long one, which starts a routine for each table and then lays out the tables.
 */
#include "game/cards/skills/UISkillFlow.h"

#include "engine/motion/Tween.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/records/Card.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/lists/Rows.h"

void UISkillFlow::Setup(std::shared_ptr<Card> card, Row<CardInformation> info, bool isUseMyCards,
                        Request refineCB, Request awakenCB) {
    if (card && !info) info = CardData::GetDataInfo(card->id);
    // Without a card or its data the tables stay as they are.
    if (!card || !info) return;
    Setup(card, info, info->skills, info->startSkillSequence, info->loopSkillSequence, isUseMyCards,
          std::move(refineCB), std::move(awakenCB));
}

void UISkillFlow::Setup(std::shared_ptr<Card> card, Row<CardInformation> info, const std::vector<int>& skills,
                        const std::vector<int>& startSkillSequence, const std::vector<int>& loopSkillSequence,
                        bool isUseMyCards, Request refineCB, Request awakenCB) {
    // A table fills all its rows in the first step of its routine.
    const auto fill = [&](BaseUITable* table, const std::vector<int>& sequence, bool loops) {
        if (!table) return;
        table->SetSort(NumericNameOrder{.isAscending = true});
        const auto namesSkill = [&](int place) { return place >= 0 && place < std::ssize(skills); };
        // The loop mark belongs on the last row that is shown, so places that name no skill are
        // skipped from the end. With 3 skills and the sequence 0, 2, 5, the 5 names none and
        // `last` becomes 1.
        int last = static_cast<int>(sequence.size()) - 1;
        while (last >= 0 && !namesSkill(sequence[last])) --last;
        const auto setUp = [&](int i, BaseUITableObject* row, bool&) {
            auto* link = row->object()->get<UISkillFlowObj>();
            if (!link || !namesSkill(sequence[i])) return row->object()->setActive(false);
            OptionalWidgets::Show(link->nextSkill, i > 0);
            OptionalWidgets::Show(link->loop, loops && i == last);
            // Even a card that counts as new meets a needed level of 1, so the chain doesn't show
            // the skill as locked by level.
            link->Setup(nullptr, card, info, {.learnLV = 1, .id = skills[sequence[i]]}, i, isUseMyCards,
                        refineCB, awakenCB);
            // The uid comes from the link's own Setup, so this must follow it.
            row->SetupUID(link->uid);
        };
        // setUp refers to local variables, so the rows must be filled before this call returns; a
        // table that spread them over frames would read variables that are gone.
        CoRoutineHub::GetInstance()->start(table->ShowList(sequence, setUp));
    };
    fill(startTable, startSkillSequence, false);
    fill(loopTable, loopSkillSequence, true);
    SetStartUIState(!startSkillSequence.empty());
    RefreshTable();
}

void UISkillFlow::SetStartUIState(bool active) {
    for (engine::Object* part : startUIList) OptionalWidgets::Show(part, active);
}

void UISkillFlow::RefreshTable() {
    // Comparing everything as equal gives the root table no order of its own to impose on the two
    // chains.
    if (rootTable) rootTable->SetSort([](engine::Object*, engine::Object*) { return 0; });
    // The root comes last, since it holds the other two and their layout has to be done first.
    for (const BaseUITable* table : {startTable.get(), loopTable.get(), rootTable.get()})
        if (table && table->Grid) table->Grid->layOut();
    if (tweenAlpha) tweenAlpha->restart();
}
