#pragma once

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <utility>
#include <vector>

namespace engine {

// Keeps items that are not in use for the next who needs one. T is cheap to copy: a Ref or a shared pointer.
// How many items are out at once is not limited; of those that come back at most `maxIdle` are kept.
template <class T>
class ObjectPool {
  public:
    struct Calls {
        std::function<T()> create;
        std::function<void(const T&)> take = {};      // before an item goes out, also a new one
        std::function<void(const T&)> giveBack = {};  // when an item comes back
        std::function<void(const T&)> destroy = {};   // for items that are not kept
    };

    ObjectPool(Calls calls, size_t capacity, size_t maxIdle) : calls(std::move(calls)), maxIdle(maxIdle) {
        idle.reserve(capacity);
    }

    // The item that came back last, or a new one.
    T take() {
        T item = idle.empty() ? calls.create() : std::move(idle.back());
        if (!idle.empty()) idle.pop_back();
        if (calls.take) calls.take(item);
        return item;
    }

    // Throws if the item already lies in the pool.
    void giveBack(const T& item) {
        if (std::find(idle.begin(), idle.end(), item) != idle.end())
            throw std::logic_error("an item came back to its pool twice");
        if (calls.giveBack) calls.giveBack(item);
        if (idle.size() < maxIdle)
            idle.push_back(item);
        else if (calls.destroy)
            calls.destroy(item);
    }

    void clear() {
        for (const T& item : std::exchange(idle, {}))
            if (calls.destroy) calls.destroy(item);
    }

    size_t idleCount() const { return idle.size(); }

  private:
    Calls calls;
    size_t maxIdle;
    std::vector<T> idle;
};

}  // namespace engine
