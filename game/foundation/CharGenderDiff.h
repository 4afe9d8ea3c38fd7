/*
 * Finds a part by its position and a position by its part, within the list of one gender; both
 * lookups answer -1 where nothing fits.
 */
#pragma once

#include <algorithm>
#include <vector>

// The ids of the avatar parts that each gender can choose from.
struct CharGenderDiff {
    std::vector<int> FEMALE;
    std::vector<int> MALE;

    int GetSize_max(int gender) const { return static_cast<int>(Parts(gender).size()); }

    int GetValue(int gender, int index) const {
        const auto& parts = Parts(gender);
        return index >= 0 && index < static_cast<int>(parts.size()) ? parts[index] : -1;
    }

    // With duplicates the first position wins.
    int GetIndex(int gender, int val) const {
        const auto& parts = Parts(gender);
        auto found = std::find(parts.begin(), parts.end(), val);
        return found == parts.end() ? -1 : static_cast<int>(found - parts.begin());
    }

  private:
    // Every number other than 0 selects MALE.
    const std::vector<int>& Parts(int gender) const { return gender == 0 ? FEMALE : MALE; }
};
