// Who stands on the stage of a story: speakers on two sides, figures placed by commands, and the close-up.
#include "game/story/EventMode.h"

#include "engine/base/Number.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Spring.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/story/StageProps.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr float slideStrength = 15;
// The two sides get different depths, so that overlapping figures don't share one.
constexpr float speakerZ = 0.002f, listenerZ = 0.001f;

// Face 12 gets "autoFace_12", so a face that speaks again finds its figure in faceList instead of
// getting a second copy.
std::string SpeakerKey(const EventNode& node) {
    return "autoFace_" + std::to_string(node.faceID);
}

// These keys share wipeList with those that "wipe on" takes from a node's param.
std::string MainCharacterKey(const EventNode& node) {
    return "autoWipe_" + std::to_string(node.faceID);
}

bool SpeaksInCloseUp(const EventNode& node) {
    return ProjectConfig::EVNET_MAINCHARACTER_USE_WIPE && node.IsMainCharacterLine();
}

// Without a private profile the answer is no.
bool WantsCloseUp() {
    const auto& wishes = ClientData::instance().myProfilePrivate;
    return wishes && wishes->displayMainCharOnWipe;
}

// A path with "spine" in it is a skeleton, any other a flat picture; without one the id counts.
engine::Routine<> SetUpPicture(engine::Ref<MyUnitSprite> sprite, std::string assetName, int faceID) {
    const auto [bundle, asset] = FileManager::AnalysisPath(assetName);
    const bool hasPath = !bundle.empty() && !asset.empty();
    // Lets a bare number stand in the asset name: "1024" with faceID -1 sets up face 1024. Text
    // that is no number gives -1, and then nothing is loaded.
    if (!hasPath && faceID < 0) faceID = engine::parseInt(assetName).value_or(-1);

    // Two of the three set-ups suspend this routine, so the sprite is tested again before its root
    // is touched.
    if (hasPath && assetName.find("spine") == std::string::npos)
        sprite->Setup_big_texture(bundle, asset, {});
    else if (hasPath)
        co_await sprite->Setup_big_spine(bundle, asset, {});
    else if (faceID >= 0)
        co_await sprite->Setup_big(faceID, nullptr, {});
    // Only the set-up of a card shows the skeleton's root by itself.
    if (sprite && (hasPath || !CardData::GetDataInfo(faceID))) sprite->SetSpineRootPosition(nullptr);
}

void SlideToAnchor(engine::Object& figure, const glm::vec3& from) {
    figure.setLocalPosition(from);
    // A figure that starts at its goal must also lose the spring of an earlier slide, which could
    // still move it. With from.x at 300 it starts there instead and glides to 0, keeping y and z.
    if (from.x == 0) return engine::Spring::halt(&figure);
    engine::Spring::begin(&figure, {0, from.y, from.z}, slideStrength);
}

}  // namespace

// -- Making them, once for each key --

MyUnitSprite* EventMode::Registered(const Figures& figures, const std::string& key) {
    // Looks up with find, as operator[] would leave an empty figure behind for a key that was only
    // asked for.
    const auto found = figures.find(key);
    return found == figures.end() ? nullptr : found->second.sprite.get();
}

// Gives back the figure of this key, or copies the original under root if there is none. For a
// figure that exists, root and node have no effect.
EventMode::Figure* EventMode::Register(Figures& figures, const std::string& key, MyUnitSprite* original,
                                       engine::Object* root, const EventNode& node) {
    // Has to come before operator[], so that a refused call leaves no entry in the map.
    if (key.empty() || !original || !root) return nullptr;
    Figure& figure = figures[key];
    if (figure.sprite) return &figure;
    engine::Object* copy = engine::copyObject(original->object(), root);
    copy->name = key;
    figure.sprite = copy->get<MyUnitSprite>();
    // Only the first node of a figure gets its skin in this way. Later nodes change it through
    // StageProps::ChangeLook, once the figure is dressed.
    figure.sprite->SetSpineInit(node.skin, node.skinAnimate);
    return &figure;
}

