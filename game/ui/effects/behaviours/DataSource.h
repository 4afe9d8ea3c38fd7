#pragma once

#include <string>

#include "engine/base/Date.h"
#include "engine/base/Json.h"
#include "engine/scene/Component.h"

// Holds a JSON object whose members the DataSourceLabels below it show.
class DataSource : public engine::Component {
  public:
    engine::JsonValue JsonData;
    engine::DateTime updateTicks;  // of the last SetSource

    void SetSource(const std::string& json);
    static void SetSource(engine::Object* go, const std::string& json);

    std::string GetValue(const std::string& key) const;  // "0" for an empty or missing member

  private:
    FIELDS(DataSource, Component)
};
