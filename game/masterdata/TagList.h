#pragma once

#include <algorithm>
#include <optional>
#include <vector>

// The tags of a row, its own id among them, so that a rule about tags can also name one thing.
class TagList {
  public:
    const std::vector<int>& withOwnID(int id) const {
        if (id != 0 && std::ranges::find(tags, id) == tags.end()) tags.push_back(id);
        return tags;
    }
    // None, as a null in the file, keeps the tags.
    void set(std::optional<std::vector<int>> value) {
        if (value) tags = std::move(*value);
    }

  private:
    mutable std::vector<int> tags;
};
