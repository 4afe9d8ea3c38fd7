#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Json.h"
#include "engine/motion/Curve.h"

namespace engine {

// From its time on a field has this value, written as in templates.
struct ClipStep {
    float time = 0;
    JsonValue value;
    FIELDS(ClipStep, void, time, value)
};

// How one field changes: numbers follow a curve, all else goes in steps.
struct ClipTrack {
    std::string path;   // of the object, from the one that has the player
    std::string field;  // "at.y", "Sprite.alpha"; see MovedField
    Curve keys;
    std::vector<ClipStep> steps;
    FIELDS(ClipTrack, void, path, field, keys, steps)
};

// A message to the object that has the player.
struct ClipEvent {
    float time = 0;
    std::string action;
    JsonValue argument;  // a number, flag or text, if any
    FIELDS(ClipEvent, void, time, action, argument)
};

// A movement of objects and their fields, to be played on any tree that has them. Its file is a text:
//
//     {"length": 0.5, "loops": false,
//      "tracks": [{"path": "Cup", "field": "at.y", "keys": [[0, 0], [0.3, 20]]},
//                 {"path": "Die", "field": "Sprite.sprite", "steps": [[0, "one"], [0.2, "six"]]}],
//      "events": [[0.3, "Hit", 7]]}
class Clip : public AssetBase {
  public:
    float length = 0;  // without one the last key, step or event ends it
    bool loops = false;
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;  // in the order of their times

  private:
    FIELDS(Clip, void, length, loops, tracks, events)
};

}  // namespace engine
