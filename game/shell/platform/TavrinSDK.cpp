/*
 * Turns typed requests into tasks for the native SDK and its JSON answers back into typed results.
 * Call files the handler under a task id and starts the native method with that id. The answer
 * comes back through API, possibly on another thread, and waits in its queue until frame() runs it
 * on the main thread. Only there is the JSON read and the handler called.
 */
#include "game/shell/platform/TavrinSDK.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/shell/platform/TavrinTasks.h"

namespace Tavrin::TavrinSDK {

namespace {

// None if the text reads as it should.
std::optional<Error> Read(const std::string& text, const engine::Type& type, void* into) {
    // The target is described by `type`, so this one function fills answers of different types. A
    // result that holds no value but did not fail either is reported as "empty answer".
    const engine::JsonResult result = engine::readJson(text, type, into);
    if (result.hasValue()) return std::nullopt;
    const std::string reason = result.failed() ? result.message : "empty answer";
    engine::logError(engine::compose("Error executing main thread action: {0}", reason));
    return Error{Error::UNKNOWN, reason};
}

// Wraps a typed handler into two actions on plain text, so that API can keep tasks of different
// answer types in one map. An unreadable success becomes an error; an unreadable error is replaced
// by the one from Read.
template <class T>
FlattenAction JsonFlatten(const TavrinSDK::Handler<T>& handler) {
    const auto succeed = [handler](const std::string& text) {
        T value;
        const std::optional<Error> unreadable = Read(text, engine::typeOf<T>, &value);
        handler(unreadable ? Result<T>::Error(*unreadable) : Result<T>::Ok(value));
    };
    const auto fail = [handler](const std::string& text) {
        Error error;
        const std::optional<Error> unreadable = Read(text, engine::typeOf<Error>, &error);
        handler(Result<T>::Error(unreadable.value_or(error)));
    };
    return {succeed, fail};
}

// Takes the same way as an error from the SDK, so the handler still runs later from the queue. The
// task must already be registered, or the error is dropped.
void Fail(const std::string& taskID, const std::string& reason) {
    engine::logError(reason);
    API::current().PopActionFromNative(taskID, "", engine::writeJson(Error{Error::UNKNOWN, reason}));
}

template <class T, class Method, class... Arguments>
void Call(const TavrinSDK::Handler<T>& handler, Method method, const Arguments&... arguments) {
    API& api = API::current();
    // Registered before the native call, because the answer may arrive before that call returns,
    // and an answer without a task is lost.
    const std::string taskID = api.AddAction(JsonFlatten<T>(handler));
    try {
        (api.native().*method)(taskID, arguments..., api);
    } catch (const std::exception& error) {
        // If the SDK answered before it threw, the task is already gone and this does nothing, so
        // the handler does not run twice.
        Fail(taskID, error.what());
    }
}

}  // namespace

// The enumeration starts at 1 and the table at 0: zh is 2 and reads index 1, "zh-TW". The range
// check keeps a cast value such as 0 from reading outside the table.
std::string ToLocaleString(Language language) {
    static constexpr const char* LanguageMap[] = {"en-US", "zh-TW", "ja-JP", "ko-KR", "zh-CN"};
    if (language < Language::en || language > Language::cn) throw std::out_of_range("language");
    return LanguageMap[static_cast<int>(language) - 1];
}

TavrinSDK& TavrinSDK::Instance() {
    if (!instance) instance = engine::createObject("TavrinSDK")->add<TavrinSDK>();
    return *instance;
}

void TavrinSDK::EnqueueToMainThread(std::function<void()> action) {
    if (!action) return;
    // Makes sure the component exists, since its frame() is what empties the queue.
    Instance();
    API::current().Enqueue(std::move(action));
}

void TavrinSDK::frame() {
    API::current().Drain();
}

void TavrinSDK::Initialize(Handler<LoginResult> handler) {
    // Without settings no native call is made, but a task is still registered and failed, so the
    // handler gets its answer in the usual way.
    if (const auto settings = config.GetEnvironmentSettings())
        Call(handler, &NativeInterface::setup, static_cast<int64_t>(config.selectedEnvironment), *settings);
    else
        Fail(API::current().AddAction(JsonFlatten(handler)),
             "請確認是否下載JSON環境檔案並放置在TavrinSDK/Resources/底下.");
}

void TavrinSDK::GetUserProfile(Handler<UserProfile> handler) {
    Call(handler, &NativeInterface::getUserProfile);
}

void TavrinSDK::GetUserQCoins(Handler<UserQCoins> handler) {
    Call(handler, &NativeInterface::getUserQCoins);
}

void TavrinSDK::Logout(Handler<BoolResponse> handler) {
    Call(handler, &NativeInterface::logout);
}

void TavrinSDK::OpenLandingPage(Handler<LandingLoginResult> handler) {
    Call(handler, &NativeInterface::openLandingPage);
}

void TavrinSDK::OpenBindingPage(Handler<LoginResult> handler) {
    Call(handler, &NativeInterface::openBindingPage);
}

void TavrinSDK::GetToken(Handler<LoginResult> handler) {
    Call(handler, &NativeInterface::getToken);
}

void TavrinSDK::OpenDepositPage(Handler<UserQCoins> handler) {
    Call(handler, &NativeInterface::openDepositPage);
}

void TavrinSDK::OpenTakeoverPage(Handler<LoginResult> handler) {
    Call(handler, &NativeInterface::openTakeoverPage);
}

void TavrinSDK::OpenMemberCenterPage(bool isTakeover, Handler<LoginResult> handler) {
    Call(handler, &NativeInterface::openMemberCenterPage, isTakeover);
}

void TavrinSDK::GetAnnouncementUrl(Language language, Handler<AnnouncementUrl> handler) {
    Call(handler, &NativeInterface::getAnnouncementUrl, ToLocaleString(language));
}

void TavrinSDK::GetAnnouncementUrls(Language language, Handler<AnnouncementUrls> handler) {
    Call(handler, &NativeInterface::getAnnouncementUrls, ToLocaleString(language));
}

void TavrinSDK::GetAnnouncementInfo(Language language, Handler<AnnouncementInfo> handler) {
    Call(handler, &NativeInterface::getAnnouncementInfo, ToLocaleString(language));
}

}  // namespace Tavrin::TavrinSDK
