/*
 * Writes one entry of a VIP level as two captions picked by its type number: the condition, and
 * the content with the granted value put in. WhatIsGranted takes that value from the first
 * parameter that is set.
 */
#include "game/lobby/benefits/VIPConditionObject.h"

#include "engine/base/Text.h"
#include "game/masterdata/config/VIPCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/ItemData.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

std::string NameOfGrantedItem(int id) {
    const auto item = ItemData::GetDataInfo(id);
    return item ? item->GetName() : Caption::Get("x_none");
}

// A parameter of -1 is not set. With param1 -1 and param2 20 the result is 20; with both -1 and
// three ids in param3 it is 3, or the three item names joined for LoginBonusExtraContent.
engine::Value WhatIsGranted(const VIPCurveInformation& info) {
    const auto type = static_cast<VIPCurveData::TYPE>(info.type);
    if (info.param1 != -1 && type == VIPCurveData::TYPE::ExtraTitle) return NameOfGrantedItem(info.param1);
    if (info.param1 != -1) return info.param1;
    if (info.param2 != -1) return info.param2;
    if (type != VIPCurveData::TYPE::LoginBonusExtraContent) return static_cast<int>(info.param3.size());

    std::vector<std::string> names;
    for (const int id : info.param3) names.push_back(NameOfGrantedItem(id));
    return names.empty() ? Caption::Get("x_none")
                         : engine::join(names, Caption::Get("x_eventmode_switchLog_prefix"));
}

}  // namespace

void VIPConditionObject::Setup(const VIPCurveInformation& info) {
    // Type 4 reads "2_vip_condition_type_4" and "2_vip_content_type_4", so a new type needs both
    // captions.
    const std::string type = std::to_string(info.type);
    OptionalWidgets::Write(condition, Caption::Get("2_vip_condition_type_" + type));
    OptionalWidgets::Write(content,
                           engine::compose(Caption::Get("2_vip_content_type_" + type), WhatIsGranted(info)));
}
