#pragma once

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Fields.h"

// An expedition of the player: the cards sent and what has accumulated since.
class Expedition {
  public:
    int id = 0;
    std::string startTime;  // empty: not started
    std::vector<std::string> assetIDs;
    std::string eventAssetID;  // the card whose event this expedition carries
    bool isStarted = false;
    int accumulateCount = 0;

    Expedition() = default;
    explicit Expedition(int id) : id(id) {}

    // The smallest date when there is none.
    engine::DateTime startDateTime() const {
        return engine::parseDate(startTime).value_or(engine::DateTime::min());
    }
    // Takes over what the server says of the same expedition; false for another one.
    bool Copy(const Expedition& other) {
        if (other.id != id) return false;
        *this = other;
        return true;
    }
    int GetAccumulateMaxCount() const;  // with the player's benefits

    FIELDS(Expedition, void, id, startTime, assetIDs, eventAssetID, isStarted, accumulateCount)
};
