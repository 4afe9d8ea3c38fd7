/*
 * Drives the scene's message dialog. The static calls go to the registered ins; without one, those
 * that take callbacks run one at once. Every Msg starts with Prepare, which hides the buttons and
 * drops old callbacks, then switches on what it needs, stores its callbacks and activates the
 * object last. OK and No end in Answer, which clears, closes, calls back and then centres the
 * message again.
 */
#include "game/ui/screens/UIPopUp_.h"

#include "engine/base/Text.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/DialogRegistry.h"

using namespace engine;
using MiscUtilities::SwitchState;
using OptionalWidgets::Write;

// -- The scene's dialog --

void UIPopUp_::InitUIPopUp(Object* root, UIPopUp_* me) {
    if (!ins) ins = root ? OpenDialog<UIPopUp_>(DialogAddress("2_lobby_popup"), root) : me;
}

void UIPopUp_::Open(const std::string& caption, const std::string& msg) {
    if (ins) ins->Msg(caption, msg);
}

void UIPopUp_::Open(const std::string& caption, const std::string& msg, Action ok,
                    const std::string& okCaption) {
    if (!ins) return ok();
    ins->Msg(caption, msg, std::move(ok), okCaption);
}

void UIPopUp_::Open(const std::string& caption, const std::string& msg, Action ok, Action no,
                    const std::string& okCaption, const std::string& noCaption) {
    if (!ins) return no();
    ins->Msg(caption, msg, std::move(ok), std::move(no), okCaption, noCaption);
}

void UIPopUp_::Close() {
    if (ins) ins->ForceClose();
}

void UIPopUp_::SetMsgAlignment(TextAlignment alignment) {
    if (ins && ins->Message) ins->Message->setAlignment(alignment);
}

// -- Showing --

void UIPopUp_::Msg(const std::string& caption, const std::string& msg) {
    Prepare(caption, msg);
    SwitchState(Waiting, true);
    object()->setActive(true);
}

void UIPopUp_::Msg(const std::string& caption, const std::string& msg, Action ok,
                   const std::string& okCaption) {
    Prepare(caption, msg);
    SwitchState(ButtonOK, true);
    SwitchState(InvisibleOK, true);
    Write(LabelOK, GetLanguage(okCaption, "ui_confirm"));
    callbackOk = std::move(ok);
    object()->setActive(true);
}

void UIPopUp_::Msg(const std::string& caption, const std::string& msg, Action ok, Action no,
                   const std::string& okCaption, const std::string& noCaption) {
    Prepare(caption, msg);
    // Only the no side gets an invisible button here, so a tap beside the dialog declines and does
    // not confirm.
    SwitchState(ButtonYes, true);
    Write(LabelYes, GetLanguage(okCaption, "ui_yes"));
    callbackOk = std::move(ok);
    OfferNo(std::move(no), noCaption);
    object()->setActive(true);
}

void UIPopUp_::Prepare(const std::string& caption, const std::string& msg) {
    InitButton();
    InitialCallback();
    UnifiedCaption(caption);
    UnifiedMsg(msg);
}

void UIPopUp_::OfferNo(Action no, const std::string& noCaption) {
    SwitchState(ButtonNo, true);
    SwitchState(InvisibleNo, true);
    Write(LabelNo, GetLanguage(noCaption, "ui_no"));
    callbackNo = std::move(no);
}

void UIPopUp_::InitButton() {
    for (const auto& button : {ButtonOK, InvisibleOK, ButtonYes, ButtonNo, InvisibleNo, Waiting})
        SwitchState(button, false);
}

void UIPopUp_::InitialCallback() {
    // Runs before a new message and before an answer's callback; dialogs with a callback of their
    // own override it to drop that too.
    callbackOk = callbackNo = nullptr;
}

void UIPopUp_::UnifiedCaption(const std::string& cap) {
    Write(Caption, cap);
}

// A newline is put in front so that the first line is trimmed like the others, and substr(1) takes
// it off again: " Hi\n you" becomes "Hi\nyou". A backslash and an n written out in the text count
// as a line break too.
void UIPopUp_::UnifiedMsg(const std::string& msg) {
    // Captions that mostly follow a sentence begin with a blank, which would shift a line of their own.
    const std::string lines = replaceAll("\n" + replaceAll(msg, "\\n", "\n"), "\n ", "\n");
    Write(Message, lines.substr(1));
}

std::string UIPopUp_::GetLanguage(const std::string& caption, const std::string& key) {
    return caption.empty() ? ::Caption::Get(key) : caption;
}

// -- Answers --

void UIPopUp_::OK() {
    Answer(callbackOk);
}

void UIPopUp_::No() {
    Answer(callbackNo);
}

// The callbacks go with the answer, and so does whatever they hold.
void UIPopUp_::Answer(Action callback) {
    // The callback may destroy the dialog, so self is tested before a member is used again.
    const Ref<UIPopUp_> self = this;
    // The parameter is a copy, so clearing the members leaves it intact. Clearing and closing come
    // first because the callback may open this dialog with a new message.
    InitialCallback();
    ForceClose();
    callback();
    if (self) CompleteUIPopUp();
}

// Runs no callback, and the stored ones stay until the next message.
void UIPopUp_::ForceClose() {
    object()->setActive(false);
}

void UIPopUp_::CompleteUIPopUp() {
    if (Message) Message->setAlignment(TextAlignment::Centre);
}
