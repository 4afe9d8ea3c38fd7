#include <gmock/gmock.h>

#include "engine/base/Device.h"
#include "engine/widgets/Label.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/settings/UISystem.h"
#include "game/net/apidata/ClientInfo.h"
#include "game/shell/platform/NotificationsManager.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shell/platform/StandInSDK.h"
#include "game/shell/web/WebViewPage.h"
#include "tests/stage/StageTest.h"

namespace {

struct SettingsTest : StageTest {
    SettingsTest() {
        startInHub();
        open();
    }

    void open() {
        // The coupon button serves as the sign that the screen has opened and can be used.
        game->tap("Settings");
        game->awaitButton("Menu/Coupon");
    }

    void enter(const std::string& text) {
        game->tap("Field");
        game->type(text);
        game->tap("Foot/Yes");
    }

    void takeOver(const std::string& id, const std::string& password) {
        UISystem::GetInstance()->UseTransferID();  // only editions without a platform have the button
        game->tap("Field1");
        game->type(id);
        game->tap("Field2");
        game->type(password);
        game->tap("Foot/Yes");
    }

    static auto& platform() { return Tavrin::TavrinSDK::StandInSDK::current(); }
    // The pointer is followed anew on each call, so the result is current after a profile has been
    // replaced. It must not be null, so the test that clears it reads no profile afterwards.
    static const UserInfoPrivate& profile() { return *ClientData::instance().myProfilePrivate; }
};

}  // namespace

TEST_F(SettingsTest, SwitchesAreStoredAndARefusedOneGoesBack) {
    game->snapshot("settings");
    game->tap("Window/Stories");
    EXPECT_FALSE(ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_playEventWhenMainStory));

    server.play({.at = "ChangeProfile", .kind = Kind::Refusal, .text = "no", .number = -1});
    game->tap("MainCharacter");
    EXPECT_EQ(game->answer(), caption("2_profile_personal_changeProfileFailed") + "\nno");
    // The refused switch must go back in both places, the stored profile and the icon. The refusal
    // is used up by then, so the same tap succeeds below.
    EXPECT_TRUE(profile().displayMainCharOnWipe);
    EXPECT_TRUE(game->find("MainCharacter/On"));

    game->tap("MainCharacter");
    game->settle();
    EXPECT_FALSE(profile().displayMainCharOnWipe);
    EXPECT_TRUE(game->find("MainCharacter/Off"));

    game->tap("Menu/Reminders");
    game->tap("Rows/Party");
    // One row governs one kind of reminder: the expedition's goes off while the one for full
    // points stays on.
    EXPECT_FALSE(NotificationsManager::IsCanNotification("expeditionDone"));
    EXPECT_TRUE(NotificationsManager::IsCanNotification("apMax"));
    game->pressBack();

    const std::string name = profile().eventName;
    game->tap("StoryName");
    enter("ko");
    game->settle();
    // The field opens with the present name in it and typing adds to the end, hence the old name
    // plus "ko".
    EXPECT_EQ(profile().eventName, name + "ko");
}

TEST_F(SettingsTest, AStoryWarnsOnlyOfTheChosenThemes) {
    int ended = 0;
    const auto play = [&ended] {
        constexpr int thunder = 51;
        LobbyMode::instance()->stories.TriggerEvent("", "", [&ended] { ++ended; }, false, -1, -1, {thunder});
    };
    play();
    EXPECT_THAT(game->answer("No"), testing::HasSubstr("Thunder"));
    // Declining the warning still ends the story for its caller, so the count rises without
    // anything being played.
    EXPECT_EQ(ended, 1);

    game->tap("Menu/Themes");
    game->awaitButton("Foot/OK");
    game->snapshot("story-themes");
    // The rows are searched by their label, and the label's parent is pressed since that is what
    // takes the tap.
    for (const auto* label : game->get("Tags/View/Rows").getAllBelow<engine::Label>())
        if (label->text() == "Thunder") game->press(*label->object()->parent());
    game->press("Foot/OK");
    game->settle();
    // Pressing Thunder takes 51 off the list and leaves 52. The same story then ends without
    // asking, which brings the count to 2.
    EXPECT_THAT(profile().warningStoryTagList, testing::Optional(testing::ElementsAre(52)));
    play();
    EXPECT_EQ(ended, 2);

    ClientData::instance().myProfilePrivate = nullptr;  // the server need not send one
    game->tap("Menu/Themes");
    game->settle();
    EXPECT_FALSE(game->find("Tags"));
}

TEST_F(SettingsTest, ACouponCountsOnce) {
    game->tap("Menu/Coupon");
    game->tap("Foot/Yes");
    EXPECT_EQ(game->answer(), caption("x_hint_value_empty"));
    // The same code is entered twice: the first try succeeds and the second is turned down. The
    // empty try above sent nothing, so the server counts 2 and not 3.
    for (const std::string key : {"2_lobby_system_CouponSuccess", "2_lobby_system_CouponFailed"}) {
        game->tap("Menu/Coupon");
        enter("LANTERN");
        EXPECT_THAT(game->answer(), testing::StartsWith(caption(key)));
    }
    EXPECT_EQ(server.count("UseCoupon"), 2);
}

