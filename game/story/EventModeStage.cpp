// The scenery of a story: backgrounds, pictures, effects, the skeletal scene and the shake.
#include "game/story/EventMode.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/draw/RenewableTexture.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/story/StageProps.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

namespace {

// Up to 50 units either way in x and y. The depth stays 0, so a jolt never changes what is in
// front.
glm::vec3 RandomJolt() {
    engine::GeneralRandom& random = engine::generalRandom();
    return {random.range(-50, 50), random.range(-50, 50), 0};
}

void MoveTo(engine::Object* object, const glm::vec3& position) {
    if (object) object->setLocalPosition(position);
}

template <class Part>
engine::Object* ObjectOf(const engine::Ref<Part>& part) {
    return part ? part->object() : nullptr;
}

}  // namespace

// Takes everything off the stage without destroying the figures and effects, which stay in their
// lists under their keys and can be shown again.
void EventMode::Clear() {
    for (engine::Object* part : {Wipe.get(), FaceLeftRoot.get(), FaceRightRoot.get(), ObjectOf(FaceChar),
                                 ObjectOf(FaceWipe), ObjectOf(CGFrame)})
        OptionalWidgets::Show(part, false);
    for (const auto& [key, figure] : faceList) SetFaceActive(key, false);
    for (const auto& [name, effect] : fxList) OptionalWidgets::Show(effect, false);
    HideWipesBut("");
    // With no currentSprite, ShowSpeaker treats even the face that spoke last as new and places it
    // again. That is why CurrentFace can keep its value.
    currentFaceLeft = currentFaceRight = currentSprite = nullptr;
    inWipeMode = false;
    currentWipeKey.clear();
    message.clear();
    SetAuto(isAuto);
    if (nextBtn) nextBtn->playAudioSFX = true;
    if (storyProgress) storyProgress->setValue(0);
}

// -- Backgrounds: a picture, or else an object --

std::string EventMode::BackgroundPath(const std::string& name) {
    // One name in a story can thus lead to a different picture for each language.
    return engine::replaceAll(name, ProjectConfig::KeyWord::LANGUAGE, LangMaintainData::GetLangTag());
}

// One in each frame, as reading a picture's file takes a while. The story may be over before.
engine::Routine<> EventMode::PrepareBackgrounds(std::vector<std::string> names) {
    // The names come in by value, as the routine runs on over several frames after its caller has
    // returned. They go through BackgroundPath like those in ShowBackground, so both ask for the
    // same picture.
    for (const std::string& name : names) {
        co_await engine::nextFrame();
        engine::RenewableTexture::prepare(FileManager::LoadBG(BackgroundPath(name)).get());
    }
}

void EventMode::ShowBackground(const std::string& name) {
    const std::string path = BackgroundPath(name);
    const auto picture = FileManager::LoadBG(path);
    // Without a picture, the widget is hidden and the same path is tried as an object.
    OptionalWidgets::Show(background, picture != nullptr);
    if (!picture) return SetupBackGroundObject(path);
    HideBackgroundObject();
    if (background) background->setTexture(picture);
}

void EventMode::SetupBackGroundObject(const std::string& fileName) {
    // An object is loaded once and kept under its path. If loading fails the entry stays null, so
    // the next request tries again.
    engine::Ref<engine::Object>& scenery = backgroundObjs[fileName];
    if (!scenery) {
        const auto [bundle, asset] = FileManager::AnalysisPath(fileName);
        scenery = StageProps::Place(FileManager::LoadPrefab(bundle, asset), backgroundRoot);
    }
    // Leaves before the swap, so an object that is already shown stays when the new one can't be
    // loaded.
    if (!scenery) return engine::logWarning("Failed to load prefab: " + fileName);
    // Asking for the current object again doesn't switch it off and on.
    if (fileName != currentBackgroundObjKey) HideBackgroundObject();
    scenery->setActive(true);
    currentBackgroundObjKey = fileName;
}

