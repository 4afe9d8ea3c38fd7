#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/widgets/Widget.h"

// The tutorial's pointer: stays on the button, toggle or anchor point with a certain id.
class TutorialAnchor : public engine::Component {
  public:
    static engine::Object* FindWidget(
        const std::string& id);  // a shown one, if possible in reach; "%slot%" counts

    void Follow(const std::string& id);
    engine::Object* target() const { return go; }

    void lateFrame() override;

  private:
    void FitFrame(const engine::Widget& followed);

    std::string FollowButtonID;
    engine::Ref<engine::Widget> autoSizeWidget;  // the frame
    glm::ivec2 widgetThresold{0, 0};             // by how much it is larger than what it frames
    engine::Ref<engine::Object> go;

    FIELDS(TutorialAnchor, Component, FollowButtonID, autoSizeWidget, widgetThresold)
};

// Lets the pointer find an object that is no button.
class TutorialAnchorPoint : public engine::Component {
  public:
    std::string id;

    static TutorialAnchorPoint* GetAnchorPoint(const std::string& id);

    void enabled() override { anchorPointList.emplace_back(this); }
    void disabled() override { std::erase(anchorPointList, this); }

  private:
    inline static std::vector<engine::Ref<TutorialAnchorPoint>> anchorPointList;

    FIELDS(TutorialAnchorPoint, Component, id)
};
