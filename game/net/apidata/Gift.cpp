#include "game/net/apidata/Gift.h"

#include "engine/base/Property.h"

namespace {

// The fields of the first slot have no number.
int readSlot(const Gift& gift, int slot, const std::string& word) {
    std::string field = slot <= 0 ? word : word + "_" + std::to_string(slot);
    return static_cast<int>(*engine::readField(gift, field)->integer());
}

}  // namespace

int Gift::GetGiftSize() const {
    int size = 0;
    while (size < SLOTS && readSlot(*this, size, "id") != 0) size++;
    return size;
}

std::optional<Stuff> Gift::GetGift(int index) const {
    if (std::max(index, 0) >= GetGiftSize()) return std::nullopt;
    auto read = [&](const char* word) { return readSlot(*this, index, word); };
    Stuff gift(read("id"), read("amount"), read("rare"), 0, read("buildID"), read("buildID_suffix"));
    gift.limit = read("limit");  // a negative one too, which the constructor would not take
    return gift;
}

std::vector<Stuff> Gift::GetGiftList() const {
    std::vector<Stuff> gifts;
    for (int slot = 0; std::optional<Stuff> gift = GetGift(slot); slot++) gifts.push_back(*gift);
    return gifts;
}
