/*
 * Declares the browser's three layers: the public tab handlers, the private helpers that open a
 * tab and fill its list, and the functions that show or play one row. List and AddRow tie them
 * together by taking a pointer to one of those functions, so a new kind of resource needs a
 * handler and a function of the Show type.
 */
#pragma once

#include <initializer_list>
#include <string>

#include "engine/scene/Component.h"
#include "game/debug/resources/ResourceListData.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine
class MyUnitSprite;
class UIDebugAnimation;
class UIDebugAudioList;
class UIDebugCameraSetting;
class UIDebugItemList;

// The resource browser: each tab lists one catalog of ResourceListData, and a click on a row shows or plays
// it.
class UIDebug : public engine::Component {
  public:
    void OnLabel3DModel();
    void OnLabelWeaponModel();
    void OnLabelSpine();
    void OnLabelCG();
    void OnLabelEffects();
    void OnLabelAudio();
    void OnLabelBG();
    void OnLabelEvent();
    void ToggleHide() {}

    // Opens a bundle's asset under root; callers must expect null, as ShowWeapon does.
    static engine::Object* ChangeModel(const std::string& bundleName, const std::string& uiName,
                                       engine::Object* root);

    void started() override;

  private:
    using Resource = ResourceListInformation;
    using Show = void (UIDebug::*)(const Resource&);

    void CloseAllUI();
    void OpenTab(const std::string& caption, std::initializer_list<engine::Object*> panels);
    // `title` picks the field that a row shows as its heading; the effects tab passes Note in
    // place of Asset.
    void List(const std::string& catalog, Show show, std::string Resource::* title = &Resource::Asset);
    void AddRow(UIDebugItemList& list, const Row<Resource>& row, const std::string& title, Show show);

    void ShowModel(const Resource& row);
    void ShowWeapon(const Resource& row);
    void ShowFigure(const Resource& row);
    // Runs as the figure's setup handler, and hides the animation panel if there is no skeleton.
    void ListSkins();
    void ChangeSkin(const std::string& skin);
    void ShowIllustration(const Resource& row);
    void ShowEffect(const Resource& row);
    // Replaces the audio panel's list with the clips of the bundle clicked on the left.
    void ListClips(const std::string& bundle);
    void PlayClip(const Resource& row);
    void ShowBackground(const Resource& row);
    void PlayStory(const Resource& row);

    engine::Ref<engine::Object> UIRoot;  // for illustrations and stories
    engine::Ref<engine::Object> NormalBG, BG3DRoot, Char3DRoot;
    engine::Ref<engine::Toggle> HideToggle;
    engine::Ref<UIDebugItemList> LeftItemPanel;
    engine::Ref<UIDebugAudioList> AudioPanel;
    engine::Ref<UIDebugAnimation> AnimationPanel;
    engine::Ref<UIDebugCameraSetting> CameraPanel;
    engine::Ref<engine::Label> Caption;
    engine::Ref<MyUnitSprite> lastSpine;  // stands in the scene
    // What the last clicks brought up. Changing the tab destroys last3D and lastCG but leaves
    // lastBG3D.
    engine::Ref<engine::Object> last3D, lastBG3D, lastCG;

    FIELDS(UIDebug, Component, UIRoot, NormalBG, BG3DRoot, Char3DRoot, HideToggle, LeftItemPanel, AudioPanel,
           AnimationPanel, CameraPanel, Caption, lastSpine)
    ACTIONS(OnLabel3DModel, OnLabelWeaponModel, OnLabelSpine, OnLabelCG, OnLabelEffects, OnLabelAudio,
            OnLabelBG, OnLabelEvent, ToggleHide)
};
