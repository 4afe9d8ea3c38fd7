/*
 * Shows unlock screens one after another by two separate routes. One puts a screen into the
 * lobby's pop-up queue and gives it that queue's handler to call on closing; the other works
 * through a list of its own, with handlingController marking the screen that is up. Both open and
 * fill the screen with the same code, and both end in Close.
 */
#include "game/lobby/hints/UnlockAnimationController.h"

#include <deque>

#include "engine/scene/Runtime.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/PopUpTurn.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {

auto& unlockParameterList() {
    return engine::Runtime::current().part<std::deque<UnlockAnimationController::UnlockParameter>>();
}

}  // namespace

UnlockAnimationController::UnlockParameter::UnlockParameter(std::string setFlag, std::string hintKey,
                                                            std::string bundle, std::string asset)
    : setFlag(std::move(setFlag)),
      hintKey(std::move(hintKey)) {
    // Both names or neither: a bundle given without an asset is dropped too, so it never meets the
    // default asset.
    const bool isNamed = !bundle.empty() && !asset.empty();
    this->bundle = isNamed ? std::move(bundle) : "lobbyui1";
    this->asset = isNamed ? std::move(asset) : "UnlockAnimationObject";
}

UnlockAnimationController* UnlockAnimationController::Open(const UnlockParameter& parameter) {
    LobbyMode* lobby = LobbyMode::instance();
    engine::Object* screen = lobby ? lobby->OpenUI(parameter.bundle, parameter.asset, true) : nullptr;
    if (!screen) return nullptr;
    auto* controller = screen->get<UnlockAnimationController>();
    // A screen without the controller could not be closed through it, so it is destroyed and the
    // caller gets null.
    if (!controller) screen->destroy();
    return controller;
}

void UnlockAnimationController::ShowInTurn(const UnlockParameter& parameter) {
    const std::string key = "UnlockAnimation_" + parameter.hintKey + "_" + parameter.setFlag;
    // Copies the parameter, since the queue may call this after the caller's own is gone. If no
    // screen opens, done has been handed to nobody and the result is false.
    const auto show = [parameter](engine::Handler<> done) {
        UnlockAnimationController* controller = Open(parameter);
        if (controller) controller->Show(parameter, done);
        return controller != nullptr;
    };
    // A second lock with the same key would pass the turn of the first one's animation.
    const UIPopManager* queue = UIPopManager::GetInstance();
    if (queue->CurrentKey() == key) return;
    PopUpTurn::Queue(LobbyMode::instance(), key, show, PopUpTurn::WaitsWhileLocked);
    PopUpTurn::Pass(key);
}

void UnlockAnimationController::Enqueue(UnlockParameter parameter) {
    unlockParameterList().push_back(std::move(parameter));
}

bool UnlockAnimationController::ShowNext() {
    // A parameter leaves the list before its screen opens, so one that fails is skipped, not
    // retried. While a screen is up the loop does not run and the result is true.
    while (!handlingController && !unlockParameterList().empty()) {
        const UnlockParameter parameter = unlockParameterList().front();
        unlockParameterList().pop_front();
        handlingController = Open(parameter);
        if (handlingController) handlingController->Show(parameter);
    }
    return IsPlaying();
}

void UnlockAnimationController::Clear() {
    unlockParameterList().clear();
}

void UnlockAnimationController::Show(const UnlockParameter& parameter, engine::Handler<> closed) {
    OptionalWidgets::Write(hintLabel, parameter.hintKey.empty() ? "" : Caption::Get(parameter.hintKey));
    // From here on Locker::Unlock finds the flag and asks for no second animation.
    ClientData::instance().SetFlag(parameter.setFlag);
    closeCB = std::move(closed);
}

void UnlockAnimationController::Close() {
    if (handlingController == this) handlingController = nullptr;
    // disabled() also calls Close, so it can run twice for one screen; emptying closeCB first
    // keeps the handler from being called again.
    const engine::Handler<> closed = std::exchange(closeCB, {});
    object()->destroy();
    closed();
}
