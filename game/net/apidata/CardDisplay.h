#pragma once

#include <string>

#include "engine/base/Fields.h"

// A card that the server names for a kind of display.
class CardDisplay {
  public:
    std::string type;
    int id = 0;

    FIELDS(CardDisplay, void, type, id)
};
