/*
 * Keeps timed buffs sorted by the time at which they end, so that an update only has to cut off
 * the front of the list. Adding a buff keeps that order, on which the binary searches rely, and
 * leaves one entry for each pair of character and buff.
 */
#pragma once

#include <algorithm>
#include <vector>

namespace RBattleSystem {

// A list of timed buffs by the time at which they run out, for any kind of time.
template <class T>
class BuffTrackingSystem {
  public:
    struct BuffTracker {
        T expireTime{};
        int charID = 0;
        int buffID = 0;
    };

    void AddOrRefreshBuff(int charID, int buffID, T expireTimeStamp, bool /*stackable*/ = false) {
        // The old entry must go first: a new end usually means a new place in the list.
        std::erase_if(buffInstanceList, [&](const BuffTracker& buff) {
            return buff.charID == charID && buff.buffID == buffID;
        });
        // Among equal times the new entry goes last, so buffs that end together are reported in
        // the order of their addition.
        const auto later =
            std::ranges::upper_bound(buffInstanceList, expireTimeStamp, {}, &BuffTracker::expireTime);
        buffInstanceList.insert(later, {expireTimeStamp, charID, buffID});
    }

    // Adds what has run out by then to removedBuffs.
    void UpdateTime(T time, std::vector<BuffTracker>& removedBuffs) {
        currentTime = time;
        // An end equal to the time counts as run out: of 5, 10 and 15, time 10 removes the first
        // two.
        const auto running = std::ranges::upper_bound(buffInstanceList, time, {}, &BuffTracker::expireTime);
        removedBuffs.insert(removedBuffs.end(), buffInstanceList.begin(), running);
        buffInstanceList.erase(buffInstanceList.begin(), running);
    }

    int ForceRemoveBuffOnChar(int charID) {
        return static_cast<int>(
            std::erase_if(buffInstanceList, [&](const BuffTracker& buff) { return buff.charID == charID; }));
    }

    std::vector<BuffTracker> GetBuffOnChar(int charID) const {
        return select([&](const BuffTracker& buff) { return buff.charID == charID; });
    }
    std::vector<BuffTracker> GetBuffOfID(int buffID) const {
        return select([&](const BuffTracker& buff) { return buff.buffID == buffID; });
    }

  private:
    template <class Condition>
    std::vector<BuffTracker> select(Condition matches) const {
        std::vector<BuffTracker> found;
        std::ranges::copy_if(buffInstanceList, std::back_inserter(found), matches);
        return found;
    }

    T currentTime{};
    std::vector<BuffTracker> buffInstanceList;  // earliest first
};

}  // namespace RBattleSystem
