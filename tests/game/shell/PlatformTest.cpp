#include "engine/device/Notifications.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/NotificationData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/net/ServerUtil.h"
#include "game/shell/platform/AnalyticsServices.h"
#include "game/shell/platform/NotificationsManager.h"
#include "game/shell/platform/PlatformSDKComponent.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shell/platform/StandInSDK.h"
#include "game/shell/platform/TavrinSDK.h"
#include "game/shell/platform/TrackLogController.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/StartUserData.h"
#include "game/userdata/UserDataMerge.h"
#include "tests/game/shell/ShellTest.h"

namespace sdk = Tavrin::TavrinSDK;
using engine::DateTime;
using namespace PlatformSDKManager;

class PlatformTest : public ShellTest {
  public:
    PlatformTest() { ClientData::instance().UpdateLocalDataCache("user", "public", ""); }
    ~PlatformTest() override { ClientData::Reset(); }

    // Turns an operation with a callback into a plain call by stepping frames until it answers.
    // Success comes back as an empty text and failure as its message. If time runs out, the failed
    // assertion leaves only stepUntil, so this still returns "no answer".
    std::string Ask(void (*operation)(PlatformCallback)) {
        std::optional<std::string> answer;
        operation([&](const std::string& text) { answer = text; });
        stepUntil([&] { return answer.has_value(); });
        return answer.value_or("no answer");
    }
};

TEST_F(PlatformTest, AnswersFindTheirHandlersInAnyOrder) {
    sdk::StandInSDK& native = sdk::StandInSDK::current();
    const auto mainThread = std::this_thread::get_id();
    // Holding the answers back keeps both requests open at once, so each answer has to be matched
    // to its own handler. The token's answer cannot be parsed, and its handler must still be
    // called, with an error code.
    native.holdAnswers();
    native.answerNext("getToken", "no JSON");
    sdk::TavrinSDK::Instance().GetToken(
        [&](const auto& result) { notes.push_back(std::to_string(result.error.code)); });
    sdk::TavrinSDK::Instance().GetUserQCoins([&](const auto& result) {
        // Handlers have to run on the thread that steps the frames, where they may touch the scene
        // and notes without a lock.
        EXPECT_EQ(std::this_thread::get_id(), mainThread);
        notes.push_back(std::to_string(result.value.points));
    });
    native.releaseAnswers(true);
    stepUntil([] { return notes.size() == 2; });
    EXPECT_THAT(notes, ElementsAre("5000", "9000"));
}

TEST_F(PlatformTest, AGuestLogsInAndOutAndKeepsTheAccount) {
    EXPECT_FALSE(CanLogout());
    // Logging in before Initialize has succeeded must answer with an error.
    EXPECT_NE(Ask(OpenLoginPage), "");
    // The failure applies to one call, so the second Initialize succeeds and the login can follow.
    sdk::StandInSDK::current().failNext("setup", 12, "closed today");
    EXPECT_EQ(Ask(Initialize), "closed today");
    EXPECT_EQ(Ask(Initialize), "");
    EXPECT_EQ(Ask(OpenLoginPage), "");
    const std::string account = GetGameAccount();
    // The coins are fetched without a callback of their own, so the test waits for the value
    // itself.
    stepUntil([] { return GetCoins() == sdk::StandInSDK::coins; });
    EXPECT_NE(Ask(OpenDepositPage), "");

    SetTakeOver(true);
    EXPECT_EQ(Ask(Logout), "");
    EXPECT_TRUE(IsTakeOver());
    std::string key;
    // Logging out empties the user id and the token sent to the server, but the guest's account is
    // kept: the next login must give the same one.
    EXPECT_EQ(GetPlatformAPIParam(key)->Json(), R"({"user_id":"","isBound":false,"token":""})");
    EXPECT_EQ(Ask(OpenLoginPage), "");
    EXPECT_EQ(GetGameAccount(), account);
}

