#pragma once

#include <glm/vec3.hpp>

#include "engine/base/Fields.h"
#include "game/story/stage/FigureSet.h"

// A framed close-up of one figure at a time, filmed by a camera of its own. Commands open it, and the main
// character borrows it for lines of their own.
class StoryCloseUp : public engine::Referable {
  public:
    // -- Set by the template --
    engine::Ref<MyUnitSprite> FaceWipe;                   // the original of all
    engine::Ref<engine::Object> WipeRoot, Wipe, WipeCam;  // the cast, the frame and the camera

    static bool IsForMainCharacter(const EventNode& line);

    // Makes the figure that the node will need while the screen is still covered.
    engine::Routine<> PreSetAsset(const EventNode* node);

    void WipeOn(const EventNode& node);
    void WipeOff() { inWipeMode = false; }  // it stays on the screen
    void WipeClose();
    void Clear();
    // From "wipe on" on whoever doesn't stand on the stage speaks here.
    bool IsInWipeMode() const { return inWipeMode; }
    void ShowSpeaker(const EventNode& node);
    void CharChange(const EventNode& node);

    bool ShowMainCharacter(const EventNode& node);  // false if the player doesn't want to see them
    void Restore();                                 // to what "wipe on" has left

  private:
    MyUnitSprite* FetchWipeFace(const std::string& key, const EventNode& node, float wipeChaScale);
    void ShowFrom(const glm::vec3& cameraPosition);

    FigureSet wipeList;
    bool inWipeMode = false;
    std::string currentWipeKey;
    glm::vec3 wipeCamCacheOffset{0};

    FIELDS(StoryCloseUp, void, FaceWipe, WipeRoot, Wipe, WipeCam)
};
