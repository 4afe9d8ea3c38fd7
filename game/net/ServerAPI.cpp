#include "game/net/ServerAPI.h"

#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/net/Command.h"

namespace ServerAPI {
namespace {

bool IsCalledBack(const ServerResponseObject& response, CallsBack callsBack) {
    if (response.IsAbandoned) return false;
    if (response.IsDuplicateLogin) return callsBack == CallsBack::Always;
    return !response.IsPassDay || callsBack != CallsBack::UnlessStopped;
}

engine::Routine<> Run(std::string command, Params param, callback_sro cb, Manner manner) {
    const ServerUtil::Epoch epoch;
    if (manner.delay > 0) co_await engine::seconds(manner.delay);
    if (epoch.IsOver()) co_return;

    const ServerResponseObject response = co_await ServerUtil::RESTCall(std::move(command), std::move(param));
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

void Send(std::string command, Params param, callback_sro cb, Manner manner) {
    CoRoutineHub::GetInstance()->start(
        Run(std::move(command), std::move(param), std::move(cb), std::move(manner)));
}

bool SendGated(std::string command, Params param, callback_sro cb, Manner manner) {
    return SendThrough(state().busy, std::move(command), std::move(param), std::move(cb), std::move(manner));
}

bool SendLocked(std::string command, Params param, callback_sro cb, Manner manner) {
    Gate& lock = state().apiLocker[command];
    return SendThrough(lock, std::move(command), std::move(param), std::move(cb), std::move(manner));
}

bool IsDoingAPI() {
    return state().busy.IsTaken();
}

bool IsAPILocked(const std::string& key) {
    return state().apiLocker[key].IsTaken();
}

void SetAPILocker(const std::string& key, bool value) {
    Gate& lock = state().apiLocker[key];
    value ? lock.TakeUntilFreed() : lock.Free();
}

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
    if (engine::Runtime::isRunning()) state().flagQueue.clear();
}

}  // namespace ServerAPI
