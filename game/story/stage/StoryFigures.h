#pragma once

#include <array>

#include "engine/base/Fields.h"
#include "game/story/stage/FigureSet.h"

namespace engine {
class Container;
}

// Who stands on the stage of a story: speakers, who take turns on two sides, and those whom commands place.
class StoryFigures : public engine::Referable {
  public:
    // -- Set by the template --
    engine::Ref<MyUnitSprite> FaceChar;  // the original of all
    engine::Ref<engine::Object> FaceLeftRoot, FaceRightRoot;
    engine::Ref<engine::Container> FaceGrid;  // holds the speakers who are on neither side

    void Begin(engine::Object& ownGround);  // where commands place their figures
    // Makes the figure that the node will need while the screen is still covered.
    engine::Routine<> PreSetAsset(const EventNode* node);

    bool IsSpeaking(int faceID) const;
    void ShowSpeaker(const EventNode& node);
    void DimSpeakers();
    void LayOut();
    int SpeakerOrder() const { return faceSortOrder_base + 1; }
    std::array<engine::Object*, 2> OnBothSides() const;

    void CharOn(const EventNode& node);
    void CharOff(const EventNode& node);
    void CharMove(const EventNode& node, float duration);
    void CharHighlight(const EventNode& node);
    void CharChange(const EventNode& node);

    void Clear();
    void ForgetSpeaker() { CurrentFace = -1; }
    void StartOver();  // the first speaker takes the right side again

  private:
    enum class Side { Left, Right };

    // How a figure comes onto the stage.
    struct Entrance {
        bool isHighlight = true;
        float fadeFrom = 1, fadeTo = 1, fadeDuration = 0;
    };

    engine::Object* SpeakersRoot() const;
    MyUnitSprite* FetchFace(const std::string& key, engine::Object* root, const std::string& assetName,
                            const EventNode& node, Entrance entrance);
    void ShowNewSpeaker(const EventNode& node);
    void PlaceSpeaker(Side side, float moveFrom);
    void ChangeSpeakingSpineOrder(MyUnitSprite* speaker, std::initializer_list<MyUnitSprite*> others) const;

    engine::Ref<engine::Object> ground;
    FigureSet faceList;
    engine::Ref<MyUnitSprite> currentFaceLeft, currentFaceRight, currentSprite;
    int CurrentFace = -1;
    Side LastFacePosition = Side::Left;
    int faceSortOrder_base = 0;
    int face_counter = 0;

    FIELDS(StoryFigures, void, FaceChar, FaceLeftRoot, FaceRightRoot, FaceGrid)
};
