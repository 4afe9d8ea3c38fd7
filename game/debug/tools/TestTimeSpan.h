#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Date.h"

// A stopwatch that writes into the log. `msg` tags its lines.
class TestTimeSpan {
  public:
    struct Info {
        engine::DateTime start;
        std::vector<engine::DateTime> points;
    };

    static inline std::optional<Info> info;

    static void SetStart(const std::string& msg = "");
    static void SetPoint(const std::string& msg = "");  // tells the time since the last point
};
