#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"

// Keeps the label of its object blank in some languages, whatever other code writes into it.
class InvisibleLabelByLanguage : public engine::Component {
  public:
    struct Content {
        std::string language;
        bool invisible = false;

        FIELDS(Content, void, language, invisible)
    };

    std::vector<Content> contents;

    void created() override;
    void lateFrame() override;

  private:
    engine::Ref<engine::Label> target;  // none in the other languages

    FIELDS(InvisibleLabelByLanguage, engine::Component, contents)
};
