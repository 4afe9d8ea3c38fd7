// The scenes from the logo to the lobby when nothing goes wrong. With PICTURES=folder each is saved.
#include <algorithm>

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "engine/device/WebView.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "game/assets/AssetBundleManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/Hold.h"
#include "game/foundation/LocalFileHandler.h"
#include "game/foundation/SystemConfig.h"
#include "game/masterdata/features/BannerData.h"
#include "game/net/ServerUtil.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/UISceneLoading.h"
#include "game/shell/download/DownloadPage.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/title/VersionGate.h"
#include "game/ui/effects/decoration/ScreenTapFX.h"
#include "tests/road/start/ScenesTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class FairWeather : public ScenesTest {
  public:
    void readPage(const std::string& name) {
        engine::settings().set("device.readsWebPages", "true");
        engine::findAll<engine::WebView>().at(0)->load(server.address() + "/pages/" + name);
        engine::settings().set("device.readsWebPages", "false");
    }
};

// One way to walk through the scenes: the screen's size, the language to choose and a name for the
// avatar.
struct Look {
    std::string name;
    glm::ivec2 screen;
    std::string languageRow;
    std::string avatarName;
};

// Gives googletest the name for messages and, through PrintToStringParamName, for the test itself.
// The name may therefore hold only letters, digits and underscores.
void PrintTo(const Look& look, std::ostream* out) {
    *out << look.name;
}

class EveryScene : public FairWeather, public testing::WithParamInterface<Look> {
  public:
    // No caption may be missing: it would show as its key.
    void look(const std::string& name, double seconds = 1) {
        game->wait(seconds);
        game->snapshot(GetParam().name + "-" + name);
        // Caption keys such as "0_title_login_callingServer" contain underscores, so an underscore
        // on the screen betrays a key. The sample world's own texts must therefore do without
        // them.
        EXPECT_THAT(game->texts(), testing::Each(testing::Not(HasSubstr("_")))) << name;
    }
};

TEST_P(EveryScene, OfAFirstStart) {
    // The avatar's name is ordered from the server before the restart, since this walk never
    // enters one.
    server.order({.headStart = server::HeadStart{.name = GetParam().avatarName}});
    restart(GetParam().screen);
    game->startAtLogo();
    look("01-logo", 2.5);
    look("02-warning", 4);
    game->awaitButton("Done");
    game->tap(GetParam().languageRow);
    look("03-settings");
    game->closeFirstSettings();
    game->await("the first announcement", [&] { return game->shows("2026"); });
    look("04-announcements");
    game->tap("Announcements/Close");
    look("05-title");
    EXPECT_EQ(MusicManager::current(), "main");

    game->tap("Start");
    game->awaitButton("Treaty/OK");
    // The test loads the treaty itself and waits for its text, so that the picture shows a page
    // with content.
    readPage("treaty.html");
    game->await("the treaty's text", [&] { return game->shows("使用者條款\n\nThis is a sample world."); });
    look("06-treaty");
    game->agreeToTreaty();
    game->awaitButton("MsgBox/Window/Foot/OK");
    look("07-size");
    // Silence leaves the icons unanswered and so holds the download still for its picture. The
    // test waits until the request has arrived, and clear then lets the download finish. The fault
    // must be set before the answer that starts the download.
    server.play({.at = "android/icons", .kind = Kind::Silence});
    game->answer();
    game->await("the icons", [&] { return server.count("android/icons") > 0; });
    look("08-download", 3);
    server.clear();
    game->awaitButton("Foot/Go");
    look("09-go");
    game->reachLobby();
    look("10-lobby", 2);
    EXPECT_EQ(game->text("Profile/Name"), GetParam().avatarName);
    EXPECT_EQ(game->text("Medal/Level"), "1");

    UISceneLoading::Open();
    look("11-loading");
    MySceneManager::ForceReLogin("800");
    game->awaitScene("80_ForceReLogin");
    look("12-relogin");
    // Exactly one error is expected from the whole walk; a second one of any kind fails the test.
    EXPECT_THAT(game->errors, ElementsAre(HasSubstr("isInitialComplete")));
}

// The two looks differ in shape, language and script, so captions and layout are checked in both.
INSTANTIATE_TEST_SUITE_P(, EveryScene,
                         testing::Values(Look{"phone", {640, 1136}, "Language/Second", "Lumi"},
                                         Look{"wide", {1280, 720}, "Language/First", "露米"}),
                         testing::PrintToStringParamName());

