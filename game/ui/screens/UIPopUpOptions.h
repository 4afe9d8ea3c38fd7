#pragma once

#include <vector>

#include "game/ui/screens/UIPopUp_.h"

class BaseUITable;

struct UIPopUpOptionData {
    std::string option_langKey;  // the row's text, shown as it is
    engine::Handler<int> clickCallback;
};

// The dialog that offers a few choices, in the order in which they are given. It appears once its rows stand.
class UIPopUpOptions : public UIPopUp_ {
  public:
    using Options = std::vector<UIPopUpOptionData>;

    // Registers the scene's dialog, unless there is one: the configured one below `root`, or else `me`.
    static void InitUIPopUp(engine::Object* root, UIPopUpOptions* me = nullptr);
    inline static engine::Ref<UIPopUpOptions> ins;

    // In a scene without the dialog `no` runs at once.
    static void Open(const std::string& caption, const std::string& msg, Options options, Action no = {},
                     const std::string& noCaption = "");
    void Msg(const std::string& caption, const std::string& msg, Options options, Action no = {},
             const std::string& noCaption = "");

  private:
    engine::Routine<> ShowOptions(Options options);

    engine::Ref<BaseUITable> option_uiTable;
    engine::Ref<engine::Widget> background;  // grows with the rows
    int heightWithoutRows = 0;
    engine::RoutineHandle filling;

    FIELDS(UIPopUpOptions, UIPopUp_, option_uiTable, background, heightWithoutRows)
};

// One row of that dialog.
class UIPopUpOptions_selection : public engine::Component {
  public:
    void Setup(int idx, engine::Handler<int> clkCB, const std::string& text);
    void ClickThis() { clickCB(index); }

  private:
    engine::Ref<engine::Label> label;
    int index = -1;
    engine::Handler<int> clickCB;

    FIELDS(UIPopUpOptions_selection, Component, label)
    ACTIONS(ClickThis)
};
