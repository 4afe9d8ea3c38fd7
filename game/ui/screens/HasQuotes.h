#pragma once

#include "engine/base/Fields.h"

// A screen or sheet that quotes a price, a count or what is left, as it was when it opened. After a lost
// answer, once the client knows again what the player has, and when a benefit ends, every shown one draws
// itself anew or closes.
class HasQuotes {
  public:
    virtual ~HasQuotes() = default;

    virtual void RefreshQuotes() = 0;
    static void RefreshShown();

  private:
    INTERFACE(HasQuotes)
};
