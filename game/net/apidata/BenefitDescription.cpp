// How a benefit without a ready text describes itself: what it applies to and what it does, in a frame.
#include "game/net/apidata/Benefit.h"

#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/things/ItemData.h"

namespace {

// The caption is the template, so the arguments must come in the order its placeholders expect.
template <class... Arguments>
std::string filled(const std::string& key, const Arguments&... arguments) {
    return engine::compose(Caption::Get(key), arguments...);
}

std::string frame(const Benefit& benefit) {
    std::string own = Caption::Get("2_lobby_benefit_combine_" + benefit.condition + "_" + benefit.paramType);
    // A caption wrapped in double quotes is taken as the sign of a missing key; the default frame
    // then steps in.
    bool isMissing = own.starts_with('"') && own.ends_with('"');
    return isMissing ? Caption::Get("2_lobby_benefit_combine_default") : own;
}

// The first setting that is filled decides: the category, then the list of areas, then param1 with
// param2. An area or quest that the tables don't know gives an empty text.
std::string battlesCovered(const Benefit& benefit) {
    constexpr auto allBattles = "2_lobby_benefit_info_battle_p1-1";
    if (benefit.category != 0) {
        std::string tab =
            benefit.filter < 0 ? allBattles : "2_lobby_quest_tab_" + std::to_string(benefit.filter);
        return filled("2_lobby_benefit_info_battle_cf",
                      Caption::Get("ui_area_category_" + std::to_string(benefit.category)),
                      Caption::Get(tab));
    }
    // However long the list is, the text names its first area alone.
    if (!benefit.paramArray1.empty()) {
        Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(benefit.paramArray1.front());
        return area ? filled("2_lobby_benefit_info_battle_pA1", area->GetName()) : "";
    }
    if (benefit.param1 < 1) return Caption::Get(allBattles);
    // A list of quests isn't spelled out; the text then stops at the area.
    if (!benefit.paramArray2.empty() || benefit.param2 == -1)
        return filled("2_lobby_benefit_info_battle_p1", BattleAreaData::GetAreaName(benefit.param1));

    Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(benefit.param1);
    // The quest is looked up only if its area was found, so a quest that isn't null means that
    // area isn't null either.
    auto quest = area ? BattleMapData::GetDataInfo(benefit.param1, benefit.param2) : nullptr;
    return quest ? filled("2_lobby_benefit_info_battle_p1p2", area->GetName(), quest->GetName()) : "";
}

std::string lowerCost(const Benefit& benefit) {
    if (benefit.rate < 1) return filled("2_lobby_benefit_info_point_cost_rate_<", benefit.rate * 10);
    // The key already stands for the minus, so the number goes in without its sign: -5 is passed
    // as 5.
    if (benefit.value < 0) return filled("2_lobby_benefit_info_point_cost_value_-", -benefit.value);
    return Caption::Get("2_lobby_benefit_info_point_cost_invalid");
}

std::string itemNames(const std::vector<int>& ids) {
    // An empty list sets no limit on the items, so it must read as all of them, not as nothing.
    if (ids.empty()) return "全";
    std::vector<std::string> names;
    // Ids without a row in the item table drop out of the text; if none is known, the result is
    // empty.
    for (int id : ids)
        if (Row<ItemInformation> item = ItemData::GetDataInfo(id)) names.push_back(item->GetName());
    return engine::join(names, "、");
}

std::string gain(const Benefit& benefit) {
    // The condition picks the family of captions: "times" with a rate of 2 uses
    // "2_lobby_benefit_info_times_>".
    std::string key = "2_lobby_benefit_info_" + benefit.condition;
    std::string items = benefit.condition == "item_gain" ? itemNames(benefit.paramArray3) : "";
    // The rate goes before the value: with rate 1.5 and value 2, only 1.5 is shown.
    if (benefit.rate > 1) return filled(key + "_>", benefit.rate, items);
    if (benefit.value < 1) return Caption::Get(key + "_invalid");
    // Here the value counts in hundredths, so 250 is shown as 2.5; the cast keeps the fraction
    // that a division of integers would cut off.
    if (benefit.condition == "probability")
        return filled(key + "_+", static_cast<float>(benefit.value) / 100);
    return filled(key + "_+", benefit.value, items);
}

}  // namespace

std::string Benefit::GetInfo() const {
    // A ready text that comes out empty counts as none, and the composed one takes over.
    std::string ready = info.empty() ? "" : LanguageLoader::GetCaption(info);
    if (!ready.empty()) return ready;
    return engine::compose(frame(*this), paramType == "battle" ? battlesCovered(*this) : "",
                           condition == "point_cost" ? lowerCost(*this) : gain(*this));
}
