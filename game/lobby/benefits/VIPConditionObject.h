#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"

class VIPCurveInformation;

// One of the things that a VIP level grants.
class VIPConditionObject : public engine::Component {
  public:
    void Setup(const VIPCurveInformation& info);

  private:
    engine::Ref<engine::Label> condition, content;

    FIELDS(VIPConditionObject, Component, condition, content)
};
