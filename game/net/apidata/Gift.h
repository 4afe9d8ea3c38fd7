/*
 * Holds a mail whose rewards lie in numbered fields rather than in a list, and offers them as
 * Stuff. GetGiftSize counts the filled slots, GetGift checks its index against that count, and
 * GetGiftList calls GetGift until it returns none. They read the fields by name at each call, so a
 * changed field shows at once.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/foundation/TimePeriod.h"
#include "game/masterdata/records/Stuff.h"

// A mail in the gift box. Its ten slots of rewards are filled from the front.
class Gift {
  public:
    // Caps the count in GetGiftSize. Raising it calls for fields with the next suffix, such as
    // id_10 for an eleventh slot.
    static constexpr int SLOTS = 10;

    std::string uuid;
    std::string from;
    std::string message;
    // An id of 0 marks the slot as empty and ends the count.
    int id = 0, rare = 0, limit = 0, buildID = 0, buildID_suffix = 0, amount = 0;
    int id_1 = 0, rare_1 = 0, limit_1 = 0, buildID_1 = 0, buildID_suffix_1 = 0, amount_1 = 0;
    int id_2 = 0, rare_2 = 0, limit_2 = 0, buildID_2 = 0, buildID_suffix_2 = 0, amount_2 = 0;
    int id_3 = 0, rare_3 = 0, limit_3 = 0, buildID_3 = 0, buildID_suffix_3 = 0, amount_3 = 0;
    int id_4 = 0, rare_4 = 0, limit_4 = 0, buildID_4 = 0, buildID_suffix_4 = 0, amount_4 = 0;
    int id_5 = 0, rare_5 = 0, limit_5 = 0, buildID_5 = 0, buildID_suffix_5 = 0, amount_5 = 0;
    int id_6 = 0, rare_6 = 0, limit_6 = 0, buildID_6 = 0, buildID_suffix_6 = 0, amount_6 = 0;
    int id_7 = 0, rare_7 = 0, limit_7 = 0, buildID_7 = 0, buildID_suffix_7 = 0, amount_7 = 0;
    int id_8 = 0, rare_8 = 0, limit_8 = 0, buildID_8 = 0, buildID_suffix_8 = 0, amount_8 = 0;
    int id_9 = 0, rare_9 = 0, limit_9 = 0, buildID_9 = 0, buildID_suffix_9 = 0, amount_9 = 0;
    std::string endTime;  // empty: it never expires
    int64_t ticks = 0;    // when it was sent; the box shows the newest first

    TimePeriod time() const { return TimePeriod("", endTime, 0); }
    // With id = 5, id_1 = 7, id_2 = 0 and id_3 = 9 the size is 2, and the reward in id_3 is not
    // seen.
    int GetGiftSize() const;
    // A negative index reads the first slot; one at or past the size gives none.
    std::optional<Stuff> GetGift(int index) const;
    std::vector<Stuff> GetGiftList() const;

    // Slot fields must stay listed under these names, because the getters look them up by text,
    // such as "amount_3" for index 3.
    FIELDS(Gift, void, uuid, from, message, id, rare, limit, buildID, buildID_suffix, amount, id_1, rare_1,
           limit_1, buildID_1, buildID_suffix_1, amount_1, id_2, rare_2, limit_2, buildID_2, buildID_suffix_2,
           amount_2, id_3, rare_3, limit_3, buildID_3, buildID_suffix_3, amount_3, id_4, rare_4, limit_4,
           buildID_4, buildID_suffix_4, amount_4, id_5, rare_5, limit_5, buildID_5, buildID_suffix_5,
           amount_5, id_6, rare_6, limit_6, buildID_6, buildID_suffix_6, amount_6, id_7, rare_7, limit_7,
           buildID_7, buildID_suffix_7, amount_7, id_8, rare_8, limit_8, buildID_8, buildID_suffix_8,
           amount_8, id_9, rare_9, limit_9, buildID_9, buildID_suffix_9, amount_9, endTime, ticks)
};
