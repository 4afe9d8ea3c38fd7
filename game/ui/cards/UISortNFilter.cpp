#include "game/ui/cards/UISortNFilter.h"

#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OrderArrows.h"
#include "game/ui/cards/UISortNFilterObject.h"

void UISortNFilter::enabled() {
    UIViewAnimate::enabled();
    if (!closeCB) return Close();
    isFirtTime = true;
    UpdateFilterType();
    UpdateOrder();
    CoRoutineHub::GetInstance()->start(UpdateSortList());
    CoRoutineHub::GetInstance()->start(UpdateFilterList());
}

void UISortNFilter::Ok() {
    closeCB(order, sortType, filterList, isIntersection);
    Close();
}

// -- Choosing --

void UISortNFilter::ChangeOrder() {
    order = Flipped(order);
    UpdateOrder();
}

void UISortNFilter::TriggerFilterType() {
    isIntersection = !isIntersection;
    UpdateFilterType();
}

void UISortNFilter::SelectSortCB(const std::string& key) {
    sortType = key;
    CoRoutineHub::GetInstance()->start(UpdateSortList());
}

void UISortNFilter::SelectFilterCB(const std::string& key) {
    if (std::erase(filterList, key) == 0) filterList.push_back(key);
    CoRoutineHub::GetInstance()->start(UpdateFilterList());
}

void UISortNFilter::UpdateOrder() {
    ShowOrderArrows(order_ascending, order_descending, order);
}

void UISortNFilter::UpdateFilterType() {
    if (filterTypeSwitch) filterTypeSwitch->SetStatus(!isIntersection);
}

// -- The two lists --

engine::Routine<> UISortNFilter::UpdateSortList() {
    if (!sortScrollView || sortTypeList.empty() || std::exchange(isUpdatingSortList, true)) co_return;
    ShowHint(sortHintLabel, "2_lobby_sort_hint_");
    // What is chosen meanwhile starts no second update, so this one goes on until it has caught up.
    for (std::optional<std::string> shown; shown != sortType; isFirtTime = false) {
        shown = sortType;
        co_await UpdateList({.list = sortScrollView,
                             .family = "sort",
                             .offered = sortTypeList,
                             .chosen = {sortType},
                             .select = {this, &UISortNFilter::SelectSortCB},
                             .toTop = isFirtTime ? ScrollTarget::Start : ScrollTarget::Stay});
    }
    isUpdatingSortList = false;
}

engine::Routine<> UISortNFilter::UpdateFilterList() {
    if (!filterScrollView || isUpdatingFilterList) co_return;
    ShowHint(filterHintLabel, "2_lobby_filter_hint_");
    if (displayFilter.empty()) co_return filterScrollView->Clear();
    isUpdatingFilterList = true;
    for (std::optional<Keys> shown; shown != filterList;) {
        shown = filterList;
        co_await UpdateList({.list = filterScrollView,
                             .family = "filter",
                             .offered = displayFilter,
                             .chosen = filterList,
                             .select = {this, &UISortNFilter::SelectFilterCB},
                             .toTop = ScrollTarget::Start});
    }
    isUpdatingFilterList = false;
}

engine::Routine<> UISortNFilter::UpdateList(Choices choices) {
    choices.list->SetSort(BaseScrollView::SortByNumericNameAscending);
    Keys missing = choices.offered;
    const std::vector<std::string> unfitting = KeepFittingRows(choices, missing);
    co_await engine::nextFrame();

    BaseScrollView::RowList newRows;
    for (const std::string& key : missing)
        if (BaseScrollViewObject* row = CreateRow(choices, key)) newRows.emplace_back(row);
    choices.list->RemoveList(unfitting);
    co_await engine::nextFrame();

    choices.list->MergeUpdate(newRows, choices.toTop);
    co_await engine::nextFrame();
}

// Marks the rows that stay and strikes their keys from `missing`. Gives the ids of all others.
std::vector<std::string> UISortNFilter::KeepFittingRows(const Choices& choices, Keys& missing) const {
    std::vector<std::string> unfitting;
    for (BaseScrollViewObject* listed : choices.list->GetObjects()) {
        if (!listed) continue;
        auto* row = listed->object()->get<UISortNFilterObject>();
        if (!row) engine::logWarning("Didn't attach UISortNFilterObject.");
        if (!row || !isAmong(row->key, choices.offered) || row->uid != RowID(choices, row->key)) {
            unfitting.push_back(listed->uid);
            continue;
        }
        std::erase(missing, row->key);
        const bool isChosen = isAmong(row->key, choices.chosen);
        if (std::exchange(row->isThis, isChosen) != isChosen) row->RefreshUI();
    }
    return unfitting;
}

BaseScrollViewObject* UISortNFilter::CreateRow(const Choices& choices, const std::string& key) const {
    BaseScrollViewObject* created = choices.list->CreateObject();
    if (!created) {
        engine::logWarning("UIDisplayMethod's scroll view create object failed. (key: " + key + ")");
        return nullptr;
    }
    auto* row = created->object()->get<UISortNFilterObject>();
    if (!row) {
        engine::logWarning("Get UIDisplayMethodObject failed [2] (key: " + key + ")");
        created->object()->destroy();
        return nullptr;
    }
    row->isThis = isAmong(key, choices.chosen);
    row->displayType = choices.family;
    row->key = key;
    row->cb = choices.select;
    row->SetupUID(RowID(choices, key));
    return row;
}

std::string UISortNFilter::RowID(const Choices& choices, const std::string& key) const {
    const auto position = static_cast<int>(std::ranges::find(choices.offered, key) - choices.offered.begin());
    return engine::compose("{0}_{1:000}", displayType, position);
}

void UISortNFilter::ShowHint(engine::Label* label, const std::string& keyPrefix) const {
    if (!label) return;
    const std::string key = keyPrefix + displayType;
    const std::string hint = Caption::Get(key);
    label->setText(hint == Caption::GetEmptyCaption(key) ? "" : hint);
}
