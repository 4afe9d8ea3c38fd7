#include "game/ui/cards/UISortNFilterHint.h"

#include "game/foundation/ClientConfig.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OrderArrows.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/ui/screens/UIViewFlow.h"

using namespace OptionalWidgets;

namespace {

const std::string COMBINED_DIALOG = "2_lobby_sortNFilter";

// The configured dialog, still hidden; where there is none, the combined one.
UISortNFilter* GetSortNFilterUI(const std::string& configKey) {
    const std::string bundle = ConfigStringData::GetConfig(configKey + "_uiBundle");
    const std::string asset = ConfigStringData::GetConfig(configKey + "_uiAsset");
    if (!bundle.empty() && !asset.empty())
        if (engine::Object* screen = uiHooks.lobby.OpenUI(bundle, asset, false, false))
            return screen->get<UISortNFilter>();
    return configKey == COMBINED_DIALOG ? nullptr : GetSortNFilterUI(COMBINED_DIALOG);
}

}  // namespace

void UISortNFilterHint::Initialize(const std::string& type, Callback cb) {
    okCB = std::move(cb);
    if (!isInitialize || type != displayType) {
        displayType = type;
        BuildState();
    }
    UpdateUI();
    isInitialize = true;
}

void UISortNFilterHint::BuildState() {
    SortOptions options = SortOptions::Of(displayType);
    sortList = std::move(options.sortKeys);
    displayFilter = std::move(options.filters);
    filterList.clear();

    _save_config_key = SortOptions::SettingsKey(displayType);
    isIntersection = ClientConfig::Get<bool>(_save_config_key);
    sortType = ClientConfig::Get<std::string>(_save_config_key);
    if (sortType.empty() && !sortList.empty()) sortType = sortList.front();
    if (const int save_order = ClientConfig::Get<int>(_save_config_key); save_order >= 1)
        order = UISortNFilter::GetOrderByInt(save_order);
    else if (options.order != Order::NONE)
        order = options.order;
}

void UISortNFilterHint::UpdateUI() {
    ShowOrderArrows(order_ascending, order_descending, order);
    Write(sortLabel, Caption::Get("2_lobby_sort_" + sortType));
    Write(filterLabel, Caption::Get(filterList.empty() ? "2_lobby_filter_0" : "2_lobby_filter_1"));
    Show(filtering, !filterList.empty());
    Show(openUiBtn_filter, !displayFilter.empty());
    Show(openUiBtn, !sortList.empty());
}

void UISortNFilterHint::ForceSwitchStatus(bool ready) {
    for (UIButton* button : {openUiBtn.get(), openUiBtn_filter.get()})
        if (button) button->SetStateCustom(ready);
    if (orderBtn) orderBtn->setUsable(ready);
    for (engine::Sprite* arrow : {order_ascending.get(), order_descending.get()})
        if (arrow) arrow->setColour(ready ? order_normalColor : order_disableColor);
}

void UISortNFilterHint::OnClick() {
    OpenDialog(GetSortNFilterUI(COMBINED_DIALOG));
}

void UISortNFilterHint::OpenSort() {
    OpenDialog(GetSortNFilterUI("2_lobby_sort"));
}

void UISortNFilterHint::OpenFilter() {
    OpenDialog(GetSortNFilterUI("2_lobby_filter"));
}

void UISortNFilterHint::OpenDialog(UISortNFilter* dialog) {
    if (!dialog)
        return UIPopUp_::Open(Caption::Get("2_lobby_sfo_error_title"), Caption::Get("2_lobby_sfo_error_msg"),
                              [] {});
    UIViewFlow::PutUIToTheTop(dialog->object());
    dialog->displayType = displayType;
    dialog->order = order;
    dialog->sortType = sortType;
    dialog->isIntersection = isIntersection;
    dialog->sortTypeList = sortList;
    dialog->filterList = filterList;
    dialog->displayFilter = displayFilter;
    dialog->closeCB = {this, &UISortNFilterHint::SortNFilterCB};
    dialog->Open();
}

void UISortNFilterHint::ChangeOrderDirectly() {
    SortNFilterCB(Flipped(order), sortType, filterList, isIntersection);
}

void UISortNFilterHint::SortNFilterCB(Order newOrder, const std::string& newSortType, const Keys& newFilters,
                                      bool newIsIntersection) {
    if (newSortType != sortType) ClientConfig::Set(_save_config_key, newSortType);
    if (newOrder != order) ClientConfig::Set(_save_config_key, static_cast<int>(newOrder));
    if (newIsIntersection != isIntersection) ClientConfig::Set(_save_config_key, newIsIntersection);
    order = newOrder;
    sortType = newSortType;
    filterList = newFilters;
    isIntersection = newIsIntersection;
    UpdateUI();
    okCB();
}
