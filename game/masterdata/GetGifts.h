#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/FunctionRef.h"
#include "engine/base/Property.h"
#include "game/masterdata/Stuff.h"

std::vector<Stuff> readGifts(int giftSize, const std::string& prefix, const std::string& suffix,
                             engine::FunctionRef<std::optional<int64_t>(const std::string& field)> read);

// The rewards in the numbered slots of any row or record; an empty slot gives no entry. The names of the
// slots' fields are built from a prefix and an ending with the number's place: "_gift{0}" reads id_gift1,
// amount_gift1 … A size of -1 means ten slots.
template <class Record>
std::vector<Stuff> GetGifts(const Record& record, int giftSize = -1, const std::string& prefix = "",
                            const std::string& suffix = "_gift{0}") {
    return readGifts(giftSize, prefix, suffix, [&](const std::string& field) -> std::optional<int64_t> {
        std::optional<engine::Value> value = engine::readField(record, field);
        return value ? value->integer() : std::nullopt;
    });
}
