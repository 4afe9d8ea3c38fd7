#pragma once

#include <string>
#include <vector>

#include "engine/base/Property.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"

// Shows a caption in the label of its object, each time that it is enabled.
class Localizer : public engine::Component {
  public:
    struct LabelContent {
        std::string key;
        engine::Ref<engine::Label> target;
        std::vector<engine::Property> propertyReferences;  // whose values fill "{0}", "{1}" …

        FIELDS(LabelContent, void, key, target, propertyReferences)
    };

    LabelContent content;

    void enabled() override;
    void Refresh();

    FIELDS(Localizer, engine::Component, content)
    ACTIONS(Refresh)
};
