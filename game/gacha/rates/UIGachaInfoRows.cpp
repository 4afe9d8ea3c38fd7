/*
 * Fills a reward row with its tile and chance, and a summary row with a rarity's border, letter,
 * stars and sum.
 */
#include "game/gacha/rates/UIGachaInfoRows.h"

#include "engine/widgets/Container.h"
#include "game/gacha/rates/RateRules.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/ThingLooks.h"

Row<SerialDataInfo> UIGachaInfoObject::Initialize(const GachaRateInfo& info,
                                                  UITemplateCard::Callback clickCB) {
    // On failure the rate label keeps its former text, so the caller has to hide the row.
    if (!cardIcon || !cardIcon->Setup(0, RateRules::RewardOf(info), std::move(clickCB))) return nullptr;
    OptionalWidgets::Write(rateLabel, RateRules::RowPercent(info.probability));
    return cardIcon->info;
}

void UIGachaInfoSummary::Setup(int rare, double probability) {
    ThingLooks::ShowRareBorder(border, rare);
    ThingLooks::ShowRareLetter(rareIcon, rare);
    // Rarity 3 shows stars 0 to 2 and hides the rest; below 1 emptyStarHint takes their place.
    for (int i = 0; i < std::ssize(stars); ++i) OptionalWidgets::Show(stars[i], i < rare);
    if (star_grid) star_grid->layOut();
    OptionalWidgets::Show(emptyStarHint, rare < 1);
    OptionalWidgets::Write(rate, RateRules::SumPercent(probability));
}
