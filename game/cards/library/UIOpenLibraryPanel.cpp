/*
 * Keeps one section of the library open, the one whose toggle is on. A toggle's place picks its
 * section from a second list; the others are closed, the content of some sections is set up, and
 * only then is the chosen one activated. Closing the panel closes the sections too, so enabled()
 * has to reopen one by calling ClickToggleCB itself, except before the first handled click.
 */
#include "game/cards/library/UIOpenLibraryPanel.h"

#include "engine/base/Text.h"
#include "engine/widgets/Toggle.h"
#include "game/cards/CardHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/Rows.h"

void UIOpenLibraryPanel::created() {
    // Without toggles there is no section to choose, so the panel closes at once.
    if (uiToggle.empty()) return Close();
    for (engine::Toggle* toggle : uiToggle)
        if (toggle) toggle->group = static_cast<int>(group);
}

// The first time, the toggle that is on announces itself.
void UIOpenLibraryPanel::enabled() {
    UIViewFlow::enabled();
    if (!isFirstTime) ClickToggleCB(ListRows::At(uiToggle, GetActiveToggleIndex()));
    UpdateTabLabel();
}

void UIOpenLibraryPanel::UpdateTabLabel() {
    OptionalWidgets::Write(achivementTabLabel, Caption::Get("2_lobby_library_tab_achivement"));
    const std::pair<engine::Label*, const char*> titles[] = {
        {cardTabLabel, "2_lobby_library_tab_card"},
        {monsterTabLabel, "2_lobby_library_tab_monster"},
        {equipmentTabLabel, "2_lobby_library_tab_equipment"}};
    for (const auto& [label, key] : titles)
        OptionalWidgets::Write(label, engine::compose(Caption::Get(key), 0, 0));
}

int UIOpenLibraryPanel::GetActiveToggleIndex() const {
    const auto on = std::ranges::find_if(
        uiToggle, [](const engine::Toggle* toggle) { return toggle && toggle->value(); });
    return on == uiToggle.end() ? -1 : static_cast<int>(on - uiToggle.begin());
}

void UIOpenLibraryPanel::ClickToggleCB(engine::Toggle* toggle) {
    if (!toggle || !toggle->value()) return;
    const auto place = std::find(uiToggle.begin(), uiToggle.end(), toggle) - uiToggle.begin();
    engine::Object* section = ListRows::At(uiList, static_cast<int>(place));
    // The kept section isn't closed, so a second click on its toggle doesn't restart it. Without a
    // section all are closed.
    CloseSectionsBut(section);
    isFirstTime = false;
    if (!section) return;
    // The panels may lie deeper inside a section, so each is tested by its place in the tree, and
    // it is filled before the section is activated.
    if (uiTaskPanel && uiTaskPanel->isBelow(section)) cardHooks.PresetAchievements(*uiTaskPanel);
    if (equipmentPanel && equipmentPanel->isBelow(section))
        cardHooks.SetupEquipmentList(*equipmentPanel, EquipmentData::GetFakeAssetList(),
                                     DisplayTypeData::EQUIP_LIBRARY,
                                     {this, &UIOpenLibraryPanel::ClickEquipmentCB});
    section->setActive(true);
}

void UIOpenLibraryPanel::CloseSectionsBut(const engine::Object* kept) {
    for (engine::Object* section : uiList) {
        if (!section || section == kept || !section->isActive()) continue;
        // Screens are closed through their own Close, which may do more than hide them:
        // UICardLibraryPanel also hides its name label.
        if (auto* screen = section->get<UIViewFlow>())
            screen->Close();
        else
            section->setActive(false);
    }
}

void UIOpenLibraryPanel::ClickEquipmentCB(const std::vector<std::shared_ptr<Asset>>& seletingAsset) {
    // An empty choice leaves the last piece shown.
    if (equipmentInfo && !seletingAsset.empty()) equipmentInfo->Setup(0, seletingAsset.front());
}

void UIOpenLibraryPanel::Close() {
    CloseSectionsBut(nullptr);
    UIViewFlow::Close();
}
