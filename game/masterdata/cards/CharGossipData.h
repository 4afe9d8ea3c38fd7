/*
 * Holds the short scenes of cards and finds them by card, by card and number, or by event name.
 * Rows have no ID of their own, so a scene is identified by its card and counter together.
 */
#pragma once

#include "game/masterdata/EventType.h"
#include "game/masterdata/MasterTable.h"

// A short scene of a card.
class CharGossipInformation {
  public:
    int cardID = 0;
    int counter = 0;  // its number among those of the card
    std::string eventName;
    EVENT_TYPE isAdult = EVENT_TYPE::NORMAL;

    FIELDS(CharGossipInformation, void, cardID, counter, eventName, isAdult)
};

class CharGossipData : public MasterTable<CharGossipData, CharGossipInformation> {
  public:
    static constexpr auto fileName = "CharGossip.json";

    static Rows<CharGossipInformation> GetDataInfos(int cardID) {
        return selectRows([&](const Information& row) { return row.cardID == cardID; });
    }
    static Row<CharGossipInformation> GetDataInfo(int cardID, int counter) {
        // Counters start anew for each card, so the number alone wouldn't tell scenes apart.
        return firstRow(
            [&](const Information& row) { return row.cardID == cardID && row.counter == counter; });
    }
    // Searches across all cards, so the name should belong to one scene; the first match is
    // returned.
    static Row<CharGossipInformation> GetDataInfo(const std::string& eventName) {
        return firstRow([&](const Information& row) { return row.eventName == eventName; });
    }
};
