/*
 * Shows a story's background, framed picture and cutscene, each independent of the other two. A
 * background name becomes a path for the current language; if a picture loads from that path it
 * goes into the widget, otherwise the path is taken as a prefab. Objects made from prefabs stay in
 * backgroundObjs and are switched on and off rather than made anew, with currentBackgroundObjKey
 * naming the one shown last.
 */
#include "game/story/stage/StoryScenery.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/RenewableTexture.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/widgets/Picture.h"
#include "game/assets/DownloadImgManager.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/story/script/EventNode.h"
#include "game/story/stage/StageProps.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

// Preparing and showing both build their path here, so a picture is prepared under the same path
// that later shows it.
std::string BackgroundPath(const std::string& name) {
    return engine::replaceAll(name, ProjectConfig::KeyWord::LANGUAGE, LangMaintainData::GetLangTag());
}

}  // namespace

// -- Backgrounds --

// One in each frame, as reading a picture's file takes a while. A picture that isn't painted for a while may
// lose its pixels, so those that come late in a story are asked for again and again.
engine::Routine<> StoryScenery::PrepareBackgrounds(std::vector<std::string> names) {
    // Holds the pictures for as long as the routine lives. The loop at the end never finishes by
    // itself, so whoever runs the routine has to stop it.
    std::vector<engine::AssetPtr<engine::Texture>> pictures;
    for (const std::string& name : names) {
        co_await engine::nextFrame();
        pictures.push_back(FileManager::LoadBG(BackgroundPath(name)));
        engine::RenewableTexture::prepare(pictures.back().get());
    }
    for (;;) {
        co_await engine::seconds(0.5);
        for (const auto& picture : pictures) engine::RenewableTexture::prepare(picture.get());
    }
}

void StoryScenery::ShowBackground(const std::string& name) {
    const std::string path = BackgroundPath(name);
    const auto picture = FileManager::LoadBG(path);
    OptionalWidgets::Show(background, picture != nullptr);
    if (!picture) return SetupBackGroundObject(path);
    HideBackgroundObject();
    if (!background) return;
    background->setTexture(picture);
    // Height stays and width follows the picture: 2048 by 1024 in a widget 640 high gives 640 *
    // 2048 / 1024 = 1280. Multiplying first matters, as shape.x / shape.y alone would be a
    // whole-number division.
    const glm::ivec2 shape = background->textureSize();  // a wide one reaches beyond the screen's sides
    if (shape.y > 0) background->setSize({background->height() * shape.x / shape.y, background->height()});
}

void StoryScenery::SetupBackGroundObject(const std::string& fileName) {
    // A name seen for the first time gets an empty entry, and one that failed to load stays empty,
    // so the next call tries again. The reference survives the lookup in HideBackgroundObject,
    // because a std::map doesn't move its entries.
    engine::Ref<engine::Object>& scenery = backgroundObjs[fileName];
    if (!scenery) {
        const auto [bundle, asset] = FileManager::AnalysisPath(fileName);
        scenery = StageProps::Place(FileManager::LoadPrefab(bundle, asset), backgroundRoot);
    }
    if (!scenery) return engine::logWarning("Failed to load prefab: " + fileName);
    // Comes after the check above, so a prefab that fails to load leaves the previous object and
    // its key as they were.
    if (fileName != currentBackgroundObjKey) HideBackgroundObject();
    scenery->setActive(true);
    currentBackgroundObjKey = fileName;
}

void StoryScenery::HideBackgroundObject() {
    // Without this test the lookup would add an entry for the empty key. The key is kept after
    // hiding, so hiding twice does no harm.
    if (!currentBackgroundObjKey.empty())
        OptionalWidgets::Show(backgroundObjs[currentBackgroundObjKey], false);
}

void StoryScenery::ClearBackground() {
    if (background) background->setTexture(nullptr);
    HideBackgroundObject();
}

// -- The framed picture --

void StoryScenery::ImageOn(const EventNode& node) {
    if (!CGFrame) return;
    CGFrame->setTexture(FileManager::LoadBG(node.cg));
    FadeFrameIn();
}

void StoryScenery::DownloadImage(const EventNode& node) {
    if (node.cg.empty() || !CGFrame) return;
    if (node.cg == "clear") return ImageOff();
    DownloadImgManager::GetInstance()->DownloadImg(node.cg, CGFrame);
    FadeFrameIn();
}

void StoryScenery::FadeFrameIn() {
    CGFrame->object()->setActive(true);
    CGFrame->setAlpha(0);
    engine::TweenAlpha::begin(CGFrame->object(), 1.05f, 1)->curve = engine::Curve::easeInOut();
}

void StoryScenery::ImageOff() {
    if (!CGFrame) return;
    // The texture goes only when the fade has ended; dropped earlier, the picture would vanish at
    // once. The lambda holds its own reference to the frame and needs nothing else from this
    // class.
    engine::TweenAlpha::begin(CGFrame->object(), 0.5f, 0)->onFinished +=
        {CGFrame.get(), [frame = CGFrame] {
             frame->object()->setActive(false);
             frame->setTexture(nullptr);
         }};
}

void StoryScenery::HideImage() {
    OptionalWidgets::Show(CGFrame, false);
}

// -- Cutscenes --

void StoryScenery::ShowCutscene(const std::string& name) {
    if (cutsceneObject) cutsceneObject->destroy();
    cutsceneObject = StageProps::Place(FileManager::LoadPrefab("eventprefab", name), CutsceneRoot);
    if (!cutsceneObject) engine::logWarning("Failed to load prefab: " + name);
}

// Empties the whole root, not just cutsceneObject. The loop relies on destroy taking the child out
// of childList at once.
void StoryScenery::ClearCutscenes() {
    while (CutsceneRoot && !CutsceneRoot->childList().empty()) CutsceneRoot->childList().back()->destroy();
}
