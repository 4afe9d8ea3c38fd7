/*
 * Reads rewards slot by slot through a callback that knows the record, so this code needs only the
 * names of fields.
 */
#include "game/masterdata/GetGifts.h"

#include "engine/base/Text.h"

std::vector<Stuff> readGifts(int giftSize, const std::string& prefix, const std::string& suffix,
                             engine::FunctionRef<std::optional<int64_t>(const std::string& field)> read) {
    std::vector<Stuff> gifts;
    for (int slot = 1; slot <= (giftSize == -1 ? 10 : giftSize); slot++) {
        auto field = [&](const char* word) {
            // The number is put in after joining: for slot 2, "id" and "_gift{0}" become
            // "id_gift2". A missing field counts as 0.
            return static_cast<int>(read(engine::compose(prefix + word + suffix, slot)).value_or(0));
        };
        int id = field("id"), amount = field("amount");
        // An empty slot is skipped without ending the loop, so gifts behind a gap are still found.
        if (id >= 1 && amount >= 1)
            gifts.emplace_back(id, amount, field("rare"), field("limit"), field("buildID"),
                               field("buildID_suffix"));
    }
    return gifts;
}
