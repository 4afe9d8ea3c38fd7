#pragma once

#include <algorithm>

#include "game/story/script/EventNode.h"

// How long things take in a story, in seconds.
namespace StoryTiming {

// For which auto mode lets a line stand after its last character.
inline float ReadingTime(size_t characters, float voiceLength, bool followsRememberedChoice) {
    const float reading = std::clamp(characters * 0.1f, 1.f, 3.f) + (followsRememberedChoice ? 2 : 0);
    return std::max(reading, voiceLength + 0.5f);
}

struct Fade {
    explicit Fade(const EventNode& node)
        : out(node.x > 0 ? node.x : node.duration / 2),
          in(node.y > 0 ? node.y : node.duration / 2),
          hold(std::max(0.f, node.duration - out - in)) {}

    float out, in, hold;
};

}  // namespace StoryTiming
