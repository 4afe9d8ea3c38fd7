#pragma once

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

#include "game/shell/platform/NativeInterface.h"

namespace Tavrin::TavrinSDK {

// Stands for the platform's SDK where there is none. It shows no page: the player logs in as a guest, is
// bound after the binding or take-over page and has a fixed number of coins. There is one account for each
// data folder, which remembers it.
class StandInSDK : public NativeInterface {
  public:
    static constexpr int64_t coins = 5000;

    StandInSDK();
    ~StandInSDK() override;
    static StandInSDK& current();  // the one that the bridge talks to

    // -- For tests; methods go by their names --
    std::vector<std::string> calls;  // "setup", "getAnnouncementUrl ko-KR" …
    void answerNext(Text method, std::string json, std::string error = "");  // and leaves the account alone
    void failNext(Text method, int code, Text msg);
    inline static bool answersAtOnce = false;  // a call returns only when its answer waits in the bridge
    void holdAnswers();
    void releaseAnswers(bool lastFirst = false);

    void setup(Text taskID, int64_t environment, const EnvironmentSettings& settings,
               Callback& callback) override;
    void getUserProfile(Text taskID, Callback& callback) override;
    void getUserQCoins(Text taskID, Callback& callback) override;
    void logout(Text taskID, Callback& callback) override;
    void openLandingPage(Text taskID, Callback& callback) override;
    void openBindingPage(Text taskID, Callback& callback) override;
    void getToken(Text taskID, Callback& callback) override;
    void openDepositPage(Text taskID, Callback& callback) override;
    void openTakeoverPage(Text taskID, Callback& callback) override;
    void openMemberCenterPage(Text taskID, bool isTakeover, Callback& callback) override;
    void getAnnouncementUrl(Text taskID, Text locale, Callback& callback) override;
    void getAnnouncementUrls(Text taskID, Text locale, Callback& callback) override;
    void getAnnouncementInfo(Text taskID, Text locale, Callback& callback) override;

  private:
    struct Account;
    struct Answer {
        std::string taskID, json, error;
        Callback* callback = nullptr;
    };
    // Changes the account if need be, and gives the answer's JSON.
    using Work = std::string (*)(Account& account);

    void answer(Text method, Text taskID, Callback& callback, Work work, Text argument = "");
    void deliverAnswers();
    void handOver(std::unique_lock<std::mutex>& held);

    std::multimap<std::string, Answer> scripted;

    // The thread only hands over finished answers.
    std::mutex mutex;
    std::condition_variable changed;
    std::deque<Answer> answers;
    bool isHolding = false;
    bool isDelivering = false;
    bool isEnding = false;
    std::thread thread;
};

}  // namespace Tavrin::TavrinSDK
