#include "server/web/Sessions.h"

#include "server/accounts/Accounts.h"

namespace server {

namespace {

constexpr size_t mostSessions = 1000;

}  // namespace

const Session& Sessions::create(const std::string& uid) {
    if (byID.size() == mostSessions) byID.erase(std::string(byID.begin()->first));
    const std::string id = secretDigits(32);
    return byID[id] = {id, "k;" + secretDigits(22), uid};
}

void Sessions::logIn(const std::string& id, const std::string& uid) {
    for (auto& [otherID, other] : byID)
        if (other.uid == uid && otherID != id) other.isOusted = true;
    byID.at(id).uid = uid;
}

}  // namespace server
