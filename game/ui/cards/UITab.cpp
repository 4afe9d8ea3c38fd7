#include "game/ui/cards/UITab.h"

#include <algorithm>

#include "engine/widgets/Panel.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/FixedTabs.h"
#include "game/ui/cards/OrderArrows.h"

void UITab::Initialize(const std::string& type, engine::Handler<> cb, SetupCallback setupTabCB) {
    if (isInitialize) return;
    if (!isDynamicTabList) tabList.clear();
    if (const std::optional<FixedTabs> fixed = FixedTabs::Of(type)) {
        displayType = type;
        for (const std::string& key : fixed->keys)
            if (!isAmong(key, tabList)) tabList.push_back(key);
        activeTab = fixed->keys.front();
        if (fixed->order != SortOrder::NONE) order = fixed->order;
    }
    okCB = std::move(cb);
    setupTabCallback = std::move(setupTabCB);
    RefreshOrderUI();
    CoRoutineHub::GetInstance()->start(BuildRows());
}

void UITab::Initialize(const std::string& type, const Keys& keys, bool ascending, engine::Handler<> cb,
                       SetupCallback setupTabCB) {
    CheckAndSetIfTabChanged(tabList, keys);
    if (isInitialize) return;
    displayType = type;
    tabList = keys;
    order = ascending ? SortOrder::ASCENDING : SortOrder::DESCENDING;
    if (!tabList.empty()) activeTab = ascending ? tabList.front() : tabList.back();
    isDynamicTabList = true;
    Initialize(type, std::move(cb), std::move(setupTabCB));
}

void UITab::CheckAndSetIfTabChanged(const Keys& tabListOrigin, const Keys& tabListNew) {
    if (tabListOrigin != tabListNew) isInitialize = false;
}

// -- Choosing --

void UITab::SelectTabCB(const std::string& tabType) {
    if (tabType == activeTab || isBuilding) return;
    activeTab = tabType;
    CoRoutineHub::GetInstance()->start(BuildRows());
    okCB();
}

void UITab::RefreshTabSelection() {
    if (scrollView)
        for (const auto& row : scrollView->GetObjects()) Mark(row);
    if (uiTable)
        for (const auto& row : uiTable->GetAllObjects()) Mark(row);
}

void UITab::Mark(const engine::Component* listed) const {
    auto* row = listed ? listed->object()->get<UITabObject>() : nullptr;
    if (!row) return;
    row->isThis = row->key == activeTab;
    row->RefreshUI();
}

void UITab::ChangeOrder() {
    order = Flipped(order);
    RefreshOrderUI();
    okCB();
}

void UITab::RefreshOrderUI() {
    ShowOrderArrows(order_ascending, order_descending, order);
}

// -- Rows --

engine::Routine<> UITab::BuildRows() {
    if (tabList.empty()) co_return;
    needsBuild = true;
    if (std::exchange(isBuilding, true)) co_return;
    while (std::exchange(needsBuild, false)) co_await FillContainer();
    isInitialize = true;
    isBuilding = false;
}

engine::Routine<> UITab::FillContainer() {
    if (scrollView) {
        scrollView->SetSort(NumericNameOrder{.isAscending = order == SortOrder::ASCENDING});
        const auto setup = [this](int index, const std::string& key, BaseScrollViewObject* row, bool& res) {
            res = !key.empty() && SetupRow(index, key, *row->object());
        };
        co_await scrollView->ShowList(tabList, setup, {}, ScrollTarget::Start);
    } else if (uiTable) {
        uiTable->SetSort(BaseScrollView::SortByNumericNameAscending);
        const auto setup = [this](int index, const std::string& key, BaseUITableObject* row, bool&) {
            row->object()->setActive(SetupRow(index, key, *row->object()));
        };
        co_await uiTable->ShowListWithInfo(tabList, setup);
    }
    ShowOnlyWithAChoice();
}

void UITab::ShowOnlyWithAChoice() {
    engine::Ref<engine::Container> tabs;
    if (scrollView) tabs = scrollView->Grid;
    if (uiTable) tabs = uiTable->Grid;
    if (!tabs) return;
    const auto isShown = [](const engine::Object* tab) { return tab->isActive(); };
    const bool hasChoice = std::ranges::count_if(tabs->object()->children(), isShown) > 1;
    if (hasChoice == tabs->object()->isActive()) return;
    tabs->object()->setActive(hasChoice);
    for (const auto& list : below) {
        if (!list) continue;
        const float more = hasChoice ? -room : room;
        list->panel()->clipSize.y += more;
        list->panel()->clipCentre.y += more / 2;
        list->resetPosition();
    }
}

bool UITab::SetupRow(int index, const std::string& key, engine::Object& object) {
    auto* row = object.get<UITabObject>();
    if (!row) engine::logWarning("Get UITabObject failed [2] (key: " + key + ")");
    if (!row || ConfigIntData::GetConfig("uitab_state_" + row->displayType + "_" + key) == 1) return false;

    row->isThis = key == activeTab;
    row->key = key;
    row->cb = {this, &UITab::SelectTabCB};
    row->SetupUID(engine::compose(Caption::Get("2_lobby_sort_format_5+id"), index, key));
    if (object.isActive())
        row->RefreshUI();
    else
        object.setActive(true);
    setupTabCallback(row, key);
    if (auto* button = object.get<UIButton>()) {
        button->buttonID = key;
        button->RegisterID();
    }
    return true;
}
