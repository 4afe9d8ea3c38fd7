/*
 * Keeps a bounded store of sessions and marks those whose account has been claimed elsewhere.
 */
#include "server/web/Sessions.h"

#include "server/accounts/Accounts.h"

namespace server {

namespace {

constexpr size_t mostSessions = 1000;

}  // namespace

const Session& Sessions::create(const std::string& uid) {
    // The id is copied because the erased entry owns the original.
    if (byID.size() == mostSessions) byID.erase(std::string(byID.begin()->first));
    const std::string id = secretDigits(32);
    return byID[id] = {id, "k;" + secretDigits(22), uid};
}

void Sessions::logIn(const std::string& id, const std::string& uid) {
    // This comes first, or the session would oust itself if it had this uid already.
    oust(uid);
    byID.at(id).uid = uid;
    byID.at(id).isOusted = false;
}

void Sessions::oust(const std::string& uid) {
    for (auto& [id, session] : byID)
        if (session.uid == uid) session.isOusted = true;
}

}  // namespace server
