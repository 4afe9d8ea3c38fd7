#pragma once

#include "engine/base/Fields.h"
#include "game/story/stage/FigureSet.h"

class BaseScrollView;
class StoryChoices;

// The cards of a "switch", and the figure beside them.
class StoryChoiceList {
  public:
    // -- Set by the template --
    engine::Ref<BaseScrollView> EventOptionScrollView;
    engine::Ref<engine::Object> EventOptionUIObject, FaceSwitchUI;
    engine::Ref<MyUnitSprite> FaceSwitch;

    void Show(const EventNode& node, const StoryChoices& choices, int figureOrder);
    void Hide();

  private:
    void ShowFigure(const EventNode& node, int order);

    StageFigure choiceFigure;

    FIELDS(StoryChoiceList, void, EventOptionScrollView, EventOptionUIObject, FaceSwitch, FaceSwitchUI)
};