void EventMode::HideBackgroundObject() {
    // The key is kept, so the same object can come back after a picture by being activated.
    if (!currentBackgroundObjKey.empty())
        OptionalWidgets::Show(backgroundObjs[currentBackgroundObjKey], false);
}

// -- In front of them --

void EventMode::ShowCutscene(const std::string& name) {
    // There is one cutscene at a time. The old one goes first, and if the new one fails to load
    // none is left.
    if (cutsceneObject) cutsceneObject->destroy();
    cutsceneObject = StageProps::Place(FileManager::LoadPrefab("eventprefab", name), CutsceneRoot);
    if (!cutsceneObject) engine::logWarning("Failed to load prefab: " + name);
}

void EventMode::FadeFrameIn() {
    CGFrame->object()->setActive(true);
    // Starts from 0 even if the frame was already visible, and the tween takes it to 1 in 1.05
    // seconds.
    CGFrame->setAlpha(0);
    engine::TweenAlpha::begin(CGFrame->object(), 1.05f, 1)->curve = engine::Curve::easeInOut();
}

engine::Object* EventMode::GetFx(const std::string& fxName, bool needInstantiate) {
    if (fxName.empty()) return nullptr;
    engine::Ref<engine::Object>& effect = fxList[fxName];
    // Without needInstantiate this only looks, and null means that the effect was not made yet. A
    // failed load also leaves null and is tried again by the next call that may make it.
    if (effect || !needInstantiate) return effect;
    const auto original = FileManager::LoadFX(fxName);
    if (!original || !original->root()) return nullptr;
    effect = original->copy(object());
    effect->setLocalScale({1, 1, 1});
    return effect;
}

void EventMode::ShowFx(const std::string& fxName, const glm::vec3& position) {
    engine::Object* effect = GetFx(fxName, true);
    if (!effect) return;
    // Set on each showing, since the effect may be one that was used elsewhere before.
    effect->setLocalPosition(position);
    effect->setActive(true);
}

// -- The skeletal scene --

engine::Object* EventMode::DuplicateSpineRoot() {
    if (!SpineRootPrefab || !SpineRoot) return nullptr;
    engine::Object* root = engine::copyObject(SpineRootPrefab, SpineRoot);
    // The copy brings the values of its prefab with it, so it is put at the origin of SpineRoot in
    // plain scale.
    root->setLocalPosition({0, 0, 0});
    root->setLocalScale({1, 1, 1});
    root->setActive(true);
    return root;
}

void EventMode::ClearSpineCG() {
    if (spineObject) spineObject->object()->destroy();
}

void EventMode::HandleEvent(engine::TrackEntry&, const engine::SkeletonEvent& event) {
    if (event.name == "SFX") SystemSFX::GetInstance().Play(event.text);
    // Makes a new effect for each event and doesn't enter it in fxList, so Clear has no hold on
    // it.
    if (event.name == "FX") StageProps::Place(FileManager::LoadFX(event.text), object());
}

// -- The shake: what is near moves most, and all comes to rest with the time that is left --

void EventMode::Shake(float seconds) {
    if (ShakeTime <= 0) return;
    // Stops at exactly 0, which makes the last jolt zero and puts the background, the frame and
    // the skeletal scene back at their stored positions. Later calls return at once and leave them
    // there.
    ShakeTime = std::max(ShakeTime - seconds, 0.f);
    // With 0.5 seconds left, a jolt of 40 shrinks to 20. The frame then moves by 19, the
    // background by 5 and the skeletal scene by 0.5.
    const glm::vec3 jolt = RandomJolt() * ShakeTime;
    MoveTo(backgroundRoot, BGPos + jolt * 0.25f);
    MoveTo(ObjectOf(CGFrame), CGPos + jolt * 0.95f);
    MoveTo(SpineRoot, SpinePos + jolt * 0.025f);
    // Each side draws a jolt of its own, so the two speakers don't sway in step.
    MoveTo(ObjectOf(currentFaceLeft), RandomJolt() * ShakeTime * 0.95f);
    MoveTo(ObjectOf(currentFaceRight), RandomJolt() * ShakeTime * 0.95f);
}
