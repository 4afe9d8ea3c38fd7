#pragma once

#include <memory>
#include <vector>

#include "engine/base/Fields.h"

class Asset;
class Card;
class UITemplateCard;

// A row that shows another player's team, as the card widgets in it see it.
class RankingRow {
  public:
    virtual ~RankingRow() = default;

    virtual std::vector<std::shared_ptr<Card>> GetCardsList() const = 0;
    virtual std::vector<std::shared_ptr<Asset>> GetAssetsList() const = 0;
    virtual std::vector<UITemplateCard*> GetRepresents() const = 0;

  private:
    INTERFACE(RankingRow)
};