TEST_F(FairWeather, ASecondStartGoesOnWithTheSamePlayerAndAsksNothing) {
    openTitle();
    game->walkToLobby();
    const LocalDataCacheObject first = identity();
    // Starts the counts anew, so that the zeros at the end speak of the second start alone.
    server.clear();

    restart();
    game->startAtLogo();
    // Pins the moment between 8.2 and 8.6 seconds after the logo: a title asked for too early
    // fails the first check, too late the second.
    game->wait(8.2);
    EXPECT_EQ(MySceneManager::NextScene, MySceneManager::Type::NONE);
    game->wait(0.4);
    EXPECT_EQ(MySceneManager::NextScene, MySceneManager::Type::TITLE);

    // A path below the start button that names no special place: a press anywhere on it counts.
    game->tap("Start/Anywhere/Else");
    EXPECT_TRUE(game->shows(first.publicID));
    game->await("the login's dialog", [&] { return game->shows(caption("0_title_login_callingServer")); });
    EXPECT_TRUE(game->find("MsgBox/Window/Foot/Waiting"));
    game->wait(0.2);
    game->snapshot("login");
    game->tap("Foot/Go");
    game->awaitScene("2_Lobby");
    EXPECT_EQ(ClientData::instance().myProfile->UID, first.seqID);
    EXPECT_EQ(engine::findAll<ScreenTapFX>().size(), 1u) << "presses glitter in every scene";
    // The avatar, the tables and the icons are already there, so none of them may be asked for
    // again. The sum is zero only if each count is.
    EXPECT_EQ(server.count("CreateAvatar") + server.count("clientData.zip") + server.count("android/icons"),
              0);
}

TEST_F(FairWeather, TheTitleStandsClearOfANotchAndAHomeBar) {
    constexpr glm::ivec2 tall{640, 1386};
    constexpr float homeBar = 30, notch = 70;
    // The area is given as left, bottom, width and height: 1386 less 30 and 70 leaves a height of
    // 1286.
    engine::device().setSafeArea({0, homeBar, tall.x, tall.y - homeBar - notch});
    restart(tall);
    game->startAtTitle();
    game->reachStartButton();
    game->snapshot("title-notch");
    // Heights are measured from the middle of the screen. The foot belongs at 30 - 693 = -663,
    // just above the home bar, and the corner at 693 - 70 - 56 = 567, below the notch.
    const auto heightOf = [&](const char* name) { return game->get(name).localPosition().y; };
    EXPECT_EQ(heightOf("UI/Corner"), tall.y / 2 - notch - 56);
    EXPECT_EQ(heightOf("UI/Foot"), homeBar - tall.y / 2);
    game->logIn();
    game->awaitButton("MsgBox/Window/Foot/OK");
    // The area is reset while the download page is open. Its foot must stay where it was placed.
    engine::device().setSafeArea({});
    EXPECT_EQ(heightOf("Download/Foot"), homeBar - tall.y / 2);
}

TEST_F(FairWeather, TheNewestAnnouncementIsShownFirstAndAFailureClosesThemAll) {
    openTitle();
    game->reachStartButton();
    game->tap("NewsButton");
    game->await("the newest", [&] { return game->shows("Welcome, traveller!"); });
    game->tap("Rows/1");
    EXPECT_TRUE(game->shows("Exploration never sleeps"));
    // Choosing the second row replaces the text and moves the mark: the first announcement is no
    // longer shown.
    EXPECT_FALSE(game->shows("Welcome, traveller!") || game->find("2/Chosen"));
    game->pressBack();

    // Set after the list has worked once, so the second opening meets the refusal and must close
    // by itself.
    server.play({.at = "GetAnnouncement", .kind = Kind::Refusal, .number = -1});
    game->tap("NewsButton");
    game->await("their closing", [&] { return !game->find("Announcements"); });
    game->wait(9);
    EXPECT_EQ(game->get("Heroine/Figure").get<engine::Skeleton>()->animation(), "TA02");
}

TEST_F(FairWeather, NothingIsSentUntilTheTreatyIsAgreedTo) {
    openTitle();
    game->reachStartButton();
    game->tap("Start");
    game->tap("Treaty/Cancel");
    // Cancel leads back to the title, from where Start asks again. OK without agreeing gives a
    // warning and leaves the page open, and no login may have been sent by then.
    game->tap("Start");
    game->tap("Treaty/OK");
    EXPECT_EQ(game->answer(), caption("0_title_userTreatyURL_warning"));
    EXPECT_TRUE(game->find("WebPage/Page"));
    EXPECT_EQ(server.count("Login"), 0);

    game->agreeToTreaty();
    game->reachLobby();
    // Once in all, although Start was pressed twice and the treaty was shown twice.
    EXPECT_EQ(std::ranges::count(platform().calls, "openLandingPage"), 1);
    const UserInfo& profile = *ClientData::instance().myProfile;
    // The defaults of a player who chose nothing: today's day by the server's clock, in the
    // device's time zone, and the first hair and face.
    EXPECT_EQ(std::tuple(profile.birthDay, profile.gender, profile.hairID, profile.faceID),
              std::tuple(ServerUtil::serverTime().onDevice().day(), Gender::FEMALE, 1, 1));
}

