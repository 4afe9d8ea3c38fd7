#pragma once

#include <string>

#include "engine/base/Fields.h"

// An entry of a cost or a reward: so many of a thing, in a given variant.
class Stuff {
  public:
    std::string assetID;  // of one owned thing
    int id = 0;
    int amount = 0;
    int originID = 0;  // what was drawn when the server turned it into this thing; 0: this thing itself
    int rare = 0;
    int limit = 0;
    int buildID = 0;
    int buildID_suffix = 0;
    bool display_gift = false;

    Stuff() = default;
    Stuff(int id, int amount) : id(id), amount(amount) {}
    Stuff(int id, int amount, int rare, int limit, int buildID, int buildID_suffix)
        : id(id),
          amount(amount),
          rare(rare),
          limit(limit < 0 ? 0 : limit),
          buildID(buildID),
          buildID_suffix(buildID_suffix) {}

    // The same thing in the same variant, in whatever amount.
    bool IsEqual(const Stuff& other) const {
        return id == other.id && originID == other.originID && rare == other.rare && limit == other.limit &&
               buildID == other.buildID && buildID_suffix == other.buildID_suffix;
    }

    FIELDS(Stuff, void, assetID, id, amount, originID, rare, limit, buildID, buildID_suffix, display_gift)
};
