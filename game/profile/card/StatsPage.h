/*
 * Declares a page that works on a card it doesn't own: its ShownCard comes in through the
 * constructor, while its widgets are listed in FIELDS and the methods for its buttons in ACTIONS.
 */
#pragma once

#include <string>

#include "engine/base/Fields.h"
#include "game/cards/tiles/TagLabels.h"
#include "game/foundation/ProjectConfig.h"

class DataSource;
class NumAnimation;
class ShownCard;
class SwitchGOButton;

// A card's stats, resistances and tags, and the bubble that explains the one that is tapped.
class StatsPage {
  public:
    explicit StatsPage(const ShownCard& shown) : shown(shown) {}

    void Show();
    void UpdateAbilityUI();
    void CloseInfo();

    void SwitchEquipAbilityUI();
    void WatchInfo(engine::Object* go);
    void WatchPSkillInfo();

  private:
    template <class T>
    using Ref = engine::Ref<T>;

    // A reference, not a copy: the ShownCard must outlive this page, and a page can't be pointed
    // at another one later.
    const ShownCard& shown;
    // Starts from the same project default that CardPreview::StatsAsJson uses to decide whether
    // runes count. It isn't in FIELDS, unlike ability_extra_invisibleZero.
    bool isShowIsntEquipAbility = ProjectConfig::DEFAULT_PROFILE_SHOW_ISNTEQUIP_ABILITY;
    TagLabels::Explanations infoList;
    TagLabels::Labels tagList;

    Ref<NumAnimation> BPNum;
    Ref<DataSource> ability_total, ability_base, ability_extra, resistance;
    bool ability_extra_invisibleZero = true;
    Ref<SwitchGOButton> switchEquipAbility;
    Ref<engine::Container> tagTable;
    Ref<engine::Object> tagPrefab;
    Ref<SwitchGOButton> infoBtn;  // the bubble
    Ref<engine::Label> infoLabel;

    FIELDS(StatsPage, void, BPNum, ability_total, ability_base, ability_extra, resistance,
           ability_extra_invisibleZero, switchEquipAbility, tagTable, tagPrefab, infoBtn, infoLabel)
    ACTIONS(SwitchEquipAbilityUI, WatchInfo, WatchPSkillInfo)
};