TEST_F(FairWeather, AdvertisementsTakeTurnsAndHoldThePlayerUnlessTheyAreSkipped) {
    openTitle();
    game->reachStartButton();
    game->logIn();
    game->answer();
    game->awaitButton("Foot/Go");
    // Two slots are used in turn, so the third picture is back in slot 0. That three have passed
    // and the scene is still the same shows that the player is being held.
    for (const char* next : {"Slot0/meadow.svg", "Slot1/lake.svg", "Slot0/harbour.svg"})
        game->await(next, [&] { return game->find(next); });
    EXPECT_EQ(game->scene(), "1_Download_Avatar");

    openTitle();
    // Set once the title is open. The lobby is then reached without a press on the go button.
    ClientConfig::Set("system_skipad", true);
    game->tap("Start");
    game->awaitScene("2_Lobby");
}

TEST_F(FairWeather, WithoutAdvertisementsTheProgressStaysAndNothingHoldsThePlayer) {
    openTitle();
    game->reachStartButton();
    // Emptied after the title's start-up, which loads the tables and would fill it again.
    BannerData::SetDataInfo("[]");
    game->logIn();
    game->answer();
    game->await("the loading sign", [&] { return game->find("Foot/Loading"); });
    game->snapshot("download-without-advertisements");
    EXPECT_TRUE(game->find("Download/Default") && game->find("Foot/Progress"));
    EXPECT_FALSE(game->find("Download/Banners") || game->find("Foot/Go"));
    game->awaitScene("2_Lobby");
}

TEST_F(FairWeather, AConfigurationCanKeepTheTablesThatTheDeviceHas) {
    openTitle();
    game->reachStartButton();
    SystemConfig::Texts texts = SystemConfig::instance().global();
    // The setting goes into the saved Global.txt, and LoadFromURL is turned off so that the next
    // start takes this file instead of the server's. The hold turns it on again when the test
    // ends, even if an assertion leaves early.
    texts["isLocalStaticData"] = "true";
    LocalFileHandler::instance().Save(engine::writeJson(texts), "Global.txt", false);
    SystemConfig::LoadFromURL = false;
    const Hold restore = MakeHold([] { SystemConfig::LoadFromURL = true; });
    // Emptied on purpose: a filled table after the next start can then only have been read from
    // the device, since the counts show no download.
    BannerData::SetDataInfo("[]");
    server.clear();

    openTitle();
    game->reachStartButton();
    EXPECT_FALSE(BannerData::GetTable().empty());
    EXPECT_EQ(server.count("GetClientDataMD5") + server.count("clientData.zip"), 0);
}

TEST_F(FairWeather, ATitleThatIsLoadedAnewDuringItsStartUpRunsOneChain) {
    // The silent download keeps the first start-up waiting halfway, so the title is loaded anew
    // while it is still under way.
    server.play({.at = "clientData.zip", .kind = Kind::Silence});
    openTitle();
    game->closeFirstSettings();
    game->await("the download", [&] { return server.count("clientData.zip") > 0; });
    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
    game->awaitScene("0_Title");
    game->await("the percentage", [&] { return game->shows("%"); });
    server.clear();
    game->reachStartButton();
    // A start-up chain left over from the first title would go on beside the new one and set the
    // platform up a second time.
    EXPECT_EQ(std::ranges::count(platform().calls, "setup"), 1);
    EXPECT_EQ(server.count("clientData.zip"), 1);
}

TEST(VersionGate, ComparesTheFirstTwoParts) {
    // The parts are compared as numbers, so 1.9 is older than 1.10. The first must be equal, the
    // second at least as high, and the third is ignored: 1.10.0 passes at 1.10.3. Two parts are
    // enough for the client but not for the server, and a part that is no number fails.
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"1.9.9", "1.10.3", false},  {"1.10.0", "1.10.3", true}, {"1.11", "1.10.3", true},
        {"2.10.0", "1.10.3", false}, {"1.10.0", "1.10", false},  {"1", "1.0.0", false},
        {"1.x.0", "1.0.0", false},   {"1.0.0", "", false}};
    for (const auto& [client, server, passes] : cases)
        EXPECT_EQ(IsVersionAccepted(client, server), passes) << client << " at " << server;
}

TEST(DownloadProgress, CountsTheBundleOnItsWay) {
    GameStage stage;
    engine::Object* object = engine::createObject("Page");
    DownloadPage* page = object->add<DownloadPage>();
    page->ProgressBar = object->add<engine::ProgressBar>();
    page->PLabel = object->add<engine::Label>();
    page->ProgressRate = 0.4f;
    AssetBundleManager& bundles = AssetBundleManager::ins();
    bundles.DownloadingMax = 10;
    bundles.DownloadingCurrent = 4;
    // Before the dot stands the whole percentage: four of ten bundles are 40, and 0.73 of the next
    // adds 7. After the dot stands the bundle's own percentage, 73, not the fraction of 47.3. So
    // 0.05 gives "40.5", without a padding zero, and a full bundle gives "50.0".
    for (const auto& [ofBundle, text] : {std::pair(0.73f, "47.73%"), {0.05f, "40.5%"}, {1.f, "50.0%"}}) {
        bundles.DownloadingCurrentProg = ofBundle;
        stage.step();
        EXPECT_EQ(page->PLabel->text(), text);
    }
}

}  // namespace
