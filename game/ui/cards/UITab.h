#pragma once

#include <string>
#include <vector>

#include "game/ui/cards/SortOptions.h"
#include "game/ui/cards/UITabObject.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"

// The tab bar of a screen: one row for each key, the active key, and an order. The screen is called back
// when the player changes either. One tab alone isn't shown.
class UITab : public engine::Component {
  public:
    using Keys = std::vector<std::string>;
    using SetupCallback = engine::Handler<UITabObject*, const std::string&>;  // decorates a row

    engine::Ref<engine::Sprite> order_ascending, order_descending;
    engine::Ref<BaseScrollView> scrollView;  // or else the table
    engine::Ref<BaseUITable> uiTable;
    std::vector<engine::Ref<engine::ScrollView>> below;  // lists that get the room of a bar with one tab
    float room = 0;

    bool isInitialize = false;      // the rows are built
    bool isDynamicTabList = false;  // the keys are the screen's
    engine::Handler<> okCB;
    SetupCallback setupTabCallback;
    std::string displayType;
    Keys tabList;
    std::string activeTab;  // need not be one of the list
    SortOrder order = SortOrder::ASCENDING;

    // With the tabs of the display type (see FixedTabs.h); nothing once the rows are built.
    void Initialize(const std::string& displayType, engine::Handler<> cb, SetupCallback setupTabCB = {});
    // With the screen's own, unless they are those that it shows. A descending bar starts on the last.
    void Initialize(const std::string& displayType, const Keys& tabList, bool ascending, engine::Handler<> cb,
                    SetupCallback setupTabCB = {});
    bool IsInitializeFinished() const { return isInitialize; }
    void SetForceInitialize() { isInitialize = false; }
    void CheckAndSetIfTabChanged(const Keys& tabListOrigin, const Keys& tabListNew);

    void SelectTabCB(const std::string& tabType);
    void RefreshTabSelection();  // after the screen has set `activeTab`
    void ChangeOrder();
    void RefreshOrderUI();

  private:
    engine::Routine<> BuildRows();
    engine::Routine<> FillContainer();
    void ShowOnlyWithAChoice();
    bool SetupRow(int index, const std::string& key, engine::Object& object);
    void Mark(const engine::Component* listed) const;

    bool isBuilding = false;
    bool needsBuild = false;  // asked for since the running one began

    FIELDS(UITab, engine::Component, order_ascending, order_descending, scrollView, uiTable, below, room,
           isDynamicTabList, displayType, tabList, activeTab, order)
    ACTIONS(ChangeOrder, SelectTabCB)
};
