/*
 * Fills the settings screen from ClientConfig each time the component is enabled, and lets each
 * widget's handler write a changed value back. Volumes take effect at once, while a new language
 * or power mode is stored first and then the game switches to the title. Each switch keeps its
 * last known state in a member, which its handler compares with the toggle to tell a real change
 * from a mere report. The language rows and the options dialog both work with positions in one
 * cached list, so they have to keep its order.
 */
#include "game/shell/settings/DeviceSettings.h"

#include "engine/base/Random.h"
#include "engine/base/Rounding.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/settings/SystemSettings.h"
#include "game/shell/sound/CVManager.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/ui/screens/UIPopUpOptions.h"

using namespace ClientConfigKey::ForBool;
using namespace ClientConfigKey::ForNumber;
using MiscUtilities::SwitchState;

namespace {

void ShowPercent(engine::Label& label, float volume) {
    label.setText(std::to_string(engine::toInt(volume * 100)));
}

// A slider that stands at the stored value already reports no change, so the label is written here too.
void ShowVolume(const std::string& key, engine::Slider* slider, engine::Label* label) {
    if (!slider) return;
    slider->setValue(ClientConfig::Get<float>(key));
    // Reads the slider after setting it, so the label agrees with the slider even where that
    // limits the stored value.
    if (label) ShowPercent(*label, slider->value());
}

void ChangeVolume(const std::string& key, const engine::Slider* slider, engine::Label* label,
                  void (*apply)(float volume)) {
    if (!slider || !label) return;
    ShowPercent(*label, slider->value());
    apply(slider->value());
    ClientConfig::Set(key, slider->value());
}

// Notes the time if more than `pause` seconds have passed since the last one.
bool MayTestAgain(double& lastTime, double pause) {
    const double now = engine::time().realTime();
    // A refused call leaves lastTime alone, so repeated clicks do not lengthen the wait. With a
    // pause of 0.5 and the last test at 10.0, a call at 10.5 is refused, while one at 10.6 passes
    // and becomes the new start.
    if (now - lastTime <= pause) return false;
    lastTime = now;
    return true;
}

void GoToTitle() {
    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
}

}  // namespace

void DeviceSettings::enabled() {
    ShowVolumes();
    ShowSwitches();
    ShowLanguages();
}

void DeviceSettings::ShowVolumes() {
    ShowVolume(volumn_bgm, bgm, bgmLabel);
    ShowVolume(volumn_sfx, sfx, sfxLabel);
    ShowVolume(volumn_cv, cv, cvLabel);
}

void DeviceSettings::ChangeBGM() {
    // The duration of 0 asks for no easing, so the music follows the slider directly.
    ChangeVolume(volumn_bgm, bgm, bgmLabel, [](float volume) { MusicManager::setVolume(volume, 0); });
}

void DeviceSettings::ChangeSFX() {
    ChangeVolume(volumn_sfx, sfx, sfxLabel,
                 [](float volume) { SystemSFX::GetInstance().SetSFXVolume(volume, 0); });
}

void DeviceSettings::ChangeCV() {
    ChangeVolume(volumn_cv, cv, cvLabel, [](float volume) { CVManager::GetManager().SetVolume(volume); });
}

void DeviceSettings::PlaySFXTest() {
    if (MayTestAgain(lastTimeSV, 0.5)) SystemSFX::GetInstance().Play("ui_click");
}

void DeviceSettings::PlayCVTest() {
    constexpr int speakers[] = {1001, 3001, 5001};
    if (!MayTestAgain(lastTimeCV, 2)) return;
    CVManager& voices = CVManager::GetManager();
    // The upper bound of the range is exclusive, so the index is 0, 1 or 2. An endSec of 0 means
    // that no clip was found, and only then does the fallback play.
    if (voices.PlayCV(speakers[engine::generalRandom().range(0, 3)], CVManager::Type::stage).endSec > 0)
        return;
    // The title has no bundles and so none of these voices; its own character's are built in.
    voices.PlayVoice(FileManager::LoadSFX("1"));
}

const Rows<LangMaintainInformation>& DeviceSettings::Languages() {
    // An empty result is not kept as final: the list is asked for again on the next call, until
    // there are languages to offer. Once filled, it stays the same for the life of this component.
    if (langList.empty()) langList = SystemSettings::OfferedLanguages();
    return langList;
}

void DeviceSettings::ShowLanguages() {
    SwitchState(switchLanguageBtn, ProjectConfig::CAN_SWITCH_LANGUAGE);
    if (!ProjectConfig::CAN_SWITCH_LANGUAGE) return;

    const int storedID = ClientConfig::Get<int>(system_language);
    const auto stored = LangMaintainData::GetDataInfo(storedID);
    // The name is looked up in the whole table, so a stored language that is no longer offered
    // still shows its name.
    if (nowLanguageLabel && stored) nowLanguageLabel->setText(stored->lang);

    for (int i = 0; i < std::ssize(languageOptions); ++i) {
        UIPopUpOptions_selection* row = languageOptions[i];
        if (!row) continue;
        // This call also fills langList, which the lines below index directly. With five rows and
        // three languages, rows 3 and 4 are hidden and skipped.
        row->object()->setActive(i < std::ssize(Languages()));
        if (i >= std::ssize(langList)) continue;
        row->Setup(i, {this, &DeviceSettings::SelectLanguage}, langList[i]->lang);
        // Starts the mark at the stored language, so that applying without another choice changes
        // nothing.
        if (langList[i]->id == storedID) SelectLanguage(i);
    }
}

