/*
 * Declares the row of the preset list that shows one preset and lets the player pick, rename or
 * empty it. What a pick or a request for the status means is left to the two handlers given to
 * Setup. SetPresetAPI is static so that another screen can store a preset in the same way.
 */
#pragma once

#include <memory>

#include "engine/base/Handler.h"
#include "engine/widgets/Label.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/net/apidata/Preset.h"
#include "game/ui/lists/BaseScrollViewObject.h"

class BaseUITable;
class UIButton;

// One preset: its name, its pieces by slot and their power.
class UIPresetCard : public BaseScrollViewObject {
  public:
    using Selected = engine::Handler<const Preset&>;
    using StatusAsked = engine::Handler<const AbilityStatus::ForInt&>;

    void Setup(int presetId, Selected selectCallback, StatusAsked showStatusCallback);

    // Hands over a copy, so the handler's argument stays intact even if this row is set up anew
    // meanwhile.
    void SelectThis() { selectCallback(Preset(presetData)); }
    void ShowStatus() { showStatusCallback(ability); }
    void EditName();
    void ClearAll();

    // Only the server's answer changes the stored preset.
    static void SetPresetAPI(engine::Component* screen, const Preset& changed, engine::Handler<> stored);

  private:
    void _Setup(int presetId);
    void Store(const Preset& changed);
    void RefreshContent();
    void ShowPlaceholder(int slot, bool isShown);

    engine::Ref<engine::Label> presetName, equipBP;
    engine::Ref<BaseUITable> equipList;
    engine::Ref<engine::Object> emptyEquipObject;
    engine::Ref<UIButton> btn_clearAll, btn_selectThis, btn_showStatus;
    // Filled on demand by ShowPlaceholder and then reused; the index is the slot.
    std::vector<engine::Ref<engine::Object>> emptyEquip;  // by slot

    Selected selectCallback;
    StatusAsked showStatusCallback;
    // A copy of the preset in ClientData, replaced as a whole by _Setup.
    Preset presetData;
    // Computed by RefreshContent, so ShowStatus has something to show only after Setup.
    AbilityStatus::ForInt ability;

    FIELDS(UIPresetCard, BaseScrollViewObject, presetName, equipList, emptyEquipObject, equipBP, btn_clearAll,
           btn_selectThis, btn_showStatus)
    ACTIONS(SelectThis, ShowStatus, EditName, ClearAll)
};
