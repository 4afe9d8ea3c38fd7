/*
 * Runs the dialog for two texts. Open finds the scene's dialog and runs a callback at once if it
 * can't be used; Msg lets the base class set up texts and buttons, then InitInputs fills both
 * fields and stores the callback. Each field is checked against its bounds when it changes and
 * again in OK, and the callback gets both texts once both pass.
 */
#include "game/ui/screens/UIPopUpDoubleInput.h"

#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/DialogRegistry.h"

UIPopUpDoubleInput* UIPopUpDoubleInput::InitUIPopUp(engine::Object* root, const std::string& uiBundle,
                                                    const std::string& uiAsset) {
    static DialogRegistry<UIPopUpDoubleInput> dialogs;
    return dialogs.Get(DialogAddress("2_lobby_popupDoubleInput", uiBundle, uiAsset), root);
}

UIPopUpDoubleInput* UIPopUpDoubleInput::Usable() {
    UIPopUpDoubleInput* dialog = InitUIPopUp();
    // InitInputs works on both inputs without a test of its own, so a dialog that lacks one counts
    // as no dialog.
    return dialog && dialog->Input1 && dialog->Input2 ? dialog : nullptr;
}

void UIPopUpDoubleInput::Open(const std::string& caption, const std::string& msg, TextsAction ok,
                              const Data& inputData, const Data& inputData2, const std::string& okCaption) {
    UIPopUpDoubleInput* dialog = Usable();
    if (!dialog) return ok("", "");
    dialog->Msg(caption, msg, std::move(ok), inputData, inputData2, okCaption);
}

void UIPopUpDoubleInput::Open(const std::string& caption, const std::string& msg, TextsAction ok, Action no,
                              const Data& inputData, const Data& inputData2, const std::string& okCaption,
                              const std::string& noCaption) {
    UIPopUpDoubleInput* dialog = Usable();
    if (!dialog) return no();
    dialog->Msg(caption, msg, std::move(ok), std::move(no), inputData, inputData2, okCaption, noCaption);
}

void UIPopUpDoubleInput::Msg(const std::string& caption, const std::string& msg, TextsAction ok,
                             const Data& inputData, const Data& inputData2, const std::string& okCaption) {
    // The base gets an empty action because the answer goes through callbackTexts. It must run
    // first: its Prepare calls InitialCallback, which would wipe callbackTexts if that were
    // already set.
    UIPopUp_::Msg(caption, msg, Action(), okCaption);
    InitInputs(std::move(ok), inputData, inputData2);
}

void UIPopUpDoubleInput::Msg(const std::string& caption, const std::string& msg, TextsAction ok, Action no,
                             const Data& inputData, const Data& inputData2, const std::string& okCaption,
                             const std::string& noCaption) {
    UIPopUp_::Msg(caption, msg, Action(), std::move(no), okCaption, noCaption);
    InitInputs(std::move(ok), inputData, inputData2);
}

void UIPopUpDoubleInput::InitInputs(TextsAction ok, const Data& inputData, const Data& inputData2) {
    callbackTexts = std::move(ok);
    field1.Open(Input1, inputData);
    field2.Open(Input2, inputData2);
    Input1->select();
    OptionalWidgets::Write(Input1Title, field1.title());
    OptionalWidgets::Write(Input2Title, field2.title());
    HideError();
}

void UIPopUpDoubleInput::InitialCallback() {
    UIPopUp_::InitialCallback();
    callbackTexts = nullptr;
}

bool UIPopUpDoubleInput::IsSizeOk(DialogField& field, bool fromChange) {
    const auto fault = fromChange ? field.CheckTyped() : field.CheckFinal();
    if (fault)
        ShowError(::Caption::Get(fault->isTooLong ? "uipop_inputMax_withTitle" : "uipop_inputMin_withTitle",
                                 {field.title(), fault->bound}));
    else
        HideError();
    return !fault;
}

void UIPopUpDoubleInput::OK() {
    // The second field is not checked when the first fails, since a good second text would hide
    // the first one's error.
    if (!IsSizeOk(field1, false) || !IsSizeOk(field2, false)) return;
    // Copies are taken before Answer clears callbackTexts and closes, so the callback can open
    // this dialog again with other texts.
    Answer([ok = callbackTexts, first = field1.text(), second = field2.text()] { ok(first, second); });
}
