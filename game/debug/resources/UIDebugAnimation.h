#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class Grid;
class Toggle;
}  // namespace engine
class BaseScrollView;

// The resource browser's list of a figure's skins, with a second row of choices for callers that have one.
class UIDebugAnimation : public engine::Component {
  public:
    using CBFunc = engine::Handler<const std::string&>;

    // `cb` gets the chosen name, `cb2` the place of the chosen one in `subAnimate`.
    void Setup(const std::vector<std::string>& animateList, CBFunc cb,
               const std::vector<std::string>& subAnimate = {}, CBFunc cb2 = {});
    void ToggleAnimation(engine::Toggle* toggle);
    void SubToggle(engine::Toggle* toggle);

  private:
    void ListSubChoices(const std::vector<std::string>& subAnimate);

    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<engine::Grid> subGrid;
    engine::Ref<engine::Toggle> subToggle;
    CBFunc callback, subCallback;
    std::vector<engine::Ref<engine::Object>> subToggleList;

    FIELDS(UIDebugAnimation, Component, scrollView, subGrid, subToggle)
    ACTIONS(ToggleAnimation, SubToggle)
};
