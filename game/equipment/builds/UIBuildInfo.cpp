/*
 * Shows a prefix and a suffix build as one entry, where either may be missing. Both setups store
 * the rows, the count and the key, then call RefreshUI, which draws from those fields alone. Buffs
 * and extra stats are merged over the two builds, and each part adds its share to
 * buildAbilityCounter.
 */
#include "game/equipment/builds/UIBuildInfo.h"

#include "engine/base/Text.h"
#include "game/equipment/builds/ExtraAbilityRows.h"
#include "game/equipment/builds/UIBuffInfoList.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseUITable.h"

using OptionalWidgets::Show;
using OptionalWidgets::Write;

void UIBuildInfo::Setup_byID(int buildID, int buildID_suffix, int state, const std::string& key) {
    Setup_byInfo(BuildData::GetDataInfo(buildID), BuildData::GetDataInfo(buildID_suffix), state, key);
}

void UIBuildInfo::Setup_byInfo(Row<BuildInformation> info, Row<BuildInformation> info_suffix, int state,
                               const std::string& key) {
    buildInfo_prefix = std::move(info);
    buildInfo_suffix = std::move(info_suffix);
    buildState = state;
    hashKey = key;
    RefreshUI();
}

// Leaves out the missing ones, so callers can loop without null checks; an empty result means
// there is no build at all.
Rows<BuildInformation> UIBuildInfo::Builds() const {
    Rows<BuildInformation> builds{buildInfo_prefix, buildInfo_suffix};
    std::erase(builds, nullptr);
    return builds;
}

// One of the two is enough: with condition numbers 2 and 4, a state of 3 counts as reached.
bool UIBuildInfo::IsReached() const {
    return std::ranges::any_of(Builds(),
                               [&](const auto& build) { return buildState >= build->conditionNumber; });
}

void UIBuildInfo::RestUI() {
    buildAbilityCounter = 0;
    Write(buildName, Caption::Get("x_none"));
    Show(build_none, true);
    Show(build_have, false);
    if (uiBuffList) uiBuffList->Setup_byIDs({});
    ExtraAbilityRows::Show(extraInfo_uiTable, {});
}

void UIBuildInfo::RefreshUI() {
    if (Builds().empty()) return RestUI();
    // Reset first, because ShowBuffs and ShowExtraAbilities add to it and repeated refreshes would
    // pile up.
    buildAbilityCounter = 0;
    Write(buildName, Name());
    Show(build_none, false);
    Show(build_have, true);
    ShowBuffs();
    if (extraInfo_uiTable) ShowExtraAbilities();

    int needed = 0;
    for (const auto& build : Builds()) needed += build->conditionNumber;
    Write(stateHint, std::to_string(buildState));
    Write(matchNumber, std::to_string(needed));
    if (conditionHint)
        conditionHint->setText(engine::compose(Caption::Get("2_lobby_equip_build_affectHint"), needed));
    Show(reachHint, IsReached());
}

std::string UIBuildInfo::Name() const {
    // With ONE_PIECE nothing is counted, so the build is named as active.
    const bool isActive = buildState == ONE_PIECE || IsReached();
    const std::string line = !isSimpleUI ? "{0}"
                                         : Caption::Get(isActive ? "2_lobby_character_build_active"
                                                                 : "2_lobby_character_build_inactive");
    std::vector<std::string> names;
    for (const auto& build : Builds())
        names.push_back(engine::compose(line, build->GetName(), buildState, build->conditionNumber));
    return engine::join(names, " ");
}

void UIBuildInfo::ShowBuffs() {
    buffInfos.clear();
    std::vector<std::string> names;
    // Ids without a row are skipped, so buffInfos holds no null and its size is the number of
    // buffs shown.
    for (const int id : MergeBuffIDs())
        if (Row<BuffInformation> buff = BuffData::GetDataInfo(id))
            names.push_back(buffInfos.emplace_back(buff)->GetName());
    Write(buffList, engine::join(names, Caption::Get("ability_link_symbol")));
    if (uiBuffList) uiBuffList->Setup_byInfos(buffInfos);
    buildAbilityCounter += static_cast<int>(buffInfos.size());
}

void UIBuildInfo::ShowExtraAbilities() {
    AbilityStatus::ForDouble total;
    // Summed before display, so a stat that both builds give makes one row. The rolled values
    // depend on hashKey.
    for (const auto& build : Builds()) AbilityStatus::MergeAbility(total, build->GetStatus_base(hashKey));
    ExtraAbilityRows::Show(extraInfo_uiTable, total);
    buildAbilityCounter += static_cast<int>(AbilityStatus::ParseToDictionary(total).size());
}

std::vector<int> UIBuildInfo::MergeBuffIDs() const {
    std::vector<int> ids = buildInfo_prefix ? buildInfo_prefix->buffID : std::vector<int>();
    if (!buildInfo_suffix) return ids;
    // Prefix {3, 5} and suffix {5, 8} give {3, 5, 8}: a shared buff is listed once, in the
    // prefix's order.
    for (const int id : buildInfo_suffix->buffID)
        if (!isAmong(id, ids)) ids.push_back(id);
    return ids;
}

void UIBuildInfo::ShowDetail() {
    // When a refresh finds no build, buffInfos still holds the earlier list; this test keeps it
    // from being opened.
    if (buildInfo_prefix) UIBuffInfoList::OpenList(buffInfos);
}
