#pragma once

#include <functional>

#include "game/story/script/EventNode.h"

// The choices of a node in the light of the player's flags. Once a choice with a key was made, it is the only
// one that the node still allows.
class StoryChoices {
  public:
    using HasFlag = std::function<bool(const std::string& flag)>;

    StoryChoices(const EventNode& node, HasFlag hasFlag)
        : options(node.option),
          hasFlag(std::move(hasFlag)) {}

    const EventNodeOption* Remembered() const;
    bool IsLocked(int index) const { return Remembered() && !WasMade(options[index]); }
    bool IsValid(int index) const;
    bool WillBeRemembered(int index) const;  // it has a key and was never made

  private:
    bool WasMade(const EventNodeOption& choice) const;

    const std::vector<EventNodeOption>& options;
    HasFlag hasFlag;
};
