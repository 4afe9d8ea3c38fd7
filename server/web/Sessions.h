#pragma once

#include <string>

#include "engine/base/Dictionary.h"

namespace server {

struct Session {
    std::string id, key;
    std::string uid;        // whose it is
    bool isOusted = false;  // by a later login or a transfer of its account
};

// Sessions live in memory: after a restart, clients are told to renew theirs.
class Sessions {
  public:
    const Session& create(const std::string& uid);
    const Session* find(const std::string& id) const { return byID.get(id); }
    void logIn(const std::string& id, const std::string& uid);
    void oust(const std::string& uid);

  private:
    engine::Dictionary<std::string, Session> byID;  // the oldest first
};

}  // namespace server
