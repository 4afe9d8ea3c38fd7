#pragma once

#include <string>

#include "engine/base/Fields.h"

// A card widget whose bars run up by what the card has gained, as the folders below game/cards see it. Give
// it the gains before it is set up.
class CardWithGains {
  public:
    virtual ~CardWithGains() = default;

    virtual void SetExpAdder(int addExp) = 0;
    virtual void SetAttributeAdder(const std::string& key, int add) = 0;

  private:
    INTERFACE(CardWithGains)
};
