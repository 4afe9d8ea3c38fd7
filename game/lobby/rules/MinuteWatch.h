#pragma once

#include "game/net/ServerUtil.h"

// Offers begin and end on the minute: what stays on the screen looks whether another one has begun.
class MinuteWatch {
  public:
    bool HasTurned() const { return Present() != noted; }
    void Note() { noted = Present(); }

  private:
    static int64_t Present() { return ServerUtil::serverTime().ticks / engine::TimeSpan::MINUTE; }

    int64_t noted = 0;
};
