/*
 * Writes the remaining plays of an area or quest on widgets, and opens a dialog that breaks the
 * limit into its parts.
 */
#include "game/quests/selector/DailyLimit.h"

#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUp_.h"

namespace DailyLimit {

namespace {

void OpenExplanation(int max, const PlayLogLimit& limit) {
    const auto [free, base, additional] = PlayLogLimit::GetPlayLogLimitInfo(max, &limit);
    UIPopUp_::Open(
        Caption::Get("2_lobby_quest_playLogLimit_title"),
        engine::compose(Caption::Get("2_lobby_quest_playLogLimit_message"), free, base, additional),
        UIPopUp_::Action());
}

}  // namespace

// A missing area counts as one without a limit, so both widgets hide and the return comes before
// `area` is read.
void ShowOfArea(const BattleAreaInformation* area, engine::Label* label, engine::Object* infoButton) {
    const bool isLimited = area && area->HasDailyLimit();
    OptionalWidgets::Show(label, isLimited);
    OptionalWidgets::Show(infoButton, isLimited);
    if (!isLimited) return;
    OptionalWidgets::Write(label, engine::compose(Caption::Get("2_lobby_area_playLogLimit_Status"),
                                                  area->RestDailyTimes(), area->GetPlayLogLimit()));
}

// Zero plays left still shows the label; only a negative count hides it. The text is written in
// both cases.
void ShowPlaysLeft(int left, engine::Label* label) {
    OptionalWidgets::Show(label, left >= 0);
    OptionalWidgets::Write(label, engine::compose(Caption::Get("2_lobby_btSettle_restQuestTimes"), left));
}

void Explain(const BattleAreaInformation* area) {
    if (area && area->HasDailyLimit()) OpenExplanation(area->GetPlayLogLimit(), *area->playLogLimit);
}

// The quest is passed as the limit itself, whereas an area points to its limit, which is read only
// after HasDailyLimit has agreed.
void Explain(const BattleMapInformation* quest) {
    if (quest && quest->HasDailyLimit(true)) OpenExplanation(quest->GetPlayLogLimit(), *quest);
}

}  // namespace DailyLimit
