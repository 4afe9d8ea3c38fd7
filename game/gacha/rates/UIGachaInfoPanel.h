/*
 * Shows a gacha's chances, which other code can reach as GachaRates through ShowRates and
 * HideRates. Showing runs as a coroutine: a reward table is filled first and yields the sums by
 * rarity that its summary table then needs. The panel keeps the handle of that coroutine so that
 * it can be stopped.
 */
#pragma once

#include "game/equipment/EquipmentInterfaces.h"
#include "game/gacha/rates/RateRules.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class Container;
class Label;
class ScrollView;
}  // namespace engine
class BaseUITable;

// The chances of a gacha or a box: each reward and each rarity, for normal draws and for the ensured one.
class UIGachaInfoPanel : public UIViewFlow, public GachaRates {
  public:
    void Setup(std::shared_ptr<GachaInfo> gachaInfo);  // shows it
    void ShowRates(std::shared_ptr<GachaInfo> gacha) override { Setup(std::move(gacha)); }
    void HideRates() override;

  private:
    engine::Routine<> _setup(std::shared_ptr<GachaInfo> gachaInfo);
    // Yields the sums of the rows it could show, so it must finish before ShowSums gets them.
    engine::Routine<RateRules::Sums> ShowRows(engine::Ref<BaseUITable> rows,
                                              std::vector<GachaRateInfo> rates);
    engine::Routine<> ShowSums(engine::Ref<BaseUITable> rows, std::vector<int> rarities,
                               RateRules::Sums sums);
    void ShowSumTitle(engine::Ref<engine::Label>& title, const BaseUITable* rows, const std::string& text);

    engine::Ref<engine::Label> titleLabel, hint_normal_label, hint_ensure_label;
    engine::Ref<engine::Label> probabilitySummary_titleHint;  // copied for the two below
    // Created on first use by ShowSumTitle and then reused, hence not listed in FIELDS.
    engine::Ref<engine::Label> probabilitySummary_titleHint_normal, probabilitySummary_titleHint_ensure;
    engine::Ref<BaseUITable> probabilitySummary_normal_uitable, probabilitySummary_ensure_uitable;
    engine::Ref<BaseUITable> probability_normal_uitable, probability_ensure_uitable;
    engine::Ref<engine::Object> prob_ensure_border;
    engine::Ref<engine::Container> table;
    engine::Ref<engine::ScrollView> scrollView;

    std::vector<int> contentsIDList;  // through which a profile pages
    // The running _setup; it is stopped before another starts, so that one at a time fills the
    // tables.
    engine::RoutineHandle listing;

    FIELDS(UIGachaInfoPanel, UIViewFlow, titleLabel, probabilitySummary_titleHint,
           probabilitySummary_normal_uitable, probabilitySummary_ensure_uitable, hint_normal_label,
           probability_normal_uitable, prob_ensure_border, hint_ensure_label, probability_ensure_uitable,
           table, scrollView)
};
