#pragma once

#include "game/masterdata/records/Stuff.h"

// A thing inside a product of the cashier.
class ProductContent : public Stuff {
  public:
    bool bonus_tag = false;

    FIELDS(ProductContent, Stuff, bonus_tag)
};
