/*
 * A press starts a timer and withholds the click. If the timer runs out without a drag, the press
 * turns long and a routine repeats its event until release; otherwise the release gives the click
 * back. Both the long press and the click must pass the click gate. The flags of a press stay
 * readable until the next one begins.
 */
#include "game/ui/effects/gestures/LongPressDetector.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/scene/Messages.h"
#include "engine/scene/Object.h"
#include "engine/widgets/TouchState.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/ClickGate.h"
#include "game/ui/screens/UIButton.h"

using namespace engine;

namespace {

void AllowClick(ClickPermission permission) {
    if (WidgetTouch* touch = touches().current()) touch->click = permission;
}

void SoundIf(bool isWanted) {
    if (isWanted) uiHooks.PlaySound(UIButton::DEFAULT_CLICK_SFX_NAME);
}

}  // namespace

void LongPressDetector::started() {
    if (!eventReceiver) eventReceiver = object();
}

void LongPressDetector::disabled() {
    std::erase(eventLongPress, this);
    StopWaiting();
}

void LongPressDetector::RegisterID() {
    RegisterWidget(eventLongPress, this, buttonID);
}

void LongPressDetector::onPress(bool isDown) {
    if (GlobalEnabled && isEnabled()) isDown ? Press() : Release();
}

void LongPressDetector::Press() {
    StopWaiting();  // a second finger starts the press anew
    mTouchPosition = mReleasePosition = touches().lastEventPosition;
    callLater(this, "LongPressMethod", noDelay ? 0 : LONG_PRESS_TIME);
    // Withheld until the release shows that the press was neither long nor a drag.
    AllowClick(ClickPermission::None);
    isDrag = triggered = isLongRelease = false;
}

void LongPressDetector::onDrag(glm::vec2) {
    mReleasePosition = touches().lastEventPosition;
    const glm::vec2 way = mReleasePosition - mTouchPosition;
    // Moving 60 across and 50 up makes 110 and counts as a drag. Coming back doesn't clear the
    // flag; only a new press does.
    if (std::abs(way.x) + std::abs(way.y) > CANCEL_PRESS_DISTANCE) isDrag = true;
}

void LongPressDetector::Release() {
    // Without a delay even a tap that ends within its frame is a long press.
    if (noDelay && isCallPending(this, "LongPressMethod")) LongPressMethod();
    // Ends the timer and the repeats alike; whether the press was long is remembered in triggered.
    StopWaiting();
    if (triggered) {
        isLongRelease = true;
        longPressReleaseEvent();
        Send(longReleaseFunctionName);
    } else if (!isDrag) {
        AllowClick(ClickPermission::ByMovement);
    }
}

void LongPressDetector::StopWaiting() {
    cancelCall(this, "LongPressMethod");
    repeating.stop();
}

void LongPressDetector::LongPressMethod() {
    // A refusal leaves triggered false, so the release can still permit a click.
    if (isDrag || !uiHooks.clickGate(*this, buttonID)) return;
    if (!longPressFunctionName.empty() || !longPressEvent.empty()) {
        SoundIf(playSFX_OnLongPress);
        Send(longPressFunctionName);
        longPressEvent();
    }
    // The handlers above may have hidden this object, in which case no repeats are started.
    if (isActive()) repeating = start(KeepPressProcessing());
    triggered = true;
}

Routine<> LongPressDetector::KeepPressProcessing() {
    float total = 0;
    size_t k = 0;
    while (k < gapTimeList.size()) {
        const float wait = gapTimeList[k];
        co_await seconds(wait);
        SoundIf(playSFX_OnKeepPress);
        keepPressEvent();
        Send(keepPressFunctionName);
        total += wait;
        // The total runs from the start of the repeats, not of each gap. By default the gap is 0.1
        // until 1 second is exceeded, 0.05 until 3 and 0.02 until 5; the last one, 0.001, then
        // holds until the routine is stopped. An empty list gives no repeats.
        if (k + 1 < gapTimeList.size() && k < gapDurationList.size() && total > gapDurationList[k]) ++k;
    }
}

void LongPressDetector::onClick() {
    // With nobody to tell, the gate isn't asked at all.
    if (clickFunctionName.empty() && clickEvent.empty()) return;
    if (!uiHooks.clickGate(*this, buttonID)) return;
    logInfo("Check In OnClick");
    SoundIf(playSFX_OnClick);
    Send(clickFunctionName);
    clickEvent();
}

void LongPressDetector::Send(const std::string& message) const {
    if (!message.empty()) send(eventReceiver ? eventReceiver.get() : object(), message);
}
