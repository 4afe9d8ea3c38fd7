/*
 * Fills a table with buffs, either in place or in a window that OpenList fetches by key. Ids are
 * first turned into rows, so both setups end in Setup_byInfos.
 */
#include "game/equipment/builds/UIBuffInfoList.h"

#include "engine/base/Text.h"
#include "game/battle/client/status/BattleBuff.h"
#include "game/cards/ScreenOfKey.h"
#include "game/equipment/CloseScreen.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"

void UIBuffInfoList::OpenList(Rows<BuffInformation> infos) {
    if (auto* list = ScreenOfKey<UIBuffInfoList>("ui_buffList", true)) list->Setup_byInfos(std::move(infos));
}

void UIBuffInfoList::Setup_byIDs(const std::vector<int>& buffs) {
    Setup_byInfos(BuffData::GetDataInfos(buffs));
}

void UIBuffInfoList::Setup_byInfos(Rows<BuffInformation> infos) {
    if (!uitable) return;
    uitable->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->start(uitable->ShowListWithInfo(
        std::move(infos), [](int index, const Row<BuffInformation>& info, BaseUITableObject* row, bool& res) {
            auto* buff = row->object()->get<BattleBuff>();
            if (!(res = buff != nullptr)) return;
            buff->Setup(info, nullptr);
            // The padded index keeps the given order and tells repeated buffs apart: index 3 with
            // id 120 gives "000003_120". The id is read here, so the list must hold no null rows.
            row->SetupUID(engine::compose("{0:000000}_{1}", index, info->id));
        }));
}

void UIBuffInfoList::Close() {
    CloseScreen(*object());
}