// A figure that has the look already is ready inside the call.
void EventMode::Dress(Figure& figure, const std::string& assetName, int faceID, Action ready) {
    // A figure has one set-up at a time. Without the stop, an older one could finish later and
    // apply the look of a node that has passed.
    figure.setup.stop();
    figure.setup = CoRoutineHub::GetInstance()->start(Dressing(&figure, assetName, faceID, std::move(ready)));
}

engine::Routine<> EventMode::Dressing(Figure* figure, std::string assetName, int faceID, Action ready) {
    // Asset name and id together name the picture: an empty name and face 12 give "#12". The "#"
    // also means that no look is ever empty.
    const std::string look = assetName + "#" + std::to_string(faceID);
    if (figure->look != look) {
        // Cleared before the wait, because the next Dress may stop this routine halfway. An empty
        // look equals no wanted one, so the picture is then loaded again instead of being taken
        // for complete.
        figure->look.clear();
        co_await SetUpPicture(figure->sprite, assetName, faceID);
        figure->look = look;
    }
    // Runs for a figure that kept its picture too, since the new node may still ask for another
    // skin or light.
    ready();
}

// The sprite comes back at once, perhaps with its picture still loading, so the caller can place
// it already. Look and light follow when the set-up is done.
MyUnitSprite* EventMode::FetchFace(const std::string& key, engine::Object* root, const std::string& assetName,
                                   const EventNode& node, Entrance entrance) {
    Figure* figure = Register(faceList, key, FaceChar, root, node);
    if (!figure) return nullptr;
    figure->sprite->object()->setActive(true);
    // The node is captured as a copy, since this may run long after the call has returned.
    Dress(*figure, assetName, node.faceID, [sprite = figure->sprite, node, entrance] {
        StageProps::ChangeLook(sprite, node);
        StageProps::Light(sprite, entrance.isHighlight, entrance.fadeFrom, entrance.fadeTo,
                          entrance.fadeDuration);
    });
    return figure->sprite;
}

MyUnitSprite* EventMode::FetchWipeFace(const std::string& key, const EventNode& node, float wipeChaScale) {
    Figure* figure = Register(wipeList, key, FaceWipe, WipeRoot, node);
    if (!figure) return nullptr;
    engine::Object& stand = *figure->sprite->object();
    // Set at each call, as a figure that is used again still has the scale of its last node.
    stand.setLocalPosition({0, 0, 0});
    stand.setLocalScale({wipeChaScale, wipeChaScale, 1});
    stand.setActive(true);
    Dress(*figure, node.assetName, node.faceID,
          [sprite = figure->sprite, node] { StageProps::ChangeLook(sprite, node); });
    return figure->sprite;
}

// Makes the figure that a node will need while the screen is still covered.
engine::Routine<> EventMode::PreSetAsset(const EventNode* node) {
    const bool hasSpeaker = node->command.empty() && node->faceID >= 0;
    const bool isCloseUp = hasSpeaker ? SpeaksInCloseUp(*node) : node->command == "wipe on";
    // A line is passed over only if it belongs in the close-up and the player doesn't want that. A
    // command is passed over unless it is "wipe on" or "char on", and so is a line without a face,
    // which counts as neither.
    if (hasSpeaker ? isCloseUp && !WantsCloseUp() : !isCloseUp && node->command != "char on") co_return;

    Figures& figures = isCloseUp ? wipeList : faceList;
    const std::string key = !hasSpeaker ? node->param
                            : isCloseUp ? MainCharacterKey(*node)
                                        : SpeakerKey(*node);
    // A figure that exists may be on the stage, and the steps below would dress it anew and hide
    // it.
    if (Registered(figures, key)) co_return;

    // The grid would move a figure that a command has placed.
    engine::Object* root = hasSpeaker && FaceGrid ? FaceGrid->object() : object();
    // For the main character this scale is provisional: ShowMainCharacter sets the one from the
    // config when the line is read.
    if (!(isCloseUp ? FetchWipeFace(key, *node, node->wipeChaScale)
                    : FetchFace(key, root, node->assetName, *node, {})))
        co_return;
    // Fetching has made the figure active. It is hidden once its set-up has ended, and the line or
    // command that needs it shows it again.
    co_await figures[key].setup;
    OptionalWidgets::Show(figures[key].sprite, false);
}

