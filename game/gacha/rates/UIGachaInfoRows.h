#pragma once

#include "game/net/apidata/GachaRateInfo.h"
#include "game/ui/cards/UITemplateCard.h"

// A reward of a gacha with its chance.
class UIGachaInfoObject : public engine::Component {
  public:
    // The master row of the reward; none if the row cannot show it.
    Row<SerialDataInfo> Initialize(const GachaRateInfo& info, UITemplateCard::Callback clickCB);

  private:
    engine::Ref<engine::Label> rateLabel;
    engine::Ref<UITemplateCard> cardIcon;

    FIELDS(UIGachaInfoObject, Component, rateLabel, cardIcon)
};

// A rarity with the sum of its chances.
class UIGachaInfoSummary : public engine::Component {
  public:
    void Setup(int rare, double probability);

  private:
    engine::Ref<engine::Sprite> border, rareIcon;
    engine::Ref<engine::Container> star_grid;
    std::vector<engine::Ref<engine::Object>> stars;
    engine::Ref<engine::Object> emptyStarHint;
    engine::Ref<engine::Label> rate;

    FIELDS(UIGachaInfoSummary, Component, border, star_grid, stars, rareIcon, emptyStarHint, rate)
};
