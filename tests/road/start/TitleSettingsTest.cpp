// The title's panel of the first start and its menu.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Device.h"
#include "engine/widgets/Slider.h"
#include "game/foundation/ClientConfig.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/sound/CVManager.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/shell/title/TitleMode.h"
#include "game/shell/web/WebViewPage.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

using testing::HasSubstr;
using testing::IsEmpty;

// Starts at the title on a fresh client, where the settings panel is open before the server has
// been asked for much. The destructor also checks that no exception was caught during the test, so
// every test here covers that too.
class TitleSettings : public testing::Test {
  public:
    TitleSettings() { stage.startAtTitle(); }
    ~TitleSettings() override {
        EXPECT_THAT(stage.exceptions, IsEmpty());
        ClientData::Reset();
    }

    void openMenuWhenReady() {
        stage.reachStartButton();
        stage.tap("MenuButton");
    }
    // Tells a reload by the old TitleMode: the reference taken before the tap turns null once that
    // object is destroyed. If the title stays, it is still valid after the second of waiting.
    bool loadsAgainAfter(const std::string& button) {
        const engine::Ref<TitleMode> before = TitleMode::instance;
        stage.tap(button);
        stage.wait(1);
        return !before;
    }
    static std::string pageAddress() {
        return TitleMode::instance->webViewPage->webView->webViewObject->address();
    }

    ServerProcess server;
    Visit stage;
};

TEST_F(TitleSettings, VolumesAreShownAppliedAndStoredAtOnce) {
    stage.wait(1);
    stage.snapshot("title-settings");
    EXPECT_EQ(stage.text("Music/Percent") + " " + stage.text("Voices/Percent"), "80 100");
    // The fractions are exact in binary, so the values can be compared for equality after storing.
    // They also pin the rounding of halves to the even number: 12.5 is shown as 12, 37.5 as 38.
    const struct {
        std::string row, key;
        float value;
        std::string shown;
    } cases[] = {{"Music", "volumn_bgm", 0.125f, "12"},
                 {"Sounds", "volumn_sfx", 0.375f, "38"},
                 {"Voices", "volumn_cv", 0, "0"}};
    for (const auto& one : cases) {
        stage.get(one.row + "/Slider").get<engine::Slider>()->setValue(one.value);
        // Drops the settings held in memory, so the value read next has to come from storage.
        ClientConfig::ForceReset();
        EXPECT_EQ(ClientConfig::Get<float>(one.key), one.value);
    }
    EXPECT_EQ(MusicManager::getVolume(), 0.125f);
    EXPECT_EQ(SystemSFX::GetInstance().GetSFXVolume(), 0.375f);
    EXPECT_EQ(CVManager::GetManager().getVolume(), 0);

    openMenuWhenReady();
    // The menu builds its own rows later on, and they must start from the stored values.
    for (const auto& one : cases) EXPECT_EQ(stage.text(one.row + "/Percent"), one.shown);
}

TEST_F(TitleSettings, EachVolumeCanBeTriedBeforeAnythingIsDownloaded) {
    stage.tap("Music/Test");
    EXPECT_EQ(MusicManager::current(), "main");
    stage.tap("Music/Stop");
    // The button for testing is back once the music has been stopped, so it can be tried again.
    EXPECT_TRUE(stage.find("Music/Test"));

    const auto& voices = *CVManager::GetManager().object()->get<engine::AudioSource>();
    stage.wait(1);
    // Two presses in a row must not leave two voices sounding on top of each other.
    for (int i = 0; i < 2; ++i) stage.press("Voices/Test");
    EXPECT_EQ(voices.playing().size(), 1u);
}

