#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "engine/widgets/TouchHandler.h"

// Tells a click from a long press, and repeats ever faster while the finger stays down. Each outcome raises
// an event and sends a message. Its object needs a BoxCollider; a button beside it gets no click after a long
// press.
class LongPressDetector : public engine::Component, public engine::TouchHandler {
  public:
    static constexpr float CANCEL_PRESS_DISTANCE = 100;  // pixels along both axes together
    // The enabled ones with an id, for the tutorial
    inline static std::vector<engine::Ref<LongPressDetector>> eventLongPress;
    inline static bool GlobalEnabled = true;

    std::string buttonID;
    float LONG_PRESS_TIME = 0.35f;
    bool noDelay = false;                                        // every press is a long one
    std::vector<float> gapTimeList{0.1f, 0.05f, 0.02f, 0.001f};  // between two repeats
    std::vector<float> gapDurationList{1, 3, 5, 5};              // each gap holds until so much has passed

    engine::Event<> clickEvent, longPressEvent, keepPressEvent, longPressReleaseEvent;
    engine::Ref<engine::Object> eventReceiver;  // of the messages; none: its own object
    std::string longPressFunctionName = "OnLongPress";
    std::string keepPressFunctionName, longReleaseFunctionName, clickFunctionName;
    bool playSFX_OnClick = false, playSFX_OnLongPress = false, playSFX_OnKeepPress = false;

    bool triggered = false;      // this press has become a long one
    bool isLongRelease = false;  // the last release ended a long press
    bool isDrag = false;

    void SetClickFuncName(const std::string& name) { clickFunctionName = name; }
    void RegisterID();  // for an id given while the detector is shown

    void onPress(bool isDown) override;
    void onDrag(glm::vec2 delta) override;
    void onClick() override;

    void started() override;
    void enabled() override { RegisterID(); }
    void disabled() override;

  private:
    void Press();
    void Release();
    void StopWaiting();
    void LongPressMethod();
    engine::Routine<> KeepPressProcessing();
    void Send(const std::string& message) const;

    glm::vec2 mTouchPosition{0, 0}, mReleasePosition{0, 0};
    engine::RoutineHandle repeating;

    FIELDS(LongPressDetector, Component, buttonID, LONG_PRESS_TIME, gapTimeList, gapDurationList, clickEvent,
           longPressEvent, keepPressEvent, longPressReleaseEvent, eventReceiver, longPressFunctionName,
           keepPressFunctionName, longReleaseFunctionName, clickFunctionName, noDelay, playSFX_OnClick,
           playSFX_OnLongPress, playSFX_OnKeepPress)
    ACTIONS(LongPressMethod, SetClickFuncName)
};
