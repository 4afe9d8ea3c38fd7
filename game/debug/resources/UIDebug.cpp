/*
 * Drives the resource browser's tabs. A tab handler calls OpenTab, which hides the panels,
 * discards the last model and illustration and empties the left list; the handler then fills that
 * list from one catalog. Each row carries a callback to a member function that shows or plays its
 * asset. What is shown is kept in last3D, lastCG or lastBG3D, so that the next choice can remove
 * it, while lastSpine is a single figure that is set up again for the chosen card. Audio has a
 * second level: a bundle's row lists its clips in the audio panel.
 */
#include "game/debug/resources/UIDebug.h"

#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/draw/AmbientLight.h"
#include "engine/draw/Camera.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Toggle.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/debug/resources/UIDebugAnimation.h"
#include "game/debug/resources/UIDebugCameraSetting.h"
#include "game/debug/resources/UIDebugItemList.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/SceneHelpers.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/story/EventMode.h"

namespace {

constexpr float modelScale = 7;

void discard(engine::Object* shown) {
    if (shown) shown->destroy();
}

}  // namespace

void UIDebug::started() {
    OnLabel3DModel();
    engine::setAmbientLight(glm::vec4(0.6f));
    MusicManager::getMusicPlayer().stopMusic(1);
}

void UIDebug::OnLabel3DModel() {
    OpenTab("Character 3D Model", {CameraPanel->object()});
    // Setup also makes the panel active, so it has to come after OpenTab, which hides it.
    AnimationPanel->Setup({}, {});  // without the skins of the last figure
    List("Model", &UIDebug::ShowModel);
}

void UIDebug::OnLabelWeaponModel() {
    OpenTab("Weapon 3D Model", {CameraPanel->object()});
    List("WeaponModel", &UIDebug::ShowWeapon);
}

void UIDebug::OnLabelSpine() {
    OpenTab("Character Spine", {NormalBG, lastSpine ? lastSpine->object() : nullptr});
    List("CharSpine", &UIDebug::ShowFigure);
}

void UIDebug::OnLabelCG() {
    OpenTab("Character CG", {NormalBG});
    List("CharCG", &UIDebug::ShowIllustration);
}

void UIDebug::OnLabelEffects() {
    OpenTab("Effects Resource", {CameraPanel->object()});
    discard(lastBG3D);
    lastBG3D = ChangeModel("batbg", "SCENE_999", BG3DRoot);
    List("Effects", &UIDebug::ShowEffect, &Resource::Note);
}

void UIDebug::OnLabelAudio() {
    OpenTab("Audio Resource", {NormalBG, AudioPanel->object()});
    // The catalog has a row for each clip, but the list gets one for each bundle: two clips of
    // "bgm" add a single item. The bundle serves as the item's ID, which both isExist and
    // ListClips go by.
    for (const Row<Resource>& row : ResourceListData::GetCatalog("Audio"))
        if (!LeftItemPanel->isExist(row->Bundle))
            LeftItemPanel->AddItem(row->Bundle, row->Bundle, "Audio Bundle", row->Catalog,
                                   [this](const UIDebugItem& item) { ListClips(item.ID); });
    LeftItemPanel->RepositionNow();
}

void UIDebug::OnLabelBG() {
    OpenTab("Background", {CameraPanel->object()});
    List("Background", &UIDebug::ShowBackground);
}

void UIDebug::OnLabelEvent() {
    OpenTab("Event Text", {NormalBG});
    List("Event", &UIDebug::PlayStory);
}

engine::Object* UIDebug::ChangeModel(const std::string& bundleName, const std::string& uiName,
                                     engine::Object* root) {
    return FileManager::OpenUI(bundleName, uiName, root, true);
}

// A background stays until another takes its place.
void UIDebug::CloseAllUI() {
    // The figure of lastSpine is only hidden, as OnLabelSpine shows the same one again; the
    // illustration and the model are destroyed and made afresh.
    for (engine::Object* part :
         {NormalBG.get(), LeftItemPanel->object(), AudioPanel->object(), AnimationPanel->object(),
          CameraPanel->object(), lastSpine ? lastSpine->object() : nullptr})
        MiscUtilities::SwitchState(part, false);
    discard(lastCG);
    discard(last3D);
}

void UIDebug::OpenTab(const std::string& caption, std::initializer_list<engine::Object*> panels) {
    // Closing comes first, since it also hides the panels that this tab is about to show, and the
    // item list itself.
    CloseAllUI();
    for (engine::Object* panel : panels) MiscUtilities::SwitchState(panel, true);
    Caption->setText(caption);
    LeftItemPanel->object()->setActive(true);
    LeftItemPanel->Clear();
}

void UIDebug::List(const std::string& catalog, Show show, std::string Resource::* title) {
    for (const Row<Resource>& row : ResourceListData::GetCatalog(catalog))
        AddRow(*LeftItemPanel, row, (*row).*title, show);
    LeftItemPanel->RepositionNow();
}

void UIDebug::AddRow(UIDebugItemList& list, const Row<Resource>& row, const std::string& title, Show show) {
    // The callback holds its own copy of row, because the reference ends with the caller's loop.
    // Bundle "bgm" with id 7 gives the subtitle "bgm-7".
    list.AddItem(row->Path(), title, row->Bundle + "-" + std::to_string(row->id), row->Catalog,
                 [this, row, show](const UIDebugItem&) { (this->*show)(*row); });
}

