/*
 * Brings figures onto the stage of a story from one cached list. A new speaker takes the side
 * opposite to the last one, is lit and drawn in front, while the figure on the other side turns
 * grey; commands place their figures freely by key. PreSetAsset makes either kind in advance and
 * hides it. Begin has to come first, since it sets the ground and the sort order on which the
 * speaker's order builds.
 */
#include "game/story/stage/StoryFigures.h"

#include "engine/motion/TweenPosition.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Spring.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/story/script/EventNode.h"
#include "game/story/stage/StageProps.h"
#include "game/story/stage/StoryCloseUp.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

constexpr float slideStrength = 15;
// Two depths, so that speaker and listener don't lie in the same plane where they overlap.
constexpr float speakerZ = 0.002f, listenerZ = 0.001f;

// Speakers share the list with figures that commands name by their parameter. The prefix keeps
// them apart: id 12 becomes "autoFace_12".
std::string SpeakerKey(const EventNode& node) {
    return "autoFace_" + std::to_string(node.faceID);
}

void SlideToAnchor(engine::Object& figure, const glm::vec3& from) {
    figure.setLocalPosition(from);
    // The figure is in its place already, but a spring from an earlier slide could still pull at
    // it.
    if (from.x == 0) return engine::Spring::halt(&figure);
    engine::Spring::begin(&figure, {0, from.y, from.z}, slideStrength);
}

}  // namespace

// -- Making them --

void StoryFigures::Begin(engine::Object& ownGround) {
    ground = &ownGround;
    if (FaceChar) faceSortOrder_base = FaceChar->spineCharSortOrder;
}

// Without a grid the speakers are made on the ground, like the figures of commands.
engine::Object* StoryFigures::SpeakersRoot() const {
    return FaceGrid ? FaceGrid->object() : ground.get();
}

engine::Routine<> StoryFigures::PreSetAsset(const EventNode* node) {
    const bool isSpeaker =
        node->command.empty() && node->faceID >= 0 && !StoryCloseUp::IsForMainCharacter(*node);
    if (!isSpeaker && node->command != "char on") co_return;
    const std::string key = isSpeaker ? SpeakerKey(*node) : node->param;
    // The grid would move a figure that a command has placed.
    engine::Object* root = isSpeaker ? SpeakersRoot() : ground.get();
    if (!faceList.Find(key) && FetchFace(key, root, node->assetName, *node, {}))
        co_await faceList.HideOnceDressed(key);
}

// `root` counts only when the figure is made; one that exists stays under its present parent.
MyUnitSprite* StoryFigures::FetchFace(const std::string& key, engine::Object* root,
                                      const std::string& assetName, const EventNode& node,
                                      Entrance entrance) {
    const engine::Ref<MyUnitSprite> sprite = faceList.Fetch(key, FaceChar, root, node);
    if (!sprite) return nullptr;
    sprite->object()->setActive(true);
    // Light and fade wait for the picture. The handler holds its own reference to the figure,
    // since it may run long after this call. If the figure is dressed again before that, this
    // entrance is dropped and the later one applies.
    faceList.Dress(key, node, assetName, [sprite, entrance] {
        StageProps::Light(sprite, entrance.isHighlight, entrance.fadeFrom, entrance.fadeTo,
                          entrance.fadeDuration);
    });
    return sprite;
}

// -- Speakers --

bool StoryFigures::IsSpeaking(int faceID) const {
    // The id alone isn't enough: Clear drops the sprite but leaves the id, and the same speaker
    // must then enter anew.
    return currentSprite && faceID == CurrentFace;
}

// Whoever goes on speaking keeps their side. They are lit again because DimSpeakers may have
// greyed them in between.
void StoryFigures::ShowSpeaker(const EventNode& node) {
    if (!IsSpeaking(node.faceID)) return ShowNewSpeaker(node);
    StageProps::ChangeLook(currentSprite, node);
    StageProps::Light(currentSprite, true);
}

void StoryFigures::ShowNewSpeaker(const EventNode& node) {
    // Negative fade values count as not given and mean fully visible: from 0, to -1 and a duration
    // of 0.5 fade the figure in from 0 to 1 within half a second.
    const Entrance entrance{.fadeFrom = node.fadeFrom < 0 ? 1 : node.fadeFrom,
                            .fadeTo = node.fadeTo < 0 ? 1 : node.fadeTo,
                            .fadeDuration = node.duration};
    CurrentFace = node.faceID;
    currentSprite = FetchFace(SpeakerKey(node), SpeakersRoot(), "", node, entrance);
    if (!currentSprite) return;
    // The side changes only once there is a figure, so a speaker without one doesn't use up a
    // turn.
    LastFacePosition = LastFacePosition == Side::Left ? Side::Right : Side::Left;
    PlaceSpeaker(LastFacePosition, static_cast<float>(node.moveFrom));
}