TEST_F(PlatformTest, BindingStoresTheAccountAndLeadsToTheTitle) {
    Ask(Initialize);
    sdk::StandInSDK::current().answerNext("openBindingPage", R"({"isGuest": false, "game_account": "g7"})");
    // A successful binding goes to the title instead of calling back, so a call here is a failure.
    OpenBindingPage([](const std::string&) { ADD_FAILURE(); });
    stepUntil([&] { return scene() == "0_Title"; });  // without a dialog its button acts at once
    const LocalDataCacheObject& identity = *ClientData::instance().myLocalDataCache;
    // Only the device id is replaced by the bound account; the other two stay as the constructor
    // set them.
    EXPECT_EQ(identity.seqID + identity.publicID + identity.deviceID, "userpublicg7");
}

TEST_F(PlatformTest, AButtonHearsOfItsPageUnlessItIsGone) {
    Ask(Initialize);
    auto* button = engine::createObject("button")->add<PlatformSDKComponent>();
    button->loginCallback += [](PlatformSDKComponent*, const std::string& text) { notes.push_back(text); };
    button->s_loginCallback = [](const std::string& text) { notes.push_back("code: " + text); };
    button->s_logoutCallback = [](const std::string&) { ADD_FAILURE(); };
    sdk::StandInSDK::current().failNext("openLandingPage", 12, "closed today");
    button->OpenLoginPage();
    stepUntil([] { return !notes.empty(); });
    // One failed login reaches both callbacks, the event first and then the one set from code. The
    // logout callback must stay silent.
    EXPECT_THAT(notes, ElementsAre("closed today", "code: closed today"));

    button->OpenLoginPage();
    // The button goes while its request is still open. The login must go through all the same, but
    // no callback may run for a destroyed component, so the notes stay at two.
    button->object()->destroy();
    stepUntil(IsLogin);
    EXPECT_EQ(notes.size(), 2u);
}

TEST_F(PlatformTest, EventsWaitForBothServices) {
    const auto& sent = AnalyticsServices::current().sent;
    // Both events are logged before any frame has run, so they have to be kept until the services
    // can take them.
    TrackLogController::GetInstance().LogEvent({TrackLogType::purchase});
    TrackLogController::GetInstance().LogEvent({TrackLogType::revenue});
    EXPECT_THAT(sent, IsEmpty());
    steps(3);
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0].service, AnalyticsServices::Service::Attribution);
    EXPECT_EQ(sent[1].name, "purchase");
}

// The device's clock shows nine in the morning of a Tuesday, a day too early.
static void StartADayBehindTheServer() {
    // The server is exactly 24 hours ahead of the device. A time given by the server, such as
    // 10:30 on the 2nd, must therefore be scheduled for 10:30 on the 1st by the device's clock.
    engine::time().setRealTime(0);
    engine::time().setNow(DateTime::of(2030, 1, 1, 9));
    ServerUtil::SetServerTime(DateTime::of(2030, 1, 2, 9).unixSeconds() * 1000);
}

static std::vector<std::string> ScheduledTimes() {
    std::vector<std::string> times;
    for (const auto& one : engine::notifications().scheduled())
        times.push_back(engine::formatDate(one.time, "d HH:mm") +
                        (one.repeatInterval ? " every " + std::to_string(one.repeatInterval->days()) : ""));
    return times;
}

TEST_F(PlatformTest, NotificationsAreScheduledWhileTheFocusIsAway) {
    // It is nine on Tuesday the 1st. Eight o'clock has passed, so the daily one starts on the 2nd;
    // weekday 0 is Sunday the 6th; loginIgnore skips today and does not repeat; an end at midnight
    // before the 3rd leaves two single evenings. The full AP at 10:30 on the server's 2nd falls on
    // the device's 1st.
    const std::pair<std::string, std::vector<std::string>> cases[] = {
        {R"("hourBegin": 8)", {"2 08:00 every 1"}},
        {R"("hourBegin": 20, "weekdays": 0)", {"6 20:00 every 7"}},
        {R"("hourBegin": 20, "loginIgnore": true)", {"2 20:00"}},
        {R"("hourBegin": 20, "dateBegin": "2029/12/01 00:00:00", "dateEnd": "2030/01/03 00:00:00")",
         {"1 20:00", "2 20:00"}},
        {R"("group": "apMax")", {"1 10:30"}},
        {R"("group": "off")", {}}};
    StartADayBehindTheServer();
    NotificationsManager::GetInstance().SetLastRecoverAPTime(DateTime::of(2030, 1, 2, 10, 30, 30));
    // True under this key means muted, so the group "off" must schedule nothing.
    ClientConfig::Set(NotificationsManager::prefix + "off", true);
    for (const auto& [row, expected] : cases) {
        NotificationData::SetDataInfo("[{" + row + "}]");
        // Losing the focus schedules and regaining it clears, so each row starts from an empty
        // list. The row has to be set before the focus goes.
        runtime.setFocus(false);
        EXPECT_EQ(ScheduledTimes(), expected) << row;
        runtime.setFocus(true);
        EXPECT_THAT(engine::notifications().scheduled(), IsEmpty());
    }
    NotificationData::SetDataInfo("");
}

