/*
 * Plays the platform's SDK from a small account file. Each operation gives answer() a function
 * that may change the account and returns JSON; answer() loads the account, runs the function,
 * saves any change and queues the result, unless a scripted answer takes its place. A thread of
 * its own empties the queue in order and calls the callbacks. The mutex guards the queue and its
 * flags but neither calls nor scripted, so operations and scripting belong on one thread.
 */
#include "game/shell/platform/StandInSDK.h"

#include <algorithm>

#include "engine/base/Device.h"
#include "engine/base/Json.h"
#include "engine/base/KeptFile.h"
#include "game/shell/platform/Guid.h"
#include "game/shell/platform/TavrinAnswers.h"
#include "game/shell/platform/TavrinTasks.h"

namespace Tavrin::TavrinSDK {

using engine::writeJson;

struct StandInSDK::Account {
    std::string id;
    bool isLoggedIn = false;
    bool isBound = false;
    bool hasTakenOver = false;  // binds at the next set-up, unless a refusal has led to a logout

    // A logged-out account is reported as a guest with no token or account, even if it is bound.
    // Once logged in, a take-over counts like a binding: with id "ab" it gives token "token-ab"
    // and isGuest false.
    LoginResult login() const {
        const bool isGuest = !isBound && !hasTakenOver;
        return isLoggedIn ? LoginResult{isGuest, "token-" + id, id} : LoginResult{true, "", ""};
    }

    static std::string tell(Account& account) { return writeJson(account.login()); }
    static std::string tellCoins(Account& account) { return writeJson(UserQCoins{account.login(), coins}); }
    static std::string bind(Account& account) {
        account.isLoggedIn = account.isBound = true;
        return tell(account);
    }

