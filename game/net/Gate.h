#pragma once

#include <memory>

// Lets one command through at a time. It is taken for as long as its newest hold is kept, so a command that
// ends late never frees it for one that took it afterwards.
class Gate {
  public:
    using Hold = std::shared_ptr<const void>;

    [[nodiscard]] Hold Take() {
        Hold hold = std::make_shared<char>();
        holder = hold;
        return hold;
    }
    void TakeUntilFreed() { own = Take(); }
    void Free() { holder.reset(); }

    bool IsTaken() const { return !holder.expired(); }
    bool IsHeldBy(const Hold& hold) const { return holder.lock() == hold; }

  private:
    std::weak_ptr<const void> holder;
    Hold own;
};