void EventMode::SetFaceActive(const std::string& key, bool isActive) {
    OptionalWidgets::Show(Registered(faceList, key), isActive);
}

void EventMode::SetWipeActive(const std::string& key, bool isActive) {
    OptionalWidgets::Show(Registered(wipeList, key), isActive);
}

// -- The close-up --

void EventMode::HideWipesBut(const std::string& key) {
    // An empty key spares nobody, because Register refuses empty keys.
    for (const auto& [other, figure] : wipeList)
        if (other != key) SetWipeActive(other, false);
}

void EventMode::ShowWipe(const glm::vec3& cameraPosition) {
    if (WipeCam) WipeCam->setLocalPosition(cameraPosition);
    OptionalWidgets::Show(Wipe, true);
}

// To what "wipe on" has left, after the main character has borrowed the frame.
void EventMode::RestoreWipe() {
    HideWipesBut(currentWipeKey);
    SetWipeActive(currentWipeKey, true);
    // No key means that no "wipe on" is in force, so the frame goes as well. Otherwise the camera
    // returns to its cached place, from which ShowMainCharacter may have moved it.
    if (currentWipeKey.empty()) return OptionalWidgets::Show(Wipe, false);
    ShowWipe(wipeCamCacheOffset);
}

void EventMode::ShowMainCharacter(const EventNode& node) {
    if (node.faceID < 0 || !WantsCloseUp()) return OptionalWidgets::Show(Wipe, false);
    // config("wipeChaScale") reads "eventmode_mainChara_wipeChaScale".
    auto config = [](const std::string& name) {
        return static_cast<float>(ConfigDoubleData::GetConfig("eventmode_mainChara_" + name));
    };
    // currentWipeKey stays untouched here, which is how RestoreWipe knows afterwards whom to bring
    // back.
    HideWipesBut(MainCharacterKey(node));
    FetchWipeFace(MainCharacterKey(node), node, config("wipeChaScale"));
    ShowWipe({config("wipeCam_offset_x"), config("wipeCam_offset_y"), 0});
    StageProps::Light(currentFaceLeft, false);
    StageProps::Light(currentFaceRight, false);
}

// -- Speakers --

void EventMode::ShowLineFigures(const EventNode& node) {
    if (SpeaksInCloseUp(node)) {
        ShowMainCharacter(node);
    } else {
        // Also runs for lines without a face, or the main character would stay in the frame while
        // a narrator speaks.
        RestoreWipe();
        if (node.faceID >= 0) ShowSpeaker(node);
    }
    if (FaceGrid) FaceGrid->layOut();
    ChangeNamedFigure(node);
}

void EventMode::ShowSpeaker(const EventNode& node) {
    // The same face speaking twice in a row stays where it is and only changes its look and light.
    // Any other face goes to the close-up in wipe mode, and to the stage otherwise.
    if (node.faceID != CurrentFace || !currentSprite)
        return inWipeMode ? ShowInCloseUp(node) : ShowNewSpeaker(node);
    StageProps::ChangeLook(currentSprite, node);
    StageProps::Light(currentSprite, true);
}

// Whoever doesn't stand on the stage speaks from the close-up.
void EventMode::ShowInCloseUp(const EventNode& node) {
    // Being found here also proves that the entry exists, so operator[] below adds none. The
    // figure of "wipe on" keeps its key and takes on the face of the line.
    MyUnitSprite* sprite = Registered(wipeList, currentWipeKey);
    if (sprite)
        Dress(wipeList[currentWipeKey], "", node.faceID,
              [sprite, node] { StageProps::ChangeLook(sprite, node); });
}

