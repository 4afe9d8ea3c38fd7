/*
 * Packs things into mails in a player's gift box and removes those whose time is over. sendGift
 * opens a mail at each first slot and fills the following slots of the same mail. No things means
 * no mail.
 */
#include "server/rules/Gifts.h"

#include "engine/base/Property.h"
#include "game/masterdata/config/ConfigIntData.h"

namespace server {

namespace {

constexpr double daysAGiftWaits = 30;
constexpr auto sender = "Orla";  // clients show it as it is

// Slot 2 writes the fields "id_2", "amount_2" and so on, each copied from the plainly named field
// of the thing.
void fillSlot(Gift& gift, int slot, const Stuff& thing) {
    const std::string ending = slot == 0 ? "" : "_" + std::to_string(slot);
    for (const std::string word : {"id", "rare", "limit", "buildID", "buildID_suffix", "amount"})
        engine::writeField(gift, word + ending, *engine::readField(thing, word));
}

// A full box loses its oldest mail.
Gift& addMail(Call& call, Player& receiver, const std::string& caption) {
    std::vector<Gift>& box = receiver.giftList;
    if (std::ssize(box) >= ConfigIntData::GetLimit("gift_max_size")) box.erase(box.begin());
    Gift& gift = box.emplace_back();
    gift.uuid = receiver.newID();
    gift.from = sender;
    gift.message = "<key_" + caption + ">";
    if (&receiver == &call.player())
        gift.endTime = dateText(call.now + engine::TimeSpan::fromHours(24 * daysAGiftWaits));
    gift.ticks = call.now.ticks;
    return gift;
}

}  // namespace

void sendGift(Call& call, Player& receiver, const std::string& caption, const std::vector<Stuff>& things) {
    for (int i = 0; i < std::ssize(things); ++i) {
        const int slot = i % Gift::SLOTS;
        // back() is the mail that was opened at slot 0, so nothing else may be added to the box in
        // between.
        fillSlot(slot == 0 ? addMail(call, receiver, caption) : receiver.giftList.back(), slot, things[i]);
    }
}

void dropExpiredGifts(Call& call) {
    std::erase_if(call.player().giftList,
                  [&](const Gift& gift) { return gift.time().IsExpiredTime(call.now); });
}

// Written at 0 too, since clients keep a counter that a reply leaves out.
void countGiftHint(Call& call) {
    call.player().hints["gift"] = static_cast<int>(call.player().giftList.size());
}

}  // namespace server