void DeviceSettings::SelectLanguage(int idx) {
    if (idx < 0 || idx >= std::ssize(Languages())) return;
    // Kept before the widgets are checked, so the choice counts even when there is no hint or row
    // to show it.
    selectLanguage_uiIdx = idx;
    if (!selectLanguageHint || idx >= std::ssize(languageOptions) || !languageOptions[idx]) return;
    selectLanguageHint->setParent(languageOptions[idx]->object());
    MiscUtilities::ResetLocalTransformation(selectLanguageHint);
}

void DeviceSettings::ChangeLanguage() {
    ChangeLanguageIn(UIPopUpOptions::ins);
}

void DeviceSettings::ChangeLanguageIn(UIPopUpOptions* optionBox) {
    if (!optionBox) return;
    UIPopUpOptions::Options options;
    // ChangeLangOptCB takes the index of the chosen option as a position in langList, so every
    // language needs its option here, in the same order.
    for (const auto& language : Languages())
        options.push_back({language->lang, {this, &DeviceSettings::ChangeLangOptCB}});
    optionBox->Msg(Caption::Get("uipop_system"), Caption::Get("2_lobby_system_changeLanguage_msg"),
                   std::move(options));
}

void DeviceSettings::ChangeLauguageByOption() {
    // The index is -1 until a row is marked, and ChangeLangOptCB ignores that value.
    ChangeLangOptCB(selectLanguage_uiIdx);
}

void DeviceSettings::ChangeLangOptCB(int index) {
    // The check of the upper bound fills langList through Languages(), so the direct indexing
    // below relies on it.
    if (!ProjectConfig::CAN_SWITCH_LANGUAGE || index < 0 || index >= std::ssize(Languages())) return;
    if (langList[index]->id == ClientConfig::Get<int>(system_language)) {
        const std::string notice = Caption::Get("2_lobby_system_changeLanguage_same");
        return toast ? toast->QuickMsg(notice) : UIPopUpNoReply::Quick(notice);
    }
    ClientConfig::Set(system_language, langList[index]->id);
    GoToTitle();
}

void DeviceSettings::RefreshMODEUI(SwitchGOButton* switchBtn, bool activeState) {
    // Switch() only flips the look, so it may be called only when the look differs from the wanted
    // state; a call without the comparison would turn a correct look into the wrong one.
    if (switchBtn && switchBtn->GetStatus() != activeState) switchBtn->Switch();
}

void DeviceSettings::ShowSwitch(const std::string& key, engine::Toggle* toggle, SwitchGOButton* look,
                                bool& state) {
    state = ClientConfig::Get<bool>(key);
    if (toggle) toggle->setSilently(state);
    RefreshMODEUI(look, state);
}

void DeviceSettings::StoreSwitch(const std::string& key, const engine::Toggle* toggle, SwitchGOButton* look,
                                 bool& state) {
    // A report that matches the known state is no change, so nothing is written for it. This also
    // covers a toggle that merely repeats what ShowSwitch gave it.
    if (!toggle || toggle->value() == state) return;
    state = toggle->value();
    RefreshMODEUI(look, state);
    ClientConfig::Set(key, state);
}

void DeviceSettings::ShowSwitches() {
    ShowSwitch(system_powerSavingMode, powerSaving, powerSaving_btn, powerSavingActive);
    // Reads the stored power setting itself, so the quality level is brought in line each time the
    // screen is enabled.
    SystemSettings::ApplyQualityLevel();
    ShowSwitch(system_shadowMode, shadowMode, shadowMode_btn, shadowModeActive);
    ShowSwitch(system_skipad, skipADMode, skipADMode_btn, skipADActive);
}

void DeviceSettings::SwitchShadowMode() {
    StoreSwitch(system_shadowMode, shadowMode, shadowMode_btn, shadowModeActive);
}

void DeviceSettings::SwitchSkipADMode() {
    StoreSwitch(system_skipad, skipADMode, skipADMode_btn, skipADActive);
}

void DeviceSettings::SwitchPowerSavingMode() {
    // The first report that agrees with the known state is taken as the toggle's start and only
    // sets the hint. A differing value, or any later call, goes on to the question.
    if (!hasCheckPowerSaving && (!powerSaving || powerSaving->value() == powerSavingActive)) {
        hasCheckPowerSaving = true;
        return SwitchState(powerSaving_SelectHint, powerSavingActive);
    }
    const char* question = powerSavingActive ? "2_lobby_system_restartWhenSwitchPowerSavingMode_off"
                                             : "2_lobby_system_restartWhenSwitchPowerSavingMode_on";
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get(question),
                   {this, &DeviceSettings::RestartWithOtherPowerMode}, UIPopUp_::Action());
}

void DeviceSettings::RestartWithOtherPowerMode() {
    // Flips the remembered state instead of reading the toggle, so the result matches the question
    // that was asked: false was asked with the "on" text and becomes true.
    powerSavingActive = !powerSavingActive;
    ClientConfig::Set(system_powerSavingMode, powerSavingActive);
    GoToTitle();
}

void DeviceSettings::SwitchPushNotify() {
    UIPopUp_::Open("System", "暫未開放。", UIPopUp_::Action());
}
