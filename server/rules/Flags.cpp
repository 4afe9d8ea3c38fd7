/*
 * Keeps the sender's flags as a list without duplicates, in the order of their setting.
 */
#include "server/rules/Flags.h"

#include <algorithm>

#include "server/game/Call.h"

void server::setFlag(Call& call, const std::string& flag) {
    std::vector<std::string>& flags = call.player().flags;
    if (std::ranges::count(flags, flag) == 0) flags.push_back(flag);
    call.sendOwn({"flags"});
}
