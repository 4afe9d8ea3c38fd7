/*
 * Carries commands from the callers to the server and their replies back to the callbacks. Send
 * starts Run, which waits out the delay, awaits Call and then decides whether to call back;
 * SendGated and SendLocked first take a gate that Run lets go. Call also starts the catch-up when
 * a reply leaves the player's state in doubt. Gates, counters and the queue live in the runtime's
 * State.
 */
#include "game/net/ServerAPI.h"

#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/net/Command.h"
#include "game/net/NetHooks.h"

namespace ServerAPI {
namespace {

// Abandonment outranks even Always, and a duplicate login outranks a day change.
bool IsCalledBack(const ServerResponseObject& response, CallsBack callsBack) {
    if (response.IsAbandoned) return false;
    if (response.IsDuplicateLogin) return callsBack == CallsBack::Always;
    return !response.IsPassDay || callsBack != CallsBack::UnlessStopped;
}

engine::Routine<> Run(std::string command, Params param, callback_sro cb, Manner manner) {
    // Made before the delay, so a command whose epoch ends while it waits is not sent.
    const ServerUtil::Epoch epoch;
    if (manner.delay > 0) co_await engine::seconds(manner.delay);
    if (epoch.IsOver()) co_return;

    // Taken after the delay and kept until the callback has returned; IsChangingPlayer sees it as
    // an extra owner.
    const auto changing = MayChangePlayer(command) ? state().changing : nullptr;
    const ServerResponseObject response = co_await Call(std::move(command), std::move(param));
    // Otherwise a callback that sends the next command through the same gate would be refused.
    manner.hold.reset();
    if (IsCalledBack(response, manner.callsBack)) cb(response);
}

bool SendThrough(Gate& gate, std::string command, Params param, callback_sro cb, Manner manner) {
    if (gate.IsTaken()) return false;
    manner.hold = gate.Take();
    Send(std::move(command), std::move(param), std::move(cb), std::move(manner));
    return true;
}

}  // namespace

State& state() {
    return engine::Runtime::current().part<State>();
}

engine::Routine<ServerResponseObject> Call(std::string command, Params param) {
    const bool mayChangePlayer = MayChangePlayer(command);
    ServerResponseObject response = co_await ServerUtil::RESTCall(std::move(command), std::move(param));
    // The catch-up's own "GetUserData" leaves here, so it never waits for itself.
    if (!mayChangePlayer || response.IsStopped()) co_return response;
    // A catch-up under way compares this count and asks again if it has risen.
    ++state().changes;
    if (response.IsMaintenance) CatchUpLater();  // it may have begun after the work

    // A refusal after a resend may mean that the first request was worked. Replies of the wrong type are
    // noticed later, by ReadReply.
    APIData::Response reply;
    const bool isReadable = !response.IsFailed && engine::readJson(response.Result, reply).hasValue();
    const bool isDoubtful = response.IsResent && reply.errorCode < 0;
    if (isReadable && !isDoubtful) co_return response;

    CatchUp();
    // Outside the lobby the catch-up stands still, so waiting for it here would hold back the
    // reply.
    if (!netHooks.lobby.IsInLobby()) co_return response;
    co_await engine::until([] { return !state().catchingUp.IsTaken() || !netHooks.lobby.IsInLobby(); });
    if (!netHooks.lobby.IsInLobby()) co_return ServerResponseObject::Abandoned();
    // A resent command refused with errorCode -1, say, reaches the caller as failed and not as
    // refused.
    response.IsFailed = response.IsFailed || isDoubtful;
    co_return response;
}

void Send(std::string command, Params param, callback_sro cb, Manner manner) {
    CoRoutineHub::GetInstance()->start(
        Run(std::move(command), std::move(param), std::move(cb), std::move(manner)));
}

bool SendGated(std::string command, Params param, callback_sro cb, Manner manner) {
    return SendThrough(state().busy, std::move(command), std::move(param), std::move(cb), std::move(manner));
}

bool SendLocked(std::string command, Params param, callback_sro cb, Manner manner) {
    // The reference is fetched before `command` is moved away, and a map keeps it valid when other
    // locks are added.
    Gate& lock = state().apiLocker[command];
    return SendThrough(lock, std::move(command), std::move(param), std::move(cb), std::move(manner));
}

bool IsDoingAPI() {
    return state().busy.IsTaken();
}

bool IsChangingPlayer() {
    // State itself is one owner, so more than one means a command is under way.
    return state().changing.use_count() > 1;
}

bool IsSettingFlag() {
    return state().settingFlag.IsTaken();
}

bool IsAPILocked(const std::string& key) {
    return state().apiLocker[key].IsTaken();
}

void SetAPILocker(const std::string& key, bool value) {
    Gate& lock = state().apiLocker[key];
    // Taking a lock that a command holds replaces its hold, so the end of that command no longer
    // frees it.
    value ? lock.TakeUntilFreed() : lock.Free();
}

// Commands under way go on; letting go of their old holds later does not free a gate taken since.
void UnlockAPI() {
    state().busy.Free();
    state().apiLocker.clear();
}

void ClearStaticData() {
    state().settingFlag.Free();
    state().timeSynchronizing.Free();
}

void AbandonCalls() {
    ServerUtil::Epoch::BeginNext();
    // The queue belongs to the runtime's State, so it is touched only while a runtime is running.
    if (engine::Runtime::isRunning()) state().flagQueue.clear();
}

}  // namespace ServerAPI
