#pragma once

#include <bit>
#include <cstddef>
#include <utility>

// The sort of units and targets in a battle. It is not stable, and where it leaves equal entries decides the
// order of actions and draws: the steps below are part of every battle's result and must not be changed.
template <class List, class Compare>
class BattleSort {
  public:
    BattleSort(List& list, Compare& compare) : list(list), compare(compare) {}

    void sort() {
        const auto count = static_cast<std::ptrdiff_t>(list.size());
        if (count >= 2) sort(0, count - 1, 2 * std::bit_width(list.size()));
    }

  private:
    using Index = std::ptrdiff_t;
    static constexpr Index LARGEST_FOR_INSERTION = 16;

    void sort(Index low, Index high, int depth) {
        while (high > low) {
            const Index size = high - low + 1;
            if (size <= LARGEST_FOR_INSERTION) return sortFew(low, high, size);
            if (depth-- == 0) return heapSort(low, size);
            const Index pivot = partition(low, high);
            sort(pivot + 1, high, depth);
            high = pivot - 1;
        }
    }

    void sortFew(Index low, Index high, Index size) {
        if (size == 2) {
            order(low, high);
        } else if (size == 3) {
            order(low, high - 1);
            order(low, high);
            order(high - 1, high);
        } else {
            insertionSort(low, high);
        }
    }

    void insertionSort(Index low, Index high) {
        for (Index next = low + 1; next <= high; ++next) {
            auto entry = std::move(list[next]);
            Index place = next;
            for (; place > low && compare(entry, list[place - 1]) < 0; --place)
                list[place] = std::move(list[place - 1]);
            list[place] = std::move(entry);
        }
    }

    // The bounds of the two inner loops only matter for a comparison that contradicts itself.
    Index partition(Index low, Index high) {
        const Index middle = low + (high - low) / 2;
        order(low, middle);
        order(low, high);
        order(middle, high);
        const Index pivot = high - 1;
        swap(middle, pivot);
        Index left = low;
        Index right = pivot;
        while (left < right) {
            do ++left;
            while (left < pivot && compare(list[left], list[pivot]) < 0);
            do --right;
            while (right > low && compare(list[pivot], list[right]) < 0);
            if (left >= right) break;
            swap(left, right);
        }
        swap(left, pivot);
        return left;
    }

    void heapSort(Index low, Index size) {
        for (Index i = size / 2; i >= 1; --i) siftDown(low, i, size);
        for (Index i = size; i >= 2; --i) {
            swap(low, low + i - 1);
            siftDown(low, 1, i - 1);
        }
    }

    // Positions count from 1, so that the children of i are 2i and 2i + 1.
    void siftDown(Index low, Index i, Index size) {
        const auto at = [&](Index position) -> auto& { return list[low + position - 1]; };
        auto entry = std::move(at(i));
        while (i <= size / 2) {
            Index child = 2 * i;
            if (child < size && compare(at(child), at(child + 1)) < 0) ++child;
            if (compare(entry, at(child)) >= 0) break;
            at(i) = std::move(at(child));
            i = child;
        }
        at(i) = std::move(entry);
    }

    void order(Index a, Index b) {
        if (a != b && compare(list[a], list[b]) > 0) swap(a, b);
    }

    void swap(Index a, Index b) {
        if (a != b) std::swap(list[a], list[b]);
    }

    List& list;
    Compare& compare;
};

// `compare(a, b)` is negative where a stands before b, 0 where they are equal.
template <class List, class Compare>
void battleSort(List& list, Compare compare) {
    BattleSort<List, Compare>(list, compare).sort();
}
