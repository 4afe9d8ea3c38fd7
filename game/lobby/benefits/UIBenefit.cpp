/*
 * Fills one widget with a benefit's icon, text, remaining time and source, then shows it. Setup by
 * id looks the benefit up in the player's data and hands over to the other Setup, which keeps the
 * shared pointer that RefreshUI and later clicks read. RefreshUI finds the held qualification
 * behind the benefit once, because both the source line and the time depend on it.
 */
#include "game/lobby/benefits/UIBenefit.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/lobby/benefits/BenefitRules.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/TimeLeft.h"
#include "game/masterdata/things/QualificationData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

using OptionalWidgets::Write;

namespace {

// The first match in the player's own list wins. The pointer leads into that list, so use it at
// once and do not keep it.
const Qualify* GrantorOf(const Benefit& benefit) {
    for (const Qualify& held : ClientData::instance().myQualifies)
        if (isAmong(held.id, benefit.qualifications)) return &held;
    return nullptr;
}

std::string TimeLeftOf(const Benefit& benefit, const Qualify* grantor) {
    // The earlier end counts: a benefit that ends at 500 but comes from a qualification that ends
    // at 300 shows the latter's time.
    const bool endsEarlier = grantor && grantor->GetEndTime() < benefit.time().GetEndTime();
    return TimeLeft(endsEarlier ? grantor->GetTime() : benefit.time());
}

std::string SourceText(const Qualify* grantor) {
    if (!grantor) return Caption::Get("2_lobby_benefit_source_activity");
    const auto row = QualificationData::GetDataInfo(grantor->id);
    return engine::compose(Caption::Get("2_lobby_benefit_source_from"),
                           row ? row->GetName() : Caption::Get("x_unknow"));
}

}  // namespace

void UIBenefit::Setup(int id, Callback clkCB) {
    if (auto benefit = ClientData::instance().GetBenefitByID(id))
        return Setup(std::move(benefit), std::move(clkCB));
    // The widget keeps its former benefit and visibility in this case.
    engine::logWarning("Benefit is missing. [" + std::to_string(id) + "]");
}

void UIBenefit::Setup(std::shared_ptr<Benefit> benefit, Callback clkCB) {
    if (!benefit) return engine::logWarning("Benefit is missing.");
    dataRef = std::move(benefit);
    clickCB = std::move(clkCB);
    SetupUID(engine::compose("{0}_{1}_{2}", dataRef->condition, dataRef->paramType, dataRef->id));
    RefreshUI();
    Open();
}

void UIBenefit::RefreshUI() {
    if (!dataRef) return;
    const Qualify* grantor = GrantorOf(*dataRef);
    if (icon) dataRef->GetSprite(icon);
    Write(infoLabel, dataRef->GetInfo());
    Write(timeLabel, TimeLeftOf(*dataRef, grantor));
    Write(sourceLabel, SourceText(grantor));
    if (goButton) goButton->setActive(WayToBenefit(*dataRef).has_value());
}

void UIBenefit::enabled() {
    // An object switched on before it has a benefit hides itself again. Setup stores the benefit
    // before Open, so it passes.
    if (!dataRef) Close();
}
