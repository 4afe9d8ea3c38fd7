/*
 * Wraps a command in a shared Call with the screen, the handlers and the overlay's hold. The
 * builder methods fill the Call, Begin moves it into the callback, and an answer first runs End
 * and then the success or failure step. If the callback is dropped unanswered, the Call's
 * destructor runs End instead.
 */
#include "game/ui/screens/Request.h"

#include "engine/base/Guard.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/NetHooks.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/UILoading.h"

// Lives as long as the command's callback.
struct Request::Call {
    ~Call() {
        engine::guarded([] { return "the end of a request"; }, [this] { End(); });
    }

    // An empty `screen` could mean that none was given or that it is gone; hasScreen tells the two
    // apart.
    bool GoesOn() const { return !hasScreen || screen; }

    void End() {
        overlay.reset();
        // End runs again from the destructor, and in MergeAndRead from Accept too. Emptying
        // `ended` before the call keeps the handler from running twice.
        const engine::Handler<> once = std::exchange(ended, nullptr);
        if (GoesOn()) once();
    }

    void Fail(int errorCode, const std::string& errorRes) {
        // The dialog still opens without the screen, but OK must not run a handler that may reach
        // into it.
        if (!GoesOn()) failure.ok = nullptr;
        failure.Show(errorCode, errorRes);
        // The hook is skipped just for a call that neither blocked nor shows its failure.
        if (blocks || failure.shown != FailureDialog::Shown::Never) uiHooks.requestFailed();
        if (GoesOn()) failed(errorCode, errorRes);
    }

    engine::Ref<engine::Component> screen;
    bool hasScreen = false;
    FailureDialog failure;
    bool blocks = true;
    bool runsDuties = true;
    Failed failed;
    engine::Handler<> ended;
    Hold overlay;
};

Request::Request(engine::Component* screen, FailureDialog failure) : call(std::make_shared<Call>()) {
    call->screen = screen;
    call->hasScreen = screen != nullptr;
    call->failure = std::move(failure);
}

Request& Request::WithoutOverlay() {
    call->blocks = false;
    return *this;
}

Request& Request::WithoutLobbyDuties() {
    call->runsDuties = false;
    return *this;
}

Request& Request::OnFailure(Failed failed) {
    call->failed = std::move(failed);
    return *this;
}

Request& Request::Finally(engine::Handler<> ended) {
    call->ended = std::move(ended);
    return *this;
}

std::shared_ptr<Request::Call> Request::Begin() {
    if (call->blocks) call->overlay = UILoading::Open();
    // The move leaves `call` null, so a Request makes one callback and can't be built on
    // afterwards. The overlay is up from here, before the command has an answer.
    return std::move(call);
}

ServerAPI::callback_sro Request::Merge(Merged next) {
    return [call = Begin(), next](const ServerResponseObject& response) { MergeThen(call, response, next); };
}

void Request::MergeThen(const std::shared_ptr<Call>& call, const ServerResponseObject& response,
                        const Merged& next) {
    // The lambda holds `call` and `next` by reference, so it may run only until MergeThen returns.
    ServerAPI::ProcessUpdateUserData(response, call->runsDuties,
                                     [&](bool isFailed, int errorCode, const std::string& errorRes,
                                         const ServerAPI::UserDataReply& reply) {
                                         call->End();
                                         if (isFailed) return call->Fail(errorCode, errorRes);
                                         if (call->GoesOn()) next(reply);
                                     });
}

bool Request::Accept(Call& call, const ServerResponseObject& response, const engine::Type& type, void* into,
                     const APIData::Response& reply) {
    call.End();
    // An abandoned call ends without a dialog and without `failed`.
    if (response.IsAbandoned) return false;
    // The callers pass one object as both `into` and `reply`, so the fields of `reply` mean
    // something only after this has filled it.
    if (const ServerAPI::ERROR failure = ServerAPI::ReadReply(response, type, into)) {
        call.Fail(failure, "");
        return false;
    }
    if (!reply.reLogin && reply.errorCode >= 0) return call.GoesOn();

    const std::string reason = LanguageLoader::ProcessString(reply.result);
    // A demand to log in again goes before the error code: it gets its own message and skips the
    // failure dialog and `failed`.
    if (reply.reLogin)
        ServerAPI::ShowSystemMessage(reason, netHooks.scenes.SwitchToTitle);
    else
        call.Fail(reply.errorCode, reason);
    return false;
}
