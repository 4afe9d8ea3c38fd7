#pragma once

#include <string>
#include <vector>

#include "game/masterdata/CheckMatch.h"
#include "game/ui/cards/UISortNFilter.h"
#include "game/ui/screens/UIButton.h"

// The sort bar of a list screen. It holds what the player has chosen for one display type, keeps all but the
// filters in the settings, and opens the dialog. It sorts nothing: after each change the screen is called
// back and fills its list again.
class UISortNFilterHint : public engine::Component {
  public:
    using Order = UISortNFilter::Order;
    using Keys = UISortNFilter::Keys;
    using Callback = engine::Handler<>;
    using GetCheckValueFunc = FilterValue;

    engine::Ref<engine::Sprite> order_ascending, order_descending;
    glm::vec4 order_normalColor{1, 1, 1, 1}, order_disableColor{0.5f, 0.5f, 0.5f, 1};
    engine::Ref<engine::Label> sortLabel, filterLabel;
    engine::Ref<engine::Object> filtering;  // shown while a filter is chosen
    engine::Ref<UIButton> orderBtn, openUiBtn_filter, openUiBtn;

    bool isInitialize = false;
    std::string displayType;
    Keys sortList, displayFilter;  // offered
    std::string sortType;
    Order order = Order::ASCENDING;
    Keys filterList;              // chosen
    bool isIntersection = false;  // all of them must match, not just one
    Callback okCB;

    // With the display type that it has already, all that was chosen stays.
    void Initialize(const std::string& displayType, Callback cb);
    void UpdateUI();
    void ForceSwitchStatus(bool ready);

    Order GetOrder() const { return order; }
    const std::string& GetDisplayType() const { return displayType; }
    const std::string& GetSortType() const { return sortType; }
    const Keys& GetFilterList() const { return filterList; }
    NumericNameOrder RowOrder() const { return {.isAscending = order == Order::ASCENDING}; }  // for SetSort

    void OnClick();  // the dialog for both
    void OpenSort();
    void OpenFilter();
    void ChangeOrderDirectly();
    void SortNFilterCB(Order order, const std::string& sortType, const Keys& filterList, bool isIntersection);

    static bool CheckMatch(const FilterMatchList& matchList, const GetCheckValueFunc& GetCheckValue,
                           bool isIntersection) {
        return ::CheckMatch(matchList, GetCheckValue, isIntersection);
    }

  private:
    void BuildState();
    void OpenDialog(UISortNFilter* dialog);

    std::string _save_config_key;

    FIELDS(UISortNFilterHint, engine::Component, order_ascending, order_descending, order_normalColor,
           order_disableColor, sortLabel, filterLabel, filtering, orderBtn, openUiBtn_filter, openUiBtn)
    ACTIONS(OnClick, OpenSort, OpenFilter, ChangeOrderDirectly)
};