void StoryFigures::PlaceSpeaker(Side side, float moveFrom) {
    const bool isLeft = side == Side::Left;
    engine::Object* anchor = isLeft ? FaceLeftRoot : FaceRightRoot;
    if (!anchor) return;
    MyUnitSprite* displaced = std::exchange(isLeft ? currentFaceLeft : currentFaceRight, currentSprite);
    MyUnitSprite* listener = isLeft ? currentFaceRight : currentFaceLeft;
    // When two speakers take turns, each returns to their own side and displaces themselves; they
    // must not be hidden then. Anyone else leaves the side and waits in the grid, if there is one.
    if (displaced && displaced != currentSprite) {
        displaced->object()->setActive(false);
        if (FaceGrid) displaced->object()->setParent(FaceGrid->object(), engine::Placement::KeepLocal);
    }

    // Hair and cloaks would swing from where the figure stood before.
    if (engine::Skeleton* skeleton = currentSprite->spineChar; skeleton && skeleton->pose())
        skeleton->pose()->setLagMix(0);
    // Has to be read before the anchor is activated in the next line. It holds for the first
    // speaker on the left since the side was last hidden.
    const bool makesRoom = isLeft && !anchor->isActive();
    anchor->setActive(true);
    currentSprite->object()->setParent(anchor, engine::Placement::KeepLocal);
    SlideToAnchor(*currentSprite->object(), {moveFrom, 0, speakerZ});

    if (listener) {
        StageProps::Light(listener, false);
        // When the left side opens, the listener starts 350 to the left of their anchor and slides
        // back to it. Otherwise they stand at the anchor at once, and a slide still under way
        // ends.
        SlideToAnchor(*listener->object(), {makesRoom ? -350 : 0, 0, listenerZ});
    }
    ChangeSpeakingSpineOrder(currentSprite, {displaced, listener});
}

void StoryFigures::ChangeSpeakingSpineOrder(MyUnitSprite* speaker,
                                            std::initializer_list<MyUnitSprite*> others) const {
    for (MyUnitSprite* other : others)
        if (other) other->UpdateSortOrder(faceSortOrder_base);
    // Comes last because the displaced figure may be the speaker, whose order the loop has just
    // lowered.
    speaker->UpdateSortOrder(SpeakerOrder());
}

// The id of the speaker stays, so if they go on speaking they are lit again without changing
// sides.
void StoryFigures::DimSpeakers() {
    StageProps::Light(currentFaceLeft, false);
    StageProps::Light(currentFaceRight, false);
}

void StoryFigures::LayOut() {
    if (FaceGrid) FaceGrid->layOut();
}

// An empty side gives null, which StageShake::Advance passes over.
std::array<engine::Object*, 2> StoryFigures::OnBothSides() const {
    return {currentFaceLeft ? currentFaceLeft->object() : nullptr,
            currentFaceRight ? currentFaceRight->object() : nullptr};
}

// -- Those whom commands place --

void StoryFigures::CharOn(const EventNode& node) {
    MyUnitSprite* figure =
        FetchFace(node.param, ground, node.assetName, node, {.isHighlight = node.isHighlight});
    if (!figure) return;
    // A move left over from CharMove would carry the figure away from the place it is given next.
    if (auto* move = figure->object()->get<engine::TweenPosition>()) move->setEnabled(false);
    figure->object()->setLocalPosition({node.x, node.y, 0});
    // The counter isn't reset by Clear or StartOver, so each figure placed gets an index of its
    // own, even one placed again under the same key.
    figure->SetZAxisByIndex(++face_counter);
}

void StoryFigures::CharOff(const EventNode& node) {
    faceList.SetActive(node.param, false);
}

void StoryFigures::CharMove(const EventNode& node, float duration) {
    if (MyUnitSprite* figure = faceList.Find(node.param))
        engine::TweenPosition::begin(figure->object(), duration, {node.x, node.y, 0});
}

void StoryFigures::CharHighlight(const EventNode& node) {
    StageProps::Light(faceList.Find(node.param), node.isHighlight);
}

void StoryFigures::CharChange(const EventNode& node) {
    StageProps::ChangeLook(faceList.Find(node.param), node);
}

// -- Clearing --

void StoryFigures::Clear() {
    OptionalWidgets::Show(FaceLeftRoot, false);
    OptionalWidgets::Show(FaceRightRoot, false);
    OptionalWidgets::Show(FaceChar, false);
    faceList.HideAllBut("");
    currentFaceLeft = currentFaceRight = currentSprite = nullptr;
}

void StoryFigures::StartOver() {
    ForgetSpeaker();
    // This is the side taken last, so Left sends the next new speaker to the right.
    LastFacePosition = Side::Left;
}
