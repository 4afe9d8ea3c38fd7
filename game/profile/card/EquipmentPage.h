/*
 * Declares the page that shows a card's slots and changes what they hold. Its owner awaits Show to
 * fill both lists and may then call ScrollToStart; the three public equip methods are also
 * registered as actions. The page keeps references to the shown card and its stats, so both must
 * outlive it.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/Routine.h"
#include "game/net/ServerAPI.h"

namespace engine {
class Container;
class Object;
}  // namespace engine

class Asset;
class BaseScrollView;
class BaseScrollViewObject;
class ShownCard;
class StatsPage;
class UIBuildInfoList;
class UIEquipmentInfo;
class UITemplateCard;

// The profile's page of slots: equipment in one list, runes in the other. Refining is the rows' own business.
class EquipmentPage : public engine::Referable {
  public:
    EquipmentPage(ShownCard& shown, StatsPage& stats) : shown(shown), stats(stats) {}

    // A coroutine: the build list is set up only after both slot lists have been filled, so await
    // it before relying on the page.
    engine::Routine<> Show();
    void ScrollToStart();

    void UnbindAllEquip();
    void EquipSaveToPreset();
    void EquipChangeFromPreset();

  private:
    template <class T>
    using Ref = engine::Ref<T>;

    engine::Routine<> UpdateEquipList_isntEquip();
    engine::Routine<> UpdateEquip2List();
    // Yields indices into the card's equipmentType, not types.
    std::vector<int> SlotsOfKind(bool isntEquipment) const;
    std::shared_ptr<Asset> PieceIn(int slot) const;
    UIEquipmentInfo* SetupSlotRow(BaseScrollViewObject* row, int place, int slot);
    // place orders the row within its list; slot is the index on the card and decides which piece
    // is shown.
    void SetupSlot(UIEquipmentInfo& widget, int place, int slot);
    void ShowSlotCopies(const std::vector<int>& slots);
    void RefineEquipCB(std::shared_ptr<Asset> equip, int slot);
    void OpenAssetDetail(UITemplateCard* widget, std::shared_ptr<Asset> asset);

    void ChangeEquipCB(std::shared_ptr<Asset> equip, int slot);
    // An empty id takes off whatever the slot holds.
    void SelectEquipCB(int slot, const std::string& id);
    ServerAPI::callback_sro ChangeEquipAPICB();

    ShownCard& shown;
    StatsPage& stats;  // change with each refining

    // Collected by the rows while Show runs and cleared at its start.
    std::vector<int> buildIDs;
    std::vector<Ref<UIEquipmentInfo>> equips;  // the runes' copies

    // Lists of runes and of equipment
    Ref<BaseScrollView> equipScrollView, equip2ScrollView;
    std::vector<Ref<engine::Object>> equip2overwriteTranform;  // a parent for each row
    Ref<engine::Object> hint_isntEquipment_canEquip, hint_isntEquipment_canUpgrade, hint_equipment_canEquip,
        hint_equipment_canUpgrade;
    // Small copies of the runes
    Ref<engine::Container> equpGrid;
    // The template that is cloned for each rune; without a UIEquipmentInfo on it no copies are
    // made.
    Ref<engine::Object> equipGO;
    Ref<UIBuildInfoList> simpleBuildList;

    FIELDS(EquipmentPage, void, equipScrollView, equip2ScrollView, equip2overwriteTranform,
           hint_isntEquipment_canEquip, hint_isntEquipment_canUpgrade, hint_equipment_canEquip,
           hint_equipment_canUpgrade, equpGrid, equipGO, simpleBuildList)
    ACTIONS(UnbindAllEquip, EquipSaveToPreset, EquipChangeFromPreset)
};