void EventMode::ShowNewSpeaker(const EventNode& node) {
    // A negative fade, the default of a node, counts as 1, so a line that sets neither value goes
    // from 1 to 1.
    const Entrance entrance{.fadeFrom = node.fadeFrom < 0 ? 1 : node.fadeFrom,
                            .fadeTo = node.fadeTo < 0 ? 1 : node.fadeTo,
                            .fadeDuration = node.duration};
    CurrentFace = node.faceID;
    currentSprite = FetchFace(SpeakerKey(node), FaceGrid ? FaceGrid->object() : object(), "", node, entrance);
    if (!currentSprite) return;
    // New speakers take turns on the two sides. The turn comes after the check, so a figure that
    // could not be made doesn't use one up.
    LastFacePosition = LastFacePosition == Side::Left ? Side::Right : Side::Left;
    PlaceSpeaker(LastFacePosition, static_cast<float>(node.moveFrom));
}

void EventMode::PlaceSpeaker(Side side, float moveFrom) {
    const bool isLeft = side == Side::Left;
    engine::Object* anchor = isLeft ? FaceLeftRoot : FaceRightRoot;
    if (!anchor) return;
    // Puts the speaker on its side and yields whoever stood there. The listener is the figure on
    // the other side, and either may be null.
    MyUnitSprite* displaced = std::exchange(isLeft ? currentFaceLeft : currentFaceRight, currentSprite);
    MyUnitSprite* listener = isLeft ? currentFaceRight : currentFaceLeft;
    // The displaced figure can be the speaker itself. If 12 stands left and 13 right, and 12
    // speaks again, the left side yields 12, which must not be hidden.
    if (displaced && displaced != currentSprite) {
        displaced->object()->setActive(false);
        if (FaceGrid) displaced->object()->setParent(FaceGrid->object(), engine::Placement::KeepLocal);
    }

    // Hair and cloaks would swing from where the figure stood before.
    if (engine::Skeleton* skeleton = currentSprite->spineChar; skeleton && skeleton->pose())
        skeleton->pose()->setLagMix(0);
    // Read before the next line makes the anchor active. When the left side opens, a listener on
    // the right starts at -350 and slides back to 0; in other cases it is put at 0 at once.
    const bool makesRoom = isLeft && !anchor->isActive();
    anchor->setActive(true);
    currentSprite->object()->setParent(anchor, engine::Placement::KeepLocal);
    SlideToAnchor(*currentSprite->object(), {moveFrom, 0, speakerZ});

    if (listener) {
        StageProps::Light(listener, false);
        SlideToAnchor(*listener->object(), {makesRoom ? -350 : 0, 0, listenerZ});
    }
    ChangeSpeakingSpineOrder(currentSprite, {displaced, listener});
}

void EventMode::ChangeSpeakingSpineOrder(MyUnitSprite* speaker, std::initializer_list<MyUnitSprite*> others) {
    // The others come first, as the speaker may be among them as the displaced one and has to end
    // up one above the base.
    for (MyUnitSprite* other : others)
        if (other) other->UpdateSortOrder(faceSortOrder_base);
    speaker->UpdateSortOrder(faceSortOrder_base + 1);
}

void EventMode::ChangeNamedFigure(const EventNode& node) {
    StageProps::ChangeLook(Registered(inWipeMode ? wipeList : faceList, node.param), node);
}

void EventMode::ShowChoiceFigure(const EventNode& node) {
    if (node.faceID < 0 || !FaceSwitch) return;
    choiceFigure.sprite = FaceSwitch;
    FaceSwitch->UpdateSortOrder(faceSortOrder_base + 1);
    // The panel is shown only when the picture is ready, so it doesn't open with the face of an
    // earlier choice.
    Dress(choiceFigure, "", node.faceID, [this, node] {
        StageProps::ChangeLook(FaceSwitch, node);
        OptionalWidgets::Show(FaceSwitchUI, true);
    });
}
