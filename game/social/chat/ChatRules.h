#pragma once

#include <algorithm>
#include <map>
#include <vector>

#include "game/net/apidata/ChatLog.h"

// The lines of the world chat that have arrived. The server sends each of them once, whichever view asks.
class WorldChatLog {
  public:
    static WorldChatLog& global_chatLog();

    void Add(const std::vector<ChatLog>& arrived);
    void KeepLast(int count);  // all, unless it is above 0
    void Clear() { lines.clear(); }
    std::vector<ChatLog> Lines() const;  // the oldest first

  private:
    std::map<int, ChatLog> lines;  // by talk id
};

// When to ask for new lines: soon while people talk, and ever more seldom while they don't.
class ChatPace {
  public:
    static constexpr int updateFrequency_min = 1, updateFrequency_first = 3, updateFrequency_max = 10;

    int seconds() const { return updateFrequency_now; }
    void Restart(int seconds);
    bool IsDue(double passed);  // starts the next pause if so
    void AfterPoll(bool wasQuiet) {
        updateFrequency_now =
            wasQuiet ? std::min(updateFrequency_now + 1, updateFrequency_max) : updateFrequency_min;
    }

  private:
    double timer = 0;
    int updateFrequency_now = updateFrequency_min;
};
