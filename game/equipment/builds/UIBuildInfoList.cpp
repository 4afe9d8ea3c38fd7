/*
 * Lists builds in a scroll view, one UIBuildInfo to a row, with the number of worn pieces that
 * bear each. Setup keeps its input, which ShowDetail later hands to OpenList for the window.
 */
#include "game/equipment/builds/UIBuildInfoList.h"

#include "engine/base/Text.h"
#include "game/cards/ScreenOfKey.h"
#include "game/equipment/CloseScreen.h"
#include "game/equipment/builds/UIBuildInfo.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/ui/lists/BaseScrollView.h"

void UIBuildInfoList::OpenList(const std::vector<int>& builds, const Rows<BuildInformation>& infos) {
    if (builds.empty()) return;
    if (auto* list = ScreenOfKey<UIBuildInfoList>("ui_buildList", true)) list->Setup(builds, infos);
}

void UIBuildInfoList::Setup(const std::vector<int>& worn, const Rows<BuildInformation>& rows) {
    // Stored before the check for a scroll view, so ShowDetail has its data even where no list can
    // be drawn.
    builds = worn;
    infos = rows.empty() ? BuildData::GetDataInfos(builds) : rows;
    if (!scrollView) return;
    // The callback holds its own copy of the ids, since the coroutine may outlive this call.
    const auto setup = [worn = builds](int index, const Row<BuildInformation>& build,
                                       BaseScrollViewObject* row, bool& res) {
        auto* widget = row->object()->get<UIBuildInfo>();
        if (!(res = widget != nullptr)) return;
        // Worn ids {7, 7, 9} give build 7 a state of 2 and build 9 a state of 1.
        widget->Setup_byInfo(build, nullptr, static_cast<int>(std::ranges::count(worn, build->id)), "");
        row->SetupUID(engine::compose("{0:000000}_{1}", index, build->id));
    };
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->start(scrollView->ShowList(infos, setup, {}, ScrollTarget::Start));
}

void UIBuildInfoList::Close() {
    CloseScreen(*object());
}
