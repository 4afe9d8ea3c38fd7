#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/masterdata/language/LangMaintainData.h"

namespace engine {
class Label;
class Slider;
class Toggle;
}  // namespace engine
class SwitchGOButton;
class UIPopUpNoReply;
class UIPopUpOptions;
class UIPopUpOptions_selection;

// The part of a settings screen that title and lobby have in common: volumes with their tests, language,
// power saving, shadow mode and skipping the adverts. It shows what is stored each time it is enabled and
// stores every change at once; language and power saving lead to the title. Any widget may be left out.
class DeviceSettings : public engine::Component {
  public:
    static void RefreshMODEUI(SwitchGOButton* switchBtn, bool activeState);

    // For a switch that only stores a flag: shows the flag, and takes over what the player did to it.
    static void ShowSwitch(const std::string& key, engine::Toggle* toggle, SwitchGOButton* look, bool& state);
    static void StoreSwitch(const std::string& key, const engine::Toggle* toggle, SwitchGOButton* look,
                            bool& state);

    void enabled() override;

    void ChangeBGM();
    void ChangeSFX();
    void ChangeCV();
    void PlaySFXTest();
    void PlayCVTest();

    void ChangeLanguage();  // asks in the scene's options dialog
    void ChangeLanguageIn(UIPopUpOptions* optionBox);
    void SelectLanguage(int idx);   // only marks the row
    void ChangeLauguageByOption();  // applies the marked row
    void ChangeLangOptCB(int index);

    void SwitchPowerSavingMode();
    void SwitchShadowMode();
    void SwitchSkipADMode();
    void SwitchPushNotify();
    void RefreshPowerSavingModeUI() { RefreshMODEUI(powerSaving_btn, powerSavingActive); }
    void RefreshShadowModeUI() { RefreshMODEUI(shadowMode_btn, shadowModeActive); }
    void RefreshSkipADUI() { RefreshMODEUI(skipADMode_btn, skipADActive); }

  private:
    void ShowVolumes();
    void ShowSwitches();
    void ShowLanguages();
    const Rows<LangMaintainInformation>& Languages();
    void RestartWithOtherPowerMode();

    engine::Ref<engine::Slider> bgm, sfx, cv;
    engine::Ref<engine::Label> bgmLabel, sfxLabel, cvLabel;
    engine::Ref<engine::Toggle> powerSaving, shadowMode, skipADMode;
    engine::Ref<SwitchGOButton> powerSaving_btn, shadowMode_btn, skipADMode_btn;
    engine::Ref<engine::Object> powerSaving_SelectHint;
    engine::Ref<engine::Object> switchLanguageBtn;
    engine::Ref<engine::Label> nowLanguageLabel;
    std::vector<engine::Ref<UIPopUpOptions_selection>> languageOptions;
    engine::Ref<engine::Object> selectLanguageHint;
    engine::Ref<UIPopUpNoReply> toast;  // none: the scene's, if it has registered one

    bool hasCheckPowerSaving = false;  // a toggle reports its value once when it starts
    bool powerSavingActive = false, shadowModeActive = false, skipADActive = false;
    double lastTimeSV = -2, lastTimeCV = -2;  // of the last tests, in real time
    int selectLanguage_uiIdx = -1;
    Rows<LangMaintainInformation> langList;

    FIELDS(DeviceSettings, Component, bgm, bgmLabel, sfx, sfxLabel, cv, cvLabel, powerSaving, powerSaving_btn,
           powerSaving_SelectHint, shadowMode, shadowMode_btn, skipADMode, skipADMode_btn, switchLanguageBtn,
           nowLanguageLabel, languageOptions, selectLanguageHint, toast)
    ACTIONS(ChangeBGM, ChangeSFX, ChangeCV, PlaySFXTest, PlayCVTest, ChangeLanguage, SelectLanguage,
            ChangeLauguageByOption, ChangeLangOptCB, SwitchPowerSavingMode, SwitchShadowMode,
            SwitchSkipADMode, SwitchPushNotify, RefreshPowerSavingModeUI, RefreshShadowModeUI,
            RefreshSkipADUI)
};
