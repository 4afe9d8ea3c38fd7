/*
 * Builds one reward from a slot's numbered fields through a reader callback, taking missing fields
 * as 0.
 */
#include "game/masterdata/things/GetGifts.h"

#include "engine/base/Text.h"

std::optional<Stuff> readGift(const std::string& prefix, const std::string& suffix, int slot,
                              GiftFieldReader read) {
    auto field = [&](const char* word) {
        return static_cast<int>(read(engine::compose(prefix + word + suffix, slot)).value_or(0));
    };
    int id = field("id"), amount = field("amount");
    if (id < 1 || amount < 1) return std::nullopt;
    // The other fields are read only once id and amount show a filled slot.
    Stuff gift(id, amount, field("rare"), field("limit"), field("buildID"), field("buildID_suffix"));
    gift.display_gift = field("display") != 0;
    return gift;
}