TEST_F(SettingsTest, ATransferIDIsIssuedWithItsPasswordAndCopied) {
    game->tap("GetTransferID");
    game->awaitButton("Field");
    game->snapshot("transfer-id");
    enter("secret1");
    game->settle();
    EXPECT_EQ(server.count("SetTransferPassword"), 1);
    EXPECT_EQ(engine::device().clipboard().size(), 12);
}

TEST_F(SettingsTest, AnotherDevicesAccountIsTakenOverOnceServerAndPlatformAgree) {
    // The ID is kept as a copy because the game, and the profile with it, is replaced before the
    // comparison.
    const std::string owner = ClientData::instance().myProfile->UID;
    game->tap("GetTransferID");
    enter("secret1");
    game->settle();
    const std::string id = engine::device().clipboard();
    // A newly built game stands for the second device, while the server keeps the first one's
    // account.
    game.emplace();
    game->startInHub();
    open();
    EXPECT_FALSE(game->find("UseTransferID"));

    takeOver("", "secret1");
    EXPECT_EQ(game->answer("No"), caption("0_title_useTransferID_hint_value_empty"));
    takeOver("NOBODY", "secret1");
    EXPECT_THAT(game->answer(), testing::StartsWith(caption("0_title_useTransferID_resultFailed")));
    platform().failNext("openTakeoverPage", 9000, "No page");
    takeOver(id, "secret1");
    EXPECT_NE(game->answer(), "");
    game->awaitButton("Menu/Coupon");
    // Zero covers all three attempts so far: an empty ID, an unknown one and a platform page that
    // would not open each end before this request.
    EXPECT_EQ(server.count("UseTransferID"), 0);

    // Here the platform has agreed and the server refuses. The player lands on the title and
    // continues as a guest with an account that is not the owner's, from which the takeover can be
    // tried again.
    server.play({.at = "UseTransferID", .kind = Kind::Refusal, .text = "Fog", .number = -1});
    takeOver(id, "secret1");
    EXPECT_EQ(game->answer(), caption("0_title_useTransferID_resultFailed") + "\nFog");
    game->awaitScene("0_Title");
    game->walkToLobby();
    EXPECT_NE(ClientData::instance().myProfile->UID, owner);
    EXPECT_TRUE(PlatformSDKManager::IsGuest());

    open();
    takeOver(id, "secret1");
    EXPECT_EQ(game->answer(), caption("0_title_useTransferID_resultSuccess"));
    game->awaitScene("0_Title");
    game->walkToLobby();
    EXPECT_EQ(ClientData::instance().myProfile->UID, owner);
}

TEST_F(SettingsTest, AGuestBindsTheAccountAndKeepsIt) {
    const std::string self = ClientData::instance().myProfile->UID;
    platform().failNext("openBindingPage", 9000, "No page");
    game->tap("Menu/Bind");
    game->settle();
    EXPECT_TRUE(PlatformSDKManager::IsGuest());

    game->tap("Menu/Bind");
    game->await("the binding", [] { return !PlatformSDKManager::IsGuest(); });
    game->answer();
    game->awaitScene("0_Title");
    game->walkToLobby();
    open();
    EXPECT_EQ(ClientData::instance().myProfile->UID, self);
    EXPECT_FALSE(game->find("Menu/Bind"));
    // The button is gone once the account is bound, so the binding is called directly to reach the
    // message.
    UISystem::GetInstance()->SDK_BindAccount();
    EXPECT_TRUE(game->shows(caption("0_title_bindAccount_failed_alreadBind")));
}

TEST_F(SettingsTest, SupportIsAPageAndANewerVersionIsInTheStore) {
    game->tap("Menu/Support");
    game->wait(0.5);
    EXPECT_THAT(LobbyMode::instance()->webView->webView->webViewObject->address(),
                testing::HasSubstr("//127.0.0.1:12330/pages/support.html"));
    game->pressBack();

    EXPECT_FALSE(game->find("Menu/Update"));
    game->pressBack();
    // The screen is closed first and opened again after the change, since whether the update
    // button appears is settled on opening.
    ClientData::instance().clientInfo->game_server_version = "99.0.0";
    open();
    std::string opened;
    engine::device().services.openAddress = [&](const std::string& address) { opened = address; };
    game->tap("Menu/Update");
    // The handler holds a reference to a local string, so it has to be removed before the test
    // returns.
    engine::device().services.openAddress = nullptr;
    EXPECT_THAT(opened, testing::StartsWith("http"));
}

TEST_F(SettingsTest, TheLoginBonusesShowAgainOneAfterTheOther) {
    game->tap("Menu/LoginBonus");
    for (const std::string title : {"Seven Days of Welcome", "Daily Lantern Gifts"}) {
        game->awaitButton("Foot/Cancel");
        EXPECT_TRUE(game->shows(title));
        // Today's gift may or may not have been collected by now, so either mark will do for day
        // 1; day 2 must have neither.
        EXPECT_TRUE(game->find("Day1/Today") || game->find("Day1/Received"));
        EXPECT_FALSE(game->find("Day2/Today") || game->find("Day2/Received"));
        game->snapshot("login-" + title.substr(0, 5));
        game->press("Foot/Cancel");
    }
    game->awaitButton("Menu/Coupon");
}
