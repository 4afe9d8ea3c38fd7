#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Sprite.h"
#include "game/ui/cards/SortOptions.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UIViewAnimate.h"

// The dialog in which the player chooses the sort key, the order and the filters of a list. A
// UISortNFilterHint fills it with copies and gets them back on OK.
class UISortNFilter : public UIViewAnimate {
  public:
    using Order = SortOrder;
    using Keys = std::vector<std::string>;
    // order, sortType, filterList, isIntersection
    using Callback = engine::Handler<Order, const std::string&, const Keys&, bool>;

    engine::Ref<BaseScrollView> sortScrollView, filterScrollView;
    engine::Ref<engine::Label> sortHintLabel, filterHintLabel;
    engine::Ref<engine::Sprite> order_ascending, order_descending;
    engine::Ref<SwitchGOButton> filterTypeSwitch;  // open: any filter may match

    std::string displayType;
    Order order = Order::ASCENDING;
    std::string sortType;
    bool isIntersection = false;
    Keys sortTypeList, displayFilter;  // offered
    Keys filterList;                   // chosen
    Callback closeCB;
    bool isUpdatingSortList = false, isUpdatingFilterList = false;

    void Open() { object()->setActive(true); }
    void Close() { object()->setActive(false); }
    void Ok();
    void Cancel() { Close(); }

    void ChangeOrder();
    void TriggerFilterType();
    void SelectSortCB(const std::string& key);
    void SelectFilterCB(const std::string& key);
    void UpdateOrder();
    void UpdateFilterType();

    static Order GetOrderByInt(int input) { return input == 1 ? Order::ASCENDING : Order::DESCENDING; }

    void enabled() override;

  private:
    // One of the two lists, as it is to become.
    struct Choices {
        engine::Ref<BaseScrollView> list;
        std::string family;
        Keys offered, chosen;
        engine::Handler<const std::string&> select;
        ScrollTarget toTop;
    };

    engine::Routine<> UpdateSortList();
    engine::Routine<> UpdateFilterList();
    engine::Routine<> UpdateList(Choices choices);
    std::vector<std::string> KeepFittingRows(const Choices& choices, Keys& missing) const;
    BaseScrollViewObject* CreateRow(const Choices& choices, const std::string& key) const;
    std::string RowID(const Choices& choices, const std::string& key) const;
    void ShowHint(engine::Label* label, const std::string& keyPrefix) const;

    bool isFirtTime = true;  // the sort list is yet to scroll to its start

    FIELDS(UISortNFilter, UIViewAnimate, sortScrollView, filterScrollView, sortHintLabel, filterHintLabel,
           order_ascending, order_descending, filterTypeSwitch)
    ACTIONS(Open, Close, Ok, Cancel, ChangeOrder, TriggerFilterType)
};
