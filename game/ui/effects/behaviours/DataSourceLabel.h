#pragma once

#include <string>

#include "engine/motion/TweenValue.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "game/ui/effects/behaviours/DataSource.h"

// Shows one member of the nearest DataSource above it and fades in with each new value. At 0 it is invisible
// and goes to the end of the nearest grid.
class DataSourceLabel : public engine::Component {
  public:
    std::string Key;
    bool showZero = false;
    std::string numberFormat;  // such as "{0:0.#%}" for a rate; without one the member shows as it is written

    void UpdateGrid(int order);

    void created() override;
    void frame() override;

  private:
    void Hide();
    void Show(const std::string& value);

    engine::Ref<engine::Label> label;
    engine::Ref<DataSource> source;
    engine::Ref<engine::Grid> grid;
    std::string lastValue;
    bool isHidden = false;
    engine::TweenHandle tweenCache;

    FIELDS(DataSourceLabel, Component, Key, showZero, numberFormat)
};
