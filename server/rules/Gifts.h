// The gift box, into which things go that a player is to find later.
#pragma once

#include <string>
#include <vector>

#include "server/game/Call.h"

namespace server {

// To any player. `caption` is the key of the message, which the client shows in its own language. More things
// than a mail holds make several mails. They wait for thirty days, or for ever if the receiver isn't there.
void sendGift(Call& call, Player& receiver, const std::string& caption, const std::vector<Stuff>& things);

void dropExpiredGifts(Call& call);
void countGiftHint(Call& call);  // after each command: the counter "gift" tells how many wait

}  // namespace server
