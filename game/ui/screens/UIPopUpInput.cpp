/*
 * Runs the dialog for one text. Open picks the scene's dialog or answers at once without it; Msg
 * has the base class show caption, message and buttons, then InitInput prepares the field, the
 * callback and the optional hint. The text is checked when it changes and again in OK, where a
 * fault keeps the dialog open.
 */
#include "game/ui/screens/UIPopUpInput.h"

#include "game/masterdata/language/Caption.h"
#include "game/ui/screens/DialogRegistry.h"

UIPopUpInput* UIPopUpInput::InitUIPopUp(engine::Object* root, const std::string& uiBundle,
                                        const std::string& uiAsset) {
    static DialogRegistry<UIPopUpInput> dialogs;
    return dialogs.Get(DialogAddress("2_lobby_popupInput", uiBundle, uiAsset), root);
}

void UIPopUpInput::Open(const std::string& caption, const std::string& msg, TextAction ok,
                        const UIPopUpInputData& inputData, const std::string& okCaption) {
    UIPopUpInput* dialog = InitUIPopUp();
    if (!dialog || !dialog->Input) return ok("");
    dialog->Msg(caption, msg, std::move(ok), inputData, okCaption);
}

void UIPopUpInput::Open(const std::string& caption, const std::string& msg, TextAction ok, Action no,
                        const UIPopUpInputData& inputData, const std::string& okCaption,
                        const std::string& noCaption) {
    UIPopUpInput* dialog = InitUIPopUp();
    if (!dialog || !dialog->Input) return no();
    dialog->Msg(caption, msg, std::move(ok), std::move(no), inputData, okCaption, noCaption);
}

void UIPopUpInput::Msg(const std::string& caption, const std::string& msg, TextAction ok,
                       const UIPopUpInputData& inputData, const std::string& okCaption) {
    // This comes before InitInput because it clears callbackText on its way, through Prepare and
    // the virtual InitialCallback.
    UIPopUp_::Msg(caption, msg, Action(), okCaption);
    InitInput(std::move(ok), inputData);
}

void UIPopUpInput::Msg(const std::string& caption, const std::string& msg, TextAction ok, Action no,
                       const UIPopUpInputData& inputData, const std::string& okCaption,
                       const std::string& noCaption) {
    UIPopUp_::Msg(caption, msg, Action(), std::move(no), okCaption, noCaption);
    InitInput(std::move(ok), inputData);
}

void UIPopUpInput::InitInput(TextAction ok, UIPopUpInputData inputData) {
    callbackText = std::move(ok);
    // reachLeast belongs to the dialog with two fields, so it is switched off in this copy; the
    // caller's data stays as it was.
    inputData.reachLeast = false;
    field.Open(Input, inputData);
    Input->select();
    HideError();
    if (!ChangeHint) return;
    const bool canChange = inputData.changeHint == UIPopUpInputData::CanChange;
    // changeHint is a plain int: 1 and 0 show one of the two texts, while 2 or any other number
    // hides the label.
    const bool hasHint = canChange || inputData.changeHint == UIPopUpInputData::CannotChange;
    ChangeHint->object()->setActive(hasHint);
    if (hasHint)
        ChangeHint->setText(::Caption::Get(canChange ? "uipop_inputCanChange" : "uipop_inputCannotChange"));
}

void UIPopUpInput::InitialCallback() {
    UIPopUp_::InitialCallback();
    callbackText = nullptr;
}

void UIPopUpInput::CheckChange() {
    IsSizeOk(true);
}

bool UIPopUpInput::IsSizeOk(bool fromChange) {
    const auto fault = fromChange ? field.CheckTyped() : field.CheckFinal();
    if (fault)
        ShowError(::Caption::Get(fault->isTooLong ? "uipop_inputMax" : "uipop_inputMin", fault->bound));
    else
        HideError();
    return !fault;
}

void UIPopUpInput::OK() {
    // The lambda holds its own copies, since Answer empties callbackText before the call and a
    // callback may refill the field.
    if (IsSizeOk(false)) Answer([ok = callbackText, text = field.text()] { ok(text); });
}
