#pragma once

#include <string>

#include "engine/scene/Object.h"

// Shows an object only in the builds that have a symbol, or only in the others.
class DisplayBySymbol : public engine::Component {
  public:
    std::string Symbol;
    bool displayInSymbol = true;
    engine::Ref<engine::Object> target;

    void created() override;

  private:
    FIELDS(DisplayBySymbol, Component, Symbol, displayInSymbol, target)
};
