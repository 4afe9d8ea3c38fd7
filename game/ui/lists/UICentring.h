#pragma once

#include <glm/vec3.hpp>

#include "engine/widgets/ScrollView.h"

// What UICenterOnChildLite and UIFocusOnChild share. It stands on the parent of a scroll view's rows and,
// when asked, springs the nearest one to its resting point. Templates bind Recenter to the view's
// `onDragEnd`.
class UICentring : public engine::Component {
  public:
    using OnCenterCallback = engine::Handler<engine::Object*>;

    float springStrength = 8;
    float nextPageThreshold = 0;  // a swipe of more pixels than this turns the page; 0: never
    engine::Handler<> onFinished;
    OnCenterCallback onCenter;

    void Recenter();
    void CenterOn(engine::Object* target);  // in the middle of the view
    engine::Object* centeredObject() const { return mCenteredObject; }

  protected:
    virtual glm::vec3 RestingPoint() const = 0;  // in the world
    // The point of the content, in the panel's space, that is moved for a child at this one.
    virtual glm::vec2 Limited(glm::vec2 child) { return child; }

    engine::Ref<engine::ScrollView> mScrollView;

  private:
    bool FindScrollView();
    engine::Object* TurnPage(const std::vector<engine::Object*>& pages, engine::Object* closest) const;
    float Swipe() const;
    void MoveOnto(engine::Object* target, const glm::vec3& point);

    engine::Ref<engine::Object> mCenteredObject;

    FIELDS(UICentring, engine::Component, springStrength, nextPageThreshold)
    ACTIONS(Recenter, CenterOn)
};