void UIDebug::ShowModel(const Resource& row) {
    // The old model goes before the new one is loaded, so a failed load leaves the place empty.
    discard(last3D);
    const auto model = FileManager::Load3D(row.Bundle, row.Asset);
    if (!model) return;
    last3D = model->copy(Char3DRoot);
    last3D->setLocalPosition(glm::vec3(0));
    last3D->setLocalAngles({0, 180, 0});
    // Multiplies the scale that the model came with, so 0.5 becomes 3.5; ShowWeapon instead sets 7
    // whatever it was.
    last3D->setLocalScale(last3D->localScale() * modelScale);
    last3D->setActive(true);
}

void UIDebug::ShowWeapon(const Resource& row) {
    discard(last3D);
    last3D = ChangeModel(row.Bundle, row.Asset, Char3DRoot);
    if (!last3D) return;
    last3D->setLocalPosition({0, 0.6f, 0});
    last3D->setLocalAngles({-90, 0, 0});
    last3D->setLocalScale(glm::vec3(modelScale));
}

void UIDebug::ShowFigure(const Resource& row) {
    // The asset must read as a number, the card's id; with other text the current figure stays as
    // it is.
    const std::optional<int> cardID = engine::parseInt(row.Asset);
    if (!lastSpine || !cardID) return;
    // The handler is registered before the setup coroutine starts, so it is in place at whatever
    // point the setup calls it.
    lastSpine->PresetBeforeSetup({this, &UIDebug::ListSkins});
    CoRoutineHub::GetInstance()->start(lastSpine->Setup_big(*cardID));
    lastSpine->SetupCallback_calling();
}

// Faces are the skins named "00", "01" …
void UIDebug::ListSkins() {
    if (!lastSpine->spineChar) return AnimationPanel->object()->setActive(false);
    const engine::SkeletonData& figure = *lastSpine->spineChar->data();
    std::vector<std::string> skins;
    // The number of skins bounds the search: with "default", "00" and "01" it tries "00" to "02"
    // and keeps two.
    for (int i = 0; i < std::ssize(figure.skins); i++)
        if (std::string name = engine::compose("{0:00}", i); figure.findSkin(name))
            skins.push_back(std::move(name));
    AnimationPanel->Setup(skins, {this, &UIDebug::ChangeSkin});
}

void UIDebug::ChangeSkin(const std::string& skin) {
    if (!lastSpine->spineChar) return;
    // For skin "01" it looks for the gesture "emo_01". If the figure has it, the gesture is passed
    // on with "idle" after it; if not, the list of animations is empty.
    const bool hasGesture = lastSpine->spineChar->data()->findAnimation("emo_" + skin);
    lastSpine->ChangeSkinAndAnimate(
        skin, hasGesture ? std::vector<std::string>{"emo_" + skin, "idle"} : std::vector<std::string>());
}

void UIDebug::ShowIllustration(const Resource& row) {
    discard(lastCG);
    NormalBG->setActive(false);
    lastCG = ChangeModel(row.Bundle, row.Asset, UIRoot);
}

void UIDebug::ShowEffect(const Resource& row) {
    const auto effect = FileManager::LoadFX(row.Bundle, row.Asset);
    if (!effect) return;
    // No member refers to the copy, so changing the tab doesn't remove it and several effects can
    // overlap; destroyAfter ends each one.
    engine::Object* copy = effect->copy(Char3DRoot);
    copy->setPosition({0, 1, 0});
    copy->setAngles(glm::vec3(0));
    copy->destroyAfter(5);
    copy->setActive(true);
}

void UIDebug::ListClips(const std::string& bundle) {
    UIDebugItemList& clips = *AudioPanel->AudioResList;
    clips.Clear();
    for (const Row<Resource>& row : ResourceListData::GetCatalog("Audio"))
        if (row->Bundle == bundle) AddRow(clips, row, row->Asset + ": " + row->Note, &UIDebug::PlayClip);
    clips.RepositionNow();
}

void UIDebug::PlayClip(const Resource& row) {
    // The bundle "bgm" goes to the music player; clips of other bundles play as sound effects.
    if (row.Bundle == "bgm") return MusicManager::play(FileManager::LoadBGM(row.Path()), 1, 1, 0);
    SystemSFX::GetInstance().Play(row.Path());
}

void UIDebug::ShowBackground(const Resource& row) {
    discard(lastBG3D);
    lastBG3D = ChangeModel(row.Bundle, row.Asset, BG3DRoot);
}

// The story player removes itself at the story's end.
void UIDebug::PlayStory(const Resource& row) {
    const auto screen = FileManager::LoadPrefab("EventMode");
    if (!screen) return engine::logWarning("Load resource in \"EventMode\" failed.");
    if (!screen->root()) return engine::logWarning("Clone EventMode prefab failed.");
    const engine::Ref<engine::Object> copy = screen->copy(UIRoot);
    EventMode* story = copy->get<EventMode>();
    if (!story) {
        engine::logWarning("EventMode prefab didn't attach Script.");
        return copy->destroy();
    }
    // The copy is active before Load runs. If Load reports failure it is destroyed here, since no
    // story then plays to an end that would remove it.
    copy->setActive(true);
    if (story->Load(row.Path())) return engine::logInfo("Play event: " + row.Path());
    engine::logWarning("Play event [" + row.Path() + "] failed.");
    discard(copy);
}
