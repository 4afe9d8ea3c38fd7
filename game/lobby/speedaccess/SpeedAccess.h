#pragma once

#include <functional>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "game/lobby/speedaccess/SpeedAccessData.h"
#include "game/masterdata/MasterTable.h"
#include "game/masterdata/records/Stuff.h"

namespace engine {
class Container;
}
class BaseScrollView;
class ItemInformation;
class UIButton;
class UIStuff;
class UITimePeriod;

// Shows an item and all the ways to get it; a tap on one of them closes every screen and leads there.
class SpeedAccess : public engine::Component {
  public:
    using UseAction = engine::Handler<Row<ItemInformation>>;

    engine::Handler<> closeCB;

    // Shows the screen. Without `use` it has no button to use the item.
    void Setup(const Stuff& item, Row<ItemInformation> row = nullptr, UseAction use = {});
    void RefreshUI();
    void ClickCB(const CommandData& command);
    void UseIt();
    void CheckGachaBoxRate();
    void Close();

    void created() override;
    void enabled() override { RefreshUI(); }

  private:
    using RowObjects = std::vector<engine::Ref<engine::Object>>;

    engine::Routine<> ShowList();
    void ShowRows(const std::vector<SpeedAccessData>& rows, engine::Object* original, RowObjects& objects);
    void SetLoading(bool isLoading);
    void GachaRateAPI();

    engine::Ref<engine::Object> loadingUI, useBtn;
    engine::Ref<UIStuff> target;
    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<engine::Container> table;
    engine::Ref<engine::Object> prefab_onlyTitle, prefab_content, prefab_system;
    engine::Ref<UIButton> gachaRate;
    engine::Ref<UITimePeriod> timeHint;

    RowObjects objectList_onlyTitle, objectList_content, objectList_system;
    Stuff needed;
    Row<ItemInformation> info;
    UseAction useCB;
    bool sameAsLastOne = false;  // then the list stays where it was scrolled to
    engine::RoutineHandle listing;

    FIELDS(SpeedAccess, Component, loadingUI, target, useBtn, scrollView, table, prefab_onlyTitle,
           prefab_content, prefab_system, gachaRate, timeHint)
    ACTIONS(UseIt, CheckGachaBoxRate, Close)
};
