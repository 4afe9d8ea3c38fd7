/*
 * Declares the panel that ties each toggle to a section by their common index. Beside its widgets
 * it keeps only whether a toggle has been handled yet.
 */
#pragma once

#include <vector>

#include "game/ui/screens/ToggleGroup.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

class Asset;
class UITemplateCard;

// The library: one toggle for each of its sections, which are screens inside it.
class UIOpenLibraryPanel : public UIViewFlow {
  public:
    void ClickToggleCB(engine::Toggle* toggle);
    void ClickEquipmentCB(const std::vector<std::shared_ptr<Asset>>& seletingAsset);
    void UpdateTabLabel();
    int GetActiveToggleIndex() const;  // -1: none

    void created() override;
    void enabled() override;
    void Close() override;

  private:
    // With null it closes every open section.
    void CloseSectionsBut(const engine::Object* kept);

    TOGGLE_GROUP group = TOGGLE_GROUP::UI_ROOT;
    // Index 2 here belongs to index 2 of uiList, so both lists must keep the same order.
    std::vector<engine::Ref<engine::Toggle>> uiToggle;
    std::vector<engine::Ref<engine::Object>> uiList;  // the section of each
    engine::Ref<engine::Object> uiTaskPanel, equipmentPanel;
    engine::Ref<UITemplateCard> equipmentInfo;  // the chosen piece
    engine::Ref<engine::Label> achivementTabLabel, cardTabLabel, monsterTabLabel, equipmentTabLabel;
    // Cleared by the first toggle that is handled while on; until then enabled() doesn't call
    // ClickToggleCB.
    bool isFirstTime = true;

    FIELDS(UIOpenLibraryPanel, UIViewFlow, group, uiTaskPanel, equipmentPanel, equipmentInfo,
           achivementTabLabel, cardTabLabel, monsterTabLabel, equipmentTabLabel, uiToggle, uiList)
    ACTIONS(ClickToggleCB)
};