TEST_F(PlatformTest, ExpeditionsAndTasksAreAnnouncedWhenTheirTimeIsUp) {
    StartUserData();
    // These values hold for eternal expeditions in place of the row's own 99: 4 times 30 minutes
    // is two hours, so a start at 08:15:30 is done at 10:15:30. Expedition 2 uses its own numbers,
    // 10 times 6 minutes, which takes 08:40:30 to 09:40:30.
    ConfigIntData::SetDataInfo(R"([{"key": "2_lobby_expedition_accumulatedMax", "content": 4},
                                   {"key": "2_lobby_expedition_perMinutes", "content": 30}])");
    ConfigStringData::SetDataInfo(R"([{"key": "z_hintKey_task_notification", "content": "all"},
        {"key": "z_hintKey_task_notification_daily", "content": "daily"},
        {"key": "z_hintKey_task_notification_event", "content": "event"},
        {"key": "z_hintKey_task_notification_event_daily", "content": "eventDaily"}])");
    ExpeditionData::SetDataInfo(R"([{"id": 1, "isEternal": true, "accumulatedMax": 99},
                                    {"id": 2, "accumulatedMax": 10, "perMinutes": 6}])");
    ClientData& data = ClientData::instance();
    // Only the first and third entries lead to a notification. The second was done at 08:00,
    // before now, the fourth is not started, the fifth has no start time and the last has no
    // master data.
    engine::readJson(R"([{"id": 1, "isStarted": true, "startTime": "2030/01/02 08:15:30"},
                         {"id": 1, "isStarted": true, "startTime": "2030/01/02 06:00:00"},
                         {"id": 2, "isStarted": true, "startTime": "2030/01/02 08:40:30"},
                         {"id": 2, "isStarted": false, "startTime": "2030/01/02 08:50:00"},
                         {"id": 2, "isStarted": true},
                         {"id": 3, "isStarted": true, "startTime": "2030/01/02 08:50:00"}])",
                     data.myExpedition);
    StartADayBehindTheServer();
    APIData::UserDataResponse reply;
    // Hints are seconds left when the reply arrives, at nine. Less the notifySec of one hour,
    // 90030 gives 09:00 on the 2nd and 7230 gives 10:00 on the 1st. 3900 gives 09:05, which has
    // passed by 09:10, and -1 gives nothing.
    engine::readJson(R"({"hints": {"all": 90030, "daily": 7230, "event": 3900, "eventDaily": -1}})", reply);
    MergeUserData(reply, data);
    // Both clocks move on together after the merge, so a hint counted from Setup instead of from
    // the reply would come out ten minutes late.
    engine::time().setRealTime(600);  // after ten minutes of play
    engine::time().setNow(DateTime::of(2030, 1, 1, 9, 10));

    const std::pair<std::string, std::vector<std::string>> cases[] = {
        {"expeditionDone", {"1 10:15"}},   {"expeditionEvent", {"1 09:40"}}, {"taskDateEnd", {"2 09:00"}},
        {"taskDailyDateEnd", {"1 10:00"}}, {"taskEventDateEnd", {}},         {"taskEventDailyDateEnd", {}}};
    for (const auto& [group, expected] : cases) {
        NotificationData::SetDataInfo(R"([{"notifySec": 3600, "group": ")" + group + "\"}]");
        NotificationsManager::GetInstance().Setup();
        EXPECT_EQ(ScheduledTimes(), expected) << group;
    }
    LocalDatabase::ClearTable();
}
