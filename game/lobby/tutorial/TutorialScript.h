#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

// One node of a tutorial's script: a line of speech or, with `command`, an order to the step.
struct TutorialNode {
    std::string name, message;
    int faceID = -1;  // the card that speaks; below 0 the figure stays
    std::string skin;
    std::vector<std::string> skinAnimate;
    std::string command, param;
    std::string pointTo;  // the id that a pointer follows once "on" has shown it
    std::string music, cv, sound;
    std::string tag;
    std::string adualtTo;  // a tag, which begins with the name of the edition that does not jump to it

    FIELDS(TutorialNode, void, name, message, faceID, skin, skinAnimate, command, param, pointTo, music, cv,
           sound, tag, adualtTo)
};

// The nodes of a step, and the place that it has reached in them.
class TutorialScript {
  public:
    TutorialScript() = default;
    explicit TutorialScript(std::vector<TutorialNode> list);
    // "asset" or "bundle/asset", in the player's language. None if it is missing or unreadable.
    static std::optional<TutorialScript> Load(const std::string& name);

    const TutorialNode* currentNode() const;  // none at the end
    void Advance();
    void End() { place = nodes.size(); }

  private:
    size_t SuccessorOf(size_t index) const;
    std::optional<size_t> FindTag(const std::string& tag) const;

    std::vector<TutorialNode> nodes;
    std::vector<size_t> successors;
    size_t place = 0;
};
