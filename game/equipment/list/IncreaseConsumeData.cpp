/*
 * Works out the next expansion of the equipment room from the number already done: how much it
 * adds, what it costs and whether it can be paid. The result is a snapshot, so it must be built
 * again after an expansion.
 */
#include "game/equipment/list/IncreaseConsumeData.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/RefineData.h"
#include "game/userdata/AssetCapacity.h"
#include "game/userdata/ClientData.h"

std::optional<IncreaseConsumeData> IncreaseConsumeData::NextAssetExpansion() {
    const int done = ClientData::instance().myProfile->GetAttribute(AttributeKey::Account::expandAssetTimes);
    const int most = ConfigIntData::GetConfig("expandAsset_curve_max_times");
    if (done >= most) return std::nullopt;

    const int curve = ConfigIntData::GetConfig("expandAsset_curve_eachTime_sizeAdd");
    // The first expansion has no earlier point on the curve, so its whole value counts as the
    // gain.
    const auto before = done > 0 ? CurveData::GetDataInfo(curve, done) : nullptr;
    const auto after = CurveData::GetDataInfo(curve, done + 1);
    const auto price = RefineData::GetDataInfo(
        ConfigIntData::GetConfig("expandAsset_refine_eachTime_consume"), done + 1, true);
    // A missing curve point or price ends the offer just as reaching the maximum does. The check
    // for an empty price also guards the front() below, which takes the first requirement alone.
    if (!after || !price || price->GetAllRequire().empty()) return std::nullopt;

    // The curve holds totals, so the gain is a difference: with 20 at step 2 and 30 at step 3, a
    // player who has done 2 gains 10.
    return IncreaseConsumeData{.increase_targetName = Caption::Get("ui_increase_expandasset_targetName"),
                               .increase_targetAmount = after->param - (before ? before->param : 0),
                               .increase_targetOrigin = AssetCapacity::maxsize_equip(),
                               .consume = price->GetAllRequire().front(),
                               .times_stillCan = most - done,
                               .times_max = most,
                               .actionTitle = Caption::Get("ui_increase_expandasset_title"),
                               .actionName = Caption::Get("ui_increase_expandasset_actionName"),
                               .actionState = [](const IncreaseConsumeData& step) {
                                   // The remaining times come from the step passed in, while the
                                   // holdings are read from the client state at each call.
                                   return step.times_stillCan > 0 &&
                                          ClientData::instance().IsConsumeEnough(step.consume.id,
                                                                                 step.consume.amount);
                               }};
}
