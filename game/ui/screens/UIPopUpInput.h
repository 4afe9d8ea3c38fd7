#pragma once

#include "game/ui/screens/UIPopUpWithFields.h"

// The dialog that asks for one text. It stays open until the text has a length that is allowed.
class UIPopUpInput : public UIPopUpWithFields {
  public:
    using TextAction = engine::Handler<std::string>;

    // The scene's dialog of that look, by default the configured one; made below `root` if there is one.
    static UIPopUpInput* InitUIPopUp(engine::Object* root = nullptr, const std::string& uiBundle = "",
                                     const std::string& uiAsset = "");

    // In a scene without the dialog `ok` runs at once with "".
    static void Open(const std::string& caption, const std::string& msg, TextAction ok,
                     const UIPopUpInputData& inputData = {}, const std::string& okCaption = "");
    // In a scene without the dialog `no` runs at once.
    static void Open(const std::string& caption, const std::string& msg, TextAction ok, Action no,
                     const UIPopUpInputData& inputData, const std::string& okCaption = "",
                     const std::string& noCaption = "");

    void Msg(const std::string& caption, const std::string& msg, TextAction ok,
             const UIPopUpInputData& inputData = {}, const std::string& okCaption = "");
    void Msg(const std::string& caption, const std::string& msg, TextAction ok, Action no,
             const UIPopUpInputData& inputData, const std::string& okCaption = "",
             const std::string& noCaption = "");

    const std::string& text() const { return field.text(); }  // as it stands in the open dialog

    void CheckChange();  // bound to the field's change
    void InitialCallback() override;
    void OK() override;

  private:
    void InitInput(TextAction ok, UIPopUpInputData inputData);
    bool IsSizeOk(bool fromChange);

    engine::Ref<engine::Input> Input;
    engine::Ref<engine::Label> ChangeHint;
    DialogField field;
    TextAction callbackText;

    FIELDS(UIPopUpInput, UIPopUpWithFields, Input, ChangeHint)
    ACTIONS(CheckChange)
};