TEST_F(TitleSettings, OnlyAnotherLanguageLoadsTheTitleAgain) {
    stage.tap("Language/First");
    // Picking a language changes nothing yet; the captions switch only with the reload after Done.
    EXPECT_EQ(Caption::Get("ui_yes"), "OK");
    EXPECT_TRUE(loadsAgainAfter("Done"));
    EXPECT_EQ(Caption::Get("ui_yes"), "確定");

    openMenuWhenReady();
    stage.wait(0.5);
    stage.snapshot("title-menu-tw");
    // Rows are found by the text they show, since their object names say nothing about the
    // language. If none matches, the returned name fits no object and tells which language was
    // missing.
    auto optionOf = [&](const std::string& language) {
        stage.tap("Language/Change");
        stage.wait(0.5);
        for (engine::Object* row : stage.get("Options").childList())
            if (stage.text("Options/" + row->name) == language) return "Options/" + row->name;
        return "no " + language;
    };
    // Choosing the language already in use gives a hint and leaves the title as it is.
    EXPECT_FALSE(loadsAgainAfter(optionOf("繁體中文")));
    EXPECT_TRUE(stage.shows(Caption::Get("2_lobby_system_changeLanguage_same")));
    EXPECT_TRUE(loadsAgainAfter(optionOf("English")));
    EXPECT_EQ(Caption::Get("ui_yes"), "OK");
}

TEST_F(TitleSettings, PowerSavingAsksForARestartAndOtherSwitchesAreJustStored) {
    stage.tap("SkipAdverts");
    EXPECT_TRUE(ClientConfig::Get<bool>("system_skipad") && stage.find("SkipAdverts/On"));

    stage.tap("PowerSaving");
    // Answering No takes the switch back, and the quality level stays at 1.
    EXPECT_FALSE(loadsAgainAfter("No"));
    EXPECT_TRUE(stage.find("PowerSaving/Off"));
    EXPECT_EQ(engine::device().qualityLevel, 1);
    stage.tap("PowerSaving");
    // Only Yes applies the new level, along with a reload. Both switches must then show what was
    // stored, and the question must not come up again.
    EXPECT_TRUE(loadsAgainAfter("Yes"));
    EXPECT_EQ(engine::device().qualityLevel, 0);
    EXPECT_TRUE(stage.find("PowerSaving/On") && stage.find("SkipAdverts/On"));
    EXPECT_FALSE(stage.find("MsgBox"));
}

TEST_F(TitleSettings, TheMenuOffersWhatTheStartUpHasMadePossible) {
    // Holds the start-up at its first question to the server, so the menu can offer only what
    // needs no answer from it. Support is among that.
    server.play({.at = "GetClientInfo", .kind = ServerProcess::Fault::Kind::Silence});
    stage.tap("Done");
    stage.tap("MenuButton");
    for (const char* name : {"UserTreaty", "Community", "Update", "Logout"})
        EXPECT_FALSE(stage.find(name)) << name;
    stage.tap("Support");
    EXPECT_THAT(pageAddress(), HasSubstr("127.0.0.1:12330/pages/support.html"));
    stage.pressBack();

    server.clear();
    stage.waitUntil([&] {
        // The held request may bring up message boxes before the start-up goes on. Each is
        // confirmed as soon as its button can be pressed, or the wait would never end.
        if (stage.canPress("MsgBox/Window/Foot/OK")) stage.press("MsgBox/Window/Foot/OK");
        return TitleMode::instance->isPreparseStartFinished;
    });
    stage.wait(0.5);
    stage.snapshot("title-menu");
    for (const auto& [button, page] :
         {std::pair{"UserTreaty", "treaty"}, std::pair{"Community", "community"}}) {
        stage.tap(button);
        EXPECT_THAT(pageAddress(), HasSubstr(page));
        stage.pressBack();
    }
    stage.tap("ClearCache");
    EXPECT_TRUE(stage.shows(Caption::Get("ClearCache_Ask")));
    stage.tap("No");
    stage.tap("Transfer");
    EXPECT_TRUE(stage.find("DoubleInputBox"));
    // The transfer dialog takes the place of the menu, so the two are never open together.
    EXPECT_FALSE(stage.find("TitleMenu/Screen"));
}

}  // namespace
