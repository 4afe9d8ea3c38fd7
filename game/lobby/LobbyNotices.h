#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Handler.h"

class LobbyScreens;
class LobbyStories;
class Notify;

// The server's notices. It holds one at a time, and sends the next when the lobby reports this one finished.
class LobbyNotices : public engine::Referable {
  public:
    LobbyNotices(LobbyScreens& lobby, LobbyStories& stories) : lobby(lobby), stories(stories) {}

    void TriggerNotify(bool triggerPOPUP);  // queues it, and shows it if told so

  private:
    using Action = engine::Handler<>;

    bool ShowNotify(const Notify& notify, Action done);
    void ReportNotify(const Notify& notify, Action done);

    LobbyScreens& lobby;
    LobbyStories& stories;
    std::vector<int64_t> notifyQueue;  // the stamps of those that this lobby has taken in hand
};
