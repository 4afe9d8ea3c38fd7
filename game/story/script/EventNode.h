#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

struct EventNode;

// One choice of a "switch". All that ends in "To" names a tag.
struct EventNodeOption {
    std::string name;  // of who says it in the log; empty for the player
    std::string message;
    std::string to, femaleTo, maleTo;
    std::string pickFlagKey;                             // the server's flag that remembers this choice
    std::string normalTo, normalFemaleTo, normalMaleTo;  // in an edition without adult content

    EventNode* next = nullptr;  // none ends the story

    FIELDS(EventNodeOption, void, name, message, to, femaleTo, maleTo, pickFlagKey, normalTo, normalFemaleTo,
           normalMaleTo)
};

// One step of a story: a line of dialogue, or a command. world/STORIES.md tells which fields
// each command reads.
struct EventNode {
    EventNode() = default;
    EventNode(std::string name, std::string message, int faceID)
        : name(std::move(name)),
          message(std::move(message)),
          faceID(faceID) {}

    float wipeChaScale = 1;
    float wipeCamY = 0;
    float wipeCamX = 0;
    std::string command;  // empty for a line
    std::string name;
    std::string message;
    int faceID = -1;
    int moveFrom = 0;
    std::string assetName;
    std::string skin;
    std::vector<std::string> skinAnimate;
    std::string param;
    float x = 0;
    float y = 0;
    float duration = 0.45f;
    float fadeFrom = -1;
    float fadeTo = -1;
    int lockCount = -1;
    std::string style;
    std::string music, cv, sound;
    std::string background, cg, prefab;
    std::string tag;
    std::vector<EventNodeOption> option;
    std::string to, femaleTo, maleTo, adualtTo;
    bool isHighlight = true;
    float autoNext = -1;

    // Filled when the story is linked.
    int index = 0;
    EventNode* next = nullptr;

    EventNode* Next(int index = -1) const;  // after the choice of that index
    void SetNext(EventNode* node) { next = node; }
    bool IsEnd() const { return !next && option.empty(); }
    bool IsMainCharacterLine() const { return name.find("<name>") != std::string::npos; }
    bool ChangesLook() const { return !skin.empty() || !skinAnimate.empty(); }

    FIELDS(EventNode, void, wipeChaScale, wipeCamY, wipeCamX, command, name, message, faceID, moveFrom,
           assetName, skin, skinAnimate, param, x, y, duration, fadeFrom, fadeTo, lockCount, style, music, cv,
           sound, background, cg, prefab, tag, option, to, femaleTo, maleTo, adualtTo, isHighlight, autoNext)
};

using EventNodes = std::vector<std::shared_ptr<EventNode>>;
