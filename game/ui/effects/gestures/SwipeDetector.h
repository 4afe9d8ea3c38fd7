#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/widgets/TouchHandler.h"

// Turns a sideways swipe over its object, which needs a BoxCollider, into a message.
class SwipeDetector : public engine::Component, public engine::TouchHandler {
  public:
    engine::Ref<engine::Object> eventReceiver;  // none: its own object
    std::string slideLeftFunctionName = "OnSlideLeft";
    std::string slideRightFunctionName = "OnSlideRight";
    float minSwipeDist = 50;  // pixels

    void onPress(bool isDown) override;
    void onDrag(glm::vec2 delta) override;

  private:
    glm::vec2 mLastTouchPosition{0, 0};
    bool mHasMoved = false;

    FIELDS(SwipeDetector, Component, eventReceiver, slideLeftFunctionName, slideRightFunctionName,
           minSwipeDist)
};
