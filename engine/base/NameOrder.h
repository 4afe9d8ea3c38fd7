#pragma once

#include <algorithm>
#include <iterator>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// The one order of sort keys and row names: by code units, but "_" stands just before "0", so that headers
// precede their rows. Negative, 0 or positive.
int compareNames(std::string_view a, std::string_view b);

struct NameLess {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const { return compareNames(a, b) < 0; }
};

// A stable sort that also ends well when `less` is no strict order, as where numbers and names are mixed ("9"
// < "10" < "1a" < "9"); std::sort may then run out of the range.
template <class Range, class Less>
void stableMergeSort(Range& range, Less less) {
    using Item = typename std::iterator_traits<decltype(std::begin(range))>::value_type;
    const auto items = std::begin(range);
    const std::ptrdiff_t count = std::end(range) - items;
    std::vector<Item> left;

    for (std::ptrdiff_t width = 1; width < count; width *= 2) {
        for (std::ptrdiff_t start = 0; start + width < count; start += 2 * width) {
            const std::ptrdiff_t middle = start + width;
            const std::ptrdiff_t end = std::min(middle + width, count);
            if (!less(items[middle], items[middle - 1])) continue;
            left.assign(std::make_move_iterator(items + start), std::make_move_iterator(items + middle));
            std::ptrdiff_t to = start;
            std::ptrdiff_t right = middle;
            for (Item& item : left) {
                while (right < end && less(items[right], item)) items[to++] = std::move(items[right++]);
                items[to++] = std::move(item);
            }
        }
    }
}

}  // namespace engine
