#pragma once

#include <string>

#include "engine/scene/Component.h"

class OpenWebviewButton;
class TutorialPageTrigger;

// A screen's two buttons for its help pages and its web page. One without a target is greyed.
class HelpAndInfoSystem : public engine::Component {
  public:
    // A tag is an address, or "#" and the name of a page of the help site.
    static std::string GetHelperURL(const std::string& tag);

    void created() override { Apply(); }
    void Setup(const std::string& helpFlag, const std::string& infoTag);  // an empty one stays as it is

  private:
    void Apply();

    std::string helpFlag, infoTag;
    engine::Ref<TutorialPageTrigger> helpButton;
    engine::Ref<OpenWebviewButton> infoButton;

    FIELDS(HelpAndInfoSystem, engine::Component, helpFlag, helpButton, infoTag, infoButton)
};
