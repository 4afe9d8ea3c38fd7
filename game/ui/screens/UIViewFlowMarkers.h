// What a designer puts on panels, renderers and the like to steer how they are lifted with their screen.
#pragma once

#include "engine/scene/Component.h"

// Those of this object keep their numbers.
class IgnoreUIViewFlow : public engine::Component {
    FIELDS(IgnoreUIViewFlow, Component)
};

// Those of this object and of all below it keep their numbers.
class IgnoreUIViewFlowGroup : public engine::Component {
    FIELDS(IgnoreUIViewFlowGroup, Component)
};

// All of one kind with the same id get the numbers of the first one: for copies that are made of something
// lifted already.
class UIViewFlowGroupID : public engine::Component {
  public:
    int groupID = 0;
    FIELDS(UIViewFlowGroupID, Component, groupID)
};
