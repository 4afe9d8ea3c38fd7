#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"

// Aligns the label of its object otherwise in some languages.
class SetAlignmentByLanguage : public engine::Component {
  public:
    struct Content {
        std::string language;
        engine::TextAlignment alignment = {};

        FIELDS(Content, void, language, alignment)
    };

    std::vector<Content> contents;

    void created() override;

    FIELDS(SetAlignmentByLanguage, engine::Component, contents)
};
