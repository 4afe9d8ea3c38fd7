/*
 * Shows the benefits that pass a filter as rows of a scroll view or a table, and decides what a
 * click on a row does. Setup stores the filter, and each refresh chooses the list anew from the
 * player's data, so no copy of it can go stale here. The list coroutine calls back to fill each
 * row, and the row's click handler opens the full list, the detail or the place where the benefit
 * applies.
 */
#include "game/lobby/benefits/UIBenefitList.h"

#include "engine/base/Log.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/benefits/UIBenefit.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/userdata/ClientData.h"

void UIBenefitList::Setup(const std::string& pType, std::vector<int> pArray1, std::vector<int> pArray2,
                          int p1, int p2) {
    Setup(BenefitFilter{pType, std::move(pArray1), std::move(pArray2), p1, p2});
}

void UIBenefitList::Setup(BenefitFilter wanted) {
    filter = std::move(wanted);
    // Switching on an active object does not enable it again, so it has to refresh here. An
    // inactive one refreshes through enabled() below, which is why the filter is stored first.
    if (isActive()) ForceRefresh();
    object()->setActive(true);
}

Benefit::List UIBenefitList::GetDisplayList() const {
    return filter.Choose(ClientData::instance().benefit, uicond_showAll);
}

void UIBenefitList::ForceRefresh() {
    const auto fill = [this](int, const std::shared_ptr<Benefit>& benefit, auto* row, bool& res) {
        res = SetupBaseObject(*row->object(), benefit);
        if (!res) row->object()->setActive(false);
    };
    // If both are set, the scroll view is used and the table is left alone.
    if (scrollView) {
        scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
        CoRoutineHub::GetInstance()->start(
            scrollView->ShowList(GetDisplayList(), fill, {}, ScrollTarget::Start));
    } else if (table) {
        table->SetSort(BaseScrollView::SortByNumericNameAscending);
        CoRoutineHub::GetInstance()->start(table->ShowListWithInfo(GetDisplayList(), fill));
    }
}

bool UIBenefitList::SetupBaseObject(engine::Object& row, const std::shared_ptr<Benefit>& benefit) {
    auto* widget = row.get<UIBenefit>();
    if (!widget) {
        engine::logWarning("Didn't attach UIBenefit script. (benefit id: " + std::to_string(benefit->id) +
                           ")");
        return false;
    }
    // The handler stays empty for a click type outside 0, 1 and 10. With 5, say, the row is not
    // set up, the result is false and the caller hides the row.
    UIBenefit::Callback clicked;
    if (uicond_clickType == OpensFullList) clicked = {this, &UIBenefitList::ClickBenefitCB_OpenDetail_all};
    if (uicond_clickType == OpensDetail) clicked = ClickBenefitCB_OpenDetail;
    if (uicond_clickType == GoesThere) clicked = ClickBenefitCB_SpeedAccess;
    if (clicked) widget->Setup(benefit, clicked);
    return clicked != nullptr;
}

void UIBenefitList::ClickBenefitCB_OpenDetail_all(std::shared_ptr<Benefit>) {
    // The opened list takes over this filter but keeps its own uicond_showAll, so it can show more
    // than the strip that was clicked.
    if (auto* all = LobbyMode::instance()->OpenUIByConfig<UIBenefitList>("2_lobby_benefit"))
        all->Setup(filter);
}

void UIBenefitList::ClickBenefitCB_OpenDetail(std::shared_ptr<Benefit> benefit) {
    // A click in the detail goes on to the destination, so a row of this type needs two clicks to
    // get there.
    if (auto* detail = LobbyMode::instance()->OpenUIByConfig<UIBenefit>("2_lobby_benefitInfo"))
        detail->Setup(std::move(benefit), ClickBenefitCB_SpeedAccess);
}

void UIBenefitList::ClickBenefitCB_SpeedAccess(std::shared_ptr<Benefit> benefit) {
    const std::optional<CommandData> way = WayToBenefit(*benefit);
    if (!way) return;
    // List and detail would lie above the destination. A refusal leaves them.
    if (CommandManager::PrecheckCanExecute(*way).empty()) LobbyMode::instance()->CloseAllUI();
    // Runs after a refusal too, since Execute repeats the check and is what shows the player the
    // reason.
    CommandManager::Execute(*way);
}
