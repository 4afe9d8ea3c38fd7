#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/FunctionRef.h"
#include "engine/base/Property.h"
#include "game/masterdata/records/Stuff.h"

using GiftFieldReader = engine::FunctionRef<std::optional<int64_t>(const std::string& field)>;
std::optional<Stuff> readGift(const std::string& prefix, const std::string& suffix, int slot,
                              GiftFieldReader read);

// The reward in a numbered slot of any row or record; nothing for an empty slot. The names of its fields are
// built from a prefix and an ending with the number's place: "_gift{0}" and 1 read id_gift1, amount_gift1 …
template <class Record>
std::optional<Stuff> GetGift(const Record& record, const std::string& prefix, const std::string& suffix,
                             int index = 0) {
    return readGift(prefix, suffix, index, [&](const std::string& field) -> std::optional<int64_t> {
        std::optional<engine::Value> value = engine::readField(record, field);
        return value ? value->integer() : std::nullopt;
    });
}

// The rewards of the slots from 1 on. A size of -1 means ten slots.
template <class Record>
std::vector<Stuff> GetGifts(const Record& record, int giftSize = -1, const std::string& prefix = "",
                            const std::string& suffix = "_gift{0}") {
    std::vector<Stuff> gifts;
    for (int slot = 1; slot <= (giftSize == -1 ? 10 : giftSize); slot++)
        if (std::optional<Stuff> gift = GetGift(record, prefix, suffix, slot)) gifts.push_back(*gift);
    return gifts;
}
