#pragma once

#include "game/ui/screens/UIPopUpWithFields.h"

// The dialog that asks for two texts, each with a title and bounds of its own.
class UIPopUpDoubleInput : public UIPopUpWithFields {
  public:
    using TextsAction = engine::Handler<std::string, std::string>;
    using Data = UIPopUpDoubleInputData;

    // The scene's dialog of that look, by default the configured one; made below `root` if there is one.
    static UIPopUpDoubleInput* InitUIPopUp(engine::Object* root = nullptr, const std::string& uiBundle = "",
                                           const std::string& uiAsset = "");

    // In a scene without the dialog `ok` runs at once with two empty texts.
    static void Open(const std::string& caption, const std::string& msg, TextsAction ok,
                     const Data& inputData, const Data& inputData2, const std::string& okCaption = "");
    // In a scene without the dialog `no` runs at once.
    static void Open(const std::string& caption, const std::string& msg, TextsAction ok, Action no,
                     const Data& inputData, const Data& inputData2, const std::string& okCaption = "",
                     const std::string& noCaption = "");

    void Msg(const std::string& caption, const std::string& msg, TextsAction ok, const Data& inputData,
             const Data& inputData2, const std::string& okCaption = "");
    void Msg(const std::string& caption, const std::string& msg, TextsAction ok, Action no,
             const Data& inputData, const Data& inputData2, const std::string& okCaption = "",
             const std::string& noCaption = "");

    // Bound to the fields' changes
    void CheckChangeFor1() { IsSizeOk(field1, true); }
    void CheckChangeFor2() { IsSizeOk(field2, true); }

    void InitialCallback() override;
    void OK() override;

  private:
    static UIPopUpDoubleInput* Usable();
    void InitInputs(TextsAction ok, const Data& inputData, const Data& inputData2);
    bool IsSizeOk(DialogField& field, bool fromChange);

    engine::Ref<engine::Label> Input1Title, Input2Title;
    engine::Ref<engine::Input> Input1, Input2;
    DialogField field1, field2;
    TextsAction callbackTexts;

    FIELDS(UIPopUpDoubleInput, UIPopUpWithFields, Input1Title, Input1, Input2Title, Input2)
    ACTIONS(CheckChangeFor1, CheckChangeFor2)
};