    FIELDS(Account, void, id, isLoggedIn, isBound, hasTakenOver)
};

// The thread is the last member declared, so the mutex, queue and flags exist before
// deliverAnswers uses them.
StandInSDK::StandInSDK() : thread([this] { deliverAnswers(); }) {}

StandInSDK::~StandInSDK() {
    {
        // Set under the mutex, so the thread cannot miss it between testing its condition and
        // going to sleep. The join then waits for a callback in progress, and answers still queued
        // are dropped.
        const std::lock_guard held(mutex);
        isEnding = true;
    }
    changed.notify_one();
    thread.join();
}

// Throws std::bad_cast if the bridge talks to another kind of NativeInterface.
StandInSDK& StandInSDK::current() {
    return dynamic_cast<StandInSDK&>(API::current().native());
}

// Scripts for the same method add up and are used in the order they were given, one for each call.
// The task ID stays open until the call supplies it.
void StandInSDK::answerNext(Text method, std::string json, std::string error) {
    scripted.emplace(method, Answer{"", std::move(json), std::move(error)});
}

void StandInSDK::failNext(Text method, int code, Text msg) {
    answerNext(method, "", writeJson(Error{code, msg}));
}

// An answer that the thread has already taken from the queue is still delivered.
void StandInSDK::holdAnswers() {
    const std::lock_guard held(mutex);
    isHolding = true;
}

// With lastFirst, held answers A, B, C are delivered as C, B, A.
void StandInSDK::releaseAnswers(bool lastFirst) {
    std::unique_lock held(mutex);
    if (lastFirst) std::ranges::reverse(answers);
    isHolding = false;
    handOver(held);
}

void StandInSDK::answer(Text method, Text taskID, Callback& callback, Work work, Text argument) {
    calls.push_back(argument.empty() ? method : method + " " + argument);
    Answer given;
    if (auto script = scripted.extract(method)) {
        given = script.mapped();
    } else {
        const auto file = engine::device().dataFolder / "standInPlatformAccount.json";
        const std::string before = engine::readKeptFile(file).value_or("");
        Account account;
        // An account file that is absent or unreadable leads to a new account with an ID of its
        // own.
        if (!engine::readJson(before, account).hasValue()) account = {.id = NewGuid()};
        given.json = work(account);
        if (writeJson(account) != before) engine::keepFile(file, writeJson(account));
    }
    std::unique_lock held(mutex);
    answers.push_back({taskID, given.json, given.error, &callback});
    handOver(held);
}

void StandInSDK::deliverAnswers() {
    while (true) {
        std::unique_lock held(mutex);
        changed.wait(held, [this] { return isEnding || (!isHolding && !answers.empty()); });
        if (isEnding) return;
        const Answer next = std::move(answers.front());
        answers.pop_front();
        // The mutex is free during the callback, so the queue can look empty while its last answer
        // is still on the way. This flag tells handOver to keep waiting.
        isDelivering = true;
        held.unlock();
        next.callback->callback(next.taskID, next.json, next.error);
        held.lock();
        isDelivering = false;
        changed.notify_all();
    }
}

// The caller must hold the mutex; the wait releases it meanwhile. With answersAtOnce this must not
// run inside a callback, as it would wait for the very delivery it is part of.
void StandInSDK::handOver(std::unique_lock<std::mutex>& held) {
    changed.notify_all();
    if (answersAtOnce) changed.wait(held, [this] { return isHolding || (answers.empty() && !isDelivering); });
}

void StandInSDK::setup(Text taskID, int64_t, const EnvironmentSettings&, Callback& callback) {
    answer("setup", taskID, callback, [](Account& account) {
        account.isBound |= account.hasTakenOver;
        return Account::tell(account);
    });
}

void StandInSDK::getUserProfile(Text taskID, Callback& callback) {
    answer("getUserProfile", taskID, callback,
           [](Account& account) { return writeJson(UserProfile{account.id, 0, "Guest", "", ""}); });
}

void StandInSDK::getUserQCoins(Text taskID, Callback& callback) {
    answer("getUserQCoins", taskID, callback, Account::tellCoins);
}

void StandInSDK::logout(Text taskID, Callback& callback) {
    answer("logout", taskID, callback, [](Account& account) {
        // The binding stays, so the next landing page reports Login and not Guest.
        account.isLoggedIn = account.hasTakenOver = false;
        return writeJson(BoolResponse{true});
    });
}

void StandInSDK::openLandingPage(Text taskID, Callback& callback) {
    answer("openLandingPage", taskID, callback, [](Account& account) {
        account.isLoggedIn = true;
        const LandingAction action = account.isBound ? LandingAction::Login : LandingAction::Guest;
        return writeJson(LandingLoginResult{account.login(), action});
    });
}

void StandInSDK::openBindingPage(Text taskID, Callback& callback) {
    answer("openBindingPage", taskID, callback, Account::bind);
}

void StandInSDK::getToken(Text taskID, Callback& callback) {
    answer("getToken", taskID, callback, Account::tell);
}

void StandInSDK::openDepositPage(Text taskID, Callback& callback) {
    answer("openDepositPage", taskID, callback, Account::tellCoins);
}

void StandInSDK::openTakeoverPage(Text taskID, Callback& callback) {
    answer("openTakeoverPage", taskID, callback, [](Account& account) {
        account.isLoggedIn = account.hasTakenOver = true;
        return Account::tell(account);
    });
}

void StandInSDK::openMemberCenterPage(Text taskID, bool isTakeover, Callback& callback) {
    // The flag changes nothing in the answer; it only shows in the list of calls.
    answer("openMemberCenterPage", taskID, callback, Account::tell, isTakeover ? "isTakeover" : "");
}

// The sample world's announcements come from the game server; the platform has none.
void StandInSDK::getAnnouncementUrl(Text taskID, Text locale, Callback& callback) {
    // The locale, too, is only recorded with the call.
    answer(
        "getAnnouncementUrl", taskID, callback, [](Account&) { return writeJson(AnnouncementUrl()); },
        locale);
}

void StandInSDK::getAnnouncementUrls(Text taskID, Text locale, Callback& callback) {
    answer(
        "getAnnouncementUrls", taskID, callback, [](Account&) { return writeJson(AnnouncementUrls()); },
        locale);
}

void StandInSDK::getAnnouncementInfo(Text taskID, Text locale, Callback& callback) {
    answer(
        "getAnnouncementInfo", taskID, callback, [](Account&) { return writeJson(AnnouncementInfo()); },
        locale);
}

}  // namespace Tavrin::TavrinSDK
