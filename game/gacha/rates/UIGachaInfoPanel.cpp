/*
 * Fills the panel with a gacha's rewards and with sums by rarity, one pair of tables for normal
 * draws and one for the ensured draw. Setup starts a coroutine that writes the hints, then awaits
 * the reward table, whose rows add up the sums as they are filled, and only then the summary table
 * that shows them. The layout comes last, once the tables have their rows. A new Setup or
 * HideRates stops a listing still under way.
 */
#include "game/gacha/rates/UIGachaInfoPanel.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/widgets/ScrollView.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/gacha/rates/UIGachaInfoRows.h"
#include "game/gacha/scene/GachaMode.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/userdata/ClientData.h"

namespace {

// A caption may hold a real line break or the two characters backslash and n; both are taken out
// for the one-line labels.
std::string InOneLine(const std::string& text) {
    return engine::replaceAll(engine::replaceAll(text, "\n", ""), "\\n", "");
}

}  // namespace

void UIGachaInfoPanel::Setup(std::shared_ptr<GachaInfo> gachaInfo) {
    object()->setActive(true);
    OptionalWidgets::Write(titleLabel, gachaInfo->GetName());
    // Stopped before the next one starts, or two listings would fill the same tables in turns.
    listing.stop();
    listing = CoRoutineHub::GetInstance()->start(_setup(std::move(gachaInfo)));
}

void UIGachaInfoPanel::HideRates() {
    listing.stop();
    object()->setActive(false);
}

engine::Routine<> UIGachaInfoPanel::_setup(std::shared_ptr<GachaInfo> gacha) {
    const std::vector<GachaRateInfo> normal = ClientData::instance().GetGachaInfoByGachaID(gacha->id);
    const std::vector<GachaRateInfo> ensured = ClientData::instance().GetGachaInfoEnsureByGachaID(gacha->id);
    const bool hasEnsured = !ensured.empty();
    contentsIDList.clear();
    // Holds the normal rewards alone, so a profile opened from the ensured table pages through
    // this list too.
    for (const GachaRateInfo& rate : normal) contentsIDList.push_back(rate.id);

    const std::string normalHint = RateRules::NormalHint(*gacha, hasEnsured),
                      ensuredHint = RateRules::EnsuredHint(*gacha);
    OptionalWidgets::Write(hint_normal_label, InOneLine(normalHint));
    OptionalWidgets::Write(hint_ensure_label, InOneLine(ensuredHint));
    OptionalWidgets::Show(probabilitySummary_titleHint, false);
    ShowSumTitle(probabilitySummary_titleHint_normal, probabilitySummary_normal_uitable, normalHint);
    ShowSumTitle(probabilitySummary_titleHint_ensure, probabilitySummary_ensure_uitable, ensuredHint);
    OptionalWidgets::Show(prob_ensure_border, hasEnsured);
    OptionalWidgets::Show(hint_ensure_label, hasEnsured);
    OptionalWidgets::Show(probability_ensure_uitable, hasEnsured);
    OptionalWidgets::Show(probabilitySummary_ensure_uitable, hasEnsured);

    const RateRules::Sums normalSums = co_await ShowRows(probability_normal_uitable, normal);
    // Both summaries list the rarities of the normal table, in the order met there, so a rarity
    // without ensured rewards appears in the second one with a sum of 0.
    std::vector<int> rarities;
    for (const auto& [rare, sum] : normalSums) rarities.push_back(rare);
    co_await ShowSums(probabilitySummary_normal_uitable, rarities, normalSums);
    if (hasEnsured) {
        const RateRules::Sums ensuredSums = co_await ShowRows(probability_ensure_uitable, ensured);
        co_await ShowSums(probabilitySummary_ensure_uitable, rarities, ensuredSums);
    }
    if (table) table->layOut();
    if (scrollView) scrollView->resetPosition();
}

engine::Routine<RateRules::Sums> UIGachaInfoPanel::ShowRows(engine::Ref<BaseUITable> rows,
                                                            std::vector<GachaRateInfo> rates) {
    RateRules::Sums sums;
    const UITemplateCard::Callback showProfile(this, [this](UITemplateCard* tile, const auto&) {
        GachaMode::ShowCardLibrary(tile->id, contentsIDList);
    });
    // Captures the local sums by reference, so the table must be awaited before this coroutine
    // returns them.
    const auto fill = [&](int index, const GachaRateInfo& rate, BaseUITableObject* row, bool&) {
        auto* widget = row->object()->get<UIGachaInfoObject>();
        if (!widget)
            engine::logWarning(engine::compose("Didn't attach UIGachaInfoObject script. (id: {0})", rate.id));
        const Row<SerialDataInfo> thing = widget ? widget->Initialize(rate, showProfile) : nullptr;
        row->object()->setActive(thing != nullptr);
        // A reward that cannot be shown stays hidden and adds nothing to the sum of its rarity.
        if (!thing) return;
        row->SetupUID(RateRules::RowKey(*thing, index));
        sums[thing->rare] += rate.probability;
    };
    if (rows) co_await rows->ShowListWithInfo(std::move(rates), fill);
    co_return sums;
}

engine::Routine<> UIGachaInfoPanel::ShowSums(engine::Ref<BaseUITable> rows, std::vector<int> rarities,
                                             RateRules::Sums sums) {
    const auto fill = [&](int index, int rare, BaseUITableObject* row, bool&) {
        auto* widget = row->object()->get<UIGachaInfoSummary>();
        if (!widget)
            return engine::logWarning(
                engine::compose("Didn't attach UIGachaInfoSummary script. (index: {0})", index));
        widget->Setup(rare, sums[rare]);
        row->SetupUID(std::to_string(rare));
    };
    if (rows) co_await rows->ShowListWithInfo(std::move(rarities), fill);
}

void UIGachaInfoPanel::ShowSumTitle(engine::Ref<engine::Label>& title, const BaseUITable* rows,
                                    const std::string& text) {
    // The copy is made once and kept in the referenced member; later calls only rewrite its text.
    if (!title && rows && probabilitySummary_titleHint)
        title =
            ListRows::Create(probabilitySummary_titleHint->object(), rows->object())->get<engine::Label>();
    OptionalWidgets::Write(title, text);
    OptionalWidgets::Show(title, true);
}
